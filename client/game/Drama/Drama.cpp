/*
 * Decides whether a story is due before a field or stage, and puts it over the screen. Both ways
 * in lead to tellOnce(), which gets the player's steps through askSteps(), compares them with the
 * id, saves the new step on the server and then calls tell(). When a request fails, the caller's
 * then runs without the story.
 */
#include "game/Drama/Drama.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "engine/Stage.h"
#include "game/Drama/DramaLayer.h"
#include "game/Game.h"
#include "network/messages/help.h"

namespace {

// The highest world, field and stage whose story the player has been told. Their ids grow along the way.
struct StorySteps {
    enum Place { World, Field, Stage, Places };
    std::optional<std::vector<int>> told;  // Nothing until the server says.
};

void askSteps(Game& game, const std::function<void()>& then)
{
    if (game.get<StorySteps>().told)
        return then();
    game.server.send(
        getDramaValue(), *Stage::get().scene(),
        [&game, then](const getUserParam::Reply& reply) {
            // Brought to three places: a shorter answer is filled up with zeros, which stand for
            // nothing told.
            auto& told = game.get<StorySteps>().told.emplace(reply.param);
            told.resize(StorySteps::Places);
            then();
        },
        [then](const Failure&) { then(); });
}

// It counts as told as soon as it begins.
void tellOnce(
    Game& game, StorySteps::Place place, int id, const Values<int>& dramas, std::function<void()> then)
{
    askSteps(game, [&game, place, id, dramas, then] {
        auto& told = game.get<StorySteps>().told;
        // Without steps, after a failed question, the story is left for another time. Otherwise
        // ids up to the saved one count as told: with 110104 saved, 110103 is passed over.
        if (!told || told->at(place) >= id)
            return then();
        // The copy becomes the known state once the server has taken it, so after a failure the
        // story is still due.
        std::vector<int> steps = *told;
        steps.at(place) = id;
        game.server.send(
            setDramaValue(steps), *Stage::get().scene(),
            [&game, steps, dramas, then](const auto&) {
                game.get<StorySteps>().told = steps;
                tell(game, *Stage::get().scene(), dramas, then);
            },
            [then](const Failure&) { then(); });
    });
}

}

void runDramaBefSub(Game& game, int field, std::function<void()> then)
{
    tellOnce(game, StorySteps::Field, field, table<data_field_field>().get(field).arr_drama, std::move(then));
}

void runDramaBefNpc(Game& game, int stage, std::function<void()> then)
{
    const auto& field = table<data_field_field>().get(table<data_battle_battle>().get(stage).field);
    // arr_npc_drama runs parallel to arr_battle, so the stage has to be listed in its own field.
    const auto place = std::ranges::find(field.arr_battle, stage) - field.arr_battle.begin();
    const Values<int>& dramas = field.arr_npc_drama[place];
    if (dramas.empty())
        return then();
    tellOnce(game, StorySteps::Stage, stage, dramas, std::move(then));
}

void tell(
    Game& game, Node& screen, const std::vector<int>& dramas, std::function<void()> then, Skippable skippable)
{
    constexpr int s_overScreen = 13000;
    if (dramas.empty())
        return then();
    auto layer = std::make_unique<DramaLayer>(game, dramas, skippable);
    layer->setCloseFunc(std::move(then));
    screen.add(std::move(layer), s_overScreen);
}
