/*
 * Tries gift codes, the operators' file, urgent texts, world news and the rules for names. Codes
 * are set in two ways: give puts them into the world directly, past the check that a file goes
 * through, while other tests write operators.json into the server's folder, where the next request
 * finds it. What a player has taken or heard lasts through a test, so the order of the lines
 * counts.
 */
#include "server/game/Operators.h"

#include "engine/Files.h"
#include "network/messages/gift.h"
#include "server/ServerTest.h"
#include "server/game/Names.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct OperatorsTest : ServerTest {
    OperatorsTest() { player = server->enter("摆渡人"); }
    void give(std::vector<GiftCode> codes)
    {
        server->change(player, [&](Role& role) { role.world.get<Operators>().giftCodes = codes; });
    }
    int type(const std::string& code) { return refusal(getCDKeyReward{.cdkey = code}); }
};

}

TEST_F(OperatorsTest, ACodeGivesOnce)
{
    const std::vector<RewardTriple> gold{{.id = Money::gold, .num = 70}};
    const int64_t now = Clock::seconds();
    // until = now is over already, and from = now + 60 hasn't begun; both are refused alike.
    give({{.code = "ALL-1", .gifts = gold}, {.code = "FIRST", .once = true, .gifts = gold},
        {.code = "MAY-1", .batch = "may", .gifts = gold}, {.code = "MAY-2", .batch = "may", .gifts = gold},
        {.code = "OVER", .until = now, .gifts = gold}, {.code = "SOON", .from = now + 60, .gifts = gold}});
    const GiftCodeTaken taken = ask(getCDKeyReward{.cdkey = " all-1\n"});
    ASSERT_EQ(taken.rewards.size(), 1u);
    EXPECT_EQ(taken.money->gold, 70);

    // The order counts: FIRST and MAY-2 have to be taken before the same code and another of their
    // batch are refused. Last come a code that nobody made, 1301, and what can't be a code, 1305.
    for (const auto& [code, refused] :
        {std::pair{"ALL-1", 1307}, {"FIRST", 0}, {"FIRST", 1307}, {"MAY-2", 0}, {"MAY-1", 1309},
            {"OVER", 1308}, {"SOON", 1308}, {"NOBODYS", 1301}, {"' OR 1=1", 1305}, {"", 1305}})
        EXPECT_EQ(type(code), refused) << code;

    player = server->enter("阿苇", {}, 2);  // Others, also on other game servers.
    // Set again for the world he is in. ALL-1 is counted for each player, FIRST for everybody
    // together.
    give({{.code = "ALL-1", .gifts = gold}, {.code = "FIRST", .once = true, .gifts = gold}});
    EXPECT_EQ(type("ALL-1"), 0);
    EXPECT_EQ(type("FIRST"), 1307);
}

TEST_F(OperatorsTest, WhereThereIsNoRoomACodeStillHolds)
{
    // A thousand heroes find no room. The second answer is the same, so the first didn't use up
    // the code.
    give({{.code = "CROWD", .gifts = {{ITEM_TYPE::xiake, 101, 1000}}}});
    EXPECT_EQ(ask(getCDKeyReward{.cdkey = "CROWD"}).fullBags.size(), 1u);
    EXPECT_EQ(ask(getCDKeyReward{.cdkey = "CROWD"}).fullBags.size(), 1u);
}

TEST_F(OperatorsTest, AFileWithASlipLeavesWhatHeld)
{
    const auto write = [this](const char* text) { Files::writeFile(folder / "operators.json", text); };
    // DENG-2 holds numbers as text and a 1 for true, which are read all the same; it is taken at
    // the end, to show that this file outlasted the slips.
    write(
        R"({"giftCodes": [{"code": "Deng-1", "gifts": [{"id": 1, "num": 70}]}, {"code": "DENG-2", "once": 1, "gifts": [{"id": "1", "num": "5"}]}]})");
    EXPECT_EQ(type("deng-1"), 0) << "in any letters";
    for (const char* slip :
        {R"({"marqee": []})", R"({"marquee": [{"content": "慢些走", "endTime": 1800000000}]})",
            R"({"giftCodes": [{"code": "NEW", "gift": [{"id": 1, "num": 5}]}]})",
            R"({"marquee": [{"content": "慢", "rate": 9, "endTime": 1800000000000}], "giftCodes": [{"code": "NEW", "gifts": [{"id": 1, "num": 5}]}]})",
            R"({"giftCodes": [{"code": "NEW", "until": 1800000000000, "gifts": [{"id": 1, "num": 5}]}]})",
            R"({"giftCodes": [{"code": "NEW", "from": 9, "until": 9, "gifts": [{"id": 1, "num": 5}]}]})",
            R"({"giftCodes": [{"code": "NEW", "gifts": [{"id": 987654, "num": 5}]}]})",
            R"({"giftCodes": [{"code": "NEW", "gifts": [{"id": 1, "num": 2000000000}]}]})",
            R"({"giftCodes": [{"code": "NEW", "gifts": [{"type": 8, "id": 4007, "num": 1}]}]})"}) {
        // 1301 says that NEW is unknown: nothing of a faulty file is taken over, not even a sound
        // code next to a bad marquee line.
        write(slip);
        EXPECT_EQ(type("NEW"), 1301) << slip;
    }
    EXPECT_EQ(type("DENG-2"), 0);
}

