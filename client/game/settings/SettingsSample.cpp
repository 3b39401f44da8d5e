/*
 * Registers the popups of settings as samples, each a static object that enters itself under its
 * layer's name when the program starts.
 */
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/scenes/HomeSample.h"
#include "game/settings/CDKeyRewardLayer.h"
#include "game/settings/DeveloperBox.h"
#include "game/settings/JiedaiBaoBox.h"
#include "game/settings/PlayerInfoLayer.h"
#include "game/settings/SettingLayer.h"
#include "game/settings/TestUpgradeLayer.h"

template <class Layer> static void overHome(Scene& scene)
{
    // What showHomeLook returns becomes the layer's constructor argument, so this fits layers that
    // are built from the game alone; TestUpgradeLayer takes nothing and needs its own function
    // below.
    scene.add<Layer>(showHomeLook(scene));
}

static const Sample info("PlayerInfoLayer", overHome<PlayerInfoLayer>);
static const Sample setting("SettingLayer", overHome<SettingLayer>);
static const Sample giftCode("CDKeyRewardLayer", overHome<CDKeyRewardLayer>);
static const Sample promotion("JiedaiBaoBox", overHome<JiedaiBaoBox>);
static const Sample developer("DeveloperBox", overHome<DeveloperBox>);
static const Sample resources("TestUpgradeLayer", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<TestUpgradeLayer>();
});
