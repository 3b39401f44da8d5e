/*
 * Keeps one local server and one game in a node on the stage's overlay, made when first needed and
 * found again by its name. Entering prepares the role on the server and then carries the visitor's
 * account, secret and role data over to the client's player. Later calls reach the same run, so
 * what they change on the server lasts until the stage ends.
 */
#include "game/SampleGame.h"

#include "engine/Settings.h"
#include "engine/Stage.h"
#include "engine/TestFolder.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/GameModel.h"
#include "game/OpenedGame.h"
#include "game/TrialStore.h"
#include "network/Servers.h"
#include "server/Server.h"
#include "server/game/Days.h"
#include "server/game/Player.h"
#include "server/game/ServerClock.h"
#include "server/game/usr/Entered.h"

namespace {

constexpr std::string_view s_name = "SampleGame";

// Lives as long as the stage, in a folder of its own.
class Run final : public Node {
public:
    Run()
    {
        // made() finds the node by this name and casts without a check, so nothing else on the
        // overlay may bear it.
        setName(s_name);
        Servers::setAll(m_server.address());
    }
    ~Run() override { Servers::setAll({}); }

    Game& enter(const std::function<void(Role&)>& change)
    {
        EnteredRole entered;
        bool hasBought = false;
        // The order matters: the sample's values come first, the caller's change may overwrite
        // them, and atLast has the last word. Name and role data are read only after that, so they
        // hold what all three have made, and a new name is used at the next entry.
        const auto visitor = m_server.enter(m_name, [&](Role& role) {
            role.get<Profile>() = {.level = 12, .exp = 320, .vip = 6};
            role.get<Purse>() = {.gold = 12860, .silver = 986400};
            if (change)
                change(role);
            if (SampleGame::atLast)
                SampleGame::atLast(role);
            m_name = role.name();
            entered = enteredRole(role);
            hasBought = role.get<Profile>().hasBoughtGold;
        });
        Settings::set("accid", visitor.account);
        Player& player = m_game.player;
        player.m_uid = visitor.account;
        player.m_sessionID = visitor.secret;
        player.m_serverKey = visitor.serverKey;
        player.SERVER_URL = m_server.address() + "/";
        player.init(entered);
        player.m_isHasBuyGold = hasBought;
        player.setAppOpenData(ServerSettings().open);
        return m_game;
    }

    void begin(const std::string& event)
    {
        m_server.change([&](ServerSettings& settings) { settings.open[event] = 1; });
    }

    void waitUntil(int weekday, int hour)
    {
        // What goes on between servers is sooner ready between two.
        m_server.change([](ServerSettings& settings) { settings.servers.resize(2); });
        m_server.enter(m_name, [&](Role& role) {
            constexpr int s_hour = 60 * 60, s_day = 24 * s_hour;
            // Both are seconds since the start of a week. On Wednesday at 10:00, Monday at 12:00
            // lies 165600 seconds back; a week of 604800 is added, which leaves 439200 to go
            // ahead.
            const int now = Days::weekday() * s_day + Days::second(), then = weekday * s_day + hour * s_hour;
            if (now >= then && now < then + s_hour)
                return;  // Opened again, it needn't wait for a week.
            const int seconds = then - now + (then < now) * 7 * s_day;
            goAhead(role.world, std::chrono::seconds(seconds));
            // The client's idea of the server's time has to move as far as the server's world did,
            // or the two would disagree about the day.
            m_game.get<GameModel>().deltaTime += seconds;
        });
    }

    Game& game() { return m_game; }

private:
    // The order of these members counts: the store pays through the server, and the game goes
    // first when the run ends, while store, server and folder still stand.
    const TestFolder m_folder;
    Server m_server;
    const TrialStore m_store{
        [this](const std::string& order, std::chrono::seconds later) { return m_server.pay(order, later); }};
    Game m_game;
    std::string m_name = "燕归来";
};

Run* made()
{
    return static_cast<Run*>(Stage::get().overlay().find(s_name));
}
Run& run()
{
    Run* run = made();
    return run ? *run : Stage::get().overlay().add<Run>();
}

}

Game& SampleGame::get(const std::function<void(Role&)>& change)
{
    return run().enter(change);
}

// Unlike get(), this makes no run: before a sample has begun there is no game, and the answer is
// null.
Game* openedGame()
{
    Run* run = made();
    return run ? &run->game() : nullptr;
}

void SampleGame::begin(const std::string& event)
{
    run().begin(event);
}

void SampleGame::waitUntil(int weekday, int hour)
{
    run().waitUntil(weekday, hour);
}

void SampleGame::stand(Game& game)
{
    auto screen = std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"});
    screen->content();
    Stage::get().replace(std::move(screen));
}
