// What is sold for money and gold.
#pragma once

#include "network/messages/iap.h"
#include "network/messages/shop.h"

#include <functional>

class Game;

void openRecharge(Game&, std::function<void()> closed = {});  // Where gold is bought.
void buyMonthCard(Game&, const RechargeList::MonthCard&);  // Asks first, unless he may not.
void openPrivileges(const RechargeList::Vip&, std::function<void()> closed = {});  // What VIP levels grant.

// Whom a draw has brought: one card that is turned, or ten. The one before it closes.
struct Recruited {
    Recruiting kind = Recruiting::Token;
    std::vector<RecruitedHero> heroes;
    int untilSure = 0;  // Draws before the one that is sure to bring five stars.
    std::function<void(int count)> again;  // The player wants one more, or ten.
    int tokens = 0;
    int points = 0;  // Of luck, that this draw has brought.
    bool oneIsFree = false;  // The next one.
    int cost = 280;  // These two are a limited hero's: points of this draw, all of them, the rank.
    std::array<std::string, 3> scores = {};
};
void openRecruited(Game&, Recruited, std::function<void()> closed = {});
void closeRecruited();  // What it says of the next draw doesn't hold any more.
