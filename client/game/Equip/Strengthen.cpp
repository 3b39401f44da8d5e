// Strengthens a piece of equipment, a level or several at a press. The server has decided everything before
// the first blow of the hammer falls; whoever doesn't want to watch touches the window, or closes it.
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/Equip/Equip.h"
#include "game/Game.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/Strengthening.h"
#include "network/messages/equip.h"
#include "rules/EquipmentRules.h"
#include "rules/Steps.h"
#include "utility/Attention.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/LargeCard.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"
#include "utility/TipLabel.h"

#include "layouts/equip/equip_qianghua_result.h"
#include "layouts/equip/equip_qianghua_scene.h"
#include "layouts/equip/equip_rising_value.h"

namespace {

class StrengthenLayer final : public ShadeLayer {
public:
    StrengthenLayer(Game& game, const EquipRecord& piece)
        : m_game(game)
        , m_id(piece.id)
        , m_item(table<data_item_item>().get(piece.resId))
    {
        const RewardEntry thing{.type = ITEM_TYPE::zhuangbei, .id = piece.resId};
        showName(m_layout.nameLabel, thing);
        m_layout.picture.show(thing.type, thing.id);
        m_layout.grade.show(piece.star);
        show(piece.level);
        m_layout.onceBtn.onTap([this] { strengthen(0); });
        m_layout.autoBtn.onTap([this] { strengthen(1); });
        m_layout.backBtn.onTap([this] { close(); });
        m_layout.closeBtn.onTap([this] { close(); });
        setTouchFunc([this] { finishShow(); });
        game.get<EquipModel>().changed.connect(*this, [this] {
            if (m_isInDoubt)
                finishShow();
        });
        game.get<HelpModel>().changed.connect(*this, [this] { pointToHelp(); });
        setHearsAll(true);  // Its buttons wait for the end of the show.
        popUp(m_frame);
    }

private:
    void onEnter() override { screenReady(); }

    void show(int level)
    {
        m_level = level;
        m_price = EquipmentRules::stepSilver(m_item.id, level);
        m_layout.curLevel.setText(std::to_string(level));
        m_layout.maxLevel.setText("/" + std::to_string(EquipmentRules::levelLimit(m_game.player.m_level)));
        m_layout.nowLevel.setText("LV." + std::to_string(level));
        m_layout.nextLevel.setText("LV." + std::to_string(level + 1));
        m_layout.costLabel.setText(std::to_string(m_price));
        const bool grows = level < EquipmentRules::levelLimit(m_game.player.m_level),
                   isEnd = m_game.player.m_level >= limitOf(Limit::Player);
        for (Node* next : std::initializer_list<Node*>{&m_layout.becomes, &m_layout.nextLevel,
                 &m_layout.price, m_layout.gain[0], m_layout.gain[1], m_layout.gain[2]})
            next->setVisible(grows);
        m_layout.endLabel.setVisible(!grows);
        m_layout.endLabel.setText(common::wordsOf(isEnd ? "@LevelMax" : "@WaitsForLead"));
        pointToHelp();
        for (size_t i = 0; i < m_layout.stat.size(); i++) {
            m_layout.stat[i]->setVisible(i < m_item.arr_nature.size());
            if (i >= m_item.arr_nature.size())
                continue;
            const int nature = m_item.arr_nature[i];
            const double now = m_item.arr_value[i] + double(level) * m_item.arr_addition[i];
            m_layout.statName[i]->setText(ResMgr::getNatureName(nature) + "：");
            m_layout.statNow[i]->setText(ResMgr::getNatureValue(nature, now));
            m_layout.statNext[i]->setText(ResMgr::getNatureValue(nature, now + m_item.arr_addition[i]));
        }
    }

    void pointToHelp()
    {
        const auto& help = m_game.get<HelpModel>();
        const bool helpsHere = nextForSilver(m_game) == m_id;
        pointAt(m_layout.autoBtn, helpsHere);
        pointAt(m_layout.backBtn, help.leadsBack(helpsHere));
    }

    void strengthen(int many)
    {
        if (m_level >= EquipmentRules::levelLimit(m_game.player.m_level))
            return show_tip_label("@UpperLimit");
        if (m_price > m_game.player.m_silver)
            return show_tip_label("@SilverCoinEnough");
        m_isInDoubt = false;
        m_game.server.send(
            sendEquipQianghuaRes{m_id, many}, *this,
            [this](const Strengthened& reply) {
                m_steps = reply.steps;
                m_next = 0;
                setPace();
                showNext();
            },
            [this](const Failure& failure) {
                failure.tip();
                m_isInDoubt = true;
                finishShow();  // After a loss the piece may have grown.
            });
    }

