/*
 * Fills one row of the equipment list and answers its taps. The list gives the row an id through
 * show(), which reads the record, the item table and the line-up and writes everything anew. The
 * id and the selling state are kept, since the taps come later and go by them. Strengthening and
 * baptizing pass their opening check before their window opens.
 */
#include "game/Equip/EquipRow.h"

#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/Equip/Equip.h"
#include "game/OpenCheck.h"
#include "game/owned/Strengthening.h"
#include "game/popups/ItemInformation.h"
#include "rules/QuenchRules.h"
#include "utility/Attention.h"
#include "utility/Things.h"
#include "utility/TouchListener.h"

EquipRow::EquipRow(Game& game)
    : m_game(game)
    , m_equipment(game.get<EquipModel>())
    , m_lineUp(game.get<FormationModel>())
{
    // The handlers are set once and read m_id when tapped, so after another show() they act on the
    // piece shown now.
    addPressListener(m_layout.headIcon, [this] { openInformation(); });
    m_layout.qianghuaBtn.onTap([this] {
        OpenCheck::runFuncByOpenCheck(
            OPENCHECK_TYPE::ZhuangBei_QiangHua, m_game.player, [this] { openStrengthen(m_game, m_id); });
    });
    m_layout.xilianBtn.onTap([this] {
        OpenCheck::runFuncByOpenCheck(
            OPENCHECK_TYPE::XiLian, m_game.player, [this] { openBaptize(m_game, m_id); });
    });
}

void EquipRow::show(ObjectId id, bool sells)
{
    constexpr std::array places{
        "equip_helment_tab.png", "equip_weapon_tab.png", "equip_ear_tab.png", "equip_armour_tab.png"};
    m_id = id;
    m_sells = sells;
    const EquipRecord& piece = m_equipment.get(id);
    const auto& item = table<data_item_item>().get(piece.resId);
    const RewardEntry thing{.type = ITEM_TYPE::zhuangbei, .id = piece.resId};
    m_layout.headIcon.refreshIcon(thing);
    m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(piece.star) + ".png");
    // Grade 0 leaves the label empty instead of showing a 0.
    m_layout.gradeLabel.setText(item.equip_level ? std::to_string(item.equip_level) : "");
    // A missing place counts as 1, and others are held between 1 and 4 before 1 is taken off for
    // the index: 2 gives the weapon, 7 would give the armour.
    m_layout.tabIcon.setPicture(places[size_t(std::clamp(item.pos.value_or(1), 1, 4)) - 1]);
    showName(m_layout.nameLabel, thing);
    m_layout.levelLabel.setText("LV." + std::to_string(piece.level));
    showNatures(piece);
    m_layout.equipAt.setText(
        piece.pos ? common::getLanguageString("@EquipAt", m_game.player.getHeroName(piece.cid)) : "");
    m_layout.useNode.setVisible(!sells);
    m_layout.silverDot.setVisible(waitsForSilver(m_game, piece));
    // Called with false as well, so that a row shown again for another piece is told it is not the
    // one meant.
    pointAt(m_layout.qianghuaBtn, nextForSilver(m_game) == id);
    m_layout.xilianBtn.setVisible(item.polish != 0);
}

// With what its place has been quenched to, as its wearer has it.
void EquipRow::showNatures(const EquipRecord& piece)
{
    const auto base = QuenchRules::quenched(
        piece.base, piece.subpos, m_lineUp.lineUp().quenchClass(piece.pos, piece.subpos));
    std::vector<std::string> lines;
    // Natures of value 0 are passed over, so the remaining lines move up without gaps.
    for (size_t i = 0; i < base.size(); i++)
        if (base[i])
            lines.push_back(ResMgr::getNatureName(EQUIP_BASE_PROP_MAPPPING[i]) + "+"
                + ResMgr::getNatureValue(EQUIP_BASE_PROP_MAPPPING[i], double(base[i])));
    // Brought to exactly the number of labels: missing lines become empty and wipe what the row
    // showed before, surplus ones are cut. The loop below can then index both alike.
    lines.resize(m_layout.nature.size());
    for (size_t i = 0; i < lines.size(); i++)
        m_layout.nature[i]->setText(lines[i]);
}

void EquipRow::openInformation()
{
    // In a sale a tap tells of the kind alone, without the actions of the owner's window. The
    // piece must still be owned then, as the record is read straight away.
    if (m_sells)
        ItemInformation::open(m_game, {.type = ITEM_TYPE::zhuangbei, .id = m_equipment.find(m_id)->resId});
    else
        openEquipInfo(m_game, {.id = m_id});
}
