#include "engine/Clock.h"
#include "network/messages/activity.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/News.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"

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
    int64_t last = 0;  // When the last one that he opened fell.
    void fields(auto& field) { field("last", last); }
};

// One falls soon after the event has begun, and then every few minutes.
struct Packet {
    int64_t fallen = 0;  // When the latest did; 0 before the first.
    int left = 0;  // In which it can be opened.
    int next = 0;  // Until another falls; 0 for the last one.
};
Packet latest(const Schedule::Run& run)
{
    const auto& rule = rules<Rule>();
    const int since = run.gone - rule.first;
    if (since < 0)
        return {.next = std::min(-since, run.left)};
    const int age = since % rule.every, next = rule.every - age;
    return {
        .fallen = std::chrono::system_clock::to_time_t(Clock::now()) - age,
        .left = std::min(rule.lasts - age, run.left),
        .next = next < run.left ? next : 0,
    };
}

constexpr int s_taken = -1, s_expired = -2, s_noMore = -2;  // In place of seconds.

RedPacketTimes look(Role& role, const redPacketView&)
{
    const auto run = Schedule::now(role.world, "redPackets");
    if (!run)
        return {.endTime = s_noMore, .residueRewardTime = s_expired};
    const Packet packet = latest(*run);
    const bool taken = packet.fallen && packet.fallen == role.get<Opened>().last;
    const int left = !packet.fallen ? 0 : taken ? s_taken : packet.left > 0 ? packet.left : s_expired;
    return {.endTime = packet.next ? packet.next : left > 0 ? left : s_noMore, .residueRewardTime = left};
}

RedPacketOpened open(Role& role, const redPackets&)
{
    const auto answer = [&role](int error, std::vector<RewardTriple> gifts = {}) {
        RedPacketOpened reply;
        static_cast<RedPacketTimes&>(reply) = look(role, {});
        reply.errorCode = error;
        reply.proList = std::move(gifts);
        return reply;
    };
    const RedPacketTimes now = look(role, {});
    const int64_t left = now.residueRewardTime.integer();
    if (left <= 0)
        return answer(left == s_taken ? 2112 : left == s_expired ? 2113 : Error::NotOpen);

    const auto& rule = rules<Rule>();
    const auto some = [&role](const std::array<int, 2>& range) {
        return range[0] + role.world.dice.below(range[1] - range[0] + 1);
    };
    const std::vector<RewardTriple> gifts{{ITEM_TYPE::daoju, Money::gold, some(rule.gold)},
        {ITEM_TYPE::daoju, Money::silver, some(rule.silver)}};
    give(role, gifts);
    role.get<Opened>().last = latest(*Schedule::now(role.world, "redPackets")).fallen;
    return answer(0, gifts);
}

const Handler looking(look);
const Handler opening(open);
const News news([](Role& role, chat::Unread& news) {
    news.redPacketState = Schedule::now(role.world, "redPackets") ? 1 : 0;
});

}
