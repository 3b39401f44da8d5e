// A field: its stages that are open, the newest first, and the boxes that its stars open.
#include "constant/NoticeKey.h"
#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_world_world.h"
#include "game/BaseScene.h"
#include "game/Drama/Drama.h"
#include "game/GameStateManager.h"
#include "game/Maps/FieldButton.h"
#include "game/Maps/Maps.h"
#include "game/Maps/SubmapNewMsg.h"
#include "game/Maps/SubmapRewardLayer.h"
#include "game/Maps/WayOn.h"
#include "game/OpenCheck.h"
#include "game/OpenLayer.h"
#include "game/PageMemoModel.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "network/Servers.h"
#include "rules/CampaignRules.h"
#include "utility/Attention.h"
#include "utility/Effects.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/fuben/sub_map_item.h"
#include "layouts/fuben/sub_map_layer.h"

namespace {

// Shows one field from what MapModel already knows and has the server confirm tries and boxes
// behind it. Taps on a stage or a star box pass through whenFresh, which holds them back until the
// list is confirmed. Changes in the model, the help or the stamina all come back through show,
// which rebuilds stages, boxes and guidance together. The state handler near the end decides which
// lists must be loaded before the scene is built, and openField turns away players whose level is
// too low.
class StageRow final : public Node {
public:
    explicit StageRow(std::function<void(int stage)> open)
    {
        // The handler reads m_stage at the moment of the tap, since refresh may have given the row
        // another stage after it was built.
        m_layout.fightBtn.onTap([this, open] { open(m_stage); });
    }
    void refresh(int stage, const StageState& state, std::string_view guidedBy, bool isPointedAt)
    {
        m_stage = stage;
        const auto& row = table<data_battle_battle>().get(stage);
        m_layout.bossIcon.show(row.icon, row.type);
        m_layout.nameLabel.setText(row.name);
        m_layout.restNum.setText(std::to_string(state.cnt) + "/" + std::to_string(row.number));
        // Stars are capped at what the stage offers: 5 in the state with 3 in the table shows as 3
        // of 3.
        m_layout.starNode.show(std::min(state.star, row.star), row.star);
        guided(m_layout.fightBtn, guidedBy);
        pointAt(m_layout.fightBtn, isPointedAt);
    }

private:
    int m_stage = 0;
    FubenSubMapItemLayout m_layout{*this};
};

class SubMapScene final : public BaseScene {
public:
    // isFresh says that the caller has just loaded this field's list, so that the scene need not
    // ask for it again on entering.
    SubMapScene(Game& game, int field, bool isFresh)
        : BaseScene(game, {.isOther = true, .isHideBottom = true})
        , m_map(game.get<MapModel>())
        , m_row(table<data_field_field>().get(field))
        , m_isFresh(isFresh)
    {
        showBackdrop();
        m_layout.fieldIcon.setPicture("lvl/" + m_row.icon + ".png");
        m_layout.fieldName.setText(m_row.name);
        m_layout.formBtn.onTap([this] { openBoard(m_game); });
        m_layout.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_FUBEN); });
        for (size_t i = 0; i < m_layout.box.size(); i++)
            addPressListener(*m_layout.box[i], [this, i] {
                // The layout counts boxes from 0, the reward layer and the server from 1, so the
                // first box opens as 1.
                whenFresh([this, i] { SubmapRewardLayer::open(m_game, m_row.id, int(i) + 1); });
            });
        guided(*m_layout.box[0], "submap_baoxiang_box");
        m_game.get<PageMemoModel>().keep(page(), m_list);
        show();
        m_map.changed.connect(*this, [this] { show(); });
        m_game.get<HelpModel>().changed.connect(*this, [this] { show(); });
        observe(NoticeKey::CommonUpdate_Label_Tili, [this] { show(); });  // Nobody is led without stamina.
        add<Refresher>(game, getSubLevelList{m_row.id});
    }

    // The way in for a visit that names a stage. It skips the drama that a tap on a row plays
    // first. Such a visit has always loaded the field just before, so whenFresh runs at once.
    void openStage(int stage)
    {
        whenFresh([this, stage] { showStage(stage); });
    }

