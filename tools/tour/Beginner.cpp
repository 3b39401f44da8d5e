/*
 * Plays the game by what the screen shows, until a wanted thing is seen. In each turn play() tries
 * read, follow, rest and confirm in this order, and the first that acts ends the turn. If none
 * does, choose() names a node, which is pressed only after some turns without guidance. They find
 * their nodes in the scene's tree, press() taps them, and the visitor lets time pass between
 * turns. The members remember the last turns, so that a story, a screen or a fight isn't told
 * twice and a vain round leads to a break.
 */
#include "tools/tour/Beginner.h"

#include "engine/Button.h"
#include "engine/Clock.h"
#include "engine/Patience.h"
#include "engine/TextKeys.h"
#include "utility/Guide.h"
#include "utility/ShadeLayer.h"

#include <cstdio>
#include <thread>

namespace {

constexpr int s_patience = 20;  // With a window that still may bring something.

Node* find(std::string_view name)
{
    Node* node = Stage::get().scene()->find(name);
    return node && node->seen() ? node : nullptr;
}

// The popup on top, which takes all touches; nothing when there is none.
const ShadeLayer* popupIn(const Node& node)
{
    // Goes through the children from last to first, and asks them before the node itself, so a
    // popup within a popup wins. An invisible node hides its whole branch.
    if (!node.visible())
        return nullptr;
    const auto children = node.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const ShadeLayer* popup = popupIn(**child))
            return popup;
    return dynamic_cast<const ShadeLayer*>(&node);
}

// Without a popup the climb ends at null, which equals popup, so any node counts as inside.
bool isIn(const Node* popup, const Node& node)
{
    const Node* part = &node;
    while (part && part != popup)
        part = part->parent();
    return part == popup;
}

// What can be pressed now.
const Node* guidedHere(std::string_view key)
{
    const Node* node = guidedNode(key);
    return node && node->seen() && isIn(popupIn(*Stage::get().scene()), *node) ? node : nullptr;
}

// A button in a ring of light.
const Node* pointedAt(const Node& node)
{
    // Depth first, and the first pointer that is seen counts. Branches that are invisible aren't
    // searched.
    if (node.name() == "pointer" || !node.visible())
        return node.seen() ? &node : nullptr;
    for (const Node* part : node.children())
        if (const Node* pointer = pointedAt(*part))
            return pointer;
    return nullptr;
}

// What belongs to the same row or place.
Node* beside(const Node& button, std::string_view name)
{
    // Climbs to the nearest parent that has the name somewhere below it, so a button finds the
    // text of its own row before that of another.
    const Node* row = &button;
    while (row && !row->find(name))
        row = row->parent();
    return row ? row->find(name) : nullptr;
}

// "98/99": he has won it once.
bool isFought(const Node& stageButton)
{
    // "99/99" is equal on both sides and so not fought. Without the node or the '/' the answer is
    // no as well.
    const Node* rest = beside(stageButton, "restNum");
    const std::string tries = rest ? rest->readable() : "";
    const size_t middle = tries.find('/');
    return middle != tries.npos && tries.substr(0, middle) != tries.substr(middle + 1);
}

// To which the map's arrow points. The first has none.
const Node* fieldToGoOn(const Node& map)
{
    // A field whose arrow has children wins at once; the first field found is the fallback. A
    // nested call may return its own fallback, so the arrow is asked for again on each level.
    const Node* first = nullptr;
    for (const Node* part : map.children()) {
        const Node* found = part->name() == "field" ? part : fieldToGoOn(*part);
        const Node* arrow = found ? beside(*found, "arrow") : nullptr;
        if (arrow && !arrow->children().empty())
            return found;
        first = first ? first : found;
    }
    return first;
}

std::string textOf(const char* name)
{
    const Node* node = find(name);
    return node ? node->readable() : "";
}

}

Beginner::Beginner(Visitor& visitor, std::function<void(const std::string&)> picture)
    : m_visitor(visitor)
    , m_picture(std::move(picture))
{
}

bool Beginner::play(const std::string& until)
{
    // idle counts turns since he last acted, doubts those in which only choose() had something.
    // Any action sets both back.
    int idle = 0, doubts = 0;
    while (!m_visitor.sees(until)) {
        const Node* own = nullptr;
        tellFight();
        if (Patience::waits && Patience::waits()) {
            // Such a turn still counts as idle, so a wait without end runs into the limit below.
            std::this_thread::sleep_for(2ms);
        } else if (read() || follow() || rest() || confirm()) {
            idle = doubts = 0;
        } else if ((own = choose())) {  // First he sees whether somebody leads him: answers take real time.
            std::this_thread::sleep_for(20ms);
            // The 21st doubt presses: after 21 sleeps of 20 ms, some 0.4 seconds of real time in
            // which nobody has led him.
            if (++doubts > 20)
                press(*own), idle = doubts = 0;
        } else if (idle % s_patience == s_patience - 1 && popupIn(*Stage::get().scene())) {
            Stage::get().key(Key::Back);  // It has nothing for him.
        }
        if (++idle > 1000)  // Far longer than any fight.
            return false;
        // Shorter while he doubts, so that little game time goes by as he waits for real answers.
        m_visitor.pass(own ? 50ms : 300ms, 50ms);
    }
    m_visitor.pass(500ms);
    return true;
}

