// What has a limit keeps to it: it refuses the next one, or lets the oldest go.
#include "data/Kinds.h"
#include "network/messages/actbattle.h"
#include "network/messages/detainDart.h"
#include "network/messages/friend.h"
#include "network/messages/mail.h"
#include "network/messages/mission.h"
#include "network/messages/packet.h"
#include "network/messages/union/guild.h"
#include "rules/RobbingRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Deeds.h"
#include "server/game/Mails.h"
#include "server/game/Operators.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/actbattle/StrongTeam.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"
#include "server/game/union/Members.h"

namespace {

// `add` is tried once with every other person, then `held` reads how many are there. That must be
// exactly `most`, whether `add` refuses or drops the oldest.
struct Capacity {
    std::string_view of;
    size_t most;
    std::function<void(Role& role, Role& other)> add;
    std::function<size_t(Role& role)> held;
};
const Capacity s_limits[]{
    {"friends", 100, [](Role& role, Role& other) { accept(role, other); },
        [](Role& role) { return role.get<Friends>().friends.size(); }},
    {"his black list", 100, [](Role& role, Role& other) { block(other.id, role); },
        [](Role& role) { return role.get<Friends>().black.size(); }},
    {"requests for his friendship", 50, [](Role& role, Role& other) { ask(other, role, "一起走？"); },
        [](Role& role) { return role.get<Friends>().requests.size(); }},
    {"gifts of friends", 50, [](Role& role, Role& other) { sendGift(other, role); },
        [](Role& role) { return role.get<Friends>().gifts.size(); }},
    {"what the world says", 30, [](Role&, Role& other) { sayToAll(other, "借过"); },
        [](Role& role) { return worldTalk(role.world).size(); }},
    {"what his guild says", 30, [](Role& role, Role&) { sayToGuild(role, "添油"); },
        [](Role& role) { return guildTalk(role.world, guildOf(role).id).size(); }},
    {"members of his guild", 20, [](Role& role, Role& other) { join(other, guildOf(role)); },
        [](Role& role) { return guildOf(role).members.size(); }},
    {"news of his guild", 100, [](Role& role, Role&) { note(role, GuildNews::NoticeChanged); },
        [](Role& role) { return role.world.get<GuildLog>().of[guildOf(role).id].size(); }},
};

struct LimitsTest : ServerTest {
    LimitsTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>().gold = 1'000'000;
        });
    }
    int timesDone(const std::function<int()>& refusal)  // Until there is one.
    {
        // Zero means done. With a limit of 3 the answers are 0, 0, 0 and an error, so four calls
        // give 3. What never refuses stops at 500, and the comparison fails instead of the loop
        // going on for ever.
        int times = 0;
        while (times < 500 && refusal() == 0)
            times++;
        return times;
    }
};

}

TEST_F(LimitsTest, WhatIsFullHoldsNoMoreWhoeverComes)
{
    server->change(player, [](Role& role) {
        // Three rows of the table look up his guild, so he must be in one before the loop.
        join(role, found(role.world, "守灯人"), GUILD_JOB_TYPE::leader);
        for (const Capacity& limit : s_limits) {
            for (const Person& person : people(role.world))
                try {
                    // Each person has a `try` of his own, so a refusal ends one addition and the
                    // rest still press against the full list. It takes at least 100 others to fill
                    // the longest lists.
                    if (person.id != role.id)
                        limit.add(role, *role.world.find(person.id));
                } catch (const Refusal&) {
                }  // So it is told in words.
            EXPECT_EQ(limit.held(role), limit.most) << limit.of;
        }
        for (int i = 0; i < 120; i++)
            sendMail(role, Letter::Welcome);
    });
    // 120 letters were sent. `total` counts what the box has kept, not the ten that fit on the
    // page.
    EXPECT_EQ(ask(Mail::getMailList{Mail::System, 0}).total, 100);
}

