/*
 * Plays the login as a player would: a Visitor taps and types on the client's screens, while a
 * Server object owned by the fixture answers them, or stops, loses, refuses or holds its answers
 * when told to. The tests wait for words on the screen before going on, then check what the server
 * has received and what Settings and Accounts hold. Those two outlive a single login scene, which
 * is how a restarted client finds its account again. An account has to be stored before the login
 * that should use it is shown.
 */
#include "app/Login.h"
#include "app/MyApp.h"
#include "engine/Settings.h"
#include "engine/StageTest.h"
#include "engine/UsualFolder.h"
#include "engine/Visitor.h"
#include "game/Accounts.h"
#include "game/Player.h"
#include "game/login/WatchedPhrases.h"
#include "network/Servers.h"
#include "network/messages/help.h"
#include "network/messages/usr.h"
#include "server/Server.h"
#include "server/game/Player.h"

namespace {

// The client as a player has it, from the login on.
class LoginTest : public StageTest {
protected:
    LoginTest()
    {
        // The address is asked for through a function that holds this fixture.
        Servers::setLocal([this] { return server.address(); });
        toLogin();
    }
    // The function set in the constructor points into the fixture, so it must be gone before the
    // fixture is.
    ~LoginTest() override { Servers::setLocal({}); }

    void toLogin() { stage.replace(loginScreen()({})); }
    void restartClient()
    {
        // An empty scene and one frame come in between, so the old screens are gone before the new
        // login is built. The overlay is cleared by itself, because replacing the scene leaves its
        // children where they are.
        stage.popToRoot();
        stage.replace(std::make_unique<Scene>());
        stage.frame(0s);
        stage.overlay().removeChildren();
        toLogin();
    }
    void restartProgram()  // Which reads its settings anew.
    {
        // Asking Settings while the folder is another one makes them drop what they hold; the
        // answer is of no interest. Without that question they would see the same folder before
        // and after, and a file changed by a test would not be read.
        Files::setWritableFolder(folder / "elsewhere");
        Settings::has("");
        Files::setWritableFolder(folder);
        restartClient();
    }
    void typeName(std::string_view name)
    {
        player.pass(2s);  // Between two tries.
        player.tapNamed("nameBox");
        // The box still holds the name from the try before, and typing has to replace it, not add
        // to it.
        stage.key(Key::SelectAll);
        player.type(name);
        player.tap("创建");
    }
    // With a role that is already there.
    void useAccount(const std::string& name, const std::function<void(Role&)>& change = {})
    {
        // The server makes the role directly, without the client, so this works also while it is
        // stopped. Account and secret must be in the settings before toLogin, since the new login
        // takes them from there.
        const Server::Player made = server.enter(name, change);
        Settings::set("accid", made.account);
        Settings::set("secret", made.secret);
        player.pass(100ms);
        toLogin();
    }
    void enter()
    {
        // The server's name on the screen shows that the list has come. This suits only tests in
        // which the first server is the one offered; the others press the button themselves.
        ASSERT_TRUE(player.waitFor("青蓑渡"));
        player.pass(1s);
        player.tap("进入江湖");
    }
    // Like a player who sees nothing happen: touches go nowhere while an answer is under way.
    bool tapFor(const char* button, const char* awaited)
    {
        // Up to 30 presses with 300 ms after each, so about nine seconds before it gives up. The
        // button is looked for by its text first, then by its node's name, as for returnLoginBtn.
        for (int i = 0; i < 30; i++) {
            if (!player.tap(button))
                player.tapNamed(button);
            if (player.waitFor(awaited, 300ms))
                return true;
        }
        return false;
    }
    void leave()
    {
        for (int i = 0; i < 30 && player.sees("灯还没点上"); i++) {  // What the operators announce.
            player.tap("@OK");
            player.waitFor("进入江湖", 100ms);
        }
        ASSERT_TRUE(tapFor("@HomeFunctions", "@HomeSettings"));
        ASSERT_TRUE(tapFor("@HomeSettings", "@SettingMusic"));
        ASSERT_TRUE(tapFor("returnLoginBtn", "进入江湖"));
    }
    void skipPrologue()
    {
        // Taps the skip button when there is one, and otherwise a spot on the screen to move the
        // story on. At most 200 rounds of 600 ms; the check after the loop tells if that was not
        // enough.
        for (int i = 0; i < 200 && !player.sees("下一步"); i++) {
            if (!player.tapNamed("skipDramaBtn"))
                player.tap(Vec2{320, 700});
            player.pass(600ms);
        }
        ASSERT_TRUE(player.waitFor("下一步"));
    }
    // Tips stay for a while; the next one has to be a new one.
    void letTipsGo() { player.pass(6s); }

