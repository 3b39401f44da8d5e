// The tournament.
#pragma once

#include "network/messages/FoeChecked.h"
#include "network/messages/ShownHero.h"
#include "network/messages/VersusReply.h"

#include <tuple>

namespace biwuSystem {

// The numbers matter beyond this enum: checkFight and getFightData both hand a Challenge to the
// field named type, so renumbering a value changes what that field carries.
enum class Challenge : int { Duel = 1, Revenge = 2, Heaven = 3 };

// Offered for a duel, or one of the best three.
struct Contender {
    int64_t roleId = 0;
    std::string name;
    int level = 1;
    int quality = 1;  // 1 to 3: what a win is worth, or his place.
    std::string guild;  // Empty for none.
    int leadId = 1, cls = 0;  // The hero who stands for him.
    std::string account;

    // The quoted keys are the contract here, not the member names: guild goes under faction and
    // account under acc. A member can be renamed freely, its key can't.
    void fields(auto& field)
    {
        field("roleId", roleId);
        field("name", name);
        field("level", level);
        field("quality", quality);
        field("faction", guild, "");
        field("leadId", leadId);
        field("cls", cls);
        field("acc", account);
    }
};

struct BaseInfo {
    using Form = ReturnReply;
    int endurance = 0;
    int tries = 0;  // That are left today,
    int forSale = 0, price = 0;  // and more of them for gold.
    int rank = 0;  // 0: not ranked.
    int score = 0;
    std::vector<Contender> offered;
    std::vector<Contender> best;  // While nobody can be challenged.
    // Needs 64 bits: a signed 32-bit count of milliseconds ends at 2,147,483,647, which is less
    // than 25 days.
    int64_t nextTries = 0;  // When the tries begin anew, in milliseconds since 1970.

    void fields(auto& field)
    {
        field("resisVal", endurance);
        field("challengeTimes", tries);
        field("rank", rank);
        field("score", score);
        field("buy_num", forSale);
        field("cost", price);
        field("opponents", offered, std::vector<Contender>());
        field("top3", best, std::vector<Contender>());
        field("nextFleshTime", nextTries, 0);
    }
    // Passes on endurance alone, under the name naili; tries, rank and score stay in this answer.
    PlayerNumbers changes() const { return {.naili = endurance}; }
};

struct getBaseInfo {
    static constexpr auto route = "tournament/getInfo";
    using Reply = BaseInfo;
    void fields(auto&) { }
};

struct Offered {
    using Form = ReturnReply;
    std::vector<Contender> offered;
    void fields(auto& field) { field("opponents", offered); }
};

struct getRefreshHero {
    static constexpr auto route = "tournament/refresh";
    using Reply = Offered;
    void fields(auto&) { }
    // BaseInfo holds the opponents too, under the same key, so one that was fetched before the
    // refresh still lists the old ones.
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct Enemy {
    int64_t roleId = 0;
    std::string name;
    int level = 1;
    int64_t power = 0;
    std::vector<ShownHero> heroes;

    void fields(auto& field)
    {
        // Spelled role_id here and for Ranked, but roleId in Contender and Ranking::Own; the two
        // spellings can't be swapped.
        field("role_id", roleId);
        field("name", name);
        field("level", level);
        field("attack", power);
        field("cards", heroes);
    }
};

struct Enemies {
    using Form = ReturnReply;
    std::vector<Enemy> enemies;
    int tries = 0;

    void fields(auto& field)
    {
        field("list", enemies);
        field("challengeTimes", tries);
    }
};

struct getEnemyList {
    static constexpr auto route = "tournament/enemyList";
    using Reply = Enemies;
    void fields(auto&) { }
};

struct Ranked : Enemy {
    int rank = 0;
    int score = 0;
    std::string guild;
    std::string account;

