/*
 * Builds the popups and hands them to openPopup together with the caller's function for when they
 * close; the developers' button is returned instead, for the caller to place.
 */
#include "game/settings/settings.h"

#include "constant/FeatureSwitches.h"
#include "engine/Device.h"
#include "game/settings/DeveloperBox.h"
#include "game/settings/PlayerInfoLayer.h"
#include "game/settings/SettingLayer.h"

#include "layouts/mainmenu/cheat_button.h"

void openPlayerInfo(Game& game, std::function<void()> closed)
{
    openPopup(std::make_unique<PlayerInfoLayer>(game), std::move(closed));
}

void openSettings(Game& game, std::function<void()> closed)
{
    openPopup(std::make_unique<SettingLayer>(game), std::move(closed));
}

std::unique_ptr<Node> developerMenu(Game& game)
{
    const bool onPhone = Device::platform() == "android" || Device::platform() == "ios";
    // On phones the switch alone isn't enough: the result is null there too, and callers must
    // expect that.
    if (!ENABLE_CHEAT || onPhone)
        return nullptr;
    auto menu = std::make_unique<Node>();
    menu->setSize(Stage::get().size());
    MainmenuCheatButtonLayout(*menu).openBtn.onTap(
        [&game] { openPopup(std::make_unique<DeveloperBox>(game)); });
    return menu;
}
