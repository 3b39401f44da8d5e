// The player's line-up as the server last told it: who stands where, and what he wears. Heroes, equipment,
// books, true qi and pets know from here who wears them.
#pragma once

#include "game/owned/Store.h"
#include "network/messages/fmt.h"

class FormationModel final : public BaseStore {
public:
    explicit FormationModel(Game&);

    const FormationReply& lineUp() const { return m_lineUp; }
    int posOf(ObjectId hero) const;  // His place in the line-up, from 1; 0 when he isn't there.

    // Every reply about the own line-up that a screen hasn't asked for itself goes in here.
    void take(const FormationReply&);

    // A hero or a thing isn't what it was. If it has a place here, all values are asked for anew.
    void memberChanged(int pos);

private:
    int countBetter() const;
    void askAnew();

    FormationReply m_lineUp;
};
