// Refining a book, after five steps and when nothing is left to refine.
#include "data/data_item_item.h"
#include "data/data_refine_refine.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/skill/skill_refine_icon.h"
#include "layouts/skill/skill_refine_scene.h"

namespace {

// Steps of refining go round the natures in turn, one nature a step, and ten rounds finish the
// book. count is the number of steps taken, from 0 to ten times the number of natures.
class SkillRefine final : public ShadeLayer {
public:
    explicit SkillRefine(int count)
        : m_layout(addFrame({616, std::min(704.f, size().height - 44)}))
    {
        constexpr int id = 5109;
        const data_item_item& book = table<data_item_item>()[id];
        // The book has to have an arr_nature2 with something in it, as its size divides count
        // below.
        const auto natures = *table<data_refine_refine>()[id].arr_nature2;
        // With four natures, 9 steps make +2 with nature 1 next; 40 steps make next 0 again, so
        // done has to be told apart.
        const int all = int(natures.size()), next = count % all;
        const bool done = count == all * 10;
        m_layout.skillImage.show(ITEM_TYPE::wuxue, id);
        m_layout.stars.show(book.quality);
        m_layout.itemNameLabel.setText(book.name);
        m_layout.itemNameLabel.setColor(ResMgr::getNameColor(book.quality));
        m_layout.refineLevel.setText("+" + std::to_string(count / all));
        for (int i = 0; i < 5; i++) {
            m_layout.line[size_t(i)]->setVisible(i < all);
            if (i >= all)
                continue;
            // Natures before next have had one step more in this round: after 9 steps over four
            // natures, three for the first and two for the others.
            const int times = count / all + (i < next);
            m_layout.name[size_t(i)]->setText(ResMgr::getNatureName(natures[size_t(i)]) + "：");
            m_layout.value[size_t(i)]->setText(times ? ResMgr::percent(times * 60, 1) : "0");
            m_layout.next[size_t(i)]->setText(i == next && !done ? "+0.6%" : "");
            m_layout.filled[size_t(i)]->setVisible(i <= next || done);
        }
        m_layout.maxLabel.setVisible(done);
        m_layout.costNode.setVisible(!done);
        m_layout.silverLabel.setText("120000");
        if (done)
            return;
        addMaterial(0, 4012, 36, 20);
        addMaterial(1, 4441, 1, 2);
    }

private:
    // Cells stand 108 apart. The number owned turns reddish when it falls short, as 1 of 2 does,
    // and greenish for 36 of 20.
    void addMaterial(int place, int id, int have, int need)
    {
        Node& cell = m_layout.listView.add<Node>();
        cell.setPosition(float(place) * 108, 0);
        const SkillSkillRefineIconLayout layout(cell);
        layout.icon.refreshIcon({.type = ITEM_TYPE::daoju, .id = id});
        layout.haveLabel.setText(std::to_string(have));
        layout.needLabel.setText("/" + std::to_string(need));
        layout.haveLabel.setColor(Color::hex(have < need ? 0xff8a6a : 0xc9ffb0));
    }

    SkillSkillRefineSceneLayout m_layout;
};

void open(int count)
{
    auto scene
        = std::make_unique<BaseScene>(SampleGame::get(), BaseLayer::Params{.bgImage = "bg/formation_bg.jpg"});
    scene->content();
    scene->add(std::make_unique<SkillRefine>(count), 10);
    Stage::get().replace(std::move(scene));
}

const Sample refine("look: skill_refine_scene", [](Scene&) { open(9); });
const Sample done("look: skill_refine_scene done", [](Scene&) { open(40); });

}
