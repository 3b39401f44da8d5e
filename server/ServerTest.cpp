/*
 * Tests the local server from both ends: requests go to it over HTTP, as a client's would, while
 * Server::change reaches into its roles and settings directly. fetch is the plain way in, for
 * pages and raw bodies, and checkVersion builds on it. Time moves by Clock::pass, so days go by in
 * an instant. Several tests stop the server and start it again on the same folder, which shows
 * what is kept and how server.json is read. One message and its handler exist for these tests
 * alone.
 */
#include "server/ServerTest.h"

#include "engine/Files.h"
#include "engine/Zip.h"
#include "network/messages/activity/inn.h"
#include "network/messages/help.h"
#include "network/messages/packet.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/actbattle/Dungeons.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <future>

using namespace std::chrono_literals;

namespace {

struct spendAndFail {
    static constexpr auto route = "test/spendAndFail";
    using Reply = Done<ReturnReply>;
    void fields(auto&) { }
};

// The order matters: the gold is gone before the refusal. The other way round,
// ARefusedActionChangesNothing would pass even if a refused action's changes were kept.
spendAndFail::Reply spend(Role& role, const spendAndFail&)
{
    role.get<Purse>().gold = 0;
    refuse(100004);
}

// Making this object is what ties the message to spend; nothing else names it. At namespace scope
// it is there before the first test asks.
const Handler handler(spend);

}

// Without a body this is a GET, with one a POST. An HTTP error is an answer like others, with its
// status and body; see status for when none arrives.
Fetched fetch(const std::string& url, const std::string* posted)
{
    Fetched page;
    CURL* curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    // Keeps curl from using signals, which don't go well with threads: one test fetches on a
    // second thread.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    if (posted) {
        // Without a size curl would measure the body with strlen and cut it at a zero byte. curl
        // doesn't copy the body either, so it has to live until the transfer is over.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, long(posted->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, posted->data());
    }
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &page.body);
    // The plus turns the lambda into a plain function pointer, since a variadic call can't make
    // that conversion itself. Returning another count than was given would make curl break off.
    curl_easy_setopt(
        curl, CURLOPT_WRITEFUNCTION, +[](char* data, size_t size, size_t count, void* body) {
            static_cast<std::string*>(body)->append(data, size * count);
            return size * count;
        });
    // A connection that is refused or cut leaves status as it was. StoppingEndsRequestsUnderWay
    // relies on that being 0.
    if (curl_easy_perform(curl) == CURLE_OK)
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &page.status);
    curl_easy_cleanup(curl);
    return page;
}

namespace {

struct VersionServerTest : ServerTest {
    // A body that is no JSON is read as an empty Json. If no reply can be made of it, value()
    // throws, which fails the test.
    VersionCheckReply checkVersion(const std::string& version)
    {
        const Fetched page = fetch(server->address() + "/version.php?ac=dwurl&channel=&version=" + version);
        Message::Fault fault;
        const Json json = Json::parse(page.body).value_or(Json());
        return Message::read<VersionCheckReply>(json, Message::Reading::Loose, fault).value();
    }
};

}

TEST_F(ServerTest, ANewPlayerMakesARoleThatOutlivesTheServer)
{
    const auto lists = logIn();
    EXPECT_GE(lists.servers.size(), 3u);
    // The settings name no port for this server, so the one in the list is filled in by the server
    // for its clients.
    EXPECT_EQ(lists.servers[0].port, server->port());
    EXPECT_TRUE(lists.serverList.empty());
    EXPECT_EQ(enter().player, EnterReply::Player::New);
    EXPECT_EQ(make("摆渡人"), 0);
    const EnterReply entered = enter();
    ASSERT_EQ(entered.player, EnterReply::Player::Known);
    EXPECT_EQ(entered.role->resId, 2);
    // Changed in the server itself, without a message; that the gold is still 77 after the restart
    // shows that such changes are stored too.
    server->change(player, [](Role& role) { role.get<Purse>().gold = 77; });

    restart();

    const PlayerInfo info = ask(getBaseInfo());  // The old key still fits.
    EXPECT_EQ(info.player.name, "摆渡人");
    EXPECT_EQ(info.player.gold, 77);
    EXPECT_EQ(logIn().serverList.at(0).roleName, "摆渡人");
}

