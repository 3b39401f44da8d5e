// Every honest text fits its place: all screens that have a sample are opened by somebody who has played for
// a year, among players and guilds whose names are as long as they may be. ./test looks at some of them; all,
// and what five buttons of each lead to, take a while:
//     LONG=5 node tests/run.mjs build/dev/unit_tests 'All/Fits*'
#include "engine/RichText.h"
#include "engine/Sample.h"
#include "engine/Scroll.h"
#include "engine/StageTest.h"
#include "engine/Utf8.h"
#include "game/SampleGame.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"
#include "server/game/union/Members.h"
#include "tests/Finger.h"
#include "tests/SampleNames.h"
#include "tests/Spoiler.h"
#include "utility/KitVoice.h"

#include <set>

namespace {

bool isLong()
{
    // Being set is enough: with LONG=0 all samples are opened but no button is pressed, since the
    // number is read apart from this.
    return std::getenv("LONG") != nullptr;
}

// --- The longest content ---

std::string longest(const std::string& name, size_t letters)
{
    // A name of 3 letters that may have 12 gets the first 9 of the verse, which has just 12. The
    // minimum keeps the subtraction from wrapping round when the name is already longer; such a
    // name stays as it is.
    return name
        + std::string(
            Utf8::first("一蓑烟雨任平生不见旧渡口", letters - std::min(letters, Utf8::count(name))));
}

void growLong(Role& role)
{
    constexpr int s_much = 12'345'678, s_level = 90;
    World& world = role.world;
    role.rename(longest(role.name(), 12));
    auto& all = guilds(world);
    for (auto& [id, guild] : all)
        guild.name = longest(guild.name, 6);
    // Leaves two places free: with room for 20, a guild of 17 takes one more and one of 18
    // doesn't.
    const auto hasRoom
        = [](const auto& guild) { return guild.second.members.size() + 2 < size_t(guild.second.room()); };
    for (const Person& person : people(world)) {
        Role& other = *world.find(person.id);
        // Real players keep their names, and whoever can't be renamed is left out altogether,
        // without the level or a guild.
        if (!other.isMadeUp() || !other.rename(longest(other.name(), 12)))
            continue;
        other.get<Profile>().level = s_level;
        // The first guild with room is taken each time, so they fill up one after another. Who has
        // a guild already stays in it.
        if (const auto guild = std::ranges::find_if(all, hasRoom); !person.guild && guild != all.end())
            join(other, guild->second);
        noteStrength(other);
    }
    role.get<Profile>().level = s_level;
    // Silver comes to 1,234,567,800, ten digits, reckoned in 64 bits.
    role.get<Purse>() = {.gold = s_much, .silver = 100 * int64_t(s_much)};
    for (auto& [id, hero] : role.get<Heroes>().all)
        hero.level = std::max(hero.level, s_level - 2);
    // Only raises what he already has and adds no new things. The cast gives both arguments of max
    // the same type.
    for (auto& [id, count] : role.get<Bag>().counts)
        count = std::max(count, decltype(count + 0)(id <= Money::renown ? s_much : 999));
}

// --- What can be read ---

struct Text {
    // Refers to nodes of the stage without owning them, so a Text is good only as long as the
    // stage isn't changed.
    const Label& label;
    Rect place;  // Of its letters, on the screen.
    const Node* ground;  // The picture that it is written on,
    const Node* moves;  // and the list or the moving thing that it belongs to.
    bool leaves;  // The screen, where nothing narrower shows it in passing.
    size_t order;
};

// Walks the trees once when it is made and notes texts, buttons and sheets in the order in which
// they are met, parents before children. A greater order means lying further up, on which the
// comparisons in faults rest.
class Page {
public:
    explicit Page(Stage& stage)
        : m_whole{0, 0, stage.size().width, stage.size().height}
    {
        read(*stage.scene(), m_whole, {}, nullptr);
        // Comes after the scene so that it counts as lying above it, and so that a shade in it
        // discards the scene's texts.
        read(stage.overlay(), m_whole, {}, nullptr);
    }

