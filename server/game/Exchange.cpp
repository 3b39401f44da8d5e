#include "server/game/Exchange.h"

#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_levelTooLow = 1600, s_soldOut = 1603, s_noneLeft = 3700002;
constexpr int s_most = 9999;  // At once, where there is no limit.

struct Sold {  // How often, by shop and goods.
    using Counts = std::map<std::string, int>;
    struct Run {  // Of the shop's event.
        int64_t began = 0;
        Counts counts;
        void fields(auto& field)
        {
            field("began", began);
            field("counts", counts);
        }
    };
    Counts ever;
    Daily<Counts> today;
    Weekly<Counts> week;
    std::map<std::string, Run> runs;  // By shop.

    void fields(auto& field)
    {
        field("ever", ever);
        field("today", today);
        field("week", week);
        field("runs", runs);
    }
    int& times(const Bargain& bargain) { return counts(bargain)[bargain.shop + std::to_string(bargain.id)]; }

private:
    Counts& counts(const Bargain& bargain)
    {
        switch (bargain.per) {
        case Per::Day:
            return *today;
        case Per::Week:
            return *week;
        case Per::Run: {
            Run& run = runs[bargain.shop];
            if (run.began != bargain.run)
                run = {.began = bargain.run};
            return run.counts;
        }
        case Per::Ever:
            break;
        }
        return ever;
    }
};
struct Traded : Sold {
    static constexpr auto part = "traded";
};
struct TradedByAll : Sold {
    static constexpr auto part = "tradedByAll";
};

template <class Things> int64_t countOf(Role& role, int id, int Things::Thing::*kind)
{
    return std::ranges::count_if(
        role.get<Things>().all, [&](const auto& thing) { return thing.second.*kind == id; });
}

}

std::vector<FullBag> trade(Role& role, const Bargain& bargain, int times)
{
    const int left = leftOf(role, bargain);
    if (times < 1 || times > s_most)
        refuse(Error::BadMessage);
    if (role.get<Profile>().level < bargain.level)
        refuse(s_levelTooLow);
    if (left >= 0 && times > left)
        refuse(s_soldOut);
    if (const int stock = stockOf(role.world, bargain); stock >= 0 && times > stock)
        refuse(s_noneLeft);

    RewardTriple things = bargain.thing, price = bargain.price;
    things.num *= times;
    price.num *= times;
    auto full = fullBags(role, {things});
    if (full.empty()) {
        pay(role, price);
        give(role, things);
        role.get<Traded>().times(bargain) += times;
        if (bargain.stock >= 0)
            role.world.get<TradedByAll>().times(bargain) += times;
    }
    return full;
}

int leftOf(Role& role, const Bargain& bargain)
{
    return bargain.most < 0 ? -1 : std::max(0, bargain.most - role.get<Traded>().times(bargain));
}

int stockOf(World& world, const Bargain& bargain)
{
    return bargain.stock < 0 ? -1 : std::max(0, bargain.stock - world.get<TradedByAll>().times(bargain));
}

void sellToOthers(World& world, const Bargain& bargain, int times)
{
    world.get<TradedByAll>().times(bargain) += std::min(times, stockOf(world, bargain));
}

int64_t owned(Role& role, const RewardTriple& thing)
{
    switch (thing.type) {
    case ITEM_TYPE::xiake:
        return countOf<Heroes>(role, thing.id, &OwnHero::card);
    case ITEM_TYPE::zhuangbei:
        return countOf<Equipments>(role, thing.id, &OwnEquipment::item);
    case ITEM_TYPE::wuxue:
        return countOf<Books>(role, thing.id, &OwnBook::item);
    case ITEM_TYPE::zhenqi:
        return countOf<Orbs>(role, thing.id, &OwnOrb::item);
    case ITEM_TYPE::chongwu:
        return countOf<Pets>(role, thing.id, &OwnPet::kind);
    default:
        return held(role, thing.id);
    }
}
