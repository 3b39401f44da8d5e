/*
 * Plays lessons through against a test server, as a player would: a role is prepared, comeHome()
 * resumes the guide at a plot, and the visitor waits for the guide's words and taps where the
 * arrow points. TutorialTest has the common steps, FollowerTest adds a team and what earlier
 * lessons would have left, and LossTest spoils single requests on their way. What was reached is
 * read from the screen, from the plot, or from the role and the requests on the server.
 */
#include "game/Tutorial/Tutorial.h"
#include "engine/Button.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/Maps/Maps.h"
#include "game/OpenLayer.h"
#include "game/popups/ShengjiLayer.h"
#include "network/messages/arena.h"
#include "network/messages/battle.h"
#include "network/messages/card.h"
#include "network/messages/equip.h"
#include "network/messages/fmt.h"
#include "network/messages/help.h"
#include "network/messages/shop.h"
#include "server/game/Bags.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"
#include "server/game/snatch/Pages.h"
#include "tests/Spoiler.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/ShadeLayer.h"

namespace {

struct TutorialTest : GameTest {
    // As after the login.
    void comeHome(int level, int plot)
    {
        enter();
        // Before resume(), which reads the player's level to decide where the lessons go on.
        become([level](Role& role) { role.get<Profile>().level = level; });
        guide().resume(plot);
        // Set by hand, so that a test can come home several times, whatever state the last round
        // ended in.
        game.currentState = GAME_STATE::STATE_LOGIN;
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        // A failed ASSERT leaves only this function, and the test that called it runs on.
        ASSERT_TRUE(player.waitFor("@HomeMail"));
        player.pass(1s);
    }
    void learn(int level, int plot, const std::vector<const char*>& lesson)  // Up to what he puts on.
    {
        server.change(visitor, [](Role& role) {
            assemble(role);
            people(role);  // Makes the others, which takes a busy machine longer than clients wait.
            give(role, {{.id = Money::silver, .num = 4'000}});
        });
        comeHome(level, plot);
        for (const char* words : lesson) {
            ASSERT_TRUE(player.waitFor(words)) << words;
            player.pass(1s);
            // The middle of this node lies on the middle of the button, so a tap on it presses
            // whatever the step points at, and the list needs no button names.
            player.tapNamed("arrow");
        }
        // The last press puts something on, which is sent as embattle. With its answer in, the
        // caller can look at the role on the server. The count includes earlier ones, so a test
        // can use this once.
        ASSERT_TRUE(comes([&] { return server.received<embattle>() == 1 && waiting == 0; }, 16ms));
    }
    TutoMgr& guide() { return game.get<TutoMgr>(); }
    // Tries it out: the head icon opens a window with these words, unless the lesson claims the
    // tap. The window is closed again, so the screen is left as it was and the question can be
    // repeated. The tap misses the button of the lesson and so doesn't count as a press in vain.
    bool isFree()  // Something besides the button that is pointed at can be pressed.
    {
        player.pass(1s);
        player.tapNamed("head_icon");
        player.pass(500ms);
        const bool opened = player.sees("下一点");
        if (opened)
            stage.key(Key::Back);
        player.pass(500ms);
        return opened;
    }
    // The slightest overlap counts. Both parts must be in the scene already, as they are used
    // without a test for null, so wait for the guide's words first.
    bool isHiddenByHer(Rect place)
    {
        return std::ranges::any_of(std::array{"girl", "msgbox"}, [&](const char* part) {
            const Node& shown = *stage.scene()->find(part);
            Rect hidden = shown.screenBounds();
            if (shown.parent()->clipped())  // Where there is little room one sees her to the waist.
                hidden = hidden.cut(shown.parent()->screenBounds());
            return !place.cut(hidden).empty();
        });
    }
    // The eyes are taken as a fixed share of the picture, measured from its lower left corner. For
    // one of 200 by 300 at the origin that is x from 84 to 114 and y from 240 to 261.
    Rect eyesOf(const char* hero)
    {
        const Rect all = stage.scene()->find(hero)->screenBounds();
        return {all.x + all.width * 0.42f, all.y + all.height * 0.8f, all.width * 0.15f, all.height * 0.07f};
    }

    Visitor player{stage};
};

}

namespace {

constexpr int s_small = 501, s_fromTheTavern = 453, s_great = 155, s_newestWon = 110310;

// Someone who has only done what he was taught.
struct FollowerTest : TutorialTest {
    FollowerTest()
    {
        server.change(visitor, [](Role& role) {
            assemble(role);
            stand(role, s_small, 4);
            stand(role, s_fromTheTavern, 1);
            give(role, {{.id = Money::silver, .num = 9'000}, {.id = Money::heroSoul, .num = 19'000}});
            auto& campaign = role.get<Campaign>();
            // Grades every stage up to and including s_newestWon and leaves the one behind it as
            // the furthest, which he has yet to win. The comparison needs numbers that rise along
            // the way.
            for (campaign.furthest = CampaignRules::firstStage; campaign.furthest <= s_newestWon;
                 campaign.furthest = CampaignRules::after(campaign.furthest))
                campaign.grades[campaign.furthest] = 1;
        });
    }
    static void stand(Role& role, int card, int level)
    {
        auto& places = role.get<Team>().places;
        // The size is read before the new place is added: with two places there, the third gets
        // board 3.
        places.push_back(
            {.hero = add<Heroes>(role, {.card = card, .level = level}), .board = int(places.size()) + 1});
    }
    void follow(const std::vector<const char*>& lesson)
    {
        for (const char* words : lesson) {
            ASSERT_TRUE(player.waitFor(words)) << words;
            player.pass(1s);
            player.tapNamed("arrow");
        }
        // Unlike learn() it doesn't ask what was sent, only that no answer is outstanding, so it
        // can be called several times in a test.
        ASSERT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    }
    // Read from the role on the server, so it shows what was really done and not what the client
    // believes.
    int levelAt(int place)
    {
        int level = 0;
        server.change(
            visitor, [&](Role& role) { level = own<Heroes>(role, role.get<Team>().at(place).hero).level; });
        return level;
    }
};

struct BadNetwork {  // Lies there before the server starts.
    Spoiler& network = Spoiler::get();
};
// Bases are built in the order in which they are named, so BadNetwork has to come first.
struct LossTest : BadNetwork, FollowerTest {
    // Spoils the next request of this one kind and lets those of other kinds pass. It is armed
    // before the lesson begins, since the last tap already sends the request.
    template <class Action> void press(const std::vector<const char*>& lesson, Spoiler::Way way)
    {
        network.spoilNext(
            [way](const std::string& route) { return route == Action::route ? way : Spoiler::Way::None; });
        follow(lesson);
        // The player must have been told of the loss. The list is emptied afterwards, or an old
        // message would satisfy the next call.
        EXPECT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
        told.clear();
    }
};

}

TEST_F(FollowerTest, RaisesWhoHasFallenBehindAndGoesOn)
{
    comeHome(8, 730);
    follow({"有人跟不上你了", "就等侠魂", "瞧这胳膊细的", "一口气能升五级"});
    EXPECT_TRUE(player.waitFor("路还长着呢"));
    // The third place began at level 1 and one press brings five levels. The second, at 4, must
    // stay as it was: the lesson is about him who is furthest behind.
    EXPECT_EQ(levelAt(3), 6);
    EXPECT_EQ(levelAt(2), 4);
}

TEST_F(FollowerTest, FetchesTheRecruitWhoCostsNothingAndSweepsWhereHeWonLast)
{
    // With gold in the purse, an unchanged sum shows that the recruit was free, and not just that
    // there was nothing to take.
    become([](Role& role) { role.get<Purse>().gold = 1'000; });
    comeHome(9, 808);
    follow({"脾气大，本事也大", "头一回请", "请一位就够了", "来头不小"});
    EXPECT_EQ(game.player.m_gold, 1'000);
    follow({"不用一场一场重来", "去刚打下来的地方", "你最近赢的", "一口气打十次"});
    EXPECT_TRUE(comes([this] { return server.received<lianzhan::battle>() == 1; }, 16ms));
    EXPECT_EQ(server.last<recrute>()->t, Recruiting::Great);
    // The sweep must go to the last stage that he has won, not to the furthest, which is still
    // open.
    EXPECT_EQ(server.last<lianzhan::battle>()->id, s_newestWon);
    EXPECT_TRUE(comes([this] { return game.player.m_strength == Stamina::most; }, 16ms));
}

TEST_F(FollowerTest, SeatsTheGreatRecruitAndRaisesHimUntilHeKeepsUp)
{
    server.change(visitor, [](Role& role) {
        for (const Team::Place& place : role.get<Team>().places)  // Nobody else waits.
            own<Heroes>(role, place.hero).level = 12;
        give(role, {ITEM_TYPE::xiake, s_great});
    });
    comeHome(12, 1033);
    follow({"该派上用场了", "椅子搬来了", "就这位", "坐是坐下了", "练练吧"});
    for (const int press : {1, 2}) {
        constexpr float s_beside = -90;  // The button, however long the numbers are.
        ASSERT_TRUE(player.waitFor("侠魂别省着"));
        player.pass(500ms);
        // This is the turn that Lesson gives an arrow on the left. Above or below the button it
        // would be 0. Both presses are checked, since the numbers beside the button change with
        // the first.
        EXPECT_EQ(stage.scene()->find("arrow")->rotation(), s_beside) << press;
        follow({"侠魂别省着"});
    }
    follow({"四个人，船要吃水了"});
    EXPECT_TRUE(player.waitFor("老鸦岭"));
    EXPECT_EQ(levelAt(4), 11);
}

// Nobody is led to what he has done, or can't do.
TEST_F(FollowerTest, IsLedPastWhatWouldBeInVain)
{
    struct Case {
        const char* why;
        int level, plot;
        std::function<void()> before;
        const char* next;  // Nothing: he is free.
    };
    const auto spend = [this](int money, int rest) {
        // Pays all but the rest: with 100 held and 49 to be left it pays 51.
        server.change(
            visitor, [=](Role& role) { pay(role, {.id = money, .num = int(held(role, money)) - rest}); });
    };
    const auto seatAll = [&] {
        spend(Money::heroSoul, 0);
        server.change(visitor, [](Role& role) { stand(role, s_great, 12); });
    };
    const auto ask = [this]<class M>(const M& message) {
        // Listens before the request is sent, so that the answer can't be missed.
        const Hearing<M> hearing(game);
        game.server.poll(
            message, game, [](const auto&) {}, [](const Failure&) {});
        ASSERT_TRUE(comes([&] { return hearing.times == 1; }));
    };
    const auto fetchHim = [&] { ask(recrute{Recruiting::Great, 1}); };
    const auto openBox = [&] {
        ask(getSubLevelList{1101});  // Where it stands.
        ask(getBattleReward{1101, 1});
    };
    // The cases share one role and build on each other: the second has nothing to prepare, because
    // seatAll has already spent the souls. Mind this when changing their order or running one
    // alone.
    for (const Case& c : {Case{"all stand, and souls are spent", 12, 1033, seatAll, "四个人，船要吃水了"},
             {"souls are spent", 8, 730, [] {}, "路还长着呢"},
             {"he has fetched him", 9, 808, fetchHim, "不用一场一场重来"},
             {"he is tired", 9, 832, [&] { spend(Money::stamina, 49); }, ""},
             {"he has opened the box", 5, 440, openBox, ""}}) {
        SCOPED_TRACE(c.why);
        c.before();
        comeHome(c.level, c.plot);
        // Asked again until it holds, as the lesson may take a while to clear away.
        EXPECT_TRUE(*c.next ? player.waitFor(c.next) : comes([this] { return isFree(); }, 16ms));
    }
}

TEST_F(FollowerTest, WhoHasJustJoinedIsReadByNameAndStars)
{
    constexpr int s_recruited = 503, s_behindRecruiting = 370;
    server.change(visitor, [](Role& role) {
        auto& places = role.get<Team>().places;
        // He gets another card and then loses his place, but stays among the heroes, so there is
        // somebody to be seated and a place for him.
        own<Heroes>(role, places.back().hero).card = s_recruited;
        places.pop_back();
    });
    comeHome(5, 340);
    // Goes past the steps of recruiting, since the recruit is there already.
    guide().goOn(s_behindRecruiting);
    follow({"给客人找个位子", "第三个位子", "坐这儿", "就这位"});
    ASSERT_TRUE(player.waitFor("还欠你一箱东西"));
    player.pass(1s);
    for (const char* part : {"nameLabel", "stars"})
        EXPECT_FALSE(isHiddenByHer(scene().find("nameBoard")->find(part)->screenBounds())) << part;
}

TEST_F(FollowerTest, WhoseHallIsFullFetchesHimLater)
{
    server.change(visitor, [](Role& role) {
        role.get<Profile>().level = 9;
        // Adds heroes until one more would no longer fit, so the test needn't know how many the
        // hall holds.
        while (fullBags(role, {{ITEM_TYPE::xiake, s_small}}).empty())
            add<Heroes>(role, {.card = s_small});
    });
    comeHome(9, 808);
    follow({"脾气大，本事也大", "头一回请", "请一位就够了"});
    ASSERT_TRUE(player.waitFor("去整理"));
    // He goes back without making room. The lesson then has to move on to the next one and not
    // lead him to the full hall again.
    stage.key(Key::Back);
    EXPECT_TRUE(player.waitFor("不用一场一场重来"));
}

TEST_F(TutorialTest, APlayerGoesOnWhereTheStepCanBeDoneAgain)
{
    struct Case {
        int stored, level, plot;
    };
    // A plot of 0 stays at level 1, but from level 2 on becomes 40, behind the first fight. 118
    // holds at level 2 and rises to 150 at level 3, where new lessons begin. 999999, for one who
    // skipped, isn't moved by his level.
    for (const Case& c :
        {Case{0, 1, 0}, {0, 2, 40}, {30, 2, 40}, {60, 2, 40}, {118, 2, 118}, {118, 3, 150}, {0, 3, 150},
            {230, 3, 230}, {520, 6, 550}, {1040, 12, 1040} /* The next lesson, from its start. */,
            {1040, 14, 1046}, {1235, 38, 1244} /* His pet is drawn. */, {999999, 6, 999999}}) {
        become([&c](Role& role) { role.get<Profile>().level = c.level; });
        guide().resume(c.stored);
        EXPECT_EQ(guide().plot(), c.plot) << c.stored << " at level " << c.level;
    }
}

TEST_F(TutorialTest, TheServerHearsOfEachStepAndNeverOfAnEarlierOne)
{
    become([](Role& role) { role.get<Profile>().level = 6; });
    guide().resume(550);
    guide().goOn(30);
    ASSERT_TRUE(comes([&] { return server.received<setGuide>() == 1; }));
    // goOn() takes the greater of 550 and 30, so the server is sent the plot he had, not the
    // earlier one.
    EXPECT_EQ(server.last<setGuide>()->guide, 550);
    guide().levelReached(7);
    // levelReached() only raises the plot, and here level 7 brings nothing beyond 550. Level 8
    // does, with 660.
    EXPECT_EQ(guide().plot(), 550);
    guide().levelReached(8);
    EXPECT_EQ(guide().plot(), 660);
}

TEST_F(TutorialTest, OnlyTheButtonThatIsPointedAtAnswersAndLeadsOn)
{
    server.change(visitor, [](Role& role) { give(role, {{ITEM_TYPE::xiake, 501}}); });
    comeHome(2, 40);
    ASSERT_TRUE(player.sees("来这儿叫个伴"));
    EXPECT_FALSE(isFree());
    // goOn() ignores a failure, so the lesson has to go on to 50 without the server's answer, and
    // nothing may be left waiting.
    server.lose<setGuide>();
    player.tapNamed("formSettingBtn");
    ASSERT_TRUE(player.waitFor("你旁边空着一个位子"));
    EXPECT_EQ(guide().plot(), 50);
    EXPECT_EQ(waiting, 0);
}

TEST_F(TutorialTest, TheGuideStandsBesideThePlayersOwnFace)
{
    comeHome(2, 40);
    ASSERT_TRUE(player.waitFor("来这儿叫个伴"));
    player.pass(1s);
    EXPECT_FALSE(isHiddenByHer(eyesOf("figure")));
}

TEST_F(TutorialTest, WhoIsPointedAtKeepsHisFace)
{
    server.change(visitor, [](Role& role) { assemble(role); });
    comeHome(22, 1139);
    player.tapNamed("arrow");
    ASSERT_TRUE(player.waitFor("点你自己"));
    player.pass(1s);
    // Looks at the inner node, which is the one moved off the ring. The node named arrow stays on
    // the middle of the button and would tell nothing about where the arrow is seen.
    EXPECT_FALSE(eyesOf("heroImg").contains(scene().find("mJianTouNode")->screenBounds().middle()));
}

TEST_F(TutorialTest, ABannerThatIsPointedAtKeepsItsName)
{
    comeHome(14, 1046);
    player.tapNamed("arrow");
    ASSERT_TRUE(player.waitFor("输了不丢人"));
    player.pass(1s);
    const Rect name = guidedNode("jingjichang_board")->find("word")->screenBounds();
    EXPECT_FALSE(name.contains(scene().find("arrow")->find("mJianTouNode")->screenBounds().middle()));
}

TEST_F(TutorialTest, WhereTheButtonDoesNotAnswerThePlayerIsFree)
{
    comeHome(2, 40);
    Node& button = *guidedNode("zhujiemian_btn_zhenrong");
    button.hide();
    EXPECT_TRUE(isFree());
    button.show();
    EXPECT_FALSE(isFree());
    static_cast<Button&>(button).disable();
    EXPECT_TRUE(isFree());
    static_cast<Button&>(button).enable();

    // A bare ShadeLayer is enough, as meet() looks for that type. Closing it must bring the same
    // step back.
    openPopup(std::make_unique<ShadeLayer>());  // Something else is more urgent.
    player.pass(1s);
    EXPECT_FALSE(player.sees("来这儿叫个伴"));
    stage.key(Key::Back);
    player.pass(1s);
    EXPECT_TRUE(player.sees("来这儿叫个伴"));
    // Comes last, because the reference to the button mustn't be used after this.
    button.remove();
    EXPECT_TRUE(isFree());
}

TEST_F(TutorialTest, WhileALessonPointsNothingElseDoes)
{
    comeHome(2, 40);
    Node& other = *stage.scene()->find("battleBtn");
    pointAt(other, true);  // As when an answer tells of help.
    const auto isLit = [&] {
        player.pass(100ms);
        // The other pointer is switched on all the time; it just isn't seen while a lesson points.
        // Once the button of the lesson is hidden, it has to show by itself.
        return other.find("pointer")->seen();
    };
    EXPECT_FALSE(isLit());
    guidedNode("zhujiemian_btn_zhenrong")->hide();
    EXPECT_TRUE(isLit());
}

TEST_F(TutorialTest, WhoPressesInVainIsLetGo)
{
    // Swallows touches but is no ShadeLayer, so meet() still takes the button for free and the
    // lesson stays.
    struct Lid final : Node {
        Touched touchBegan(const Touch&) override { return Touched::Claimed; }
    };
    comeHome(2, 40);
    const Rect button = guidedNode("zhujiemian_btn_zhenrong")->screenBounds();
    // Above the button but below the lesson's layer, which therefore hears each touch first and
    // can count it.
    Node& lid = stage.scene()->add(std::make_unique<Lid>(), 500);
    lid.setPosition(button.x, button.y);
    lid.setSize({button.width, button.height});
    lid.setTouchable(true);
    EXPECT_FALSE(isFree());
    // The first three presses are borne and the fourth lets him go. Time passes in between, so
    // that each tap counts as one of its own.
    for (int i = 0; i < 4; i++) {
        player.pass(600ms);
        player.tap(button.middle());
    }
    // Giving up a step doesn't count as having done it.
    EXPECT_EQ(guide().plot(), 40);
    EXPECT_TRUE(isFree());
}

TEST_F(TutorialTest, AFoldedPanelOpensForItsButton)
{
    comeHome(6, 550);
    ASSERT_TRUE(player.waitFor("大家都在屋里"));
    // Nobody unfolded the panel: look() asked for the button to be revealed, because it was found
    // but not seen.
    EXPECT_TRUE(guidedNode("zhujiemian_xiake_btn")->seen());
    player.tapNamed("tag_xiake");
    EXPECT_TRUE(player.waitFor("头一个是你"));
}

TEST_F(TutorialTest, WhoPressesAtOnceMissesNoLesson)
{
    comeHome(8, 740);
    become([](Role& role) { role.get<Profile>().level = 9; });
    ShengjiLayer::open(game, 8, 9);
    const Vec2 confirm = guidedNode("juqingzhandoujieshu_btn_quedinganniu")->screenBounds().middle();
    // No time passes between opening the window and this press, so no frame has looked at it yet.
    // touchBegan() has to find the step itself and hold the touch off; otherwise the window would
    // close and its lesson be lost.
    stage.press(confirm);
    stage.release(confirm);
    EXPECT_TRUE(player.waitFor("你现在打过的架"));
}

TEST_F(TutorialTest, WhoGrowsInAFieldIsLedOutOfItToHisHeroes)
{
    constexpr int s_firstField = 1101, s_leavingIt = 274;
    comeHome(3, 230);
    openField(game, s_firstField);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    become([](Role& role) { role.get<Profile>().level = 4; });
    // Stands for a fight that brought him to level 4: the role has the level, and the guide is
    // told of it and of the plot at which he leaves the field.
    guide().levelReached(4);
    guide().goOn(s_leavingIt);
    for (const char* words : {"回头看看你的伴儿", "光你长不行"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
}

// The show of his new class ends as the finger comes down, and its lesson with it.
// The answer to the fight that brought his level was lost.
TEST_F(TutorialTest, WhoHearsOfHisLevelInAFieldIsLedToItsLesson)
{
    comeHome(5, 480);
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    // The colons are needed: the fixture has a learn() of its own that hides this one. The
    // experience is added only on the server, so the client doesn't know of the new level until it
    // asks below.
    server.change(visitor, [](Role& role) { ::learn(role, nextLevelExp(role)); });
    game.updateBaseData(scene(), [] {});
    ASSERT_TRUE(comes([this] { return game.player.m_level == 6; }));
    OpenLayer::showNews(game, scene());
    for (const char* button : {"@OK", "前往"}) {
        ASSERT_TRUE(player.waitFor(button)) << button;
        player.pass(600ms);
        player.tap(button);
    }
    EXPECT_TRUE(player.waitFor("大家都在屋里"));
}

TEST_F(TutorialTest, ANewClassIsLearntToTheLastStep)
{
    server.change(visitor, [](Role& role) {
        // Enough of both to pay for the class, so that the lesson can't stop for want of them.
        give(role, {{.id = Money::silver, .num = 100'000}, {.id = 4012, .num = 500}});
    });
    comeHome(6, 550);
    for (const char* words :
        {"大家都在屋里", "头一个是你", "闭气", "看，多了样本事", "出来吧，屋里热", "走，让他们看看"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
    // The plot moves on when the last step is finished, which may be some frames after the tap.
    EXPECT_TRUE(comes([&] { return guide().plot() == 610; }, 16ms));
}

TEST_F(TutorialTest, WhereNobodyCanTeachAHeroHeLearnsBySoul)
{
    // Outlives both calls, since the hero made in the first is looked up in the second.
    ObjectId friendly = 0;
    server.change(visitor, [&](Role& role) {
        assemble(role);
        friendly = add<Heroes>(role, {.card = 501});
        role.get<Team>().places.push_back({.hero = friendly, .board = 2});
        give(role, {{.id = Money::silver, .num = 100'000}, {.id = Money::heroSoul, .num = 10'000}});
    });
    comeHome(4, 278);
    for (const char* words : {"光你长不行", "点这个头像", "看看最近", "瘦了", "点这儿", "接着来"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
    ASSERT_TRUE(player.waitFor("壮了一圈"));
    // He began beside a player of level 4 and has to end at that level.
    server.change(visitor, [&](Role& role) { EXPECT_EQ(own<Heroes>(role, friendly).level, 4); });
}

TEST_F(TutorialTest, TheArenaIsShownUpToTheFirstFight)
{
    server.change(visitor, [](Role& role) {
        train(role, 14);
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
    });
    comeHome(14, 1046);
    for (const char* words : {"竞技场缺个人垫底", "输了不丢人", "挑就挑你上头那位"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
    EXPECT_TRUE(comes([&] { return server.received<ArenaBattle>() == 1 && waiting == 0; }, 16ms));
    // The plot must be behind the fight as soon as it has been sent and answered, whoever won it.
    EXPECT_EQ(guide().plot(), 1052);
}

// Nobody owns an orb or a pet before its lesson, which ends with one at his side.
TEST_F(TutorialTest, AnOrbIsGatheredAndWorn)
{
    learn(16, 1113, {"真气要先聚", "四千银币", "聚来的真气", "翻到这一页", "这儿空着", "慢慢吸气"});
    // learn() returns only when the change of his team is answered, so the role can be asked at
    // once.
    server.change(
        visitor, [](Role& role) { EXPECT_TRUE(role.get<Team>().at(1).worn.contains(Team::FirstOrb)); });
}

TEST_F(TutorialTest, TheFirstFreeLampBringsAPetThatComesAlong)
{
    learn(38, 1217,
        {"今天头一盏", "伸手接着", "@RecruitLeave", "领它进来", "翻到这一页", "让它挨着你坐", "就它"});
    server.change(visitor, [](Role& role) { EXPECT_TRUE(role.get<Team>().at(1).worn.contains(Team::Pet)); });
}

TEST_F(TutorialTest, WhatSheSaysHidesNothingThatIsRead)
{
    struct Case {
        int level, plot;
        const char* lesson;
        std::vector<const char*> read;
    };
    server.change(visitor, [](Role& role) { assemble(role); });
    for (const Case& c : {Case{16, 1115, "翻到这一页", {"生命", "攻击", "物防", "法防"}},
             {22, 1139, "点你自己", {"剑有剑鞘", "灯下一问"}}}) {
        comeHome(c.level, c.plot);
        // The first tap leads from home to the screen with the words that must stay readable.
        player.tapNamed("arrow");
        ASSERT_TRUE(player.waitFor(c.lesson));
        player.pass(1s);
        for (const char* words : c.read)
            EXPECT_FALSE(isHiddenByHer(player.find(words)->screenBounds())) << words;
    }
}

TEST_F(TutorialTest, WhoLeftInTheMidstOfALessonIsNotTaughtWhatHeHasDone)
{
    struct Case {
        int level, plot;
        std::vector<const char*> lesson;
    };
    server.change(visitor, [](Role& role) {
        train(role, 10);
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
        role.get<Snatching>().hasBegun = true;
        give(role, {{.id = 50031, .num = 1}, {.id = 50032, .num = 1}, {.id = 50033, .num = 1}});
    });
    // Both begin in the midst of a lesson, yet at home, so the way back is shown again and what is
    // done is left out. In the first, the step that picks the cleaver would come after the empty
    // hand; here the blunt blade follows directly.
    for (const Case& c : {Case{3, 180, {"刀在包里", "手上空着呢", "钝了"}},
             {10, 942, {"师父死得比教得快", "少的那几页", "页数齐了", "有点歪"}}}) {
        comeHome(c.level, c.plot);
        for (const char* words : c.lesson) {
            ASSERT_TRUE(player.waitFor(words)) << words;
            player.pass(1s);
            player.tapNamed("arrow");
        }
    }
}

TEST_F(TutorialTest, WhoWasRecruitedIsSeenBesideHer)
{
    server.change(visitor, [](Role& role) { assemble(role); });
    comeHome(5, 340);
    for (const char* words : {"酒馆里坐着的", "请一位过来坐"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
    ASSERT_TRUE(player.waitFor("不要工钱"));
    player.pass(1s);
    const Vec2 hero = stage.scene()->find("cardPlace")->screenBounds().middle();
    // The full bounds are used here, even if part of her is clipped, and only the middle of his
    // card must be free. The stars are held to the stricter rule, without any overlap.
    for (const char* part : {"girl", "msgbox"})
        EXPECT_FALSE(stage.scene()->find(part)->screenBounds().contains(hero)) << part;
    EXPECT_FALSE(isHiddenByHer(stage.scene()->find("stars")->screenBounds())) << "each of them counts";
}

TEST_F(TutorialTest, WhatTheServerRefusedIsTaughtAgain)
{
    server.change(visitor, [](Role& role) { give(role, {{ITEM_TYPE::xiake, 501}}); });
    comeHome(2, 40);
    // Holds until answerReally(), so the press can fail without being lost. pressedInVain() then
    // sets the plot back to the nearest step whose button is there, whether or not its aim could
    // tell.
    server.refuse<embattle>();
    for (const char* words : {"来这儿叫个伴", "你旁边空着", "这个影子等半天了", "杜撑篙在呢"}) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    }
    ASSERT_TRUE(comes([&] { return server.received<embattle>() == 1 && waiting == 0; }, 16ms));
    EXPECT_EQ(guide().plot(), 70);
    server.answerReally<embattle>();
    // The same words return on the same screen. He isn't sent home to begin anew.
    ASSERT_TRUE(player.waitFor("杜撑篙在呢"));
    player.pass(1s);
    player.tapNamed("arrow");
    EXPECT_TRUE(comes([&] { return server.received<embattle>() == 2 && waiting == 0; }, 16ms));
    EXPECT_EQ(guide().plot(), 80);
}

TEST_F(FollowerTest, APressIsNotInVainWhenABusyServerFillsTheSheetLater)
{
    struct Case {
        int level, plot;
        std::vector<const char*> lesson;
        const char* next;
    };
    for (const Case& c :
        {Case{4, 278, {"伴儿也得长", "点这个头像", "最近吃得怎么样", "瘦了"}, "别的不用操心"},
            {8, 730, {"有人跟不上你了", "就等侠魂", "瞧这胳膊细的"}, "一口气能升五级"}}) {
        // Before he comes home, so that the sheet opens without its numbers. They come only after
        // the last press of the list, and the lesson must then go on instead of taking that press
        // for one in vain.
        server.refuse<getCardQianghuaRes>();
        server.refuse<getXiaHunQianghuaRes>();
        comeHome(c.level, c.plot);
        follow(c.lesson);
        server.answerReally<getCardQianghuaRes>();
        server.answerReally<getXiaHunQianghuaRes>();
        EXPECT_TRUE(player.waitFor(c.next)) << c.level;
    }
}

// Only what nobody has heard of is taught again, and nobody is led to pay for whom he has had for nothing.
TEST_F(LossTest, ALessonGoesOnFromWhatWasDone)
{
    struct Case {
        int level, plot;
        std::vector<const char*> lesson;
        const char *again, *next;
    };
    constexpr int s_gold = 1'000;
    become([](Role& role) {
        role.get<Purse>().gold = s_gold;
        role.get<Team>().places.pop_back();  // Is free for whoever is recruited.
    });
    for (const Case& c : {Case{5, 340, {"酒馆里坐着的", "请一位过来坐"}, "请一位过来坐", "给客人找个位子"},
             {9, 808, {"脾气大，本事也大", "头一回请", "请一位就够了"}, "头一回请", "不用一场一场重来"}}) {
        SCOPED_TRACE(c.next);
        comeHome(c.level, c.plot);
        // Unheard means that the server never got the request, so the recruiting must be taught
        // again, from the step that can still be reached.
        press<recrute>(c.lesson, Spoiler::Way::Unheard);
        ASSERT_TRUE(player.waitFor(c.again));
        // Follows the list from the words in again to its end: one step in the first case, two in
        // the second. The string_view makes find() compare the letters and not the pointers. This
        // time the server hears the request and only the answer is lost.
        press<recrute>(
            {std::ranges::find(c.lesson, std::string_view(c.again)), c.lesson.end()}, Spoiler::Way::Lost);
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        EXPECT_TRUE(player.waitFor(c.next));
    }
    // Four were sent, two in each case, and of each two the first never arrived.
    EXPECT_EQ(server.received<recrute>(), 2);  // Those that came through.
    EXPECT_EQ(game.player.m_gold, s_gold);
}

TEST_F(LossTest, ABeginnerFindsHisFirstCompanionOnABadLine)
{
    for (const Spoiler::Way way : {Spoiler::Way::Unheard, Spoiler::Way::Lost}) {
        // Both rounds need the player alone: the first one ends with his companion seated.
        server.change(visitor, [](Role& role) { role.get<Team>().places.resize(1); });
        comeHome(2, 40);
        press<embattle>({"来这儿叫个伴", "你旁边空着", "这个影子等半天了", "杜撑篙在呢"}, way);
        // Only the unheard press has to be repeated. Where just the answer was lost, he has his
        // companion, and the lesson goes on by itself.
        if (way == Spoiler::Way::Unheard)
            follow({"杜撑篙在呢"});
        EXPECT_TRUE(player.waitFor("两个人了"));
    }
}

TEST_F(LossTest, WhereNothingTellsWhatWasDoneNothingIsPaidTwice)
{
    constexpr int s_cleaver = 1003;
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::zhuangbei, s_cleaver}); });
    comeHome(3, 150);
    // Putting the cleaver on may be tried again, as it costs nothing. After the second round it is
    // on, though its answer was lost, so the list below goes from the empty hand straight to the
    // blunt blade.
    for (const Spoiler::Way way : {Spoiler::Way::Unheard, Spoiler::Way::Lost}) {
        press<embattle>({"刀在包里", "手上空着呢", "渡口柴刀"}, way);
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    }
    press<sendEquipQianghuaRes>({"刀在包里", "手上空着呢", "钝了", "磨一下"}, Spoiler::Way::Lost);
    follow({"够亮了", "找个人试试刀"});
    // The sharpening is paid for. Its answer was lost and nothing tells whether it was done, so
    // the lesson must go on without a second request.
    EXPECT_EQ(server.received<sendEquipQianghuaRes>(), 1);
}

TEST_F(TutorialTest, WhoIsThroughWithItIsLeftAlone)
{
    // A plot this high makes show() return before it puts a layer over the scene. The next call
    // isn't bound by it, since resume() sets the plot anew from what is stored.
    comeHome(2, 999999);
    EXPECT_TRUE(isFree());
    comeHome(7, 520);  // A level too late.
    EXPECT_TRUE(isFree());
}
