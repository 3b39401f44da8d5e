// Somebody who taps whatever he finds, all over the client, on a network that now and then spoils an answer.
// Some rounds begin at the logo, as somebody new; the others at home, with a player who owns much. For as
// long as one says:   ROUGH=3600 [SEED=7] build/dev/unit_tests --gtest_filter='Monkey*'
#include "app/MyApp.h"
#include "data/data_item_item.h"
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
    Round(Rough& rough, uint32_t seed)
        : m_rough(rough)
        , m_dice(seed)
    {
        Spoiler::get().letGo();
        Spoiler::get().spoilNext({});
        const bool isNew = m_dice.happens(0.25);
        m_rough.step(isNew ? "starts anew" : "is at home");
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
            if (m_dice.happens(0.05))
                Spoiler::get().spoilNext(
                    [way = Spoiler::Way(1 + m_dice.below(Spoiler::ways))](const auto&) { return way; },
                    m_dice.seed());
            act();
            if (Spoiler::get().late()) {
                act();
                Spoiler::get().letGo();
            }
            m_finger.settle(Seconds(float(m_dice.between(0, 1))));
            for (const std::string& error : m_rough.errors())
                if (error != "there is no table data_test")  // Known to this program's tests alone.
                    return error;
            if (!m_finger.canGoOn())
                return "nothing can be touched any more";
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
        const std::string fault = Round(rough, seed).play(isLong ? 200 : 30);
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
