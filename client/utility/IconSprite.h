// A thing as rows of rewards, albums and choices show it: its icon, and its name below. Layouts hold it too:
//     thing reward_1 at 20,40        m_layout.reward[0]->refresh(entry);
// In another size the icon grows or shrinks; the name keeps its letters and gets two lines.
#pragma once

#include "utility/Icon.h"

class IconSprite : public Node {
public:
    IconSprite();
    explicit IconSprite(const Icon::Look&);
    explicit IconSprite(const std::same_as<RewardEntry> auto& entry)
        : IconSprite()
    {
        refresh(entry);
    }

    void refresh(const Icon::Look&);  // A grey icon has a grey name.
    void refresh(const std::same_as<RewardEntry> auto& entry)
    {
        show(Icon::lookOf(entry), entry.shownName());
    }
    void showName(bool);
    Icon& icon() { return m_icon; }  // For effects over it.

    void setSize(Size) override;
    using Node::setSize;
    std::string readable() const override { return m_text; }

private:
    void show(const Icon::Look&, const std::string& name);
    void breakName();

    Icon& m_icon;
    Label& m_name;
    std::string m_text;
};