    MyApp app;
    Server server;
    Visitor player{stage};
};

}

TEST_F(LoginTest, ANewPlayerMakesARoleAndFindsItAgain)
{
    // A role on server 2 takes this name, which the list of refused names below relies on.
    server.enter("聂无舟", {}, 2);
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    player.tap("选择服务器");
    ASSERT_TRUE(player.waitFor("还没有角色"));
    player.tap("芦花荡");
    player.tap("进入江湖");
    skipPrologue();
    player.tap("下一步");

    // One character and thirteen characters get the same tip, so the accepted lengths lie between
    // them. The name box stays open after each refusal, and the next name is typed into it.
    const std::pair<const char*, const char*> refused[]{{"", "@CreatePlayerName"}, {"舟", "@PlayerNameError"},
        {"一二三四五六七八九十一二三", "@PlayerNameError"}, {"我是外挂王", "@ContentSensitive"},
        {"聂无舟", "这个名字已经有人用了"}, {"小满😀", "名字里有显示不出来的字"}};
    for (const auto& [name, why] : refused) {
        typeName(name);
        EXPECT_TRUE(player.waitFor(why)) << name;
        letTipsGo();
    }
    // The role is made, but the answer that would lead home is lost. The next press must go on
    // with that role to the first fight, and not ask for a name again.
    server.lose<getGuide>();
    typeName("渡口小满");
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    letTipsGo();
    server.lose<getGuide>(false);
    player.tap("进入江湖");
    ASSERT_TRUE(player.waitFor("东头着火了")) << "his first fight";
    EXPECT_EQ(Accounts::all()[0].role, "渡口小满");

    // The gold is changed on the server only, so seeing 4321 after the restart proves that the
    // same role was found and not a new one made.
    server.change({.account = "simulate__" + Settings::text("accid"), .idx = 2},
        [](Role& role) { role.get<Purse>().gold = 4321; });
    restartClient();
    ASSERT_TRUE(player.waitFor("芦花荡")) << "the server chosen last";
    player.tap("进入江湖");
    EXPECT_TRUE(player.waitFor("渡口小满"));
    EXPECT_TRUE(player.waitFor("4321"));
}

TEST_F(LoginTest, WhateverIsLostOnTheWayTheNextPressLeadsOn)
{
    server.stop();
    useAccount("摆渡人");
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    // Touches have no effect while an answer is awaited, so the press below must not come before
    // the wait is over.
    ASSERT_TRUE(comes([] { return !Voice::get().waits(); }));
    letTipsGo();
    server.start();
    player.tap("进入江湖");
    ASSERT_TRUE(player.waitFor("青蓑渡")) << "it logs in again";

    // The way in is broken one step further each time: first the answer to loginGame is lost, then
    // the one to getGuide, then getGuide is answered with an error. After each of them the login's
    // screen must still be there and take the next press.
    server.lose<game::loginGame>();
    enter();
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    letTipsGo();
    server.lose<game::loginGame>(false);
    server.lose<getGuide>();
    enter();
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    letTipsGo();
    server.lose<getGuide>(false);
    server.refuse<getGuide>(1310);
    enter();
    ASSERT_TRUE(player.waitFor("服务器忙，请重试"));
    letTipsGo();
    server.answerReally<getGuide>();
    enter();
    ASSERT_TRUE(player.waitFor("摆渡人"));

    letTipsGo();
    server.stop();
    leave();
    ASSERT_TRUE(player.waitFor("@ServerSilent"));
    letTipsGo();
    server.start();
    // The first press only logs in again, as the list could not be had while the server was
    // stopped; enter() waits for the list and presses a second time.
    player.tap("进入江湖");
    enter();
    EXPECT_TRUE(player.waitFor("摆渡人"));
}

