// The windows about a martial-art book: what it is, feeding it, refining it.
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_jiban_jiban.h"
#include "data/data_refine_refine.h"
#include "engine/Row.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/skill/skill_detail.h"
#include "layouts/skill/skill_info.h"
#include "layouts/skill/skill_jiban.h"
#include "layouts/skill/skill_jiban_bg.h"

namespace {

// Puts the window into a new scene and makes that the running one. The window belongs to the scene
// afterwards, so whatever the caller still wants to change in it must be done before.
void open(std::unique_ptr<ShadeLayer> window)
{
    auto scene
        = std::make_unique<BaseScene>(SampleGame::get(), BaseLayer::Params{.bgImage = "bg/formation_bg.jpg"});
    scene->content();
    scene->add(std::move(window), 10);
    Stage::get().replace(std::move(scene));
}

// The constructor fills the whole window for one book from the tables. The figures of the base and
// refined natures are fixed texts, whatever level and refined say.
class SkillInfo final : public ShadeLayer {
public:
    // The frame is 900 high, or 60 less than the layer where that is smaller: a layer of 900 gives
    // 840.
    SkillInfo(int id, int level, int refined, bool worn)
        : m_layout(addFrame({616, std::min(900.f, size().height - 60)}))
    {
        const data_item_item& book = table<data_item_item>()[id];
        const data_refine_refine& refine = table<data_refine_refine>()[id];
        for (Node* button : std::initializer_list<Node*>{&m_layout.takeOffBtn, &m_layout.changeBtn})
            button->setVisible(worn);
        m_layout.refineBtn.setVisible(refine.Refine > 0);
        m_content.skillImage.show(ITEM_TYPE::wuxue, id);
        m_content.itemNameLabel.setText(book.name);
        m_content.itemNameLabel.setColor(ResMgr::getNameColor(book.quality));
        m_content.refineLevel.setText(refined ? "+" + std::to_string(refined) : "");
        m_content.stars.show(book.quality);
        m_content.curLvLabel.setText(std::to_string(level));
        for (size_t i = 1; i < 4; i++)
            m_content.base[i]->hide();
        m_content.baseName[0]->setText("生命：");
        m_content.baseValue[0]->setText("+12.50%");
        m_content.descLabel.setText(book.describe);
        // Four lines at most: a book with fewer stages hides the rest, and a fifth stage would not
        // show. A stage counts as open from the very level it needs, so level 24 opens one that
        // asks for 24.
        for (size_t i = 0; i < 4; i++) {
            Label& line = *m_content.unlock[i];
            line.setVisible(i < refine.arr_nature1.size());
            if (i >= refine.arr_nature1.size())
                continue;
            const bool open = level >= refine.arr_level[i];
            line.setText(ResMgr::getNatureName(refine.arr_nature1[i]) + "：+"
                + ResMgr::getNatureValue(refine.arr_nature1[i], refine.arr_value1[i])
                + (open ? ""
                        : "(" + std::to_string(refine.arr_level[i]) + common::getLanguageString("@jiesuo")));
            if (open)
                line.setColor({147, 5, 0});
        }
        m_content.refineNode.setVisible(refine.Refine > 0);
        for (size_t i = 0; i < 5; i++) {
            // A book may have no arr_nature2 at all, so that is tested before its size.
            const bool has = refine.arr_nature2 && i < refine.arr_nature2->size();
            m_content.refine[i]->setVisible(has);
            m_content.refineName[i]->setText(
                has ? ResMgr::getNatureName((*refine.arr_nature2)[i]) + "：" : "");
            // The figures agree with nine steps over four natures at 0.6% each: the first has had
            // three, 1.8%, the others two, 1.2%.
            m_content.refineValue[i]->setText(has ? i == 0 ? "+1.8%" : "+1.2%" : "");
        }
        addFates(refine);
        Scroll& view = m_content.scrollView;
        // Measured once the texts and fates are in. The content is never lower than the view, and
        // the texts hang from its upper edge, so a short book still starts at the top. The fade
        // shows only when there is something to scroll to.
        const float height = m_content.texts.size().height + 24;
        view.setContentSize({view.size().width, std::max(view.size().height, height)});
        m_content.texts.setPosition(0, view.contentSize().height);
        view.toTop();
        m_content.fade.setVisible(height > view.size().height);
    }

    // Called after the constructor, whose choice about refineBtn it overrules.
    void onlyToSee()
    {
        m_layout.refineBtn.hide();
        m_layout.qiangHuaBtn.hide();
        m_layout.confirmBtn.show();
    }

private:
    void addFates(const data_refine_refine& refine)
    {
        const size_t count = refine.arr_jiban.size();
        constexpr float row = 104;
        m_content.jibanNode.setVisible(count > 0);
        m_content.jibanView.setSize(528, row * float(count));
        const SkillSkillJibanBgLayout ground(m_content.jibanView);
        for (size_t i = 0; i < count; i++) {
            Node& place = m_content.jibanView.add<Node>();
            // The y axis points up, so the first fate takes the highest place: three rows stand at
            // 208, 104 and 0.
            place.setPosition(0, row * float(count - i - 1));
            const SkillSkillJibanLayout layout(place);
            const auto& fate = table<data_jiban_jiban>()[refine.arr_jiban[i]];
            // arr_card runs beside arr_jiban: the same index gives the fate's hero, so both need
            // the same length.
            const int card = refine.arr_card[i];
            layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = card});
            layout.jibanName.setText(fate.name);
            layout.heroName.setText(ResMgr::getCardData(card).name);
            layout.heroName.setColor(ResMgr::getHeroNameColor(card));
            layout.descLabel.setText(fate.describe + "，" + ResMgr::getNatureName(fate.nature1) + "+"
                + ResMgr::getNatureValue(fate.nature1, fate.value1));
        }
    }

    SkillSkillInfoLayout m_layout;
    // Built on m_layout.content, so it must stay declared after m_layout.
    SkillSkillDetailLayout m_content{m_layout.content};
};

const Sample info("look: skill_info", [](Scene&) { open(std::make_unique<SkillInfo>(5109, 24, 2, true)); });
const Sample poor(
    "look: skill_info plain", [](Scene&) { open(std::make_unique<SkillInfo>(5004, 0, 0, false)); });
const Sample seen("look: skill_info, only to see", [](Scene&) {
    auto window = std::make_unique<SkillInfo>(5017, 0, 0, false);
    window->onlyToSee();
    open(std::move(window));
});

}
