/*
 * Registers two samples that open the enhance and advance screens for one prepared hero. Both go
 * through open(), which fills the role, stands the game on the stage and only then calls the given
 * door with the hero's id.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/Hero/Hero.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_student = 103, s_soulStones = 4012;

// A hero, and whatever raises him. He is opened from a screen.
using Door = void (*)(Game&, ObjectId hero, std::function<void()> closed);
void open(Door door)
{
    // Written by the callback through a reference, so the door can be called only after get has
    // run it.
    ObjectId hero = 0;
    Game& game = SampleGame::get([&hero](Role& role) {
        using enum ITEM_TYPE;
        role.get<Profile>().level = 40;
        for (const int card : {801, 801, 804, 702, 703, 709, 601, 603, 620, 403, 501})
            give(role, {xiake, card});
        give(role, {{daoju, s_soulStones, 900}, {.id = Money::heroSoul, .num = 12860}});
        hero = add<Heroes>(role, {.card = s_student, .level = 21, .exp = 460, .cls = 2});
    });
    SampleGame::stand(game);
    door(game, hero, {});
}

const Sample enhance("HeroEnhance", [](Scene&) { open(openHeroEnhance); });
const Sample advance("HeroAdvance", [](Scene&) { open(openHeroAdvance); });

}
