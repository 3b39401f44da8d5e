/*
 * Shows what a rise from one level to another brings, and passes the news on. The constructor adds
 * up the table rows of the levels passed, fills the labels and then calls tell(), which informs
 * the tutorial, the player's level-up data and the SDKs. Endurance is shown twice: first from what
 * the client knows, then from the server's answer.
 */
#include "game/popups/ShengjiLayer.h"

#include "constant/SfxName.h"
#include "data/data_shengji_shengji.h"
#include "game/Game.h"
#include "game/Tutorial/Tutorial.h"
#include "network/messages/usr.h"
#include "sdk/CSDKShell.h"
#include "sdk/SDKTkData.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"

namespace {

// Row n holds the gains of going from level n to n + 1, so the upper end is left out: 3 to 5 adds
// rows 3 and 4. Without a rise the sum is 0.
int sum(int data_shengji_shengji::*column, int before, int now)
{
    int sum = 0;
    for (const auto& level : table<data_shengji_shengji>())
        if (level.id >= before && level.id < now)
            sum += level.*column;
    return sum;
}

}

void ShengjiLayer::open(Game& game, int before, int now, std::function<void()> closed)
{
    openPopup(std::make_unique<ShengjiLayer>(game, before, now), std::move(closed));
}

ShengjiLayer::ShengjiLayer(Game& game, int before, int now)
    : m_game(game)
    , m_endurance(sum(&data_shengji_shengji::naili, before, now))
    , m_window(addFrame({}))
    , m_layout(m_window)
{
    m_layout.beforeLevel.setText("LV " + std::to_string(before));
    m_layout.curLevel.setText("LV " + std::to_string(now));
    m_layout.addNaili.setText("+" + std::to_string(m_endurance));
    // A first guess from the client's own number. The poll below replaces it, and if that fails
    // the guess stays.
    showEndurance(game.player.m_energy + m_endurance);
    // The row of the last step, which leads to the level now reached: row 4 for level 5.
    m_layout.heroNum.setText(std::to_string(table<data_shengji_shengji>().get(now - 1).num));
    m_layout.addGold.setText("+" + std::to_string(sum(&data_shengji_shengji::coin, before, now)));
    m_layout.confirmBtn.onTap([this] { close(); });
    popUp(m_window);
    screenReady();
    ResMgr::playSfx(SFX_NAME::u_shengji);
    Node& rays = m_window.add(ResMgr::createArma({.armaName = "shengji"}), 1);
    // Over what there is to read, as far as the word stays on the screen.
    const float edge = (size().height + m_window.size().height) / 2;
    // 90 above the window, but at least 150 below the top of the screen, which is what edge is for
    // a centred window. With heights of 960 and 500, edge is 730 and the rays go to 580 instead of
    // 590.
    rays.setPosition(m_window.size().width / 2, std::min(m_window.size().height + 90, edge - 150));
    rays.setScale(1.3f);
    tell(before, now);
    // The server has given all of it already. Whether the player has heard of that, nobody knows.
    game.server.poll(
        getBaseInfo(), *this, [this](const PlayerInfo& info) { showEndurance(info.player.resisVal[0]); },
        [](const Failure&) {});
}

void ShengjiLayer::tell(int before, int now) const
{
    m_game.get<TutoMgr>().levelReached(now);
    const auto& news = m_game.player.m_levelUpAry;  // Those of an earlier rise may still be untold.
    // Joins rises that are still untold: 20 to 21 and then 21 to 22 are kept as 20 to 22. The old
    // start is read before the call overwrites it, though news is a reference.
    m_game.player.updateLevelUpData(
        {.isLevelUp = true, .beforeLevel = news.isLevelUp ? news.beforeLevel : before, .curLevel = now});
    // An event goes out when the rise crosses its level, even in one leap: 5 to 10 sends both, 9
    // to 11 just the second.
    for (const auto& [level, event] : {std::pair(6, 4), std::pair(10, 7)})
        if (before < level && now >= level)
            SDKTKData::onCustEvent(event);
    CSDKShell::get().submitExtData({.isLevelUp = true});
}

void ShengjiLayer::showEndurance(int64_t total)
{
    // The total already contains the gain, so the earlier value is found by subtracting. It stops
    // at 0 if the total is smaller than the gain.
    m_layout.beforeNaili.setText(std::to_string(std::max<int64_t>(0, total - m_endurance)));
    m_layout.curNaili.setText(std::to_string(total));
}
