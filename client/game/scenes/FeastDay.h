// For samples and measurements: a player for whom everything is there that home can show at once.
#pragma once

#include "game/Player.h"

// Writes straight into the player's record, so it has to run before the layer that reads the
// record is built. No server is asked.
inline void celebrate(Player& player)
{
    // FunctionPanel asks isAppOpen() for two of these names: "chongwu" brings the pet button,
    // "appstore" lets the further dungeons count for the challenge dot.
    for (const char* feature : {"appstore", "zaixian", "kaifu", "dengji", "chengzhang", "huodong",
             "shouchong", "chongwu", "redbag", "kezhan"})
        player.m_appOpenData[feature] = 1;
    player.m_level = 42;
    player.m_vip = 6;
    player.m_strength = 86, player.m_maxStrength = 150;
    player.m_energy = 24, player.m_maxEnergy = 50;
    player.m_exp = 8640, player.m_maxExp = 12000;
    player.m_isShowOnlineReward = player.m_isShowRewardCenter = player.m_isShowChengzhang = true;
    player.m_isKaiFuKuangHuan = player.m_isHeFuKuangHuan = player.m_isCJQiTianLe = true;
    // Seconds: 725 is 12 minutes and 5 seconds.
    player.m_onlineRewardTime = 725;
    player.m_kaifulibao = 2;
    player.m_dengjilibao = player.m_qiandaoNum = player.m_mail_system = 1;
    player.m_rewardcenterNum = 4;
    player.m_kuangHuanNum = 3;
    player.m_CJQitianLeNum = player.m_chatNewNum = 12;
    player.m_choukaNum = player.m_JiangHuBoxNum = player.m_betterEquip = 1;
    player.hb_activityisopen = true;
    player.hb_lasttime = 600;
    player.hb_livetime = 180;
    // Goes through the same method as a server's news does in MainMenuLayer::showWhatRuns().
    // Fields not named here keep their defaults.
    player.updateQuickAccess({.bossState = 1,
        .unionBossState = 2,
        .yabiao = 1,
        .mazeState = 1,
        .LimitShopState = 1,
        .luckOpenState = 1,
        .fishOpenState = 1});
}
