#include "game/Spirit/Spirit.h"

#include "data/data_item_item.h"
#include "game/owned/SpiritModel.h"
#include "game/popups/BaseEquipInfoLayer.h"
#include "rules/OrbRules.h"
#include "utility/ExactValue.h"
#include "utility/TipLabel.h"

namespace {

// An orb as it has become.
InfoWindow::Params contents(int orb, int level, std::function<void()> change)
{
    const data_item_item& item = table<data_item_item>().get(orb);
    InfoWindow::Params all{.title = "@zhenqixx",
        .type = ITEM_TYPE::zhenqi,
        .id = orb,
        .name = item.name,
        .level = std::to_string(level),
        .change = std::move(change)};
    InfoWindow::Facts natures{1};
    for (const auto& [nature, value] : OrbRules::attributes(orb, level))
        natures.facts.push_back({ResMgr::getNatureName(nature), "+" + ResMgr::getExactValue(nature, value)});
    if (!natures.facts.empty())
        all.facts.push_back(std::move(natures));
    all.sections.push_back(InfoWindow::text("@Abstract", item.describe));
    return all;
}

}

void openSpiritInfo(Game&, int orb, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(table<data_item_item>().get(orb)), std::move(closed));
}

void openSpirit(Game& game, const ThingView& view, std::function<void()> closed)
{
    std::optional<InfoWindow::Params> orb;
    if (const SpiritRecord* own = game.get<SpiritModel>().find(view.id))
        orb = contents(own->resId, own->level, view.change);
    else if (const WornSpirit* worn = view.lineUp ? view.lineUp->spirit(view.pos, view.subpos) : nullptr)
        orb = contents(worn->resId, worn->level, {});
    if (orb)
        openPopup(std::make_unique<InfoWindow>(std::move(*orb)), std::move(closed));
    else if (closed)
        closed();
}

void openSpiritUpgrade(Game&, ObjectId, std::function<void()> closed)
{
    tellClosed(closed);
}
