// Says which bags are full and makes room: the player goes and tidies one, or buys slots for gold.
//     if (!reply.fullBags.empty())
//         return LackBagSpaceLayer::open(m_game, reply.fullBags);
// It asks on until all of them have room. What the player wanted isn't asked for again: he does that himself.
#pragma once

#include "network/messages/packet.h"
#include "utility/MsgBoxEx.h"

class Game;

class LackBagSpaceLayer final : public MsgBoxEx {
public:
    // Called after each purchase, as long as the owner is there. What has room now has left the list. It is
    // empty after a purchase whose answer was lost: only the server knows then.
    using Callback = std::function<void(const BagExtended&, const std::vector<FullBag>& stillFull)>;

    static void open(Game&, std::vector<FullBag>);
    static void open(Game&, std::vector<FullBag>, const Node& owner, Callback);
    // For an owner who was told before he asks for things: what has room now leaves his list.
    static void makeRoom(Game&, std::vector<FullBag>& full, const Node& owner);

    LackBagSpaceLayer(Game&, std::vector<FullBag>, Callback);

private:
    void tidy();
    void offer();
    void comeBack();
    void buy();
    void extended(const BagExtended&);

    Game& m_game;
    std::vector<FullBag> m_bags;  // The first one is dealt with.
    Callback m_callback;
};
