/*
 * Fills the layout's labels with both names and powers; a static LayoutWidget ties the class to
 * its layout name.
 */
#include "utility/Versus.h"

static const LayoutWidget<Versus> widget("Versus");

void Versus::show(const Fighter& left, const Fighter& right)
{
    m_layout.player_name_left.setText(left.name);
    m_layout.battle_value_left.setText(std::to_string(left.power));
    m_layout.player_name_right.setText(right.name);
    m_layout.battle_value_right.setText(std::to_string(right.power));
}
