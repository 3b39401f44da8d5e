// The map of a world with its fields, and the band of all worlds above it.
#include "data/data_field_field.h"
#include "data/data_world_world.h"
#include "game/BaseScene.h"
#include "game/Drama/Drama.h"
#include "game/GameStateManager.h"
#include "game/Maps/FieldButton.h"
#include "game/Maps/Maps.h"
#include "game/Maps/SubmapNewMsg.h"
#include "game/Maps/WayOn.h"
#include "game/PageMemoModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"
#include "utility/Attention.h"
#include "utility/BaseBoard.h"
#include "utility/Effects.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/ScrollArrows.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/fuben/big_map_arrows.h"
#include "layouts/fuben/big_map_layer.h"
#include "layouts/fuben/big_map_up_cell.h"

namespace {

// Shows one world as a scrolled picture with its field buttons, under a band of tabs for all
// worlds. MapModel holds which world is shown, what is open and what is new, and the scene reads
// it afresh. A tapped tab goes through choose, which switches the model and rebuilds the map,
// while a change of MapModel or HelpModel leads to refresh, which updates the buttons that stand
// there. The state screen at the end opens the scene once the model has the stars of the shown
// world, asking the server if need be.
constexpr float s_tile = 32;
constexpr auto s_bandPage = "big_map_up_icon";

class WorldTab final : public Node {
public:
    void refresh(const data_world_world& world, const MapModel& map)
    {
        const bool isShown = world.id == map.shownWorld();
        m_layout.picture.setPicture(world.icon + ".png");
        m_layout.picture.setTint(Color::hex(isShown ? 0xffffff : 0x646464));
        m_layout.frame.setVisible(isShown);
        // bigMap is the highest open world: were it 3, world 3 would have no lock and world 4
        // would.
        m_layout.lock.setVisible(world.id > map.bigMap);
        m_layout.nameLabel.setText(world.name);
        m_layout.nameLabel.setColor(Color::hex(isShown ? 0xffffff : 0x898989));
        m_layout.redTip.setVisible(map.hasBox(world.id));
    }
    void unlock()  // The lock grows and goes.
    {
        // refresh has hidden the lock of a world that is open, so it must be shown again before it
        // can fade.
        m_layout.lock.setVisible(true);
        m_layout.lock.run(delay(400ms).then(scaleTo(1.5f, 250ms)).with(fadeOut(500ms)).then(call([this] {
            m_layout.lock.hide();
        })));
    }

private:
    FubenBigMapUpCellLayout m_layout{*this};
};

// A world's place in this list is also the index of its tab; placeOf finds it again from the id.
std::vector<const data_world_world*> allWorlds()
{
    std::vector<const data_world_world*> worlds;
    for (const auto& world : table<data_world_world>())
        worlds.push_back(&world);
    return worlds;
}

std::string pictureOf(const data_world_world& world)
{
    return "ui/jpg_bg/bigmap/" + world.background + ".jpg";
}

class BigMapScene final : public BaseScene {
public:
    explicit BigMapScene(Game& game)
        : BaseScene(game, {})
        , m_map(game.get<MapModel>())
        , m_band(m_layout.worldBand.add<HorizonListBg>())
        , m_tabs(addTabs())
    {
        const FubenBigMapArrowsLayout arrows(m_band);
        showArrows(m_tabs, arrows.leftArrow, arrows.rightArrow);
        yieldToLessons(m_signs);
        m_layout.mapView.setBounce(false);
        m_layout.boxAbove.onTap([this] { showBox(Beyond::Above); });
        m_layout.boxBelow.onTap([this] { showBox(Beyond::Below); });
        m_layout.mapView.scrolled.connect(*this, [this] { pointToBoxes(); });
        // Comes before the news, because it reloads the tabs, and a refreshed tab of an open world
        // hides the lock that unlock animates.
        showWorld();
        tellOfNewWorld();
        // A field the model does not count as open yet stays noted.
        if (m_map.newField <= m_map.newestOpen())
            m_map.newField = 0;  // He sees it here.
        m_map.changed.connect(*this, [this] { refresh(); });
        m_game.get<HelpModel>().changed.connect(*this, [this] { refresh(); });
    }

private:
    void onEnter() override
    {
        BaseScene::onEnter();
        GameAudio::playMusic(ResMgr::getSound(world().bgm), true);
        screenReady();
    }

