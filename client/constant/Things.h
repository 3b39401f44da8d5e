// Kinds of things that a player owns, as messages and tables number them.
#pragma once

#include <array>

// The kind of a reward, which also decides what its information looks like.
enum class ITEM_TYPE {
    zhuangbei = 1,  // Equipment
    shizhuang = 2,  // Fashion
    zhuangbei_suipian = 3,  // Equipment fragment
    wuxue = 4,  // Martial-art book
    canhun = 5,  // Hero soul
    zhenqi = 6,  // True qi
    daoju = 7,  // Prop
    xiake = 8,  // Hero
    neigong_suipian = 9,  // Inner-art fragment
    waigong_suipian = 10,  // Outer-art fragment
    lipin = 11,  // Gift pack
    cailiao = 12,  // Material
    chongwu_suipian = 13,  // Pet fragment
    chongwu = 14,  // Pet
    zhenshen = 15,  // True body
};

// The bag where they lie. Above 10 the numbers are others than those of the things.
enum class BAG_TYPE {
    zhuangbei = 1,
    shizhuang = 2,
    zhuangbei_suipian = 3,
    wuxue = 4,
    canhun = 5,
    zhenqi = 6,
    daoju = 7,
    xiake = 8,
    neigong_suipian = 9,
    waigong_suipian = 10,
    chongwu = 12,
    chongwu_suipian = 13,
    lipin = 14,
};

// What the refining furnace takes apart.
enum class LIAN_HUA_TYEP { HERO = 1, EQUIP = 2, SKILL = 3, PET = 4 };

// Where things are bought for something else than gold.
enum ExchangeShop {
    ARENA_SHOP_TYPE = 1,
    HUASHAN_SHOP_TYPE = 2,
    ENUM_GUILD_SHOP_TYPE = 3,
    CREDIT_SHOP_TYPE = 4,
    ENUM_KUAFU_SHOP_TYPE = 5,
};

inline constexpr int MonthCardTYPE = 2000;  // The month card among the recharge tiers.

// Rows of data_item_nature with the base values of heroes and of equipment, in the order in which they are
// shown.
inline constexpr std::array BASE_PROP_MAPPPING{31, 32, 33, 34, 77, 78};
inline constexpr std::array EQUIP_BASE_PROP_MAPPPING{21, 22, 23, 24, 77, 78};
