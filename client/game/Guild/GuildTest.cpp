/*
 * Plays the guild's scenes as a player would and checks them against the records of a server the
 * tests can reach into. A test sets the role up with server.change, taps through the scene, lets
 * the Clock pass and waits for texts to appear; look then reads what the server holds. Answers can
 * be held, lost, refused or replaced, so the client's way out of each is covered too. The last two
 * tests need neither player nor server: they check the order and the wording of the member rows
 * with a fixed now.
 */
#include "engine/Clock.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildMgr.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/MemberRows.h"
#include "game/Guild/TimeCheck.h"
#include "game/PlayerTest.h"
#include "network/messages/mail.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Members.h"

namespace {

using enum GUILD_JOB_TYPE;

struct GuildTest : PlayerTest {
    // Each test starts from this role. The 800 gold matter to the founding test, which expects 300
    // to be left after it has paid once.
    GuildTest()
    {
        become([](Role& role) {
            role.get<Profile>().level = 42;
            role.get<Purse>() = {.gold = 800};
            guilds(role.world);  // So that no answer waits until the others are made.
        });
    }
    // Writes the membership on the server first, so that the scene opens on the guild and not on
    // the list of guilds. A failed ASSERT leaves only this helper, and the test that called it
    // runs on.
    void open(GUILD_JOB_TYPE job)
    {
        server.change(visitor, [job](Role& role) { putIntoGuild(role, job); });
        ChangeState(game, GAME_STATE::STATE_GUILD);
        ASSERT_TRUE(player.waitFor("@GuildNotice"));
    }
    // Opens the guild itself, as an ordinary member, so a test that calls this must not call open
    // first. It ends on the list of guilds.
    void leave()
    {
        open(normal);
        tapNamed("member_btn");
        ASSERT_TRUE(player.waitFor("@GuildAffairs"));
        player.tap(scene().find("job_btn")->screenBounds().middle());  // He stands first himself.
        tap("@GuildLeave");
        tap("@Confirm");
        ASSERT_TRUE(player.waitFor("@GuildList"));
        // A late notice of being put out gets 100 ms to show itself before its absence is checked.
        player.pass(100ms);
        EXPECT_FALSE(player.sees("@GuildPutOut")) << "he knows";
    }
    // The name of the guild as the server has it, or an empty string for a role without one.
    std::string guild()
    {
        return look([](Role& role) { return findGuild(role) ? findGuild(role)->name : ""; });
    }
    void askToJoin()
    {
        ChangeState(game, GAME_STATE::STATE_GUILD);
        ASSERT_TRUE(player.waitFor("@GuildList"));
        tap("@Apply");
        ASSERT_TRUE(player.waitFor("@GuildTakeBack"));
    }
    // Answers in the name of the leader whose guild holds this role's application. The first guild
    // found is the only one answered, and without an application nothing happens.
    void answerApplication(bool accepted)
    {
        server.change(visitor, [accepted](Role& role) {
            for (auto& [id, guild] : guilds(role.world))
                if (std::ranges::count(guild.applications, role.id, &GuildRecord::Application::role))
                    return ::answer(*role.world.find(guild.leader().role), role.id, accepted);
        });
    }
    // Holds the mail list back so that the change of scene is still under way when the guild's
    // answer comes. Once the list is let go, the mails must open all the same: news of the guild
    // may not lead the player elsewhere.
    void hearOnTheWayToMails()
    {
        server.hold<Mail::getMailList>();
        ChangeState(game, GAME_STATE::STATE_MAIL);
        // Must exist before the clock moves, since it counts the answers that the 30 seconds
        // bring.
        const Hearing<Guild::main> guild(game);
        Clock::pass(30s);
        ASSERT_TRUE(comes([&] { return guild.times == 1; }, 100ms));
        server.hold<Mail::getMailList>(false);
        EXPECT_TRUE(player.waitFor("@MailNotices"));
    }
    // Somebody who has none comes to this one's guild.
    std::string sendApplicant()
    {
        // Takes the first person who has no guild and isn't the player, applies on that person's
        // behalf and returns the name. If everybody has a guild the name is empty and nobody has
        // applied.
        return look([](Role& role) {
            for (const Person& person : people(role))
                if (person.guild == 0 && person.id != role.id) {
                    apply(*role.world.find(person.id), *findGuild(role));
                    return person.name;
                }
            return std::string();
        });
    }
};

}

