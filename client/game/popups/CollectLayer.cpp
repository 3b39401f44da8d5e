/*
 * Opens a window that tells where pieces can be won. The campaign stages come from the item's own
 * list and each gets a row with a button that leads there. If there are none, a text made from the
 * elite and activity tables takes their place. Which buttons work depends on the map model, so the
 * rows are reloaded whenever it changes.
 */
#include "game/popups/CollectLayer.h"

#include "data/Texts.h"
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_item_item.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "data/data_world_world.h"
#include "game/Game.h"
#include "game/Maps/Maps.h"
#include "game/owned/MapModel.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/hero/hero_collect.h"
#include "layouts/hero/hero_collect_cell.h"

namespace {

constexpr float s_row = 140;

class StageRow final : public Node {
public:
    explicit StageRow(Game& game)
        : m_game(game)
    {
        // The stage is read when the button is tapped, since refresh() can give the row another
        // one after it was made.
        m_layout.goBtn.onTap(
            [this] { openField(m_game, table<data_battle_battle>().get(m_stage).field, m_stage); });
    }
    void refresh(int id)
    {
        m_stage = id;
        const auto& stage = table<data_battle_battle>().get(id);
        const auto& field = table<data_field_field>().get(stage.field);
        m_layout.stageIcon.show(stage.icon, stage.type);
        m_layout.battleName.setText(stage.name);
        m_layout.fieldName.setText(table<data_world_world>().get(field.world).name + "  " + field.name);
        // While the map isn't loaded its level is 0 and the button stays off; the reload after a
        // change turns it on.
        m_layout.goBtn.setEnabled(id <= m_game.get<MapModel>().level);
    }

private:
    Game& m_game;
    int m_stage = 0;
    HeroHeroCollectCellLayout m_layout{*this};
};

std::string listed(const std::vector<std::string>& parts)
{
    std::string all;
    for (const std::string& part : parts)
        all += (all.empty() ? "" : "、") + part;
    return all;
}

// Steps of the elite ladder that follow each other are told by the first and the last.
std::vector<std::string> elitesWith(int piece)
{
    using Step = data_jingyingfuben_jingyingfuben;
    std::vector<std::string> names;
    // An id that isn't in the table counts as not having the piece, so a gap in the ids ends a
    // run.
    const auto has = [piece](int id) {
        const Step* step = table<Step>().find(id);
        return step && std::ranges::count(step->arr_icon, piece);
    };
    for (const Step& step : table<Step>()) {
        // Only the first step of a run gets past this. If steps 3, 4, 5 and 9 have the piece, 3
        // gives one entry from 3 to 5, 4 and 5 are skipped because the step before has it, and 9
        // gives an entry of its own.
        if (!has(step.id) || has(step.id - 1))
            continue;
        int last = step.id;
        while (has(last + 1))
            last++;
        names.push_back(last == step.id
                ? common::getLanguageString("@LootPlace", step.name)
                : common::getLanguageString("@LootPlaces", step.name, table<Step>()[last].name));
    }
    return names;
}
std::vector<std::string> activitiesWith(int piece)
{
    std::vector<std::string> names;
    // An activity is named once, however many of its drop lists contain the piece.
    for (const auto& activity : table<data_huodongfuben_huodongfuben>())
        if (std::ranges::any_of(
                activity.dropid, [piece](const auto& drops) { return std::ranges::count(drops, piece); }))
            names.push_back(common::getLanguageString("@LootPlace", activity.name));
    return names;
}
// For pieces that no stage of the campaign drops.
std::string whereElse(int piece)
{
    // Elites come before activities. If neither has the piece, the text says so instead of staying
    // empty.
    std::vector<std::string> places;
    if (const auto elites = elitesWith(piece); !elites.empty())
        places.push_back(common::getLanguageString("@LootElites", listed(elites)));
    if (const auto activities = activitiesWith(piece); !activities.empty())
        places.push_back(common::getLanguageString("@LootActivities", listed(activities)));
    return places.empty() ? common::getLanguageString("@NoLoot") : listed(places);
}

std::string_view wholeOf(ITEM_TYPE pieces)
{
    // Whatever isn't a piece of a hero or a pet is told as equipment.
    return pieces == ITEM_TYPE::canhun ? "@Hero" : pieces == ITEM_TYPE::chongwu_suipian ? "@pet" : "@Equit";
}

class CollectLayer final : public ShadeLayer {
public:
    // The height is taken from the table already here, because the frame must have its size before
    // the layout is built on it.
    CollectLayer(Game& game, const RewardEntry& piece)
        : m_frame(addFrame({616, heightFor(table<data_item_item>().get(piece.id).output.size())}))
        , m_layout(m_frame)
    {
        const data_item_item& item = table<data_item_item>().get(piece.id);
        m_layout.icon.refreshIcon(piece);
        showName(m_layout.nameLabel, piece);
        m_layout.descLabel.setText(common::getLanguageString("@Gether") + std::to_string(item.overlay)
            + common::getLanguageString("@GetherPieceToCompound") + common::wordsOf(wholeOf(piece.type)));
        m_layout.closeBtn.onTap([this] { close(); });

        const auto& stages = item.output;
        m_layout.not_loot.setVisible(stages.empty());
        m_layout.not_loot.setText(whereElse(piece.id));
        // The fade hints at rows below the edge, with 4 to spare: three rows take 420, so a list
        // 416 high shows none and one of 415 does.
        m_layout.fade.setVisible(float(stages.size()) * s_row > m_layout.listView.size().height + 4);
        auto& rows = addRows<StageRow>(
            m_layout.listView, int(stages.size()),
            [&stages](StageRow& row, int index) { row.refresh(stages[size_t(index)]); },
            [&game] { return std::make_unique<StageRow>(game); });
        auto& map = game.get<MapModel>();
        // Connected before the request is sent, so the change that its answer brings isn't missed.
        // The answer's own handler can therefore stay empty.
        map.changed.connect(*this, [&rows] { rows.reloadData(); });
        if (!map.level)
            game.server.send(
                getLevelList(), *this, [](const WorldReply&) {},
                [](const Failure& failure) { failure.tip(); });
        popUp(m_frame);
    }

private:
    static float heightFor(size_t stages)  // As high as its rows, up to the screen.
    {
        // No stage takes as much room as one, which leaves space for the text: 228 + 140 = 368.
        // Three need 648. On a screen 960 high the window stops at 900, where five would need 928,
        // and the list scrolls.
        return std::min(228 + s_row * float(std::max<size_t>(stages, 1)), Stage::get().size().height - 60);
    }

    Node& m_frame;
    HeroHeroCollectLayout m_layout;
};

}

void openCollect(Game& game, const RewardEntry& piece)
{
    openPopup(std::make_unique<CollectLayer>(game, piece));
}
