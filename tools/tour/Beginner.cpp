#include "tools/tour/Beginner.h"

#include "engine/Patience.h"
#include "engine/TextKeys.h"
#include "utility/Guide.h"

#include <thread>

namespace {

Node* find(std::string_view name)
{
    Node* node = Stage::get().scene()->find(name);
    return node && node->seen() ? node : nullptr;
}

// What belongs to the same row or place.
Node* beside(const Node& button, std::string_view name)
{
    const Node* row = &button;
    while (row && !row->find(name))
        row = row->parent();
    return row ? row->find(name) : nullptr;
}

// "98/99": he has won it once.
bool isFought(const Node& stageButton)
{
    const Node* rest = beside(stageButton, "restNum");
    const std::string tries = rest ? rest->readable() : "";
    const size_t middle = tries.find('/');
    return middle != tries.npos && tries.substr(0, middle) != tries.substr(middle + 1);
}

// Later fields stand above earlier ones; those that are closed show no stars.
const Node* newestField(const Node& map)
{
    const Node* newest = nullptr;
    for (const Node* part : map.children())
        if (const Node* found = part->name() == "field" ? part : newestField(*part))
            newest = found->find("starNode")->visible() ? found : newest;
    return newest;
}

}

Beginner::Beginner(Visitor& visitor, std::function<void(const std::string&)> picture)
    : m_visitor(visitor)
    , m_picture(std::move(picture))
{
}

bool Beginner::play(const std::string& until)
{
    using namespace std::chrono_literals;
    int idle = 0, doubts = 0;
    while (!m_visitor.sees(until)) {
        const Node* own = nullptr;
        if (Patience::waits && Patience::waits()) {
            std::this_thread::sleep_for(2ms);
        } else if (read() || follow() || confirm()) {
            idle = doubts = 0;
        } else if ((own = choose())) {  // First he sees whether somebody leads him: answers take real time.
            std::this_thread::sleep_for(20ms);
            if (++doubts > 20)
                press(*own), idle = doubts = 0;
        }
        if (++idle > 1000)  // Far longer than any fight.
            return false;
        m_visitor.pass(own ? 50ms : 300ms, 50ms);
    }
    m_visitor.pass(500ms);
    return true;
}

bool Beginner::read()
{
    const Node* words = find("intro");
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
    if (!arrow || !arrow->seen())
        return false;
    if (arrow->opacity() < 1)
        return true;  // It is just appearing.
    look("lesson");
    press(*arrow);
    return true;
}

bool Beginner::confirm()
{
    if (const Node* cards = find("cards"); cards && m_visitor.sees("@PickCard"))
        return press(*cards->find("back")), true;
    for (const char* button : {"@OK", "@IKnow"})
        if (const Node* node = m_visitor.find(button); node && node->readable() == TextKeys::read(button))
            return press(*node), true;
    return false;
}

const Node* Beginner::choose() const
{
    if (const Node* fight = guidedNode("niujiacunliebiao1_btn_guankaxinxi1"))
        return fight;
    if (const Node* closer = find("closeBtn"))  // Of a window that has nothing for him now.
        return closer;
    if (const Node* stage = guidedNode("putongfuben_btn_niujiacunliebiao1"))
        return isFought(*stage) ? guidedNode("submap_back_btn") : stage;
    if (const Node* field = newestField(*Stage::get().scene()))
        return field;
    return guidedNode("zhenrong_btn_fuben");
}

void Beginner::press(const Node& node)
{
    m_visitor.tap(node.screenBounds().middle());
}

void Beginner::look(const std::string& name)
{
    const std::vector<std::string> reads = m_visitor.reads();
    std::string now;
    for (const std::string& text : reads)
        now += text;
    if (std::exchange(m_seen, now) != now)
        m_picture(name);
}
