// Rock, paper, scissors against the drunken swordsman. Each win turns one of three cards.
#include "network/messages/activity/guessing.h"
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/caiquan_layer.h"

#include <algorithm>

namespace {

using common::getLanguageString;

// Hands count from 1 here, while cards count from 0, as turn() sends them and choosePosList keys
// them.
constexpr int s_cards = 3, s_hands = 3;  // 1 a rock, which beats 2, scissors, which beat 3, paper.

// Both show their hands, and then it's known who has won. A touch hurries it.
class Hands final : public ShadeLayer {
public:
    Hands(int hand, bool won, std::function<void()> known)
        : m_known(std::move(known))
    {
        // The other hand is made to fit the result, as there is no draw. Rock (1) that won gives 1
        // % 3 + 1 = 2, scissors; rock that lost gives 2 % 3 + 1 = 3, paper. The remainder wraps
        // paper (3) that won round to 1, rock.
        const int other = (hand + (won ? 0 : 1)) % s_hands + 1;
        const float y = size().height / 2;
        throwHand({.armaName = pictureOf(hand)}).setPosition(150, y);
        // His figure alone carries the callbacks, so the result comes once, at the tagged frame of
        // his throw, and the popup closes when his animation ends.
        Figure& his = throwHand({.armaName = pictureOf(other),
            .frameTag = "atkEff",
            .frameFunc = [this] { tell(); },
            .finishFunc = [this] { close(); }});
        his.setPosition(size().width - 150, y);
        // Mirrored, so that the two figures face each other.
        his.setScale(-1, 1);
        setTouchFunc([this] { close(); });
    }
    // Tells the result before the popup goes, so that a touch ahead of the tagged frame doesn't
    // swallow it.
    void close() override
    {
        tell();
        ShadeLayer::close();
    }

private:
    static std::string pictureOf(int hand)
    {
        // The order follows the numbers of the hands, so hand must be 1 to 3.
        constexpr const char* names[]{"caiquan_shitou", "caiquan_jiandao", "caiquan_bu"};
        return names[hand - 1];
    }
    Figure& throwHand(ResMgr::Arma arma) { return add(ResMgr::createArma(std::move(arma))); }
    void tell()
    {
        // The tagged frame, the end of the animation and a touch can each come here. Emptying
        // m_known before the call lets the first of them through and makes the others do nothing.
        if (const auto known = std::exchange(m_known, {}))
            known();
    }

    std::function<void()> m_known;
};

// m_info holds the server's last state. show() replaces it whole, and the replies to a guess, to
// wine and to a turned card patch single fields. The checks before each request and the numbers on
// the page read the same copy, so a new reply must be written there before showCounts().
class TavernPage final : public HallPage {
public:
    static auto asks() { return std::tuple(getGuessInfo()); }

