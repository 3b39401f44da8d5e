// What a player can press on the stage, whatever stands there, and whether he can go on.
#pragma once

#include "engine/Button.h"
#include "engine/Patience.h"
#include "engine/Visitor.h"
#include "utility/ShadeLayer.h"

#include <optional>
#include <thread>

class Finger {
public:
    explicit Finger(Stage& stage)
        : m_stage(stage)
        , m_visitor(stage)
    {
    }

    std::vector<Node*> pressable() const
    {
        std::vector<Node*> all;
        const Size whole = m_stage.size();
        for (Node* node : touchable({})) {
            const Rect place = node->screenBounds();
            const auto* button = dynamic_cast<const Button*>(node);
            if (node->touchable() && (!button || button->enabled()) && place.height < whole.height * 0.6f
                && Rect{0, 0, whole.width, whole.height}.contains(place.middle())
                && reaches(*node, place.middle()))
                all.push_back(node);
        }
        return all;
    }

    // As he would call it: by its words, else by its name in the layout or that of what it stands in.
    static std::string nameOf(const Node& node)
    {
        if (const std::string words = wordsIn(node); !words.empty())
            return words;
        for (const Node* named = &node; named; named = named->parent())
            if (!named->name().empty())
                return named->name();
        return "?";
    }

    void press(Vec2 at)  // Without waiting for answers.
    {
        m_stage.press(at);
        m_stage.frame(40ms);
        m_stage.release(at);
        m_stage.frame(40ms);
    }
    void pass(Seconds time) { m_visitor.pass(time, 100ms); }

    // Until no answer is awaited any more and what it brought has come in.
    void settle(Seconds after = 500ms)
    {
        const auto end = std::chrono::steady_clock::now() + 10s;
        while (Patience::waits && Patience::waits() && std::chrono::steady_clock::now() < end) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            m_stage.frame(0s);
        }
        pass(after);
    }

    // Something can be pressed, or nothing is in his way. Waits for masks and fights that end by themselves,
    // taps pictures away and goes back from boxes.
    bool canGoOn()
    {
        const auto free = [this] { return !covered() || !pressable().empty(); };
        for (int i = 0; i < 240; i++) {
            if (free())
                return true;
            if (i % 20 == 5)
                press({m_stage.size().width / 2, m_stage.size().height / 2});
            if (i % 20 == 15)
                m_stage.key(Key::Back);
            settle(500ms);
        }
        return free();
    }

private:
    // What asks for touches, there or anywhere, topmost first.
    std::vector<Node*> touchable(std::optional<Vec2> at) const
    {
        std::vector<Node*> all;
        collect(m_stage.overlay(), at, all);
        if (Node* scene = m_stage.scene())
            collect(*scene, at, all);
        return all;
    }
    static void collect(Node& node, std::optional<Vec2> at, std::vector<Node*>& all)
    {
        if (!node.visible() || node.opacity() <= 0 || (at && node.clipped() && !node.holds(*at)))
            return;
        const auto children = node.children();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            collect(**child, at, all);
        if (node.touchable() && (!at || node.takes(*at)))
            all.push_back(&node);
    }

    static std::string wordsIn(const Node& node)
    {
        std::string words = node.readable();
        node.eachChild([&](const Node& child) {
            if (words.empty() && child.visible())
                words = wordsIn(child);
        });
        return words;
    }
    static bool isInside(const Node* node, const Node& of)
    {
        while (node && node != &of)
            node = node->parent();
        return node;
    }
    static bool covers(const Node& node)
    {
        return dynamic_cast<const TouchMaskLayer*>(&node) || dynamic_cast<const ShadeLayer*>(&node)
            || dynamic_cast<const MaskLayer*>(&node);
    }
    bool reaches(const Node& wanted, Vec2 at) const
    {
        for (Node* node : touchable(at)) {
            if (node == &wanted)
                return !covers(*node);
            if (covers(*node) || dynamic_cast<const Button*>(node) || isInside(node, wanted))
                return false;
        }
        return false;
    }
    bool covered() const
    {
        const Vec2 middle{m_stage.size().width / 2, m_stage.size().height / 2};
        for (Node* node : touchable(middle))
            if (covers(*node))
                return true;
        return false;
    }

    Stage& m_stage;
    Visitor m_visitor;
};
