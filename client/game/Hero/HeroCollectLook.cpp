// Where a hero's shards are won.
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_item_item.h"
#include "data/data_world_world.h"
#include "engine/Sample.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/hero/hero_collect.h"
#include "layouts/hero/hero_collect_cell.h"

namespace {

// One stage that yields the shard, with the button that leads there.
class StageRow final : public Node {
public:
    void refresh(int id, bool reached)
    {
        // The names are found in a chain: the stage names its field, and the field names its
        // world. An id that is missing in one table breaks the row.
        const auto& stage = table<data_battle_battle>()[id];
        const auto& field = table<data_field_field>()[stage.field];
        m_layout.stageIcon.show(stage.icon, stage.type);
        m_layout.battleName.setText(stage.name);
        m_layout.fieldName.setText(table<data_world_world>()[field.world].name + "  " + field.name);
        m_layout.goBtn.setEnabled(reached);
    }

private:
    HeroHeroCollectCellLayout m_layout{*this};
};

struct Collect : ShadeLayer {
    explicit Collect(int id)
        : layout(addFrame({616, height(table<data_item_item>()[id].output.size())}))
    {
        const data_item_item& shard = table<data_item_item>()[id];
        layout.icon.refreshIcon({.type = ITEM_TYPE::canhun, .id = id});
        layout.nameLabel.setText(shard.name);
        layout.nameLabel.setColor(ResMgr::getNameColor(shard.quality));
        layout.descLabel.setText(common::getLanguageString("@Gether") + std::to_string(shard.overlay)
            + common::getLanguageString("@GetherPieceToCompound") + common::getLanguageString("@Hero"));
        layout.not_loot.setVisible(shard.output.empty());
        // A row is 140 high. The fade hints at more below, so it shows only when the rows outgrow
        // the list by more than 4.
        layout.fade.setVisible(float(shard.output.size()) * 140 > layout.listView.size().height + 4);
        // The callback keeps a reference to the shard's entry, which must outlive the window. The
        // first two stages count as reached, the others show the disabled button.
        addRows<StageRow>(layout.listView, int(shard.output.size()),
            [&shard](StageRow& row, int index) { row.refresh(shard.output[size_t(index)], index < 2); });
    }

private:
    static float height(size_t stages)  // As high as its rows, up to the screen.
    {
        // No stage counts as one row, which leaves room for the not_loot words. One row gives 228
        // + 140 = 368 and three give 648, until the screen's height less 60 stops it.
        return std::min(228 + 140 * float(std::max<size_t>(stages, 1)), Stage::get().size().height - 60);
    }
    HeroHeroCollectLayout layout;
};

// The window lies over the list of souls, so that sample must be registered under exactly this
// name.
const Sample found("look: HeroCollect", [](Scene& scene) {
    Sample::all().at("look: HeroList souls")(scene);
    openPopup(std::make_unique<Collect>(204));
});
const Sample nowhere("look: HeroCollect nowhere", [](Scene& scene) {
    Sample::all().at("look: HeroList souls")(scene);
    openPopup(std::make_unique<Collect>(104));
});

}
