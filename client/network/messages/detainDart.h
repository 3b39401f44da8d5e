// Escorting carts, and robbing them.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/ShownHero.h"
#include "network/messages/VersusReply.h"
#include "network/messages/tournament.h"

#include <tuple>

namespace yaBiaoSystem {

// Derives from the vector so that a reply without field names of its own can be used directly as a
// list, and still carry a Form, which a plain vector has no room for.
template <class T> struct ListReply : std::vector<T> {  // The result is the list itself.
    using Form = ReturnReply;
    // The constructor below would otherwise suppress the implicit one, and an empty reply could
    // not be made.
    ListReply() = default;
    // Not explicit, so a plain vector converts to the reply. It is taken by value and moved, so a
    // temporary passes its elements on without copying them.
    ListReply(std::vector<T> list)
        : std::vector<T>(std::move(list))
    {
    }
};

}

// A specialization for std::vector does not match a class derived from it, so ListReply is named
// here. This has to stand outside yaBiaoSystem, where Message is declared, and before the value is
// first used for a ListReply.
template <class T> constexpr bool Message::isVector<yaBiaoSystem::ListReply<T>> = true;

namespace yaBiaoSystem {

struct CartEntry {
    int quality = 1;  // To 4.
    std::string name;  // Whose it is.
    int level = 1;
    int64_t roleId = 0;
    int64_t seconds = 0;  // Until it arrives.
    std::string key;

    // The third arguments repeat the initial values of the members, 1 for quality and level, so
    // change both together.
    void fields(auto& field)
    {
        field("quality", quality, 1);
        field("name", name, "");
        field("lv", level, 1);
        field("roleId", roleId, 0);
        field("arriveTime", seconds, 0);
        field("dartkey", key, "");
    }
};

using Rewards = ListReply<RewardTriple>;
using CartList = ListReply<CartEntry>;

struct RoadState {
    using Form = ReturnReply;
    // Counts from 1, so 0 is no state. The member state is a plain int and can hold numbers that
    // are not listed here.
    enum State : int { Idle = 1, Underway = 2, Arrived = 3 };

    std::vector<CartEntry> others;
    CartEntry own;  // Without a name when there is none.
    int state = Idle;
    // CartEntry::seconds and pause count in seconds, so multiply by 60 before comparing: 30
    // minutes are 1800 seconds.
    int minutes = 30;  // That each cart takes.
    std::vector<RewardTriple> rewards;  // Of the own cart that has arrived. The player has them already.
    int pause = 0;  // Seconds until others can be looked for.

    void fields(auto& field)
    {
        field("otherDartCar", others);
        // An entry built by default has an empty name, which is the sign that there is no own
        // cart.
        field("selfDartCar", own, CartEntry());
        field("selfState", state);
        field("lastTime", minutes);
        field("getCoin", rewards, std::vector<RewardTriple>());
        field("refreshTime", pause, 0);
    }
};

struct getBaseInfo {
    static constexpr auto route = "detainDart/enterFace";
    using Reply = RoadState;
    void fields(auto&) { }
};

struct refreshAllEnemy {
    static constexpr auto route = "detainDart/refreshOthers";
    using Reply = CartList;
    void fields(auto&) { }
    // RoadState holds the other carts too, so a new list of them also concerns what getBaseInfo
    // answered.
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct refreshSigleEnemy {
    static constexpr auto route = "detainDart/repairOthers";
    using Reply = CartList;  // Those that take its place.
    std::string repairIds;  // Whose cart has arrived.
    void fields(auto& field) { field("repairIds", repairIds); }
};

// What stands in isOtherDay when a new day has begun since the choice was shown. Then nothing was done.
enum { OtherDay = 0, SameDay = 1 };

struct CartChoice {
    using Form = ReturnReply;
    int escorts = 0, robberies = 0;  // Left today.
    int rolls = 0;  // Made today. The first is free.
    int quality = 0;  // Rolled so far; 0: none.
    int bonus = 1;  // 0 while loads are larger.