TEST_F(LimitsTest, WhatIsAskedForTooOftenIsRefused)
{
    int applications = 0;
    for (int guild = 1; guild <= 8; guild++)
        applications += refusal(Guild::apply{guild}) == 0;
    EXPECT_EQ(applications, 3);
    EXPECT_EQ(timesDone([this] { return refusal(extendBag{"1"}); }), 28);  // From 60 slots to 200, by fives.
}

TEST_F(LimitsTest, WhatCanBeDoneSomeTimesADayIsRefusedAfterThem)
{
    constexpr int s_payment = 300, s_forSinglePayments = 95001;
    std::vector<TeamSlot> team;
    std::string friendly;  // His account.
    int robbed = 0;
    server->change([](ServerSettings& settings) { settings.open["rebate"] = 1; });
    server->change(player, [&](Role& role) {
        const auto [lead, other] = assembleStrong(role);
        team = {{lead, 1}, {other, 2}};
        // What he has is paid away first, so that the endurance of his friend's gifts is added to
        // nothing.
        pay(role, {.id = Money::endurance, .num = int(held(role, Money::endurance))});
        // The acts on a friend name him by this account, so he is chosen and accepted before any
        // of them runs.
        friendly = opponents(role, 1, 0, 1).at(0).accountFor(role);
        accept(role, otherOf(role, friendly));
        // One payment for each of the two rewards that the last act takes.
        for (int payment = 0; payment < 2; payment++)
            count(role, Deed::Recharge, s_payment);
    });

    struct Act {
        std::string_view what;
        int aDay;
        std::function<int()> refusal;  // 0: it was done.
    };
    // The acts run in this order on the same player, so each finds what those before it have left
    // behind. A new one can change what a later one meets.
    for (const Act& act : std::initializer_list<Act>{
             {"sends a friend endurance", 1, [&] { return refusal(friend_::sendNaili{friendly}); }},
             {"takes a friend's endurance", 15,
                 [&] {
                     // Each try gets a fresh gift, or the second would be refused for want of one
                     // and not because of the daily limit.
                     server->change(player, [&](Role& role) { sendGift(otherOf(role, friendly), role); });
                     return refusal(friend_::getNaili{friendly});
                 }},
             {"fights a friend", 3, [&] { return refusal(friend_::pkWithFriend{friendly}); }},
             {"robs the rich", 2, [&] { return refusal(HuoDongBattle(RobbingRules::dungeon, 1)); }},
             {"fights an elite", 3,
                 [&] {
                     // Only the answer to wave 1 says whether a fight was granted. The later waves
                     // are then fought until one is refused; that refusal ends the fight and isn't
                     // handed on, as it says nothing about the day's limit.
                     const int refused = refusal(elitePve{1, 1});
                     for (int wave = 2; !refused && refusal(elitePve{1, wave}) == 0;)
                         wave++;
                     return refused;
                 }},
             {"meets a true body", 2,
                 [&] {
                     return refusal(challengeFuben::rbPveBattle{101, 1, written(team)});
                 }},
             {"sends a cart", 3,
                 [&] {
                     ask(yaBiaoSystem::carSelectState());
                     // This answer alone is counted. Whether the speeding up after it is refused
                     // makes no difference to the result.
                     const int refused = refusal(yaBiaoSystem::beginRun());
                     refusal(yaBiaoSystem::beginRunWithSpeedUp());
                     return refused;
                 }},
             {"robs a cart", 3,
                 [&] {
                     const auto carts = ask(yaBiaoSystem::getBaseInfo()).others;
                     // Each try takes the next cart of a list that is asked for anew, and begins
                     // again at its end: with three carts the places are 0, 1, 2 and then 0. The
                     // list mustn't be empty, as its size is the divisor.
                     const auto& cart = carts.at(size_t(robbed++) % carts.size());
                     return refusal(yaBiaoSystem::forceGetCar{std::to_string(cart.roleId), cart.key});
                 }},
             {"is rewarded for two payments", 2,
                 [&] { return refusal(dialyTask::getTaskGift{s_forSinglePayments}); }},
         })
        EXPECT_EQ(timesDone(act.refusal), act.aDay) << act.what;
}
