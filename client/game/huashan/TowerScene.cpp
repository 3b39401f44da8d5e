// The tower: the player climbs it floor by floor, and opens a chest on each.
#include "data/Texts.h"
#include "data/data_lunjian_lunjian.h"
#include "engine/Settings.h"
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/Refresher.h"
#include "game/huashan/Defenders.h"
#include "game/owned/ItemModel.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/RewardPreview.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/Effects.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/huashan/huashan_hero_pos.h"
#include "layouts/huashan/huashan_reset_msg.h"
#include "layouts/huashan/huashan_scene.h"

using common::getLanguageString;

namespace {

Vec2 middleOf(const Node& node)
{
    return {node.size().width / 2, node.size().height / 2};
}

// Who stands on a floor: those who hold it, or the player.
class Marker final : public Node {
public:
    explicit Marker(std::function<void()> tapped) { m_layout.marker.onTap(std::move(tapped)); }

    void showParty(int floor, const TowerParty& party, bool isBeaten)
    {
        // The party names the hero to be shown by id. If that id isn't among its heroes the first
        // one stands in, and an empty party leaves the picture as it was.
        const auto shown = std::ranges::find(party.heroes, party.shown, &TowerParty::Hero::id);
        if (shown != party.heroes.end())
            showHero(m_layout.hero, shown->card, shown->cls);
        else if (!party.heroes.empty())
            showHero(m_layout.hero, party.heroes[0].card, party.heroes[0].cls);
        // Markers are used again with each new state, so everything that showPlayer() changes is
        // set back here, and a floor held again after a reset loses its grey.
        m_layout.hero.setGrey(isBeaten);
        m_layout.flag.setPicture(isBeaten ? "huashan_board_0.png" : "theme/board_now.png");
        m_layout.flag.setSize(104, 37);
        m_layout.flag.show();
        m_layout.nameFlag.hide();
        m_layout.indexLabel.setText(std::to_string(floor) + getLanguageString("@Ceng"));
    }
    // Runs after showParty() on the player's floor and undoes its grey and its flag.
    void showPlayer(const std::string& name, const TowerHero& lead)
    {
        showHero(m_layout.hero, lead.card, lead.cls);
        m_layout.hero.setGrey(false);
        m_layout.flag.hide();
        m_layout.nameFlag.show();
        m_layout.nameLabel.setText(name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(lead.star, ResMgr::Ground::Dark));
    }
    void fadeAway(const TowerHero& lead)  // He was here a moment ago.
    {
        // The trace is an image of its own, so the marker can already show the beaten party
        // beneath it. It removes itself after 800 ms.
        auto& trace = add<Image>(ResMgr::getMidImage(lead.card, lead.cls));
        trace.setSize(m_layout.hero.size());
        trace.setAnchor(m_layout.hero.anchor());
        trace.setPosition(m_layout.hero.position());
        trace.run(fadeOut(800ms).then(removeSelf()));
    }

private:
    static void showHero(Image& picture, int card, int cls)
    {
        picture.setPicture(ResMgr::getMidImage(card, cls));
        picture.setSize(112, 126);
    }