    std::vector<std::string> faults() const
    {
        // Faults of height were found while reading, where the clipping was still known; the rest
        // needs all texts and buttons together.
        std::vector<std::string> all = m_tooHigh;
        for (size_t i = 0; i < m_texts.size(); i++) {
            const Text& text = m_texts[i];
            const auto tell = [&](const std::string& what) { all.push_back(called(text) + what); };
            if (isTiny(text))
                tell(" is too small to be read");
            // What a list or a movement carries may be outside for the moment, so it is spared
            // here. A text that leaves the screen isn't also told to run out of its picture.
            if (!text.moves && text.leaves)
                tell(" leaves the screen");
            else if (text.ground && !holds(*text.ground, text.place))
                tell(" runs out of " + nameOf(*text.ground));
            // Starting behind i looks at each pair once, with the earlier text as the one below.
            for (size_t k = i + 1; k < m_texts.size(); k++)
                if (const Text& other = m_texts[k]; touch(text, other))
                    tell(" lies under " + called(other));
            // A button is met before its own caption and so has the smaller order: it never counts
            // as covering that caption.
            for (const Pressed& button : m_buttons)
                if (button.order > text.order && button.moves == text.moves
                    && covers(button.place, text.place))
                    tell(" lies under the button " + nameOf(button.node));
        }
        return all;
    }

private:
    // Overlaps and overhangs up to s_air are forgiven; s_line stands for the height of one line in
    // a RichText.
    static constexpr float s_air = 3, s_line = 26;
    struct Pressed {
        const Node& node;
        Rect place;
        const Node* moves;
        size_t order;
    };

    // The visible part shrinks with each clipping node on the way down. The grounds are copied, so
    // a picture is ground for its descendants only, while m_sheets keeps sheets for whatever is
    // read later, siblings included.
    void read(const Node& node, Rect seen, std::vector<const Node*> grounds, const Node* moves)
    {
        if (!node.visible() || node.opacity() < 0.1f)
            return;
        if (dynamic_cast<const ShadeLayer*>(&node)) {  // Dims what is below.
            m_texts.clear();
            m_buttons.clear();
            m_sheets.clear();
            m_tooHigh.clear();
        }
        const auto* scroll = dynamic_cast<const Scroll*>(&node);
        if (node.clipped())
            seen = seen.cut(node.screenBounds());
        if (seen.empty())
            return;
        // The innermost list or moving node wins. Texts are compared only with what has the same
        // one, since other things shift against them.
        if (scroll || node.acting())
            moves = &node;
        m_order++;
        // A text that is itself moving isn't judged, as its place is only passing.
        if (const auto* text = dynamic_cast<const RichText*>(&node); text && moves != text)
            lookAtHeight(node, node.screenBounds(), s_line, seen, moves);
        if (const auto* label = dynamic_cast<const Label*>(&node)) {
            if (!label->readable().empty() && moves != label)
                add(*label, seen, grounds, moves);
        } else if (dynamic_cast<const Image*>(&node) || dynamic_cast<const Button*>(&node)) {
            grounds.push_back(&node);
            if (isSheet(node))
                m_sheets.emplace_back(&node, moves);
            // Only the part that shows is kept: what a list cuts off from a button can't cover a
            // text.
            if (dynamic_cast<const Button*>(&node))
                m_buttons.push_back({node, node.screenBounds().cut(seen), moves, m_order});
        }
        for (const Node* child : node.children())
            read(*child, seen, grounds, moves);
    }
    void add(const Label& label, Rect seen, const std::vector<const Node*>& grounds, const Node* moves)
    {
        // Lines are higher than what is written on them.
        Rect own = label.written();
        // Takes 12 per cent off at both ends: of a height of 25, 3 go above and 3 below, and 19
        // remain.
        const float above = own.height * 0.12f;
        own = {own.x, own.y + above, own.width, own.height - 2 * above};
        const Rect place = label.toScreen().around(own);
        // Asks about the height alone, by taking the middle of the visible part across. A row
        // scrolled out of sight is skipped, but one shifted too far sideways still gets to the
        // checks of its list.
        if (!seen.contains({seen.middle().x, place.middle().y}))
            return;
        // The labels of a RichText are judged together, as one block, when read comes to their
        // parent.
        if (!dynamic_cast<const RichText*>(label.parent()))
            lookAtHeight(label, place, label.letterSize(), seen, moves);
        if (!seen.contains(place.middle()))
            return;
        const Node* ground = nullptr;
        // The last that fits is the innermost. It has to enclose the text in height and be wider
        // than twice that: for letters 20 high, more than 40, which leaves small icons out.
        for (const Node* one : grounds)
            if (const Rect r = one->screenBounds(); r.contains(place.middle()) && r.y <= place.y
                && r.top() >= place.top() && r.width > 2 * place.height)
                ground = one;
        // Counts only where the visible part reaches the screen's edge. Where something narrower
        // cuts the text off, it isn't the screen that it leaves.
        const bool leaves = (place.x < -s_air && seen.x <= 0)
            || (place.right() > m_whole.width + s_air && seen.right() >= m_whole.width);
        m_texts.push_back({label, place, ground, moves, leaves, m_order});
    }