    // Runs while the members are still being built, so it relies on m_map, m_worlds and m_band,
    // which are declared before m_tabs. The tap handler also reaches m_signs, but not before
    // somebody taps.
    TableViewExt& addTabs()
    {
        // At 112 a cell, a width of 560 shows five worlds at once.
        auto& tabs = m_band.add<TableViewExt>(TableViewExt::Params{.size = {560, 130},
            .createFunc =
                [this](int index) {
                    auto tab = std::make_unique<WorldTab>();
                    tab->refresh(*m_worlds[size_t(index)], m_map);
                    return tab;
                },
            .refreshFunc
            = [this](Node& tab,
                  int index) { static_cast<WorldTab&>(tab).refresh(*m_worlds[size_t(index)], m_map); },
            .cellNum = int(m_worlds.size()),
            .cellSize = {112, 124},
            .touchFunc = [this](Node&, int index) { choose(m_worlds[size_t(index)]->id); }});
        tabs.setPosition(40, 0);
        if (!m_game.get<PageMemoModel>().keep(s_bandPage, tabs))
            tabs.scrollTo(placeOf(m_map.shownWorld()), false);
        return tabs;
    }

    // A locked world is ignored. For an open one whose stars are known the switch is immediate;
    // otherwise it waits for the server, and after a failure the old world stays, since the model
    // is changed only inside show.
    void choose(int world)
    {
        if (Node* arrow = m_signs.child(world); arrow && world == m_map.shownWorld())
            arrow->remove();  // A new world is shown already.
        if (world == m_map.shownWorld() || world > m_map.bigMap)
            return;
        Pictures::get(pictureOf(table<data_world_world>().get(world)));
        // Goes by value into the reply handler, which may run after choose has returned. The
        // captured number hides the method world(), hence this->world().
        const auto show = [this, world] {
            m_map.choose(world);
            // Must precede showWorld, whose refresh may put up a new arrow that would be swept
            // away here.
            m_signs.removeChildren();
            showWorld();
            GameAudio::playMusic(ResMgr::getSound(this->world().bgm), true);
        };
        // stars gives null as long as the list of that world has not come.
        if (m_map.stars(world))
            return show();
        m_game.server.send(
            getLevelList{world}, *this, [show](const WorldReply&) { show(); },
            [](const Failure& failure) { failure.tip(); });
    }

    void showWorld()
    {
        for (Image* part : {&m_layout.mapPicture, &m_layout.mapFoot})
            part->setPicture(pictureOf(world()));
        const Node& picture = m_layout.mapPicture;
        // The height counts from the top of the content, so a picture that starts at 100 and is
        // 900 high needs 1000.
        m_layout.mapView.setContentSize({picture.size().width, picture.position().y + picture.size().height});
        m_layout.fields.removeChildren();
        // These are bare pointers to the buttons just removed, so both lists are emptied together
        // before anything walks through m_fields.
        m_fields.clear();
        for (const int field : world().arr_field)
            m_fields.push_back(&m_layout.fields.add<FieldButton>(
                table<data_field_field>().get(field), [this, field] { enter(field); }));
        refresh();
        // Comes after the content size is set, because scrollTo clamps to the limits of the view.
        scrollToPlace();
    }

