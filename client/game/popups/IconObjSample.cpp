/*
 * Shows slots with many kinds of heroes on panels of five, to be looked at: with and without life,
 * dead, overfull, joined, an unusually high id and an empty one.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/IconObj.h"

static const Sample slots("IconObj", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    Game& game = SampleGame::get();
    using State = IconObj::State;
    const IconObj::Hero heroes[]{
        {.id = 1, .cls = 3, .level = 42},
        {.id = 101, .cls = 10, .level = 120, .hp = {{5200, 9800}}},
        {.id = 102, .level = 38, .hp = {{0, 8000}}, .state = State::InBattle},
        {.id = 201, .cls = 2, .level = 7, .hp = {{9000, 8000}}, .state = State::InBattle},
        {.id = 301, .level = 99, .state = State::Joined},
        {.id = 11011, .level = 1},
        {.id = 401, .cls = 1, .level = 20},
        {.id = 99999999, .level = 5},
        {.id = 601, .cls = 10, .level = 120, .hp = {{1, 8000}}},
        {},
    };
    int place = 0;
    // Each fifth slot begins a new panel, and the others go to the scene's last child, so nothing
    // else may be added to the scene in between. For place 7 that is the second panel, third
    // column: x = 70 + 2 * 119 = 308.
    const auto show = [&](const IconObj::Hero& hero) {
        auto& row = place % 5 ? *scene.children().back() : scene.add<Image>("theme/panel.png");
        if (place % 5 == 0) {
            row.setSize(616, 150);
            row.setPosition(12, scene.size().height - 170 - float(place / 5) * 160);
        }
        row.add<IconObj>(game, hero).setPosition(70 + float(place % 5) * 119, 77);
        place++;
    };
    for (const IconObj::Hero& hero : heroes)
        show(hero);
    // Must come before the slots below are made, since a slot asks the player for the hero's name
    // while it is refreshed.
    game.player.m_name = "十二个字的名字也放得下吧";
    for (const int cls : {0, 2, 10})
        show({.id = 2, .cls = cls, .level = 120, .hp = {{100, 200}}});
});
