/*
 * Shows the names of gathered orbs on the running scene for a moment, in their quality's colour.
 * Both forms of tellGathered() turn their orbs into one list of kinds with the kept ones in front,
 * so a single number is enough to tell these from the spent.
 */
#include "game/Spirit/GatheredTip.h"

#include "data/data_item_item.h"
#include "engine/Stage.h"
#include "utility/Motion.h"
#include "utility/Things.h"

#include "layouts/spirit/spirit_get_tip.h"

namespace {

class GatheredTip final : public Node {
public:
    GatheredTip(const std::vector<int>& kinds, size_t kept, float middle)
    {
        setSize(Stage::get().size());
        SpiritSpiritGetTipLayout layout(*this);
        // The layout's labels set the limit: spare ones are hidden, and kinds beyond the last
        // label aren't shown.
        for (size_t i = 0; i < layout.nameLabel.size(); i++) {
            Label& name = *layout.nameLabel[i];
            name.setVisible(i < kinds.size());
            if (i >= kinds.size())
                continue;
            const data_item_item& kind = table<data_item_item>().get(kinds[i]);
            name.setText(kind.name);
            name.setColor(ResMgr::getNameColor(kind.quality));
            // With 2 kept of 10, the labels 0 and 1 are full and the other eight are half faint.
            name.setOpacity(i < kept ? 1 : 0.5f);
        }
        layout.tip.setPosition({size().width / 2, middle});
        popUp(layout.tip);
        // The tip clears itself away after two and a half seconds, so nobody has to hold on to it.
        run(delay(2s).then(fadeOut(500ms)).then(removeSelf()));
    }
};

void tell(const std::vector<int>& kinds, size_t kept, float middle)
{
    constexpr int aboveAll = 2'000'000;
    Stage::get().scene()->eachChild([](Node& child) {
        if (dynamic_cast<GatheredTip*>(&child))
            child.hide();  // Only the newest can be read.
    });
    Stage::get().scene()->add(std::make_unique<GatheredTip>(kinds, kept, middle), aboveAll);
}

std::vector<int> kindsOf(const std::vector<SpiritRecord>& orbs)
{
    std::vector<int> kinds;
    for (const SpiritRecord& orb : orbs)
        kinds.push_back(orb.resId);
    return kinds;
}

}

void tellGathered(const std::vector<SpiritRecord>& orbs)
{
    constexpr float belowButtons = 640;  // From above: they can be pressed again at once.
    const float height = Stage::get().size().height;
    // The middle, unless that comes too near the top: a height of 960 gives 320 rather than 480,
    // while 1400 gives 700. The two meet at 1280.
    tell(kindsOf(orbs), orbs.size(), std::min(height / 2, height - belowButtons));
}

void tellGathered(const spirit::Converted::Orbs& orbs)
{
    // The kept ones have to be first, since GatheredTip dims by position.
    std::vector<int> kinds = kindsOf(orbs.kept);
    for (const auto& spent : orbs.spent)
        kinds.push_back(spent.resId);
    tell(kinds, orbs.kept.size(), Stage::get().size().height / 2);
}
