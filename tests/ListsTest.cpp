// Lists and maps stand where the player has left them: whatever the server tells meanwhile, and when he comes
// back.
#include "engine/Sample.h"
#include "engine/Scroll.h"
#include "game/GameStateManager.h"
#include "game/Maps/Maps.h"
#include "game/PlayerTest.h"
#include "game/Refresher.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/battle/Campaign.h"
#include "server/game/cross/Season.h"
#include "tests/Rough.h"
#include "tests/SampleNames.h"
#include "tests/Spoiler.h"
#include "utility/KitVoice.h"

namespace {

// Anything that scrolls on the screen, by its way from the root: a list that was made anew counts as the
// same.
using Way = std::vector<size_t>;

// Counts upward from 0 at the list's beginning, both across and down, so that scrollByHand can set
// it against the room there is.
Vec2 away(const Scroll& view)
{
    return {-view.offset().x, view.offset().y - view.leastOffset().y};
}

// A snapshot of the visible tree: its pointers hold only as long as the nodes do, so the tests
// make a new one after whatever may rebuild the screen. The map sorts by way, which puts a parent
// before its children.
struct Lists {
    std::map<Way, Scroll*> all;
    std::vector<Refresher*> refreshers;

    explicit Lists(Node& root) { collect(root, {}); }

private:
    void collect(Node& node, const Way& way)
    {
        if (!node.visible())
            return;
        if (auto* refresher = dynamic_cast<Refresher*>(&node))
            refreshers.push_back(refresher);
        if (auto* view = dynamic_cast<Scroll*>(&node))
            all[way] = view;
        const auto children = node.children();
        // i counts hidden children too, so a sibling that hides or shows itself doesn't change the
        // ways of those after it.
        for (size_t i = 0; i < children.size(); i++) {
            Way to = way;
            to.push_back(i);
            collect(*children[i], to);
        }
    }
};

// Halfway to the end that is further off, as far as a finger comes at once.
bool scrollByHand(Visitor& player, const Scroll& view)
{
    constexpr float s_least = 40, s_most = 200;
    const bool across = view.way() == Scroll::Way::Across;
    const Vec2 before = away(view);
    const float room = across ? view.contentSize().width - view.size().width
                              : view.contentSize().height - view.size().height;
    if (room < s_least || !view.touchable())
        return false;
    const float passed = across ? before.x : before.y;
    // With room for 100 and nothing passed, this is 100 / 2 + 10 = 60 forward; with 80 passed, it
    // is 80 / 2 + 10 = 50 back.
    const float way = std::min(std::max(passed, room - passed) / 2 + 10, s_most);
    const float forward = passed < room / 2 ? way : -way;
    player.drag(view.screenBounds().middle(), across ? Vec2{-forward, 0} : Vec2{0, forward}, 600ms);
    player.pass(1s);
    // A view that followed by 10 or less is reported as not moved, since its place would prove
    // nothing afterwards.
    return (away(view) - before).length() > s_least / 4;
}

class Refreshed : public StageTest, public testing::WithParamInterface<std::string> {
protected:
    // Until nothing is asked or answered any more.
    void settle()
    {
        m_spoiler.spoilNext({});
        m_spoiler.settle(stage);
    }
    void refresh(const std::vector<Refresher*>& refreshers)
    {
        // The result is dropped: what was exchanged while the sample opened mustn't pass for the
        // answer awaited below.
        m_spoiler.happened();
        for (Refresher* refresher : refreshers)
            refresher->ask();
        comes([this] { return !m_spoiler.happened().empty(); });
        settle();
    }

private:
    Spoiler& m_spoiler = Spoiler::get();
    const KitVoice m_voice;
};

}