    HuashanHuashanHeroPosLayout m_layout{*this};
};

// Asks before a reset. While free ones are left it shows the free text, otherwise the price and
// how many paid ones remain.
class ResetBox final : public ShadeLayer {
public:
    ResetBox(const TowerState& state, std::function<void()> reset)
    {
        const bool isFree = state.freeResets > 0;
        m_layout.freeNode.setVisible(isFree);
        m_layout.costNode.setVisible(!isFree);
        m_layout.costLabel.setText(getLanguageString("@SwordfightReset", state.price));
        m_layout.remainLabel.setText(getLanguageString("@SwordfightTime", state.paidResets));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.cancelBtn.onTap([this] { close(); });
        m_layout.confirmBtn.onTap([this, reset = std::move(reset)] {
            // Copied before close(), which may end the box together with this handler and the
            // callback it holds.
            const auto confirmed = reset;
            close();
            confirmed();
        });
        popUp(m_window);
    }

private:
    // Must stay above m_layout: members are built in the order of declaration, and the layout is
    // built inside this window.
    Node& m_window{addFrame({500, 300})};
    HuashanHuashanResetMsgLayout m_layout{m_window};
};

// Draws the whole tower from the latest TowerState. Replies of that type reach show(), whichever
// request brought them, so the requests here needn't draw anything themselves. A tap on a floor
// leads through choose() to the defenders and on to watch(); leaving the fight asks for a new
// state, and that state brings the climb.
class TowerScene final : public BaseScene {
public:
    TowerScene(Game& game, const TowerState& first)
        : BaseScene(game, {})
    {
        // Sixteen markers, for the start and 15 floors, so here the index is the floor itself.
        // Chests begin at floor 1.
        for (int floor = 0; floor <= s_floors; floor++)
            m_markers[size_t(floor)] = &place(floor).add<Marker>([this, floor] { choose(floor); });
        for (int floor = 1; floor <= s_floors; floor++)
            addPressListener(chest(floor), [this, floor] { open(floor); });
        m_layout.touchLayer.setBounce(false);
        m_layout.cloudNode.add(ResMgr::createArma({.armaName = "lunjian_yunceng", .isRetain = true}));

        m_layout.resetBtn.onTap([this] { askToReset(); });
        m_layout.infoBtn.onTap(
            [] { SplitDescLayer::open(getLanguageString("@HuashanText"), "@TowerRulesTitle"); });
        m_layout.rewardBtn.onTap([this] { showRewards(); });
        m_layout.shopBtn.setVisible(ENABLE_HUASHAN_SHOP);
        m_layout.shopBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUASHAN_SHOP); });

        game.server.onReply<TowerState>(*this, [this](const TowerState& state) { show(state); });
        add<Refresher>(game, huashan::state());
        // Comes last, because it needs the markers and the layout in place.
        show(first);
    }

