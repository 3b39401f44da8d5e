/*
 * Shows what an advance costs, tells whether that is covered, and plays the light before the
 * result. In each cost n1 is the amount needed and n2 the amount at hand.
 */
#include "game/popups/Advance.h"

#include "constant/SfxName.h"
#include "game/popups/ItemInformation.h"
#include "utility/Effects.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TouchListener.h"

#include "layouts/hero/hero_jinjie_cell.h"

void showAdvanceCosts(Game& game, Node& place, const std::vector<AdvanceCost>& costs)
{
    constexpr float width = 107;
    place.removeChildren();
    for (const AdvanceCost& cost : costs) {
        Node& part = place.add<Node>();
        // The distance from the first element is the index, so the third cost stands at 2 * 107 =
        // 214. This needs cost to be a reference into the vector, not a copy.
        part.setPosition(float(&cost - costs.data()) * width, 2);
        HeroHeroJinjieCellLayout cell(part);
        const RewardEntry thing{.type = cost.t, .id = cost.id};
        cell.icon.refreshIcon(thing);
        cell.curNum.setText(std::to_string(cost.n2));
        cell.curNum.setColor(Color::hex(cost.n2 < cost.n1 ? 0xff8a6a : 0xc9ffb0));
        cell.needNum.setText("/" + std::to_string(cost.n1));
        addPressListener(cell.icon, [&game, thing] { ItemInformation::open(game, thing); });
    }
}

bool isEnough(const std::vector<AdvanceCost>& costs)
{
    // An empty list counts as enough.
    return std::ranges::all_of(costs, [](const AdvanceCost& cost) { return cost.n2 >= cost.n1; });
}

void playAdvance(Node& window, std::function<void()> burst)
{
    MaskLayer& mask = window.add<MaskLayer>({.color = {0, 0, 0, 0}});
    // Only the first call gets past the mask. It is removed before burst(), so what burst() shows
    // can be touched.
    const auto gathered = [&mask, burst = std::move(burst)] {
        if (mask.gone())
            return;
        mask.remove();
        burst();
        ResMgr::playSfx(SFX_NAME::u_xiakejingjie);
    };
    window.add(ResMgr::createArma({.armaName = "xiakejinjie_qishou", .frameFunc = gathered}))
        .setPosition(window.size().width / 2, window.size().height / 2);
}