    void fields(auto& field)
    {
        field("detainTimes", escorts);
        field("robTimes", robberies, 0);
        field("refreshTimes", rolls);
        field("lastQuality", quality);
        // The ordinary case is 1 here, not 0 as with robberies, because 0 announces the larger
        // loads.
        field("isInActivetime", bonus, 1);
    }
};

struct carSelectState {
    static constexpr auto route = "detainDart/choiceDart";
    using Reply = CartChoice;
    void fields(auto&) { }
};

using carSelectOk = biwuSystem::getBaseInfo;  // No question about carts: the tournament answers.

struct CartRolled {
    using Form = ReturnReply;
    // Starts at SameDay because zero would mean OtherDay. Look at it before using quality or
    // rolls, since on another day nothing was drawn.
    int day = SameDay;
    int quality = 0;
    int rolls = 0;
    std::optional<int64_t> gold;

    void fields(auto& field)
    {
        field("isOtherDay", day, SameDay);
        field("quality", quality, 0);
        field("refreshTimes", rolls, 0);
        field("gold", gold);
    }
    // An empty gold is handed on as empty, so it stays distinct from a player who has 0 left.
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct callNBCar {
    static constexpr auto route = "detainDart/refreshDart";
    using Reply = CartRolled;
    enum { Roll = 1, Best = 2 };
    int tag = Roll;  // 1 draws another cart, 2 calls the best.
    void fields(auto& field) { field("tag", tag); }
    // A roll alters the quality and the number of rolls, both of which CartChoice holds as well.
    auto touches() const { return std::tuple(carSelectState()); }
};

struct CartSent {
    using Form = ReturnReply;
    enum { Sent = 1 };
    int day = SameDay;
    // Starts at 0, which is not Sent, so success has to be stated by a 1.
    int result = 0;
    std::string key;

    void fields(auto& field)
    {
        field("isOtherDay", day, SameDay);
        field("result", result, 0);
        // Spelled dartKey here but dartkey in CartEntry and in the requests. The names are matched
        // as text, so keep the difference.
        field("dartKey", key, "");
    }
};

struct beginRun {
    static constexpr auto route = "detainDart/start";
    using Reply = CartSent;
    void fields(auto&) { }
    // Sending a cart changes the own cart and the state in RoadState.
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct beginRunWithSpeedUp {
    static constexpr auto route = "detainDart/speedUp";
    using Reply = Rewards;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct getRewords {
    static constexpr auto route = "detainDart/acceptAward";
    using Reply = Rewards;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

// Compare it with CartDetail::state, not with RoadState::state, where 1 means Idle.
constexpr int cartHasEnded = 1;  // In dartState.

struct CartDetail {
    using Form = ReturnReply;
    struct Cart {
        std::string name;
        int level = 1;
        int64_t power = 0;
        std::vector<ShownHero> heroes;
        int quality = 1;
        std::vector<RewardTriple> load;  // What robbers have left of it.
        int robbed = 0;

        void fields(auto& field)
        {
            field("name", name);
            field("lv", level);
            field("attack", power);
            field("cardData", heroes);
            field("quality", quality);
            field("getCoin", load);
            field("beRobTimes", robbed);
        }
    };
    // Empty when the answer has no cart, so test it before reading the load or the heroes. The
    // guild and the state stand outside it.
    std::optional<Cart> cart;
    std::string guild;
    int state = 0;

    void fields(auto& field)
    {
        field("dartData", cart);
        field("unionName", guild, "");
        field("dartState", state, 0);
    }
};

struct getCarInfo {
    static constexpr auto route = "detainDart/dartData";
    using Reply = CartDetail;
    // Text, while CartEntry::roleId is a number, so a caller coming from a CartEntry has to
    // convert it. The key is text in both.
    std::string roleID;
    std::string dartkey;

    void fields(auto& field)
    {
        field("roleID", roleID);
        field("dartkey", dartkey);
    }
};

struct CartRobbery : VersusReply {
    enum { Fought = 1, RobbedOften = 2 };
    int status = 0;
    int state = 0;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        // This fields hides the one of the base, so without the call the members of VersusReply
        // would be left out. The names added below must not repeat any that it uses.
        VersusReply::fields(field);
        field("5", status, 0);
        field("dartState", state, 0);
        field("7", level);
        field("8", exp);
    }
    // Designated initializers have to follow the order in which PlayerNumbers declares its
    // members, so exp comes before lv although level is declared first here.
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

struct forceGetCar {
    static constexpr auto route = "detainDart/robDart";
    using Reply = CartRobbery;
    std::string otherID;
    std::string dartkey;

    void fields(auto& field)
    {
        field("otherID", otherID);
        field("dartkey", dartkey);
    }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}