    // Neither rebuilds the buttons nor moves the map, so it may run at any change of the models.
    void refresh()
    {
        const int now = fieldToGoOn(m_game);
        const bool isLedThere = !m_game.get<HelpModel>().isAnythingLeft();
        for (FieldButton* field : m_fields)
            field->refresh(m_map, now, isLedThere);
        m_signs.setVisible(isLedThere);
        m_tabs.reloadData();
        pointToBoxes();
        pointToWorld();
    }

    // The campaign's dot means a box, whose field may lie beyond the map's edge.
    enum class Beyond { Above, Below };
    // Gives the first field, in the order of arr_field, with a box beyond that edge, or null. The
    // marks and the taps on them both ask here, so they agree.
    const FieldButton* boxBeyond(Beyond edge) const
    {
        const float top = m_layout.worldBand.screenBounds().y, foot = m_layout.mapView.screenBounds().y;
        const auto lies = [&](const FieldButton* field) {
            const float at = field->screenBounds().y;  // Its name, and the dot.
            return m_map.hasBox(field->id()) && (edge == Beyond::Above ? at > top : at < foot);
        };
        const auto found = std::ranges::find_if(m_fields, lies);
        return found == m_fields.end() ? nullptr : *found;
    }
    void pointToBoxes()
    {
        m_layout.boxAbove.setVisible(boxBeyond(Beyond::Above));
        m_layout.boxBelow.setVisible(boxBeyond(Beyond::Below));
    }
    void showBox(Beyond edge)
    {
        // Looked up again at the tap, so nothing happens if the box has gone meanwhile. Once this
        // field is in view, a further tap can lead to the next.
        if (const FieldButton* field = boxBeyond(edge))
            scrollTo(field->id(), true);
    }

    // Where he left it; else an old world from its top, and the newest where he fights.
    void scrollToPlace()
    {
        Scroll& view = m_layout.mapView;
        // Asked before the lessons are looked at, so the view is handed to the memo even when a
        // lesson decides the place. A lesson outranks the remembered place, and that outranks the
        // defaults below.
        const bool wasLeft = m_game.get<PageMemoModel>().keep(world().background, view);
        if (guidanceLeadsTo("putongfuben_btn_niujiacun1"))
            return view.setOffset(view.mostOffset());
        if (guidanceLeadsTo("bigmap_zuijin_lvl"))
            return scrollTo(CampaignRules::fieldOf(m_map.newestWon()));
        if (wasLeft)
            return;
        const int newest = m_map.newestOpen(), itsWorld = table<data_field_field>().get(newest).world;
        if (world().id < itsWorld)
            return view.toTop();
        scrollTo(world().id == itsWorld ? fieldToGoOn(m_game) : m_map.subMap);
    }
    void scrollTo(int id, bool animated = false)
    {
        Scroll& view = m_layout.mapView;
        const auto& field = table<data_field_field>().get(id);
        // Rows count from 1 and 150 is left before the field: y_axis 11 gives -10 * 32 + 150 =
        // -170. Row 1 gives 150, which the clamp brings within the limits of the view.
        const float wanted = -float(field.y_axis - 1) * s_tile + 150;
        view.setOffset({0, std::clamp(wanted, view.leastOffset().y, view.mostOffset().y)}, animated);
    }

