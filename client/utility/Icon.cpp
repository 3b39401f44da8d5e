/*
 * Draws a thing as layers inside m_inside, which keeps its natural side of 110 and is scaled as a
 * whole. refreshIcon looks up star, picture and name, then hands them to draw and the show
 * functions, one for each extra. Ground, picture and frame exist from the start; letter, count,
 * mark, corner and glow are made on first need. An icon can be reused, so every show function must
 * also handle having nothing to show.
 */
#include "utility/Icon.h"

#include "data/data_item_item.h"
#include "data/data_petskill_petskill.h"
#include "engine/Figure.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Utf8.h"
#include "utility/RewardEntry.h"

namespace {

const LayoutWidget<Icon> widget("Icon");

constexpr Vec2 middle{0.5f, 0.5f};

// A thing of a set shines in the colour of its quality. Plain ones don't.
constexpr std::string_view s_glows[]{"", "", "pinzhikuangliuguang_lv", "pinzhikuangliuguang_lan",
    "pinzhikuangliuguang_zi", "pinzhikuangliuguang_jin"};

std::string_view markOf(ITEM_TYPE type)
{
    switch (type) {
    case ITEM_TYPE::zhuangbei_suipian:
    case ITEM_TYPE::chongwu_suipian:
        return "sx_suipian.png";
    case ITEM_TYPE::canhun:
        return "sx_canhun.png";
    case ITEM_TYPE::zhenshen:
        return "ui_CommonResouces/ui_zhenshen.png";
    default:
        return {};
    }
}

std::string numbered(const char* start, int number)
{
    return start + std::to_string(number) + ".png";
}

}

Icon::Icon()
    : m_inside(add<Node>())
    , m_ground(m_inside.add<Image>())
    , m_picture(m_inside.add<Image>())
    , m_frame(m_inside.add<Image>())
{
    m_inside.setSize(side, side);
    for (Image* part : {&m_ground, &m_picture, &m_frame}) {
        part->setAnchor(middle);
        part->setPosition(side / 2, side / 2);
    }
    // The frame lies over the picture and the count's shade, which has 1; count, mark, corner and
    // glow have 3 and lie over the frame.
    m_frame.setZ(2);
    Node::setSize({side, side});
    clear();
}

Icon::Icon(const Look& look)
    : Icon()
{
    refreshIcon(look);
}

void Icon::setSize(Size size)
{
    Node::setSize(size);
    // A size of 94x94 scales by 94 / 110, about 0.85. Parts placed later can go on counting in the
    // natural size.
    m_inside.setScale(size.width / side, size.height / side);
}

void Icon::clear()
{
    draw({}, 1, false);
    showLetter({});
    showCount({});
    showMark({});
    showGlow(1);
    showCorner(false, 1);
}

void Icon::refreshIcon(const Look& look)
{
    // The table knows a true body and a set, whatever the caller says.
    const ResMgr::IconKind kind = ResMgr::getResType(look.type);
    // Only equipment and items are looked up in this table; for other kinds the same id could
    // belong to an unrelated row. The result may be null, so later uses check it first.
    const data_item_item* item
        = kind == ResMgr::EQUIP || kind == ResMgr::ITEM ? table<data_item_item>().find(look.id) : nullptr;
    const int star = look.star.value_or(ResMgr::getItemStar(look.type, look.id, look.cls));
    const bool drawn = draw(ResMgr::getIconImage(look.type, look.id, look.cls), star, look.isGray);
    showLetter(drawn ? "" : ResMgr::getItemNameByType(look.type, look.id));
    const bool trueBody = item && ITEM_TYPE(item->type) == ITEM_TYPE::zhenshen;
    // hideCorner wins over a true body, and a true body wins over the type that the caller gave.
    showMark(look.hideCorner ? ITEM_TYPE() : trueBody ? ITEM_TYPE::zhenshen : look.type);
    showCount(look);
    const bool shines = look.shines || (item && item->Suit);
    // A star of 1 means no glow, which is also what a grey icon gets even if it belongs to a set.
    showGlow(shines && !look.isGray ? star : 1);
    showCorner(look.hasCorner, star);
}

Icon::Look Icon::lookOf(const RewardEntry& entry)
{
    return {.type = entry.type,
        .id = entry.id,
        .iconNum = entry.num,
        .hideCorner = entry.hideCorner,
        .shines = entry.shines};
}

