/*
 * Places a field on the map of its world and draws its state from MapModel. The constructor sets
 * what follows from the table row alone, and refresh sets the rest as often as it is called. A
 * button without a function gets its board, stars and name but leaves refresh before arrows,
 * clouds and lessons. Which clouds have already parted is kept in Settings.
 */
#include "game/Maps/FieldButton.h"

#include "data/data_field_field.h"
#include "engine/Settings.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"
#include "utility/Attention.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/TouchListener.h"

namespace {

constexpr float s_tile = 32;
constexpr int s_first = 1101, s_second = 1102;  // Where the first lessons lead.
constexpr std::string_view s_newest = "bigmap_zuijin_lvl";  // Where he has won last.

// Weak phones have one cloud for all.
std::string cloud(const std::optional<std::string>& own, const char* plain)
{
    // own is read on strong devices without a check, so callers make sure first that the row names
    // an animation.
    return ResMgr::isHighEndDevice() ? *own : plain;
}

}

// Keeps a reference to the row, which must outlive the button.
FieldButton::FieldButton(const data_field_field& row, std::function<void()> enter)
    : m_row(row)
    , m_alive(enter != nullptr)
{
    setAnchor(0.5f, 0.5f);
    // The axes count tiles, so x_axis 10 lies at 320. BigMapScene scrolls by the same tile size.
    // The cloud's shift below is not multiplied.
    setPosition(float(row.x_axis) * s_tile, float(row.y_axis) * s_tile);
    m_layout.cloud.setPosition(m_layout.cloud.position() + Vec2{float(row.cloud_x), float(row.cloud_y)});
    m_layout.field.setPicture("lvl/" + row.icon + ".png");
    m_layout.nameLabel.setText(row.name);
    m_layout.field.setTouchable(m_alive);
    if (!m_alive)
        return;
    yieldToLessons(m_layout.arrow);
    yieldToLessons(m_layout.wave);
    // Copied here and moved on the next line; the other way round the picture would get an empty
    // function.
    m_layout.field.onTap(enter);
    addPressListener(m_layout.nameBoard, std::move(enter));
}

int FieldButton::id() const
{
    return m_row.id;
}

void FieldButton::refresh(const MapModel& map, int now, bool isLedThere)
{
    const auto* stars = map.stars(m_row.world);
    // The default iterator is a mere filler and is not looked at when stars is null. An unknown
    // world and a field without an entry both count as 0 stars.
    const auto found = stars ? stars->find(m_row.id) : std::map<int, int>::const_iterator();
    const int earned = stars && found != stars->end() ? found->second : 0;
    const bool isNow = m_row.id == now, isClosed = m_row.id > map.newestOpen();
    m_layout.nameBoard.setPicture(isNow ? "theme/board_now.png"
            : isClosed                  ? "theme/board_off.png"
                                        : "theme/board.png");
    m_layout.starNode.setVisible(!isClosed);
    m_layout.starLabel.setText(std::to_string(earned) + "/" + std::to_string(m_row.star));
    m_layout.redTip.setVisible(m_alive && map.hasBox(m_row.id));
    if (!m_alive)
        return;
    const bool isAlone = map.newestOpen() == s_first;  // There is nowhere else to go yet.
    mark(isNow && !isAlone, isClosed, isNow && !earned);
    // Hides the figures without removing them, so they are back at once when the lessons are over.
    m_layout.arrow.setVisible(isLedThere);
    m_layout.wave.setVisible(isLedThere);
    const int newestWon = map.newestWon();
    // The name for the last won field is lent only while a lesson looks for it. Otherwise field
    // 1101 would lose its own name just after its first stage is won.
    guided(m_layout.field,
        newestWon && CampaignRules::fieldOf(newestWon) == m_row.id && guidanceLeadsTo(s_newest) ? s_newest
            : m_row.id == s_first  ? "putongfuben_btn_niujiacun1"
            : m_row.id == s_second ? "bigmap_second_lvl"
                                   : "");
}

void FieldButton::mark(bool isPointedAt, bool isClosed, bool isNew)
{
    // Safe to repeat: a place that has its figure is left alone, so the animation runs on through
    // later refreshes.
    const auto figure = [](Node& place, bool there, const std::string& name) {
        if (!there)
            place.removeChildren();
        else if (place.children().empty())
            place.add(ResMgr::createArma({.armaName = name, .isRetain = true}));
    };
    setZ(isPointedAt);  // Before the next field's clouds.
    figure(m_layout.arrow, isPointedAt, "dangqianguankatexiao_jiantou");
    figure(m_layout.wave, isPointedAt, "dangqianguankatexiao_bo");
    if (!m_row.cloud_live_anim)
        return;
    // An open field that is not new falls through both branches and keeps its cloud node as it is.
    if (isClosed)
        figure(m_layout.cloud, true, cloud(m_row.cloud_live_anim, "yun1_piaodong"));
    else if (isNew)
        clearClouds();
}

// Once on this device.
void FieldButton::clearClouds()
{
    const std::string known = "big" + std::to_string(m_row.id);
    if (Settings::truth(known))
        return;
    // Noted before the clouds part, under a key such as "big1101", so further refreshes do not
    // play it again.
    Settings::set(known, true);
    m_layout.cloud.removeChildren();
    if (m_row.cloud_die_anim)
        m_layout.cloud.add(ResMgr::createArma({.armaName = cloud(m_row.cloud_die_anim, "yun1_sankai")}));
}