bool Beginner::read()
{
    const Node* words = find("intro");
    // Forgets the story once its words are gone, so the next one gets a picture again. Later pages
    // of the same story are only pressed on.
    if (!words)
        return m_isTold = false;
    if (!std::exchange(m_isTold, true))
        look("story");
    press(*words);
    return true;
}

bool Beginner::follow()
{
    constexpr int s_guidance = 10000;
    const Node* lesson = Stage::get().scene()->child(s_guidance);
    const Node* arrow = lesson ? lesson->find("arrow") : nullptr;
    if (const Node* world = find("to the world"); world && !arrow) {
        constexpr float s_tab = 90;
        m_visitor.tap(world->screenBounds().middle() + Vec2{0, s_tab});  // It stands below.
        return true;
    }
    if (!arrow || !arrow->seen())
        return false;
    // Counts as an action: he waits for the arrow, and choose() gets no turn to lead him
    // elsewhere.
    if (arrow->opacity() < 1)
        return true;  // It is just appearing.
    look("lesson");
    press(*arrow);
    return true;
}

bool Beginner::rest()
{
    // With an OK on the screen too, the turn is left to confirm().
    if (!m_visitor.sees("@StaminaShort") || m_visitor.sees("@OK"))  // How many buns he eats.
        return false;
    // Without a button that can be used he closes the window and lets five hours pass on the
    // game's clock, not in real time.
    if (const auto* use = dynamic_cast<const Button*>(find("useBtn")); use && use->enabled()) {
        press(*use);
        return true;
    }
    Stage::get().key(Key::Back);
    comeBackLater();
    return true;
}

void Beginner::comeBackLater()
{
    std::puts("comes back five hours later");
    Clock::pass(5h);
    m_visitor.take("wait", "2");
}

bool Beginner::confirm()
{
    if (const Node* cards = find("cards"); cards && m_visitor.sees("@PickCard"))
        return press(*cards->find("back")), true;
    const ShadeLayer* popup = popupIn(*Stage::get().scene());
    if (const Node* help = popup ? pointedAt(*popup) : nullptr)
        return look("help"), press(*help), true;
    // The node's whole text has to be the word, so a longer text that merely contains it isn't
    // pressed.
    for (const char* button : {"@OK", "@IKnow"})
        if (const Node* node = m_visitor.find(button); node && node->readable() == TextKeys::read(button))
            return press(*node), true;
    return false;
}

// Only names the node and leaves the press to play(), which can still put it off. The tests go
// from the narrowest place to the widest: the grade in a popup, a ring of light, a stage, a field
// on the map, and last the way to the map.
const Node* Beginner::choose() const
{
    const Node& scene = *Stage::get().scene();
    const ShadeLayer* popup = popupIn(scene);
    if (guidedHere("niujiacunliebiao1_btn_guankaxinxi1")) {  // The easiest grade, ten times if he has won it.
        const Node* sweep = popup->find("lianzhanBtn");
        if (sweep->seen() && !m_visitor.sees("@Fight"))  // Not yet again.
            Clock::pass(1min);
        return sweep->seen() ? sweep : popup->find("fightBtn");
    }
    // In any other popup he has no choice of his own. With null, play() goes on counting until it
    // tries the Back key.
    if (popup)
        return nullptr;
    if (const Node* pointed = pointedAt(scene))
        return pointed;
    if (const Node* stage = guidedHere("putongfuben_btn_niujiacunliebiao1"))
        return isFought(*stage) ? guidedHere("submap_back_btn") : stage;
    if (const Node* field = fieldToGoOn(scene))
        return field;
    return guidedHere("zhenrong_btn_fuben");
}

void Beginner::press(const Node& node)
{
    m_presses++;
    // Asked before the tap, which may change what is on the screen.
    const bool isLeaving = &node == guidedHere("submap_back_btn");
    if (isLeaving && m_hasLeft)
        comeBackLater();  // No ring of light leads to a fight that he can't pay.
    // Stays set through presses without a popup. Leaving, pressing a field and leaving again thus
    // counts as a vain round and brings the break, while a press with a popup open clears it.
    m_hasLeft = isLeaving || (m_hasLeft && !popupIn(*Stage::get().scene()));
    m_visitor.tap(node.screenBounds().middle());
}

void Beginner::look(const std::string& name)
{
    const std::vector<std::string> reads = m_visitor.reads();
    std::string now;
    for (const std::string& text : reads)
        now += text;
    // One memory serves all names: a picture is taken only if the texts differ from those at the
    // last look, whatever that was called.
    if (std::exchange(m_seen, now) != now)
        m_picture(name);
}

void Beginner::tellFight()
{
    const Node* stage = find("tag_level_name");
    // Tells a fight once, in the first turn that shows its result. When the node is gone the flag
    // falls back to false, ready for the next fight.
    if (std::exchange(m_hasFought, stage) || !stage)
        return;
    const bool isLost = find("lost");
    std::printf("%s %s, power %s, level %s, minute %d, press %d\n", isLost ? "lost" : "won",
        stage->readable().c_str(), textOf("tag_zhanli").c_str(), textOf("tag_lv").c_str(),
        int(Clock::steady() / 60), m_presses);
    // Shows the line while he plays on, even when the output goes to a file or a pipe.
    std::fflush(stdout);
    if (isLost)
        m_picture("lost");
}