TEST_F(LoginTest, AServerThatHasMovedIsFoundAtTheSecondPress)
{
    const auto move = [this](int port) {
        server.change([port](ServerSettings& settings) {
            settings.servers.front().ip = "127.0.0.1";
            settings.servers.front().port = port;
        });
    };
    move(1);  // Nobody listens there.
    useAccount("摆渡人");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    // The client already holds the list with port 1, so its first press goes there and fails. The
    // second can succeed only if the list has been fetched again in between.
    move(server.port());
    enter();
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    letTipsGo();
    enter();
    EXPECT_TRUE(player.waitFor("摆渡人"));
}

TEST_F(LoginTest, ADamagedServerIsLeftOutOfTheList)
{
    // The first entry has nothing but a number and the second is no object at all. Loose reading
    // drops both and keeps the third, instead of refusing the whole list.
    const auto list = Json::parse(R"({"servers": [{"idx": 1}, 7,
        {"idx": 2, "name": "芦花荡", "status": 1, "ip": "127.0.0.1", "port": 80}]})");
    Message::Fault fault;
    const auto read = Message::read<login::Lists>(*list, Message::Reading::Loose, fault);
    ASSERT_TRUE(read) << fault.text();
    ASSERT_EQ(read->servers.size(), 1u);
    EXPECT_EQ(read->servers[0].idx, 2);
}

TEST_F(LoginTest, TwoPressesAskOnce)
{
    useAccount("摆渡人");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    // The answer is held back, so all three presses fall into the time in which the first is still
    // unanswered.
    server.hold<game::loginGame>();
    ASSERT_TRUE(comes([] { return !Voice::get().waits(); }));
    const Vec2 button = player.find("进入江湖")->screenBounds().middle();
    for (int i = 0; i < 3; i++) {
        tap(button);  // Without waiting for the answer.
        pass(7);
    }
    server.hold<game::loginGame>(false);
    EXPECT_TRUE(player.waitFor("摆渡人"));
    EXPECT_EQ(server.received<game::loginGame>(), 1);
}

TEST_F(LoginTest, NothingOfOnePlayerIsLeftToTheNext)
{
    // Figures that nothing else on the screen is likely to show, so finding one later means it was
    // left over.
    useAccount("聂无舟", [](Role& role) {
        role.get<Profile>().level = 33;
        role.get<Purse>() = {.gold = 777001, .silver = 777002};
    });
    enter();
    ASSERT_TRUE(player.waitFor("777001"));
    leave();
    useAccount("摆渡人");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    EXPECT_EQ(server.last("login/login")["serverKey"].plain(), "");
    enter();
    ASSERT_TRUE(player.waitFor("摆渡人"));
    // The second player's home is on the screen by now, so what is not seen here has really been
    // replaced.
    for (const char* old : {"聂无舟", "777001", "777002", "33"})
        EXPECT_FALSE(player.sees(old)) << old;
}

TEST_F(LoginTest, NobodyGetsInByTypingAnothersAccount)
{
    server.enter("聂无舟");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    const std::string own = Settings::text("accid");
    player.tap("切换账号");
    player.type("simulate__聂无舟 x");
    player.tap("进入江湖");
    ASSERT_TRUE(player.waitFor("simulate__聂无舟"));
    player.tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@HintSDKError"));
    // The refusal has to come from the login server already: the game server is not asked, and the
    // player's own account stays in the settings.
    EXPECT_EQ(server.received<game::loginGame>(), 0);
    EXPECT_EQ(Settings::text("accid"), own);
    player.tap("@OK");
    EXPECT_TRUE(player.waitFor("@IKnow")) << "the notices, after another version check";
}

