// The fullest bags, from the first question to sorted lists, and a reply that changes one thing in them. What
// they are set beside is the time that a player doesn't notice.
#include "Bench.h"
#include "Show.h"

#include "game/SampleGame.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

using Time = std::chrono::steady_clock;

double milliseconds(Time::duration passed)
{
    return std::chrono::duration<double, std::milli>(passed).count();
}

void fillBags(Role& role)
{
    using enum ITEM_TYPE;
    role.get<Profile>().level = 60;
    give(role,
        {{xiake, 101, 50}, {xiake, 501, 50}, {xiake, 110, 49}, {zhuangbei, 1415, 100}, {zhuangbei, 1402, 100},
            {wuxue, 5106, 100}, {wuxue, 5101, 100}, {zhenqi, 6004, 100}, {zhenqi, 6105, 100},
            {chongwu, 10001, 60}});
}

const Bench owned("owned", [] {
    Show show;
    Game& game = SampleGame::get(fillBags);
    // Times one full load, from the request until the callback has set ready. The flag lives on
    // this call's stack and is captured by reference, so the callback must come before the call
    // ends.
    const auto loaded = [&] {
        bool ready = false;
        const auto ask = [&] {
            loadAnew<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, FormationModel>(
                game, show.stage.overlay(), [&] { ready = true; });
        };
        return show.wait(ask, [&] { return ready; });
    };
    // The first load also pays for the tables, so it is kept apart from the best of the five that
    // follow.
    const double first = loaded();
    double best = 1e9;
    for (int i = 0; i < 5; i++)
        best = std::min(best, loaded());
    // The line-up itself isn't counted, though it is loaded with them.
    const size_t things = game.get<HeroModel>().all().size() + game.get<EquipModel>().all().size()
        + game.get<BookModel>().all().size() + game.get<SpiritModel>().all().size()
        + game.get<PetModel>().all().size();
    // The 100 ms are a limit and not a measurement: with a goal of 1, a load of 80 ms gives 0.80
    // and one of 120 ms is missed.
    printRow(std::to_string(things) + " things loaded and sorted", 100, best, "ms", 1);
    printRow("    for the first time, with the tables", 100, first, "ms", 1);

    auto& lineUp = game.get<FormationModel>();
    // The model takes its own present line-up again, from a reply made before the clock starts, so
    // that making it isn't measured.
    const FormationReply reply = lineUp.lineUp();
    constexpr int times = 100;
    const auto start = Time::now();
    for (int i = 0; i < times; i++)
        lineUp.take(reply);
    printRow(
        "a reply about the line-up reaches them all", 1, milliseconds(Time::now() - start) / times, "ms", 1);
});

}
