// Carts on the road: the player sends his own, sees it on its way, and robs those of others.
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/OpenLayer.h"
#include "game/Refresher.h"
#include "game/popups/SplitDescLayer.h"
#include "game/yabiao/EscortPopups.h"
#include "game/yabiao/EscortRoad.h"
#include "network/messages/usr.h"
#include "rules/EnduranceRules.h"
#include "rules/EscortRules.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/huodong/yabiao_scene.h"

#include <charconv>
#include <deque>

namespace {

using namespace yaBiaoSystem;
using EscortRules::value;

// Keeps the road in step with the server. A full RoadState rebuilds it, and in between the scene
// changes it by itself: it adds the cart just sent, claims the load when the own cart arrives and
// fills the places of others one by one. Whether the load comes with a RoadState or as an answer
// of its own, it ends in hasArrived(), which removes the cart so that the load is told once.
class EscortScene final : public BaseScene {
public:
    EscortScene(Game& game, const RoadState& first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_road(m_layout.carts.add<EscortRoad>(m_layout.carts.size(), game.get<Lanes>(),
              EscortRoad::Calls{.tapped = [this](const CartEntry& cart) { inspect(cart); },
                  .arrived = [this](int64_t role) { m_arrived.push_back(role); },
                  .ownArrived = [this] { claim(); }}))
    {
        m_layout.mapView.setContentSize(m_layout.road.size());
        m_layout.mapView.setOffset({});
        m_layout.mapView.setBounce(false);
        m_layout.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUODONG); });
        m_layout.helpBtn.onTap([] { SplitDescLayer::open(HelpText::Escort); });
        m_layout.yabiaoBtn.onTap([this] { m_road.own() ? hurry() : choose(); });
        m_layout.shuaxinBtn.onTap([this] { refresh(); });
        // Takes in the state whoever asked for it, so askAnew() itself only has to keep its flag.
        m_game.server.onReply<RoadState>(*this, [this](const RoadState& state) { show(state); });
        add<Refresher>(game, yaBiaoSystem::getBaseInfo());
        every(1s, [this] { replaceOne(); });
        show(first);
        goToOwn(true);
    }

