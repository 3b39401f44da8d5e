// Records as a broken server or one of another version sends them: each is refused as unreadable, or ends as
// a fight.
#include "engine/StageTest.h"
#include "game/Battle/BattleLayer.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"
#include "server/game/fight/SampleFights.h"
#include "tests/Rough.h"
#include "tests/Twist.h"

namespace {

// All members of that name, however deep they stand.
auto all(std::string name, Json value)
{
    // The closure keeps copies of name and value, since it stays in the table of damages long
    // after this call.
    return [=](Json& record) {
        Twist::each(record, [&](Json& part) {
            // Only a member that is already there is overwritten: all("p", 9) adds no p to a part
            // without one.
            if (part.kind() == Json::Kind::Object && part.has(name))
                part.set(name, value);
            return true;
        });
    };
}
auto without(std::string name)
{
    return [=](Json& record) {
        Twist::each(record, [&](Json& part) {
            if (part.kind() == Json::Kind::Object)
                part.remove(name);
            return true;
        });
    };
}
// Its events in another order, or some of them.
auto events(std::function<void(std::vector<Json>&)> change)
{
    // Takes the events out of "d" into a vector, lets change work on it, and writes a new list
    // back. The rest of the record stays as it was.
    return [=](Json& record) {
        std::vector<Json> some;
        for (size_t i = 0; i < record["d"].size(); i++)
            some.push_back(record["d"][i]);
        change(some);
        Json list = Json::list();
        for (Json& event : some)
            list.add(std::move(event));
        record.set("d", std::move(list));
    };
}

// One way to spoil a record, with the words that name it in a failure.
struct Damage {
    const char* what;
    std::function<void(Json& record)> damage;
};

constexpr int huge = Message::most<int>, unknown = 77777777;
// The order matters a little: a damage is played in the kind of fight that its place in this table
// gives it, so a new row in the middle shifts the kinds of those after it.
const Damage damages[]{
    {"places behind the last", all("p", 9)},
    {"places before the first", all("p", -huge)},
    {"a third side", all("s", 3)},
    {"no side", all("s", 0)},
    {"everybody on one place", all("pos", 1)},
    {"nobody on the field", all("pos", 77)},
    {"helpers for nobody", all("ms", 7)},
    {"unknown cards", all("id", unknown)},
    {"a card without a number", all("id", 0)},
    {"unknown skills", all("skill", unknown)},
    {"unknown buffs", all("b", unknown)},
    {"unknown talents", all("sid", unknown)},
    {"unknown attributes", all("idx", unknown)},
    {"unknown events", all("t", 5)},
    {"unknown kinds of blows", all("st", *Json::parse("[77,-1]"))},
    {"unknown immunities", all("im", 77)},
    {"classes beyond the last", all("cls", huge)},
    {"classes below the first", all("cls", -1)},
    {"stars beyond the last", all("star", huge)},
    {"giants", all("scale", 1e300)},
    {"dwarfs", all("scale", 1e-300)},
    {"blows without an end", all("cnt", huge)},
    {"blows below none", all("cnt", -huge)},
    {"rage without an end", all("a", huge)},
    {"all dead before it begins", all("life", 0)},
    {"immortals", all("l", int64_t(9e15))},
    {"lives below none", all("l", int64_t(-9e15))},
    {"rounds without an end", all("n", huge)},
    {"skills for nobody", all("tr", Json::list())},
    {"skills without targets", without("tr")},
    {"events without places", without("p")},
    {"nobody's lives", without("f1")},
    {"no lives of foes at the end", [](Json& record) { record.set("f2", Json::object()); }},
    {"no events", events([](auto& some) { some.clear(); })},
    {"the beginning alone", events([](auto& some) { some.resize(1); })},
    {"no beginning", events([](auto& some) { some.erase(some.begin()); })},
    {"no end", events([](auto& some) { some.pop_back(); })},
    {"the end first", events([](auto& some) { std::ranges::reverse(some); })},
    {"two beginnings", events([](auto& some) { some.insert(some.begin() + 2, some[0]); })},
};
// Taken in turn by both tests, so that damage meets the rules of different stages.
constexpr FightType kinds[]{NORMAL_FUBEN, JINGYING_FUBEN, HUODONG_FUBEN, ARENA_FUBEN, DUOBAO_FUBEN,
    DRAMA_FUBEN, WORLDBOSS_FUBEN, LUNJIAN, GUILD_QLBOSS_FUBEN, GUILD_FUBEN, FRIEND_PK, ZHENSHEN_FUBEN,
    KUAFU_ZHAN};

// Holds one good record, from which the tests make spoiled copies, and plays them one after
// another in the same game.
class DamagedFight : public StageTest {
protected:
    // A record that can't be read passes at once, as refusal is one of the two good outcomes. One
    // that can be read must reach ended, and without errors on the way.
    void play(FightType kind, const Json& written, const std::string& what)
    {
        rough.step(what + ", kind " + std::to_string(kind));
        Message::Fault fault;
        const auto record = Message::read<BattleRecord>(written, Message::Reading::Loose, fault);
        if (!record)
            return;
        game.get<StorySkips>().fight = true;
        bool isOver = false;
        // The same record answers for whichever wave is asked for.
        BattleLayer& layer = scene().add<BattleLayer>(game,
            BattleParams<BattleWave>{.kind = kind,
                .id = kind == NORMAL_FUBEN ? 110106 : 1,
                .ask = [&](int, auto come) { come({*record}); },
                .damaged = [](int64_t) {},
                .ended = [&](const BattleWave&) { isOver = true; }});
        // At most 2000 steps of 250 ms, which is 500 seconds of the fight's time. A fight that
        // still goes on then counts as endless.
        for (int i = 0; i < 2000 && !isOver; i++) {
            pass(1, 250ms);
            tap({320, 480});  // Through what is told.
        }
        EXPECT_TRUE(isOver) << what << " never ends";
        for (const std::string& error : rough.errors())
            ADD_FAILURE() << what << ": " << error;
        // The layer's callbacks refer to locals of this method, so it has to go before they do.
        layer.remove();
    }

    Game game;
    Rough rough{"damaged fights"};
    const Json good = [] {
        BattleRecord record = SampleFights::rarities();
        return Message::write(record);
    }();
};

TEST_F(DamagedFight, IsRefusedOrEnds)
{
    // Runs on over all damages and wraps round after 13 kinds: the fourteenth damage is played as
    // NORMAL_FUBEN again.
    size_t kind = 0;
    for (const auto& [what, damage] : damages) {
        // A fresh copy each time, so that damages don't add up.
        Json record = good;
        damage(record);
        play(kinds[kind++ % std::size(kinds)], record, what);
    }
}

// ROUGH=60 tries so many seconds.
TEST_F(DamagedFight, IsRefusedOrEndsWhateverIsWrong)
{
    const auto end = std::chrono::steady_clock::now() + Seconds(Rough::seconds());
    uint32_t seed = Rough::seed();
    // At least 13 rounds, even when no time is given, so that each kind has its turn once. After
    // that the clock decides.
    for (int i = 0; i < 13 || std::chrono::steady_clock::now() < end; i++, seed++) {
        // The seed alone settles the faults, but the kind follows i: in a run that starts at seed
        // 5, seed 8 is played as kinds[3]. To see a failure again, both must match.
        Dice dice(seed);
        Json record = good;
        for (int faults = 1 + dice.below(6); faults > 0; faults--)
            Twist::one(record, dice);
        play(kinds[size_t(i) % std::size(kinds)], record, "seed " + std::to_string(seed));
    }
}

}
