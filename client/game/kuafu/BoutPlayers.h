// The two players of a row about a bout or a bet, and how it has ended.
#pragma once

#include "game/kuafu/Finals.h"
#include "utility/Icon.h"

void showPlayers(const auto& layout, const BoutShown& bout, int winner)  // 0: nobody knows yet.
{
    static const std::string s_grounds = "ui/ui_9Sprite/ui_sh_bg_",
                             s_victory = "ui/ui_CommonResouces/ui_victory.png",
                             s_defeat = "ui/ui_CommonResouces/ui_defeated.png";
    for (size_t i = 0; i < 2; i++) {
        const BoutShown::Who& who = bout.who[i];
        const bool won = winner == int(i) + 1;
        if (who.hero.resId)
            layout.icon[i]->refreshIcon(
                {.type = ITEM_TYPE::xiake, .id = who.hero.resId, .cls = who.hero.cls});
        else
            layout.icon[i]->clear();
        layout.name[i]->setText(who.name);
        layout.server[i]->setText(who.serverName);
        layout.mark[i]->setVisible(winner != 0);
        layout.mark[i]->setPicture(won ? s_victory : s_defeat);
        layout.bg[i]->setPicture(s_grounds + (!winner ? "25" : won ? "4" : "29") + ".png");
    }
}