private:
    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        after(0s, [this] { showRewards(); });
        OpenLayer::showNews(m_game, *this);
        screenReady();
    }

    // --- The road ---

    void askAnew()
    {
        // While this is set claim() holds back. Both outcomes must clear it, or a cart that
        // arrives by itself would no longer be unloaded.
        m_isAsking = true;
        m_game.server.send(
            yaBiaoSystem::getBaseInfo(), *this, [this](const RoadState&) { m_isAsking = false; },
            [this](const Failure& failure) {
                m_isAsking = false;
                failure.tip();
            });
    }
    void show(const RoadState& state)
    {
        // The new state brings its own others, so places freed on the old road are no longer to be
        // filled.
        m_arrived.clear();
        m_road.show(state);
        m_game.player._yaBiaoCollTime = state.pause;
        showPause();
        showOwn();
        if (state.state == RoadState::Arrived && !m_road.own())
            hasArrived(state.rewards);
    }
    void showOwn() { m_layout.yabiaoBtn.setTitle(m_road.own() ? "@EscortHurry" : "@yabiao"); }
    void goToOwn(bool animated)
    {
        constexpr float s_plate = 50;  // His time, and the view's foot.
        const float behind = m_layout.yabiaoBtn.bounds().top() + s_plate;  // Above the buttons.
        Scroll& view = m_layout.mapView;
        // With the button's top at 150, the carts at 0 and the own cart at 670, the offset is 200
        // - 670 = -470, unless the map ends before. The inner min keeps the bounds in order where
        // the least offset is above 0, as std::clamp needs.
        if (const auto own = m_road.own())
            view.setOffset({0,
                               std::clamp(behind - m_layout.carts.position().y - own->height,
                                   std::min(0.f, view.leastOffset().y), 0.f)},
                animated);
    }

    void refresh()
    {
        if (m_game.player._yaBiaoCollTime > 0)
            return show_tip_label("@shuaxinsjwd");
        m_game.server.send(
            refreshAllEnemy(), *this,
            [this](const CartList& others) {
                m_arrived.clear();
                m_road.replaceOthers(others);
                // The pause starts only with an answer, so a failed try can be repeated at once.
                m_game.player._yaBiaoCollTime = value(EscortRules::Pause);
                showPause();
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void showPause()
    {
        Button& button = m_layout.shuaxinBtn;
        // The player's value isn't lowered second by second here. It stays until the countdown
        // ends and sets it to 0, which is what refresh() waits for.
        const int left = m_game.player._yaBiaoCollTime;
        button.setEnabled(left == 0);
        countDown(
            button.title(), left,
            [this] {
                m_game.player._yaBiaoCollTime = 0;
                m_layout.shuaxinBtn.setEnabled(true);
            },
            [](int64_t seconds) { return seconds > 0 ? format_time(seconds) : common::wordsOf("@Refresh"); });
    }
    void replaceOne()
    {
        if (m_arrived.empty())
            return;
        const std::string role = std::to_string(m_arrived.front());
        // Taken off before the answer comes, so a failed question isn't repeated.
        m_arrived.pop_front();
        m_game.server.poll(
            refreshSigleEnemy{role}, *this, [this](const CartList& others) { m_road.putOthers(others); },
            [](const Failure&) {});
    }

    // --- The own cart ---

    void choose()
    {
        m_game.server.send(
            carSelectState(), *this,
            [this](const CartChoice& choice) {
                openCartChoice(m_game, choice,
                    life().bind([this](int quality, const std::string& key) { sent(quality, key); }));
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void sent(int quality, const std::string& key)
    {
        const Player& player = m_game.player;
        int64_t role = 0;
        std::from_chars(player.m_playerID.data(), player.m_playerID.data() + player.m_playerID.size(), role);
        // Put on the road without asking for its state, with the whole way before it: 30 minutes
        // would be 1800 seconds.
        m_road.putOwn({quality, player.m_name, player.m_level, role, value(EscortRules::Minutes) * 60, key});
        showOwn();
        goToOwn(false);
        askPurse();  // It may have been one of the day's missions.
    }
    void askPurse()
    {
        // The leading colons pick the player's message. The one of the same name in yaBiaoSystem
        // asks about the road.
        m_game.server.poll(
            ::getBaseInfo(), *this, [](const PlayerInfo&) {}, [](const Failure&) {});
    }

    void hurry()
    {
        // The button calls this only with an own cart on the road. One that has arrived is still
        // here when its unloading failed or was held back by claim(), and its load is then fetched
        // without the price.
        if (m_road.own()->hasArrived)  // Its load wasn't told.
            return unload(getRewords());
        CostTipMsgBox::openWhile([this] { return m_road.own() && !m_road.own()->hasArrived; },
            value(EscortRules::HurryPrice), "@lijiwcyb", *this, [this] { unload(beginRunWithSpeedUp()); });
    }
    void claim()
    {
        if (!m_isAsking)  // Else the answer brings what it carried.
            unload(getRewords());
    }
    template <class M> void unload(M message)
    {
        // The arrival, the button and the paid hurry can meet here. Until the first is answered,
        // the others send nothing.
        if (std::exchange(m_isUnloading, true))
            return;
        m_game.server.send(
            message, *this,
            [this](const Rewards& rewards) {
                m_isUnloading = false;
                if (m_road.own())  // Else the road has told of it.
                    hasArrived(rewards);
            },
            [this](const Failure& failure) {
                m_isUnloading = false;
                failure.tip();
            });
    }
    void hasArrived(const std::vector<RewardTriple>& rewards)
    {
        // Closes a window that is open about the own cart. The button's title comes after the
        // removal, since showOwn() asks the road whether there is a cart.
        m_ownIsHome.emit();
        m_road.removeOwn();
        showOwn();
        m_rewards = rewards;
        if (running())
            showRewards();
    }
    void showRewards()  // Once the player is here.
    {
        // Emptied as it is read, so a later onEnter() doesn't tell it again. An empty list still
        // counts as a load to tell.
        if (const auto rewards = std::exchange(m_rewards, {})) {
            openCartLoad(m_game, *rewards);
            askPurse();
        }
    }

    // --- Others' carts ---

    void inspect(const CartEntry& cart)
    {
        m_game.server.send(
            getCarInfo{std::to_string(cart.roleId), cart.key}, *this,
            [this, cart](const CartDetail& detail) {
                if (detail.state == cartHasEnded || !detail.cart)
                    return end(cart);
                ShadeLayer& window = openCart(m_game, cart, detail,
                    {.ended = life().bind([this, cart] { end(cart); }),
                        .fought = life().bind([this](const auto&... told) { watch(told...); })});
                if (std::to_string(cart.roleId) == m_game.player.m_playerID)
                    m_ownIsHome.connect(window, [&window] { window.close(); });
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void end(const CartEntry& cart)
    {
        constexpr int s_hasArrived = 3400007;
        ResMgr::showErr(s_hasArrived);
        // For the own cart this leads through ownArrived to claim().
        m_road.finish(cart.roleId);
    }
    void watch(const CartRobbery& reply, const CartDetail::Cart& owner, int levelBefore)
    {
        const int endurance = rules<EnduranceRules>().aFight;
        // Taken off here without waiting for the server's figure, and never below 0.
        m_game.player.m_energy = std::max<int64_t>(0, m_game.player.m_energy - endurance);
        openVersus(m_game,
            {.fought = reply,
                .foe = {owner.name, owner.power},
                .endurance = endurance,
                .money = {Coins::Honour, Coins::Experience},
                .listsCoins = true,
                .levelBefore = levelBefore,
                .leave = life().bind([this] {
                    leaveBattle();
                    askAnew();
                })});
    }

    std::deque<int64_t> m_arrived;  // Others whose place is free.
    bool m_isAsking = false, m_isUnloading = false;
    Signal<> m_ownIsHome;
    std::optional<std::vector<RewardTriple>> m_rewards;  // To be told.
    // Must stand before m_road, which is built inside m_layout.carts: members are made in this
    // order.
    HuodongYabiaoSceneLayout m_layout{content()};
    EscortRoad& m_road;
};

const StateScreen escort(GAME_STATE::STATE_YABIAO_SCENE, {OPENCHECK_TYPE::YABIAO}, [](StateChange& change) {
    // The scene is made only with the first answer in hand, because its own listener for RoadState
    // doesn't exist before that.
    change.ask(yaBiaoSystem::getBaseInfo(), [&change](const RoadState& first) {
        change.show(std::make_unique<EscortScene>(change.game, first));
    });
});

}
