/*
 * Draws one place for a worn thing or a pet's skill. The constructor fits the layout to the height
 * it is given; after that show() sets every part from a Worn, and showSkill() builds on show() by
 * starting from a closed place and then changing what a skill needs.
 */
#include "game/form/WornPlace.h"

#include "data/Texts.h"
#include "data/data_petskill_petskill.h"
#include "utility/Things.h"
#include "utility/TouchListener.h"

WornPlace::WornPlace(float height, std::function<void()> tapped)
{
    const bool named = height > 84;
    // The box is 94 high at full scale and the name takes 28. A height of 122 gives scale 1, a
    // height of 84 has no name and gives 84 / 94, about 0.89; more room never enlarges it.
    const float name = named ? 28 : 0, scale = std::min(1.f, (height - name) / 94);
    m_layout.box.setScale(scale);
    // These sit inside the scaled box, so the inverse scale brings them back to their full size.
    for (Node* part : std::initializer_list<Node*>{&m_layout.levelPlate, &m_layout.refineNode, &m_layout.dot})
        part->setScale(1 / scale);
    m_layout.nameLabel.setVisible(named);
    const float width = size().width, high = 94 * scale + name;
    setSize(width, high);
    m_layout.place.setSize(width, high);
    m_layout.place.setAnchor(0.5f, 0.5f);  // It shrinks under the finger.
    m_layout.place.setPosition(width / 2, high / 2);
    m_layout.box.setPosition(width / 2, high);
    addPressListener(m_layout.place, std::move(tapped));  // Its name belongs to it.
}

void WornPlace::show(const Worn& worn)
{
    const bool filled = worn.state == Worn::Filled;
    m_layout.icon.setVisible(filled);
    m_layout.addSign.setVisible(worn.state == Worn::Free);
    m_layout.lockSign.setVisible(worn.state == Worn::Closed);
    m_layout.levelPlate.setVisible(filled && worn.level > 0);
    m_layout.levelLabel.setText(std::to_string(worn.level));
    m_layout.refineNode.setVisible(worn.refined > 0);
    m_layout.refineLabel.setText(std::to_string(worn.refined));
    m_layout.dot.setVisible(worn.dot);
    m_layout.nameLabel.setText(common::wordsOf(worn.name));
    // Drops the colour that an earlier thing may have left on the label; only a filled place sets
    // its own below.
    m_layout.nameLabel.setColor({});
    if (!filled)
        return;
    // showSkill() may have dimmed the icon before.
    m_layout.icon.setTint({});
    m_layout.icon.refreshIcon(
        Icon::Look{.type = worn.type, .id = worn.id, .hasCorner = true, .shines = worn.shines});
    m_layout.nameLabel.setText(ResMgr::getItemNameByType(worn.type, worn.id));
    m_layout.nameLabel.setColor(ResMgr::getItemNameColorByType(worn.type, worn.id, ResMgr::Ground::Dark));
}

void WornPlace::showSkill(int skill, std::string_view closedUntil)
{
    // Clears level, refinement and dot, and hides the icon. With skill 0 it stays at that, lock
    // included.
    show({.state = Worn::Closed});
    if (!skill)
        return;
    // An empty closedUntil means that the skill is open: no lock, full colour and its own name.
    // Otherwise the text takes the name's place over a dimmed icon.
    m_layout.lockSign.setVisible(!closedUntil.empty());
    m_layout.icon.show();
    m_layout.icon.showSkill(skill);
    m_layout.icon.setTint(closedUntil.empty() ? Color() : Color{120, 110, 104});
    m_layout.nameLabel.setText(
        closedUntil.empty() ? table<data_petskill_petskill>().get(skill).name : closedUntil);
}
