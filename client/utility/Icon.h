// A thing in the frame of its star: hero, equipment, item, pet or skill. Layouts hold it too:
//     icon head at 12,10 size 94x94
//     m_layout.head.refreshIcon({.type = ITEM_TYPE::xiake, .id = 101});
// It may be filled anew as often as wanted, and then shows nothing of what it showed before.
#pragma once

#include "constant/Things.h"
#include "engine/Image.h"

#include <memory>
#include <optional>

class Figure;
class Label;
struct RewardEntry;

class Icon : public Node {
public:
    struct Look {
        ITEM_TYPE type = ITEM_TYPE::daoju;
        int64_t id = 0;
        int cls = 0;  // A hero's class.
        std::optional<int> star = {};  // In place of the thing's own.
        int iconNum = 0;  // Shown from 2 on.
        bool isShowIconNum = false;  // Also a single one.
        bool hasCorner = false;  // Two golden points in the frame's corner: something special.
        bool hideCorner = false;  // No mark that it is only a piece.
        bool shines = false;  // As pieces of a set always do, in the colour of its star.
        bool isGray = false;  // Not owned, not reached.
    };
    static constexpr float side = 110;
    static Look lookOf(const RewardEntry&);

    Icon();
    explicit Icon(const Look&);

    void refreshIcon(const Look&);
    void refreshIcon(const std::same_as<RewardEntry> auto& entry) { refreshIcon(lookOf(entry)); }
    void showSkill(int64_t petSkill);
    void clear();  // An empty frame.

    void setSize(Size) override;  // All of it grows and shrinks.
    using Node::setSize;

private:
    bool draw(std::string_view picture, int star, bool grey);
    void showLetter(std::string_view name);
    void showCount(const Look&);
    void showMark(ITEM_TYPE);
    void showCorner(bool, int star);
    void showGlow(int star);

    Node& m_inside;  // At its natural size.
    Image &m_ground, &m_picture, &m_frame;
    Image *m_mark = nullptr, *m_corner = nullptr, *m_shade = nullptr;  // Made when they are first needed.
    Label *m_count = nullptr, *m_letter = nullptr;
    Figure* m_glow = nullptr;
    int m_glowStar = 1;
};