TEST_F(GuildTest, WhoAppliesIsAnsweredWithinTheHourAndHasOneGuild)
{
    ChangeState(game, GAME_STATE::STATE_GUILD);
    ASSERT_TRUE(player.waitFor("@GuildList"));
    // Three applications are the most that may be open at once, so the fourth tap below has to be
    // refused with a message.
    for (int i = 0; i < 3; i++)
        tap("@Apply");
    EXPECT_TRUE(player.waitFor("@GuildTakeBack"));
    tap("@Apply");
    EXPECT_TRUE(player.waitFor("最多同时申请三个帮派"));
    Clock::pass(1h);
    EXPECT_NE(guild(), "");
    // Being accepted by one guild must also clear the applications to the other two, or a second
    // guild could still take him in.
    EXPECT_EQ(look([](Role& role) { return applications(role); }), 0);
    // Counts the guilds that list him as a member. Having a guild isn't enough, it has to be
    // exactly one.
    EXPECT_EQ(look([](Role& role) {
        return std::ranges::count_if(
            guilds(role.world), [&](auto& guild) { return guild.second.find(role.id) != nullptr; });
    }),
        1);
    ChangeState(game, GAME_STATE::STATE_MAIL);
    tap("@MailNotices");
    EXPECT_TRUE(player.waitFor("同意了您的申请"));
}

TEST_F(GuildTest, WhoTakesBackWhatWasAnsweredIsToldWhatHolds)
{
    // The refusal has to come first: after it he still has no guild and can ask again, whereas
    // after the acceptance askToJoin would no longer find the list.
    for (const bool accepted : {false, true}) {
        askToJoin();
        // Answered behind the client's back, so the button to take the application back is still
        // there to be tapped.
        answerApplication(accepted);
        tap("@GuildTakeBack");
        EXPECT_TRUE(comes(
            [&] {
                return accepted ? player.sees("@GuildNotice")
                                : !told.empty() && told.back().ends_with("没有收下您的申请");
            },
            16ms));
        // Holds for both answers: an application that was already decided may not be reported as
        // withdrawn.
        EXPECT_FALSE(player.sees("申请已撤回"));
    }
}

TEST_F(GuildTest, WhoWaitsForAnAnswerComesInWhenItIsThere)
{
    askToJoin();
    answerApplication(true);
    // Nothing is tapped here. The client has to learn of the acceptance by itself within these 30
    // seconds.
    Clock::pass(30s);
    EXPECT_TRUE(player.waitFor("@GuildNotice"));
}

TEST_F(GuildTest, WhoGoesElsewhereWhenHeIsAcceptedComesWhereHeWantedToGo)
{
    askToJoin();
    answerApplication(true);
    hearOnTheWayToMails();
}

TEST_F(GuildTest, WhoGoesElsewhereWhenHeIsPutOutComesWhereHeWantedToGo)
{
    open(normal);
    // Only the server knows of this at first; the client hears of it while it is already on its
    // way to the mails.
    server.change(visitor, putOut);
    hearOnTheWayToMails();
}

TEST_F(GuildTest, WhoLosesHisOfficeAnswersNoMoreApplications)
{
    open(elder);
    sendApplicant();
    ChangeState(game, GAME_STATE::STATE_GUILD_VERIFY);
    ASSERT_TRUE(player.waitFor("@RejectAll"));
    // Takes the office away on the server alone, while the client still shows the buttons of an
    // elder.
    server.change(visitor, [](Role& role) { findGuild(role)->find(role.id)->job = normal; });
    Clock::pass(30s);
    EXPECT_TRUE(comes([this] { return !player.sees("@RejectAll"); }, 16ms));
    EXPECT_TRUE(player.waitFor(game.player.m_name)) << "he sees the members";
}

TEST_F(GuildTest, WhoLeavesIsntToldThatHeHasNoGuild)
{
    leave();
}

TEST_F(GuildTest, WhoLeavesKeepsHisContributionAndWaitsADay)
{
    // The leaving takes effect but its answer never arrives, so leave() runs through the failure
    // branch of the member window and must still reach the list.
    server.lose<Guild::exitUnion>();
    leave();
    // The check below compares the whole list of messages, so whatever was told while leaving has
    // to go first.
    told.clear();
    tap("@Apply");
    EXPECT_TRUE(
        comes([this] { return told == std::vector<std::string>{"退出帮派后24小时内，不能加入或创建帮派"}; }));
    EXPECT_EQ(look([](Role& role) { return held(role, Money::guildContribution); }), 1260);
    // Passes the 24 hours in which he may neither join nor found a guild; the same tap that was
    // refused above then has to work.
    Clock::pass(24h);
    EXPECT_EQ(guild(), "");  // Nor until they have lived through a day.
    tap("@Apply");
    EXPECT_TRUE(player.waitFor("@GuildTakeBack"));
}

