#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/popups/ItemInformation.h"

static void open(Scene& scene, const RewardEntry& thing)
{
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    ItemInformation::open(SampleGame::get(), thing);
}

static const Sample prop("ItemInformation", [](Scene& scene) { open(scene, {.id = 1}); });
