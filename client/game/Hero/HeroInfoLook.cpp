// The window about one hero, as the hero list opens it.
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_jiban_jiban.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "engine/Row.h"
#include "engine/Sample.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/hero/hero_info.h"
#include "layouts/hero/hero_info_detail.h"
#include "layouts/hero/hero_jiban_item.h"
#include "layouts/hero/hero_shentong_info.h"
#include "layouts/hero/hero_shentong_item.h"
#include "layouts/hero/hero_skill_item.h"
#include "layouts/public/info_heading.h"

namespace {

constexpr float width = 556;

// Makes a layout a node of its own, so that it can stand as a row among others. fit() takes the
// size of the first child, so call it after the texts are set; before that the rows would overlap
// or leave gaps.
template <class View> struct Part : Node {
    View view{*this};
    void fit() { setSize(children().front()->size()); }  // Its texts have made it larger.
};

// One talent row, either open with its price or grey with the class it needs. It reckons its own
// height from its text.
struct Talent : Node {
    Talent(int tree, int level, int cls)
    {
        const auto& row = table<data_shentong_shentong>()[tree];
        // Level 3 reads entry 2. Level 0 has no talent yet and shows the first one, which also
        // keeps the index from going below zero.
        const auto& talent = table<data_talent_talent>()[row.arr_talent[size_t(level ? level - 1 : 0)]];
        // This label only measures: the node must have its height before the layout is built in
        // it. Its wrap width must be the same as that of descLabel below, or the height will not
        // suit the text. The 58 is for what stands around it.
        Label text(talent.type, textStyle("body"));
        text.setWrapWidth(width - 110);
        setSize(width, text.size().height + 58);
        HeroHeroShentongInfoLayout view(*this);
        // The class needed for the next step, so the level must be below the number of conditions.
        const int needed = row.arr_cond[size_t(level)];
        const bool locked = needed > cls;
        const Color grey = Color::hex(0x777777);
        view.nameItemName.setText(
            talent.name + "(" + std::to_string(level) + "/" + std::to_string(row.arr_cond.size()) + ")");
        view.descLabel.setWrapWidth(width - 110);
        view.descLabel.setText(talent.type);
        view.cost.show();
        view.upBtn.show();
        view.upBtn.setEnabled(!locked);
        if (locked) {
            view.nameItemName.setColor(grey);
            view.descLabel.setColor(grey);
            view.costHead.setText(common::getLanguageString("@UpgradeToUnlock", needed));
            view.costHead.setColor(grey);
            view.costTail.hide();
        } else {
            // The price stands at level - 1, so an open talent needs at least level 1. The one at
            // level 0 is given class 0 below, to be shown locked.
            view.costNum.setText(std::to_string(row.arr_point[size_t(level - 1)]));
        }
    }
};

// The window filled with fixed figures and texts from the tables, so that its look can be judged
// without a server. The frame and layouts at the end of the class are built before the
// constructor's body uses them.
struct HeroInfo : ShadeLayer {
    HeroInfo(int id, int cls)
    {
        const data_card_card& card = ResMgr::getCardData(id);
        // The star depends on the class, so the card must have an entry for the class given.
        const int star = card.star[size_t(cls)];
        detail.picture.show(ITEM_TYPE::xiake, id, cls);
        detail.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        detail.heroName.setText(card.name);
        detail.heroName.setColor(ResMgr::getNameColor(star));
        detail.clsLabel.setText("+" + std::to_string(cls));
        detail.star.show(star);
        detail.lvLabel.setText("42");
        detail.lvLimit.setText("/80");
        const char* const base[]{"12480", "3210", "1840", "1560"};
        for (size_t i = 0; i < 4; i++)
            detail.base[i]->setText(base[i]);
        for (size_t i = 0; i < 3; i++) {
            detail.leadName[i]->setText(ResMgr::getNatureName(11 + int(i)));
            detail.lead[i]->setText(std::to_string(card.lead[i]));
        }
        fill(card, cls);
    }
    // Here the button for another hero takes over and the lock goes, as the two are not offered
    // together.
    void showInForm()  // As the line-up opens it.
    {
        layout.changeBtn.show();
        detail.lock_node.hide();
        // Only a name that is too wide is cut back; a shorter one keeps its own size.
        if (detail.heroName.size().width > 260)  // The player's own name may have twelve letters.
            detail.heroName.setSize(260, detail.heroName.size().height);
    }

private:
    void fill(const data_card_card& card, int cls)
    {
        // The column is put together outside the window, because the scrolled height is known only
        // when all rows are in it.
        auto all = std::make_unique<Row>(true, 8.f, Row::Align::Start);
        all->add<Part<HeroHeroShentongItemLayout>>().view.stPointLabel.setText("3");
        // Three levels for three talents, so the card must have as many. The last one is given
        // class 0 instead of the hero's, which brings out the locked look.
        const int levels[]{3, 2, 0};
        for (size_t i = 0; i < 3; i++)
            all->add<Talent>(card.talent[i], levels[i], i == 2 ? 0 : cls);
        head(*all, "@Skills");
        skill(*all, card.skill[0], "heroinfo_skill_1.png");
        skill(*all, card.angerSkill[0], "heroinfo_skill_2.png");
        head(*all, "@Fates");
        for (const int id : card.fate1) {
            const auto& fate = table<data_jiban_jiban>()[id];
            auto& part = all->add<Part<HeroHeroJibanItemLayout>>();
            auto& view = part.view;
            view.nameLabel.setText(fate.name);
            view.descLabel.setText(fate.describe);
            // The first fate keeps its colour and the others turn grey, so both states are seen
            // side by side.
            if (id != card.fate1[0])
                for (Label* label : {&view.nameLabel, &view.descLabel})
                    label->setColor(Color::hex(0x777777));
            part.fit();
        }
        head(*all, "@Abstract");
        all->add<Label>(card.describe, textStyle("body")).setWrapWidth(width);
        Scroll& scroll = detail.scrollView;
        // Height and position must be set before the column is handed over: after the move below,
        // all is empty. The column hangs from the top of the content, with the spare 24 under it.
        scroll.setContentSize({width, all->size().height + 24});
        all->setAnchor(0, 1);
        all->setPosition(0, scroll.contentSize().height);
        scroll.content().add(std::move(all));
        scroll.toTop();
    }
    // The thin empty node adds to the gap above the heading, so sections stand further apart than
    // the rows within them.
    static void head(Node& all, const char* text)
    {
        all.add<Node>().setSize(width, 2);
        auto& part = all.add<Part<PublicInfoHeadingLayout>>();
        part.view.titleLabel.setText(common::wordsOf(text));
        part.fit();
    }
    static void skill(Node& all, int id, const char* badge)
    {
        const auto& skill = table<data_battleskill_battleskill>()[id];
        auto& part = all.add<Part<HeroHeroSkillItemLayout>>();
        part.view.badge.setPicture(badge);
        part.view.nameLabel.setText(skill.name);
        part.view.descLabel.setText(skill.desc);
        part.fit();
    }

    // Each of these is built inside the one before it, so their order must stay.
    Node& frame = addFrame({Stage::get().size().width, Stage::get().size().height - 30});
    HeroHeroInfoLayout layout{frame};
    HeroHeroInfoDetailLayout detail{layout.detail};
};

// Opened over the hero list, which must be registered as a sample under this name. Class 6 shows
// the name with a "+6".
const Sample info("look: HeroInfo", [](Scene& scene) {
    Sample::all().at("look: HeroList")(scene);
    openPopup(std::make_unique<HeroInfo>(103, 6));
});
const Sample inForm("look: HeroInfo in form", [](Scene& scene) {
    Sample::all().at("look: HeroList")(scene);
    auto window = std::make_unique<HeroInfo>(102, 2);
    // Changed while the pointer is still held here; openPopup() takes the window over.
    window->showInForm();
    openPopup(std::move(window));
});

}
