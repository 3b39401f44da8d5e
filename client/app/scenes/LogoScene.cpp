/*
 * Fades in the logo on black while the store bridge starts, and asks every 100 ms whether it is
 * ready. Two seconds after that the version check takes over.
 */
#include "app/scenes/LogoScene.h"

#include "app/scenes/VersionCheckScene.h"
#include "data/Shelf.h"
#include "engine/Image.h"
#include "sdk/CSDKShell.h"
#include "sdk/SDKTkData.h"
#include "utility/GameAudio.h"

LogoScene::LogoScene()
{
    add<Fill>(Color{0, 0, 0, 255}, size());
    GameAudio::init();
    CSDKShell::get().init();
    SDKTKData::onStart();
    auto& logo = add<Image>(picture);
    logo.setAnchor(0.5f, 0.5f);
    logo.setPosition(size().width / 2, size().height / 2);
    logo.setOpacity(0);
    logo.run(fadeIn(400ms));
    after(400ms, Tables::loadAll);  // The first picture comes before them.
    m_polling = every(100ms, [this] { poll(); });
}

void LogoScene::poll()
{
    if (!CSDKShell::get().isInit())
        return;
    // Otherwise each further tick would order another change of scene.
    stopTimer(m_polling);
    after(2s, [] { Stage::get().replace(std::make_unique<VersionCheckScene>(), 500ms); });
}