    // --- The show: a blow of the hammer for each step, the faster the more there are ---

    void setPace()
    {
        constexpr float s_blow = 1.64f, s_all = 1.5f;  // In seconds.
        m_blows = &m_show->add<Node>();
        m_blows->setSpeed(std::max(1.f, s_blow * float(m_steps.size()) / s_all));
    }
    void showNext()
    {
        const bool more = m_next < m_steps.size();
        m_layout.autoBtn.setEnabled(!more);
        m_layout.onceBtn.setEnabled(!more);
        if (more)
            play({.armaName = "hammer", .frameTag = "effect", .frameFunc = [this] { hit(); }});
    }
    void hit()
    {
        const Vec2 rest = m_card.position();
        m_card.setPosition(rest + Vec2{size().width * 0.01f, -size().height * 0.01f});
        m_card.after(80ms, [this, rest] { m_card.setPosition(rest); });
        ResMgr::playSfx(SFX_NAME::u_qianghua);
        play({.armaName = "zhuangbeiqianghua", .finishFunc = [this] {
                  ResMgr::playSfx(SFX_NAME::u_qianghuachenggong);
                  const int levels = m_steps[m_next++].levels;
                  tellResult(levels);
                  show(m_level + levels);
                  if (m_next == m_steps.size())
                      tellGains();
                  showNext();
              }});
    }
    void play(ResMgr::Arma arma)
    {
        m_blows->add(ResMgr::createArma(std::move(arma)))
            .setPosition(m_blows->fromScreen(m_card.screenBounds().middle()));
    }
    void tellResult(int levels)
    {
        if (Node* last = m_show->find("result"))
            last->remove();
        Node& result = m_show->add<Node>();
        result.setName("result");
        result.setSize(size());
        const EquipEquipQianghuaResultLayout words(result);
        words.banner.setPicture(levels > 1 ? "equip_qianghua_baoji.png" : "equip_qianghua_success.png");
        words.gained.setPicture("equip_xl_baoji_" + std::to_string(levels) + ".png");
        result.after(1300ms, [&result] { result.remove(); });
    }
    void tellGains()  // Of all blows together.
    {
        int64_t levels = 0;
        for (const auto& step : m_steps)
            levels += step.levels;
        for (size_t i = 0; i < m_item.arr_nature.size(); i++)
            m_show->after(1300ms + Seconds(float(i)), [this, i, levels] { tellGain(i, levels); });
    }
    void tellGain(size_t i, int64_t levels)
    {
        const int nature = m_item.arr_nature[i];
        Node& place = m_show->add<Node>();
        place.setPosition(size().width / 2, size().height / 2);
        EquipEquipRisingValueLayout(place).value.setText(ResMgr::getNatureName(nature) + "+"
            + ResMgr::getNatureValue(nature, double(m_item.arr_addition[i]) * double(levels)));
        place.after(1500ms, [&place] { place.remove(); });
    }

    // Leaves what it would have come to.
    void finishShow()
    {
        m_show->remove();
        m_show = &add<Node>();
        m_steps.clear();
        m_next = 0;
        if (const EquipRecord* piece = m_game.get<EquipModel>().find(m_id))
            show(piece->level);
        showNext();
    }

    Game& m_game;
    const ObjectId m_id;
    const data_item_item& m_item;
    int m_level = 0;  // As shown.
    int64_t m_price = 0;
    bool m_isInDoubt = false;  // Whether it is what is shown.
    std::vector<Strengthened::Step> m_steps;
    size_t m_next = 0;
    Node& m_frame = addFrame({616, 544});
    EquipEquipQianghuaSceneLayout m_layout{m_frame};
    Node& m_card = m_layout.picture;
    Node* m_show = &add<Node>();  // All that plays, over the window.
    Node* m_blows = nullptr;  // In the show.
};

}

void openStrengthen(Game& game, ObjectId id, std::function<void()> closed)
{
    if (const EquipRecord* piece = game.get<EquipModel>().find(id))
        openPopup(std::make_unique<StrengthenLayer>(game, *piece), std::move(closed));
}
