/*
 * Opens the game's own screens and windows for true qi on a sample game, whose role can get its
 * orbs, silver and master filled in beforehand. Samples that need the player's orbs put the game
 * on the stage, load the orb model and open their window once it is there. Others need just a kind
 * or a made-up result and open at once.
 */
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/Spirit/Conversion.h"
#include "game/Spirit/GatheredTip.h"
#include "game/Spirit/Introduction.h"
#include "game/Spirit/Spirit.h"
#include "game/owned/SpiritModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_blood = 6404, s_edge = 6305, s_food = 6203;

// Somebody who has gathered for a while. Two of his orbs are worn.
Game& gatherer(ObjectId* worn = nullptr, int level = 12)
{
    // The caller may pass worn to receive the id of the first worn orb, and level is the level of
    // that orb. Besides the two worn ones, 23 orbs lie free.
    Game& game = SampleGame::get([=](Role& role) {
        role.get<Profile>().level = 50;
        role.get<Purse>() = {.gold = 2000, .silver = 5'000'000};
        role.get<TrueQi>() = {.master = 3, .convertExp = 640};
        for (const int kind : {6305, 6206, 6107, 6008, 6412, 6313, 6203, 6110, 6011, 6405, 6304, 6208, 6114,
                 6103, 6309, 6212, 6105, 6004, 6013, 6407, 6311, 6207, 6108})
            give(role, {ITEM_TYPE::zhenqi, kind, 1});
        give(role, {ITEM_TYPE::daoju, 56, 12});
        Team::Place& leader = role.get<Team>().at(1);
        leader.worn[Team::FirstOrb] = add<Orbs>(role, {.item = s_blood, .level = level, .exp = 1300});
        leader.worn[Team::FirstOrb + 1] = add<Orbs>(role, {.item = s_edge, .level = 7});
        if (worn)
            *worn = leader.worn[Team::FirstOrb];
    });
    return game;
}

// Page 1 is the lake and 2 the list of all orbs, as SpiritScene counts them.
void open(int page)
{
    Game& game = gatherer();
    SampleGame::stand(game);
    setState(game, GAME_STATE::STATE_JINGYUAN, page);
}

// Windows about things that the player has.
void openOver(void (*window)(Game&, ObjectId orb), int level = 12)
{
    ObjectId orb = 0;
    Game& game = gatherer(&orb, level);
    SampleGame::stand(game);
    // A window such as openSpirit's looks its orb up in SpiritModel, so it opens after the load.
    // The id is copied into the callback, since this function may be over by then.
    load<SpiritModel>(game, *Stage::get().scene(), [&game, orb, window] { window(game, orb); });
}

const Sample lake("TrueQi", [](Scene&) { open(1); });
const Sample all("TrueQi all", [](Scene&) { open(2); });
const Sample beginning("TrueQi beginning", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) { role.get<Profile>().level = 16; });
    SampleGame::stand(game);
    // No page is named, so the scene falls back to the lake.
    setState(game, GAME_STATE::STATE_JINGYUAN);
});
const Sample conversion(
    "TrueQi conversion", [](Scene&) { openOver([](Game& game, ObjectId) { openConversion(game); }); });
const Sample introduction("TrueQi introduction", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    openIntroduction(SampleGame::get());
});
const Sample gathered("TrueQi gathered", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    // Two kept and eight spent make up the ten of one go.
    spirit::Converted::Orbs orbs{.kept = {{.resId = 6305}, {.resId = 6404}},
        .spent = {{6205}, {6104}, {6206}, {6112}, {6103}, {6210}, {6203}, {6108}}};
    tellGathered(orbs);
});
const Sample info("Orb", [](Scene&) {
    // An empty change is still a change: the window offers the button for it, which then just
    // closes.
    openOver([](Game& game, ObjectId orb) { openSpirit(game, {.id = orb, .change = [] {}}); });
});
const Sample kind("Orb kind", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    openSpiritInfo(SampleGame::get(), s_food);
});
const Sample upgrade(
    "Orb upgrade", [](Scene&) { openOver([](Game& game, ObjectId orb) { openSpiritUpgrade(game, orb); }); });
// The same window with the orb at level 40 instead of 12.
const Sample full("Orb upgrade, at its top",
    [](Scene&) { openOver([](Game& game, ObjectId orb) { openSpiritUpgrade(game, orb); }, 40); });

}