    void fields(auto& field)
    {
        // This fields() hides the inherited one, so without the call the id, name, level, power
        // and heroes of a ranked player would be left out.
        Enemy::fields(field);
        field("rank", rank);
        field("score", score);
        field("faction", guild, "");
        field("acc", account);
    }
};

struct Ranking {
    using Form = ReturnReply;
    // Kept apart from best, so the player's own rank and tries can be told even when he isn't in
    // that list.
    struct Own {
        int64_t roleId = 0;
        int rank = 0;  // 0: not ranked.
        int tries = 0;
        void fields(auto& field)
        {
            field("roleId", roleId);
            field("rank", rank);
            field("challengeTimes", tries);
        }
    };
    std::vector<Ranked> best;
    Own own;

    void fields(auto& field)
    {
        field("list", best);
        field("self", own);
    }
};

struct getTianbangList {
    static constexpr auto route = "tournament/rankList";
    using Reply = Ranking;
    void fields(auto&) { }
};

struct TriesBought {
    using Form = ReturnReply;
    int tries = 0;
    int64_t gold = 0;

    void fields(auto& field)
    {
        field("times", tries);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct addChallengeTimes {
    static constexpr auto route = "tournament/buy";
    using Reply = TriesBought;
    // Starts at 0, so the caller has to set how many tries to buy.
    int times = 0;
    void fields(auto& field) { field("num", times); }
    // BaseInfo holds the tries left, those still for sale and their price, while TriesBought
    // brings only a count of tries and the gold.
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct HonourGoods {
    using Form = ReturnReply;
    struct Left {
        int id = 0;  // A row of data_biwu_shop_biwu_shop.
        int left = 0;
        int64_t had = 0;  // How many he owns of what it gives.
        void fields(auto& field)
        {
            field("itemId", id);
            field("number", left);
            field("had", had);
        }
    };
    std::vector<Left> goods;
    int64_t honour = 0;

    void fields(auto& field)
    {
        field("list", goods);
        field("honor", honour);
    }
};

struct getExchangeList {
    static constexpr auto route = "tournament/exchangeList";
    using Reply = HonourGoods;
    void fields(auto&) { }
};

struct HonourSpent {
    using Form = ReturnReply;
    std::vector<FullBag> fullBags;  // Then nothing was exchanged.
    int64_t honour = 0;

    void fields(auto& field)
    {
        field("packetOut", fullBags, std::vector<FullBag>());
        field("honor", honour);
    }
};

struct exChangeItem {
    static constexpr auto route = "tournament/exchange";
    using Reply = HonourSpent;
    int id = 0;
    int num = 1;

    void fields(auto& field)
    {
        field("itemId", id);
        field("num", num);
    }
    // HonourSpent brings the honour but not the counts left and had of the goods, so those have to
    // come from getExchangeList again.
    auto touches() const { return std::tuple(getExchangeList()); }
};

// Comes before getFightData, which takes the same two values: the fight is for the opponent whom
// this check has allowed, so keep both requests on the same roleId and type.
struct checkFight {
    static constexpr auto route = "tournament/check";
    using Reply = FoeChecked;
    int64_t roleId = 0;
    Challenge type = Challenge::Duel;

    void fields(auto& field)
    {
        field("roleId", roleId);
        field("type", type);
    }
};

struct Fought : VersusReply {
    std::optional<FightersTold> told;
    // Empty and zero differ: when the answer has no level or exp, changes() hands on an empty
    // optional, not a 0 that would read as a real value.
    std::optional<int> level;
    std::optional<int64_t> exp;
    int score = 0;  // What it has brought.

    void fields(auto& field)
    {
        // VersusReply visits its own keys with the same field object, so a new key here must
        // differ from those as well as from 5, 7, 8 and 10.
        VersusReply::fields(field);
        field("5", told);
        field("7", level);
        field("8", exp);
        field("10", score, 0);
    }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

// Fights whom the last check has allowed.
struct getFightData {
    static constexpr auto route = "tournament/challenge";
    using Reply = Fought;
    int64_t roleId = 0;
    Challenge type = Challenge::Duel;

    void fields(auto& field)
    {
        field("roleId", roleId);
        field("type", type);
    }
    // A fight shows in three answers: BaseInfo with tries, rank and score, Enemies with the tries,
    // and Ranking with the player's own rank. The three requests have to be declared above this
    // struct, since their names are looked up here.
    auto touches() const { return std::tuple(getBaseInfo(), getEnemyList(), getTianbangList()); }
};

}
