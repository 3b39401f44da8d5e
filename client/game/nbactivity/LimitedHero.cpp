// The stage of the heroes who can be drawn for a few days.
#include "network/messages/activity/limitedHero.h"
#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_message_message.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/JifenRewordBox.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "game/shop/shop.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/LowTip.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/Swipe.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/limit_hero_chest.h"
#include "layouts/nbhuodong/limit_hero_layer.h"
#include "layouts/nbhuodong/limit_hero_rank.h"

#include <deque>

namespace {

using common::getLanguageString;

// Runs the limited hero event: shows the heroes on offer, draws one for free or for gold, and
// hands out chests for points. The full reply goes through show(LimitedHeroes), which stores it in
// m_heroes and redraws everything. A draw goes through draw() to show(LimitedHeroDrawn), which
// replaces the standing and redraws just that part. Chests go from look() to open(), which marks
// them as taken in the same m_heroes. m_isOver and m_isFree are set by countdowns and checked
// before a draw is sent.
constexpr int s_rules = 17;  // A row of data_message_message.
constexpr int s_beyond = 1000;  // Ranks aren't told from here on.

// 999 is written as a number, 1000 already as the text. The page and the result of a draw both use
// it, so they agree.
std::string rankText(int rank)
{
    return rank < s_beyond ? std::to_string(rank) : getLanguageString("@Over1000Persons");
}

class RankLine final : public Node {
public:
    void refresh(const LimitedHeroStanding::Ranked& one)
    {
        // Places count from zero, so place 0 is written as 1.
        m_layout.name.setText(std::to_string(one.place + 1) + "." + one.name);
        m_layout.score.setText(std::to_string(one.points));
    }

private:
    NbhuodongLimitHeroRankLayout m_layout{*this};
};

// "排名 2-3名可获得：钟离白石", each word in its colour.
class RewardLine final : public Row {
public:
    // Writes just the opening words; the caller adds the prizes with say().
    explicit RewardLine(const std::string& band)
    {
        say(getLanguageString("@Rank"), {255, 211, 92});
        say(band, {201, 255, 176});
        say(getLanguageString("@kehuode"), {255, 244, 214});
    }
    // Each call appends a label to the row, so words must be said in reading order.
    void say(const std::string& text, Color color)
    {
        TextStyle look = textStyle("dim");
        look.size = 19;
        add<Label>(text, look).setColor(color);
    }
};

class LimitedHeroPage final : public HallPage {
public:
    static auto asks() { return std::tuple(getLimitInitData()); }

    explicit LimitedHeroPage(const HallPlace& place)
        : HallPage(place)
        , m_stand(m_layout.limit_bg.add<Node>())
        , m_chestPlace(m_layout.progressNode.add<Node>())
        , m_ranks(addRows<RankLine>(m_layout.table_bg, 0,
              [this](RankLine& line, int i) { line.refresh(m_heroes.best[size_t(i)]); }))
    {
        placeStand();
        m_layout.goldLight.add(ResMgr::createArma({.armaName = "xianshihaojie_yuanbaochouqu"}));
        m_layout.desc_btn.onTap([] { SplitDescLayer::open(HelpText(s_rules)); });
        m_layout.free_btn.onTap([this] { drawFree(); });
        m_layout.gold_btn.onTap([this] { drawForGold(); });
        addPressListener(m_layout.left_arrow, [this] { turn(-1); });
        addPressListener(m_layout.right_arrow, [this] { turn(1); });
        // Also called once by hand, so that the label has its number before the first notice about
        // gold.
        const auto showGold = [this] { m_layout.yuanbao.setText(std::to_string(m_game.player.m_gold)); };
        observe(NoticeKey::CommonUpdate_Label_Gold, showGold);
        showGold();
    }
    // Can run again on a living page, so each part clears or overwrites what it showed before. The
    // order matters: the offer is filtered before m_hero is fitted to it, and the end of the event
    // is settled before showStanding() reads m_isOver.
    void show(const LimitedHeroes& heroes)
    {
        m_heroes = heroes;
        m_offered.clear();
        // A zero is an empty slot. Leaving it out keeps m_offered dense, so that m_hero can be
        // used as its index directly.
        for (const int hero : heroes.offer.heroes)
            if (hero)
                m_offered.push_back(hero);
        m_layout.hero_ttf.setText(getLanguageString("@ActivityTime", heroes.from, heroes.until));
        // Reset before the countdown starts, as end() sets it; resetting it afterwards could undo
        // an end that was already reported.
        m_isOver = false;
        countEvent(
            m_layout.rest_time_ttf, leftUntil(m_game, heroes.ends), [this] { end(); }, format_time);
        // Keeps the hero being looked at where possible. If the third was shown and two are left,
        // index 2 becomes 1; an empty offer gives 0.
        m_hero = std::min(m_hero, m_offered.empty() ? 0 : m_offered.size() - 1);
        showHero();
        showRewards();
        showStanding();
    }

private:
    void end()
    {
        // The flag stops both kinds of draw. Chests don't check it, so they can still be opened
        // from this page.
        m_isOver = true;
        m_layout.freeDot.setVisible(false);
    }