TEST_F(LoginTest, WhoUsesAnotherAccountFindsTheOneBeforeByItsRole)
{
    // The role is on server 2 while the settings name server 1. The last check below expects 2, so
    // going back to an account must follow its role and not the server used in between.
    const Server::Player made = server.enter("聂无舟", {}, 2);
    Settings::set("accid", made.account);
    Settings::set("secret", made.secret);
    Settings::set("server", 1);
    toLogin();
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    player.tap("切换账号");
    player.type("Abc");
    player.tap("进入江湖");
    ASSERT_TRUE(player.waitFor("Abc。")) << "a new one is begun only after a question";
    // Cancel must leave the old account in use. The typed one stays in the box, so the next press
    // asks the same question again, and only Confirm begins the new account.
    player.tap("@Cancel");
    EXPECT_EQ(Settings::text("accid"), made.account);
    player.tap("进入江湖");
    player.tap("@Confirm");
    ASSERT_TRUE(comes([&] { return server.received<game::loginGame>() == 1; }));
    EXPECT_EQ(server.last("usr/login")["acc"].plain(), "simulate__Abc");

    restartClient();
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    player.tap("切换账号");
    ASSERT_TRUE(player.sees("还没有角色"));
    player.tap("聂无舟");
    // The account is changed back before its login has been answered, so both are waited for; a
    // press in between would be lost.
    ASSERT_TRUE(comes([&] { return Settings::text("accid") == made.account && !Voice::get().waits(); }));
    player.tap("进入江湖");
    ASSERT_TRUE(comes([&] { return server.received<game::loginGame>() == 2; }));
    EXPECT_EQ(server.last("usr/login")["acc"].plain(), made.account);
    EXPECT_EQ(server.last("usr/login")["idx"].integer(), 2) << "where his role is";
}

TEST_F(LoginTest, WhateverBecomesOfTheSettingsFileCostsNoAccount)
{
    useAccount("聂无舟");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    const std::string own = Settings::text("accid"), secret = Settings::text("secret");
    // A damaged file keeps the other settings, while a deleted one, or one that reads well but
    // lacks the account, brings back only account and secret. In the last case the file names an
    // account itself, and that one counts; the earlier account must still be known.
    struct Case {
        const char* written;  // Nothing: the file is deleted.
        const char* told;
        std::string account;
        bool keepsOthers;
    };
    for (const Case& c :
        {Case{"{,}", "@SettingsMended", own, true}, {nullptr, "@SettingsRecalled", own, false},
            {R"({"ENABLE_CHEAT": true})", "@SettingsRecalled", own, false},
            {R"({"accid": "Abc"})", "@SettingsRecalled", "Abc", false}}) {
        // Flushed, so that each round starts from a file on disk that holds this setting, whatever
        // the round before left there.
        Settings::set("a setting", 1);
        Settings::flush();
        std::filesystem::remove(folder / "settings.json");
        if (c.written)
            Files::writeFile(folder / "settings.json", c.written);
        restartProgram();
        ASSERT_TRUE(player.waitFor(c.told)) << c.told;
        player.tap("@OK");
        EXPECT_EQ(Settings::text("accid"), c.account);
        EXPECT_EQ(Settings::text("secret"), secret);
        EXPECT_TRUE(Accounts::isKnown(own));
        EXPECT_EQ(Settings::has("a setting"), c.keepsOthers) << c.told;
    }
}

TEST_F(LoginTest, WhoHasDeletedTheSettingsIsLedToHisRole)
{
    // Server 2 was never chosen in this client, so it can be offered only because the account is
    // recalled and its role is found there.
    const Server::Player made = server.enter("聂无舟", {}, 2);
    Settings::set("accid", made.account);
    Settings::set("secret", made.secret);
    Settings::flush();
    std::filesystem::remove(folder / "settings.json");
    restartProgram();
    EXPECT_TRUE(player.waitFor("芦花荡"));
}