TEST_F(GuildTest, AFoundedGuildIsThereAlsoWhenTheAnswerWasLost)
{
    ChangeState(game, GAME_STATE::STATE_GUILD);
    tap("@GuildBuild");
    tapNamed("editBox");
    player.type("听涛阁夜话会");
    // The first attempt is refused and must keep the typed name. The second is handled by the
    // server but its answer is lost, and the client has to find out by itself that the guild
    // exists.
    server.refuse<Guild::create>();
    tap("@GuildFound");
    EXPECT_TRUE(player.sees("听涛阁夜话会"));  // What was typed isn't lost.
    server.answerReally<Guild::create>();
    server.lose<Guild::create>();
    tap("@GuildFound");
    ASSERT_TRUE(player.waitFor("@GuildNotice"));
    EXPECT_TRUE(player.sees("听涛阁夜话会"));
    // 800 - 500 = 300: the refused attempt cost nothing and the lost one was paid once.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 300; }));
    // One request for each tap. The client may not send the founding again on its own when the
    // answer is lost.
    EXPECT_EQ(server.received<Guild::create>(), 2);
}

TEST_F(GuildTest, TheNoticeStaysForAllWhoComeBack)
{
    open(elder);
    tap("@GuildEdit");
    tapNamed("editBox");
    player.type("今晚八点青龙堂见");
    tap("@Save");
    ASSERT_TRUE(player.waitFor("修改成功"));
    EXPECT_TRUE(player.sees("今晚八点青龙堂见"));
    // Goes to the members and back, so the notice must also be there after a change of scene, not
    // only where it was just typed.
    ChangeState(game, GAME_STATE::STATE_GUILD_ALLMEMBER);
    ASSERT_TRUE(player.waitFor("@GuildAffairs"));
    ChangeState(game, GAME_STATE::STATE_GUILD);
    EXPECT_TRUE(player.waitFor("今晚八点青龙堂见"));
}

TEST_F(GuildTest, AnApplicantComesInRisesAndIsPutOut)
{
    open(leader);
    const std::string name = sendApplicant();
    tapNamed("manager_btn");
    tap("@PackSee");
    ASSERT_TRUE(player.waitFor(name));
    // The client's own count, taken before the acceptance. It must be one higher afterwards and
    // the same again once the applicant is put out.
    const int before = game.get<GuildMgr>().guild().members;
    tap("@Agreed");
    EXPECT_TRUE(player.waitFor("@GuildNobodyApplies"));
    EXPECT_EQ(game.get<GuildMgr>().guild().members, before + 1);

    const int64_t id = look([&](Role& role) { return role.world.findName(name)->id; });
    // Reads the office from the server each time it is called; -1 means that the guild has no such
    // member.
    const auto job = [&] {
        return look([&](Role& role) {
            const auto* member = findGuild(role)->find(id);
            return member ? int(member->job) : -1;
        });
    };
    EXPECT_EQ(job(), int(normal));
    // This and the putting out below are sent directly, without the buttons of the member window;
    // the outcome is read from the server's records.
    game.server.send(
        Guild::setPosition{id, elder}, scene(), [](const auto&) {}, [](const Failure&) {});
    EXPECT_TRUE(comes([&] { return job() == int(elder); }));
    game.server.send(
        Guild::kcikRole{id}, scene(), [](const auto&) {}, [](const Failure&) {});
    EXPECT_TRUE(comes([&] { return job() == -1; }));
    EXPECT_TRUE(comes([&] { return game.get<GuildMgr>().guild().members == before; }));
    // Keeps only this person's entries from the guild's log, in the order in which they stand
    // there, so a missing, doubled or misplaced entry fails the comparison.
    std::vector<int> news;
    for (const auto& entry :
        look([](Role& role) { return role.world.get<GuildLog>().of[findGuild(role)->id]; }))
        if (entry.role == id)
            news.push_back(int(entry.news));
    EXPECT_EQ(news, (std::vector{int(GuildNews::Joined), int(GuildNews::IsElder), int(GuildNews::PutOut)}));
}

TEST_F(GuildTest, WhoWasPutOutIsLedOutByWhateverHePresses)
{
    open(normal);
    openWelfare(game);
    ASSERT_TRUE(player.waitFor("烧烤大会"));
    // The welfare window stays open on a guild he no longer belongs to. The next tap has to tell
    // him so and take him to the list.
    server.change(visitor, putOut);
    tapNamed("reward_btn");
    EXPECT_TRUE(player.waitFor("@GuildPutOut"));
    EXPECT_TRUE(player.waitFor("@GuildList"));
}

