/*
 * Runs the shop's recruitment page and tells the tutorial when a draw is free. A RecruitState from
 * the server replaces the page's figures and winds both countdowns. A tap goes through mayDraw,
 * which checks tokens, free draws and coins, and then to the server as recrute. The reply corrects
 * m_state, rewinds the clock of that draw and opens the result, whose button for drawing again
 * comes back to draw. FreeDraws listens to the same replies on its own, so lessons get their
 * answer without the page being open.
 */
#include "game/shop/RecruitPage.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "engine/Clock.h"
#include "game/Game.h"
#include "game/Marquee.h"
#include "game/Refresher.h"
#include "game/Tutorial/Tutorial.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/shop/Coin.h"
#include "game/shop/RecruitPopups.h"
#include "game/shop/shop.h"
#include "network/Voice.h"
#include "rules/RecruitRules.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include <limits>

namespace {

// When a draw costs nothing. Asked for when a lesson would lead there: home only knows how many there are.
class FreeDraws {
public:
    explicit FreeDraws(Game& game)
        : m_game(game)
    {
        game.server.onReply<RecruitState>(*this, [this](const RecruitState& state) {
            // The server sends seconds left, which are kept as moments on the steady clock. With 0
            // left the draw is free at once; with 30 it is free half a minute from now, without
            // another question.
            m_freeFrom = {{Recruiting::Small, Clock::steady() + double(state.clocks.small)},
                {Recruiting::Great, Clock::steady() + double(state.clocks.great)}};
        });
        game.server.onReply<recrute>(*this, [this](const RecruitReply& reply, const recrute& asked) {
            m_freeFrom[asked.t] = Clock::steady() + double(reply.clock);
        });
    }
    // As long as nothing is known about this kind, the answer is true, and the server is asked in
    // the background. A lesson may thus be led here before the reply corrects it.
    bool isFree(Recruiting kind)
    {
        if (const auto from = m_freeFrom.find(kind); from != m_freeFrom.end())
            return from->second <= Clock::steady();
        // exchange returns the old value, so only the first call sends the question. The handler
        // for success is empty because the onReply in the constructor takes in the state.
        if (!std::exchange(m_isAsking, true))
            m_game.server.poll(
                getPubStat(), *this, [](const RecruitState&) {},
                [this](const Failure&) {
                    // The clock never reaches infinity, so after a failure neither draw counts as
                    // free and nothing is asked again. A later RecruitState, or the reply to a
                    // draw, still overwrites it.
                    m_freeFrom[Recruiting::Small] = m_freeFrom[Recruiting::Great]
                        = std::numeric_limits<double>::infinity();
                });
        return true;
    }
    const Life& life() const { return m_life; }

private:
    Game& m_game;
    Life m_life;
    std::map<Recruiting, double> m_freeFrom;
    bool m_isAsking = false;
};

// The names of these aims have to match those given to guided(): the first two are the guidedBy of
// m_small and m_great, and the third marks the button for one draw in RecruitChoice.
const LessonAim small(
    "shangcheng_zhaomu", [](Game& game) { return game.get<FreeDraws>().isFree(Recruiting::Small); });
const LessonAim great(
    "shangcheng_haojie", [](Game& game) { return game.get<FreeDraws>().isFree(Recruiting::Great); });
const LessonAim greatOne(
    "shangcheng_haojie_yici", [](Game& game) { return game.get<FreeDraws>().isFree(Recruiting::Great); });

}

// The comma expression sets the size before the layout is built on this node. m_small and m_great
// hold references into m_layout, so it has to stay declared before them.
RecruitPage::RecruitPage(Game& game, Size size, const RecruitState& first)
    : m_game(game)
    , m_layout((setSize(size), *this))
    , m_small{Recruiting::Small, m_layout.nbHeroBtn, "shangcheng_zhaomu", m_layout.bCard_node,
          m_layout.bCardDelayTimeLabel, m_layout.bCard_FreeLbl, m_layout.bCard_dot}
    , m_great{Recruiting::Great, m_layout.superNBHeroBtn, "shangcheng_haojie", m_layout.aCard_node,
          m_layout.aCardDelayTimeLabel, m_layout.aCard_FreeLbl, m_layout.aCard_dot}
{
    for (Image* sign : {&m_layout.bMoney_sign, &m_layout.aMoney_sign})
        sign->setPicture(ShopCoin(game.player).picture);
    m_layout.tag_preview.onTap([this] { openHeroPreview(m_game); });
    m_layout.commonHeroBtn.onTap([this] { draw(Recruiting::Token, 1); });
    m_layout.nbHeroBtn.onTap([this] { draw(Recruiting::Small, 1); });
    // This button asks for the count first. isFree and untilSure are read at the tap, so the popup
    // shows them as they are then.
    m_layout.superNBHeroBtn.onTap([this] {
        openRecruitChoice(m_game, m_great.isFree, m_state.untilSure, *this,
            [this](int count) { draw(Recruiting::Great, count); });
    });
    game.server.onReply<RecruitState>(*this, [this](const RecruitState& state) { show(state); });
    add<Refresher>(game, getPubStat());
    show(first);
}