TEST_F(ServerTest, RefusesNamesThatAreTakenOrBanned)
{
    // Made on server 1, the default idx. 聂有舟, one character off, is free, and so is the same name
    // on server 2: names are compared whole and per server.
    server->enter("聂无舟");
    logIn();
    EXPECT_EQ(make("聂无舟"), 100021);
    EXPECT_EQ(make("我是外挂王"), 100022);
    EXPECT_EQ(make("舟"), 100022);
    EXPECT_EQ(make("#v2#"), 100022) << "a sentence would put its next value there";
    // Thirteen characters, which is too long, as the single one above is too short.
    EXPECT_EQ(make("一二三四五六七八九十一二三"), 100022);
    EXPECT_EQ(make("聂有舟"), 0);
    player.idx = 2;
    EXPECT_EQ(make("聂无舟"), 0);  // Another server.
}

TEST_F(ServerTest, NobodyEntersAClosedServer)
{
    logIn();
    server->change([](ServerSettings& settings) {
        settings.servers.at(2).status = login::Status::Closed;
        settings.servers.at(2).msg = "今天检修，十四点开。";
    });
    // at(2) is the server with idx 3. Being closed, it answers with its own msg, hence Told; 99 is
    // in no list and gives Busy. Making a role is refused just as entering is.
    for (const auto& [idx, why] : {std::pair<int, int>{3, Error::Told}, {99, Error::Busy}}) {
        player.idx = idx;
        EXPECT_EQ(refusal(game::loginGame{.SessionId = player.secret}), why);
        EXPECT_EQ(make("摆渡人"), why);
    }
}

TEST_F(ServerTest, AnswersOnlyWhoeverKnowsSecretAndKey)
{
    logIn();
    make("摆渡人");
    enter();

    // Kept for two uses: to restore the right secret and key after the wrong ones, and to try the
    // old key once a newer login has replaced it.
    const Server::Player owner = player;
    player.secret = "guessed";
    EXPECT_EQ(refusal(login::login{.SessionId = player.secret, .acc = player.account}), Error::WrongSecret);
    EXPECT_EQ(refusal(game::loginGame{.SessionId = player.secret}), Error::WrongSecret);
    EXPECT_EQ(make("偷船的人"), Error::WrongSecret);
    // The secret proves the account when logging in, entering and making a role; the messages
    // after that are judged by the key, and an empty one is as wrong as a guessed one.
    for (const char* key : {"", "guessed"}) {
        player.serverKey = key;
        EXPECT_EQ(refusal(getBaseInfo()), Error::LoginOver);
    }
    player = owner;
    ask(getBaseInfo());
    enter();  // On another machine, which ends this login.
    player.serverKey = owner.serverKey;
    EXPECT_EQ(refusal(getBaseInfo()), Error::LoginOver);
}

TEST_F(ServerTest, StaminaGrowsUntilItIsFull)
{
    player = server->enter("摆渡人");
    const int64_t begin = Clock::seconds();
    server->change(player, [](Role& role) { role.get<Stamina>().add(-10); });
    const auto stamina = [this] { return ask(Broadcast::updateList()).powers->stamina; };
    EXPECT_EQ(stamina(), 140);
    // One point comes every 6 minutes: 13 minutes give 2 and leave 1 over, which with the next 5
    // makes the third.
    Clock::pass(13min);
    EXPECT_EQ(stamina(), 142);
    Clock::pass(5min);  // The minute left over counts.
    EXPECT_EQ(stamina(), 143);
    Clock::pass(24h);
    EXPECT_EQ(stamina(), 150);
    // Growth ends at 150, but what is added may go beyond. 175 then stays through a whole day,
    // neither growing nor cut back.
    server->change(player, [](Role& role) { role.get<Stamina>().add(25); });
    Clock::pass(24h);
    EXPECT_EQ(stamina(), 175);
    // 13 and 5 minutes and two days, in milliseconds. It has to fit to the second, so the test
    // counts on no time passing besides.
    EXPECT_EQ(ask(Broadcast::updateList()).times->serverTime, (begin + 18 * 60 + 48 * 3600) * 1000);
}