    // --- The heroes ---

    void placeStand()
    {
        constexpr float foot = 295;
        const Size screen = Stage::get().size();
        m_stand.setPosition(screen.width / 2, foot);
        // Shrinks the figure on relatively wider screens: 0.85 at 640 by 1136, about 0.64 at 768
        // by 1024.
        m_stand.setScale(0.85f * (640.f / 1136) / (screen.width / screen.height));
        Node& area = m_layout.limit_bg.add<Node>();
        area.setPosition(0, foot);
        // The touch area reaches from the feet to the top of the page and leaves out what lies
        // below them.
        area.setSize(screen.width, size().height - foot);
        constexpr float least = 51;
        // A tap opens the hero's information and a swipe calls turn(), as the arrows do. With
        // fewer than two heroes the stand is held, as there is nothing to turn to.
        addSwipe(area, m_stand,
            {.tapped =
                    [this] {
                        if (!m_offered.empty())
                            ItemInformation::open(
                                m_game, {.type = ITEM_TYPE::xiake, .id = m_offered[m_hero]});
                    },
                .turn = [this](int way) { return turn(way); },
                .isHeld = [this] { return m_offered.size() < 2; },
                .least = least});
    }
    bool turn(int way)
    {
        // A step back from 0 wraps round to the largest size_t, so the one comparison below
        // catches both ends, and an empty offer too.
        const size_t next = m_hero + size_t(way);
        if (next >= m_offered.size())
            return false;
        m_hero = next;
        showHero();
        return true;
    }
    void showHero()
    {
        m_layout.left_arrow.setVisible(m_hero > 0);
        // Adds to m_hero instead of subtracting from the size, which would wrap round for an empty
        // offer.
        m_layout.right_arrow.setVisible(m_hero + 1 < m_offered.size());
        // Comes before the check for an empty offer, so that no old figure is left standing.
        m_stand.removeChildren();
        if (m_offered.empty())
            return;
        const data_card_card& card = ResMgr::getCardData(m_offered[m_hero]);
        auto& figure = m_stand.add<Image>(ResMgr::getLargeImage(ITEM_TYPE::xiake, card.id));
        figure.setAnchor(0.5f, 0);
        breathe(figure);
        m_layout.cur_hero_name.setText(card.name);
        m_layout.cur_hero_name.setColor(ResMgr::getNameColor(card.star[0], ResMgr::Ground::Dark));
        m_layout.star_node.show(card.star[0]);
    }

    // --- What draws have brought ---