void RecruitPage::show(const RecruitState& state)
{
    m_state = state;
    showState();
    wind(m_small, state.clocks.small);
    wind(m_great, state.clocks.great);
}

void RecruitPage::showState()
{
    m_layout.zhaomulingNumLabel.setText(std::to_string(m_state.tokens.held));
    m_layout.tag_first_4.setVisible(!m_state.drawn.small);
    m_layout.tag_first_5.setVisible(!m_state.drawn.great);
    m_layout.promiseLabel.setText(
        common::getLanguageString(m_state.drawn.small ? "@RecruitTwo" : "@RecruitFourNow"));
    // At 0 the very next draw is the sure one, which has a text of its own.
    m_layout.guaranteeLabel.setText(m_state.untilSure
            ? common::getLanguageString("@RecruitSure", m_state.untilSure)
            : common::getLanguageString("@RecruitSureNow"));
}

// Accepts 0 up to freeEvery for this kind. Anything else raises an alert and is taken as the
// longest wait, so a value such as -5 doesn't make a draw look free. At 0 the draw is free
// immediately; otherwise the countdown frees it at its end. The callback's reference to draw is to
// a member of the page, whose layout also holds the label.
void RecruitPage::wind(FreeDraw& draw, int64_t seconds)
{
    const int64_t most = RecruitRules::freeEvery(draw.kind);
    if (seconds < 0 || seconds > most) {
        Voice::get().alert({"@Hint", "@fuwuqidjs", "@OK"});
        seconds = most;
    }
    setFree(draw, seconds == 0);
    countDown(draw.left, seconds, [this, &draw] { setFree(draw, true); });
}

void RecruitPage::setFree(FreeDraw& draw, bool isFree)
{
    draw.isFree = isFree;
    draw.clock.setVisible(!isFree);
    draw.words.setVisible(isFree);
    draw.dot.setVisible(isFree);
    guided(draw.button, isFree ? draw.guidedBy : "");  // Nobody is led to pay.
    // Counted afresh from both draws at each change, so it stays between 0 and 2. While the first
    // state is shown, m_great still counts as not free until it has been wound as well.
    m_game.player.m_choukaNum = m_small.isFree + m_great.isFree;
}

// --- Drawing ---

bool RecruitPage::mayDraw(Recruiting kind, int count) const
{
    constexpr int noToken = 400006;
    // Tokens are checked apart from coins: one held is enough, and count plays no part.
    if (kind == Recruiting::Token) {
        if (m_state.tokens.held <= 0)
            ResMgr::showErr(noToken);
        return m_state.tokens.held > 0;
    }
    // A free draw covers a single one. Ten at once need the full price even while one is free.
    if (count == 1 && (kind == Recruiting::Small ? m_small : m_great).isFree)
        return true;
    const ShopCoin coin(m_game.player);
    // Exactly the price is enough; only less is turned down, with the coin's own text.
    if (coin.held < RecruitRules::price(kind, count)) {
        show_tip_label(coin.tooLittle);
        return false;
    }
    return true;
}

void RecruitPage::draw(Recruiting kind, int count)
{
    if (mayDraw(kind, count))
        m_game.server.send(
            recrute{kind, count}, *this, [this, kind](const RecruitReply& reply) { show(reply, kind); },
            [](const Failure& failure) { failure.tip(); });
}

void RecruitPage::show(const RecruitReply& reply, Recruiting kind)
{
    // With full bags the method ends here: the figures and clocks stay as they were and no result
    // opens. A lesson waiting for the result's exit button would find none, so that part is left.
    if (!reply.fullBags.empty()) {
        if (guidanceLeadsTo("zhaojiang_result_exit"))  // He can be fetched later.
            m_game.get<TutoMgr>().leavePart();
        return LackBagSpaceLayer::open(m_game, reply.fullBags);
    }
    if (reply.heroes.empty())
        return;
    if (kind == Recruiting::Token) {
        // These changes keep the page right until the next RecruitState replaces m_state as a
        // whole. The clock sent with the reply is used for the two kinds that have a countdown.
        m_state.tokens.held--;
    } else if (kind == Recruiting::Small) {
        m_state.drawn.small = 1;
        wind(m_small, reply.clock);
    } else {
        m_state.drawn.great = 1;
        m_state.untilSure = reply.untilSure;
        wind(m_great, reply.clock);
    }
    // Comes after the branches, since the labels are read from m_state.
    showState();

    for (const RecruitedHero& hero : reply.heroes) {
        const data_card_card& card = ResMgr::getCardData(hero.id);
        constexpr int remarkable = 5;  // News runs along the top of the screens.
        if (card.star[0] >= remarkable)
            m_game.get<Marquee>().showPlayerGetHero(card.name, card.star[0]);
    }
    // Built last, so it carries the tokens, untilSure and free state as they are after this draw.
    // Drawing again is bound to the page's life and goes through draw, so tokens and coins are
    // checked anew each time.
    openRecruited(m_game,
        {.kind = kind,
            .heroes = reply.heroes,
            .untilSure = m_state.untilSure,
            .again = life().bind([this, kind](int count) { draw(kind, count); }),
            .tokens = m_state.tokens.held,
            .points = reply.points,
            .oneIsFree = kind == Recruiting::Great && m_great.isFree});
}
