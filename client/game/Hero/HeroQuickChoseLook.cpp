// Which stars are sold.
#include "engine/Sample.h"
#include "utility/ShadeLayer.h"

#include "layouts/hero/hero_quick_select.h"

namespace {

struct HeroQuickChose : ShadeLayer {
    HeroQuickChose()
    {
        // The array counts from 0 and the grades from 1, so i = 3 shows 4.
        for (size_t i = 0; i < 4; i++)
            layout.grade[i]->show(int(i) + 1);
        layout.star[0]->setSelected(true);
        layout.star[1]->setSelected(true);
    }
    HeroHeroQuickSelectLayout layout{addFrame({480, 440})};
};

const Sample stars("look: HeroQuickChose", [](Scene& scene) {
    // Looked up when the sample runs, not when it is registered, so the order in which statics are
    // set up does not matter.
    Sample::all().at("look: HeroList sale")(scene);
    openPopup(std::make_unique<HeroQuickChose>());
});

}
