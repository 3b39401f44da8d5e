// What a reply says of the numbers that every screen shows. What it leaves out stays as it is.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct PlayerNumbers {
    std::optional<int64_t> silver = {};
    std::optional<int64_t> gold = {};
    std::optional<int> zhanli = {};  // Battle point of the line-up.
    std::optional<int> naili = {}, maxNaili = {};  // Endurance.
    std::optional<int> tili = {}, maxTili = {};  // Stamina.
    std::optional<int64_t> exp = {}, maxExp = {};
    std::optional<int> lv = {};
    std::optional<int> vip = {};
    std::optional<std::string> name = {};
    std::optional<int> hasBuyGold = {};  // 1 or 0; anything else says nothing.
};

// What the buttons of the main menu's quick-access bar depend on.
struct QuickAccessStates {
    int64_t sleepState = 0;  // When the player rested last, in milliseconds.
    int bossState = 0;
    int limitCardstate = 0;
    int caiquan = 0;
    int unionBossState = 0;
    int bbqState = 0;
    int yabiao = 0;
    int rouletteStatus = 0;
    int mazeState = 0;
    int LimitShopState = 0;
    int CreditShopState = 0;
    int luckOpenState = 0;
    int fishOpenState = 0;

    void fields(auto& field)
    {
        field("sleepState", sleepState, 0);
        field("bossState", bossState, 0);
        field("limitCardstate", limitCardstate, 0);
        field("caiquan", caiquan, 0);
        field("unionBossState", unionBossState, 0);
        field("bbqState", bbqState, 0);
        field("yabiao", yabiao, 0);
        field("rouletteStatus", rouletteStatus, 0);
        field("mazeState", mazeState, 0);
        field("LimitShopState", LimitShopState, 0);
        field("CreditShopState", CreditShopState, 0);
        field("luckOpenState", luckOpenState, 0);
        field("fishOpenState", fishOpenState, 0);
    }
};