    explicit TavernPage(const HallPlace& place)
        : HallPage(place)
    {
        m_leaves.setColor({217, 255, 201});
        m_leaves.setAnchor(0.5f, 0.5f);
        m_leaves.setPosition(m_layout.fan_yan.size().width / 2, m_layout.fan_yan.size().height * 0.6f);
        // A place 669 high gives scale 1. One of 803 gives about 1.2, and one of 1003 would give
        // 1.5 but is held at 1.4.
        m_layout.jiujianxian.setScale(std::clamp(place.size.height / 669, 0.9f, 1.4f));

        for (int i = 0; i < s_hands; i++)
            m_layout.hand_btn[size_t(i)]->onTap(whileHeIsThere([this, i] { guess(i + 1); }));
        m_layout.jingjiu_btn.onTap(whileHeIsThere([this] { offerWine(); }));
        m_layout.start_fan_pai_btn.onTap(whileHeIsThere([this] { showCards(true); }));
        // Not wrapped in whileHeIsThere(), so that the way back from the cards still works when he
        // has left.
        m_layout.fanpai_confirm.onTap([this] { showCards(false); });
        for (int i = 0; i < s_cards; i++)
            addPressListener(*m_layout.card[size_t(i)], whileHeIsThere([this, i] { turn(i); }));
        // The list is read at the press, not when the listener is made, so it fits the latest
        // show(). Icons beyond the end of the list do nothing.
        for (size_t i = 0; i < m_layout.item_icon.size(); i++)
            addPressListener(*m_layout.item_icon[i], [this, i] {
                if (i < m_info.itemList.size())
                    ItemInformation::open(m_game, rewardEntries(m_info.itemList)[i]);
            });
    }
    // Runs again with later answers, so each part is set both ways, shown or hidden, and nothing
    // of the former state stays.
    void show(const GuessInfo& info)
    {
        m_info = info;
        const auto gone = [this] {
            m_isGone = true;
            m_leaves.setText(getLanguageString("@WineSwordGodLeave"));
        };
        // Reset before the countdown starts, so that it can't undo what gone() sets. The time is
        // divided by 1000 and kept at 1 or more: 59999 gives 59, and 400 gives 1 instead of 0.
        m_isGone = false;
        countDown(m_leaves, std::max<int64_t>(1, info.endTime / 1000), gone, [](int64_t left) {
            return getLanguageString("@WineSwordGod") + format_time_unit(left)
                + getLanguageString("@AfterLeave");
        });
        const auto things = rewardEntries(info.itemList);
        for (size_t i = 0; i < m_layout.item_icon.size(); i++) {
            const bool isThere = i < things.size();
            m_layout.item_name[i]->setVisible(isThere);
            if (!isThere) {
                m_layout.item_icon[i]->clear();
                continue;
            }
            m_layout.item_icon[i]->refreshIcon(things[i]);
            showName(*m_layout.item_name[i], things[i], ResMgr::Ground::Dark);
        }
        for (int i = 0; i < s_cards; i++) {
            // choosePosList leads from the place of a card to the index of its prize in itemList.
            // A place that isn't in it is still face down.
            const auto open = info.choosePosList.find(i);
            const bool isOpen = open != info.choosePosList.end();
            m_layout.back[size_t(i)]->setVisible(!isOpen);
            m_layout.face[size_t(i)]->setVisible(isOpen);
            // An index outside the list shows an entry with id 0. A negative one is caught too, as
            // the cast to size_t makes it huge.
            if (isOpen)
                showFace(i,
                    size_t(open->second) < things.size() ? things[size_t(open->second)]
                                                         : RewardEntry{.id = 0});
        }
        showCounts();
    }

private:
    // Holds the hall back while the cards are open, but no longer once the swordsman has left, as
    // no card can be turned then.
    bool showsPrize() const override { return m_layout.fanpai_node.visible() && !m_isGone; }
    // m_isGone is looked at when the button is tapped, not when the handler is made, so one
    // wrapper serves before and after he leaves.
    std::function<void()> whileHeIsThere(std::function<void()> act)
    {
        return [this, act = std::move(act)] { m_isGone ? show_tip_label("@ActivityOver") : act(); };
    }
    void showCounts()
    {
        const std::string turns = getLanguageString("@DrawCardTimeLeft") + std::to_string(m_info.chooseCount);
        m_layout.rest_cai_num.setText(std::to_string(m_info.guessCount));
        m_layout.jingjiu_cost.setText(std::to_string(m_info.buyGold));
        m_layout.rest_ttf.setText(turns);
        m_layout.fan_pai_rest.setText(turns);
        m_layout.turnDot.setVisible(m_info.chooseCount > 0);
    }
    void showCards(bool on)
    {
        m_layout.main_node.setVisible(!on);
        m_layout.jiujianxian.setVisible(!on);
        m_layout.fanpai_node.setVisible(on);
    }

