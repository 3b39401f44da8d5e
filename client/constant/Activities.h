// Pages and shortcuts of the activities.
#pragma once

// Pages of the activity hub; the "huodong" of the activity table and of the server's activity status.
enum class nbActivityShowType {
    VipShouchong = 1,  // First recharge
    VipFuli = 2,  // VIP welfare
    MonthCard = 3,
    VipLibao = 4,  // VIP gift packs
    KeZhan = 5,  // Inn
    CaiQuan = 6,  // Finger-guessing
    ShenMi = 7,  // Mystery shop
    LeijiLogin = 8,  // Cumulative login
    Yueqian = 9,  // Monthly sign-in
    DengjiTouzi = 10,  // Level investment
    LimitHero = 11,
    DialyActivity = 12,
    xianshiDuiHuan = 13,  // Limited-time exchange
    huanggongTanBao = 14,  // Treasure hunt
    migongWaBao = 15,  // Maze digging
    xianshiShop = 16,  // Limited-time shop
    chongzhihuikui = 17,  // Recharge rebate
    tuanGousai = 18,  // Group buying
    chongzhiqiandao = 19,  // Recharge sign-in
    creditShop = 20,
    chongwuchouka = 21,  // Pet draw
    luckyPool = 22,
    diaoyu = 23,  // Fishing
};

// Places of the main menu's quick-access bar.
enum class QuickAccess {
    SLEEP = 1,
    BOSS = 2,
    LIMITCARD = 3,
    CAIQUAN = 4,
    GUILD_BOSS = 5,
    GUILD_BBQ = 6,
    YABIAO = 7,
    TANBAO = 8,
    WABAO = 9,
    SHOP = 10,
    CREDIT_SHOP = 11,
    LUCKY_POOL = 12,
    DIAOYU_ACT = 13,
};

enum class KUANGHUAN_TYPE {
    KAIFU = 0,
    HEFU = 1,
    CHUNJIE = 2
};  // Carnivals: new server, merged server, spring

// Popups of the reward-layer manager.
enum class RewardLayerMgrType {
    chat = 1,
    dailyLogin = 2,
    kaifuReward = 3,
    levelReward = 4,
    onlineReward = 5,
    rewardCenter = 6,
    dailyTask = 7,
    chatGuild = 8,
};
