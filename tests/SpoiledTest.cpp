// Every screen that can be opened alone is opened and used while the network spoils one answer after the
// other. A new screen is covered by its sample. In ./test this is a short look at each; the long one tries
// every way on every message:
//     ROUGH=60 [SEED=7] node tests/run.mjs build/dev/unit_tests 'All/Spoiled*'
#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "tests/Finger.h"
#include "tests/Rough.h"
#include "tests/SampleNames.h"
#include "tests/Spoiler.h"
#include "utility/KitVoice.h"

#include <regex>
#include <set>

namespace {

using Way = Spoiler::Way;
using Exchanges = std::vector<Spoiler::Exchange>;
using Words = std::set<std::string>;

const Spoiler::Exchange* spoiledOne(const Exchanges& exchanges)
{
    const auto found = std::find_if(
        exchanges.begin(), exchanges.end(), [](const auto& exchange) { return exchange.way != Way::None; });
    return found == exchanges.end() ? nullptr : &*found;
}

// One screen on a stage of its own, with an impatient player before it.
class Opened final : public StageTest {
public:
    Opened(const std::string& sample, Spoiler::Plan plan, uint32_t seed)
    {
        m_spoiler.letGo();
        m_spoiler.happened();
        m_spoiler.spoilNext(std::move(plan), seed);
        Sample::all().at(sample)(scene());
        wait({320, 480});
    }
    ~Opened() override
    {
        m_spoiler.spoilNext({});
        m_spoiler.letGo();
    }

    void press(const Node& node, Spoiler::Plan plan, uint32_t seed)
    {
        const Vec2 at = node.screenBounds().middle();
        m_spoiler.spoilNext(std::move(plan), seed);
        finger.press(at);
        wait(at);
    }
    Words reads()  // But numbers, which roll and count down by themselves.
    {
        static const std::regex s_time("[0-9]:[0-9][0-9]");
        const auto all = Visitor(stage).reads();
        Words words{all.begin(), all.end()};
        std::erase_if(words, [](const std::string& text) {
            return text.find_first_not_of("0123456789/:.%+") == text.npos || std::regex_search(text, s_time);
        });
        return words;
    }

    Finger finger{stage};
    bool isStill = false;  // Nothing came by itself at last, as from cards that are being turned.

private:
    void TestBody() override { }

    void wait(Vec2 at)
    {
        finger.pass(100ms);  // Until it is answered, or late.
        if (m_spoiler.late()) {
            finger.pass(300ms);
            finger.press(at);
            finger.pass(100ms);
            stage.key(Key::Back);
            m_spoiler.letGo();
        }
        m_spoiler.settle(stage);  // Home asks by itself what runs.
        finger.settle(0s);
        const Words before = reads();
        finger.pass(500ms);
        isStill = std::ranges::includes(before, reads());
        m_spoiler.spoilNext({});
    }

    Spoiler& m_spoiler = Spoiler::get();
    const KitVoice m_voice;
};

class Spoiled : public testing::TestWithParam<std::string> {
protected:
    void open(Spoiler::Plan plan, const std::string& how)
    {
        rough.step("opened" + how);
        opened.reset();
        opened = std::make_unique<Opened>(GetParam(), std::move(plan), dice.seed());
        m_stood.merge(opened->reads());
    }

    // What went wrong with what has just been done.
    Exchanges judge(std::string done)
    {
        Exchanges happened = Spoiler::get().happened();
        if (const auto* exchange = spoiledOne(happened))
            done += ", " + exchange->route + " " + Spoiler::names[size_t(exchange->way)];
        for (const auto& exchange : happened)
            // Hearts beat, and the player's own numbers are asked for, whatever else is awaited.
            if (exchange.again && !exchange.route.starts_with("broad/") && exchange.route != "usr/playerInfo")
                fault(done + ": was asked for twice");
        for (const std::string& error : rough.errors())
            fault(done + ": " + error);
        if (!opened->finger.canGoOn())
            fault(done + ": nothing can be touched any more");
        return happened;
    }
    void fault(const std::string& what)
    {
        if (m_faults.insert(what).second)
            ADD_FAILURE() << what << rough.steps();
    }

    // Presses what he has pressed least; false when there is nothing.
    bool pressSomething(const Spoiler::Plan& plan)
    {
        const auto all = opened->finger.pressable();
        if (all.empty())
            return false;
        const Node& node = leastPressed(all);
        const auto life = node.life().watch();
        const std::string name = "pressed " + Finger::nameOf(node);
        Words before = opened->reads();
        const bool wasStill = opened->isStill;
        rough.step(name);
        opened->press(node, plan, dice.seed());
        const Exchanges happened = judge(name);
        const auto* spoiled = spoiledOne(happened);
        if (spoiled && spoiled->way >= Way::Unknown)
            m_stood.merge(before);
        if (!spoiled || spoiled->way != Way::Refused || Spoiler::comesByItself(spoiled->route)
            || life.expired() || !node.running() || !node.seen())
            return true;
        if (const auto* button = dynamic_cast<const Button*>(&node);
            button && !comesAlive(*button, life) && !isAskingTab(*button, life, *spoiled))
            fault(name + ": is dead after a refusal of " + spoiled->route);
        else if (Rough::seconds() > 0 && wasStill && spoiled == Spoiler::whatHeWanted(happened))
            compareWithDone(node, name, before, spoiled->route);
        return true;
    }

private:
    bool comesAlive(const Button& button, const std::weak_ptr<const char>& life)
    {
        for (int i = 0; i < 30 && !life.expired() && !button.enabled(); i++)
            opened->finger.pass(100ms);
        return life.expired() || button.enabled();
    }

