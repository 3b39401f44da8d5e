// A piece of the equipment list: its level, what it gives and who wears it.
#pragma once

#include "game/OwnedScene.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"

#include "layouts/equip/equip_list_item.h"

class EquipRow final : public OwnedRow {
public:
    explicit EquipRow(Game&);
    void show(ObjectId, bool sells) override;

private:
    void showNatures(const EquipRecord&);
    void openInformation();

    Game& m_game;
    const EquipModel& m_equipment;
    const FormationModel& m_lineUp;
    ObjectId m_id = 0;
    bool m_sells = false;
    EquipEquipListItemLayout m_layout{*this};
};
