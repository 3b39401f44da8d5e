// How a fight against another player has ended, over the field on which the losing side has gone.
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "engine/Row.h"
#include "game/Battle/BattleResult.h"
#include "game/Game.h"
#include "game/popups/ItemList.h"
#include "game/popups/ShengjiLayer.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Words.h"

#include "layouts/battle/prize_card.h"
#include "layouts/battle/versus_result.h"

namespace {

// A prize card that lies on its back until turn is called. A tap only reports itself through the
// callback; the popup decides what the card holds and when it is turned.
class PrizeCard final : public Node {
public:
    // The place delays the start of the pulse by 300ms a card, so the third begins after 600ms and
    // the pulse travels along the row. One round takes 800ms.
    PrizeCard(int place, std::function<void()> picked)
    {
        m_layout.back.onTap(std::move(picked));
        const auto pulse
            = [] { return scaleTo(0.8f, 150ms).then(scaleTo(1, 150ms)).then(delay(500ms)).forever(); };
        m_layout.turning.run(delay(300ms * place).then(pulse()));
    }
    // Stops taps only. A closed card can still be turned.
    void close() { m_layout.back.disable(); }
    void turn(Game& game, const RewardEntry& prize, bool shines)
    {
        // The pulse may be stopped anywhere between 0.8 and full size, so the scale is put back
        // before the flip starts from it.
        m_layout.turning.stopActions();
        m_layout.turning.setScale(1);
        // The prize is copied into the callback, which therefore does not depend on the caller's
        // entry. The back gives way to the face inside it.
        ResMgr::flipCard(m_layout.turning, [this, &game, prize, shines] {
            m_layout.back.hide();
            m_layout.face.show();
            auto& thing = m_layout.face.add<RewardItem>(game, prize);
            thing.setSize(110, 160);
            thing.setAnchor(0.5f, 0.5f);
            thing.setPosition(m_layout.face.size().width / 2, m_layout.face.size().height / 2 - 10);
            if (shines)
                m_layout.glow.add(ResMgr::createArma({.armaName = "baoxiangdakaiguangxiao_xunhuan"}));
        });
    }

private:
    BattlePrizeCardLayout m_layout{*this};
};

// Shows the result and holds the player until a card is picked, if there are any. The constructor
// fills and hides the parts first; pick then unlocks the buttons, and the way out is the leave
// callback of the result.
class VersusPopup final : public ShadeLayer {
public:
    VersusPopup(Game& game, VersusResult result)
        : m_game(game)
        , m_result(std::move(result))
    {
        const bool won = m_result.fought.isWon();
        ResMgr::playSfx(won ? SFX_NAME::u_shengli : SFX_NAME::u_shibai);
        showFighters();
        showGains();
        showCards();
        showThings();
        m_layout.growth.setVisible(!won);
        offerGrowth(m_game, m_layout.growth);
        showWays();
        m_layout.replayBtn.onTap([this] { replay(); });
        m_layout.confirmBtn.onTap([this] { m_result.leave(); });
        // Needs showCards and showWays to have run, since they fill m_cards and m_ways. Without
        // cards the buttons work at once.
        lock(!m_cards.empty());
        // Comes last, because it takes its height from the parts that the steps above have filled,
        // shown or hidden.
        fit();
    }

private:
    void showFighters()
    {
        // A copy, as m_result is const. When the caller gave no own name, the player's name and
        // battle points stand in.
        Versus::Fighter own = m_result.own;
        if (own.name.empty())
            own = {m_game.player.m_name, m_game.player.m_battlepoint};
        m_layout.fighters.show(own, m_result.foe);
        // Without a foe's name the whole pair is hidden, the own side too.
        m_layout.fighters.setVisible(!m_result.foe.name.empty());
    }

