/*
 * Settles at construction what holds for the whole run, then shows the logo and follows the stage
 * into the background and back. Leaving sets the reminders from the table of push messages, and
 * coming back cancels them.
 */
#include "app/MyApp.h"

#include "app/config.h"
#include "app/scenes/LogoScene.h"
#include "constant/FeatureSwitches.h"
#include "data/Texts.h"
#include "data/data_msg_push_msg_push.h"
#include "engine/Button.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "sdk/CSDKShell.h"
#include "sdk/GameDevice.h"
#include "utility/Effects.h"

#include <ctime>

static void playSound(const std::string& name)
{
    ResMgr::playSfx(name);
}

MyApp::MyApp()
{
    useSearchPaths();
    CSDKShell::choose(Device::platform());
    Button::playSoundsWith(playSound);
    // On Android the number comes from the bridge, which must have been chosen by then; elsewhere
    // it comes from the debug file.
    chooseServers(Device::platform() == "android" ? CSDKShell::get().getGameDebugFlag() : debugValue());
    ENABLE_CHEAT = Settings::truth("ENABLE_CHEAT");
}

void MyApp::run()
{
    Stage& stage = Stage::get();
    stage.replace(std::make_unique<LogoScene>());
    stage.background.connect([this] { onGameEnterBackground(); });
    stage.foreground.connect([this] { onGameEnterForeground(); });
}

void MyApp::onGameEnterBackground()
{
    RestNotification();
}

void MyApp::onGameEnterForeground()
{
    GameDevice::CancelAllNotifications();
}

void MyApp::RestNotification()
{
    // Without this, each trip to the background would add the same reminders again.
    GameDevice::CancelAllNotifications();
    const std::time_t now = Clock::seconds();
    for (const data_msg_push_msg_push& row : table<data_msg_push_msg_push>()) {
        constexpr int s_boss = 3, s_officeHour = 11;
        const bool isForExaminer = row.id == s_boss && Settings::truth("isExamined");
        std::tm moment = *std::localtime(&now);
        moment.tm_hour = isForExaminer ? s_officeHour : row.time;
        // An hour of 12 with a shift of 1 gives minute -1, which is 11:59. The seconds stay those
        // of now.
        moment.tm_min = -row.shift;  // mktime() puts hours and minutes right.
        std::chrono::seconds delay(std::mktime(&moment) - now);
        // A moment that is exactly now counts as over and is put off to tomorrow.
        if (delay <= std::chrono::seconds(0))
            delay += std::chrono::hours(24);
        GameDevice::AddNotification({delay, row.text, common::getLanguageString("@OK")});
    }
}