    void tellOfNewWorld()
    {
        // News of a world beyond that of the newest open field is left in the model for later.
        if (!m_map.newWorld || m_map.newWorld > table<data_field_field>().get(m_map.newestOpen()).world)
            return;
        // Set to 0 at once, so that the next scene does not tell it again.
        const int newWorld = std::exchange(m_map.newWorld, 0);
        showNewPlace(*this, "@NewWorldMapUnlock", table<data_world_world>().get(newWorld).name);
        // The band moves first, because the tab is needed as a cell for the lock and the arrow,
        // and because scrolling takes the arrow away.
        m_tabs.scrollTo(placeOf(newWorld), false);
        m_game.get<PageMemoModel>().clear(s_bandPage);
        if (auto* tab = dynamic_cast<WorldTab*>(m_tabs.cellAtIndex(placeOf(newWorld))))
            tab->unlock();
        pointAt(newWorld);
    }
    void pointToWorld()  // Where whoever is stuck grows, or goes on then.
    {
        if (!m_map.isStuck())
            return;
        const int wanted = table<data_field_field>().get(fieldToGoOn(m_game)).world;
        // An arrow already there is kept, so its animation does not start over at each refresh.
        if (m_signs.child(wanted))
            return;
        // What is left can only point at some other world.
        m_signs.removeChildren();
        if (wanted != world().id)
            pointAt(wanted);
    }
    void pointAt(int world)  // Until the band is moved, or he has chosen one.
    {
        // A tab without a cell has no place on the screen to point at, so there is no arrow.
        const Node* tab = m_tabs.cellAtIndex(placeOf(world));
        if (!tab)
            return;
        Figure& arrow
            = m_signs.add(ResMgr::createArma({.armaName = "dangqianguankatexiao_jiantou", .isRetain = true}));
        arrow.setName("to the world");
        // choose and pointToWorld find the arrow by this tag, the id of its world.
        arrow.setTag(world);
        arrow.setRotation(180);
        // The point is taken from the tab to the screen and then into the scene, because the arrow
        // is no child of the band. It would stand still while the tabs move, so it goes at the
        // first scroll.
        arrow.setPosition(fromScreen(tab->onScreen({tab->size().width / 2, -30})));
        m_tabs.scrolled.connect(arrow, [&arrow] { arrow.remove(); });
    }

    void enter(int id)
    {
        const auto& field = table<data_field_field>().get(id);
        // A low level is complained of first, even for a field out of reach. With subMap at 1303
        // and level enough, a tap on 1305 names field 1303 as the one to finish.
        if (id > m_map.subMap && m_game.player.m_level >= field.level)
            return show_tip_label("@FieldsBefore", table<data_field_field>().get(m_map.subMap).name);
        if (m_game.player.m_level < field.level)
            return openField(m_game, id);  // Tells him.
        // The drama may end after the scene has gone, hence the callback is bound to the scene's
        // life.
        runDramaBefSub(m_game, id, life().bind([this, id] { openField(m_game, id); }));
    }

    // An id that is not in the table gives the number of worlds, one past the last tab.
    int placeOf(int world) const
    {
        return int(std::ranges::find(m_worlds, world, &data_world_world::id) - m_worlds.begin());
    }
    const data_world_world& world() const { return table<data_world_world>().get(m_map.shownWorld()); }

    // The order matters: addTabs, which fills m_tabs, reads m_map, m_worlds and m_band, and m_band
    // lies in m_layout.
    MapModel& m_map;
    const std::vector<const data_world_world*> m_worlds = allWorlds();
    FubenBigMapLayerLayout m_layout{content()};
    std::vector<FieldButton*> m_fields;
    Node& m_band;
    TableViewExt& m_tabs;
    Node& m_signs = add<Node>();  // That point at a world.
};

// Asks up to twice: first for the list without a world while bigMap is 0, then for the shown world
// if its stars are still missing. The callbacks are copied but refer to change, which must
// therefore last until the replies.
const StateScreen map(GAME_STATE::STATE_FUBEN, [](StateChange& change) {
    const auto& map = change.game.get<MapModel>();
    const auto showOrAsk = [&change, &map] {
        const int world = map.shownWorld();
        const auto show = [&change] { change.show(std::make_unique<BigMapScene>(change.game)); };
        if (map.stars(world))
            return show();
        Pictures::get(pictureOf(table<data_world_world>().get(world)));  // Is read while the server is asked.
        change.ask(getLevelList{world}, [show](const WorldReply&) { show(); });
    };
    if (map.bigMap)
        return showOrAsk();
    change.ask(getLevelList(), [showOrAsk](const WorldReply&) { showOrAsk(); });
});

}