    void showGains()
    {
        const auto tell = [this](const std::string& what, const std::string& number, std::string_view look) {
            auto& gain = m_layout.gains.add<Row>(false, 7.f);
            gain.add(words(what, "quiet"));
            gain.add(words(number, look));
        };
        if (m_result.endurance > 0)
            tell("@Niko", "-" + std::to_string(m_result.endurance), "accent");
        // No points means no line, while zero is told as a plain 0 in the accent look. A gain of 5
        // reads +5, and a loss brings its own minus.
        if (m_result.points)
            tell("@jifen", (*m_result.points > 0 ? "+" : "") + std::to_string(*m_result.points),
                *m_result.points > 0 ? "good" : "accent");
        // Coins that showThings lists are not told here as well. After a defeat there is no such
        // list, so the lines appear even when listsCoins is set.
        const bool isListed = m_result.listsCoins && m_result.fought.isWon();
        // The lines follow the order of money. A coin that the fight brought but money does not
        // name stays untold.
        for (const Coin coin : isListed ? std::vector<Coin>() : m_result.money)
            for (const RewardTriple& won : m_result.fought.coins)
                if (won.id == coin)
                    tell(ResMgr::getItemNameByType(ITEM_TYPE::daoju, coin), "+" + std::to_string(won.num),
                        "good");
        m_layout.gains.setVisible(!m_layout.gains.children().empty());
        // The line parts gains from fighters, so it needs both.
        m_layout.line.setVisible(m_layout.gains.visible() && m_layout.fighters.visible());
        m_layout.foundBar.setVisible(m_result.found.has_value());
        if (m_result.found)
            showName(m_layout.foundName, *m_result.found);
    }

    void showCards()
    {
        m_prizes
            = rewardEntries(m_result.fought.isWon() ? m_result.fought.cards : std::vector<RewardTriple>());
        // The index serves for m_cards and m_prizes alike, so both must keep the same order and
        // length.
        for (int i = 0; i < int(m_prizes.size()); i++)
            m_cards.push_back(&m_layout.cards.add<PrizeCard>(i, [this, i] { pick(size_t(i)); }));
        m_layout.tip.setVisible(!m_cards.empty());
        m_layout.cards.setVisible(!m_cards.empty());
        // Shrinks a row wider than 540, never enlarges: 720 gives 0.75. The inner max keeps an
        // empty row from dividing by zero.
        m_layout.cards.setScale(std::min(1.f, 540 / std::max(1.f, m_layout.cards.size().width)));
    }

    void showThings()
    {
        // The same condition as in showGains, so that the coins appear in one place. The list also
        // takes away the replay button.
        const bool lists = m_result.listsCoins && m_result.fought.isWon();
        m_layout.thingsBox.setVisible(lists);
        m_layout.replayBtn.setVisible(!lists);
        if (lists)
            m_layout.things.add<ItemList>(
                m_game, m_layout.things.size().width, rewardEntries(m_result.fought.coins));
    }

    // A single way gets a button of its own, whose size the other two take on; two ways share a
    // row. The layout has room for no more than two.
    void showWays()
    {
        const bool isOnly = m_result.ways.size() == 1;
        if (isOnly) {
            for (Button* button : {&m_layout.replayBtn, &m_layout.confirmBtn})
                button->setSize(m_layout.onlyWay.size());
            m_ways = {&m_layout.onlyWay};
        } else if (!m_result.ways.empty()) {
            m_ways = {m_layout.way[0], m_layout.way[1]};
        }
        m_layout.onlyWay.setVisible(isOnly);
        m_layout.waysRow.setVisible(m_ways.size() > 1);
        // Button and way share an index, on which lock relies later.
        for (size_t i = 0; i < m_ways.size(); i++) {
            m_ways[i]->setTitle(m_result.ways[i].title);
            m_ways[i]->onTap(m_result.ways[i].go);
        }
    }

