/*
 * Turns the player's table of events into a bar of buttons and sends a tap to the game state that
 * belongs to the event. show() may be called as often as the table changes: it lists what runs,
 * compares that with the list it showed last, and builds new buttons only if they differ. The
 * buttons call back through the bar, so it has to outlive them, as the rows have to outlive the
 * bar.
 */
#include "game/scenes/QuickAccessBar.h"

#include "game/GameStateManager.h"
#include "utility/NormalButton.h"

// Several events share one state and differ in the page handed to it, which is what hub is for;
// the others have a state of their own. There is no default, so an event without a case does
// nothing when tapped.
static void open(Game& game, QuickAccess event)
{
    const auto hub
        = [&game](nbActivityShowType page) { ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page); };
    switch (event) {
    case QuickAccess::SLEEP:
        return hub(nbActivityShowType::KeZhan);
    case QuickAccess::BOSS:
        return ChangeState(game, GAME_STATE::STATE_WORLD_BOSS);
    case QuickAccess::LIMITCARD:
        return hub(nbActivityShowType::LimitHero);
    case QuickAccess::CAIQUAN:
        return hub(nbActivityShowType::CaiQuan);
    case QuickAccess::GUILD_BOSS:
        return ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, false);
    case QuickAccess::GUILD_BBQ:
        return ChangeState(game, GAME_STATE::STATE_GUILD);
    case QuickAccess::YABIAO:
        return ChangeState(game, GAME_STATE::STATE_YABIAO_SCENE);
    case QuickAccess::TANBAO:
        return hub(nbActivityShowType::huanggongTanBao);
    case QuickAccess::WABAO:
        return hub(nbActivityShowType::migongWaBao);
    case QuickAccess::SHOP:
        return hub(nbActivityShowType::xianshiShop);
    case QuickAccess::CREDIT_SHOP:
        return hub(nbActivityShowType::creditShop);
    case QuickAccess::LUCKY_POOL:
        return hub(nbActivityShowType::luckyPool);
    case QuickAccess::DIAOYU_ACT:
        return hub(nbActivityShowType::diaoyu);
    }
}

QuickAccessBar::QuickAccessBar(Game& game, const std::array<Row*, 2>& rows)
    : m_game(game)
    , m_rows(rows)
{
}

void QuickAccessBar::show()
{
    std::vector<QuickAccess> running;
    // State 1 alone counts as running. SLEEP must also have its function "kezhan" open for this
    // player.
    for (const auto& [event, state] : m_game.player.m_quickAccessState)
        if (state == 1 && (event != QuickAccess::SLEEP || m_game.player.isAppOpen("kezhan")))
            running.push_back(event);
    // Stores the new list and compares the old one with it in one step; running is copied, so it
    // can still be used below.
    if (std::exchange(m_shown, running) == running)
        return;  // A button that is being pressed stays.
    for (Row* row : m_rows)
        row->removeChildren();
    // The number of the event is part of the picture's name, so renumbering QuickAccess would
    // change the pictures. The listener copies the event, since running is gone by the time of a
    // tap.
    for (size_t i = 0; i < running.size(); i++)
        m_rows[i < 6 ? 0 : 1]->add<NormalButton>(
            {.image = "2015_03_03_" + std::to_string(int(running[i])) + ".png",
                .listener = [this, event = running[i]] { open(m_game, event); }});
}
