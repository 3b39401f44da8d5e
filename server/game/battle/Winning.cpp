/*
 * Decides whether a campaign fight may take place and what a won one brings. mayFight must pass
 * before win is called, because win pays the stamina, records the victory and hands out the spoils
 * without asking again. Drops are rolled with the world's dice from the stage's list, coins come
 * from its table by grade, and experience follows from the player's level.
 */
#include "server/game/battle/Winning.h"

#include "data/Kinds.h"
#include "data/data_battle_battle.h"
#include "data/data_item_item.h"
#include "data/data_npc_npc.h"
#include "rules/Rules.h"
#include "rules/Steps.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"

#include <cmath>

namespace {

struct FightPay {
    static constexpr auto section = "fight_pay";
    struct {
        int least = 0, perLevel = 0, bend = 0, late = 0;
        void fields(auto& field)
        {
            field("least", least);
            field("per_level", perLevel);
            field("bend", bend);
            field("late", late);
        }
    } exp;
    void fields(auto& field) { field("exp", exp); }
};

struct Drops {
    static constexpr auto section = "drops";
    struct Chance {  // Whole, or a piece of it.
        std::optional<double> whole, fragment;
        void fields(auto& field)
        {
            field("piece", whole);
            field("fragment", fragment);
        }
    };
    // The rules name the stars 1 to 5, which lie at 0 to 4 in the array.
    struct Equipment {
        std::array<Chance, 5> ofStar;
        void fields(auto& field)
        {
            for (size_t i = 0; i < ofStar.size(); i++)
                field(std::to_string(i + 1), ofStar[i]);
        }
    } equipment;
    struct {
        double first = 0, perLevel = 0;
        void fields(auto& field)
        {
            field("first", first);
            field("per_level", perLevel);
        }
    } classPills;  // So many a fight.
    double recruitToken = 0, soul = 0;

    void fields(auto& field)
    {
        field("class_pills", classPills);
        field("recruit_token", recruitToken);
        field("hero_soul", soul);
        field("equipment", equipment);
    }
};

std::vector<RewardTriple> drops(const data_battle_battle& stage, Dice& dice)
{
    enum { ClassPill = 4012, RecruitToken = 4016 };
    const auto& chances = rules<Drops>();
    const double level = table<data_npc_npc>()[stage.npc1].level;
    std::vector<RewardTriple> dropped, equipment;
    const auto add = [&](const RewardTriple& thing, double expected) {
        // Gives the whole part for certain and rolls for the rest: 2.3 expected means 2 things,
        // and a third with a chance of 0.3.
        const int count = int(expected) + dice.happens(expected - std::floor(expected));
        if (count)
            dropped.push_back({thing.type, thing.id, count});
    };
    for (const int id : stage.arr_dropid) {
        const RewardTriple thing{ITEM_TYPE(table<data_item_item>()[id].type), id};
        // These two are told by id before the type is looked at; whatever fits no case is gathered
        // as equipment and rolled for at the end.
        if (id == ClassPill)
            add(thing, chances.classPills.first + chances.classPills.perLevel * level);
        else if (id == RecruitToken)
            add(thing, chances.recruitToken);
        else if (thing.type == ITEM_TYPE::canhun)
            add(thing, chances.soul);
        else
            equipment.push_back(thing);
    }
    // The piece is drawn first and then its star's chance is rolled, so a longer list doesn't
    // bring more equipment. The chance for a whole one goes before that for a fragment, and with
    // neither set nothing drops. Stars must be 1 to 5, or at() throws.
    if (!equipment.empty()) {  // One of them at most.
        const auto& one = equipment[size_t(dice.below(int(equipment.size())))];
        const auto& chance = chances.equipment.ofStar.at(size_t(ResMgr::getItemStar(one.type, one.id) - 1));
        add(one, chance.whole.value_or(chance.fragment.value_or(0)));
    }
    return dropped;
}

}

int fightExperience(int level)
{
    // Nobody grows beyond the limit, and win strikes out the empty entry.
    if (level >= limitOf(Limit::Player))
        return 0;
    const auto& pay = rules<FightPay>().exp;
    // Late levels need so much more that only this keeps them as short as those before: three days at most.
    const double more = std::pow(double(level) / pay.bend, 2) + std::pow(double(level) / pay.late, 8);
    // With perLevel 10, bend 50 and late 100, level 50 gives 10 * 50 * (1 + 1 + 0.0039), rounded
    // to 1002. Both bend and late divide, so the rules must not leave them at 0.
    return std::max(pay.least, int(std::lround(pay.perLevel * level * (1 + more))));
}

// Tries and stamina must suffice for all the fights together. The first thing that is missing
// decides the refusal.
void mayFight(Role& role, const data_battle_battle& stage, int times)
{
    constexpr int s_tooLittleStamina = 800007;
    if (triesLeft(role, stage) < times)
        refuse(Campaign::NoTries);
    if (held(role, Money::stamina) < stage.power * times)
        refuse(s_tooLittleStamina);
    if (!fullForSpoils(role).empty())
        refuse(Campaign::BagsFull);
}

Spoils win(Role& role, const data_battle_battle& stage, int grade)
{
    // The second and third amounts are optional in the table, so the grade must be one the stage
    // has, which openStage makes sure of.
    const auto& amounts = grade == 1 ? stage.num1 : grade == 2 ? *stage.num2 : *stage.num3;
    Spoils spoils{.things = drops(stage, role.world.dice)};
    // Coins and amounts belong together by position.
    for (size_t i = 0; i < stage.coin1.size(); i++)
        spoils.coins.push_back({.id = stage.coin1[i], .num = amounts[i]});
    // The level is read before anything is given, so experience from this fight can't change its
    // own amount.
    spoils.coins.push_back({.id = Money::experience, .num = fightExperience(role.get<Profile>().level)});
    std::erase_if(spoils.coins, [](const RewardTriple& coin) { return coin.num < 1; });
    pay(role, {.id = Money::stamina, .num = stage.power});
    won(role, stage, grade);
    give(role, spoils.things);
    give(role, spoils.coins);
    return spoils;
}