    void showStanding()
    {
        // At least 1, so that a maximum of zero neither divides by zero nor counts as full luck.
        // The bar stops at its full length even if luck exceeds the maximum.
        const float most = float(std::max(1, m_heroes.mostLuck));
        const bool isLucky = float(m_heroes.luck) >= most;
        m_layout.luck_bg.setPart(std::min(1.f, float(m_heroes.luck) / most));
        m_layout.luckLabel.setText(std::to_string(m_heroes.luck) + "/" + std::to_string(m_heroes.mostLuck));
        m_layout.luckFull.removeChildren();
        if (isLucky)
            m_layout.luckFull.add(ResMgr::createArma({.armaName = "xianshihaojie_xingyunzhiman"}));
        m_layout.drawLeftLabel.setText(m_heroes.untilSure > 0
                ? getLanguageString("@DrawCardForHero", m_heroes.untilSure)
                : getLanguageString("@DrawCardForHero2"));
        m_layout.goldCostLabel.setText(std::to_string(m_heroes.cost));
        m_layout.rank.setText(rankText(m_heroes.rank));
        m_layout.score.setText(std::to_string(m_heroes.points));
        countDown(m_layout.freeLabel, m_heroes.untilFree, [this] { setFree(true); });
        // Follows countDown() so that, when a draw is already free, the free text is what remains
        // in the label they share.
        setFree(m_heroes.untilFree <= 0);
        // The lines read m_heroes.best by index, so the number of rows has to follow it before
        // they are reloaded.
        m_ranks.resetListByNumChange(int(m_heroes.best.size()));
        m_ranks.reloadData();
        showChests();
    }
    // Leaves the label alone while the draw isn't free, as the countdown owns it then. The dot
    // also needs a running event, but m_isFree is stored either way.
    void setFree(bool isFree)
    {
        m_isFree = isFree;
        m_layout.freeDot.setVisible(isFree && !m_isOver);
        if (isFree)
            m_layout.freeLabel.setText(getLanguageString("@DrawCardFree"));
    }
    void showRewards()
    {
        m_layout.rewardLines.removeChildren();
        // Rewards are matched to bands by index, so there may not be more of them than bands. The
        // last band is also the one used for lastReward.
        const std::string bands[]{" " + getLanguageString("@DI") + "1", " 2-3", " 4-20", " 21-50"};
        const auto colorOf = [](int star) { return ResMgr::getNameColor(star, ResMgr::Ground::Dark); };
        for (size_t band = 0; band < m_heroes.offer.rewards.size(); band++) {
            auto& line = m_layout.rewardLines.add<RewardLine>(bands[band]);
            std::string comma;
            for (const int hero : m_heroes.offer.rewards[band]) {
                const data_card_card& card = ResMgr::getCardData(hero);
                // The exchange returns the old comma and stores a new one: the first name gets
                // nothing before it, later ones a ",".
                line.say(std::exchange(comma, ",") + card.name, colorOf(card.star[0]));
            }
        }
        constexpr int great = 5;  // Stars.
        if (!m_heroes.offer.lastReward.empty())
            m_layout.rewardLines.add<RewardLine>(bands[3]).say(
                std::to_string(m_heroes.offer.lastReward[0]) + getLanguageString("@FiveStarHero"),
                colorOf(great));
    }

    // --- Chests ---

    void showChests()
    {
        const auto& offer = m_heroes.offer;
        // The three lists are read with one index, so the shortest sets how many chests are shown.
        const size_t count = std::min({offer.chests.size(), offer.held.size(), m_heroes.taken.size()});
        // The last chest's need is the full length of the bar, so the needs are taken to be
        // rising. It is at least 1, as it divides below.
        const float all = count ? float(std::max(1, offer.chests[count - 1])) : 1;
        m_layout.progressNode.setPart(std::min(1.f, float(m_heroes.points) / all));
        m_chestPlace.removeChildren();
        for (size_t i = 0; i < count; i++) {
            Node& place = m_chestPlace.add<Node>();
            NbhuodongLimitHeroChestLayout chest(place);
            place.setAnchor(0.5f, 0);
            // With needs up to 500 and a bar 600 wide, the chest for 100 stands at 120 - 10 = 110,
            // near the point where the bar reaches 100.
            place.setPosition(m_layout.progressNode.size().width * float(offer.chests[i]) / all - 10, -9);
            chest.score.setText(std::to_string(offer.chests[i]));
            chest.box.onTap([this, i] { look(i); });
            // Taken is checked first, since a taken chest has usually been reached as well. One
            // that is neither keeps the layout's picture, yet can still be tapped to see what it
            // holds.
            if (m_heroes.taken[i]) {
                chest.box.setPicture("submap_box_end_3.png");
            } else if (m_heroes.points >= offer.chests[i]) {
                chest.box.setPicture("submap_box_open_3.png");
                chest.glow.add(ResMgr::createArma({.armaName = "fubenjiangli_shanguang"}));
            }
        }
    }
    void look(size_t chest)
    {
        const int needs = m_heroes.offer.chests[chest];
        const bool isTaken = m_heroes.taken[chest];
        JifenRewordBox::Params box{.titleDis = "@xianshihaojiejianglitishi",
            .cellDatas = rewardEntries(m_heroes.offer.held[chest]),
            .num = needs,
            .jifen = m_heroes.points,
            .taken = isTaken};
        // The box gets an action just for a chest that is reached and not yet taken; otherwise it
        // merely shows the contents.
        if (!isTaken && m_heroes.points >= needs)
            box.confirmFunc = life().bind([this, chest] { open(chest); });
        JifenRewordBox::open(m_game, std::move(box));
    }
    void open(size_t chest)
    {
        send(formation::openBoxReq{int(chest)}, [this, chest](const auto&) {
            outdateThings(m_game);
            askNumbers();
            RewardMsgBox::open(m_game, m_heroes.offer.held[chest]);
            // Marked here after the server's reply, so that the chest changes at once without
            // asking for the whole event again. A second look() then offers no action.
            m_heroes.taken[chest] = 1;
            showChests();
        });
    }