    // The request carries no hand. The server alone decides who wins, and the chosen hand only
    // goes to the popup, which finds a matching one for him.
    void guess(int hand)
    {
        if (m_info.guessCount <= 0)
            return show_tip_label("@FingerGuessingTimeNotEnough");
        // The counts are taken over before the check for his leaving, since the guess has been
        // used up on the server either way.
        send(guessing(), [this, hand](const Guessed& guessed) {
            m_info.guessCount = guessed.guessCount;
            m_info.chooseCount = guessed.chooseCount;
            showCounts();
            if (m_isGone)
                return show_tip_label("@ActivityOver");
            const bool won = guessed.win == 1;
            // The first callback comes when the result is known, the second when the popup has
            // closed. A win then opens the cards, and a loss shows the main view.
            openPopup(std::make_unique<Hands>(hand, won, life().bind([this, won] { tell(won); })),
                life().bind([this, won] { showCards(won); }));
        });
    }
    // The animation is added to the scene, not to the page, to lie above the popup with the hands.
    // The tip about the won turn waits until it has finished.
    void tell(bool won) const
    {
        constexpr int aboveHands = 100001;
        ResMgr::playSfx(won ? SFX_NAME::u_caiquanshengli : SFX_NAME::u_caiquanshibai);
        Scene& scene = *Stage::get().scene();
        scene
            .add(ResMgr::createArma({.armaName = won ? "caiquan_chenggong" : "caiquan_shibai",
                     .finishFunc =
                         [won] {
                             if (won)
                                 show_tip_label("@GetCardTime");
                         },
                     .owner = this}),
                aboveHands)
            .setPosition(scene.size().width / 2, scene.size().height / 2);
    }
    void offerWine()
    {
        if (m_info.guessCount > 0)
            return show_tip_label("@HintNoNeetToGiveWine");
        if (m_game.player.m_gold < m_info.buyGold)
            return show_tip_label("@WineGoldNotEnough");
        // A turn not yet used counts like an open card: with one turn left and two cards open, 1 +
        // 2 = 3, and another win would have no card to turn.
        if (m_info.chooseCount + int(m_info.choosePosList.size()) >= s_cards)
            return show_tip_label("@AllPropertyGotToday");
        MsgBox::ask("@HintGiveChance", life().bind([this] {
            send(buyGuessTime(), [this](const GuessBought& bought) {
                // Wine is offered only at a count of 0, so one guess is what he has now. The reply
                // brings just the amount that becomes the shown price.
                m_info.guessCount = 1;
                m_info.buyGold = bought.spend;
                showCounts();
            });
        }));
    }

    // A tap on an open card is ignored without a word, while a missing turn is explained.
    void turn(int card)
    {
        if (m_info.choosePosList.contains(card))
            return;
        if (m_info.chooseCount <= 0)
            return show_tip_label("@DrawCardTimeNotEnough");
        send(guessChoseCard{card}, [this, card](const CardTurned& turned) {
            // The prize changes what he owns, and the reply doesn't carry his own numbers, so both
            // are fetched anew.
            outdateThings(m_game);
            askNumbers();
            m_info.chooseCount = turned.chooseCnt;
            // Noted before the flip begins, so that a tap during it finds the card already open.
            m_info.choosePosList[card] = turned.index;
            showCounts();
            ResMgr::playSfx(SFX_NAME::u_caiquan_fanpai);
            // The prize is captured by value, as the reply may be gone by the time the flip asks
            // for the face.
            ResMgr::flipCard(*m_layout.card[size_t(card)],
                [this, card, thing = rewardEntries(std::vector{turned.item})[0]] { showFace(card, thing); });
        });
    }
    void showFace(int card, const RewardEntry& thing)
    {
        m_layout.back[size_t(card)]->hide();
        m_layout.face[size_t(card)]->show();
        m_layout.prize[size_t(card)]->refresh(thing);
    }

    GuessInfo m_info;
    bool m_isGone = false;
    // Must stand before m_leaves, which is added to a node of this layout while the members are
    // initialised in their order.
    NbhuodongCaiquanLayerLayout m_layout{*this};
    Label& m_leaves{m_layout.fan_yan.add<Label>("", textStyle("onpicture"))};
};

// Constructing this constant is what puts the page into the hall. No gate is named, so the default
// one holds.
const HallEntry<TavernPage> entry(nbActivityShowType::CaiQuan);

}