TEST_F(GuildTest, WhoIsGivenAnOfficeWhileHeLooksHasItsButtonsWithinHalfAMinute)
{
    open(normal);
    EXPECT_FALSE(scene().find("manager_btn"));
    server.change(visitor, [](Role& role) {
        findGuild(role)->find(role.id)->job = assistant;
        // The changed funds give the test something to wait for: once 4321 is shown the new state
        // has arrived, and the button can be looked for.
        findGuild(role)->funds = 4321;
    });
    Clock::pass(30s);
    EXPECT_TRUE(player.waitFor("4321"));
    tapNamed("manager_btn");
    EXPECT_TRUE(player.waitFor("@PackSee"));
}

TEST_F(GuildTest, ALeaderWhoGivesWayHasHisButtonsNoMore)
{
    open(leader);
    ChangeState(game, GAME_STATE::STATE_GUILD_VERIFY);  // Where he has no business any more.
    ASSERT_TRUE(player.waitFor("@GuildNobodyApplies"));
    tapNamed("manager_btn");
    tap("@GuildGiveWay");
    // The leadership passes on the server though its answer is lost, so the client has to notice
    // the change without it.
    server.lose<Guild::demise>();
    tap("@Confirm");
    EXPECT_TRUE(comes([this] { return !scene().find("manager_btn"); }, 16ms));
    EXPECT_TRUE(player.sees("@GuildAffairs"));
    // No request may be left waiting after the lost answer.
    EXPECT_EQ(waiting, 0);
}

TEST_F(GuildTest, AnAbsentLeadersSeatIsDecidedADayAfterTheFirstNomination)
{
    // Prepares the absence and the player's own giving before the scene is opened, so that the
    // button to nominate is there. The leader has been gone for five days, 432,000 seconds.
    server.change(visitor, [](Role& role) {
        putIntoGuild(role, assistant);
        GuildRecord& guild = *findGuild(role);
        guild.leader().goneSince = Clock::seconds() - 5 * 24 * 60 * 60;
        guild.find(role.id)->given = 10'000'000;
    });
    ChangeState(game, GAME_STATE::STATE_GUILD);
    tap("@GuildNominate");
    tap("@Confirm");
    ASSERT_TRUE(player.waitFor("二十四小时后见分晓"));
    EXPECT_TRUE(player.sees("@GuildNominationLeft"));
    // One hour more than the 24 that were announced, so the decision is due however the seconds
    // fall.
    Clock::pass(25h);
    EXPECT_EQ(look([](Role& role) { return int(findGuild(role)->find(role.id)->job); }), int(leader));
}

TEST_F(GuildTest, ATimeThatIsOverIsAskedForUntilThereIsAnAnswer)
{
    auto& label = scene().add<Label>();
    server.answer<Guild::updateUnionLeader>({.seconds = 0});  // Still running, with no time left.
    bool decided = false;
    // The callback tells by an empty time that the matter is decided. A time of 0 is still a time:
    // it is returned as it came, and the asking has to go on.
    checkTime(
        game, label, 1, Guild::updateUnionLeader(), [&](const SeatTime& time) -> std::optional<int64_t> {
            decided = !time.seconds;
            return time.seconds;
        });
    // Asks for at least so many requests, not exactly so many, because they repeat while the test
    // waits.
    const auto asked = [this](int times) {
        return comes([=, this] { return server.received<Guild::updateUnionLeader>() >= times; }, 100ms);
    };
    EXPECT_TRUE(asked(1));
    // A lost answer must lead to another request and may not be taken for a decision.
    server.lose<Guild::updateUnionLeader>();
    EXPECT_TRUE(asked(2));
    EXPECT_FALSE(decided);
    EXPECT_EQ(waiting, 0);  // The player plays on.
    server.lose<Guild::updateUnionLeader>(false);
    // An answer without seconds is the one that ends the asking.
    server.answer<Guild::updateUnionLeader>({});
    EXPECT_TRUE(comes([&] { return decided; }, 100ms));
}

