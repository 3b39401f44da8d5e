// The arena for a player at rank 128: its three pages, and what opens over them.
#include "game/Arena/ArenaLook.h"
#include "data/data_item_item.h"
#include "data/data_shop_jingjichang_shop_jingjichang.h"
#include "game/SampleExchange.h"
#include "utility/CountBox.h"
#include "utility/TableViewExt.h"

#include "layouts/arena/arena_bg.h"
#include "layouts/arena/arena_change_msgBox.h"
#include "layouts/arena/arena_item.h"
#include "layouts/arena/arena_msgBox.h"
#include "layouts/arena/arena_up.h"
#include "layouts/arena/arena_up_tab.h"
#include "layouts/arena/rank_item.h"

namespace {

using common::getLanguageString;

class Opponent final : public Node {
public:
    // The index must be from 0 to 6, since ranks and rivals both have seven entries. The player's
    // own entry is at index 2 and so gets rank 128, the one that the head of the page shows.
    void refresh(int index)
    {
        const Rival& whose = rivals[size_t(index)];
        const int ranks[]{118, 123, 128, 131, 134, 139, 142};
        showRival(m_layout, whose, 252);
        m_layout.itemBg.setPicture(whose.own ? "arena_itemBg_5.png" : "arena_itemBg_4.png");
        m_layout.guildLabel.setText(whose.guild.empty() ? "" : "【" + whose.guild + "】");
        m_layout.rankLabel.setText(getLanguageString("@Ranking", ranks[index]));
        m_layout.silverLabel.setText(std::to_string(12000 - index * 400));
        m_layout.prestigeLabel.setText("x" + std::to_string(120 - index * 4));
        // The own row shows the time left in place of the button, since nobody challenges himself.
        m_layout.challengeBtn.setVisible(!whose.own);
        m_layout.timeNode.setVisible(whose.own);
        m_layout.timeCaption.setText(getLanguageString("@Countdown"));
        m_layout.timeLabel.setText("02:13:45");
    }

private:
    ArenaArenaItemLayout m_layout{*this};
};

class Ranked final : public Node {
public:
    void refresh(int index)
    {
        // Mixes the rivals so that this page differs from the ladder: place 2 shows rivals[3], and
        // the player, rivals[2], comes fifth. It has to name each index of rivals once.
        const int order[]{0, 3, 1, 4, 2, 5, 6};
        const Rival& whose = rivals[size_t(order[index])];
        showRival(m_layout, whose, 264);
        // The first three places have backgrounds of their own, and all from the fourth on share
        // number 4.
        m_layout.itemBg.setPicture("arena_itemBg_" + std::to_string(std::min(index + 1, 4)) + ".png");
        m_layout.medal.setVisible(index < 3);
        // The pictures are numbered from 2: the first place has wj_extra_mark_2.png, the third
        // wj_extra_mark_4.png.
        if (index < 3)
            m_layout.medal.setPicture("wj_extra_mark_" + std::to_string(index + 2) + ".png");
        m_layout.guildLabel.setText(whose.guild.empty() ? "" : "【" + whose.guild + "】");
        m_layout.rankLabel.setText(getLanguageString("@Ranking", index + 1));
        m_layout.silverLabel.setText(std::to_string(90000 - index * 4000));
        m_layout.prestigeLabel.setText("X" + std::to_string(900 - index * 40));
        m_layout.formBtn.setVisible(!whose.own);
    }

private:
    ArenaRankItemLayout m_layout{*this};
};

// The goods of shoptype 1 in the order of the table. The list is built anew at each call, but its
// pointers lead to the rows of the table, so a row can still be used when the list is gone.
std::vector<const data_shop_jingjichang_shop_jingjichang*> goods()
{
    std::vector<const data_shop_jingjichang_shop_jingjichang*> all;
    for (const auto& good : table<data_shop_jingjichang_shop_jingjichang>())
        if (good.shoptype == 1)
            all.push_back(&good);
    return all;
}

// One scene for the three pages: tab 0 is the ladder, 1 the ranking, 2 the exchange. The ladder
// and the ranking share a head, the exchange has its own, and the time is shown on the ladder
// alone. Each page fills the same listView with another class of row.
struct Arena : BaseScene {
    explicit Arena(int tab)
        : BaseScene(gameOfRivals(), {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, {}, tab);
        m_layout.rankLabel.setText("128");
        m_layout.prestigeLabel.setText("3420");
        m_layout.shopPrestigeLabel.setText("3420");
        m_layout.timeCaption.setText(getLanguageString("@GiveOut"));
        m_layout.timeLabel.setText("02:13:45");
        m_layout.timeNode.setVisible(tab == 0);
        m_layout.rankHead.setVisible(tab < 2);
        m_layout.shopHead.setVisible(tab == 2);
        if (tab == 0)
            addRows<Opponent>(
                m_layout.listView, int(rivals.size()), [](Opponent& row, int index) { row.refresh(index); });
        else if (tab == 1)
            addRows<Ranked>(
                m_layout.listView, int(rivals.size()), [](Ranked& row, int index) { row.refresh(index); });
        else
            addRows<ExchangeRowLook>(
                m_layout.listView, int(goods().size()), [](ExchangeRowLook& row, int index) {
                    // The third good is given 0 in place of its num1, so that one row shows how
                    // the page looks when that number is down to nothing.
                    row.refresh(*goods()[size_t(index)], index == 2 ? 0 : goods()[size_t(index)]->num1, {});
                });
    }

private:
    // Both layouts hang on nodes of BaseScene, which is built before them; the body of the
    // constructor may then use them.
    ArenaArenaUpTabLayout m_tabs{subTop()};
    ArenaArenaBgLayout m_layout{content()};
};

// The page has to be in place before the popup opens over it. An empty popup means the page alone.
void over(int tab, std::unique_ptr<ShadeLayer> popup)
{
    Stage::get().replace(std::make_unique<Arena>(tab));
    if (popup)
        openPopup(std::move(popup));
}

// The scene that a sample is given stays unused here, since over() puts an Arena in its stead.
const Sample ladder("look: arena", [](Scene&) { over(0, {}); });
const Sample best("look: arena, ranking", [](Scene&) { over(1, {}); });
const Sample shop("look: arena, exchange", [](Scene&) { over(2, {}); });

const Sample count("look: arena, exchange count", [](Scene&) {
    // The cost function below keeps this reference after the sample has returned. That works
    // because it leads to a row of the table and not to a local copy. The exchange must have at
    // least one good.
    const auto& good = *goods()[0];
    const std::string name = ResMgr::getItemNameByType(ITEM_TYPE(good.type), good.item);
    over(2,
        std::make_unique<CountBox>(CountBox::Params{.name = getLanguageString("@ExchangeNumber", name),
                                       .have = getLanguageString("@HaveTxt", 3),
                                       .most = 10,
                                       .cost = [&good](int num) { return num * good.price; },
                                       .coin = "icon_shengwang.png"},
            [](int) {}));
});

// The same layout and frame size as the box that askWhetherToFight() opens, but without its
// buttons doing anything of the arena.
const Sample changed("look: arena, target changed", [](Scene&) {
    over(0, std::make_unique<PopupLook<ArenaArenaChangeMsgBoxLayout>>(Size{500, 300}));
});

const Sample endurance("look: endurance short", [](Scene&) {
    auto shown = std::make_unique<PopupLook<ArenaArenaMsgBoxLayout>>(Size{520, 400});
    auto& layout = shown->layout;
    // Row 4008 must exist and its para2 must hold a value, as the first one is shown as the gain.
    const auto& item = table<data_item_item>()[4008];
    layout.itemIcon.refreshIcon({.id = item.id});
    layout.nameLabel.setText(item.name);
    layout.nameLabel.setColor(ResMgr::getNameColor(item.quality));
    layout.enduranceNum.setText("+" + std::to_string(item.para2->front()));
    layout.haveNum.setText("3");
    layout.priceNum.setText("20");
    // The popup is handed over only after its labels are filled, since shown is empty from here
    // on.
    over(0, std::move(shown));
});

// The numbers go with the rank of 128 in the head: 10 places up is 118.
const Sample risen("look: arena, risen", [](Scene&) {
    auto shown = std::make_unique<PopupLook<ArenaArenaUpLayout>>(Size{520, 372});
    shown->layout.newRank.setText("118");
    shown->layout.upperRank.setText("10");
    shown->layout.goldNum.setText("45");
    over(0, std::move(shown));
});

}
