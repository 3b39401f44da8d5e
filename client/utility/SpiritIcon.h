// An orb of true qi as all screens show it: its figure glows in a bowl of dark water, whose rim has the
// colour of its quality. Layouts hold it too:
//     orb spirit_1 at 20,40        m_layout.spirit[0]->refresh({.resId = orb.resId, .level = orb.level});
#pragma once

#include "engine/Node.h"

#include "layouts/spirit/spirit_icon.h"

class SpiritIcon : public Node {
public:
    struct Look {
        int64_t resId = 0;
        std::optional<int> level = {};  // Without it there is no badge.
        bool hasName = true;
        bool hasNameBg = true;  // Behind the name, on grounds where it couldn't be read.
        int num = 1;  // Shown from 2 on.
    };
    static constexpr Size natural{110, 138};

    SpiritIcon();
    explicit SpiritIcon(const Look&);

    void refresh(const Look&);
    void clear();  // An empty bowl.

    void setSize(Size) override;  // All of it grows and shrinks.
    using Node::setSize;
    std::string readable() const override { return m_text; }

private:
    Node& m_inside;  // At its natural size.
    SpiritSpiritIconLayout m_layout;
    std::string m_picture;
    std::string m_text;
};
