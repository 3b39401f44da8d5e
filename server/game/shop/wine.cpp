/*
 * Runs the tavern: tells how the draws stand, carries them out and sets the red dot for free ones.
 * The Tavern part holds, by kind, the draws done and the time of the next free one; draw takes
 * payment or the free turn, then passes the count to recruit, and hire gives the hero. The checks
 * have to stay ahead of the payment, so that a bad message or a full bag costs nothing.
 */
#include "rules/RecruitRules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/Times.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/fmt/Places.h"
#include "server/game/shop/Recruits.h"

namespace {

constexpr int s_token = 4016, s_noToken = 400006;

// Silver, as long as a store examines the game.
int coin(const World& world)
{
    const auto& open = world.settings.open;
    const auto store = open.find("appstore");
    return store != open.end() && store->second == 1 ? Money::gold : Money::silver;
}

struct Tavern {
    static constexpr auto part = "tavern";
    struct Draws {
        int done = 0;
        Until freeFrom;
        void fields(auto& field)
        {
            field("done", done);
            field("freeFrom", freeFrom);
        }
    };
    std::map<Recruiting, Draws> draws;
    void fields(auto& field) { field("draws", draws); }

    // operator[] makes an entry with no draws for a kind not yet drawn, so asking needs no check.
    int64_t untilFree(Recruiting kind) { return draws[kind].freeFrom.left(RecruitRules::freeEvery(kind)); }
    bool isFree(Recruiting kind)
    {
        constexpr int ahead = 2;  // Seconds by which a player's clock may be: what he reads as free is free.
        return kind != Recruiting::Token && untilFree(kind) <= ahead;
    }
};

RecruitState state(Role& role, const getPubStat&)
{
    auto& tavern = role.get<Tavern>();
    const auto drawn = [&](Recruiting kind) { return int(tavern.draws[kind].done > 0); };
    return {.tokens = {int(held(role, s_token))},
        .clocks = {tavern.untilFree(Recruiting::Small), tavern.untilFree(Recruiting::Great)},
        .untilSure = untilSure(tavern.draws[Recruiting::Great].done),
        .drawn = {drawn(Recruiting::Token), drawn(Recruiting::Small), drawn(Recruiting::Great)}};
}

RecruitReply draw(Role& role, const recrute& message)
{
    const Recruiting kind = message.t;
    // The kind comes from the message and later chooses the pool, so its range is checked first.
    if (kind < Recruiting::Token || kind > Recruiting::Great
        || (message.n != 1 && !(message.n == 10 && kind == Recruiting::Great)))
        refuse(Error::BadMessage);
    needOpen(role, OPENCHECK_TYPE::ZhaoMu_XiaKe);

    // Called either with the bags full, before anything is paid, or after the draws, so that
    // clock, money and count are those they leave.
    const auto reply = [&] {
        auto& tavern = role.get<Tavern>();
        const MoneyLeft money = moneyLeft(role);
        return RecruitReply{.clock = kind == Recruiting::Token ? 0 : tavern.untilFree(kind),
            .gold = money.gold,
            .untilSure = untilSure(tavern.draws[Recruiting::Great].done),
            .silver = money.silver};
    };
    if (const auto full = fullBags(role, {{ITEM_TYPE::xiake, 0, message.n}}); !full.empty()) {
        RecruitReply refused = reply();
        refused.fullBags = full;
        return refused;
    }
    auto& tavern = role.get<Tavern>();
    // A free turn restarts its clock and costs nothing. A paid draw leaves the clock alone, and
    // ten at once are paid for even when a single one would be free.
    if (kind == Recruiting::Token)
        pay(role, {ITEM_TYPE::daoju, s_token, message.n}, s_noToken);
    else if (message.n == 1 && tavern.isFree(kind))
        tavern.draws[kind].freeFrom = Until::in(RecruitRules::freeEvery(kind));
    else
        pay(role, {.id = coin(role.world), .num = RecruitRules::price(kind, message.n)});

    std::vector<RecruitedHero> heroes;
    // done grows with each hero, so ten draws after 5 run with 5 to 14 and, with a cycle of ten,
    // pass the sure one at 9.
    for (int i = 0; i < message.n; i++)
        heroes.push_back(
            hire(role, recruit(kind, tavern.draws[kind].done++, role.world.dice, role.get<Album>().heroes)));
    count(role, Deed::Recruit, message.n);
    RecruitReply drawn = reply();
    drawn.heroes = std::move(heroes);
    drawn.points = gatherLuck(role, kind, message.n);
    return drawn;
}

const Handler telling(state);
const Handler drawing(draw);
const RedDot dot([](Role& role, RedDots& dots) {
    auto& tavern = role.get<Tavern>();
    // Two yes-or-no answers are added, so the dot carries 0, 1 or 2.
    if (openPlaces(role, OPENCHECK_TYPE::ZhaoMu_XiaKe))
        dots.freeDraws = tavern.isFree(Recruiting::Small) + tavern.isFree(Recruiting::Great);
});

}