    // A chosen tab is off. It is alive when the same is asked for again: by another tab, when he comes back
    // to it, or by itself after a while.
    bool isAskingTab(
        const Button& tab, const std::weak_ptr<const char>& life, const Spoiler::Exchange& refused)
    {
        const auto isAskedAgain = [&](const std::string& done) {
            return std::ranges::count(judge(done), refused.message, &Spoiler::Exchange::message) > 0;
        };
        for (int alerts = 0; alerts < 5; alerts++) {  // That stand before the tabs, and tell of the refusal.
            const auto all = opened->finger.pressable();
            if (all.empty() || life.expired()
                || std::ranges::find(all, tab.parent(), &Node::parent) != all.end())
                break;
            opened->press(*all.front(), {}, 0);
            if (isAskedAgain("pressed an alert away"))
                return true;
        }
        for (Node* other : opened->finger.pressable())
            if (other->parent() == tab.parent() && dynamic_cast<Button*>(other)
                && other->size() == tab.size()) {
                opened->press(*other, {}, 0);
                if (isAskedAgain("pressed another tab") || life.expired())
                    return true;
                opened->press(tab, {}, 0);
                if (isAskedAgain("pressed the tab again"))
                    return true;
                break;
            }
        opened->finger.pass(6s);
        return isAskedAgain("waited");
    }

    const Node& leastPressed(const std::vector<Node*>& all)
    {
        const int first = dice.below(int(all.size()));
        const auto times = [this](const Node* node) -> int& { return m_pressed[Finger::nameOf(*node)]; };
        const Node* least = all[size_t(first)];
        for (size_t i = 0; i < all.size(); i++)
            if (const Node* other = all[(size_t(first) + i) % all.size()]; times(other) < times(least))
                least = other;
        times(least)++;
        return *least;
    }

    // What is shown after a refusal as well as when it was done, and not before, is said too early.
    void compareWithDone(
        const Node& node, const std::string& name, const Words& before, const std::string& route)
    {
        const auto newWords = [&] {
            Words now = opened->reads();
            std::erase_if(now,
                [&](const std::string& words) { return before.contains(words) || m_stood.contains(words); });
            return now;
        };
        const Words refused = newWords();
        opened->finger.pass(5s);  // Until its tip has gone.
        const auto again = opened->finger.pressable();
        if (std::find(again.begin(), again.end(), &node) == again.end())
            return;
        rough.step(name + " again");
        opened->press(node, {}, 0);
        const Exchanges done = judge(name + " again");
        const auto act = std::ranges::find(done, route, &Spoiler::Exchange::route);
        if (act == done.end() || act->refused)
            return;  // It had been asked by itself, not by what was pressed, or makes no sense any more.
        for (const std::string& words : newWords())
            if (refused.contains(words))
                fault(name + ": shows \"" + words + "\" although " + route + " was refused");
    }

    std::map<std::string, int> m_pressed;
    std::set<std::string> m_faults;
    Words m_stood;  // At first, and before odd answers: what these take away, the next one may bring back.

protected:
    Rough rough{GetParam() + ", SEED=" + std::to_string(Rough::seed())};
    Dice dice{Rough::seed()};
    std::unique_ptr<Opened> opened;
};

TEST_P(Spoiled, NothingBreaksOrLocks)
{
    if (Rough::seconds() == 0) {
        const auto any = [this](const std::string& route) {
            return Way(1 + std::hash<std::string>()(route + GetParam()) % Spoiler::ways);
        };
        open(any, "");
        judge("opened");
        for (int i = 0; i < 2 && pressSomething(any); i++) { }
        return;
    }

    const auto end = std::chrono::steady_clock::now() + Seconds(Rough::seconds());
    open({}, "");
    std::set<std::string> asked;
    for (const auto& exchange : judge("opened"))
        if (!Spoiler::comesByItself(exchange.route))
            asked.insert(exchange.route);
    for (const std::string& route : asked)
        for (int way = 1; way <= Spoiler::ways && std::chrono::steady_clock::now() < end; way++) {
            open([route, way](const std::string& next) { return next == route ? Way(way) : Way::None; },
                ", " + route + " " + Spoiler::names[size_t(way)]);
            judge("opened");
        }
    // Each message in each way; afterwards odd values, which never end.
    std::map<std::string, int> tried;
    const auto next = [&tried](const std::string& route) {
        const int times = tried[route]++;
        return times <= Spoiler::ways ? Way(times) : times % 4 ? Way::Odd : Way::None;
    };
    while (std::chrono::steady_clock::now() < end) {
        open({}, "");
        judge("opened");
        for (int i = 0; i < 40 && pressSomething(next); i++) { }
    }
}

std::vector<std::string> names()
{
    std::vector<std::string> all;
    for (const auto& [name, open] : Sample::all())
        if (name != "LoadingLayer")  // Waits for ever.
            if (Rough::seconds() > 0 || std::hash<std::string>()(name) % 8 == 0)
                all.push_back(name);
    return all;
}

INSTANTIATE_TEST_SUITE_P(All, Spoiled, testing::ValuesIn(names()), testName);

}
