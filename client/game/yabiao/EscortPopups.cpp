/*
 * Runs three popups of the escort: choosing a cart, listing its rewards, and looking at a cart on
 * the road, which may be robbed. The choice layer keeps the server's last word in m_choice and the
 * quality it lights up in m_quality; rolling and starting send a request, and the answer updates
 * them or closes the layer. An answer marked as another day's starts the choice afresh. The cart
 * layer works on its own copy of the cart and hands the outcome of a robbery to the caller's
 * CartCalls before it closes.
 */
#include "game/yabiao/EscortPopups.h"

#include "data/Texts.h"
#include "data/data_ui_ui.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/popups/Refreshment.h"
#include "game/popups/RewardItem.h"
#include "rules/EscortRules.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/yabiao_card.h"
#include "layouts/huodong/yabiao_complete.h"
#include "layouts/huodong/yabiao_msgBox.h"
#include "layouts/huodong/yabiao_select.h"

using common::getLanguageString;
using EscortRules::value;
using namespace yaBiaoSystem;

namespace {

enum : int { RobbedOften = 3400005, NoEscortsLeft = 3400006, HasTheBest = 3400010, NewDay = 3400011 };

// Brings any number into 1 to best, since it picks pictures and list entries; 0, which stands for
// no cart drawn yet, becomes 1.
int known(int quality)
{
    return std::clamp(quality, 1, EscortRules::best);
}

void showQuality(Label& label, int quality)
{
    // Both lists need an entry for each quality up to EscortRules::best, as only known guards the
    // index.
    static constexpr std::array s_names{"@lvsebc", "@lansebc", "@zisebc", "@jinsebc"};
    static constexpr std::array s_colours{0x146a2bu, 0x0d5c99u, 0x7b1fa2u, 0x835600u};
    label.setText(common::wordsOf(s_names[size_t(known(quality) - 1)]));
    label.setColor(Color::hex(s_colours[size_t(known(quality) - 1)]));
}

std::string bonusText()  // X1.5
{
    // The last digit is dropped and a point set before the new last one: 150 becomes 15, then 1.5.
    std::string tenths = std::to_string(value(EscortRules::Bonus) / 10);
    tenths.insert(tenths.size() - 1, ".");
    return "X" + tenths;
}

class CartCard final : public Node {
public:
    // The load is worked out once, for the level at opening; a level gained while the popup is
    // open does not change it.
    CartCard(int quality, int level, std::function<void()> call)
        : m_load(EscortRules::load(quality, level))
    {
        m_layout.carImage.setPicture("card_car_0" + std::to_string(quality) + ".png");
        showQuality(m_layout.nameLabel, quality);
        m_layout.callBtn.setVisible(quality == EscortRules::best);
        m_layout.callCost.setText(std::to_string(value(EscortRules::BestPrice)));
        m_layout.callBtn.onTap(std::move(call));
    }
    // The amounts stay as they are and the bonus is only written behind them. Whichever of load
    // and lines is shorter sets the number shown.
    void showLoad(bool hasBonus)
    {
        for (size_t i = 0; i < std::min(m_load.size(), m_layout.rewardName.size()); i++) {
            m_layout.rewardName[i]->setText(RewardEntry{.id = m_load[i].id}.shownName());
            m_layout.rewardNum[i]->setText(
                std::to_string(m_load[i].num) + (hasBonus ? bonusText() : std::string()));
        }
    }
    void choose(bool on) { m_layout.selectFrame.setVisible(on); }
    void setEnabled(bool on) { m_layout.callBtn.setEnabled(on); }

private:
    const std::vector<RewardTriple> m_load;
    HuodongYabiaoCardLayout m_layout{*this};
};

class CartChoiceLayer final : public ShadeLayer {
public:
    using Sent = std::function<void(int quality, const std::string& key)>;
    CartChoiceLayer(Game& game, const CartChoice& first, Sent sent)
        : m_game(game)
        , m_sent(std::move(sent))
    {
        constexpr int s_help = 9;  // Of data_ui_ui.
        // Cards go in by rising quality, so m_cards[i] is quality i + 1; highlight relies on it.
        for (int quality = 1; quality <= EscortRules::best; quality++)
            m_cards.push_back(&m_layout.card[size_t(quality) - 1]->add<CartCard>(
                quality, game.player.m_level, [this] { callBest(); }));
        m_layout.rollCost.setText(std::to_string(value(EscortRules::RollPrice)));
        m_layout.helpLabel.setText(table<data_ui_ui>()[s_help].content);
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.freeBtn.onTap([this] { roll(callNBCar::Roll); });
        m_layout.rollBtn.onTap([this] { roll(callNBCar::Roll); });
        m_layout.startBtn.onTap([this] { start(); });
        add<Refresher>(game, carSelectState());
        game.server.onReply<CartChoice>(*this, [this](const CartChoice& choice) { show(choice); });
        game.server.onReply<RoadState>(*this, [this](const RoadState& road) {
            if (!road.own.name.empty())  // It was sent, though nobody had told.
                close();
        });
        show(first);
        popUp(m_window);
    }

private:
    void show(const CartChoice& choice)
    {
        // A drawn cart that is gone while no escort was used up was lost to a new day. Quality 3
        // with 2 escorts left, then 0 with 2 or 3, is told; 0 with 1 left means the cart has set
        // off.
        if (m_choice.quality > 0 && choice.quality == 0 && choice.escorts >= m_choice.escorts)
            ResMgr::showErr(NewDay);  // Which took the cart that he had drawn or paid for.
        m_choice = choice;
        m_layout.timesLabel.setText(std::to_string(choice.escorts));
        m_layout.robLabel.setText(std::to_string(choice.robberies));
        // The cards show the bonus when choice.bonus is 0, not when it is set.
        for (CartCard* card : m_cards)
            card->showLoad(choice.bonus == 0);
        m_quality = known(choice.quality);
        highlight(m_quality);
        showPrice();
    }
    void showPrice()
    {
        m_layout.freeBtn.setVisible(m_choice.rolls == 0);
        m_layout.rollBtn.setVisible(m_choice.rolls > 0);
    }
    void highlight(int quality)
    {
        for (size_t i = 0; i < m_cards.size(); i++)
            m_cards[i]->choose(int(i) + 1 == quality);
    }

