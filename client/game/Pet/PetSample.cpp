// The pets of a player at level 42, and whatever is done with them.
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/Pet/Pet.h"
#include "game/SampleGame.h"
#include "game/owned/PetModel.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_fox = 10001, s_owl = 10003;
// The id of the fox in the game that was opened last. It is 0 until open has run, so a sample has
// to call open before it reads this.
ObjectId s_seen = 0;

// Makes the sample game anew with a role of level 42. The level and first skill of the fox can be
// chosen, which the sample of the last lesson needs; the rest is the same for all.
Game& open(int level = 38, int skill = 12)
{
    Game& game = SampleGame::get([=](Role& role) {
        role.get<Profile>().level = 42;
        role.get<Purse>() = {.gold = 12860, .silver = 986400};
        s_seen = add<Pets>(role,
            {.kind = s_fox,
                .level = level,
                .exp = 4620,
                .cls = 2,
                .locked = true,
                .skills = {skill, 7, 1, 1}});
        // The fox is worn as well as locked, so its marks for both can be seen.
        role.get<Team>().at(1).worn[Team::Pet] = s_seen;
        // Mostly untrained pets, some of them foxes like the one shown, so that there is food for
        // a feeding and a twin for an advance.
        const OwnPet others[]{{.kind = 10018, .level = 26, .cls = 3, .skills = {5, 3, 1, 1}}, {.kind = s_fox},
            {.kind = s_fox, .level = 4}, {.kind = s_owl, .level = 12, .skills = {1, 1, 1}},
            {.kind = 10002, .level = 9}, {.kind = 10005, .level = 3}, {.kind = 10007}, {.kind = 10009},
            {.kind = 10010}, {.kind = 10011}};
        for (const OwnPet& pet : others)
            add<Pets>(role, pet);
        // For the fox 36 pieces are more than the 30 it takes, so at least this row can be put
        // together.
        for (const auto& [piece, count] :
            std::map<int, int>{{10001, 36}, {10028, 30}, {10013, 12}, {10024, 7}})
            give(role, {ITEM_TYPE::chongwu_suipian, piece, count});
        for (const int material : {4091, 4092, 4093, 4094, PetRules::skillBook})
            give(role, {.id = material, .num = 1420});
    });
    SampleGame::stand(game);
    return game;
}

const Sample list("PetList", [](Scene&) { setState(open(), GAME_STATE::STATE_PET); });
const Sample pieces("PetList pieces", [](Scene&) { setState(open(), GAME_STATE::STATE_PET, 2); });
const Sample info("PetInfo", [](Scene&) {
    // A statement of its own, because s_seen is set in here. As arguments of one call the two
    // could be evaluated in either order, and the id might be an old one.
    Game& game = open();
    openPet(game, {.id = s_seen});
});
const Sample inForm("PetInfo in form", [](Scene&) {
    Game& game = open();
    // The action does nothing, but it is set, and that alone is the difference from the sample
    // before.
    openPet(game, {.id = s_seen, .change = [] {}});
});
// Only a kind is given and no owned pet, so the id of the fox plays no part.
const Sample kind("PetInfo of a kind", [](Scene&) {
    Game& game = open();
    openPetInfo(game, s_owl);
});
const Sample skill("PetSkill", [](Scene&) {
    Game& game = open();
    openPetSkill(game, {.id = s_seen}, 0);
});
const Sample lastLesson("PetSkill, its last lesson", [](Scene&) {
    // At skill level 26 no further lesson is to follow, so the window is the low one without a
    // price.
    Game& game = open(80, 26);
    openPetSkill(game, {.id = s_seen}, 0);
});
const Sample unknown("PetSkill unknown", [](Scene&) {
    Game& game = open();
    // Places count from 0, so this is the fourth skill, which a fox of class 2 has not opened yet.
    openPetSkill(game, {.id = s_seen}, 3);
});
const Sample enhance("PetEnhance", [](Scene&) {
    Game& game = open();
    openPetEnhance(game, s_seen);
});
const Sample advance("PetAdvance", [](Scene&) {
    Game& game = open();
    openPetAdvance(game, s_seen);
});

}
