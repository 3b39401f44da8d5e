#include "network/messages/activity.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/News.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/Times.h"

namespace {

struct Rule {  // In seconds, and from the least to the most.
    static constexpr auto section = "red_packets";
    int first = 0, every = 0, lasts = 0;
    std::array<int, 2> gold{}, silver{};
    void fields(auto& field)
    {
        field("first", first);
        field("every", every);
        field("lasts", lasts);
        field("gold", gold);
        field("silver", silver);
    }
};

struct Opened {
    static constexpr auto part = "redPackets";
    CountedRun last;  // That he has opened, by when it fell.
    void fields(auto& field) { field("last", last); }
};

constexpr int s_taken = -1, s_expired = -2, s_noMore = -2;  // In place of seconds.

// One falls soon after the event has begun, and then every few minutes.
struct Packet {
    int64_t fallen = 0;  // When the latest did; 0 before the first.
    int left = s_expired;  // In which he can open it.
    int next = s_noMore;  // Until another falls.
};

Packet latest(Role& role)
{
    const auto run = Schedule::now(role.world, "redPackets");
    if (!run)
        return {};
    const auto& rule = rules<Rule>();
    const int since = run->gone - rule.first;
    if (since < 0)
        return {.left = 0, .next = std::min(-since, run->left)};
    const int age = since % rule.every, next = rule.every - age;
    Packet packet{.fallen = run->began + run->gone - age};
    if (role.get<Opened>().last.isNow(packet.fallen))
        packet.left = s_taken;
    else if (age < rule.lasts)
        packet.left = std::min(rule.lasts - age, run->left);
    if (next < run->left)
        packet.next = next;
    else if (packet.left > 0)
        packet.next = packet.left;  // The icon stays as long as the last one lies there.
    return packet;
}

RedPacketTimes look(Role& role, const redPacketView&)
{
    const Packet packet = latest(role);
    return {.endTime = packet.next, .residueRewardTime = packet.left};
}

RedPacketOpened open(Role& role, const redPackets&)
{
    const Packet packet = latest(role);
    RedPacketOpened reply;
    if (packet.left > 0) {
        const auto& rule = rules<Rule>();
        const auto some = [&role](const std::array<int, 2>& range) {
            return range[0] + role.world.dice.below(range[1] - range[0] + 1);
        };
        reply.proList = {{ITEM_TYPE::daoju, Money::gold, some(rule.gold)},
            {ITEM_TYPE::daoju, Money::silver, some(rule.silver)}};
        give(role, reply.proList);
        role.get<Opened>().last.renew(packet.fallen);
    } else {
        reply.errorCode = packet.left == s_taken ? 2112 : packet.left == s_expired ? 2113 : Error::NotOpen;
    }
    static_cast<RedPacketTimes&>(reply) = look(role, {});
    return reply;
}

const Handler looking(look);
const Handler opening(open);
const News news([](Role& role, chat::Unread& news) {
    news.redPacketState = Schedule::now(role.world, "redPackets") ? 1 : 0;
});

}
