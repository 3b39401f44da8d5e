/*
 * Binds the buttons at home's foot to the screens they open, and keeps their dots, the chat line
 * and the folding panel in step with the player's record. The constructor binds the taps once;
 * after that notices and HelpModel's changes lead to show(), which redraws from the record as it
 * is then. Whether the panel is open is kept nowhere but in the selected look of its button, which
 * unfold() sets and show() reads. A guide that wants a button inside the folded panel reaches
 * unfoldFor(), which opens the panel first.
 */
#include "game/scenes/FunctionPanel.h"

#include "engine/Notices.h"
#include "game/GameModel.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/owned/HelpModel.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/settings/settings.h"
#include "sdk/CSDKShell.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/TipLabel.h"

namespace {

// Tries alone don't count: the player's level must have opened the dungeons too. With no tries
// left for the first kind and 2 for the second, the answer hangs on "appstore" being open as well
// as on the level.
bool mayChallenge(const Player& player)
{
    const auto open
        = [&player](OPENCHECK_TYPE dungeons) { return OpenCheck::getOpenLevelById(dungeons, player).open; };
    if (player.m_jingyingNum > 0 && open(OPENCHECK_TYPE::JiYing_FuBen))
        return true;
    return player.isAppOpen("appstore")  // A store's examiner sees no others.
        && ((player.m_huodongNum > 0 && open(OPENCHECK_TYPE::HuoDong_FuBen))
            || (player.m_zhenshenNum > 0 && open(OPENCHECK_TYPE::ZhenShen_FuBen)));
}

}

FunctionPanel::FunctionPanel(Game& game)
    : m_game(game)
{
    bindWays();
    bindOthers();
    // The button's look still tells the old state here, so its opposite is the state wanted.
    m_layout.moreFunc_btn.onTap([this] { unfold(!m_layout.moreFunc_btn.selected()); });
    m_layout.moreFunc_btn.setTitle(common::getLanguageString("@HomeFold"), Button::Look::Selected);
    m_layout.moreFunc_touch_node.setTouchHandler({.began = [this](const Touch& touch) {
        if (m_layout.moreFunc_node.holds(touch.at))
            return Touched::Claimed;
        unfold(false);
        return Touched::No;  // Whoever presses an icon beside it needn't press twice.
    }});
    show();
    // Whichever notice comes, show() redraws everything, so the notices needn't be told apart.
    for (const std::string_view notice :
        {NoticeKey::MainMenuScene_Update, NoticeKey::MainMenuScene_chatNewNum,
            NoticeKey::MainMenuScene_challenge, NoticeKey::MainMenuScene_xiakes, NoticeKey::MAIL_TIP_UPDATE,
            NoticeKey::UP_FRIEND_ICON_ACT, NoticeKey::CHECK_GUILD_APPLY_NUM})
        observe(notice, [this] { show(); });
    game.get<HelpModel>().changed.connect(*this, [this] { show(); });
    // The notice must carry the guided button's name as a std::string.
    Notices::observe(this, life(), NoticeKey::REVEAL_GUIDED,
        [this](const NoticeValue& key) { unfoldFor(std::get<std::string>(key)); });
}

void FunctionPanel::bindWays()
{
    const std::pair<Button*, GAME_STATE> ways[]{{&m_layout.tag_xiake, GAME_STATE::STATE_XIAKE},
        {&m_layout.tag_zhuangbei, GAME_STATE::STATE_EQUIPMENT},
        {&m_layout.tag_zhenqi, GAME_STATE::STATE_JINGYUAN},
        {&m_layout.tag_jingmai, GAME_STATE::STATE_JINGMAI},
        {&m_layout.tag_tiaozhan, GAME_STATE::STATE_TIAOZHAN},
        {&m_layout.tag_lianhualu, GAME_STATE::STATE_LIANHUALU},
        {&m_layout.tag_jianghulu, GAME_STATE::STATE_JIANGHULU},
        {&m_layout.tag_gonggao, GAME_STATE::STATE_HANDBOOK},
        {&m_layout.tag_friend, GAME_STATE::STATE_FRIENDS},
        {&m_layout.tag_mail_bottom, GAME_STATE::STATE_MAIL}};
    // The state is copied into the handler, because the table is gone once this method returns.
    for (const auto& [button, state] : ways)
        button->onTap([this, state = state] { ChangeState(m_game, state); });
}