TEST_F(OperatorsTest, ASlipThatIsMadeAgainIsToldAgain)
{
    const auto file = folder / "operators.json";
    const auto toldOf = [&](std::chrono::minutes later) {
        Files::writeFile(file, "{");
        // Set by hand, because the log tells the time in whole seconds and two quick writes could
        // share one.
        std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() + later);
        testing::internal::CaptureStderr();
        type("NEW");
        type("NEW");
        return testing::internal::GetCapturedStderr();
    };
    for (const auto later : {0min, 1min}) {
        const std::string told = toldOf(later);
        EXPECT_NE(told.find("operators.json: line 1"), told.npos);
        EXPECT_EQ(std::ranges::count(told, '\n'), 1);
    }
}

TEST_F(OperatorsTest, NobodyGetsAThingThatNoTableHas)
{
    give({{.code = "ODD", .gifts = {{ITEM_TYPE::daoju, 987654, 1}}}});
    EXPECT_NE(type("ODD"), 0);
    ask(getBaseInfo());
}

TEST_F(OperatorsTest, EverybodyIsToldEachTextByTwoHearts)
{
    const auto heart = [this] { return ask(Broadcast::updateList()); };
    const auto texts = [&] { return heart().urgent->size(); };
    const auto write = [this](const char* texts) { Files::writeFile(folder / "operators.json", texts); };
    write(R"({"urgent": [{"string": "今晚停船"}]})");
    EXPECT_EQ(texts(), 1u);
    EXPECT_EQ(texts(), 1u) << "the first answer may have been lost";
    EXPECT_EQ(texts(), 0u);
    // The first text is over for him, so only the new one comes, and once more although the file
    // is broken by then.
    write(R"({"urgent": [{"string": "今晚停船"}, {"string": "船又开了", "broadNum": 2}]})");
    EXPECT_EQ(texts(), 1u);
    write("{");  // As it is while somebody writes: what was said holds.
    EXPECT_EQ(texts(), 1u);
    EXPECT_EQ(texts(), 0u);

    server->change(player, [](Role& role) { tellWorld(role, 2, {{.value = "叶红绫"}, {.value = "3"}}); });
    EXPECT_EQ(heart().lines->size(), 0u);  // He knows.
    constexpr int s_limitedHero = 4;
    server->change(player, [](Role& role) { tellWorld(role, s_limitedHero, {{.value = "叶红绫"}}); });
    EXPECT_EQ(heart().lines->size(), 1u) << "his client has no line of its own for it";
    // A new player has heard nothing and did neither, so both lines come, once.
    player = server->enter("阿苇");
    ASSERT_EQ(heart().lines->size(), 2u);
    EXPECT_EQ(heart().lines->size(), 0u);
}

TEST(Names, CanBeReadAndHoldNoBannedWord)
{
    for (const char* name : {"阿苇", "Li Bai", "闻玥", "龍門♥", "渡口边等灯亮的那个小孩儿"})
        EXPECT_EQ(Names::faultOfPlayers(name), 0) << name;
    // Refused for length, blanks at an end, a leading @, unseen letters, banned words or broken
    // UTF-8; the last has 13 letters, where the longest above has 12.
    for (const char* name : {"苇", "   ", "　　　", " 阿苇", "阿苇 ", "@OK", "阿\u200b苇", "阿\u202e苇",
             "\u3164\u3164", "阿\n苇", "代 练", "加qq聊", "阿\xff苇", "渡口边等灯亮的那个小孩子儿"})
        EXPECT_EQ(Names::faultOfPlayers(name), Names::NotAllowed) << name;
    for (const char* name : {"😀😀", "阿苇🔥"})  // They would show as boxes.
        EXPECT_EQ(Names::faultOfPlayers(name), Names::Unreadable) << name;
}
