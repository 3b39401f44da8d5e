/*
 * Keeps the red packet icon in step with two countdowns that live in Player, hb_lasttime and
 * hb_livetime. hear() switches the event on or off, a tick each second counts down, and a
 * countdown that reaches zero makes ask() fetch new times. All of these end in show(), which
 * derives the icon from Player alone. A tap goes to open(), which answers from the same fields
 * where it can and otherwise asks the server for the packet.
 */
#include "game/scenes/RedPacket.h"

#include "game/popups/RewardMsgBox.h"
#include "network/messages/activity.h"
#include "utility/Attention.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/mainmenu/top_icons.h"

namespace {

// Taken and Expired are looked for in hb_livetime, NoMore in hb_lasttime, so the shared -2 is
// never ambiguous as long as the fields aren't mixed up.
enum : int { Taken = -1, Expired = -2, NoMore = -2 };  // In place of seconds.

}

RedPacket::RedPacket(Game& game, MainmenuTopIconsLayout& icon, std::function<void(bool)> appear)
    : m_game(game)
    , m_icon(icon)
    , m_appear(std::move(appear))
{
    m_icon.tag_hongbao.onTap([this] { open(); });
    every(1s, [this] { countDown(); });
}

void RedPacket::hear(bool running)
{
    // Set before anything else, since both countDown() and show() go by it. When the event ends no
    // times are needed, and show() alone takes the icon away.
    m_game.player.hb_activityisopen = running;
    running ? ask() : show();
}

void RedPacket::ask()
{
    m_game.server.poll(
        redPacketView(), *this, [this](const RedPacketTimes&) { show(); }, [](const Failure&) {});
}

void RedPacket::countDown()
{
    Player& player = m_game.player;
    if (!player.hb_activityisopen)
        return;
    bool over = false;
    // Counting positive values only leaves the negative marks as they are and stops at 0. With
    // hb_lasttime at 1 and hb_livetime at 0, this tick brings the first to 0 and asks once; the
    // next tick finds nothing to count.
    for (int* seconds : {&player.hb_lasttime, &player.hb_livetime})
        if (*seconds > 0)
            over |= --*seconds == 0;
    if (over)
        ask();
    show();
}

void RedPacket::show()
{
    Player& player = m_game.player;
    const bool there = player.isAppOpen("redbag") && player.hb_activityisopen && player.hb_lasttime != NoMore;
    // If neither time is positive, hb_isshake keeps its last value.
    if (player.hb_livetime > 0)
        player.hb_isshake = true;
    else if (player.hb_lasttime > 0)
        player.hb_isshake = false;
    m_appear(there);
    m_icon.tag_hongbaoTime.setVisible(!player.hb_isshake);
    m_icon.tag_hongbaoTimeLbl.setText(format_time(player.hb_lasttime));
    wobble(m_icon.tag_hongbao_node, there && player.hb_isshake);
}

void RedPacket::open()
{
    // The marks are answered here without a request. The tip comes if no packet can be opened yet
    // but one is counted down to.
    if (m_game.player.hb_livetime == Taken)
        return ResMgr::showErr(2112);
    if (m_game.player.hb_livetime == Expired)
        return ResMgr::showErr(2113);
    if (m_game.player.hb_livetime == 0 && m_game.player.hb_lasttime > 0)
        return show_tip_label("@FirstRedPacket");
    m_game.server.send(
        redPackets(), *this,
        [this](const RedPacketOpened& packet) {
            // Comes before the error is looked at, so the icon is brought up to date after a
            // refusal too.
            show();
            if (packet.errorCode)
                ResMgr::showErr(packet.errorCode);
            else
                RewardMsgBox::burst(
                    m_game, {.title = "@RedbagInfo", .cellDatas = rewardEntries(packet.proList)});
        },
        [](const Failure& failure) { failure.tip(); });
}