TEST_F(LoginTest, AHomeFolderThatCantBeWrittenIsTold)
{
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    // A plain file bears the name of the folder that would be made under XDG_DATA_HOME, so the
    // folder can't be created. The place used instead, "saved", lies in the current directory,
    // which is why that is moved too.
    Files::writeFile(folder / "shoudenglu", "a file in its place");
    const char* before = std::getenv("XDG_DATA_HOME");
    // Copied at once, because setenv may change what getenv pointed to; afterwards the pointer
    // only tells whether there was a value.
    const std::string usual = before ? before : "";
    const Files::Path place = std::filesystem::current_path();
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    std::filesystem::current_path(folder);
    Files::setWritableFolder(Files::usualWritableFolder());
    Settings::has("");
    restartClient();
    EXPECT_TRUE(player.waitFor("平时存档的地方写不进去"));
    EXPECT_TRUE(player.sees((folder / "shoudenglu").string()));
    EXPECT_TRUE(player.sees((folder / "saved").string()));
    // Environment and current directory belong to the whole process, so later tests would feel the
    // change. The checks above are EXPECT and not ASSERT, so this is reached even when one of them
    // fails.
    std::filesystem::current_path(place);
    if (before)
        setenv("XDG_DATA_HOME", usual.c_str(), 1);
    else
        unsetenv("XDG_DATA_HOME");
}

// His role was made, but two answers were lost before it was heard of.
TEST_F(LoginTest, AnAccountThatWasUsedIsKeptWhenItCantBeHadNow)
{
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    const std::string own = Settings::text("accid");
    // Makes both accounts known, with the own one in use at the end.
    Accounts::use("Abc");
    Accounts::use(own);
    server.lose<login::login>();
    player.tap("切换账号");
    ASSERT_TRUE(player.waitFor("Abc"));
    player.tap("Abc");
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    EXPECT_EQ(Accounts::inUse(), own);
    EXPECT_TRUE(Accounts::isKnown("Abc"));

    letTipsGo();
    player.tapNamed("accountBox");
    // Unlike Abc, this account was never used here, so when its login fails it must be forgotten,
    // while Abc stayed in the list after the same failure.
    player.type("Xyz");  // Typed now, and never let in.
    player.tap("进入江湖");
    ASSERT_TRUE(player.waitFor("Xyz。"));
    player.tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@wangluoyc"));
    EXPECT_EQ(Accounts::inUse(), own);
    EXPECT_FALSE(Accounts::isKnown("Xyz"));
}

TEST_F(LoginTest, TwoWhoComeInOneSecondHaveAccountsOfTheirOwn)
{
    // Without a stored account, initBaseInfo makes a new one. The two calls follow each other at
    // once, so an account made from the time in seconds alone would come out the same twice.
    const auto newcomer = [] {
        Settings::remove("accid");
        Player somebody;
        somebody.initBaseInfo({});
        return somebody.m_uid;
    };
    EXPECT_NE(newcomer(), newcomer());
}

TEST_F(LoginTest, TheServerChosenLastIsOfferedAlsoWhenOthersHaveCome)
{
    struct Case {
        int dfs, serlen;
        const char* offered;
    };
    // dfs is a place in the list and serlen the length the list had then. The results fit a list
    // of five: 2 of 5 is still the second, 2 of 4 moves on by one to the third. A length of 0, or
    // one greater than now, moves nothing.
    for (const Case& c :
        {Case{0, 0, "青蓑渡"}, {2, 5, "芦花荡"}, {2, 4, "三岔集"}, {3, 9, "三岔集"}, {3, 0, "三岔集"}}) {
        // A stored server number would be used before the older pair, and each round leaves one
        // behind.
        Settings::remove("server");
        Settings::set("dfs", c.dfs);
        Settings::set("serlen", c.serlen);
        toLogin();
        EXPECT_TRUE(player.waitFor(c.offered)) << c.dfs << " of " << c.serlen;
    }
    server.change(
        [](ServerSettings& settings) { settings.servers.push_back({.idx = 6, .name = "六区 白鹭洲"}); });
    toLogin();
    EXPECT_TRUE(player.waitFor("三岔集")) << "from now on it is known by its number";
}

