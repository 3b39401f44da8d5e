// The server's clock, and what the heart says of friends.
#pragma once

#include "engine/Clock.h"
#include "engine/Signal.h"
#include "network/messages/usr.h"

#include <typeindex>

class Game;

class GameModel {
public:
    explicit GameModel(Game& game)
        : m_game(game)
    {
    }

    // `asked` by the steady clock: the time that is told has been on its way since.
    void updateData(const HeartReply::Times&, double asked = Clock::steady());
    void refreshNotice() const;
    bool isFriendActive() const { return friendActive == 1; }

    // In seconds since 1970, with fractions.
    static double getLocalTimeInSec();
    double getServerTimeInSec() const { return getLocalTimeInSec() + deltaTime; }
    double getRestTimeInSec(double end) const { return end - getServerTimeInSec(); }
    double getRestTimeInMS(double endInMilliseconds) const
    {
        return getRestTimeInSec(endInMilliseconds / 1000);
    }

    // What others have done has changed the reply to such a question: outdated.emit(typeid(showApplyList)).
    // Windows that show it ask anew.
    Signal<std::type_index> outdated;

    double deltaTime = 0;  // What the server's clock shows more than this device's.
    int friendActive = 0;

private:
    void followLeap(double serverTime, double onItsWay);

    Game& m_game;
    double m_told = 0, m_toldAt = 0;  // The server's time when it was told last, and the steady clock's.
};
