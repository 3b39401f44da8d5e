/*
 * Draws the world map with fixed progress, so that its look can be seen without a played game.
 * Both samples go through openMap(), which sets up the sample player and puts a WorldMap on the
 * stage; the second then lays a banner over it. WorldMap reads its fields and worlds from the
 * tables and makes a button or a tab of them. These compare their ids with the two constants
 * below, not with anything the player has done.
 */
#include "constant/GameState.h"
#include "data/data_field_field.h"
#include "data/data_world_world.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/BaseBoard.h"
#include "utility/Effects.h"
#include "utility/TableViewExt.h"

#include "layouts/fuben/big_map_arrows.h"
#include "layouts/fuben/big_map_field.h"
#include "layouts/fuben/big_map_layer.h"
#include "layouts/fuben/big_map_up_cell.h"
#include "layouts/fuben/sub_map_open.h"

namespace {

// Ids are compared by size: an equal one is the present place, a greater one is still closed.
constexpr int furthestWorld = 13, furthestField = 1305;

// A cell is refreshed when it is made and again when the list hands it another world. So refresh()
// has to set every property in both directions, or a reused tab would keep the lock or frame of
// the world before.
class WorldTab final : public Node {
public:
    void refresh(const data_world_world& world)
    {
        const bool chosen = world.id == furthestWorld;
        m_layout.picture.setPicture(world.icon + ".png");
        m_layout.picture.setTint(Color::hex(chosen ? 0xffffff : 0x646464));
        m_layout.frame.setVisible(chosen);
        // World 14 gets the lock and 12 doesn't, though both are grey, since only 13 is chosen.
        m_layout.lock.setVisible(world.id > furthestWorld);
        m_layout.nameLabel.setText(world.name);
        m_layout.nameLabel.setColor(Color::hex(chosen ? 0xffffff : 0x898989));
        m_layout.redTip.setVisible(world.id == 11);
    }

private:
    FubenBigMapUpCellLayout m_layout{*this};
};

// Built once for one field and not refreshed, so parts that a state doesn't need are simply not
// added.
class FieldButton final : public Node {
public:
    explicit FieldButton(const data_field_field& field)
    {
        const bool now = field.id == furthestField, closed = field.id > furthestField;
        m_layout.field.setPicture("lvl/" + field.icon + ".png");
        m_layout.nameLabel.setText(field.name);
        m_layout.nameBoard.setPicture(now ? "theme/board_now.png"
                : closed                  ? "theme/board_off.png"
                                          : "theme/board.png");
        m_layout.starNode.setVisible(!closed);
        // The present field shows 8 of its stars and the others show all: with 30 to win, "8/30"
        // against "30/30". A closed field gets the text too, but its starNode is hidden.
        m_layout.starLabel.setText(std::to_string(now ? 8 : field.star) + "/" + std::to_string(field.star));
        m_layout.redTip.setVisible(field.id == 1303);
        // The animation is optional in the table, so it is tested before it is dereferenced.
        if (closed && field.cloud_live_anim)
            m_layout.cloud.add(ResMgr::createArma({.armaName = *field.cloud_live_anim, .isRetain = true}));
        if (now) {
            m_layout.arrow.add(
                ResMgr::createArma({.armaName = "dangqianguankatexiao_jiantou", .isRetain = true}));
            m_layout.wave.add(ResMgr::createArma({.armaName = "dangqianguankatexiao_bo", .isRetain = true}));
        }
        setAnchor(0.5f, 0.5f);
        // The table counts in steps of 32 points: an x_axis of 5 lands at 160.
        setPosition(float(field.x_axis) * 32, float(field.y_axis) * 32);
    }

private:
    FubenBigMapFieldLayout m_layout{*this};
};

struct WorldMap final : BaseScene {
    explicit WorldMap(Game& game)
        : BaseScene(game, {})
    {
        const data_world_world& world = table<data_world_world>()[furthestWorld];
        m_layout.mapPicture.setPicture("ui/jpg_bg/bigmap/" + world.background + ".jpg");
        m_layout.mapView.setContentSize(m_layout.mapPicture.size());
        for (const int field : world.arr_field)
            m_layout.fields.add<FieldButton>(table<data_field_field>()[field]);
        // Never below the least offset: if that is -500, the map starts at -300; if it is -200, it
        // starts at -200.
        m_layout.mapView.setOffset({0, std::max(-300.f, m_layout.mapView.leastOffset().y)});
        Node& band = m_layout.worldBand.add<HorizonListBg>();
        // The list may ask for cells after this constructor is done, so its functions hold copies
        // of this vector. The pointers in it lead to rows of the table, which have to stay where
        // they are.
        std::vector<const data_world_world*> worlds;
        for (const data_world_world& row : table<data_world_world>())
            worlds.push_back(&row);
        auto& list = band.add<TableViewExt>(TableViewExt::Params{.size = {560, 130},
            .createFunc =
                [worlds](int index) {
                    auto cell = std::make_unique<WorldTab>();
                    cell->refresh(*worlds[size_t(index)]);
                    return cell;
                },
            .refreshFunc = [worlds](Node& cell,
                               int index) { static_cast<WorldTab&>(cell).refresh(*worlds[size_t(index)]); },
            .cellNum = int(worlds.size()),
            .cellSize = {112, 124}});
        list.setPosition(40, 0);
        const FubenBigMapArrowsLayout arrows(band);
    }

    FubenBigMapLayerLayout m_layout{content()};
};

// The cast relies on replace() having made the new map the scene of the stage by the time it
// returns.
WorldMap& openMap()
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    game.currentState = GAME_STATE::STATE_FUBEN;
    Stage::get().replace(std::make_unique<WorldMap>(game));
    return static_cast<WorldMap&>(*Stage::get().scene());
}

const Sample map("look: world map", [](Scene&) { openMap(); });

const Sample news("look: new field", [](Scene&) {
    Scene& scene = openMap();
    Node& place = scene.add(std::make_unique<Node>(), 10);
    place.setAnchor(0.5f, 0.5f);
    // Together with the anchor in the middle, this centres the banner's node on the scene.
    place.setPosition(scene.size().width / 2, scene.size().height / 2);
    FubenSubMapOpenLayout banner(place);
    banner.titleLabel.setText(common::getLanguageString("@NewDungeonUnlock"));
    banner.nameLabel.setText("石阶三千");
});

}