    // Whether it runs out at the top or the bottom: of the sheet that one of its ends stands on, of what cuts
    // it off, or of what a list can show. A row that is too wide runs out of its list at the sides.
    void lookAtHeight(const Node& text, const Rect& place, float line, const Rect& seen, const Node* moves)
    {
        // A text from 10 to 40 in a room from 0 to 42 fits with the usual -3, as 40 is below 45,
        // but not with a frame of 7, as 40 is above 35.
        const auto runsOut = [&place](const Rect& room, float least = -s_air) {
            return place.y < room.y + least || place.top() > room.top() - least;
        };
        const auto tell = [&](const std::string& what) {
            m_tooHigh.push_back("\"" + text.readable() + "\" (" + nameOf(text) + ")" + what);
        };
        const Node* sheet = nullptr;
        // Tries a point half a line inside each end, so that one end on the sheet is enough. The
        // sheet read last wins, being the topmost.
        for (const auto& [one, with] : m_sheets)
            for (const float y : {place.y + line / 2, place.top() - line / 2})
                if (with == moves && one->screenBounds().contains({place.middle().x, y}))
                    sheet = one;
        if (sheet && runsOut(sheet->screenBounds(), frameOf(*sheet)))
            tell(" is higher than " + nameOf(*sheet));
        const Node *content = &text, *around = text.parent();
        // Climbs until around is the nearest list, or null, and content is that child of the list
        // which holds the text.
        while (around && !dynamic_cast<const Scroll*>(around))
            content = std::exchange(around, around->parent());
        // In a list that scrolls up and down a text may be out of sight, but not outside the
        // content, where no scrolling reaches. Without such a list it has to fit what is visible
        // now.
        if (around && dynamic_cast<const Scroll*>(around)->way() != Scroll::Way::Across) {
            if (runsOut(content->screenBounds()))
                tell(" can't be scrolled to its end");
            const Rect list = around->screenBounds();
            if (place.x < list.x - s_air || place.right() > list.right() + s_air)
                tell(" is cut off at the side of its list");
        } else if (runsOut(seen)) {
            tell(" is cut off above or below");
        }
    }
    static bool isSheet(const Node& ground)
    {
        // Only pictures with cuts of their own count, and shades don't. A button that is no Image
        // is never a sheet.
        const auto* image = dynamic_cast<const Image*>(&ground);
        return image && !image->picture().starts_with("theme/shade")
            && Pictures::get(image->picture())->cuts != Frame::Cuts();
    }

    static float frameOf(const Node& ground)  // Which no text lies on.
    {
        static const std::map<std::string, float> s_frames{{"theme/popup.png", 16}, {"theme/panel.png", 7}};
        const auto* image = dynamic_cast<const Image*>(&ground);
        const auto frame = s_frames.find(image ? image->picture() : "");
        // Without a known frame the result is negative, which lets a text stick out by 3 instead
        // of keeping it inside.
        return frame == s_frames.end() ? -s_air : frame->second;
    }
    static bool holds(const Node& ground, const Rect& text)
    {
        // Looks at the sides only. On a panel from 100 to 300, with its frame of 7, a text has to
        // lie between 107 and 293.
        const float least = frameOf(ground);
        const Rect place = ground.screenBounds();
        return text.x >= place.x + least && text.right() <= place.right() - least;
    }
    static bool isTiny(const Text& text)
    {
        constexpr float s_readable = 13;
        const Transform t = text.label.toScreen();
        // Small letters are a fault only where the label has shrunk them below its style. Of size
        // 20, shrunk to 16 and shown at a scale of 0.75, 12 remain, which is less than 13.
        return text.label.letterSize() < text.label.style().size * 0.99f
            && text.label.letterSize() * std::hypot(t.a, t.b) < s_readable;
    }
    static bool meet(const Rect& a, const Rect& b)
    {
        const Rect both = a.cut(b);
        return both.width > s_air && both.height > s_air;
    }
    static bool covers(
        const Rect& button, const Rect& text)  // In part: some only make a text larger to the touch.
    {
        const Rect both = button.cut(text);
        // Of a text 30 high more than 10 must be covered. One that lies wholly within the button
        // is let pass.
        return both.width > s_air && both.height > text.height / 3 && both != text;
    }
    static bool touch(const Text& a, const Text& b)
    {
        // The same words on top of each other are let pass, and so are pieces of one RichText,
        // which belong together.
        return a.moves == b.moves && meet(a.place, b.place) && a.label.text() != b.label.text()
            && !(a.label.parent() == b.label.parent() && dynamic_cast<const RichText*>(a.label.parent()));
    }