private:
    // The layout's places and chests and the table of floors must all reach this number.
    static constexpr int s_floors = 15;
    static constexpr std::string_view s_climbed = "HUASHAN_FLOOR";  // The climb to it has been seen.

    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        screenReady();
    }

    Node& place(int floor) { return floor ? *m_layout.pos[size_t(floor) - 1] : m_layout.start; }
    Image& chest(int floor) { return *m_layout.box[size_t(floor) - 1]; }
    Marker& marker(int floor) { return *m_markers[size_t(floor)]; }
    // Only the count is looked at, so chests must be taken from the bottom without gaps: five
    // opened means floors 1 to 5. open() and choose() keep it so.
    bool isOpened(int floor) const { return floor <= int(m_state.opened.size()); }

    void ask()
    {
        m_game.server.send(
            huashan::state(), *this, [](const TowerState&) {}, [](const Failure& failure) { failure.tip(); });
    }
    // After a fight all that is seen here is old until the server has told what has become of it.
    bool isOutdated()
    {
        // The tap that finds the state old is dropped and just asks for a new one. The player taps
        // again once it has come.
        if (!m_isFresh)
            ask();
        return !m_isFresh;
    }

    void show(const TowerState& state)
    {
        m_state = state;
        // Markers and chests are indexed by this floor, so a value beyond the last one is brought
        // back: 17 becomes 15.
        m_state.floor = std::clamp(state.floor, TowerState::untouched, s_floors);
        m_isFresh = true;
        const int leading = m_game.player.m_gender;
        const auto lead = std::ranges::find(m_state.heroes, leading, &TowerHero::card);
        m_lead = lead != m_state.heroes.end() ? *lead : TowerHero{.card = leading, .star = 4};

        // An untouched tower is below 0 and is drawn as floor 0.
        const int floor = std::max(0, m_state.floor);
        const bool isFree = state.freeResets > 0;
        m_layout.floorLabel.setText(getLanguageString("@CurrentLevel", floor));
        m_layout.resetTitle.setPicture(isFree ? "huashan_reset_num.png" : "huashan_reset_vip_num.png");
        m_layout.resetNum.setText(std::to_string(isFree ? state.freeResets : state.paidResets));
        // Stops at the shorter of the two, so missing parties leave their markers alone and extra
        // ones are ignored. At floor 6, markers 1 to 6 turn grey, and stand() then puts the player
        // on 6.
        for (int n = 1; n <= std::min(s_floors, int(m_state.parties.size())); n++)
            marker(n).showParty(n, m_state.parties[size_t(n) - 1], n <= floor);
        marker(0).showPlayer(m_game.player.m_name, m_lead);
        marker(0).setVisible(floor == 0);
        showChests();

        const std::string climbed = towerMemo(m_game, s_climbed);
        // The climb is played once for a floor whose chest still waits. With 5 remembered and
        // floor 6 reached it runs; the next state finds 6 remembered and just stands there.
        const bool isNew = floor > 0 && !isOpened(floor) && Settings::integer(climbed) != floor;
        // Stored before the climb begins, so a state that comes in the middle of it doesn't start
        // a second one. A reset stores a lower floor, and the climbs are seen again.
        Settings::set(climbed, floor);
        if (isNew)
            climb(floor);
        else
            stand(floor);
    }

    void showChests()
    {
        // The old glow goes first, since the chest it lies on may have been taken.
        if (m_glow)
            std::exchange(m_glow, nullptr)->remove();
        for (int floor = 1; floor <= s_floors; floor++) {
            // At most one chest waits at a time, because choose() lets nobody past a closed one.
            // That is why a single m_glow is enough.
            const bool isWon = floor <= m_state.floor && !isOpened(floor);
            const int look = isWon ? 2 : isOpened(floor) ? 1 : 3;
            chest(floor).setPicture("huashan_box_"
                + std::to_string(table<data_lunjian_lunjian>()[floor].chest) + "_" + std::to_string(look)
                + ".png");
            if (isWon) {
                m_glow = &chest(floor).add(
                    ResMgr::createArma({.armaName = "fubenjiangli_shanguang", .isRetain = true}));
                m_glow->setPosition(middleOf(chest(floor)));
            }
        }
    }

    // The player can look down to the foot, but not above the floor on which he stands.
    float heightOf(int floor)
    {
        constexpr float s_below = 140;
        // The height at which the tower's top meets the top of the view. With a top at 2000 and a
        // view of 900 it is 1100: a floor at 600 gives 460, one at 1500 stops at 1100. The inner
        // max keeps the bounds in order when the tower is shorter than the view.
        const float most = m_layout.tower.bounds().top() - m_layout.touchLayer.size().height;
        return floor ? std::clamp(place(floor).position().y - s_below, 0.f, std::max(0.f, most)) : 0;
    }
    // Heights count upwards, while the scroll's offset falls as the view rises.
    void look(float height) { m_layout.touchLayer.setOffset({0, -height}); }
    void lookFrom(int floor)
    {
        Scroll& view = m_layout.touchLayer;
        // The content is taller than the view by just the height of this floor, so that is as far
        // up as the player can scroll. The size has to be set before the offset.
        view.setContentSize({view.size().width, view.size().height + heightOf(floor)});
        look(heightOf(floor));
    }
    void stand(int floor)
    {
        if (std::exchange(m_stands, floor) != floor)  // Who looks around meanwhile isn't called back.
            lookFrom(floor);
        // Must come after showParty(), which has drawn this floor as beaten.
        marker(floor).showPlayer(m_game.player.m_name, m_lead);
        pointOnward();
    }

    // From the floor below: there he is gone, here he comes down, and the view follows him. The player can go
    // on after a while, even if that should never end.
    void climb(int floor)
    {
        constexpr int s_aboveAll = 1000;
        // Invisible, but above everything, to hold back taps during the climb. It goes after 4 s
        // by itself or earlier through free.
        auto& mask
            = add(std::make_unique<MaskLayer>(MaskLayer::Params{.color = {0, 0, 0, 0}, .removeTime = 4s}),
                s_aboveAll);
        // Bound to the mask's life and not the scene's, as the mask may be gone before the climb
        // is over.
        const auto free = mask.life().bind([&mask] { mask.remove(); });
        lookFrom(floor - 1);
        pointOnward();
        // show() has hidden the start, but on the way to floor 1 the trace fades there, so it is
        // needed until the first effect ends.
        marker(0).setVisible(floor == 1);
        marker(floor - 1).fadeAway(m_lead);
        // The second effect starts when the first has finished, and the arrival when the second
        // has.
        play("lunjian_qi", floor - 1, [this, floor, free] {
            marker(0).hide();
            play("lunjian_luo", floor, [this, floor, free] {
                // Another state may have come meanwhile. If its floor differs, show() has already
                // dealt with it, and the mask goes by its own time.
                if (floor == m_state.floor)
                    arrive(floor, free);
            });
        });
    }
    void arrive(int floor, std::function<void()> then)
    {
        // stand() first opens the scroll range up to the new floor and may jump there; look(from)
        // puts the view back at once, so that the glide can start from below.
        stand(floor);
        const float from = heightOf(floor - 1), to = heightOf(floor);
        look(from);
        run(over(1s, [this, from, to](Node&, float part) {
            // From 460 to 600 the view rises by 140 times the eased part. Only when it has arrived
            // does then() take the mask away.
            look(from + (to - from) * eased(Ease::InOut, part));
        }).then(call(std::move(then))));
    }
    void play(const std::string& effect, int floor, std::function<void()> then)
    {
        // Drawn at 10, below the arrow's 20, when both are on the same place.
        auto& played = place(floor).add(
            ResMgr::createArma({.armaName = effect, .finishFunc = std::move(then), .owner = this}), 10);
        played.setPosition(middleOf(place(floor)));
    }

    void pointOnward()
    {
        const int floor = std::max(0, m_state.floor);
        // A waiting chest comes before the next floor, in keeping with choose(). At the summit
        // with its chest taken nothing is left to point at, and the arrow goes.
        if (floor > 0 && !isOpened(floor))
            point(chest(floor));
        else if (floor < s_floors)
            point(place(floor + 1));
        else if (m_arrow)
            std::exchange(m_arrow, nullptr)->remove();
    }
    void point(Node& at)
    {
        // The arrow is a child of what it points at, so it is removed there and made anew at the
        // next place.
        if (m_arrow)
            m_arrow->remove();
        m_arrow = &at.add(std::make_unique<Image>("huashan_arrow.png"), 20);
        m_arrow->setAnchor(0.5f, 0);
        m_arrow->setScale(0.7f);
        m_arrow->setPosition(at.size().width / 2, at.size().height + 6);
        m_arrow->run(moveBy({0, 30}, 600ms).then(moveBy({0, -30}, 600ms)).forever());
    }

    void choose(int floor)
    {
        // The start and floors without a party do nothing, and they are ruled out before
        // isOutdated() so that they don't send a request.
        if (floor < 1 || floor > int(m_state.parties.size()) || isOutdated())
            return;
        constexpr int s_floorBelowStands = 1600009;
        // From floor 6 the player can tap up to 7, and 8 is refused. An untouched tower counts as
        // 0, so floor 1 is open.
        if (floor > std::max(0, m_state.floor) + 1)
            return ResMgr::showErr(s_floorBelowStands);
        // Beaten floors pass both checks, and their window opens to be looked at; it refuses the
        // fight itself.
        if (floor > 1 && !isOpened(floor - 1))
            return show_tip_label("@HintRewardGet");
        // The party is copied into the callback, as m_state may be replaced before the fight is
        // over.
        openDefenders(m_game, m_state, floor,
            life().bind([this, party = m_state.parties[size_t(floor) - 1]](
                            const TowerFought& fought) { watch(party, fought); }));
    }
    void watch(const TowerParty& party, const TowerFought& fought)
    {
        // From here until the next show(), taps on floors, chests and the reset just ask for a new
        // state.
        m_isFresh = false;
        openVersus(m_game,
            {.fought = fought,
                .own = {m_game.player.m_name, fought.power},
                .foe = {party.name, party.power},
                .replay = LUNJIAN,
                .leave = life().bind([this] {
                    leaveBattle();
                    ask();
                })},
            LUNJIAN);
    }

    void open(int floor)
    {
        if (isOutdated())
            return;
        if (isOpened(floor))
            return show_tip_label("@HintChestGot");
        // Lower floors are already ruled out as opened. At floor 6 with five chests taken, 1 to 5
        // say so, 6 is sent and 7 hasn't begun.
        if (floor != m_state.floor)
            return show_tip_label("@StageNotBegin");
        m_game.server.send(
            huashan::getaward{floor}, *this,
            [this, floor](const TowerChest& reply) {
                // Returns before the chest is counted as opened, so it can be tapped again once
                // there is room.
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                m_game.get<ItemModel>().outdate();
                m_game.get<GiftModel>().outdate();
                // Counted here without a new state, so the next floor can be chosen. The picture
                // and the arrow follow when the reward box is confirmed.
                m_state.opened.push_back(floor);
                RewardMsgBox::open(m_game,
                    {.title = "@Get",
                        .cellDatas = rewardEntries(reply.things),
                        .confirmFunc = life().bind([this] {
                            showChests();
                            pointOnward();
                        })});
            },
            [](const Failure& failure) { failure.tip(); });
    }

    void askToReset()
    {
        if (isOutdated())
            return;
        // Nothing has been done in an untouched tower, so there is nothing to reset.
        if (m_state.floor == TowerState::untouched)
            return show_tip_label("@HintResetNoNeed");
        if (m_state.freeResets > 0)
            return offerReset();
        m_game.server.send(  // A new day may have brought free ones.
            huashan::state(), *this, [this](const TowerState&) { offerReset(); },
            [](const Failure& failure) { failure.tip(); });
    }
    void offerReset()
    {
        openPopup(std::make_unique<ResetBox>(m_state, life().bind([this] { reset(); })));
    }
    void reset()
    {
        huashan::reset message;
        // Free resets go first and leave gold as the message has it. With neither free nor paid
        // ones left nothing is sent.
        if (m_state.freeResets < 1) {
            if (m_state.paidResets < 1)
                return show_tip_label("@HintResetTimeLack");
            message.gold = m_state.price;
        }
        m_game.server.send(
            message, *this,
            [this](const TowerState&) {
                // The remembered team belongs to the climb that has ended, so the next fight
                // starts from an empty choice. The new state is drawn by show().
                Settings::remove(towerMemo(m_game, chosenTeam));
                Settings::flush();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    void showRewards()
    {
        RewardPreview preview{.title = "@TalkSwordReward", .rows = {}};
        for (const auto& floor : table<data_lunjian_lunjian>())
            preview.rows.push_back(previewOf(floor, m_game.player.m_level));
        openRewardPreview(m_game, std::move(preview));
    }

    // The last state received, with its floor clamped; between states open() adds the chests
    // taken.
    TowerState m_state;
    TowerHero m_lead;
    bool m_isFresh = false;
    // No floor equals -1, so the first stand() moves the view.
    int m_stands = -1;  // On this floor.
    std::array<Marker*, s_floors + 1> m_markers{};
    // Null when there is none. Both nodes belong to what they lie on, and these pointers are how
    // they are found again to be removed.
    Node *m_arrow = nullptr, *m_glow = nullptr;
    HuashanHuashanSceneLayout m_layout{content()};
};

// The scene is made when the first state has come, so it never has to draw an empty tower. change
// is held by reference and must last until then.
const StateScreen tower(GAME_STATE::STATE_HUASHAN, {OPENCHECK_TYPE::HuashanLunjian}, [](StateChange& change) {
    change.ask(huashan::state(), [&change](const TowerState& first) {
        change.show(std::make_unique<TowerScene>(change.game, first));
    });
});

}
