// What opens over the books and over the holders of their pages.
#pragma once

#include "engine/Clock.h"
#include "network/messages/snatch.h"

#include <functional>

class Game;

std::string pageTitle(int page);  // "夜雨刀法残页·三"

// With none of it, the player can look who has one.
void openPage(Game&, int page, int held, Clock::Moment shieldedUntil);
void openShield(Game&, int tokens);

// Whom a page can be taken from, over the running scene.
void openHolders(Game&, int page, Clock::Moment shieldedUntil, const Duobao::Holders&);

// `closed` hears whether the page is the player's now.
void openTenTries(Game&, int page, const Duobao::TenTries&, std::function<void(bool hasPage)> closed);