TEST_P(Refreshed, ListsStayWhereTheyWereScrolledTo)
{
    Sample::all().at(GetParam())(scene());
    settle();
    // Without a Refresher nothing would be asked for again, so such a sample ends here.
    if (Lists(scene()).refreshers.empty())
        return;
    Visitor player(stage);
    std::vector<Way> moved;
    for (const auto& [way, view] : Lists(scene()).all)
        if (scrollByHand(player, *view))
            moved.push_back(way);
    // Noted only after the last drag, as dragging one list may also move another around it.
    std::map<Way, Vec2> left;
    for (const auto& [way, view] : Lists(scene()).all)
        left[way] = away(*view);
    if (moved.empty())
        return;
    refresh(Lists(scene()).refreshers);
    // Collected anew, because the answers may have replaced nodes; the way leads to whatever list
    // stands there now.
    const Lists now(scene());
    for (const Way& way : moved) {
        const auto found = now.all.find(way);
        ASSERT_NE(found, now.all.end());
        EXPECT_NEAR(away(*found->second).x, left[way].x, 1);
        EXPECT_NEAR(away(*found->second).y, left[way].y, 1);
    }
}

// With ROUGH=1 all that can be opened alone.
static std::vector<std::string> samples()
{
    // The names are looked up by at() in the test, so each must be a key of Sample::all().
    std::vector<std::string> all{
        "Arena", "War", "Elites", "Map", "Field", "Snatching", "Tower: further up", "RewardCenter"};
    if (Rough::seconds() > 0)
        all.clear();
    for (const auto& [name, open] : Sample::all())
        if (Rough::seconds() > 0)
            all.push_back(name);
    return all;
}
INSTANTIATE_TEST_SUITE_P(All, Refreshed, testing::ValuesIn(samples()), testName);

namespace {

struct ListsTest : PlayerTest {
    ListsTest()
    {
        server.change([](ServerSettings& settings) { settings.servers.resize(2); });  // Sooner ready.
        // Goes by single hours, so that the wanted one can't be jumped over, and before enter(),
        // so that the player comes in at that time.
        while (Days::weekday() != 5 || Days::hour() != 12)
            Clock::pass(1h);
        enter();
        become([](Role& role) {
            train(role, 60);
            role.get<Campaign>().furthest = 130508;
            role.get<Dungeons>().climbed = 12;
            people(role);  // Makes the others, which takes a busy machine longer than clients wait.
            War::enter(role);
        });
    }
};

}

// Scrolls each list, leaves for another state and returns. Unlike in the test above, the whole
// screen is left in between, so the place must outlive it.
TEST_F(ListsTest, AreFoundAgainWhereTheyWereLeft)
{
    struct Case {
        GAME_STATE state;
        std::string_view place;  // In which the list stands, or the map itself.
    };
    openField(game, 1305);
    for (const auto& [state, place] :
        {Case{GAME_STATE::STATE_SUBMAP, "listView"}, {GAME_STATE::STATE_KUAFU_MAIN, "xuanba_listView"},
            {GAME_STATE::STATE_TIAOZHAN, "listView"}, {GAME_STATE::STATE_ARENA, "listView"},
            {GAME_STATE::STATE_FUBEN, "mapView"}, {GAME_STATE::STATE_FUBEN, "worldBand"}}) {
        SCOPED_TRACE(place);
        // Looks again at each call, as a change of state may bring new nodes. Ways start from the
        // found node here: if it scrolls itself, its way is empty and sorts first, so begin()
        // gives it rather than a list inside it.
        const auto view = [this, place]() -> Scroll* {
            Node* found = scene().find(place);
            const Lists lists(found ? *found : scene());
            return found && !lists.all.empty() ? lists.all.begin()->second : nullptr;
        };
        const auto visit = [&, state = state] {
            ChangeState(game, state);
            // Before the answers are in, the content may have no height yet, and scrollByHand
            // would find no room.
            ASSERT_TRUE(
                comes([&] { return view() && view()->contentSize().height > 0 && waiting == 0; }, 16ms));
            rest();
        };
        visit();
        ASSERT_TRUE(scrollByHand(player, *view()));
        const Vec2 left = away(*view());
        ChangeState(game, GAME_STATE::STATE_BEIBAO);
        // Makes sure that the other screen has really opened, or the return would prove nothing.
        ASSERT_TRUE(player.waitFor("@ExtendBag"));
        visit();
        EXPECT_NEAR(away(*view()).x, left.x, 1);
        EXPECT_NEAR(away(*view()).y, left.y, 1);
    }
}