private:
    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMusic(ResMgr::getSound(world().bgm), true);
        tellNews();
        // A list loaded on the way in counts as the answer: heard runs without a request, and
        // screenReady is still called.
        if (std::exchange(m_isFresh, false))
            heard(true);
        else
            refresh();
    }
    void tellNews()
    {
        // The exchange clears newField as it is announced, so it is told once. A field beyond
        // newestOpen stays noted and waits for a later call: 12 is kept while 11 is the newest
        // open.
        if (m_map.newField && m_map.newField <= m_map.newestOpen())
            showNewPlace(*this, "@NewDungeonUnlock",
                table<data_field_field>().get(std::exchange(m_map.newField, 0)).name);
        OpenLayer::showNews(m_game, *this);
    }
    void showStage(int stage)
    {
        ::openStage(m_game, stage, life().bind([this] { tellNews(); }));  // A sweep may have brought some.
    }

    // What is known is shown at once. Tries and bags are the server's to tell.
    void refresh()
    {
        // Set before the request leaves, so that a tap in the meantime gets the waiting tip and
        // sends no second request.
        m_isAsking = true;
        m_game.server.poll(
            getSubLevelList{m_row.id}, *this, [this](const FieldReply&) { heard(true); },
            [this](const Failure& failure) {
                // A failed poll ends the asking but leaves the list unconfirmed, so the next tap
                // sends a request of its own. A refusal shows its own tip, any other failure the
                // general one about the network.
                heard(false);
                if (failure.why == Failure::Refused)
                    failure.tip();
                else
                    Servers::tellSilence("@wangluoyc");
            });
    }
    // Success and failure both end here, so screenReady is called either way and only m_isFresh
    // tells them apart.
    void heard(bool isFresh)
    {
        m_isAsking = false;
        m_isFresh = isFresh;
        screenReady();
    }
    // Runs then at once on a confirmed list. During a poll the action is dropped, not queued, and
    // the player has to tap again. Otherwise it asks first and runs then only if the answer comes;
    // a failure shows a tip and nothing else happens.
    void whenFresh(std::function<void()> then)
    {
        if (m_isFresh)
            return then();
        if (m_isAsking)
            return show_tip_label("@DataInRequest");
        m_game.server.send(
            getSubLevelList{m_row.id}, *this,
            [this, then](const FieldReply&) {
                heard(true);
                then();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    void showBackdrop()
    {
        m_layout.mapPicture.setPicture("ui/jpg_bg/bigmap/" + world().background + ".jpg");
        const int now = fieldToGoOn(m_game);
        for (const int field : world().arr_field)
            m_layout.fields.add<FieldButton>(table<data_field_field>().get(field)).refresh(m_map, now);
    }

    void show()
    {
        const FieldReply* field = m_map.field(m_row.id);
        if (!field)
            return;
        // The old count is taken before the list is cleared, to tell below whether stages were
        // added.
        const size_t before = m_stages.size();
        m_stages.clear();
        // Each stage goes to the front, so 101, 102, 103 end up as 103, 102, 101. Stages above the
        // level reached are left out.
        for (const auto& [stage, state] : field->stages)
            if (stage <= m_map.level)
                m_stages.insert(m_stages.begin(), stage);
        m_list.resetListByNumChange(int(m_stages.size()));
        // A first fill has before at 0 and leaves the list where it stands. Growing from 4 stages
        // to 5 brings the top into view.
        if (before && before < m_stages.size())
            showNewest();
        m_layout.starNum.setText(std::to_string(field->state.stars) + "/" + std::to_string(m_row.star));
        showBoxes(field->state);
        // The way back is pointed at when help is left, or when the player is led to another
        // field, for instance to 4 while this is 3.
        pointAt(m_layout.backBtn,
            m_game.get<HelpModel>().isAnythingLeft()
                || (isLedThere(m_game) && fieldToGoOn(m_game) != m_row.id));
        showHelp();
    }

    // The list runs from the newest down, so the first hit is the newest stage with both a star
    // and a try left. With 9 unwon, 8 won but without tries and 7 won with four tries, it is 7.
    bool isNewestWon(int stage) const  // The later ones pay more.
    {
        const auto newest = std::ranges::find_if(m_stages, [this](int one) {
            const StageState state = m_map.stage(one);
            return state.star > 0 && state.cnt > 0;
        });
        return newest != m_stages.end() && *newest == stage;
    }
    // The lesson's name wins over the name of the top row, and other rows get none. A row being
    // filled implies that m_stages is not empty, which front needs.
    std::string_view guideTo(int stage) const
    {
        if (isNewestWon(stage) && guidanceLeadsTo(s_newestWon))
            return s_newestWon;
        return stage == m_stages.front() ? "putongfuben_btn_niujiacunliebiao1" : "";
    }

    void showNewest()  // A fight has opened it.
    {
        m_list.toTop();
        m_game.get<PageMemoModel>().clear(page());
    }

    // Where a ring of light leads him comes into sight. Once he has seen it, he may look elsewhere.
    void showHelp()
    {
        const auto stage = std::ranges::find(m_stages, ledTo());
        // The exchange has to stay last: a stage counts as shown only if it is in the list and no
        // lesson leads elsewhere. Led to 12 after 11, it returns 11 and the list scrolls; the next
        // call returns 12 and leaves the list alone.
        if (stage == m_stages.end() || guidanceLeadsTo(s_newestWon)
            || std::exchange(m_shown, *stage) == *stage)
            return;
        m_list.reveal(m_list.place(int(stage - m_stages.begin())), running());
    }
    // 0 means that nobody is led; no row is then pointed at and showHelp finds nothing to reveal.
    int ledTo() const { return isLedThere(m_game) ? stageToGoOn(m_game) : 0; }

    void showBoxes(const FieldState& state)
    {
        const auto boxes = CampaignRules::boxes(m_row);
        m_layout.starBar.setPart(float(state.stars) / float(m_row.star));
        for (size_t i = 0; i < m_layout.box.size(); i++) {
            // A box appears only if the layout, the rules and the state all have it. With three
            // boxes in the rules and two in the state, the third is hidden and its state is never
            // read.
            const bool isThere = i < std::min(boxes.size(), state.box.size());
            m_layout.box[i]->setVisible(isThere);
            if (isThere)
                showBox(i, state.box[i], boxes[i].stars);
        }
    }
    void showBox(size_t i, int state, int stars)
    {
        const char* const looks[]{"close", "open", "end"};
        const bool isReady = state == FieldState::Ready;
        const Node& bar = m_layout.starBar;
        const float end = bar.position().x + bar.size().width;
        // A box stands on the bar in proportion to its stars. On a bar at 100, 300 wide, 10 of 30
        // stars gives 200; all 30 give 400, which is then held at 386.
        const float at = bar.position().x + bar.size().width * float(stars) / float(m_row.star);
        m_layout.box[i]->setPosition(std::min(at, end - 14), 0);  // The last one would leave the board.
        // The clamp keeps the index inside looks whatever number arrives. Taking 1 away relies on
        // Locked being 1 and Taken 3, in the order of the three looks.
        m_layout.boxIcon[i]->setPicture(std::string("submap_box_")
            + looks[std::clamp(state, int(FieldState::Locked), int(FieldState::Taken)) - 1] + "_"
            + std::to_string(i + 1) + ".png");
        m_layout.needStar[i]->setText(std::to_string(stars));
        m_layout.glow[i]->setVisible(isReady);
        m_layout.boxDot[i]->setVisible(isReady);
    }

    static constexpr std::string_view s_newestWon = "submap_zuijin_lvl";  // A lesson's name for it.

    std::string page() const { return "submap_" + std::to_string(m_row.id); }
    const data_world_world& world() const { return table<data_world_world>().get(m_row.world); }

    MapModel& m_map;
    const data_field_field& m_row;
    std::vector<int> m_stages;  // The newest first.
    int m_shown = 0;  // The one that he was led to last.
    bool m_isFresh, m_isAsking = false;
    FubenSubMapLayerLayout m_layout{content()};
    // Has to stay below m_layout, whose listView it is built on, because members are initialized
    // in the order of their declaration.
    TableViewExt& m_list = addRows<StageRow>(
        m_layout.listView, 0,
        [this](StageRow& row, int i) {
            const int stage = m_stages[size_t(i)];
            row.refresh(stage, m_map.stage(stage), guideTo(stage), stage == ledTo());
        },
        [this] {
            return std::make_unique<StageRow>([this](int stage) {
                whenFresh([this, stage] {
                    runDramaBefNpc(m_game, stage, life().bind([this, stage] { showStage(stage); }));
                });
            });
        });
};

struct Visit {
    int field = 0;
    int stage = 0;  // Opened at once.
};

void enter(StateChange& change, const Visit& visit, bool isFresh)
{
    auto scene = std::make_unique<SubMapScene>(change.game, visit.field, isFresh);
    // The reference is taken before the move: the scene passes to change but stays at the same
    // address, so it can still be told to open a stage.
    SubMapScene& shown = *scene;
    change.show(std::move(scene));
    if (visit.stage)
        shown.openStage(visit.stage);
}

// Told nothing, it shows the field where the player was last.
const StateScreen field(GAME_STATE::STATE_SUBMAP, [](StateChange& change) {
    Game& game = change.game;
    const Visit visit = change.message(Visit{game.player.m_cur_normal_fuben_ID});
    // Written back so that the next visit without a message returns to this field.
    game.player.m_cur_normal_fuben_ID = visit.field;
    auto& map = game.get<MapModel>();
    const int world = table<data_field_field>().get(visit.field).world;
    const auto askField = [&change, visit] {
        change.ask(getSubLevelList{visit.field},
            [&change, visit](const FieldReply&) { enter(change, visit, true); });
    };
    // The world's list comes first if its stars are unknown, then the field's. A named stage also
    // forces the field request, even for a known field, so that the stage opens on fresh tries.
    // Otherwise the scene appears at once and polls for itself.
    if (!map.stars(world))
        change.ask(getLevelList{world}, [askField](const WorldReply&) { askField(); });
    else if (!map.field(visit.field) || visit.stage)
        askField();
    else
        enter(change, visit, false);
});

}

// When, and what brings him there meanwhile.
static void tellHowToOpen(Game& game, const data_field_field& field)
{
    constexpr Seconds s_threeLines = 3s;
    const bool maySnatch = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::DuoBao, game.player).open;
    const auto& newest = table<data_field_field>().get(game.get<MapModel>().newestOpen());
    show_tip_label(common::getLanguageString("@FieldOpensAt", field.name, field.level) + "\n"
            + common::getLanguageString(
                maySnatch ? "@FieldOpensBySweeps" : "@FieldOpensByFights", newest.name),
        s_threeLines);
}

void openField(Game& game, int field, int stage)
{
    // The required level itself is enough: for a field of level 30, a player at 29 gets the tip
    // and one at 30 goes in.
    if (const auto& row = table<data_field_field>()[field]; game.player.m_level < row.level)
        return tellHowToOpen(game, row);
    setState(game, GAME_STATE::STATE_SUBMAP, Visit{field, stage});
}