TEST_F(ServerTest, TheInnIsOpenAtNoonAndInTheEvening)
{
    player = server->enter("摆渡人");
    std::string rests;
    // The clock moves on in the loop's own step, so hours when the inn is closed pass too. Four
    // rests in two days, 50 each, lead from a full 150 to 350; being full, the stamina doesn't
    // grow in between.
    for (int hour = 0; hour < 48; hour++, Clock::pass(1h))
        if (ask(nbHuodong::state()).open)
            rests += std::to_string(ask(nbHuodong::sleep()).stamina) + " ";
    EXPECT_EQ(rests, "200 250 300 350 ");
    EXPECT_EQ(refusal(nbHuodong::sleep()), Error::Outdated);
}

TEST_F(ServerTest, DeveloperMessagesAreForDevelopers)
{
    player = server->enter("摆渡人");
    const gmAdd gold{.id = "1", .n = "500", .t = "0"};
    EXPECT_EQ(refusal(gold), Error::NotOpen);
    EXPECT_EQ(refusal(gmResetAllCounts()), Error::NotOpen);
    // Holds from the next message on, without a new login. The 500 gold afterwards also shows that
    // the refused try gave nothing.
    server->change([this](ServerSettings& settings) { settings.developers = {player.account}; });
    ask(gold);
    EXPECT_EQ(ask(getBaseInfo()).player.gold, 500);
    // Used up by hand first, or the reset would have nothing to undo and the test would prove
    // nothing.
    server->change(player, [](Role& role) { role.get<Dungeons>().today->activities[6].used = 2; });
    ask(gmResetAllCounts());
    server->change(player, [](Role& role) { EXPECT_EQ(role.get<Dungeons>().today->activities[6].used, 0); });
}

TEST_F(ServerTest, ARefusedActionChangesNothing)
{
    player = server->enter("摆渡人", [](Role& role) { role.get<Purse>().gold = 9; });
    EXPECT_EQ(refusal(spendAndFail()), 100004);
    EXPECT_EQ(ask(getBaseInfo()).player.gold, 9);
}

