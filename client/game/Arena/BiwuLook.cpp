// The tournament: three players for a duel, enemies, the honour shop, the day's best, and what the ranks
// bring.
#include "data/data_biwu_jiangli_biwu_jiangli.h"
#include "data/data_biwu_shop_biwu_shop.h"
#include "game/Arena/ArenaLook.h"
#include "game/SampleExchange.h"
#include "utility/CountBox.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"

#include "layouts/arena/biwu_enemy.h"
#include "layouts/arena/biwu_enemy_item.h"
#include "layouts/arena/biwu_exchange.h"
#include "layouts/arena/biwu_gift.h"
#include "layouts/arena/biwu_gift_item.h"
#include "layouts/arena/biwu_hero.h"
#include "layouts/arena/biwu_layer.h"
#include "layouts/arena/biwu_tianbang.h"
#include "layouts/arena/biwu_tianbang_item.h"
#include "layouts/arena/biwu_up_tab.h"

namespace {

using common::getLanguageString;

// The frame that every page here shares. The number picks the lit tab: 0 the duel, 1 the enemies,
// 2 the shop, 3 the ranking. The tabs get an empty callback, so tapping one opens no other page.
struct Tournament : BaseScene {
    explicit Tournament(int tab)
        : BaseScene(gameOfRivals(), {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, {}, tab);
    }

private:
    ArenaBiwuUpTabLayout m_tabs{subTop()};
};

// --- The duel ---

struct Duel final : Tournament {
    // One page in two states: best shows a rank, hides the refresh node and captions the three by
    // place, otherwise by what beating them is worth.
    explicit Duel(bool best)
        : Tournament(0)
    {
        m_layout.enduranceLabel.setText("24/30");
        m_layout.timesLabel.setText("17/20");
        m_layout.scoreLabel.setText("12860");
        m_layout.rankLabel.setText(best ? "128" : getLanguageString("@NotHave"));
        m_layout.refreshNode.setVisible(!best);
        const char *worth[]{"@GetBit", "@GetFair", "@GetExpert"}, *places[]{"@First", "@Second", "@Thirdly"},
            *colours[]{"green", "blue", "gold"};
        // who and leads go together by position: the middle figure is rivals[3] drawn with card
        // 405.
        const size_t who[]{0, 3, 1};
        const int leads[]{103, 405, 204};
        for (size_t i = 0; i < 3; i++) {
            const Rival& rival = rivals[who[i]];
            // Shrinks the figures on broad screens: 768 by 1024 gives 0.75 and scale 0.77, 640 by
            // 960 gives about 0.67 and full size.
            m_layout.hero[i]->setScale(size().width / size().height >= 0.75f ? 0.77f : 1);
            ArenaBiwuHeroLayout hero(*m_layout.hero[i]);
            hero.figure.setPicture("hero/large/" + ResMgr::getCardData(leads[i]).arr_body[0] + ".png");
            // The best three run through the colours backwards, so the first place is gold, while
            // among opponents gold marks the last, @GetExpert.
            hero.caption.setPicture("theme/tag_" + std::string(colours[best ? 2 - i : i]) + ".png");
            hero.captionLabel.setText(getLanguageString(best ? places[i] : worth[i]));
            hero.nameLabel.setText(rival.name);
            // Measured after the text is set, since the width depends on it. A longer name gets a
            // smaller font and a box of fixed size.
            if (hero.nameLabel.size().width > 180) {  // Two lines.
                hero.nameLabel.setFontSize(20);
                hero.nameLabel.setSize(150, 48);
            }
            hero.levelLabel.setText("LV." + std::to_string(rival.level));
            // Hidden without a guild, as the text below would be a pair of empty brackets.
            hero.guildLabel.setVisible(!rival.guild.empty());
            hero.guildLabel.setText("【" + rival.guild + "】");
            // Comes last because it takes its height from hero.who, after the texts inside have
            // been set.
            hero.plate.setSize(196, hero.who.size().height + 23);
        }
    }

private:
    ArenaBiwuLayerLayout m_layout{content()};
};

const Sample duel("look: tournament", [](Scene&) { Stage::get().replace(std::make_unique<Duel>(false)); });
const Sample three(
    "look: tournament, best three", [](Scene&) { Stage::get().replace(std::make_unique<Duel>(true)); });

// The page is replaced first, so that the box opens over it. Each try costs 20, so 3 cost 60 and
// the limit of 5 costs 100. Confirming does nothing, as the last callback is empty.
const Sample tries("look: tournament, more tries", [](Scene&) {
    Stage::get().replace(std::make_unique<Duel>(false));
    openPopup(std::make_unique<CountBox>(
        CountBox::Params{.name = getLanguageString("@SelectBuyNumber", getLanguageString("@ContestNumber")),
            .have = getLanguageString("@ArenaTriesForSale", 5),
            .most = 5,
            .cost = [](int count) { return count * 20; }},
        [](int) {}));
});

// --- Enemies ---

class Enemy final : public Node {
public:
    // Leaves out rivals[2]: rows 0 and 1 keep their index, row 2 shows rivals[3] and row 5 shows
    // rivals[6]. The six rows of the sample therefore need seven rivals.
    void refresh(int index) { showRival(m_layout, rivals[size_t(index < 2 ? index : index + 1)], 330); }

private:
    ArenaBiwuEnemyItemLayout m_layout{*this};
};

// A count of 0 gives the empty page, with the label that is hidden otherwise.
struct Enemies final : Tournament {
    explicit Enemies(int count)
        : Tournament(1)
    {
        m_layout.noneLabel.setVisible(count == 0);
        addRows<Enemy>(m_layout.listView, count, [](Enemy& row, int index) { row.refresh(index); });
    }

private:
    ArenaBiwuEnemyLayout m_layout{content()};
};

const Sample enemies(
    "look: tournament, enemies", [](Scene&) { Stage::get().replace(std::make_unique<Enemies>(6)); });
const Sample peace(
    "look: tournament, no enemies", [](Scene&) { Stage::get().replace(std::make_unique<Enemies>(0)); });

// --- The day's best ---

class Ranked final : public Node {
public:
    void refresh(int index)
    {
        // Ranks the rivals in an order other than their own: the second row shows rivals[3].
        // Heaven makes a row for each rival, so this needs an entry for each of them.
        const size_t order[]{0, 3, 1, 4, 2, 5, 6};
        const Rival& whose = rivals[order[index]];
        showRival(m_layout, whose, 264);
        // The first three rows have backgrounds of their own, 1 to 3; from the fourth on all share
        // number 4.
        m_layout.itemBg.setPicture("arena_itemBg_" + std::to_string(std::min(index + 1, 4)) + ".png");
        m_layout.medal.setVisible(index < 3);
        // The medal pictures are numbered from 2, so the first place takes 2 and the third takes
        // 4.
        if (index < 3)
            m_layout.medal.setPicture("wj_extra_mark_" + std::to_string(index + 2) + ".png");
        m_layout.guildLabel.setText(whose.guild.empty() ? "" : "【" + whose.guild + "】");
        m_layout.rankLabel.setText(getLanguageString("@Ranking", index + 1));
        // Falls by 1260 a row: 24800, 23540, and 17240 in the seventh.
        m_layout.scoreLabel.setText(getLanguageString("@Score", 24800 - 1260 * index));
        m_layout.challengeBtn.setVisible(!whose.own);
    }

private:
    ArenaBiwuTianbangItemLayout m_layout{*this};
};

struct Heaven final : Tournament {
    Heaven()
        : Tournament(3)
    {
        addRows<Ranked>(
            m_layout.listView, int(rivals.size()), [](Ranked& row, int index) { row.refresh(index); });
    }

private:
    ArenaBiwuTianbangLayout m_layout{content()};
};
const Sample heaven(
    "look: tournament, ranking", [](Scene&) { Stage::get().replace(std::make_unique<Heaven>()); });

// --- The honour shop ---

struct Shop final : Tournament {
    Shop()
        : Tournament(2)
    {
        m_layout.honourLabel.setText("2460");
        // The goods to show, in the order of the rows. Static, so that the lambda can index it
        // without a capture.
        static constexpr int order[]{7, 8, 10, 1, 3, 4, 11, 9};
        addRows<ExchangeRowLook>(
            m_layout.listView, int(std::size(order)), [](ExchangeRowLook& row, int index) {
                const auto& good = table<data_biwu_shop_biwu_shop>()[order[index]];
                // Goods 9 and 10 get 0 in place of num1, so the list shows used-up counts beside
                // full ones.
                row.refresh(good, good.id == 9 || good.id == 10 ? 0 : good.num1,
                    {.coin = "rongyu_icon.png", .periods = {"@Total", "@Week", "@ToDay"}});
            });
    }

private:
    ArenaBiwuExchangeLayout m_layout{content()};
};
const Sample shop(
    "look: tournament, exchange", [](Scene&) { Stage::get().replace(std::make_unique<Shop>()); });

// --- What the ranks bring ---

class Band final : public Node {
public:
    // Writes the ranks in one of three ways: 4 and 10 give "4~10", 3 and 3 give "3", and a max of
    // 0 gives the min followed by @After, for a band without an end.
    void refresh(const data_biwu_jiangli_biwu_jiangli& band)
    {
        std::string ranks = std::to_string(band.min);
        if (band.max > band.min)
            ranks += "~" + std::to_string(band.max);
        m_layout.rankLabel.setText(
            getLanguageString("@Ranking2", ranks, band.max ? "" : getLanguageString("@After")));
        // The first reward is reckoned rather than listed: a fix of 100 and a ratio of 5 give 100
        // + 5 * 42 = 310.
        std::vector<RewardEntry> things{{.id = 2, .num = band.fix + band.ratio * 42}};
        // The three reward lists are read side by side, so types and nums must be at least as long
        // as ids.
        for (size_t i = 0; i < band.rewardIds.size(); i++)
            things.push_back(
                {.type = ITEM_TYPE(band.rewardTypes[i]), .id = band.rewardIds[i], .num = band.rewardNums[i]});
        // Runs over the slots, not the things: spare slots are hidden, and things beyond the last
        // slot aren't shown.
        for (size_t i = 0; i < m_layout.reward.size(); i++) {
            m_layout.reward[i]->setVisible(i < things.size());
            if (i < things.size())
                m_layout.reward[i]->refresh(things[i]);
        }
    }

private:
    ArenaBiwuGiftItemLayout m_layout{*this};
};

const Sample preview("look: tournament, rewards", [](Scene&) {
    Stage::get().replace(std::make_unique<Duel>(false));
    const Size room = Stage::get().size();
    auto shown = std::make_unique<PopupLook<ArenaBiwuGiftLayout>>(Size{620, room.height - 100});
    // Pointers into the table, so its rows aren't copied. The lambda below takes the vector by
    // value because it is used after this function has ended.
    std::vector<const data_biwu_jiangli_biwu_jiangli*> bands;
    for (const auto& band : table<data_biwu_jiangli_biwu_jiangli>())
        bands.push_back(&band);
    // Orders the bands from the best rank down, whatever order the table has.
    std::ranges::sort(bands, {}, &data_biwu_jiangli_biwu_jiangli::min);
    addRows<Band>(shown->layout.listView, int(bands.size()),
        [bands](Band& row, int index) { row.refresh(*bands[size_t(index)]); });
    // The list is filled before this, as shown is empty once it has been moved.
    openPopup(std::move(shown));
});

}
