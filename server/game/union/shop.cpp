/*
 * Sells treasures and goods for guild contribution. Treasures are drawn anew for each guild at
 * every renewal, with a stock the guild shares for the day; goods are a fixed list, opened by the
 * level of the shop building and limited for each player. Both are turned into a Bargain, which
 * trade carries out. The renewal number holds the treasure side together: it seeds the draw and
 * tells Bought when to start afresh. Other players buy treasures through the same buyTreasure, by
 * way of a Habit.
 */
#include "data/data_item_item.h"
#include "engine/Date.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Exchange.h"
#include "server/game/Habits.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Buildings.h"

namespace {

using namespace std::chrono_literals;

struct Wares {
    static constexpr auto section = "guild_shop";
    struct Treasure {
        // The stock is for one guild and one day, over all renewals in it, because Sold counts by
        // day.
        int id = 0, item = 0, cost = 0, stock = 0;
        bool isSoul = false;  // Of the hero with this id.
        void fields(auto& field)
        {
            field("id", id);
            field("item", item);
            field("soul", isSoul, false);
            field("cost", cost);
            field("stock", stock);
        }
    };
    struct Goods {
        // The level is that of the guild's shop building, not the player's. What most limits
        // depends on isDaily: purchases in a day, or for ever.
        int id = 0, item = 0, cost = 0, level = 0, most = 0;
        bool isDaily = true;
        void fields(auto& field)
        {
            field("id", id);
            field("item", item);
            field("cost", cost);
            field("level", level);
            field("daily", isDaily);
            field("most", most);
        }
    };
    // hours is a divisor, so it can't be 0. It has to divide 24 evenly, too: renewal counts hours
    // straight through the days while untilRenewal counts from midnight, and only then do both
    // change at the same moment.
    int hours = 24, shown = 0;
    std::vector<Treasure> treasures;
    std::vector<Goods> goods;
    void fields(auto& field)
    {
        field("hours", hours);
        field("shown", shown);
        field("treasures", treasures);
        field("goods", goods);
    }
};

struct Sold {  // Treasures, to everybody in a guild.
    static constexpr auto part = "guildTreasures";
    Daily<std::map<int, std::map<int, int>>> today;  // By guild and treasure.
    void fields(auto& field) { field("today", today); }
};

// With hours at 8, day 100 at 17 o'clock gives 2417 / 8 = 302, and the number turns to 303 at
// midnight, hour 2424.
int renewal()  // Each has a number of its own.
{
    return (Days::today() * 24 + Days::hour()) / rules<Wares>().hours;
}

// Finds the end of the present stretch in minutes of the day: with hours at 8 and 17 o'clock, (17
// / 8 + 1) * 8 * 60 = 1440, which is midnight.
int64_t untilRenewal()
{
    const int hours = rules<Wares>().hours;
    return Date::moment(Days::today(), (Days::hour() / hours + 1) * hours * 60) - Clock::seconds();
}

// Lets Counted use renewals as its period. begin turns a number back into seconds: 302 with 8
// hours is 302 * 8 * 3600 = 8697600.
struct EachRenewal {
    static int64_t now() { return renewal(); }
    static int64_t begin(int64_t renewal) { return renewal * rules<Wares>().hours * 60 * 60; }
};

struct Bought {  // By one player, since other treasures have come.
    static constexpr auto part = "guildShop";
    Counted<EachRenewal> renewal;
    std::vector<int> treasures;
    void fields(auto& field)
    {
        field("renewal", renewal);
        field("treasures", treasures);
    }
    // The list should be reached through here and not directly: what was bought in an earlier
    // renewal is dropped first, and would otherwise still block a treasure that is drawn again.
    std::vector<int>& now()
    {
        if (renewal.renew())
            treasures.clear();
        return treasures;
    }
};

// The same for the whole guild, and others in the next one.
std::vector<const Wares::Treasure*> treasuresOf(const GuildRecord& guild)
{
    const Wares& wares = rules<Wares>();
    std::vector<const Wares::Treasure*> all, shown;
    for (const auto& treasure : wares.treasures)
        all.push_back(&treasure);
    // The seed depends on nothing but renewal and guild, so every call within a renewal draws the
    // same treasures and none need to be stored: guild 7 has 302007 in renewal 302 and 303007 in
    // the next. The draw goes by position, so reordering the rules changes what is on offer at
    // once.
    Dice dice(uint32_t(renewal() * 1000 + guild.id));
    // Each drawn treasure is taken out, so none is shown twice; if the rules have fewer than
    // shown, all of them appear.
    while (int(shown.size()) < wares.shown && !all.empty()) {
        const auto drawn = all.begin() + dice.below(int(all.size()));
        shown.push_back(*drawn);
        all.erase(drawn);
    }
    return shown;
}

// A soul's number is a hero's, so the item table is asked only about the other treasures. No most
// is set here, because buyTreasure itself checks the stock and the one purchase per renewal.
Bargain bargain(const Wares::Treasure& treasure)
{
    const ITEM_TYPE type
        = treasure.isSoul ? ITEM_TYPE::canhun : ITEM_TYPE(table<data_item_item>()[treasure.item].type);
    return {.shop = "guildTreasures",
        .id = treasure.id,
        .thing = {type, treasure.item},
        .price = {.id = Money::guildContribution, .num = treasure.cost},
        .per = Per::Day};
}

Bargain bargain(const Wares::Goods& goods)
{
    return {.shop = "guild",
        .id = goods.id,
        .thing = {ITEM_TYPE(table<data_item_item>()[goods.item].type), goods.item},
        .price = {.id = Money::guildContribution, .num = goods.cost},
        .per = goods.isDaily ? Per::Day : Per::Ever,
        .most = goods.most};
}

GuildGoods shownAs(Role& role, const Bargain& bargain)
{
    return {.id = bargain.id,
        .itemId = bargain.thing.id,
        .type = bargain.thing.type,
        .cost = bargain.price.num,
        .held = int(owned(role, bargain.thing))};
}

std::vector<GuildGoods> treasures(Role& role)
{
    const GuildRecord& guild = guildOf(role);
    std::vector<GuildGoods> list;
    for (const auto* treasure : treasuresOf(guild)) {
        GuildGoods& shown = list.emplace_back(shownAs(role, bargain(*treasure)));
        // Stays at 0 if the rules have been lowered during the day: a stock of 3 with 5 sold
        // leaves 0, not -2.
        shown.left = std::max(0, treasure->stock - (*role.world.get<Sold>().today)[guild.id][treasure->id]);
        shown.mayBuy = std::ranges::count(role.get<Bought>().now(), treasure->id) == 0;
    }
    return list;
}

std::vector<GuildGoods> goods(Role& role)
{
    std::vector<GuildGoods> list;
    for (const auto& one : rules<Wares>().goods) {
        GuildGoods& shown = list.emplace_back(shownAs(role, bargain(one)));
        shown.left = leftOf(role, bargain(one));
        shown.openLevel = one.level;
        shown.limit = one.isDaily ? 1 : 2;
    }
    return list;
}

GuildShop enter(Role& role, const Guild::unionShopList& message)
{
    GuildRecord& guild = guildOf(role);
    GuildShop reply{.seconds = untilRenewal(),
        .contribution = held(role, Money::guildContribution),
        .level = guild.level(GUILD_BUILD_TYPE::shop),
        .funds = guild.funds};
    // Each shelf is left out only when the other one is asked for by name, so any other flag
    // brings both.
    if (message.shopflag != GuildShelf::Goods)
        reply.treasures = treasures(role);
    if (message.shopflag != GuildShelf::Treasures)
        reply.goods = goods(role);
    reply.job = guild.find(role.id)->job;
    return reply;
}

GuildTreasures renew(Role& role, const Guild::checkUnionShopTime&)
{
    return {untilRenewal(), treasures(role)};
}

// Looks the id up among what the guild is shown now, so a treasure from an earlier renewal is gone
// even if the client still shows it. All refusals here come before the trade.
std::vector<FullBag> buyTreasure(Role& role, int id)
{
    enum : int { IsGone = 2900032, SoldOut = 2900033, HasBought = 2900034 };
    const GuildRecord& guild = guildOf(role);
    const auto shown = treasuresOf(guild);
    const auto treasure = std::ranges::find(shown, id, &Wares::Treasure::id);
    if (treasure == shown.end())
        refuse(IsGone);
    auto& bought = role.get<Bought>().now();
    if (std::ranges::count(bought, id))
        refuse(HasBought);
    int& sold = (*role.world.get<Sold>().today)[guild.id][id];
    if (sold >= (*treasure)->stock)
        refuse(SoldOut);
    auto full = trade(role, bargain(**treasure), 1);
    // A full bag means nothing was bought, so neither the guild's stock nor the player's one
    // purchase is used up.
    if (full.empty()) {
        sold++;
        bought.push_back(id);
    }
    return full;
}

GuildPurchase buyGoods(Role& role, int id, int count)
{
    constexpr int s_levelTooLow = 2900031;
    const auto& all = rules<Wares>().goods;
    const auto one = std::ranges::find(all, id, &Wares::Goods::id);
    // A count of 0 or less is turned away before it reaches the limit or the price.
    if (one == all.end() || count < 1)
        refuse(Error::BadMessage);
    if (guildOf(role).level(GUILD_BUILD_TYPE::shop) < one->level)
        refuse(s_levelTooLow);
    // The qualified name is needed because the variable hides the function of the same name.
    const Bargain bargain = ::bargain(*one);
    // This is no refusal: the client gets the goods as they stand now and can show them again.
    if (count > leftOf(role, bargain))  // He has bought some with another device.
        return {.hasChanged = 1, .goods = goods(role)};
    GuildPurchase reply{.fullBags = trade(role, bargain, count)};
    reply.left = leftOf(role, bargain);
    reply.held = int(owned(role, bargain.thing));
    return reply;
}

// Treasures go one at a time, so a count other than 1 is a bad message. The treasures and the
// contribution are read after the purchase, so the reply shows the stock and the balance it left.
GuildPurchase buy(Role& role, const Guild::exchangeGoods& message)
{
    GuildPurchase reply;
    if (message.type == GuildShelf::Goods) {
        reply = buyGoods(role, message.id, message.count);
    } else if (message.type == GuildShelf::Treasures && message.count == 1) {
        reply.fullBags = buyTreasure(role, message.id);
        reply.treasures = treasures(role);
    } else {
        refuse(Error::BadMessage);
    }
    reply.contribution = held(role, Money::guildContribution);
    return reply;
}

const Handler entering(enter);
const Handler renewing(renew);
const Handler selling(buy);

// The others look in, too, and take what they like.
const Habit shopping("guildShop", {.every = 24h * 4}, [](Role& other) {
    if (!findGuild(other))
        return;
    const auto shown = treasuresOf(guildOf(other));
    const auto* liked = shown[size_t(other.world.dice.below(int(shown.size())))];
    // Only the price is checked beforehand; whether it is sold out or already bought is left to
    // buyTreasure.
    if (held(other, Money::guildContribution) >= liked->cost)
        buyTreasure(other, liked->id);
});

}