TEST_F(ServerTest, SurvivesWhateverItIsSent)
{
    player = server->enter("摆渡人");
    EXPECT_EQ(
        Message::refused(*post(Json::object({{"m", "battle"}, {"a", "nothing"}})))->code, Error::NotOpen);
    EXPECT_EQ(server->received("battle/nothing"), 0) << "else anybody could fill the memory";
    // The route is known, but guide is missing, so the fault lies in the message: BadMessage,
    // where the unknown route above gave NotOpen.
    EXPECT_EQ(
        Message::refused(*post(Json::object({{"m", "help"}, {"a", "setGuide"}})))->code, Error::BadMessage);
    const std::string noise = "?garbage";
    EXPECT_EQ(fetch(server->address(), &noise).status, 400);
    EXPECT_EQ(fetch(server->address() + "/../accounts.db").status, 404);
    EXPECT_EQ(fetch(server->address() + "/update/../accounts.db").status, 404);
    ask(setUserParam{"helpStoryStep", std::vector<int>(50'000, 7)});  // Long, but in order.
    // The quote would end a string if it were pasted into an SQL statement. Taken as a plain name,
    // it is an account that nobody has.
    player.account = "' OR 1=1 --";
    EXPECT_EQ(refusal(getBaseInfo()), Error::LoginOver);
}

TEST_F(ServerTest, TestsReplaceSingleAnswers)
{
    // No player has entered yet: a replaced answer asks for no login. Such messages are counted
    // all the same, hence 2 received below.
    server->answer<getGuide>({.guide = 40});
    EXPECT_EQ(ask(getGuide()).guide, 40);
    server->refuse<getGuide>(1310);
    EXPECT_EQ(refusal(getGuide()), 1310);
    EXPECT_EQ(server->received<getGuide>(), 2);
    EXPECT_EQ(server->received<setGuide>(), 0);

    player = server->enter("摆渡人");
    // post comes back empty, yet the guide was set: the real answer at the end gives 520. Before
    // that, answerReally has to take away the refusal from above, which would still hold.
    server->lose<setGuide>();
    EXPECT_FALSE(post(Message::request(setGuide{520})));
    EXPECT_EQ(server->last<setGuide>()->guide, 520);
    server->answerReally<getGuide>();
    EXPECT_EQ(ask(getGuide()).guide, 520);
}

TEST_F(ServerTest, StoppingEndsRequestsUnderWay)
{
    player = server->enter("摆渡人");
    const int port = server->port();
    server->hold<getBaseInfo>();
    const std::string body = Wire().writeRequest(Message::request(getBaseInfo()));
    // The held request blocks its caller, so it needs a thread of its own. body is captured by
    // reference and has to outlive the wait for the result.
    auto waiting = std::async(std::launch::async, [&] { return fetch(server->address(), &body).status; });
    // Stopping before the request has arrived would show no more than a connection that fails.
    // Once it is counted, the server has it and is holding back the answer.
    while (server->received<getBaseInfo>() == 0)
        std::this_thread::yield();

    server->stop();
    EXPECT_EQ(waiting.get(), 0);
    EXPECT_FALSE(post(Message::request(getGuide())));

    server->start();
    // Let go after the start, or the question below would wait as the first one did.
    server->hold<getBaseInfo>(false);
    EXPECT_EQ(server->port(), port);
    ask(getBaseInfo());
}

TEST_F(ServerTest, NobodyElseGetsThePortOfOneThatStartsAgain)
{
    server->stop();
    sockaddr_in here{};
    here.sin_family = AF_INET;
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    here.sin_port = htons(uint16_t(server->port()));
    const int other = ::socket(AF_INET, SOCK_STREAM, 0);
    // The stopped server still holds on to its port, so binding another socket to it fails.
    // Clients that know the address can thus find the server again after start.
    EXPECT_NE(::bind(other, reinterpret_cast<const sockaddr*>(&here), sizeof here), 0);
    ::close(other);
}

TEST_F(VersionServerTest, OffersWhatItWasGiven)
{
    EXPECT_EQ(checkVersion("3104").st, VersionCheckReply::Step::GoOn);
    EXPECT_EQ(checkVersion("3104").noticelist.size(), 3u);

    server->change([](ServerSettings& settings) {
        settings.update = "new.zip";
        settings.updateVersion = "3110";
    });
    EXPECT_EQ(checkVersion("3104").st, VersionCheckReply::Step::GoOn) << "its file isn't there yet";
    const std::string archive = Zip::write({{"res/ui/new.txt", "new"}});
    // A zip file has its directory at the end, so half of one has none and can be told from a
    // finished copy.
    Files::writeFile(folder / "new.zip", archive.substr(0, archive.size() / 2));
    EXPECT_EQ(checkVersion("3104").st, VersionCheckReply::Step::GoOn) << "it is still being copied";
    Files::writeFile(folder / "new.zip", archive);
    const VersionCheckReply offer = checkVersion("3104");
    EXPECT_EQ(offer.st, VersionCheckReply::Step::Update);
    EXPECT_EQ(offer.pkgsize, int64_t(archive.size()));
    EXPECT_EQ(fetch(offer.url).body, archive);
    for (const char* version : {"3110", "3111"})  // A newer client keeps what it has.
        EXPECT_EQ(checkVersion(version).st, VersionCheckReply::Step::GoOn);

    // A new package goes before an update: 3110 was just told to go on, and now has to install
    // one.
    server->change([](ServerSettings& settings) { settings.newPackage = "https://example.com/app"; });
    EXPECT_EQ(checkVersion("3110").st, VersionCheckReply::Step::NewPackage);

    server->answer("dwurl", 404, "");
    EXPECT_EQ(fetch(server->address() + "/version.php?ac=dwurl").status, 404);
    // Seven checks before the new package, one with it, and the replaced answer. Fetching the
    // archive by its link doesn't count.
    EXPECT_EQ(server->received("dwurl"), 9);
    EXPECT_EQ(
        Json::parse(fetch(server->address() + "/adminchat.php?ac=coverinterface&version=1").body)->size(),
        1u);
}

TEST_F(VersionServerTest, AnUpdateIsOfferedUnderAnyNameButOnlyWhole)
{
    const std::string archive = Zip::write({{"res/ui/new.txt", std::string(1000, 'n')}});
    // Puts the file in place before the settings name it, then asks as version 3104, which is
    // older than the 3110 on offer.
    const auto offer = [this](const std::string& name, const std::string& bytes) {
        Files::writeFile(folder / name, bytes);
        server->change([&name](ServerSettings& settings) {
            settings.update = name;
            settings.updateVersion = "3110";
        });
        return checkVersion("3104");
    };
    // These names break a link unless they are escaped: # would begin a fragment, and %20 would be
    // read as a space, so the percent sign itself needs escaping.
    for (const char* name : {"new 1.zip", "a#1.zip", "a%20b.zip", "新+1.zip"})
        EXPECT_EQ(fetch(offer(name, archive).url).body, archive) << name;

    std::string damaged = archive;
    // A zip entry begins with 30 fixed bytes, then its name, here 14 long, so byte 46 is in the
    // content. Length and directory stay right; one has to read the content to notice.
    damaged[46] ^= 1;  // Of the file in it, behind its name.
    using enum VersionCheckReply::Step;
    for (const std::string& bytes : {std::string(), Zip::write({}), damaged})
        EXPECT_EQ(offer("bad.zip", bytes).st, GoOn) << bytes.size();
    EXPECT_EQ(offer("good.zip", archive).st, Update);
    Files::writeFile(folder / "good.zip", damaged);
    // The damaged file is as long as the good one, so its time has to tell them apart. Both writes
    // may fall into the same tick of the file system's clock, so the time is set ahead.
    last_write_time(folder / "good.zip", std::filesystem::file_time_type::clock::now() + 1s);
    EXPECT_EQ(checkVersion("3104").st, GoOn) << "it has changed since it was read";
}

TEST_F(VersionServerTest, SettingsComeFromTheirFile)
{
    // The stream is a temporary, closed at the end of this statement, so the whole text is in the
    // file before the restart reads it.
    std::ofstream(folder / "server.json") << R"({"payWay": "Inland_ios", "notices": []})";
    restart();
    EXPECT_EQ(
        fetch(server->address() + "/version.php?ac=dwrechargemode").body, R"({"rechargemode":"Inland_ios"})");
    EXPECT_TRUE(checkVersion("1").noticelist.empty());
    EXPECT_FALSE(logIn().servers.empty());  // What the file doesn't name keeps its value.
}

TEST_F(ServerTest, OpeningOneThingClosesNoOther)
{
    std::ofstream(folder / "server.json") << "\xEF\xBB\xBF"  // As some editors begin a file.
                                          << R"({"open": {"fishing": 1, "kezhan": 0}})";
    restart();
    // Used for reading here. fishing is none of the features in allOpen but an event, and
    // appstore, which the file doesn't name, has stayed open.
    server->change([](ServerSettings& settings) {
        EXPECT_EQ(settings.open.at("fishing"), 1);
        EXPECT_EQ(settings.open.at("kezhan"), 0);
        EXPECT_EQ(settings.open.at("appstore"), 1);
    });
}

TEST_F(ServerTest, WithASlipInItsSettingsItDoesNotStartAndNamesThePlace)
{
    const std::pair<const char*, const char*> slips[]{
        {"{\n\"payWay\": \"Inland_ios\"\n\"notices\": []}",
            "line 3 is no JSON: a comma or } should stand before"},
        {"{\n\"notices\": [],\n}", "line 3 is no JSON: a name in quotes should stand before"},
        {"{\"payWay\": Inland_ios}", "line 1 is no JSON: a value should stand before"},
        {R"({"servers": [{"idx": 1, "name": "一区", "port": "80o1"}]})",
            "servers[0].port is no whole number"},
        {R"({"servers": [{"idx": 1, "name": "一区"}, {"idx": 1, "name": "二区"}]})",
            "servers[1].idx has to be"},
        {R"({"servers": []})", "servers has to name one"},
        {R"({"open": {"fishing": true}})", "open.fishing is no whole number"},
        {R"({"open": {"fisching": 1}})", "open.fisching is no feature"},
        {R"({"marqee": []})", "marqee is unknown"}, {R"({"payWay": "Inland"})", "payWay is in no row"},
        {R"({"update": "new.zip"})", "updateVersion is missing"},
        {R"({"update": "new.zip", "updateVersion": "2.0.2"})", "updateVersion has to be a whole"},
        {R"({"updateVersion": 3110})", "update is missing"},
        {R"({"newPackage": "yes"})", "newPackage has to be a link"},
        {R"({"servers": [{"idx": 1, "name": "一区", "port": 8001}]})", "servers[0].ip is missing"},
        {R"({"servers": [{"idx": 1, "name": "一区", "status": 4}]})", "servers[0].msg is missing"},
        {R"({"developers": ["abc"]})", "developers[0] is no account"},
        {R"({"announcements": [{"title": "灯", "tcolor": "red", "content": ""}]})",
            "announcements[0].tcolor has to be"}};
    server.reset();
    for (const auto& [text, why] : slips) {
        std::ofstream(folder / "server.json") << text;
        try {
            restart();
            // Notes the failure without leaving the loop, so the other slips are tried as well.
            ADD_FAILURE() << "it started with " << text;
        } catch (const std::exception& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with(std::string("server.json: ") + why))
                << error.what();
        }
    }
}

TEST_F(ServerTest, ItsSettingsMustBeReadable)
{
    // The first server has to be gone: one that finds its folder in use throws a runtime_error
    // too, and the test would pass for the wrong reason.
    server.reset();
    std::filesystem::create_directory(folder / "server.json");  // Which root can't read either.
    EXPECT_THROW(restart(), std::runtime_error);
}

TEST_F(ServerTest, ItsFolderIsItsOwn)
{
    EXPECT_THROW(Server({.folder = folder}), std::runtime_error)
        << "a second one would spoil the first's work";
    player = server->enter("摆渡人");
    // Readable and writable for the owner alone. The second file is SQLite's write-ahead log,
    // which holds changes not yet moved into the database, so it needs the same permissions.
    for (const char* file : {"accounts.db", "accounts.db-wal"})
        EXPECT_EQ(int(std::filesystem::status(folder / file).permissions()), 0600) << file;
}

TEST_F(ServerTest, SilentConnectionsHoldUpNobodyElse)
{
    // These connect and then send nothing. They stay open until the time is taken, since a closed
    // one would no longer hold anybody up.
    std::vector<int> silent;
    for (int i = 0; i < 100; i++) {
        const int one = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in to{.sin_family = AF_INET,
            .sin_port = htons(uint16_t(server->port())),
            .sin_addr = {htonl(INADDR_LOOPBACK)}};
        connect(one, reinterpret_cast<sockaddr*>(&to), sizeof to);
        silent.push_back(one);
    }
    // Real time, which Clock::pass doesn't move.
    const auto before = std::chrono::steady_clock::now();
    EXPECT_EQ(fetch(server->address() + "/version.php?ac=dwurl").status, 200);
    EXPECT_LT(std::chrono::steady_clock::now() - before, 3s);
    for (const int one : silent)
        close(one);
}
