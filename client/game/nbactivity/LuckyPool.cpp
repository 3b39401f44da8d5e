// Two rings of prizes in the lotus pond, drawn with points of luck, and who has gathered most of them.
#include "network/messages/activity/luckyPool.h"
#include "data/Texts.h"
#include "data/data_lucky_jiangli_lucky_jiangli.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/nbactivity/LuckyRun.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/Motion.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/lucky_pool_item.h"
#include "layouts/nbhuodong/lucky_pool_layer.h"
#include "layouts/nbhuodong/lucky_pool_rank_item.h"
#include "layouts/nbhuodong/lucky_pool_rank_layer.h"

namespace {

using common::getLanguageString;

constexpr int s_ringSize = int(LuckyPool::ringSize);

// For 104587 seconds: 1 day, 29 % 24 = 5 hours, 1743 % 60 = 3 minutes and 7 seconds. Minutes and
// seconds get a leading zero, hours don't.
std::string daysLeft(int64_t seconds)  // 1天5:03:07
{
    const auto twoDigits = [](int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return std::to_string(seconds / 86400) + getLanguageString("@Day") + std::to_string(seconds / 3600 % 24)
        + ":" + twoDigits(seconds / 60 % 60) + ":" + twoDigits(seconds % 60);
}

// --- The ranking ---

class RankRow final : public Node {
public:
    explicit RankRow(Game& game)
        : m_game(game)
    {
    }
    void refresh(int place, const LuckyRanks::Ranked& one)
    {
        // Only the labels with odd indexes are written; the others keep what the layout gives
        // them.
        m_layout.label_title[1]->setText(std::to_string(place));
        m_layout.label_title[3]->setText(one.name);
        m_layout.label_title[5]->setText(std::to_string(one.points));
        // The row may have shown another place before. A place without an entry in the table is
        // left without rewards.
        m_layout.reward_list.removeChildren();
        if (const auto* row = table<data_lucky_jiangli_lucky_jiangli>().find(place))
            m_layout.reward_list.add<ItemList>(m_game, m_layout.reward_list.size().width,
                giftsOf(row->rewardTypes, row->rewardIds, row->rewardNums));
    }

private:
    Game& m_game;
    NbhuodongLuckyPoolRankItemLayout m_layout{*this};
};

class RankLayer final : public ShadeLayer {
public:
    explicit RankLayer(Game& game)
        : m_list(addRows<RankRow>(
            m_layout.listView, 0, [this](RankRow& row, int i) { row.refresh(i + 1, m_best[size_t(i)]); },
            [&game] { return std::make_unique<RankRow>(game); }))
    {
        m_layout.tag_close.onTap([this] { close(); });
        // The refresher is added to the layer itself, so that the callback, which uses this, goes
        // when the layer does.
        add<Refresher>(game).keep(luckRank(), [this](const LuckyRanks& ranks) { show(ranks); }).ask();
        popUp(m_frame);
    }

private:
    void show(const LuckyRanks& ranks)
    {
        m_layout.label_lucky_num.setText(std::to_string(ranks.points));
        m_layout.label_rank_num.setText(std::to_string(ranks.rank));
        // The rows read m_best by index, so it must be filled before the list learns its new
        // length.
        m_best = ranks.best;
        m_list.resetListByNumChange(int(m_best.size()));
        m_list.reloadData();
    }

    decltype(LuckyRanks::best) m_best;
    Node& m_frame{addFrame({632, Stage::get().size().height - 110})};
    // The order of these members matters: the layout is built into the frame, and the list is made
    // from the layout.
    NbhuodongLuckyPoolRankLayerLayout m_layout{m_frame};
    TableViewExt& m_list;
};

// --- The pool ---

class PrizeNode final : public Node {
public:
    // The prize is copied into the listener, since the reference points into a list that is gone
    // once the page has been filled.
    PrizeNode(Game& game, const RewardEntry& prize)
    {
        m_layout.reward_icon.refreshIcon(prize);
        addPressListener(m_layout.reward_icon, [&game, prize] { ItemInformation::open(game, prize); });
    }
    void light(bool on) { m_layout.luckypool_item_effect.setVisible(on); }

private:
    NbhuodongLuckyPoolItemLayout m_layout{*this};
};

// Two members tell how far a draw has come. m_run exists while the light moves and blocks show()
// and choose(); m_isDrawn lasts from the reply until the rewards are opened.
class LuckyPoolPage final : public HallPage {
public:
    static auto asks() { return std::tuple(luckInfo()); }

    explicit LuckyPoolPage(const HallPlace& place)
        : HallPage(place)
    {
        m_layout.btn_rankList.onTap([this] { openPopup(std::make_unique<RankLayer>(m_game)); });
        m_layout.btn_dis.onTap([this] {
            SplitDescLayer::open(m_pool.source == LuckyPool::Pets ? HelpText::PetPool : HelpText::HeroPool);
        });
        m_layout.btn_common.onTap([this] { choose(LuckyPool::Common); });
        m_layout.btn_supper.onTap([this] { choose(LuckyPool::Super); });
        m_layout.btn_charge.onTap([this] { draw(); });
        // A touch on the page hurries a light that runs. It answers No, so the touch isn't claimed
        // and can still reach others.
        setTouchHandler({.began = [this](const Touch&) {
            if (m_run)
                m_run->hurry();
            return Touched::No;
        }});
        setHearsAll(true);
    }
    void show(const LuckyPool& pool)
    {
        // Filling the rings would also remove the prize nodes that run() is stepping over. The
        // points were already set by the reply to the draw.
        if (m_run)  // Its light mustn't jump.
            return;
        m_pool = pool;
        m_layout.activityTime.setText(getLanguageString("@ActivityTime", pool.from, pool.until));
        m_layout.time_lbl.setText(
            getLanguageString(pool.source == LuckyPool::Pets ? "@Luckysm2" : "@Luckysm1"));
        countEvent(m_layout.timeCountDown, leftUntil(m_game, pool.ends), {}, daysLeft);
        const auto prizes = rewardEntries(pool.prizes);
        // The first ring takes the prizes from 0, the second those from ringSize on. The min keeps
        // the offset within the list: with too few prizes the second ring is empty instead of
        // reading past the end.
        for (size_t i = 0; i < m_rings.size(); i++)
            fill(m_rings[i], std::span(prizes).subspan(std::min(prizes.size(), i * LuckyPool::ringSize)));
        choose(m_shown);
    }

private:
    bool showsPrize() const override { return m_isDrawn; }
    // The panel owns the nodes and prizes only points to them, so both are cleared together. The
    // place in lit counts from 1 and survives a refill, so the next run starts from it.
    struct Ring {
        Node& panel;
        std::vector<PrizeNode*> prizes;
        int lit = 1;  // Where the last light stopped.
    };
    void fill(Ring& ring, std::span<const RewardEntry> prizes)
    {
        ring.panel.removeChildren();
        ring.prizes.clear();
        constexpr float width = 125, upper = 118;
        for (int i = 0; i < std::min(s_ringSize, int(prizes.size())); i++) {
            auto& prize = ring.panel.add<PrizeNode>(m_game, prizes[size_t(i)]);
            const bool isUpper = i < s_ringSize / 2;  // From the left, and back from the right below.
            // The places run clockwise. With ten of them, 0 to 4 go right from x = 8 to 508 above,
            // 5 sits at 508 below, and 9 is back at 8.
            prize.setPosition(8 + width * float(isUpper ? i : s_ringSize - 1 - i), isUpper ? upper : 0);
            ring.prizes.push_back(&prize);
        }
    }
    // Rings are numbered from 1 in requests and in m_shown, but from 0 in the arrays.
    Ring& ring() { return m_rings[size_t(m_shown - 1)]; }
    int cost() const { return m_pool.costs[size_t(m_shown - 1)]; }

    // The ring mustn't change under a running light, because run() looks up ring() anew at each
    // step.
    void choose(int shown)
    {
        if (m_run)
            return;
        m_shown = shown;
        m_layout.btn_common.setEnabled(shown != LuckyPool::Common);
        m_layout.btn_supper.setEnabled(shown != LuckyPool::Super);
        for (Ring& one : m_rings)
            one.panel.setVisible(&one == &ring());
        showPoints();
    }
    void showPoints()
    {
        // With 240 points and a cost of 100 the bar is simply full, while the label says 240/100.
        // The max avoids a division by zero when the cost is 0.
        m_layout.energyBg.setPart(std::min(1.f, float(m_pool.points) / float(std::max(1, cost()))), 200ms);
        m_layout.mValue.setText(std::to_string(m_pool.points) + "/" + std::to_string(cost()));
        m_layout.btn_charge.setTitle(getLanguageString(m_pool.points >= cost() ? "@Luckycq" : "@Luckyqzm"));
    }

    // The check is the same as the one behind the button's title: with too few points the button
    // leads to where they are earned.
    void draw()
    {
        if (m_pool.points < cost())
            return goWherePointsAre();
        send(luckGetItem{m_shown}, [this](const LuckyPrize& prize) {
            outdateThings(m_game);
            askNumbers();
            m_pool.points = prize.points;
            showPoints();
            // A place outside the ring has no node to stop on, so the rewards are shown at once,
            // without a run.
            if (prize.place < 1 || prize.place > int(ring().prizes.size()))
                return RewardMsgBox::open(m_game, prize.things);
            m_layout.btn_charge.disable();
            m_isDrawn = true;
            // A LuckyRun can't be assigned because its number of steps is const, so a new one is
            // built in place, from where the last light stopped.
            m_run.emplace(ring().lit, prize.place);
            run(prize.things);
        });
    }
    // Luck of heroes leads to the shop. Luck of pets leads to another activity page, but only if
    // its opening check passes.
    void goWherePointsAre()
    {
        if (m_pool.source != LuckyPool::Pets)
            return ChangeState(m_game, GAME_STATE::STATE_SHOP);
        OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::TianJiangMengChong, m_game.player, [this] {
            setState(m_game, GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::chongwuchouka);
        });
    }
    // Makes one step and then calls itself for the next, so the wait is asked for anew each time
    // and a touch takes effect from the following step.
    void run(const std::vector<RewardTriple>& won)
    {
        after(m_run->wait(), [this, won] {
            auto& [panel, prizes, lit] = ring();
            prizes[size_t(lit - 1)]->light(false);
            // After the last prize comes the first: 10 % 10 + 1 = 1, while 3 becomes 4.
            lit = lit % int(prizes.size()) + 1;
            prizes[size_t(lit - 1)]->light(true);
            m_run->step();
            if (!m_run->isOver())
                return run(won);
            // The run ends first, which lets the rings be chosen and filled again. The rewards
            // wait half a second more, so the player sees where the light stopped.
            m_run.reset();
            m_layout.btn_charge.enable();
            after(500ms, [this, won] {
                m_isDrawn = false;
                RewardMsgBox::open(m_game, won);
            });
        });
    }

    LuckyPool m_pool;
    int m_shown = LuckyPool::Super;
    std::optional<LuckyRun> m_run;
    bool m_isDrawn = false;  // And what it was isn't shown yet.
    NbhuodongLuckyPoolLayerLayout m_layout{*this};
    // These refer to panels of m_layout and must be declared after it. The order is that of the
    // numbers: Common, then Super.
    std::array<Ring, 2> m_rings{Ring{m_layout.goodsPanel, {}}, Ring{m_layout.goodsPanel_2, {}}};
};

const HallEntry<LuckyPoolPage> entry(nbActivityShowType::luckyPool);

}
