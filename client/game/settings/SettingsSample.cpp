#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/scenes/MainMenuLayer.h"
#include "game/settings/CDKeyRewardLayer.h"
#include "game/settings/DeveloperBox.h"
#include "game/settings/JiedaiBaoBox.h"
#include "game/settings/SettingLayer.h"

static Game& showHome(Scene& scene)
{
    Game& game = SampleGame::get();
    scene.add<MainMenuLayer>(game);
    return game;
}

template <class Layer> static void overHome(Scene& scene)
{
    scene.add<Layer>(showHome(scene));
}

static const Sample setting("SettingLayer", overHome<SettingLayer>);
static const Sample giftCode("CDKeyRewardLayer", overHome<CDKeyRewardLayer>);
static const Sample promotion("JiedaiBaoBox", overHome<JiedaiBaoBox>);
static const Sample developer("DeveloperBox", overHome<DeveloperBox>);
