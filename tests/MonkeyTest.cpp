// Somebody who taps whatever he finds, all over the client, on a network that now and then spoils an answer.
// Some rounds begin at the logo, as somebody new; the others at home, with a player who owns much. In some he
// sits before an open window while midnight comes, or an event begins or ends; nothing is spoiled then, and
// what he does afterwards must make sense to the server. For as long as one says:   ROUGH=3600 [SEED=7]
// build/dev/unit_tests --gtest_filter='Monkey*'
#include "app/MyApp.h"
#include "data/data_item_item.h"
#include "engine/Date.h"
#include "engine/Settings.h"
#include "engine/StageTest.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "tests/Finger.h"
#include "tests/Rough.h"
#include "tests/Spoiler.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#else
#include <malloc.h>
#endif

namespace {

size_t memoryInUse()
{
#ifdef __SANITIZE_ADDRESS__
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

// From the start of the client to its end, so that all that is left afterwards has been kept by mistake.
class Round final : public StageTest {
public:
    enum class Lasts { Minutes, Days };
    Round(Rough& rough, uint32_t seed, Lasts lasts)
        : m_rough(rough)
        , m_dice(seed)
        , m_isLong(lasts == Lasts::Days)
    {
        Spoiler::get().letGo();
        Spoiler::get().spoilNext({});
        const bool isNew = !m_isLong && m_dice.happens(0.25);
        m_rough.step(isNew ? "starts anew" : "is at home");
        if (m_isLong)
            Clock::pass(24h * m_dice.below(14));
        Game& game = SampleGame::get([&](Role& role) {
            if (!isNew)
                endow(role);
        });
        if (isNew) {
            Settings::remove("accid");
            m_app.run();
        } else {
            setState(game, GAME_STATE::STATE_MAIN_MENU);
        }
        m_finger.settle(2s);
    }

    ~Round() override
    {
        Spoiler::get().spoilNext({});  // Other tests follow in this program.
        Spoiler::get().letGo();
    }

    // Nothing when all went well.
    std::string play(int steps)
    {
        for (int i = 0; i < steps; i++) {
            if (m_isLong && i % 15 == 10)
                sitThroughMoment();
            else if (!m_isLong && m_dice.happens(0.05))
                Spoiler::get().spoilNext(
                    [way = Spoiler::Way(1 + m_dice.below(Spoiler::ways))](const auto&) { return way; },
                    m_dice.seed());
            const bool isOld = isOpenSince(m_sawMoment);
            act();
            if (Spoiler::get().late()) {
                act();
                Spoiler::get().letGo();
            }
            m_finger.settle(Seconds(float(m_dice.between(0, 1))));
            for (const std::string& error : m_rough.errors())
                return error;
            if (!m_finger.canGoOn())
                return "nothing can be touched any more";
            for (const std::string& message : Spoiler::get().senseless())
                if (m_isLong && isOld)
                    return "a window that was open over midnight or an event's begin sends " + message;
                else if (m_isLong)  // No fault of the time.
                    std::fprintf(stderr, "makes no sense to the server: %s\n", message.c_str());
        }
        return {};
    }

private:
    void TestBody() override { }

    void endow(Role& role)
    {
        role.get<Profile>().level = std::array{5, 20, 45, 80}[size_t(m_dice.below(4))];
        role.get<Purse>() = {.gold = 1000000, .silver = 100000000};
        const auto& items = table<data_item_item>();
        for (int i = 0; i < 60; i++) {
            const data_item_item& item = *(items.begin() + m_dice.below(int(items.size())));
            give(role, {ITEM_TYPE(item.type), item.id, 1 + m_dice.below(5)});
        }
        for (int i = 0; i < 8; i++)
            give(role, {ITEM_TYPE::xiake, std::array{101, 112, 105, 102, 151, 501, 153, 168}[size_t(i)], 1});
    }

    struct Window {
        const Node* node = nullptr;
        std::weak_ptr<const char> life;
    };
    Window window() const  // The one on top.
    {
        const Node* top = stage.scene();
        for (const Node* child : top->children())
            if (dynamic_cast<const ShadeLayer*>(child))
                top = child;
        return {top, top->life().watch()};
    }
    bool isOpenSince(const Window& before) const
    {
        return !before.life.expired() && window().node == before.node;
    }
    void sitThroughMoment()
    {
        constexpr std::array s_hours{10, 12, 14, 17, 18, 20, 21, 22, 24, 24, 24};
        const std::time_t now = Clock::seconds();
        std::time_t moment
            = Date::moment(Date::day(now), s_hours[size_t(m_dice.below(int(s_hours.size())))] * 60);
        if (moment <= now + 10)
            moment = Date::moment(Date::day(now) + 1);
        m_rough.step("sits there until " + Date::written(moment, "%A %H:%M"));
        Clock::pass(Seconds(float(moment - now - 3)));
        stage.foreground.emit();
        m_finger.settle(2s);
        m_sawMoment = window();
        for (int i = 0; i < 200; i++) {  // What is asked unseen takes real time.
            std::this_thread::sleep_for(2ms);
            stage.frame(50ms);
        }
        if (!isOpenSince(m_sawMoment))
            m_sawMoment = {};
    }

    Vec2 anywhere()
    {
        return {float(m_dice.between(0, stage.size().width)), float(m_dice.between(0, stage.size().height))};
    }

    void act()
    {
        const auto say = [this](const std::string& what, Vec2 at) {
            m_rough.step(what + " at " + std::to_string(int(at.x)) + "," + std::to_string(int(at.y)));
        };
        const std::array<double, 6> weights{75, 6, 8, 5, 4, 2};
        switch (m_dice.oneOf(weights)) {
        case 0:
            if (const auto all = m_finger.pressable(); !all.empty()) {
                const Node& node = *all[size_t(m_dice.below(int(all.size())))];
                const Vec2 at = node.screenBounds().middle();
                say("presses " + Finger::nameOf(node), at);
                m_finger.press(at);
                if (m_dice.happens(0.1))
                    m_finger.press(at);
                return;
            }
            [[fallthrough]];
        case 1: {
            const Vec2 at = anywhere();
            say("touches", at);
            return m_finger.press(at);
        }
        case 2: {
            const Vec2 from = anywhere(), to = anywhere();
            say("drags from", from);
            say("       to", to);
            return Visitor(stage).drag(from, to - from, 100ms);
        }
        case 3:
            m_rough.step("goes back");
            return stage.key(Key::Back);
        case 4:
            m_rough.step("types");
            if (stage.focused())
                stage.focused()->typed(
                    std::array{"1", "99999999999", "阿苇", "<b>#v1#</b>"}[size_t(m_dice.below(4))]);
            return;
        default:
            m_rough.step("waits");
            return m_finger.pass(5s);
        }
    }

    Rough& m_rough;
    Dice m_dice;
    const bool m_isLong;
    Window m_sawMoment;
    MyApp m_app;
    Finger m_finger{stage};
};

}

TEST(MonkeyTest, NothingBreaksOrLocksAndMemoryStaysFlat)
{
    const auto end = std::chrono::steady_clock::now() + Seconds(Rough::seconds());
    const bool isLong = Rough::seconds() > 0;
    std::vector<size_t> left;  // After each round.
    uint32_t seed = Rough::seed();
    do {
        Rough rough("SEED=" + std::to_string(seed));
        const auto lasts = seed % 4 == 0 ? Round::Lasts::Days : Round::Lasts::Minutes;
        const std::string fault = Round(rough, seed, lasts).play(isLong ? 200 : 30);
        if (!fault.empty())
            ADD_FAILURE() << fault << rough.steps();
        left.push_back(memoryInUse());
        if (isLong)
            std::fprintf(stderr, "seed %u: %zu KB are left\n", seed, left.back() >> 10);
        seed++;
    } while (std::chrono::steady_clock::now() < end);
    // Tables and texts come in by and by, and pictures may still be read: the least of many rounds is what
    // stays.
    if (const auto third = std::ptrdiff_t(left.size() / 3); third >= 6) {
        const size_t before = *std::min_element(left.begin() + third, left.end() - third);
        EXPECT_LT(double(*std::min_element(left.end() - third, left.end())), double(before) * 1.1);
    }
}
