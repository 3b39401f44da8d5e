// The screens that the state machine opens. Tables and announcements name them by number. "Behind" names the
// gate (OPENCHECK_TYPE) with which a screen registers.
#pragma once

#include <array>

enum class GAME_STATE {
    STATE_NONE = 0,
    STATE_LOGO = 1,
    STATE_MAIN_MENU = 2,
    STATE_ZHENRONG = 3,  // Line-up; behind ZhenRong_XiTong
    STATE_FUBEN = 4,  // World map
    STATE_HUODONG = 5,  // Activities
    STATE_BEIBAO = 6,  // Bag
    STATE_SHOP = 7,  // behind ZhaoMu_XiaKe
    STATE_HEROS = 8,
    STATE_EQUIPMENT = 9,
    STATE_FRIENDS = 11,
    STATE_SETTING = 12,
    STATE_LIANHUALU = 13,  // Refining furnace; behind LianJuaLu
    STATE_JINGYUAN = 14,  // True qi; behind ZhenQi_XiTong
    STATE_XIAKE = 15,  // Hero list
    STATE_JIANGHULU = 16,  // Favour register; behind QunxiaLu
    STATE_TIAOZHAN = 17,  // Challenge dungeons; behind JiYing_FuBen or HuoDong_FuBen
    STATE_ARENA = 18,  // behind JingJiChang
    STATE_ARENA_BATTLE = 19,
    STATE_JINGYING_BATTLE = 20,
    STATE_DUOBAO = 21,  // Treasure snatching; behind DuoBao
    STATE_DUOBAO_BATTLE = 22,
    STATE_JINGCAI_HUODONG = 23,  // Activity hub
    STATE_MAIL = 24,  // behind Mail
    STATE_NORMAL_BATTLE = 25,
    STATE_HUODONG_BATTLE = 26,
    STATE_JINGMAI = 27,  // Meridians; behind JingMai
    STATE_SUBMAP = 28,  // Field map
    STATE_LOGIN = 29,
    STATE_VERSIONCHECK = 30,
    DRAMA_SCENE = 31,
    DRAMA_BATTLE = 32,
    STATE_WORLD_BOSS_NORMAL = 33,
    STATE_WORLD_BOSS = 34,
    STATE_HUASHAN = 35,  // Tower; behind HuashanLunjian
    STATE_HANDBOOK = 36,
    STATE_GUILD = 37,  // behind Guild
    STATE_GUILD_GUILDLIST = 38,
    STATE_GUILD_MAINSCENE = 39,
    STATE_GUILD_ALLMEMBER = 40,
    STATE_GUILD_VERIFY = 41,
    STATE_GUILD_DADIAN = 42,  // Guild hall
    STATE_GUILD_DYNAMIC = 43,  // What happened in the guild
    STATE_HUASHAN_SHOP = 44,
    STATE_BIWU = 45,  // Tournament; behind BiWu
    STATE_BIWU_BATTLE = 46,
    STATE_GUILD_QL_BOSS = 47,
    STATE_RANK_SCENE = 48,
    STATE_GUILD_SHOP = 49,
    STATE_YABIAO_SCENE = 50,  // Escort; behind YABIAO
    STATE_YABIAO_BATTLE_SCENE = 51,
    STATE_GUILD_FUBEN = 52,
    STATE_FRIEND_PK = 53,
    STATE_CULIAN_MAIN = 54,  // Quenching
    STATE_BATTLE_FISRT = 55,  // The first fight of the guidance
    STATE_PET = 56,  // behind ChongWu
    STATE_KUAFU_MAIN = 57,  // Cross-server war; behind KuaFuZhan
};

// What the buttons of the bottom bar open, from left to right.
inline constexpr std::array G_BOTTOM_BTN{GAME_STATE::STATE_MAIN_MENU, GAME_STATE::STATE_ZHENRONG,
    GAME_STATE::STATE_FUBEN, GAME_STATE::STATE_HUODONG, GAME_STATE::STATE_BEIBAO, GAME_STATE::STATE_SHOP};

// Tags of the popups that the main menu opens on its scene.
namespace MAIN_MENU_SUBMENU {

inline constexpr int XIAKE = 20, ZHUANGBEI = 21, JINGMAI = 22, FRIEND = 23, CHAT = 24, SETTING = 25, BAG = 26,
                     SHOP = 27;

}

// Tabs of the challenge dungeons; also the message that opens one of them.
enum class CHALLENGE_TYPE { JINGYING_VIEW = 1, HUODONG_VIEW = 2, ZHENSHEN_VIEW = 3 };