    void fit()
    {
        // Parts of 400 make a sheet of 482. The title then stands 71 beyond half the sheet's
        // height from its position.
        constexpr float s_above = 54, s_below = 28, s_overSheet = 71;
        Node& sheet = m_layout.sheet;
        sheet.setSize(sheet.size().width, m_layout.parts.size().height + s_above + s_below);
        m_layout.title.setPosition(
            sheet.position().x, sheet.position().y + sheet.size().height / 2 + s_overSheet);
        if (m_result.fought.isWon()) {
            showVictory(m_layout.title);
        } else {
            m_layout.title.setZ(1);  // Victory shines from behind the sheet.
            auto& defeat
                = m_layout.title.add(ResMgr::createArma({.armaName = "zhandoushibai", .isRetain = true}));
            defeat.setPosition(m_layout.title.size().width / 2, 7);
        }
    }

    // A way opens only if it is open by itself, so unlocking does not enable one that the caller
    // has closed.
    void lock(bool waitsForCard)
    {
        m_layout.replayBtn.setEnabled(!waitsForCard);
        m_layout.confirmBtn.setEnabled(!waitsForCard);
        for (size_t i = 0; i < m_ways.size(); i++)
            m_ways[i]->setEnabled(!waitsForCard && m_result.ways[i].isOpen);
    }
    void onEnter() override  // Guidance is there before a button can be pressed.
    {
        // While a card is still to be picked this is skipped, and pick calls screenReady once it
        // has unlocked the buttons.
        if (m_layout.confirmBtn.enabled())
            screenReady();
    }

    void pick(size_t chosen)
    {
        // All cards are closed before anything else, so a second tap during the delay cannot pick
        // again.
        for (PrizeCard* card : m_cards)
            card->close();
        // The first prize goes to whichever card was picked. With prizes A, B, C and the third
        // card chosen the order becomes C, B, A, and the chosen card shows A.
        std::swap(m_prizes[0], m_prizes[chosen]);
        m_cards[chosen]->turn(m_game, m_prizes[chosen], true);
        m_layout.cardTip.setText(common::wordsOf("@GetRewards"));
        // The picked card has 600ms to itself before the buttons open and the others turn.
        after(600ms, [this, chosen] {
            lock(false);
            screenReady();
            for (size_t i = 0; i < m_cards.size(); i++)
                if (i != chosen)
                    m_cards[i]->turn(m_game, m_prizes[i], false);
        });
        // Counted from the pick, not from the turning of the others. The callback is optional.
        after(1s, [this] {
            if (m_result.turned)
                m_result.turned();
        });
    }

    // Plays the stored record again. The closure holds its own copy of it, and the end merely
    // leaves the battle, so this popup is found as it was and no second result is opened.
    void replay()
    {
        openBattle(m_game,
            {.kind = m_result.replay,
                .opponent = m_result.foe.name,
                .isPassed = true,
                .ask = [record = m_result.fought.record()](int, auto play) { play({record}); },
                .ended = [](const BattleWave&) { leaveBattle(); }});
    }
    // The back key does what the confirm button does, and nothing while that is locked.
    void back() override
    {
        if (m_layout.confirmBtn.enabled())
            m_result.leave();
    }

    Game& m_game;
    const VersusResult m_result;
    // Apart from m_result, because pick swaps its entries.
    std::vector<RewardEntry> m_prizes;
    std::vector<PrizeCard*> m_cards;
    std::vector<Button*> m_ways;
    BattleVersusResultLayout m_layout{*this};
};

}

void showVersus(Game& game, VersusResult result)
{
    // Read before the result is moved away. The new level is opened after the popup, and a
    // levelBefore of zero means that none is told.
    const int before = result.levelBefore;
    openPopup(std::make_unique<VersusPopup>(game, std::move(result)));
    if (before > 0 && game.player.m_level > before)
        ShengjiLayer::open(game, before, game.player.m_level);
}

void openVersus(Game& game, VersusResult result, FightType kind)
{
    askAfterFight(game);
    // Shared, because both callbacks below need the result and outlive this call. The popup gets a
    // copy of its own.
    const auto fight = std::make_shared<const VersusResult>(std::move(result));
    openBattle(game,
        {.kind = kind,
            .opponent = fight->foe.name,
            .ask = [fight](int, auto play) { play({fight->fought.record()}); },
            .ended = [&game, fight](const BattleWave&) { showVersus(game, *fight); }});
}