void Icon::showSkill(int64_t petSkill)
{
    constexpr int star = 4;
    // Skills have no count, mark or glow, and nothing below resets those; without this a reused
    // icon would keep them.
    clear();
    const data_petskill_petskill& skill = table<data_petskill_petskill>().get(petSkill);
    if (!draw("pet/skill/" + skill.skillIcon + ".png", star, false))
        showLetter(skill.name);
    showCorner(true, star);
}

bool Icon::draw(std::string_view picture, int star, bool grey)
{
    for (Image* part : {&m_ground, &m_picture, &m_frame})
        part->setGrey(grey);
    m_ground.setPicture(numbered("icon_frame_bg_", star));
    m_frame.setPicture(numbered("icon_frame_board_", star));
    // A missing picture hides the part, or the previous thing would still be seen. The answer
    // tells the caller to show a letter instead.
    const bool drawn = Pictures::exists(picture);
    m_picture.setVisible(drawn);
    if (drawn)
        m_picture.setPicture(picture);
    return drawn;
}

// What has no picture shows how its name begins.
void Icon::showLetter(std::string_view name)
{
    if (!name.empty() && !m_letter) {
        m_letter = &m_inside.add<Label>("", textStyle("iconletter"));
        m_letter->setAnchor(middle);
        m_letter->setPosition(side / 2, side / 2);
    }
    if (!m_letter)
        return;
    m_letter->setVisible(!name.empty());
    // Cuts by character, not by byte, so a Chinese name gives a whole sign.
    m_letter->setText(Utf8::first(name, 1));
}

void Icon::showCount(const Look& look)
{
    // 0 is hidden, 1 shows only with isShowIconNum, and 2 or more always shows.
    const bool shown = look.iconNum > 1 || (look.iconNum == 1 && look.isShowIconNum);
    // Shade and count are made together, so testing m_count answers for both.
    if (shown && !m_count) {
        m_shade = &m_inside.add<Image>("icon_shade.png");
        m_shade->setSize(side - 10, 36);
        m_shade->setPosition(5, 5);
        m_shade->setZ(1);
        m_count = &m_inside.add<Label>("", textStyle("count"));
        m_count->setAlign(Across::Right);
        m_count->setSize(side - 20, 28);
        m_count->setPosition(10, 7);
        m_count->setZ(3);
    }
    if (!m_count)
        return;
    m_count->setVisible(shown);
    m_shade->setVisible(shown);
    m_count->setText(std::to_string(look.iconNum));
}

void Icon::showMark(ITEM_TYPE type)
{
    const std::string_view picture = markOf(type);
    if (!picture.empty() && !m_mark) {
        m_mark = &m_inside.add<Image>();
        m_mark->setAnchor(0, 1);
        m_mark->setPosition(0, side);
        m_mark->setZ(3);
    }
    // Nothing was ever made, so there is nothing to hide.
    if (!m_mark)
        return;
    m_mark->setVisible(!picture.empty());
    if (!picture.empty())
        m_mark->setPicture(picture);
}

void Icon::showCorner(bool shown, int star)
{
    if (shown && !m_corner) {
        m_corner = &m_inside.add<Image>();
        m_corner->setAnchor(1, 0);
        m_corner->setPosition(side, 0);
        m_corner->setZ(3);
    }
    if (!m_corner)
        return;
    m_corner->setVisible(shown);
    m_corner->setPicture(numbered("icon_corner_", star));
}

void Icon::showGlow(int star)
{
    // The same star leaves the running figure alone instead of starting it anew.
    if (star == m_glowStar)
        return;
    m_glowStar = star;
    if (m_glow)
        m_glow->remove();
    // Cleared before the range check, because a star without a glow returns there and must not
    // leave a pointer to the removed figure.
    m_glow = nullptr;
    // Keeps the index within the entries of s_glows that name a figure, 2 to 5. Stars given by a
    // caller may lie outside.
    if (star < 2 || star > 5)
        return;
    m_glow = &m_inside.add<Figure>(s_glows[star]);
    m_glow->setPosition(side / 2, side / 2);
    m_glow->setZ(3);
    m_glow->play({}, true);
}