void FunctionPanel::bindOthers()
{
    // The change of state is handed over as a callback, so that OpenCheck decides whether it runs.
    m_layout.tag_rank_list.onTap([this] {
        OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::RANK_LIST, m_game.player,
            [this] { ChangeState(m_game, GAME_STATE::STATE_RANK_SCENE); });
    });
    m_layout.tag_bangpai.onTap([this] {
        if (ENABLE_GUILD)
            ChangeState(m_game, GAME_STATE::STATE_GUILD);
        else
            tellClosed({});
    });
    m_layout.tag_pet.onTap([this] {
        // Asked at the tap and not when binding, so that the answer fits the player's record of
        // that moment, as the advertisement's mark in show() does.
        if (OpenCheck::isExamined(m_game.player))  // Then the button belongs to an advertisement.
            CSDKShell::get().openAdvertisement();
        else
            ChangeState(m_game, GAME_STATE::STATE_PET);
    });
    m_layout.tag_shezhi.onTap([this] { openSettings(m_game); });
    // Both the button and the line of chat open the same layer, on the scene that is current at
    // the tap.
    for (Button* chat : {&m_layout.tag_liaotian, &m_layout.chat_line})
        chat->onTap([this] {
            RewardLayerMgr::createLayerByType(
                m_game, RewardLayerMgrType::chat, *Stage::get().scene(), 113, 113);
        });
}

// The look is set before show() is called, since show() reads from it whether the panel is open
// and places the outer dot and the arrow accordingly.
void FunctionPanel::unfold(bool open)
{
    m_layout.moreFunc_btn.setSelected(open);
    m_layout.moreFunc_node.setVisible(open);
    m_layout.moreFunc_touch_node.setVisible(open);
    if (open)
        m_layout.play("open");
    show();
}

void FunctionPanel::unfoldFor(const std::string& guidedButton)
{
    const Node* node = guidedNode(guidedButton);
    // Climbs from the button towards the root. It ends at the panel if the button lies inside, and
    // at null if it lies elsewhere or wasn't found.
    while (node && node != &m_layout.moreFunc_node)
        node = node->parent();
    // A panel that is already open is left alone, or its opening would play again.
    if (node && !node->visible())
        unfold(true);
}

void FunctionPanel::show()
{
    const Player& player = m_game.player;
    const int unread = player.m_chatNewNum;
    m_layout.tag_pet.setVisible(player.isAppOpen("chongwu"));
    m_layout.pet_ad.setVisible(OpenCheck::isExamined(player));
    // None unread has a text of its own; 12 unread puts the 12 into the other one.
    m_layout.chat_text.setText(unread ? common::getLanguageString("@HomeUnread", unread)
                                      : common::getLanguageString("@HomeNoUnread"));
    glow(m_layout.chat_eff, unread > 0);

    bool anything = false;
    // Sets a dot and remembers whether one of them was on. A dot inside the panel has to go
    // through here before the button's own dot is set below, or the folded panel wouldn't tell of
    // it.
    const auto mark = [&anything](Node& dot, bool on) {
        dot.setVisible(on);
        anything |= on;
    };
    const auto& help = m_game.get<HelpModel>();
    mark(m_layout.hero_notice, help.waitsIn(GAME_STATE::STATE_XIAKE));
    mark(m_layout.equip_notice, help.waitsIn(GAME_STATE::STATE_EQUIPMENT));
    mark(m_layout.challenge_notice, mayChallenge(player));
    mark(m_layout.guild_notice, player.m_guildApplyNum > 0);
    mark(m_layout.friend_red_point, m_game.get<GameModel>().isFriendActive());
    mark(m_layout.chat_notice, unread > 0);
    mark(m_layout.mail_notice_bottom, player.hasMailTip());
    const bool isOpen = m_layout.moreFunc_btn.selected();
    // While the panel is open its icons show their own dots, so the button needs none.
    m_layout.moreFunc_notice.setVisible(anything && !isOpen);
    // The arrow leads in two steps: to the button that opens the panel while it is folded, then to
    // the equipment. The second arrow is set in either case and comes into view with the panel.
    const bool isSilverNext = help.next().what == Helps::Silver;
    pointAt(m_layout.moreFunc_btn, isSilverNext && !isOpen);
    pointAt(m_layout.tag_zhuangbei, isSilverNext);
}
