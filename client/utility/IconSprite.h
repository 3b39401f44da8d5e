// A thing as rows of rewards, albums and choices show it: its icon, and its name below. Layouts hold it too:
//     thing reward_1 at 20,40        m_layout.reward[0].refresh(entry);
// In another size the icon grows or shrinks; the name keeps its letters and gets two lines.
#pragma once

#include "utility/Icon.h"

class IconSprite : public Node {
public:
    IconSprite();
    explicit IconSprite(const Icon::Look&);
    explicit IconSprite(const RewardEntry&);

    void refresh(const Icon::Look&);  // A grey icon has a grey name.
    void refresh(const RewardEntry&);
    void showName(bool);
    Icon& icon() { return m_icon; }  // For effects over it.

    void setSize(Size) override;
    using Node::setSize;

private:
    void nameIt(std::string_view name, const Icon::Look&);

    Icon& m_icon;
    Label& m_name;
};
