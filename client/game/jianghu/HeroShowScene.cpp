// All heroes of the favour register. A tap on one chooses him.
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/jianghu/Register.h"
#include "utility/Func.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/jianghulu/jianghulu_xiake_item.h"
#include "layouts/jianghulu/jianghulu_xiake_scene.h"
#include "layouts/jianghulu/jianghulu_xiake_top.h"

#include <span>

namespace {

constexpr size_t s_across = 5;

// The listeners are added once, when the row is made, and read m_cards only at the tap. So a row
// that is refreshed for other heroes gives the card it shows now.
class HeroRow final : public Node {
public:
    explicit HeroRow(const std::function<void(int card)>& choose)
    {
        for (size_t i = 0; i < s_across; i++)
            addPressListener(*m_layout.headIcon[i], [this, choose, i] { choose(m_cards[i]); });
    }
    void refresh(std::span<const jianghu::Favour> heroes)
    {
        for (size_t i = 0; i < s_across; i++) {
            m_layout.headIcon[i]->setVisible(i < heroes.size());
            // Nothing is read past the end of a short last row; the places left over are hidden
            // and keep their old card.
            if (i >= heroes.size())
                continue;
            m_cards[i] = heroes[i].card;
            m_layout.iconSprite[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = m_cards[i]});
            m_layout.loveLabel[i]->setText(std::to_string(heroes[i].level));
            showName(*m_layout.heroNameLabel[i], {.type = ITEM_TYPE::xiake, .id = m_cards[i]});
        }
    }

private:
    std::array<int, s_across> m_cards{};
    JianghuluJianghuluXiakeItemLayout m_layout{*this};
};

class HeroShowScene final : public BaseScene {
public:
    HeroShowScene(
        Game& game, FavourGroups groups, FavourGroup first, int sum, std::function<void(int card)> chosen)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_groups(std::move(groups))
        , m_group(first)
        , m_list(addRows<HeroRow>(
              m_layout.scrollListView, 0, [this](HeroRow& row, int i) { row.refresh(heroesOf(i)); },
              [chosen] {
                  // The list is closed first, and only then is the card handed to the caller.
                  return std::make_unique<HeroRow>([chosen](int card) {
                      pop_scene();
                      chosen(card);
                  });
              }))
    {
        m_layout.allLoveLabel.setText(std::to_string(sum));
        m_tabs.backBtn.onTap(pop_scene);
        // The place of a tab is cast straight to FavourGroup, so the three tabs must stand in the
        // order of its values.
        CtrlBtnGroupAsMenu(
            {&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3}, [this](int group) { show(FavourGroup(group)); },
            first);
        show(first);
    }

private:
    // With 12 heroes row 2 begins at 10 and gets min(5, 2) = 2 of them. A row must begin within
    // the group, which the count of rows set in show ensures.
    std::span<const jianghu::Favour> heroesOf(int row) const
    {
        const std::span all(m_groups[m_group]);
        const size_t first = size_t(row) * s_across;
        return all.subspan(first, std::min(s_across, all.size() - first));
    }
    void show(FavourGroup group)
    {
        m_group = group;
        const size_t heroes = m_groups[group].size();
        // Rounds up, so 12 heroes take (12 + 4) / 5 = 3 rows and an empty group takes 0. m_group
        // is set before this, since the rows read it when they are filled.
        m_list.resetCellNum(int((heroes + s_across - 1) / s_across), false);
        m_list.reloadData();
        m_layout.emptyLabel.setVisible(heroes == 0);
    }

    const FavourGroups m_groups;
    FavourGroup m_group;
    JianghuluJianghuluXiakeTopLayout m_tabs{subTop()};
    JianghuluJianghuluXiakeSceneLayout m_layout{content()};
    // Declared last, because it is made inside m_layout and its rows read the groups.
    TableViewExt& m_list;
};

}

void chooseHero(
    Game& game, FavourGroups groups, FavourGroup first, int sum, std::function<void(int card)> chosen)
{
    push_scene(std::make_unique<HeroShowScene>(game, std::move(groups), first, sum, std::move(chosen)));
}
