#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/Effects.h"
#include "utility/LargeCard.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"

#include "layouts/equip/equip_qianghua_result.h"
#include "layouts/equip/equip_qianghua_scene.h"
#include "layouts/equip/equip_rising_value.h"

namespace {

struct Window final : ShadeLayer {
    Window(int piece, int level)
    {
        const auto& item = table<data_item_item>()[piece];
        showName(m_layout.nameLabel, {.type = ITEM_TYPE::zhuangbei, .id = item.id});
        m_layout.picture.show(ITEM_TYPE::zhuangbei, item.id);
        m_layout.grade.show(item.quality);
        m_layout.curLevel.setText(std::to_string(level));
        m_layout.maxLevel.setText("/84");
        m_layout.nowLevel.setText("LV." + std::to_string(level));
        m_layout.nextLevel.setText("LV." + std::to_string(level + 1));
        for (size_t i = 0; i < m_layout.stat.size(); i++) {
            m_layout.stat[i]->setVisible(i < item.arr_nature.size());
            if (i >= item.arr_nature.size())
                continue;
            const int now = item.arr_value[i] + level * item.arr_addition[i];
            m_layout.statName[i]->setText(ResMgr::getNatureName(item.arr_nature[i]) + "：");
            m_layout.statNow[i]->setText(std::to_string(now));
            m_layout.statNext[i]->setText(std::to_string(now + item.arr_addition[i]));
        }
        m_layout.costLabel.setText("3480");
    }
    void strike()
    {
        m_layout.autoBtn.disable();
        m_layout.onceBtn.disable();
        Node& card = m_layout.picture;
        auto& hammer = card.add(ResMgr::createArma(
            {.armaName = "hammer", .frameTag = "effect", .frameFunc = [&card] {
                 auto& light = card.add(ResMgr::createArma({.armaName = "zhuangbeiqianghua"}));
                 light.setPosition(card.size().width / 2, card.size().height / 2);
             }}));
        hammer.setPosition(card.size().width / 2, card.size().height / 2);
    }
    void showResult()
    {
        Node& result = add<Node>();
        result.setSize(size());
        EquipEquipQianghuaResultLayout words(result);
        words.banner.setPicture("equip_qianghua_baoji.png");
        words.gained.setPicture("equip_xl_baoji_2.png");
    }
    void showGain()
    {
        Node& place = add<Node>();
        place.setPosition(size().width / 2, size().height / 2);
        EquipEquipRisingValueLayout(place).value.setText("生命+40");
    }
    Node& m_frame = addFrame({616, 544});
    EquipEquipQianghuaSceneLayout m_layout{m_frame};
};

Window& open(int piece, int level)
{
    Sample::all().at("look: equipment")(*Stage::get().scene());
    auto window = std::make_unique<Window>(piece, level);
    Window& opened = *window;
    openPopup(std::move(window));
    return opened;
}

const Sample plain("look: strengthen", [](Scene&) { open(1301, 42); });
const Sample blow("look: strengthen, hammer", [](Scene&) { open(1303, 36).strike(); });
const Sample result("look: strengthen, result", [](Scene&) { open(1301, 42).showResult(); });
const Sample gain("look: strengthen, gain", [](Scene&) { open(1301, 42).showGain(); });

}
