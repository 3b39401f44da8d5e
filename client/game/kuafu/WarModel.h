// The war of servers as the player's client follows it: the server tells the stage whenever he comes, and
// from then on it goes on by itself.
#pragma once

#include "engine/Signal.h"
#include "network/messages/cross.h"

class Game;

class WarModel {
public:
    explicit WarModel(Game&);

    void hear(const cross::checkOpen::Reply&);  // He comes.

    WarStage stage();
    int season() const { return m_told.season; }
    const std::vector<std::string>& servers() const { return m_told.servers; }

    // False when the season has gone on under the screen, which is then told and made anew.
    bool isStill(WarStage);
    Signal<WarStage> wentOn;

    std::optional<bool> hasSignedUp;  // Of this season; nothing as long as nobody has asked.

private:
    int64_t now() const;

    Game& m_game;
    cross::checkOpen::Reply m_told;
    int64_t m_end = 0;  // Of the stage.
};
