// What a window shows holds now: whatever it has asked the server for as it opened, it asks for again when a
// quarter of an hour is over. A Refresher does so (game/Refresher.h).
#pragma once

#include "engine/Clock.h"
#include "tests/Spoiler.h"

#include <gtest/gtest.h>

#include <set>

// What needs no asking after a while.
inline const std::set<std::string> knownForLong{// Comes by itself, whatever is open.
    "broad/list", "broad/marQueeList", "usr/heart", "chat/list", "chat/unread", "friend/updateChatList",
    "cross/checkOpen",
    // Only the player himself changes it.
    "packet/list", "fmt/list", "battle/world", "card/msg", "card/lvUp", "card/clsUp", "quench/view",
    "quench/master", "equip/propState", "pet/clsItemInfo", "channel/main", "road/list", "furnace/flist",
    "actbattle/actDetail", "card/uinfo", "gong/lvUp", "pet/lvUp", "pet/clsUp", "yuan/collect",
    "handbook/getAll",
    // He has looked for it, and wants no other.
    "union/searcheUnion", "snatch/sList",
    // What lies below a popup or another tab asks for it as soon as it can be seen.
    "usr/playerInfo", "union/enterUnion", "shop/stat", "tournament/getInfo", "cross/crossStakeList",
    "actbattle/elite", "detainDart/enterFace", "cross/crossStakeHistory", "swordfight/enterSword",
    "union/enterUnionCopy",
    // What others have done to a cart meanwhile is told when he attacks it.
    "detainDart/dartData",
    // Was done, not asked.
    "gong/propUp", "usr/sleep", "login/login"};

class Outdated {
public:
    explicit Outdated(Stage& stage)  // Before the window opens.
        : m_stage(stage)
    {
        m_network.happened();
    }

    void isAskedForAgain()  // Once it has opened.
    {
        m_network.settle(m_stage);
        std::set<std::string> missing;
        for (const auto& exchange : m_network.happened())
            if (!knownForLong.contains(exchange.route))
                missing.insert(exchange.route);
        Clock::pass(std::chrono::minutes(16));
        for (int i = 0; i < 200 && !missing.empty(); i++) {
            Visitor(m_stage).turn(100ms);
            for (const auto& exchange : m_network.happened())
                missing.erase(exchange.route);
        }
        for (const std::string& route : missing)
            ADD_FAILURE() << route << " isn't asked for again";
    }

private:
    Stage& m_stage;
    Spoiler& m_network = Spoiler::get();
};
