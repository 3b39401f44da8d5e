// Names of the notices by which features tell each other that something changed (Notices::post,
// Node::observe). All of them stay, whether anybody posts them today or not.
#pragma once

#include <string_view>

namespace NoticeKey {

// The top bar
inline constexpr std::string_view CommonUpdate_Label_Silver = "CommonUpdate_Label_Silver";
// Use the constant both to post and to observe: a misspelt constant doesn't compile, while a
// misspelt literal is simply another notice.
inline constexpr std::string_view CommonUpdate_Label_Gold = "CommonUpdate_Label_Gold";
inline constexpr std::string_view CommonUpdate_Label_Tili = "CommonUpdate_Label_Tili";
inline constexpr std::string_view CommonUpdate_Label_Naili = "CommonUpdate_Label_Naili";

// The main menu and the bottom bar
inline constexpr std::string_view MainMenuScene_Update = "MainMenuScene_Update";
// Hiding and showing are two notices, so whoever follows the bar's state has to observe both.
// LOCK_BOTTOM and UNLOCK_BOTTOM below are a further pair with texts of their own.
inline constexpr std::string_view MAINSCENE_HIDE_BOTTOM_LAYER = "MAINSCENE_HIDE_BOTTOM_LAYER";
inline constexpr std::string_view MAINSCENE_SHOW_BOTTOM_LAYER = "MAINSCENE_SHOW_BOTTOM_LAYER";
inline constexpr std::string_view MainMenuScene_OnlineReward = "MainMenuScene_OnlineReward";
inline constexpr std::string_view MainMenuScene_RewardCenter = "MainMenuScene_RewardCenter";
inline constexpr std::string_view MainMenuScene_ChengZhangZhilu = "MainMenuScene_ChengZhangZhilu";
inline constexpr std::string_view MainMenuScene_KaifuLibao = "MainMenuScene_KaifuLibao";
inline constexpr std::string_view MainMenuScene_DengjiLibao = "MainMenuScene_DengjiLibao";
inline constexpr std::string_view MainMenuScene_Qiandao = "MainMenuScene_Qiandao";
inline constexpr std::string_view MainMenuScene_chatNewNum = "MainMenuScene_chatNewNum";
inline constexpr std::string_view MainMenuScene_challenge = "MainMenuScene_challenge";
inline constexpr std::string_view MainMenuScene_Music = "MainMenuScene_Music";
inline constexpr std::string_view MainMenuScene_UrgencyBroadcast = "MainMenuScene_UrgencyBroadcast";
inline constexpr std::string_view MainMenuScene_Shouchong = "MainMenuScene_Shouchong";
// Upper and lower case count in these texts. This one goes on in lower case after the prefix,
// unlike MainMenuScene_KaifuLibao above.
inline constexpr std::string_view MainMenuScene_kaifukuanghuan = "MainMenuScene_kaifukuanghuan";
inline constexpr std::string_view MainMenuScene_xiakes = "MainMenuScene_xiakes";
inline constexpr std::string_view MainMenuScene_equipments = "MainMenuScene_equipments";
inline constexpr std::string_view MainMenuScene_pet = "MainMenuScene_pet";
// The prefix is part of the text and changes here from MainMenuScene_ to BottomLayer_, so a name
// can't be put together from its ending alone.
inline constexpr std::string_view BottomLayer_Chouka = "BottomLayer_Chouka";
inline constexpr std::string_view BottomLayer_JiangHu = "BottomLayer_JiangHu";
inline constexpr std::string_view BottomLayer_ZhenRong = "BottomLayer_ZhenRong";
inline constexpr std::string_view LOCK_BOTTOM = "LOCK_BOTTOM";
inline constexpr std::string_view UNLOCK_BOTTOM = "UNLOCK_BOTTOM";

// Guidance and masks
inline constexpr std::string_view REMOVE_TUTOLAYER = "REMOVE_TUTOLAYER";
inline constexpr std::string_view REMOVE_MASKLAYER = "REMOVE_MASKLAYER";
// This text and the next differ only by BEF_, yet they are two notices, and observing one doesn't
// bring the other.
inline constexpr std::string_view REV_TUTO_MASK = "REV_TUTO_MASK";
inline constexpr std::string_view REV_BEF_TUTO_MASK = "REV_BEF_TUTO_MASK";
inline constexpr std::string_view LOCK_TABLEVIEW = "LOCK_TABLEVIEW";
inline constexpr std::string_view UNLOCK_TABLEVIEW = "UNLOCK_TABLEVIEW";

// Features
inline constexpr std::string_view SpiritUpgradeScene_UpdateExpBar = "SpiritUpgradeScene_UpdateExpBar";
// The text isn't the constant's name: it has no underscores and other capitals. A literal copied
// from the name would miss everyone who observes the constant.
inline constexpr std::string_view CommonUpdate_PAY_RESULT
    = "CommonUpdatePayResult";  // The text of the store's result
inline constexpr std::string_view ArenaRestTime = "ArenaRestTime";  // The arena's remaining time
inline constexpr std::string_view SwitchArenaTimeType = "SwitchArenaTimeType";
// Here and in the next line the constant is in capitals but the text is in mixed case, so look for
// the text, not the constant, when tracing a notice at run time.
inline constexpr std::string_view BROADCAST_SHOW_PLAYERGETHERO = "Broadcast_show_playerGetHero";
inline constexpr std::string_view BROADCAST_SHOW_HEROLEVELUP = "Broadcast_show_heroLevelUp";
inline constexpr std::string_view BIWu_update_naili = "BIWu_update_naili";
// On and off are separate notices; the name itself says which of the two is meant.
inline constexpr std::string_view BIWu_update_Title_on = "BIWu_update_Title_on";
inline constexpr std::string_view BIWu_update_Title_off = "BIWu_update_Title_off";
inline constexpr std::string_view Yabiao_repair_enemy = "Yabiao_repair_enemy";
inline constexpr std::string_view Yabiao_run_car = "Yabiao_run_car";
// The text is the constant's name in lower case, as with GUILD_UPDATE_ZIJIAN.
// UPDATE_GUILDFULI_TIME keeps one capital in its text, so there is no rule for turning one into
// the other.
inline constexpr std::string_view MAIL_TIP_UPDATE = "mail_tip_update";
inline constexpr std::string_view GUILD_UPDATE_ZIJIAN = "guild_update_zijian";
inline constexpr std::string_view UPDATE_FRIEND = "UPDATE_FRIEND";  // A number
inline constexpr std::string_view UPDATE_GUILDFULI_TIME = "update_guildFuli_time";
inline constexpr std::string_view UP_FRIEND_ICON_ACT = "UP_FRIEND_ICON_ACT";
// This and the next share a long beginning and differ only in the ending, so take care to pick the
// right one.
inline constexpr std::string_view UPDATE_GUILD_MAINSCENE_MSG_DATA = "UPDATE_GUILD_MAINSCENE_MSG_DATA";
inline constexpr std::string_view UPDATE_GUILD_MAINSCENE_BUILD_LEVEL = "UPDATE_GUILD_MAINSCENE_BUILD_LEVEL";
inline constexpr std::string_view CHECK_GUILD_APPLY_NUM = "CHECK_GUILD_APPLY_NUM";
inline constexpr std::string_view CHECK_IS_SHOW_APPLY_NOTICE = "CHECK_IS_SHOW_APPLY_NOTICE";

}
