#include "server/game/Exchange.h"

#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_levelTooLow = 1600, s_soldOut = 1603;
constexpr int s_most = 9999;  // At once, where there is no limit.

struct Traded {  // How often, by shop and goods.
    static constexpr auto part = "traded";
    using Counts = std::map<std::string, int>;
    Counts ever;
    Daily<Counts> today;
    Weekly<Counts> week;

    void fields(auto& field)
    {
        field("ever", ever);
        field("today", today);
        field("week", week);
    }
};

int& timesOf(Role& role, const Bargain& bargain)
{
    auto& traded = role.get<Traded>();
    auto& counts = bargain.per == Per::Day ? *traded.today
        : bargain.per == Per::Week         ? *traded.week
                                           : traded.ever;
    return counts[std::string(bargain.shop) + std::to_string(bargain.id)];
}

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

    RewardTriple things = bargain.thing, price = bargain.price;
    things.num *= times;
    price.num *= times;
    auto full = fullBags(role, {things});
    if (full.empty()) {
        pay(role, price);
        give(role, things);
        timesOf(role, bargain) += times;
    }
    return full;
}

int leftOf(Role& role, const Bargain& bargain)
{
    return bargain.most < 0 ? -1 : std::max(0, bargain.most - timesOf(role, bargain));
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
