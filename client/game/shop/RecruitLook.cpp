// The shop's page of recruitment, and what opens from it, filled as a player sees them.
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_jiuguan_jiuguan.h"
#include "engine/Sample.h"
#include "game/shop/ShopLook.h"
#include "utility/Effects.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/shop/shop_hero_show.h"
#include "layouts/shop/shop_show_item.h"
#include "layouts/shop/shop_zhaojiang.h"
#include "layouts/shop/zhaojiang_card.h"
#include "layouts/shop/zhaojiang_normal.h"
#include "layouts/shop/zhaojiang_ten.h"

namespace {

using common::getLanguageString;

// Fills the page with fixed figures: one draw still counting down, the other free with its dot.
// The popup is optional and opens after the scene is replaced, so that it belongs to the new scene
// and not to the one leaving.
void recruiting(std::unique_ptr<ShadeLayer> popup = {})
{
    auto scene = std::make_unique<ShopLook>(0);
    ShopShopLayout& layout = scene->layout;
    layout.zhaomulingNumLabel.setText("12");
    layout.bCardDelayTimeLabel.setText("23:41:10");
    layout.aCard_node.hide();
    layout.aCard_FreeLbl.show();
    layout.aCard_dot.show();
    layout.tag_first_5.show();
    layout.guaranteeLabel.setText(getLanguageString("@RecruitSure", 6));
    Stage::get().replace(std::move(scene));
    if (popup)
        openPopup(std::move(popup));
}

// Takes 1 to 5 stars, and the index is one less: 3 stars read lights[2], which is {0, 146, 238}. A
// star of 0 or 6 would read outside the array.
Color lightOf(int star)
{
    static constexpr Color lights[]{
        {141, 141, 141}, {0, 228, 48}, {0, 146, 238}, {192, 0, 255}, {224, 169, 0}};
    return lights[star - 1];
}

// --- One draw ---

struct Single : ShopPopupLook<ShopZhaojiangNormalLayout> {
    // Fills what the results of a single draw have in common from the card's own data. The samples
    // below add only what differs, such as the cost or the points.
    Single(int id, int gold)
        : ShopPopupLook(Stage::get().size())
    {
        std::unique_ptr<Image> ground = std::make_unique<Image>("ui/jpg_bg/zhaojiang_bg.jpg");
        ground->cover(size());
        // Put in at -1 to lie behind the layout's own nodes, and made to cover the whole popup.
        add(std::move(ground), -1);
        const data_card_card& card = ResMgr::getCardData(id);
        const int star = card.star[0];
        layout.moneyLabel.setText(std::to_string(gold));
        layout.picture.show(ITEM_TYPE::xiake, id);
        layout.light.setTint(lightOf(star));
        layout.effect_tag.add(ResMgr::createArma({.armaName = "xiakejinjie_xunhuan"}));
        layout.nameLbl.setText(card.name);
        layout.nameLbl.setColor(ResMgr::getNameColor(star, ResMgr::Ground::Dark));
        // Stars fill from the left: with 4, the indices 0 to 3 are shown and the last is hidden.
        for (int i = 0; i < 5; i++)
            layout.star[size_t(i)]->setVisible(i < star);
        // The ordinary skill comes first and the anger skill second, the order in which skillName
        // and skillText are filled.
        const int skills[]{card.skill[0], card.angerSkill[0]};
        for (size_t i = 0; i < 2; i++) {
            const auto& skill = table<data_battleskill_battleskill>()[skills[i]];
            layout.skillName[i]->setText(skill.name);
            layout.skillText[i]->setText(skill.desc);
        }
        // Sharing is offered from 4 stars up.
        layout.shareBtn.setVisible(star >= 4);
    }
};

const Sample single("look: recruit result", [](Scene&) {
    auto shown = std::make_unique<Single>(155, 12580);
    auto& layout = shown->layout;
    layout.leftTime_desc.setText(getLanguageString("@RecruitGet", 5));
    layout.coinNumLbl01.setText("280");
    layout.cardBack.show();
    // The back stays up until flipCard calls back; then it is hidden and "land" plays. The
    // callback keeps a reference to the layout, which stays good when shown is moved, as only the
    // pointer changes hands and the Single stays where it is.
    ResMgr::flipCard(layout.icon_tag, [&layout] {
        layout.cardBack.hide();
        layout.play("land");
    });
    recruiting(std::move(shown));
});

// The same popup paid for with a token: the coins make way for the token's node. Its 11 is one
// less than the 12 on the page behind, as after a draw.
const Sample token("look: recruit result, token", [](Scene&) {
    auto shown = std::make_unique<Single>(639, 12860);
    auto& layout = shown->layout;
    layout.leftTime_desc.hide();
    layout.coin_tag.hide();
    layout.zhaomuling_tag.show();
    layout.zhaomulingNumLabel.setText("11");
    recruiting(std::move(shown));
});

const Sample limited("look: recruit result, limited", [](Scene&) {
    auto shown = std::make_unique<Single>(457, 12860);
    auto& layout = shown->layout;
    // Adds the node with the three scores, which the other results leave alone. The text about the
    // next sure hero is the one without a number.
    layout.limit_hero_node.show();
    layout.score1.setText("10");
    layout.score2.setText("12450");
    layout.score3.setText(getLanguageString("@Over1000Persons"));
    layout.leftTime_desc.setText(getLanguageString("@zhaomubd"));
    layout.coinNumLbl01.setText("280");
    recruiting(std::move(shown));
});

// --- Ten draws ---

const Sample ten("look: recruit ten", [](Scene&) {
    auto shown = std::make_unique<ShopPopupLook<ShopZhaojiangTenLayout>>(Stage::get().size());
    auto& layout = shown->layout;
    std::unique_ptr<Image> ground = std::make_unique<Image>("ui/jpg_bg/zhaojiang_bg.jpg");
    ground->cover(shown->size());
    shown->add(std::move(ground), -1);
    layout.moneyLabel.setText("10180");
    layout.RecruitGet.setText(getLanguageString("@RecruitGet", 10));
    // One id for each of the layout's ten places, in that order. The loop below counts to 10 by
    // itself, so the two have to change together.
    const int heroes[]{457, 408, 155, 505, 451, 217, 402, 510, 403, 462};
    for (size_t i = 0; i < 10; i++) {
        ShopZhaojiangCardLayout card(*layout.hero[i]);
        const data_card_card& hero = ResMgr::getCardData(heroes[i]);
        card.picture.show(ITEM_TYPE::xiake, hero.id);
        card.name.setText(hero.name);
        card.name.setColor(ResMgr::getNameColor(hero.star[0], ResMgr::Ground::Dark));
        card.star.show(hero.star[0]);
        // The cards lie face up from the start; unlike the single result, nothing here is turned
        // over.
        card.face.show();
        card.back.hide();
        // Light and effect mark five-star heroes only. The light is set either way, while the
        // effect is added just where it is wanted.
        card.light.setVisible(hero.star[0] == 5);
        if (hero.star[0] == 5)
            card.effect.add(ResMgr::createArma({.armaName = "shilianchou_xunhuan"}));
    }
    recruiting(std::move(shown));
});

// --- What opens before a draw ---

const Sample choice("look: recruit choice", [](Scene&) {
    // Shows the bare layout in the size RecruitChoice gives its frame. No taps are connected here,
    // so the buttons for one and ten draw nothing.
    auto shown = std::make_unique<ShopPopupLook<ShopShopZhaojiangLayout>>(Size{580, 476});
    shown->layout.tag_left_times.setText(getLanguageString("@zhaomubd1", 6));
    recruiting(std::move(shown));
});

struct FiveHeroes final : Node {
    // first is the index of the row's leftmost hero. Places past the end of the list are hidden
    // and not refreshed, as heroes[first + i] would lie outside the vector. Visibility is set both
    // ways, so a row can be filled again with another index.
    void refresh(const std::vector<int>& heroes, size_t first)
    {
        for (size_t i = 0; i < 5; i++) {
            m_layout.headIcon[i]->setVisible(first + i < heroes.size());
            if (first + i < heroes.size())
                m_layout.headIcon[i]->refresh({.type = ITEM_TYPE::xiake, .id = heroes[first + i]});
        }
    }
    ShopShopShowItemLayout m_layout{*this};
};

const Sample preview("look: recruit preview", [](Scene&) {
    auto shown = std::make_unique<ShopPopupLook<ShopShopHeroShowLayout>>(Stage::get().size());
    auto& layout = shown->layout;
    CtrlBtnGroupAsMenu(layout.tab);
    layout.tipLabel.setText(getLanguageString("@huodexk1"));
    std::vector<int> heroes;
    // Takes the cards whose first arr_zhaomu entry isn't 0, in the order of the table.
    for (const auto& row : table<data_jiuguan_jiuguan>())
        if (row.arr_zhaomu[0])
            heroes.push_back(row.cardid);
    // Adding 4 rounds the division up: 12 heroes make 16 / 5 = 3 rows, and the last starts at
    // index 10 with two shown and three hidden. No heroes make no rows. The list is captured by
    // value, since the local one is gone once the sample has been set up.
    addRows<FiveHeroes>(layout.scrollView, int(heroes.size() + 4) / 5,
        [heroes](FiveHeroes& row, int index) { row.refresh(heroes, size_t(index) * 5); });
    recruiting(std::move(shown));
});

// Without a popup the page is shown alone.
const Sample recruit("look: recruit", [](Scene&) { recruiting(); });

}
