// Lamps come down from the sky: each brings a pet, or something for one.
#include "network/messages/activity/petDraw.h"
#include "data/data_pet_pet.h"
#include "rules/PetDrawRules.h"
#include "server/Handler.h"
#include "server/game/Luck.h"
#include "server/game/Operators.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/fmt/Places.h"

namespace {

struct Numbers {
    static constexpr auto game = "pet_draw";
    // How many free lamps a day.
    int free = 0;
    std::vector<Prize> prizes;
    void fields(auto& field)
    {
        field("free", free);
        field("prizes", prizes);
    }
};

struct FreeLamps {
    static constexpr auto part = "freeLamps";
    Daily<Tries> today;
    // Not part of the day: the promise of a pet holds once for each player, not every morning.
    bool hasBrought = false;
    void fields(auto& field)
    {
        field("today", today);
        field("hasBrought", hasBrought);
    }

    int left() { return today->left(luckOf<Numbers>().free); }
};

const EventPage page(nbActivityShowType::chongwuchouka, "petDraw", Owes::Nothing);

// Both checks stand in front of the record: the player must have unlocked the lamps and the event
// must be on.
FreeLamps& lamps(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::TianJiangMengChong);
    page.run(role);
    return role.get<FreeLamps>();
}

// Rows marked as items are no pets though they share the type. The type is asked first, since ids
// of other types do not belong to the pet table.
bool isPet(const Prize& prize)
{
    return prize.thing.type == ITEM_TYPE::chongwu && table<data_pet_pet>()[prize.thing.id].isItem != 1;
}

void tellOfGreatOne(Role& role, const RewardTriple& thing)
{
    constexpr int line = 6, rare = 5;
    if (thing.type != ITEM_TYPE::chongwu)
        return;
    // Looked up only after the type is known to be a pet.
    const auto& pet = table<data_pet_pet>()[thing.id];
    if (pet.star >= rare && pet.isItem != 1)
        tellWorld(role, line, {{.value = pet.name, .star = pet.star}});
}

chongwuChouKa::getBaseInfo::Reply look(Role& role, const chongwuChouKa::getBaseInfo&)
{
    return {{lamps(role).left()}};
}

chongwuChouKa::qifu::Reply summon(Role& role, const chongwuChouKa::qifu& message)
{
    // The local name hides the function, hence the colons.
    FreeLamps& lamps = ::lamps(role);
    if (message.count != 1 && message.count != 10)
        refuse(Error::BadMessage);
    // A copy, since erasing below must not change the rules that all players share.
    auto prizes = luckOf<Numbers>().prizes;
    if (!lamps.hasBrought && message.count == 1 && lamps.left() > 0)  // The first free one brings a pet.
        std::erase_if(prizes, [](const Prize& prize) { return !isPet(prize); });
    // Made after the erasing: draw returns an index, which must point into this same list.
    const Urn urn{"petDraw", prizes};
    // Before paying, and for all lamps of the request together.
    checkBags(role, urn, message.count);
    // A price of 0 means a free lamp. It uses up one try and with it the promise of a pet.
    if (const int price = PetDrawRules::price(message.count, lamps.left())) {
        pay(role, {.id = Money::gold, .num = price});
    } else {
        lamps.today->used++;
        lamps.hasBrought = true;
    }

    std::vector<RewardTriple> list;
    for (int i = 0; i < message.count; i++) {
        list.push_back(prizes[draw(role.world, urn)].thing);
        give(role, list.back());
        tellOfGreatOne(role, list.back());
    }
    // The reply reads the gold and the tries after the draw. gatherLuckOfPets really adds the
    // points and gives 0 when the pool does not reward pets this week.
    return {{.lastMoney = held(role, Money::gold),
        .lastFreeTimes = lamps.left(),
        .list = list,
        .addLuckValue = gatherLuckOfPets(role, message.count)}};
}

const Handler looking(look);
const Handler summoning(summon);

}
