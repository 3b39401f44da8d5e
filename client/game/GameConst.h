// The numbers, names and colours that every screen shares.
#pragma once

#include "constant/Activities.h"
#include "constant/FeatureSwitches.h"
#include "constant/GameState.h"
#include "constant/LayoutNodes.h"
#include "constant/Looks.h"
#include "constant/NoticeKey.h"
#include "constant/OpenCheckType.h"
#include "constant/SfxName.h"
#include "constant/Things.h"

// What the battle layer plays.
enum FightType {
    NORMAL_FUBEN = 1,  // Campaign stage
    JINGYING_FUBEN = 2,  // Elite dungeon
    HUODONG_FUBEN = 3,  // Activity dungeon
    ARENA_FUBEN = 4,  // Arena and every replayed fight between players
    DUOBAO_FUBEN = 5,  // Treasure snatching
    DRAMA_FUBEN = 6,  // Story battle
    WORLDBOSS_FUBEN = 7,
    LUNJIAN = 8,  // Tower
    GUILD_QLBOSS_FUBEN = 9,
    GUILD_FUBEN = 10,
    FRIEND_PK = 11,
    ZHENSHEN_FUBEN = 12,  // True-body dungeon
    KUAFU_ZHAN = 13,  // Cross-server war
};

enum class APPOPEN_STATE { close = 0, open = 1 };
enum class CHAT_TYPE { world = 1, private_ = 2, guild = 3, gm = 4, friend_ = 5 };
inline constexpr int CHAT_TYPE_TOTAL = 5;
enum class DEVICE_TYPE { HIGH = 1, MEDIUM = 2, LOW = 3 };