TEST_F(LoginTest, AClosedServerTellsWhyAndLetsNobodyIn)
{
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    player.tap("选择服务器");
    ASSERT_TRUE(player.waitFor("老鸦岭"));
    player.tap("老鸦岭");
    EXPECT_TRUE(player.waitFor("塌了一段路"));
    letTipsGo();
    // The reason is told twice, on choosing the server and on pressing enter, and loginGame is not
    // sent either time.
    player.tap("进入江湖");
    EXPECT_TRUE(player.waitFor("塌了一段路"));
    EXPECT_EQ(server.received<game::loginGame>(), 0);
}

TEST_F(LoginTest, WhetherAServerIsClosedIsToldAsItIsNow)
{
    const auto set = [this](login::Status status) {
        server.change([status](ServerSettings& settings) {
            settings.servers.front().status = status;
            settings.servers.front().msg = "今天检修，十四点开。";
        });
    };
    // The list is fetched before the status changes, so what the client holds is out of date at
    // each press, once in either direction. Only a list asked for at the press itself gives the
    // right result.
    useAccount("摆渡人");
    ASSERT_TRUE(player.waitFor("青蓑渡"));
    set(login::Status::Closed);
    enter();
    EXPECT_TRUE(player.waitFor("今天检修")) << "the list that he has calls it open";
    toLogin();
    ASSERT_TRUE(player.waitFor("今天检修"));
    letTipsGo();
    set(login::Status::New);
    enter();
    EXPECT_TRUE(player.waitFor("摆渡人")) << "the list that he has calls it closed";
}

TEST_F(LoginTest, HomeShowsWhatChangesOnTheServer)
{
    useAccount("摆渡人");
    enter();
    ASSERT_TRUE(player.waitFor("摆渡人"));
    // Stamina starts at 150, so 177 is expected. Nothing is tapped meanwhile: home has to learn of
    // it by itself as time passes.
    server.change({.account = "simulate__摆渡人"}, [](Role& role) { role.get<Stamina>().add(27); });
    pass(300, 1s);
    EXPECT_TRUE(player.waitFor("177"));

    player.tapNamed("shopBtn");  // Closed for him.
    EXPECT_TRUE(player.sees("摆渡人"));
}

TEST_F(LoginTest, WatchedPhrasesAreKeptOnce)
{
    const auto file = Files::writableFolder() / "chatPingbi.json";
    const auto kept = [&] { return Json::parse(Files::readFile(file).value_or("")).value_or(Json()).size(); };
    // The first answer brings 2 and 1, the second nothing new, the third has no number and is
    // dropped whole, and the fourth adds 3. That leaves three phrases, and the version is the
    // number of the first entry in the last list kept.
    for (const char* news : {R"([{"id": 2, "content": "代练"}, {"id": 1, "content": "卖号"}])",
             R"([{"id": 2, "content": "代练"}])", R"([{"error": "no such version"}])",
             R"([{"id": 3, "content": "外挂"}, {"id": 2, "content": "代练"}])"}) {
        const int asked = server.received("coverinterface");
        server.answer("coverinterface", 200, news);
        fetchWatchedPhrases();
        ASSERT_TRUE(comes([&] { return server.received("coverinterface") > asked; }));
        // The server has received the question, but the client may not have handled the answer
        // yet; waiting for words that don't appear gives it that time.
        player.waitFor("nothing", 100ms);
    }
    EXPECT_EQ(kept(), 3u);
    EXPECT_EQ(Settings::integer("ADMINCHAT_VERSION"), 3);
}
