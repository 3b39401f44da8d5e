/*
 * Shows which heroes can be hired and at what odds, with a tab for each kind of recruiting.
 * Opening a tab gathers the matching ids in one flat list, sets the texts and reloads the rows,
 * which then fetch their slice of the list by row number. The list must therefore be complete
 * before the rows are counted and reloaded.
 */
#include "data/Texts.h"
#include "data/data_jiuguan_jiuguan.h"
#include "game/Game.h"
#include "game/Hero/Hero.h"
#include "game/shop/Coin.h"
#include "game/shop/RecruitPopups.h"
#include "rules/RecruitRules.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TouchListener.h"

#include "layouts/shop/shop_hero_show.h"
#include "layouts/shop/shop_show_item.h"

namespace {

constexpr std::array s_kinds{Recruiting::Great, Recruiting::Small, Recruiting::Token};  // A tab each.
// Goes by the same tab number as s_kinds, so both must keep the same order and length.
constexpr std::array s_about{"@huodexk1", "@huodexk2", "@huodexk3"};
constexpr size_t s_inRow = 5;

class HeroRow final : public Node {
public:
    // The hero is looked up when the icon is pressed, so a row that is filled anew opens the one
    // it shows now. Icons without a hero are hidden, which keeps the index in range.
    explicit HeroRow(Game& game)
    {
        for (size_t i = 0; i < s_inRow; i++)
            addPressListener(
                *m_layout.headIcon[i], [this, &game, i] { openHeroInfo(game, {.resId = m_heroes[i]}); });
    }
    void refresh(std::span<const int> heroes)
    {
        // A copy, because the span points into the popup's list, which the next tab clears.
        m_heroes = {heroes.begin(), heroes.end()};
        for (size_t i = 0; i < s_inRow; i++) {
            m_layout.headIcon[i]->setVisible(i < heroes.size());
            if (i < heroes.size())
                m_layout.headIcon[i]->refresh({.type = ITEM_TYPE::xiake, .id = heroes[i]});
        }
    }

private:
    std::vector<int> m_heroes;
    ShopShopShowItemLayout m_layout{*this};
};

std::string oddsOf(Recruiting kind)
{
    const auto& all = rules<RecruitRules::Chances>();
    const auto& chances = all.of(kind);
    std::string odds;
    for (auto star = chances.rbegin(); star != chances.rend(); ++star) {
        // In hundredths of a percent, rounded because the product may fall just short. 0.025 gives
        // 250, and 250 % 100 = 50 asks for one decimal; 0.05 gives 500 and asks for none.
        const int64_t chance = std::llround(star->second * 10'000);
        odds += (odds.empty() ? "" : "　")
            + common::getLanguageString(
                "@RecruitOdds", star->first, ResMgr::percent(double(chance), chance % 100 ? 1 : 0));
    }
    if (kind == Recruiting::Great)
        odds += "　" + common::getLanguageString("@RecruitEvery", all.sureEvery);
    return odds;
}

class HeroPreview final : public ShadeLayer {
public:
    explicit HeroPreview(Game& game)
        : m_coin(common::wordsOf(ShopCoin(game.player).name))
        , m_frame(addFrame(size()))
        , m_layout(m_frame)
        , m_rows(addRows<HeroRow>(
              m_layout.scrollView, 0, [this](HeroRow& row, int i) { row.refresh(heroesOf(size_t(i))); },
              [&game] { return std::make_unique<HeroRow>(game); }))
    {
        m_layout.closeBtn.onTap([this] { close(); });
        CtrlBtnGroupAsMenu(m_layout.tab, [this](int tab) { open(size_t(tab)); });
        open(0);
        popUp(m_frame);
    }

private:
    void open(size_t tab)
    {
        m_heroes.clear();
        for (const auto& row : table<data_jiuguan_jiuguan>())
            if (row.arr_zhaomu[RecruitRules::pool(s_kinds[tab])])
                m_heroes.push_back(row.cardid);
        m_layout.tipLabel.setText(common::getLanguageString(s_about[tab], m_coin));
        m_layout.oddsLabel.setText(oddsOf(s_kinds[tab]));
        // Rounded up, so 11 heroes make (11 + 4) / 5 = 3 rows.
        m_rows.resetCellNum(int((m_heroes.size() + s_inRow - 1) / s_inRow), false);
        m_rows.reloadData();
    }
    std::span<const int> heroesOf(size_t row) const
    {
        const size_t first = row * s_inRow;
        // The last row may be short: of 11 heroes, row 2 starts at 10 and gets 1. A row past the
        // end would make the unsigned difference wrap.
        return std::span(m_heroes).subspan(first, std::min(s_inRow, m_heroes.size() - first));
    }

    const std::string m_coin;
    std::vector<int> m_heroes;
    Node& m_frame;
    ShopShopHeroShowLayout m_layout;
    TableViewExt& m_rows;
};

}

void openHeroPreview(Game& game)
{
    openPopup(std::make_unique<HeroPreview>(game));
}