// What the buttons don't offer is refused as well.
TEST_F(GuildTest, OfficesDecideWhoMayDoWhat)
{
    server.change(visitor, [](Role& role) { putIntoGuild(role); });
    const int64_t other = look([](Role& role) { return findGuild(role)->members[5].role; });
    int refused = 0;
    // Success counts as a failure of the test. It waits until nothing is pending, so each refusal
    // is counted before the next message goes out.
    const auto send = [&](auto message) {
        game.server.send(
            message, scene(), [](const auto&) { ADD_FAILURE(); }, [&](const Failure&) { refused++; });
        EXPECT_TRUE(comes([this] { return waiting == 0; }));
    };
    send(Guild::modify{"都听我的"});
    send(Guild::showApplyList());
    send(Guild::refuseAll());
    send(Guild::setPosition{other, elder});
    send(Guild::kcikRole{other});
    send(Guild::demise());
    send(Guild::zijian{"1"});
    // From here on he leads the guild, yet even a leader can't make another leader through
    // setPosition.
    server.change(visitor, [](Role& role) { putIntoGuild(role, leader); });
    send(Guild::setPosition{other, leader});
    send(Guild::setPosition{1'000'000, elder});
    // Seven refusals as an ordinary member and two as the leader.
    EXPECT_EQ(refused, 9);
    // A thousand line breaks are both blank and too long. The server must answer with the code for
    // length, whereas the text box of the client looks for blanks first.
    EXPECT_EQ(refusal(Guild::modify{std::string(1000, '\n')}), 2900042) << "its length is looked at first";
}

TEST_F(GuildTest, OthersGoOnWithoutEverBeingInTwoGuilds)
{
    server.change(visitor, [](Role& role) { putIntoGuild(role); });
    Clock::pass(24h * 6);
    server.change(visitor, [](Role& role) {
        // Maps each member to his guild. emplace fails for somebody already entered, which is how
        // a person in two guilds is found.
        std::map<int64_t, int> homes;
        int changes = 0;
        for (auto& [id, guild] : guilds(role.world)) {
            EXPECT_EQ(std::ranges::count(guild.members, leader, &GuildRecord::Member::job), 1) << guild.name;
            EXPECT_LE(int(guild.members.size()), guild.room()) << guild.name;
            changes += int(role.world.get<GuildLog>().of[id].size());
            for (const auto& member : guild.members)
                EXPECT_TRUE(homes.emplace(member.role, id).second) << member.role;
        }
        // The same membership seen from the other side: each person's own entry must agree with
        // the lists of the guilds, with 0 for nobody's member.
        for (const Person& person : people(role))
            EXPECT_EQ(person.guild, homes.contains(person.id) ? homes[person.id] : 0) << person.name;
        // Without this the checks above could pass just because nothing had happened in the six
        // days.
        EXPECT_GT(changes, 10);
    });
}

TEST(GuildMembersTest, AreListedByPresenceOfficeAndRank)
{
    // The limit of being present is 9 * 60 = 540 seconds and includes its last second, so here is
    // just within it and away is one second past it.
    constexpr int64_t now = 1'800'000'000, away = now - 541, here = now - 540;
    std::vector<GuildMember> members;
    for (const auto& [id, job, rank, seen] : {std::tuple{1, normal, 5, here}, {2, normal, 9, here},
             {3, elder, 1, here}, {4, elder, 2, here}, {5, elder, 3, away}, {6, leader, 1, away},
             {7, normal, 9, here}, {8, assistant, 0, here}, {9, normal, 1, here}})
        members.push_back({{.id = id, .account = std::to_string(id), .rank = rank, .seen = seen}, job});
    arrange(members, "9", now);
    std::vector<int64_t> order;
    for (const GuildMember& member : members)
        order.push_back(member.id);
    // 9 is the viewer himself and leads those present. 8 follows as assistant, then the elders by
    // rank, 4 before 3. 7 and 2 are equal, so the one listed later comes first, and 1 has the
    // lower rank. The absent come last, leader 6 before elder 5, in spite of their offices.
    EXPECT_EQ(order, (std::vector<int64_t>{9, 8, 4, 3, 7, 2, 1, 6, 5}));
}

TEST(GuildMembersTest, TimesAreToldInDays)
{
    constexpr int64_t day = 24 * 60 * 60, now = 20'000 * day;
    EXPECT_EQ(seenWords(now - 540, now), "在线");
    // Beyond the nine minutes but short of a whole day, so no number of days is told.
    EXPECT_EQ(seenWords(now - 541, now), "离线");
    EXPECT_EQ(seenWords(now - 30 * day, now), "离线30天");
    EXPECT_EQ(seenWords(now - 31 * day, now), "离线超过30天");
    EXPECT_EQ(giftWords({.hasGiven = 1, .paidGold = 1, .paid = 50}, now), "今日捐献：50元宝");
    // The last gift is kept in milliseconds, unlike the other times here, hence the factor of
    // 1000.
    EXPECT_EQ(giftWords({.lastGift = (now - 2 * day) * 1000}, now), "2天没有捐献");
    EXPECT_EQ(giftWords({}, now), "");
    EXPECT_EQ(ageWords(now - 3 * day, now), "3天前");
}
