// Features that open with the player's level or VIP level; the "system" of a row of data_open_open.
#pragma once

#include "constant/CountedFromOne.h"

#include <string_view>

enum class OPENCHECK_TYPE {
    DengJiLiBao = 1,  // Level gift packs
    QianDao = 2,  // Sign-in
    JiYing_FuBen = 3,  // Elite dungeons
    ShenMiShangDian = 4,
    LianJuaLu = 5,  // Refining furnace
    QunxiaLu = 6,  // Favour register
    JunTuan = 7,
    JingMai = 8,  // Meridians
    HuoDong_FuBen = 9,  // Activity dungeons
    XiLian = 10,  // Equipment baptizing
    MeiRi_RenWu = 11,
    ZhenQi = 12,  // Slots for true qi in the line-up, one a level
    ChongWu = 13,  // Pets
    ZhenRong = 14,  // Slots of the line-up, one a level
    XiaoHuoBan = 15,
    JingJiChang = 16,  // Arena
    DuoBao = 17,  // Treasure snatching
    NeiWaiGong_JingLian = 18,  // Book refining
    ZhenRong_XiTong = 19,  // Line-up
    XiaKe_JinJie = 20,  // Hero advance
    ShenTong = 21,  // Talents
    ZhaoMu_XiaKe = 22,  // Hero recruitment
    ZhuangBei_QiangHua = 23,  // Equipment strengthening
    ZhenQi_XiTong = 24,  // True qi
    ShenMi_Shop = 25,  // Mystery shop
    Tiaoguo_NormalFuben = 26,  // Skip in campaign fights
    LianShici_Zhenqi = 27,  // Collecting true qi ten times
    WorldBoss_AutoBattle = 28,
    Chat_Touxiang = 29,
    Tiaoguo_HuodongFuben = 30,  // Skip in activity dungeons
    JiefuJipin = 31,
    XingxiaZhangyi = 32,
    ChubaoAnliang = 33,
    ShilianZhan_FuBen = 34,
    Tiaoguo_JingyingFuben = 35,  // Skip in elite dungeons
    Tiaoguo_HuashanLunjian = 36,  // Skip in the tower
    HuashanLunjian = 37,  // Tower
    DengjiTouzi_buy = 38,  // Buying the level investment
    Mail = 39,
    Guild = 40,
    LimitHero = 41,
    BiWu = 42,  // Tournament
    DailyTask = 43,
    RANK_LIST = 44,
    YABIAO = 45,  // Escort
    TanBao = 46,  // Treasure hunt
    WaBao = 47,  // Digging
    SHOP = 48,  // Limited-time shop
    Tiaoguo_guildFuben = 49,  // Skip in guild dungeons
    ZHUANGBEICULIAN = 51,  // Equipment quenching
    QIANGHUADASHI = 52,  // Enhance master
    TianJiangMengChong = 54,  // Pet draw
    Diaoyu = 55,  // Fishing
    ZhenShen_FuBen = 56,  // True-body dungeons
    KuaFuZhan = 57,  // Cross-server war
    Zhenqi_ZhuanHuan = 58,  // True-qi conversion
    Tiaoguo_ZhenShenFuben = 59,  // Skip in true-body dungeons
};

// What the popup for a new feature shows. Most features have no picture.
inline constexpr CountedFromOne<std::string_view, 43> OPENCHECK_ICON_NAME{
    "#toplayer_dengjilibao.png",
    "#toplayer_qiandao.png",
    "#b3_tiaozhan.png",
    "",
    "#b2_lianhualu.png",
    "#b2_qunxialu.png",
    "",
    "#b2_jingmai.png",
    "#b3_tiaozhan.png",
    "#b2_equip.png",
    "",
    "#b2_jingyuan.png",
    "#b2_pet.png",
    "#bl_zhenrong_up.png",
    "",
    "ui/ui_huodong/ui_huodong_jingjichang.jpg",
    "ui/ui_huodong/ui_huodong_duobao.jpg",
    "#bl_beibao_up.png",
    "#bl_zhenrong_up.png",
    "#b2_hero.png",
    "#b2_hero.png",
    "#bl_shop_up.png",
    "#b2_equip.png",
    "#b2_jingyuan.png",
    "#nbhuodong_shenmiShop.png",
    "",
    "",
    "",
    "",
    "",
    "ui/ui_huodong_fb/hd_fb_jiefujipin.png",
    "ui/ui_huodong_fb/hd_fb_xingxiazhangyi.png",
    "ui/ui_huodong_fb/hd_fb_chubaoanliang.png",
    "",
    "",
    "",
    "ui/ui_huodong/ui_huodong_lunjian.jpg",
    "",
    "",
    "",
    "",
    "ui/ui_huodong/ui_huodong_biwu.jpg",
    "#toplayer_chengzhang.png",
};