    void callBest()
    {
        if (m_quality == EscortRules::best)
            return ResMgr::showErr(HasTheBest);
        CostTipMsgBox::open(
            value(EscortRules::BestPrice), "@zhaohuanjbc", *this, [this] { roll(callNBCar::Best); });
    }
    void roll(int how)
    {
        // Checked here as well as in callBest, because m_quality may change while the cost box is
        // waiting.
        if (m_quality == EscortRules::best)
            return ResMgr::showErr(HasTheBest);
        m_game.server.send(
            callNBCar{how}, *this,
            [this, how](const CartRolled& reply) {
                if (reply.day == OtherDay)
                    return beginDay();
                // m_choice keeps the number as sent, which show compares later; m_quality is the
                // one fit for the cards.
                m_quality = known(reply.quality);
                m_choice.quality = reply.quality;
                m_choice.rolls = reply.rolls;
                showPrice();
                // For a called cart the light goes straight to the answer; only a roll gets the
                // run.
                if (how == callNBCar::Best)
                    return highlight(m_quality);
                // No second roll and no start until the light has come to rest; hop turns the
                // buttons on again.
                enable(false);
                hop(1);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    // The light goes from card to card, slower and slower, and rests on the one that was drawn.
    void hop(int number)
    {
        // With four cards the run ends on the right one by itself: for quality 3 the last number
        // is 22, and 22 % 4 + 1 = 3. The waits of 10 to 220 ms add up to 2.53 seconds. The test is
        // >= so that the run still ends if m_quality falls on the way.
        constexpr int s_before = 19;
        const bool isLast = number >= s_before + m_quality;
        highlight(isLast ? m_quality : number % EscortRules::best + 1);
        after(10ms * number, [this, number, isLast] { isLast ? enable(true) : hop(number + 1); });
    }
    void enable(bool on)
    {
        for (Button* button : {&m_layout.freeBtn, &m_layout.rollBtn, &m_layout.startBtn})
            button->setEnabled(on);
        for (CartCard* card : m_cards)
            card->setEnabled(on);
    }

    void start()
    {
        if (m_choice.escorts < 1)
            return ResMgr::showErr(NoEscortsLeft);
        m_game.server.send(
            beginRun(), *this,
            [this](const CartSent& reply) {
                if (reply.day == OtherDay)
                    return beginDay();
                // Other results leave the layer open, and m_sent is not called.
                if (reply.result != CartSent::Sent)
                    return;
                m_sent(m_quality, reply.key);
                close();
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void beginDay()
    {
        ResMgr::showErr(NewDay);
        // Emptied so that show finds no drawn cart in it and does not tell of the new day twice.
        m_choice = {};
        // The answer itself is handled by the listener set in the constructor. Without an answer
        // there is nothing to choose from, so a failure closes the layer.
        m_game.server.send(
            carSelectState(), *this, [](const CartChoice&) {},
            [this](const Failure& failure) {
                failure.tip();
                close();
            });
    }

    Game& m_game;
    const Sent m_sent;
    CartChoice m_choice;
    int m_quality = 1;
    std::vector<CartCard*> m_cards;
    // Declared before m_layout, which is built on it.
    Node& m_window{addFrame({})};
    HuodongYabiaoSelectLayout m_layout{m_window};
};

class CartLoadLayer final : public ShadeLayer {
public:
    CartLoadLayer(Game& game, const std::vector<RewardTriple>& rewards)
    {
        for (const RewardEntry& reward : rewardEntries(rewards))
            m_layout.listView.add<RewardItem>(game, reward);
        m_layout.confirmBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    Node& m_window{addFrame({})};
    HuodongYabiaoCompleteLayout m_layout{m_window};
};

class CartLayer final : public ShadeLayer {
public:
    // detail.cart must be there, as it is copied at once. The copy can change: rob raises its
    // count.
    CartLayer(Game& game, const CartEntry& entry, const CartDetail& detail, CartCalls calls)
        : m_game(game)
        , m_entry(entry)
        , m_cart(*detail.cart)
        , m_calls(std::move(calls))
    {
        m_layout.carImage.setPicture("card_car_0" + std::to_string(known(m_cart.quality)) + ".png");
        m_layout.nameLabel.setText(m_cart.name);
        m_layout.levelLabel.setText("LV:" + std::to_string(m_cart.level));
        m_layout.guildLabel.setVisible(!detail.guild.empty());
        m_layout.guildLabel.setText(getLanguageString("@GuildName") + ":[" + detail.guild + "]");
        m_layout.powerLabel.setText(std::to_string(m_cart.power));
        showQuality(m_layout.qualityLabel, m_cart.quality);
        showRobbed();
        showLoad();
        showHeroes();
        // The role's number is turned into text to compare it with m_playerID. On the own cart
        // only going back is offered.
        const bool isOwn = std::to_string(entry.roleId) == game.player.m_playerID;
        m_layout.leaveBtn.setVisible(!isOwn);
        m_layout.robBtn.setVisible(!isOwn);
        m_layout.backBtn.setVisible(isOwn);
        for (Button* button : {&m_layout.closeBtn, &m_layout.leaveBtn, &m_layout.backBtn})
            button->onTap([this] { close(); });
        m_layout.robBtn.onTap([this] { rob(); });
        popUp(m_window);
    }

private:
    void showLoad()
    {
        // Goes by the lines of the layout: lines without a load are hidden, and loads beyond the
        // last line are not shown.
        for (size_t i = 0; i < m_layout.rewardName.size(); i++) {
            const bool isThere = i < m_cart.load.size();
            m_layout.rewardName[i]->setVisible(isThere);
            m_layout.rewardNum[i]->setVisible(isThere);
            if (!isThere)
                continue;
            m_layout.rewardName[i]->setText(RewardEntry{.id = m_cart.load[i].id}.shownName());
            m_layout.rewardNum[i]->setText(std::to_string(m_cart.load[i].num));
        }
    }
    void showHeroes()
    {
        constexpr float s_step = 83, s_side = 78;
        // Six heroes at most; the sixth runs from 415 to 493.
        for (size_t i = 0; i < std::min<size_t>(m_cart.heroes.size(), 6); i++) {
            const ShownHero& hero = m_cart.heroes[i];
            auto& icon = m_layout.heroList.add<Icon>(
                Icon::Look{.type = ITEM_TYPE::xiake, .id = hero.resId, .cls = hero.cls});
            icon.setSize(s_side, s_side);
            icon.setPosition(float(i) * s_step, 5);
        }
    }
    void showRobbed()
    {
        m_layout.robbedLabel.setText(
            std::to_string(m_cart.robbed) + " / " + std::to_string(value(EscortRules::RobbedAtMost)));
    }

    void rob()
    {
        if (m_cart.robbed >= value(EscortRules::RobbedAtMost))
            return ResMgr::showErr(RobbedOften);
        if (!canFightPlayers(m_game))
            return;
        // The level is taken when the request leaves, so fought gets the one from before the fight
        // even if the player has risen by the time of the reply.
        m_game.server.send(
            forceGetCar{std::to_string(m_entry.roleId), m_entry.key}, *this,
            [this, level = m_game.player.m_level](const CartRobbery& reply) {
                if (reply.state == cartHasEnded) {
                    m_calls.ended();
                    return close();
                }
                if (reply.status == CartRobbery::Fought && reply.wasFought()) {
                    m_calls.fought(reply, m_cart, level);
                    return close();
                }
                // Neither ended nor fought: the cart is taken as robbed to the limit, so that the
                // count shows it and the next tap is refused without asking.
                m_cart.robbed = value(EscortRules::RobbedAtMost);
                showRobbed();
                ResMgr::showErr(RobbedOften);
            },
            [this](const Failure& failure) {
                failure.tip();
                if (failure.why == Failure::Lost)  // What it shows may have been robbed meanwhile.
                    close();
            });
    }

    Game& m_game;
    const CartEntry m_entry;
    CartDetail::Cart m_cart;
    const CartCalls m_calls;
    Node& m_window{addFrame({})};
    HuodongYabiaoMsgBoxLayout m_layout{m_window};
};

}

void openCartChoice(
    Game& game, const CartChoice& choice, std::function<void(int quality, const std::string& key)> sent)
{
    openPopup(std::make_unique<CartChoiceLayer>(game, choice, std::move(sent)));
}

void openCartLoad(Game& game, const std::vector<RewardTriple>& rewards)
{
    openPopup(std::make_unique<CartLoadLayer>(game, rewards));
}

ShadeLayer& openCart(Game& game, const CartEntry& entry, const CartDetail& detail, CartCalls calls)
{
    auto layer = std::make_unique<CartLayer>(game, entry, detail, std::move(calls));
    // Taken before the move, which leaves layer empty. The reference holds only as long as the
    // popup exists.
    ShadeLayer& opened = *layer;
    openPopup(std::move(layer));
    return opened;
}