    static std::string nameOf(const Node& node)
    {
        const auto* image = dynamic_cast<const Image*>(&node);
        std::string path = image ? image->picture() : "";
        // Puts the names of the parents in front, outermost first, and skips nodes without one.
        for (const Node* at = &node; at; at = at->parent())
            if (!at->name().empty())
                path = at->name() + "/" + path;
        return path;
    }
    static std::string called(const Text& text)
    {
        return "\"" + text.label.text() + "\" (" + nameOf(text.label) + ")";
    }

    const Rect m_whole;
    std::vector<Text> m_texts;
    std::vector<Pressed> m_buttons;
    std::vector<std::pair<const Node*, const Node*>> m_sheets;  // Each with what moves it.
    std::vector<std::string> m_tooHigh;
    size_t m_order = 0;
};

// --- The test ---

class Opened final : public StageTest {
public:
    explicit Opened(const std::string& sample)
    {
        // Has to be set before the sample opens. It is shared by all, hence the destructor clears
        // it.
        SampleGame::atLast = growLong;
        Sample::all().at(sample)(scene());
        settle();
    }
    ~Opened() override { SampleGame::atLast = {}; }

    // One whose name isn't among these, and tells it; empty when there is none.
    std::string pressAnother(std::set<std::string>& pressed)
    {
        constexpr float s_menu = 90;  // Which leads to other samples.
        // What lies in the menu's strip isn't marked as pressed. The name is copied before the
        // press, which may remove the node; buttons with the same name count as one.
        for (const Node* node : m_finger.pressable())
            if (const std::string name = Finger::nameOf(*node);
                node->screenBounds().y > s_menu && pressed.insert(name).second) {
                m_finger.press(node->screenBounds().middle());
                settle();
                return name;
            }
        return {};
    }
    void judge(const std::string& how)
    {
        for (const std::string& fault : Page(stage).faults())
            ADD_FAILURE() << how << ": " << fault;
        if (const char* folder = std::getenv("PICTURES")) {
            stage.paint();
            Files::writeFile(std::string(folder) + "/" + how + ".png", Pictures::encodePng(stage.picture()));
        }
    }

private:
    // Makes the class concrete, so that a test can create and drop stages by itself. Nobody runs
    // it as a test, so SetUp and TearDown aren't called either.
    void TestBody() override { }
    void settle()
    {
        for (int i = 0; i < 3; i++) {  // What comes may ask for more.
            m_finger.settle();
            m_network.settle(stage);
        }
    }

    Finger m_finger{stage};
    const KitVoice m_voice;
    Spoiler& m_network = Spoiler::get();  // Knows when the last answer has come.
};

class Fits : public testing::TestWithParam<std::string> { };

TEST_P(Fits, EveryText)
{
    auto opened = std::make_unique<Opened>(GetParam());
    opened->judge(GetParam());
    // Keeps the way back from being pressed as one of the buttons.
    std::set<std::string> pressed{"backBtn"};
    for (int left = isLong() ? std::atoi(std::getenv("LONG")) : 0; left > 0; left--) {
        const std::string name = opened->pressAnother(pressed);
        if (name.empty())
            break;
        opened->judge(GetParam() + " > " + name);
        // Must go first: otherwise the new one would be made while the old still lives, whose
        // destructor would then clear the atLast just set. A fresh sample for each button keeps
        // the effect of one press out of the next.
        opened.reset();
        opened = std::make_unique<Opened>(GetParam());
    }
}

std::vector<std::string> names()
{
    // One waits for ever, two are for developers and show what fits nowhere.
    static const std::set<std::string> s_others{"LoadingLayer", "IconSprite", "Gallery"};
    std::vector<std::string> all;
    // Without LONG about one in eight is taken, chosen by the hash of its name and not by chance,
    // so repeated runs of a build look at the same ones.
    for (const auto& [name, open] : Sample::all())
        if (!s_others.contains(name) && (isLong() || std::hash<std::string>()(name) % 8 == 1))
            all.push_back(name);
    return all;
}

INSTANTIATE_TEST_SUITE_P(All, Fits, testing::ValuesIn(names()), testName);

}
