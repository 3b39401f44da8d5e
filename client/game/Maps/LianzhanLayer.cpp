/*
 * Lists what each fight of a sweep has brought. The constructor does it all in one pass: every
 * fight gets a FightHead with level and coins, then as many FightThings rows as its other rewards
 * fill, three to a row. The column is measured once it is full, and then the window pops up.
 */
#include "game/Maps/LianzhanLayer.h"

#include "constant/Coin.h"
#include "data/Texts.h"
#include "engine/Row.h"
#include "game/Game.h"
#include "game/LevelBar.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"

#include "layouts/battle/lianzhan_item_bottom.h"
#include "layouts/battle/lianzhan_item_top.h"

namespace {

constexpr size_t s_inRow = 3;

// Counts from 1; a 0 would reach before the first word. Up to ten there are words, and from 11 on
// the digits stand between the same two texts.
std::string fightName(size_t number)  // "第三次"
{
    constexpr std::array s_words{"@OneTxt", "@TwoTxt", "@ThreeTxt", "@FourTxt", "@FiveTxt", "@SixTxt",
        "@SevenTxt", "@EightTxt", "@NineTxt", "@TenTxt"};
    return common::wordsOf("@DI")
        + (number <= s_words.size() ? common::wordsOf(s_words[number - 1]) : std::to_string(number))
        + common::wordsOf("@Next");
}

class FightHead final : public Node {
public:
    FightHead(
        size_t number, const SweepReply::Level& level, const std::vector<RewardTriple>& rewards, bool more)
    {
        m_layout.numLabel.setText(fightName(number));
        m_layout.levelLabel.setText("LV " + std::to_string(level.lv));
        m_layout.expBar.setPart(LevelBar(level.lv, level.exp, level.limit).part);
        const auto show = [&rewards](Node& gain, Label& label, Coin coin) {
            // found may be the end of the list, so its number is read only after the coin has
            // turned out to be there.
            const auto found = std::ranges::find(rewards, coin, &RewardTriple::id);
            gain.setVisible(found != rewards.end());  // No experience at the highest level.
            if (gain.visible())
                label.setText(std::to_string(found->num));
        };
        show(m_layout.exp, m_layout.expNum, Coins::Experience);
        show(m_layout.silver, m_layout.silverNum, Coins::Silver);
        show(m_layout.xiahun, m_layout.xiahunNum, Coins::HeroSoul);
        m_layout.moreNode.setVisible(more);
        // With nothing but coins there is no line announcing things, so the head gets 34 shorter
        // and its background moves by as much.
        if (!more) {
            constexpr float s_announcement = 34;
            m_layout.itemBg.setPosition(0, -s_announcement);
            setSize(size().width, size().height - s_announcement);
        }
    }

private:
    BattleLianzhanItemTopLayout m_layout{*this};
};

class FightThings final : public Node {
public:
    FightThings(const std::vector<RewardEntry>& all, size_t first)
    {
        // Looks at all things of the fight, not at this row: two in all leave two slots, while
        // with five the second row keeps an empty third slot.
        m_layout.slot[2]->setVisible(all.size() != 2);
        for (size_t i = 0; i < s_inRow; i++) {
            const bool isThere = first + i < all.size();
            m_layout.reward[i]->setVisible(isThere);
            m_layout.num[i]->setVisible(isThere);
            if (!isThere)
                continue;
            // A copy, because its number is changed: the label takes the real number and the icon
            // is given 1, so the amount stands in one place.
            RewardEntry thing = all[first + i];
            m_layout.num[i]->setText(std::to_string(std::exchange(thing.num, 1)));
            m_layout.reward[i]->refresh(thing);
        }
    }

private:
    BattleLianzhanItemBottomLayout m_layout{*this};
};

}

// The window is made before the layout that is built into it, as the header declares them.
LianzhanLayer::LianzhanLayer(const Game& game, std::string_view stage, const SweepReply& sweep)
    : m_window(addFrame({616, size().height - 190}))
    , m_layout(m_window)
{
    m_layout.titleLabel.setText(stage);
    m_layout.confirmBtn.onTap([this] { close(); });

    const Player& player = game.player;
    const SweepReply::Level now{player.m_level, player.m_exp, player.m_maxExp};
    Row& fights = m_layout.listView.content().add<Row>(true, 0.f, Row::Align::Start);
    // A negative count becomes 0 before the cast, which would make it huge. The rewards limit it
    // too: 5 fights with 3 rewards show 3.
    for (size_t i = 0; i < std::min(size_t(std::max(sweep.fights, 0)), sweep.rewards.size()); i++) {
        // Copied, because the head below still looks for the coins that are taken out here.
        std::vector<RewardTriple> things = sweep.rewards[i];
        std::erase_if(things, [](const RewardTriple& reward) {
            return reward.id == Coins::Silver || reward.id == Coins::Experience
                || reward.id == Coins::HeroSoul;
        });
        // Where the reply has no level for a fight, the player's present one is shown.
        fights.add<FightHead>(
            i + 1, i < sweep.levels.size() ? sweep.levels[i] : now, sweep.rewards[i], !things.empty());
        const auto entries = rewardEntries(things);
        // Seven things start rows at 0, 3 and 6; none at all make no row.
        for (size_t first = 0; first < entries.size(); first += s_inRow)
            fights.add<FightThings>(entries, first);
    }
    // The size is known only now that all rows are in, and the top can be sought only after it is
    // set.
    m_layout.listView.setContentSize(fights.size());
    m_layout.listView.toTop();
    popUp(m_window);
}
