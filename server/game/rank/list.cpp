// The best of a server by level, by power, in the campaign and in the arena.
#include "data/data_field_field.h"
#include "network/messages/rank.h"
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/Things.h"
#include "server/game/arena/Ladder.h"
#include "server/game/battle/Campaign.h"
#include "server/game/fmt/Places.h"

namespace {

// Limits the entries sent, not the ranks counted.
constexpr size_t s_listed = 100;

struct Placed {
    Person person;
    int stars = 0, stage = 0;  // In the campaign.
};

// Nobody keeps how far the others have come: it goes with their level, and here and there they missed a star.
void followCampaign(Placed& placed)
{
    int stars = 0;
    for (const auto& field : table<data_field_field>())
        if (field.level <= placed.person.level) {
            // Adds up the stars of all fields that the person's level reaches.
            stars += field.star;
            // Each further field overwrites this, so the last one reached in table order counts.
            // The id picks one of its battles, and picks the same one each time.
            placed.stage = field.arr_battle[size_t(placed.person.id) % field.arr_battle.size()];
        }
    // The id fixes a share from 70 to 99 percent. For id 5, 35 % 30 is 5, so the share is 75
    // percent and 200 stars become 150.
    placed.stars = stars * int(70 + placed.person.id * 7 % 30) / 100;
}

// Adds to the stars that are there, so it needs a Placed that still has none.
void readCampaign(Placed& placed, Role& role)
{
    const auto& campaign = role.get<Campaign>();
    placed.stage = campaign.furthest;
    for (const auto& [stage, grade] : campaign.grades)
        placed.stars += grade;
}

std::vector<Placed> everybody(Role& role)
{
    std::vector<Placed> all;
    for (Person& person : people(role)) {
        Placed placed{std::move(person)};
        // The person has been moved into placed, so it is read from there. Only those who aren't
        // made up have their role looked at.
        if (placed.person.madeUp)
            followCampaign(placed);
        else
            readCampaign(placed, otherOf(role, placed.person.id));
        all.push_back(std::move(placed));
    }
    return all;
}

// The strongest first, and so they stay where they are equal.
std::vector<Placed> inOrder(Role& role, TopList by)
{
    std::vector<Placed> all = everybody(role);
    switch (by) {
    // Nothing to sort, as the people are taken to come in this order already.
    case TopList::Power:
        break;
    case TopList::Level:
        std::ranges::stable_sort(all, std::greater(), [](const Placed& one) { return one.person.level; });
        break;
    case TopList::Campaign:
        std::ranges::stable_sort(all, std::greater(), &Placed::stars);
        break;
    case TopList::Arena: {
        // Turns the ladder round, from who stands at a rank to the rank of an id, so that it is
        // walked once and not for every comparison.
        std::map<int64_t, int> ranks;
        for (int rank = 1; rank <= Ladder::size(role.world); rank++)
            ranks[Ladder::standsAt(role.world, rank)] = rank;
        // Has to come before the sorting, where at() would throw for an id without a rank.
        std::erase_if(all, [&](const Placed& one) { return !ranks.contains(one.person.id); });
        std::ranges::sort(all, {}, [&](const Placed& one) { return ranks.at(one.person.id); });
        break;
    }
    default:
        refuse(Error::BadMessage);
    }
    return all;
}

RankListReply list(Role& role, const sendRankListReq& message)
{
    needOpen(role, OPENCHECK_TYPE::RANK_LIST);
    RankListReply reply;
    // His own values are gathered apart from the list, so he gets them even where the arena leaves
    // him out. His rank is then not set by the loop below.
    Placed own{personOf(role)};
    readCampaign(own, role);
    reply.own = {.level = own.person.level,
        .power = own.person.power,
        .stars = own.stars,
        .prestige = held(role, Money::prestige)};
    int rank = 0;
    // Goes on after the list is full, since his own rank may come later: at place 201 he isn't
    // listed but is still told 201.
    for (const Placed& placed : inOrder(role, message.listType)) {
        const Person& person = placed.person;
        rank++;
        if (person.id == role.id)
            reply.own.rank = rank;
        if (reply.players.size() < s_listed)
            reply.players.push_back({.rank = rank,
                .name = person.name,
                .account = person.accountFor(role),
                .level = person.level,
                .power = person.power,
                .resId = person.resId,
                .cls = person.cls,
                .guild = guildName(role.world, person.guild),
                .stars = placed.stars,
                .stage = placed.stage,
                .roleId = person.id});
    }
    return reply;
}

const Handler listing(list);

}
