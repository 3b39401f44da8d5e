/*
 * Registers views of the carnival on chosen days, in the spring and as a preview. Each sets the
 * day on which the carnival began, counts some deeds for the role and then opens the popup over a
 * standing game.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/KaiFuHuiKui/CarnivalPopups.h"
#include "game/KaiFuHuiKui/KaiFuHuiKui.h"
#include "game/SampleGame.h"
#include "server/game/Deeds.h"
#include "server/game/revelry/Carnivals.h"

namespace {

Game& begin(int day, KUANGHUAN_TYPE kind = KUANGHUAN_TYPE::KAIFU)
{
    if (kind == KUANGHUAN_TYPE::CHUNJIE)
        SampleGame::begin("springCarnival");
    Game& game = SampleGame::get([day, kind](Role& role) {
        // The first day counts as 1, so day 4 began three days ago: today - 4 + 1.
        auto& carnivals = role.world.get<Carnivals>();
        (kind == KUANGHUAN_TYPE::KAIFU ? carnivals.opened : carnivals.begun[int(kind)])
            = Days::today() - day + 1;
        count(role, Deed::CampaignFight, 45);
        count(role, Deed::Recharge, 180);
    });
    SampleGame::stand(game);
    return game;
}

const Sample opening("Carnival", [](Scene&) { openCarnival(begin(4), KUANGHUAN_TYPE::KAIFU); });
const Sample last("Carnival, last day", [](Scene&) { openCarnival(begin(7), KUANGHUAN_TYPE::KAIFU); });
// One day past the last one, so its time has run out.
const Sample over("Carnival, over", [](Scene&) { openCarnival(begin(8), KUANGHUAN_TYPE::KAIFU); });
const Sample spring("Carnival of the spring",
    [](Scene&) { openCarnival(begin(3, KUANGHUAN_TYPE::CHUNJIE), KUANGHUAN_TYPE::CHUNJIE); });
const Sample preview("Carnival, preview", [](Scene&) { previewCarnival(begin(1), KUANGHUAN_TYPE::KAIFU); });

}
