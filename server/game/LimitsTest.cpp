// What has a limit keeps to it: it refuses the next one, or lets the oldest go.
#include "data/Kinds.h"
#include "network/messages/mail.h"
#include "network/messages/packet.h"
#include "network/messages/union/guild.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Mails.h"
#include "server/game/Operators.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"
#include "server/game/union/Members.h"

namespace {

struct Limit {
    std::string_view of;
    size_t most;
    std::function<void(Role& role, Role& other)> add;
    std::function<size_t(Role& role)> held;
};
const Limit s_limits[]{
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
    template <class M> int timesDone(const M& message)  // Until it is refused.
    {
        int times = 0;
        while (times < 500 && refusal(message) == 0)
            times++;
        return times;
    }
};

}

TEST_F(LimitsTest, WhatIsFullHoldsNoMoreWhoeverComes)
{
    server->change(player, [](Role& role) {
        join(role, found(role.world, "守灯人"), GUILD_JOB_TYPE::leader);
        for (const Limit& limit : s_limits) {
            for (const Person& person : people(role.world))
                try {
                    if (person.id != role.id)
                        limit.add(role, *role.world.find(person.id));
                } catch (const Refusal&) {
                }  // So it is told in words.
            EXPECT_EQ(limit.held(role), limit.most) << limit.of;
        }
        for (int i = 0; i < 120; i++)
            sendMail(role, Letter::Welcome);
    });
    EXPECT_EQ(ask(Mail::getMailList{Mail::System, 0}).total, 100);
}

TEST_F(LimitsTest, WhatIsAskedForTooOftenIsRefused)
{
    int applications = 0;
    for (int guild = 1; guild <= 8; guild++)
        applications += refusal(Guild::apply{guild}) == 0;
    EXPECT_EQ(applications, 3);
    EXPECT_EQ(timesDone(extendBag{"1"}), 28);  // From 60 slots to 200, five at a time.
}
