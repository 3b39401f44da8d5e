// A hero reaches his next class: the decision, and the show.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/hero/hero_jinjie.h"
#include "layouts/hero/hero_jinjie_cell.h"
#include "layouts/hero/hero_jinjie_end.h"

namespace {

constexpr int hero = 103;
// The level comes first, then four base values. The level is the same in both lists, so JinJieEnd
// shows no arrow beside it.
const std::array<const char*, 5> was{"42", "12480", "3210", "1840", "1560"};
const std::array<const char*, 5> is{"42", "13280", "4010", "2640", "2360"};

// Fills the layout of the real window with fixed values, with no server or hero record behind
// them. The flag picks between a hero on his way from class 4 to 5 and one at the last class, 9.
struct JinJie : ShadeLayer {
    explicit JinJie(bool highest)
    {
        const data_card_card& card = ResMgr::getCardData(hero);
        for (size_t i = 0; i < 2; i++) {
            // For the highest class the second pass gives 10. The picture is held at 9, and the
            // parts for the next class are hidden further down.
            const int cls = (highest ? 9 : 4) + int(i);
            layout.image[i]->show(ITEM_TYPE::xiake, hero, std::min(cls, 9));
            layout.star[i]->show(5);
            layout.jobIcon[i]->setPicture(ResMgr::getJobImage(card.job));
            layout.heroName[i]->setText(card.name);
            layout.heroName[i]->setColor(ResMgr::getNameColor(5));
            layout.clsLabel[i]->setText("+" + std::to_string(cls));
        }
        for (size_t i = 0; i < 4; i++) {
            // Skips the level, so the first value shown is 12480 and beside it 13280.
            layout.base[i]->setText(was[i + 1]);
            layout.next[i]->setText(is[i + 1]);
        }
        layout.costLabel.setText(highest ? "0" : "320000");
        layout.highest.setVisible(highest);
        // Hides the same parts as HeroJinJie::show() and leaves before the costs, so the list
        // stays empty.
        if (highest) {
            for (Node* part : std::initializer_list<Node*>{&layout.after, &layout.arrow, &layout.arrows,
                     &layout.newValues, &layout.jinjieBtn, &layout.costNode})
                part->hide();
            return;
        }
        // One cost with some to spare, one that falls short and one met exactly, so both colours
        // appear.
        const struct {
            ITEM_TYPE type;
            int id, held, needed;
        } costs[]{{ITEM_TYPE::daoju, 4012, 1860, 1600}, {ITEM_TYPE::daoju, 4441, 1, 2},
            {ITEM_TYPE::xiake, 103, 1, 1}};
        float x = 0;
        for (const auto& cost : costs) {
            auto& place = layout.listView.add<Node>();
            place.setPosition(x, 2);
            // The cells are placed by hand, 107 apart: at 0, 107 and 214.
            x += 107;
            HeroHeroJinjieCellLayout cell(place);
            cell.icon.refreshIcon({.type = cost.type, .id = cost.id});
            cell.curNum.setText(std::to_string(cost.held));
            // Only fewer than needed counts as lacking, so 1 of 1 takes the second colour.
            cell.curNum.setColor(Color::hex(cost.held < cost.needed ? 0xff8a6a : 0xc9ffb0));
            cell.needNum.setText("/" + std::to_string(cost.needed));
        }
    }
    HeroHeroJinjieLayout layout{addFrame({616, 790})};
};

// The closing show with the talents set by hand. Their two colours are those HeroJinJieEnd gives
// to the first and the fourth kind.
struct JinJieEnd : ShadeLayer {
    JinJieEnd()
        : ShadeLayer(Color::hex(0x000000, 200))
    {
        layout.image.show(ITEM_TYPE::xiake, hero, 5);
        layout.star.show(5);
        TextStyle talent = textStyle("onpicture");
        talent.size = 28;
        talent.color = Color::hex(0xff9a7a);
        layout.talentNames.add<Label>("抢先一步", talent);
        talent.color = Color::hex(0xffc36a);
        layout.talentNames.add<Label>("没人换班", talent);
        layout.pointLabel.setText(common::getLanguageString("@SuperSkillPointGet", 4));
        for (size_t i = 0; i < 5; i++) {
            layout.before[i]->setText(was[i]);
            layout.after[i]->setText(is[i]);
            // Row 0 is the level, which did not rise.
            layout.up[i]->setVisible(i > 0);
        }
    }
    HeroHeroJinjieEndLayout layout{addFrame(Stage::get().size())};
};

// The hero list is opened first so that the window has its usual screen behind it. It is looked up
// by name when the sample runs, not when it is registered, so the order in which the files set up
// their samples does not matter.
const Sample advance("look: HeroJinJie", [](Scene& scene) {
    Sample::all().at("look: HeroList")(scene);
    openPopup(std::make_unique<JinJie>(false));
});
const Sample highest("look: HeroJinJie highest", [](Scene& scene) {
    Sample::all().at("look: HeroList")(scene);
    openPopup(std::make_unique<JinJie>(true));
});
const Sample end("look: HeroJinJieEnd", [](Scene& scene) {
    Sample::all().at("look: HeroList")(scene);
    openPopup(std::make_unique<JinJieEnd>());
});

}
