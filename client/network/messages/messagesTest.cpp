/*
 * Holds the text that messages turn into, and are read from, to exact samples. Requests are
 * written out and compared character by character, a reward is read from two sets of names, and a
 * team goes both ways through its own text form. No server is needed, since the tests stop at the
 * text.
 */
#include "network/messages/actbattle.h"
#include "network/messages/activity.h"
#include "network/messages/arena.h"
#include "network/messages/battle.h"
#include "network/messages/bossbattle.h"
#include "network/messages/broad.h"
#include "network/messages/card.h"
#include "network/messages/channel.h"
#include "network/messages/chat.h"
#include "network/messages/detainDart.h"
#include "network/messages/equip.h"
#include "network/messages/exch.h"
#include "network/messages/fmt.h"
#include "network/messages/friend.h"
#include "network/messages/furnace.h"
#include "network/messages/gift.h"
#include "network/messages/gong.h"
#include "network/messages/handbook.h"
#include "network/messages/help.h"
#include "network/messages/iap.h"
#include "network/messages/logingift.h"
#include "network/messages/mail.h"
#include "network/messages/mission.h"
#include "network/messages/packet.h"
#include "network/messages/pet.h"
#include "network/messages/quench.h"
#include "network/messages/rank.h"
#include "network/messages/revelry.h"
#include "network/messages/road.h"
#include "network/messages/shenmi.h"
#include "network/messages/shop.h"
#include "network/messages/snatch.h"
#include "network/messages/swordfight.h"
#include "network/messages/tournament.h"
#include "network/messages/union/buildings.h"
#include "network/messages/usr.h"
#include "network/messages/yuan.h"

#include <gtest/gtest.h>

// Where a number or a text, another name or a missing field would be another message.
TEST(MessagesTest, FieldsAreSpeltAsServersExpectThem)
{
    // A message's own fields come first, then its route split at the slash: getBag with
    // "packet/list" ends in "m":"packet","a":"list".
    const auto written = [](auto message) { return Message::request(std::move(message)).write(); };
    struct Case {
        std::string message, expected;
    };
    // The first entry spells out Case because the list's element type is deduced from it; the
    // others can then be bare braces. The comparison is of whole texts, so the order of fields
    // counts as much as quotes: bag 8 is "8" from getHeroList but 8 from hero::list.
    for (const auto& [message, expected] : {
             Case{written(getBag()), R"({"t":7,"m":"packet","a":"list"})"},
             {written(getHeroList()), R"({"t":"8","m":"packet","a":"list"})"},
             {written(hero::list()), R"({"t":8,"m":"packet","a":"list"})"},
             {written(sell{joined({3, 17, 42})}), R"({"ids":"3,17,42","m":"packet","a":"sell"})"},
             {written(sell{joined({})}), R"({"ids":"","m":"packet","a":"sell"})"},
             {written(formation::list()), R"({"pos":"0","m":"fmt","a":"list"})"},
             {written(formation::set(9, {})), R"({"subpos":"0","id":9,"m":"fmt","a":"embattle"})"},
             {written(formation::putOnEquip(2, 4, {})), R"({"pos":2,"subpos":4,"m":"fmt","a":"embattle"})"},
             {written(formation::putOnSpirit(2, 9, 5001)),
                 R"({"pos":"2","subpos":"9","id":"5001","m":"fmt","a":"embattle"})"},
             {written(formation::putOnPet(7, 3)),
                 R"({"pos":"3","subpos":15,"id":7,"m":"fmt","a":"embattle"})"},
             {written(Guild::unionLevelUp{5, GUILD_BUILD_TYPE::zuofang, 3}),
                 R"({"unionId":5,"buildtype":2,"level":3,"m":"union","a":"unionLevelUp"})"},
             {written(Guild::unionWorkShopProduct{5, WorkshopPace::Normal, 2}),
                 R"({"unionid":5,"overtimeflag":1,"worktype":2,"m":"union","a":"unionWorkShopProduct"})"},
             {written(elitePve(JingYingBattle(4))), R"({"id":4,"m":"actbattle","a":"elitePve"})"},
             {written(game::version()), R"({"a":"list"})"},
         })
        EXPECT_EQ(message, expected);
    // Places that don't exist are refused by throwing while the message is being built, so there
    // is never a text to send.
    EXPECT_THROW(formation::putOnSpirit(2, 6, 1), std::out_of_range);
    EXPECT_THROW(formation::putOnEquip(7, 1, {}), std::out_of_range);
}

TEST(MessagesTest, RewardsAreReadInEitherSpelling)
{
    // The second sample also puts the id first, so the order of the fields must not matter.
    for (const char* text : {R"({"t":5,"id":101,"n":3})", R"({"id":101,"type":5,"num":3})"}) {
        Message::Fault fault;
        const auto reward = Message::read<RewardTriple>(*Json::parse(text), Message::Reading::Exact, fault);
        // Stops the test here on failure, because the next check dereferences the reward.
        ASSERT_TRUE(reward) << fault.text();
        EXPECT_EQ((std::array{int(reward->type), reward->id, reward->num}), (std::array{5, 101, 3}));
    }
}

TEST(MessagesTest, ATeamIsOneText)
{
    const std::vector<TeamSlot> team{{11, 1}, {12, 2}};
    // The writer puts a comma after each pair, even the last; an empty team has none.
    EXPECT_EQ(written(team), "[[11,1],[12,2],]");
    EXPECT_EQ(written(std::vector<TeamSlot>()), "[]");
    EXPECT_EQ(readTeam("[[11,1],[12,2],]"), team);
    // The reader also takes a list without the last comma.
    EXPECT_EQ(readTeam("[[11,1],[12,2]]"), team);
    // An empty team is a value, unlike the failed readings below, which hold none.
    EXPECT_TRUE(readTeam("[]")->empty());
    // Broken text, a wrong shape, pairs that are too short or too long, a negative first number,
    // and 0 or 7 as the second all give no team.
    for (const char* odd :
        {"", "[", "7", "[7]", "[[11]]", "[[11,0]]", "[[11,7]]", "[[-1,1]]", "[[1,2,3]]", "{}"})
        EXPECT_FALSE(readTeam(odd)) << odd;
}
