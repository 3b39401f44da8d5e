/*
 * Puts together the settings window: rows that depend on what is open to the player, three
 * switches for music, effects and dubbing, and an account button that depends on the channel. The
 * constructor places the rows and then binds the buttons; the switches write straight to
 * GameAudio, so there is nothing to save on closing. Gift codes and the partner's gifts open as
 * popups of their own.
 */
#include "game/settings/SettingLayer.h"

#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "data/data_channelid.h"
#include "data/data_url.h"
#include "engine/Device.h"
#include "engine/Notices.h"
#include "game/Game.h"
#include "game/settings/CDKeyRewardLayer.h"
#include "game/settings/JiedaiBaoBox.h"
#include "sdk/CSDKShell.h"
#include "utility/GameAudio.h"
#include "utility/Motion.h"

namespace {

// One of two buttons in one place is seen.
void bindSwitch(Button& open, Button& closed, bool on, const std::function<void(bool on)>& set)
{
    // Holds references to both buttons and is copied into their handlers, so the buttons must live
    // as long as the handlers do.
    const auto show = [&open, &closed](bool on) {
        open.setVisible(on);
        closed.setVisible(!on);
    };
    show(on);
    // The button that is seen stands for the present state, and a tap on it sets the opposite.
    // While on, open is seen; tapping it calls set(false) and leaves closed in its place. The
    // handlers copy set, since the function passed in may be a temporary that is gone after this
    // call.
    for (const auto& [button, next] : {std::pair(&open, false), std::pair(&closed, true)})
        button->onTap([show, set, next = next] {
            set(next);
            show(next);
        });
}

// The order of the tests matters: the first channel has its own caption and must be met before the
// general answer for Android. The store channels are compared after that, and an unknown one gets
// "@LogOut". The views returned point to literals, so they outlive the local table.
std::string_view accountCaption(const std::string& channel)
{
    const auto& channels = settings<data_channelid>().CHANNELID;
    if (channel == channels.ANDROID_GOOGLE_TW)
        return "@yonghuzx";
    if (Device::platform() == "android")
        return "@LogOut";
    const std::pair<const std::string&, std::string_view> centres[]{{channels.IOS_91, "@jiuzx"},
        {channels.IOS_PP, "@pizx"}, {channels.IOS_TB, "@tongbutui"}, {channels.IOS_ITOOLS, "@aitusi"},
        {channels.IOS_XY, "@chawai"}, {channels.IOS_AS, "@aisi"}, {channels.IOS_IA, "@aipingguo"}};
    for (const auto& [store, caption] : centres)
        if (store == channel)
            return caption;
    return "@LogOut";
}

}

SettingLayer::SettingLayer(Game& game)
    : m_game(game)
    , m_frame(addFrame({560, 604}))
    , m_layout(m_frame)
{
    placeRows();
    bindSwitches();
    bindAccount();
    m_layout.cdkeyBtn.onTap([this] { openPopup(std::make_unique<CDKeyRewardLayer>(m_game)); });
    // Without an address the box would have nowhere to lead, so its button is hidden.
    m_layout.jiedai_btn.setVisible(!settings<data_url>().PROMOTION_URL.empty());
    m_layout.jiedai_btn.onTap([this] { openPopup(std::make_unique<JiedaiBaoBox>(m_game)); });
    m_layout.tag_close.onTap([this] { close(); });
    popUp(m_frame);
}

// While a store examines the game, nothing is given away in it.
void SettingLayer::placeRows()
{
    constexpr int room = 510, foot = 30;
    const bool gifts = m_game.player.isAppOpen("appstore");
    m_layout.baseNode2.setVisible(gifts);
    std::vector<Node*> rows{
        &m_layout.baseNode1, &m_layout.baseNode4, &m_layout.baseNode5, &m_layout.baseNode6};
    // Goes in second, so the order of the rows stays 1, 2, 4, 5, 6.
    if (gifts)
        rows.insert(rows.begin() + 1, &m_layout.baseNode2);
    // The rows share the room evenly in whole numbers. Five rows stand 102 apart, at 30, 132, 234,
    // 336 and 438; four stand 127 apart, at 30, 157, 284 and 411. A row keeps its x.
    for (size_t i = 0; i < rows.size(); i++)
        rows[i]->setPosition(rows[i]->position().x, float(foot + int(i) * (room / int(rows.size()))));
}

void SettingLayer::bindSwitches()
{
    bindSwitch(m_layout.music_bg_open_btn, m_layout.music_bg_close_btn, GameAudio::soundOn(), [](bool on) {
        // The setting is stored before the music is started or stopped. Turning it off ends there;
        // the notice is posted only when music comes on.
        GameAudio::setSoundEnable(on);
        if (!on)
            return GameAudio::stopMusic(false);
        GameAudio::playMainmenuMusic(true);
        Notices::post(NoticeKey::MainMenuScene_Music);
    });
    bindSwitch(m_layout.music_sfx_open_btn, m_layout.music_sfx_close_btn, GameAudio::sfxOn(),
        GameAudio::setSfxEnable);
    bindSwitch(m_layout.dubbing_bg_open_btn, m_layout.dubbing_bg_close_btn, GameAudio::dubOn(),
        GameAudio::setDubEnable);
}

void SettingLayer::bindAccount()
{
    const std::string channel = CSDKShell::get().getRZChannelID();
    const auto& channels = settings<data_channelid>().CHANNELID;
    m_layout.returnLoginBtn.setTitle(common::wordsOf(accountCaption(channel)));
    m_layout.returnLoginBtn.setVisible(channel != channels.IOS_HM);
    // Copies channel, which is local, but refers to channels, which belongs to the settings table
    // and must stay loaded. accountCaption() tests the same channel for its caption, so a change
    // to one choice concerns the other.
    m_layout.returnLoginBtn.onTap([channel, &channels] {
        if (Device::platform() != "ios" && channel == channels.ANDROID_GOOGLE_TW)
            CSDKShell::get().enterPlatform();
        else
            CSDKShell::get().onLogout();
    });
}