    // --- Draws ---

    void drawFree()
    {
        constexpr int notYet = 18;  // Of the message table.
        // The end of the event is checked before the free draw, because m_isFree can still be true
        // after it.
        if (m_isOver)
            show_tip_label("@ActivityOver");
        else if (!m_isFree)
            ResMgr::showMsg(notYet);
        else
            draw(true);
    }
    void drawForGold()
    {
        if (m_isOver)
            show_tip_label("@ActivityOver");
        else if (m_game.player.m_gold < m_heroes.cost)
            show_tip_label("@PriceEnough");
        else
            draw(false);
    }
    void draw(bool isFree)
    {
        m_game.server.send(
            drawLimitHero{isFree}, *this,
            [this, isFree](const LimitedHeroDrawn& drawn) { show(drawn, isFree); },
            [this](const Failure& failure) {
                failed(failure);
                // This one failure also closes the window of drawn heroes, which may be open from
                // an earlier draw when the player draws again.
                if (failure.why == Failure::Lost)
                    closeRecruited();
            });
    }
    void show(const LimitedHeroDrawn& drawn, bool wasFree)
    {
        outdateThings(m_game);
        askNumbers();
        // Must be taken before the next line overwrites the old luck: going from 64 to 74 gives
        // 10.
        const int luck = drawn.luck - m_heroes.luck;
        // Overwrites just the LimitedHeroStanding part of m_heroes; what LimitedHeroes adds to it
        // stays from the last full reply.
        static_cast<LimitedHeroStanding&>(m_heroes) = drawn;
        showStanding();
        // With full luck the result shows no gain, and a tip names the first hero on offer
        // instead. The offer must not be empty, as m_offered[0] is read for that tip.
        const bool isSure = drawn.luck >= drawn.mostLuck && !m_offered.empty();
        openRecruited(m_game,
            {.kind = Recruiting::Limited,
                .heroes = {drawn.hero},
                .untilSure = drawn.untilSure,
                .again = life().bind([this](int) { drawForGold(); }),
                .points = isSure ? 0 : luck,
                .cost = drawn.cost,
                .scores
                = {std::to_string(drawn.gained), std::to_string(drawn.points), rankText(drawn.rank)}});
        constexpr int luckIsFull = 19, nextFree = 20;  // Of the message table.
        if (isSure)
            show_low_tip(
                table<data_message_message>()[luckIsFull].text + ResMgr::getCardData(m_offered[0]).name);
        if (wasFree)  // Once the tip of luck has been read.
            after(1500ms, [] { show_low_tip(table<data_message_message>()[nextFree].text, 1500ms); });
    }

    LimitedHeroes m_heroes;
    std::vector<int> m_offered;
    size_t m_hero = 0;  // That is shown of them.
    bool m_isOver = false, m_isFree = false;
    // Must stay above the members below: they are built in this order, and m_stand, m_chestPlace
    // and m_ranks are added to nodes of the layout.
    NbhuodongLimitHeroLayerLayout m_layout{*this};
    Node &m_stand, &m_chestPlace;
    TableViewExt& m_ranks;
};

const HallEntry<LimitedHeroPage> entry({nbActivityShowType::LimitHero, OPENCHECK_TYPE::LimitHero});

}
