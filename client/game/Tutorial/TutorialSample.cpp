/*
 * Samples that open the main menu at a chosen lesson. Each one makes a role on the sample server,
 * resumes the guide at a plot and only then enters the menu, so that the right step is due when
 * the screen asks for it.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/Tutorial/Tutorial.h"
#include "rules/CampaignRules.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_stage = 110501;  // How far the older ones have come.

// Home, as a player of this level finds it who has this to learn.
void learn(int level, int plot)
{
    Game& game = SampleGame::get([level](Role& role) {
        if (level > 8)
            train(role, level);
        role.get<Profile>().level = level;
        auto& campaign = role.get<Campaign>();
        // Walks from stage to stage and grades each one before s_stage, which ends up as the
        // furthest and stays without a grade. s_stage must lie on that way, or the loop doesn't
        // end.
        if (level > 8)
            for (campaign.furthest = CampaignRules::firstStage; campaign.furthest != s_stage;
                 campaign.furthest = CampaignRules::after(campaign.furthest))
                campaign.grades[campaign.furthest] = 1;
        for (auto& place : role.get<Team>().places)  // What the lessons are about he hasn't got yet.
            place.worn.erase(Team::FirstOrb), place.worn.erase(Team::Pet);
    });
    game.get<TutoMgr>().resume(plot);
    setState(game, GAME_STATE::STATE_MAIN_MENU);
}

Sample lesson(const std::string& name, int level, int plot)
{
    // Put off until the scene runs, since learn() changes the state of the game and with it the
    // scene.
    return {name, [=](Scene& scene) { scene.add<Node>().after(0s, [=] { learn(level, plot); }); }};
}

// A great recruit, whose place has just opened.
void learnOfNewcomer()
{
    constexpr int s_level = 12, s_great = 155;
    Game& game = SampleGame::get([](Role& role) {
        train(role, s_level);
        // Frees the last place for the recruit given below; the souls are for raising him.
        role.get<Team>().places.pop_back();
        give(role, {{ITEM_TYPE::xiake, s_great}, {.id = Money::heroSoul, .num = 19'000}});
    });
    game.get<TutoMgr>().resume(1033);
    setState(game, GAME_STATE::STATE_MAIN_MENU);
}

const Sample newcomer(
    "Tutorial: a newcomer", [](Scene& scene) { scene.add<Node>().after(0s, learnOfNewcomer); });
const Sample first = lesson("Tutorial", 2, 40);
const Sample folded = lesson("Tutorial: a folded button", 6, 550);
const Sample sweeping = lesson("Tutorial: sweeping", 9, 820);
const Sample books = lesson("Tutorial: books", 10, 897);
const Sample elite = lesson("Tutorial: elite dungeons", 15, 1079);
const Sample orbs = lesson("Tutorial: true qi", 16, 1113);
const Sample talents = lesson("Tutorial: talents", 22, 1139);
const Sample pets = lesson("Tutorial: pets", 38, 1217);

}
