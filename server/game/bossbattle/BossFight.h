// A boss whom many fight at once, each as often as he is on his feet. Whose boss it is keeps the record in a
// part of his own, brings it up to date before he looks, and pays once when it is over:
//
//     if (fight.catchUp(world, [&] { return people(world); }))
//         for (const auto& [role, rank, isSlayer] : fight.winners(world))
//             owe(role, ...);
#pragma once

#include "network/messages/bossbattle.h"
#include "server/World.h"
#include "server/game/People.h"
#include "server/game/Times.h"

#include <functional>

struct BossFight {
    struct Striker {
        int64_t role = 0;
        int strikes = 0;
        int64_t damage = 0, last = 0;
        int bonus = 0;  // In per cent.
        int revivals = 0;
        Until down, silver;  // Until then he waits, and silver doesn't inspire him.
        int64_t told = 0;  // So many hits he has heard of.

        void fields(auto& field)
        {
            field("role", role);
            field("strikes", strikes);
            field("damage", damage);
            field("last", last);
            field("bonus", bonus);
            field("revivals", revivals);
            field("down", down);
            field("silver", silver);
            field("told", told);
        }
    };
    struct Hit {
        int64_t role = 0;
        std::string name;
        int64_t damage = 0;
        void fields(auto& field)
        {
            field("role", role);
            field("name", name);
            field("damage", damage);
        }
    };

    int level = 0;
    int64_t life = 0, fullLife = 0;
    int64_t began = 0, ends = 0, passed = 0;  // In seconds since 1970, as all times here.
    int64_t slayer = 0;
    bool isPaid = false;
    std::vector<Striker> strikers;  // Who has done most first; those who only look on last.
    std::vector<Hit> hits;  // The latest,
    int64_t hitsEver = 0;  // of so many.

    void fields(auto& field)
    {
        field("level", level);
        field("life", life);
        field("fullLife", fullLife);
        field("began", began);
        field("ends", ends);
        field("passed", passed);
        field("slayer", slayer);
        field("isPaid", isPaid);
        field("strikers", strikers);
        field("hits", hits);
        field("hitsEver", hitsEver);
    }

    // He has as much life as all these together nearly take from him in the whole time.
    static BossFight begin(int level, int64_t from, int64_t until, const std::vector<Person>& foes, Dice&);

    // The made-up ones among his foes strike until now. True once: when it is over, and all are to be paid.
    bool catchUp(World&, const std::function<std::vector<Person>()>& foes);
    struct Winner {
        Role& role;
        int rank;
        bool isSlayer;
    };
    std::vector<Winner> winners(World&) const;  // The players who have done damage.

    bool isOver() const;
    int left() const { return isOver() ? 0 : int(ends - passed); }
    int rankOf(int64_t role) const;  // 0: he has done no damage.

    // What a player asks for.
    BossState state(Role&, std::string name);
    // What a strike brings is given by whose boss he is.
    BossStrike strike(Role&, int card);
    BossPaid pay(Role&, int use);
    BossResult result(Role&) const;  // Without the rewards.
    BossRanking ranking(Role& viewer) const;

private:
    void passUntil(int64_t time, const std::vector<Person>& others, Dice&);
    Striker& striker(int64_t role);
    void hurt(int64_t role, const std::string& name, int64_t damage);
    BossStanding standing(const Striker&) const;
};

void reward(Role&, BossStrike&, std::vector<RewardTriple>);  // For a strike that took place.
