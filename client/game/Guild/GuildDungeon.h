// What opens over the map of the guild's dungeon.
#pragma once

#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "data/data_union_fuben_union_fuben.h"
#include "network/messages/union/dungeon.h"

#include <functional>

class Game;

void openGuildBoss(Game&, const data_union_fuben_union_fuben&, const GuildBossState&,
    std::function<void()> closed);  // From here he is fought.
void watchStrike(Game&, const data_union_fuben_union_fuben&, const GuildStrike&);
void openBossReward(Game&, const GuildBoss&);  // For those who have helped to slay him.
void openStrikers(Game&);

template <class Layout> void showLife(Layout& layout, const data_union_fuben_union_fuben& boss, int64_t life)
{
    const int64_t full = ResMgr::getCardData(boss.card).base[0];
    layout.addBar.setPart(float(double(life) / double(full)));
    layout.blood_lbl.setText(std::to_string(life) + "/" + std::to_string(full));
}
