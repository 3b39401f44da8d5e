/*
 * Checks fights by playing their records again: Replay keeps its own account of lives, rage and
 * buffs, applies the events in turn and keeps the first contradiction as its complaint. Many tests
 * build two fighters with round values and send them through duel, which replays the record before
 * handing it on, then look at the skills, damage or rage told in it. Chance comes from seeded
 * Dice, so a failure can be repeated, and rates are measured over hundreds of seeds. Other tests
 * take random teams, the whole skill table, successive waves and the choice of a stage's usual
 * fight.
 */
#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_buff_buff.h"
#include "data/data_talent_talent.h"
#include "server/game/fight/SampleFights.h"

#include <gtest/gtest.h>
#include <set>

namespace {

// Goes through a record in the order in which it is played, and complains of what can't be.
class Replay {
public:
    // Buffs brought into the fight are taken from own and foes, not from the record. They have to
    // be copies from before the fight, since fight changes its own side. The rounds must be the
    // limit that the fight was given, or the check for an early end means nothing.
    explicit Replay(const BattleRecord& record, int rounds = FIGHT_ROUNDS,
        const std::vector<Fighter>& own = {}, const std::vector<Fighter>& foes = {})
    {
        const auto& events = record.events;
        expect(events.size() >= 2 && events.front().kind == BattleEvent::Init
                && events.back().kind == BattleEvent::End,
            "it begins or ends in another way");
        for (const auto& [side, entries] : {std::pair(1, &events[0].init.own), {2, &events[0].init.foes}})
            for (const BattleCardEntry& entry : *entries)
                m_cards[{side, entry.slot}] = {entry.life, entry.mostLife(), entry.rage, {}};

        for (const auto& [side, fighters] : {std::pair(1, &own), {2, &foes}})
            for (const Fighter& fighter : *fighters)
                for (const Fighter::Buff& buff : fighter.buffs)
                    m_cards[{side, fighter.place}].buffs.insert(buff.id);

        int round = 1;
        for (const BattleEvent& event : events) {
            if (event.kind == BattleEvent::Init)
                continue;
            m_at = "round " + std::to_string(event.round) + ", event " + std::to_string(&event - &events[0]);
            expect(event.round >= round && event.round <= rounds, "rounds go astray");
            round = event.round;
            if (event.kind == BattleEvent::Spell)
                play(event.spell);
            else if (event.kind == BattleEvent::Buff)
                play(event.tick);
        }
        // Indexed by side, which is 1 or 2; element 0 stays unused.
        std::array<int, 3> standing{};
        for (const auto& [place, card] : m_cards) {
            expect(record.finalLife(place) == card.life, "a final life differs");
            standing[size_t(place.side)] += card.life > 0;
        }
        // Having no foe left is the only way to win, so running out of rounds counts as a loss.
        expect(record.isWon() == (standing[2] == 0), "the winner has lost");
        expect(round == rounds || !standing[1] || !standing[2], "it ends too early");
    }

    std::string complaint;

private:
    struct Card {
        int64_t life = 0, fullLife = 0;
        int rage = 0;
        std::multiset<int> buffs;
    };

    // Keeps the first complaint only, as later ones may just follow from it. The replay goes on
    // regardless.
    void expect(bool isSo, const std::string& otherwise)
    {
        if (!isSo && complaint.empty())
            complaint = m_at + ": " + otherwise;
    }
    // An unknown place gets an empty card with life 0 from the map, so it is complained of in the
    // same way as a dead one, and the caller still has a card to work with.
    Card& alive(BattlePlace place, const std::string& who)
    {
        expect(place.isOnField() && m_cards[place].life > 0, who + " isn't there");
        return m_cards[place];
    }
    // Damage may exceed what is left: 900 against a life of 600 ends at 0, and healing stops at
    // the full life. The dead lose their buffs, so a later tick on them is an error.
    void change(Card& card, int64_t by, int64_t life)
    {
        card.life = std::clamp<int64_t>(card.life + by, 0, card.fullLife);
        expect(card.life == life, "a life doesn't add up");
        if (life == 0)
            card.buffs.clear();
    }

    // A skill's talents stand in one list but are played at three moments; show picks those of the
    // present one. The row is checked before the choice, so a talent with no moment at all is
    // noticed too.
    void play(const std::vector<TalentRecord>& talents, int show)
    {
        for (const TalentRecord& talent : talents) {
            const data_talent_talent& row = table<data_talent_talent>()[talent.talent];
            expect(row.show > 0, "a talent is never shown");
            if (row.show != show)
                continue;
            alive(talent.place, "a talent's owner");
            for (const SpellRecord& skill : talent.skills)
                play(skill);
            play(talent.buffs);
        }
    }
    void play(const std::vector<BuffRecord>& buffs)
    {
        for (const BuffRecord& buff : buffs) {
            Card& card = alive(buff.place, "who gets a buff");
            if (buff.isImmune)
                continue;
            // Takes off a single copy, since the same buff can be on a card more than once; hence
            // the multiset.
            if (buff.replaced) {
                const auto found = card.buffs.find(buff.replaced);
                expect(found != card.buffs.end(), "what is replaced was never put on");
                if (found != card.buffs.end())
                    card.buffs.erase(found);
            }
            card.buffs.insert(buff.buff);
        }
    }
    // The order matters: talents with show 1, the actor's rage, the blows, changes of rage, buffs,
    // talents with show 3, counters, and last talents with show 2. Counters are spells themselves
    // and can hold further counters, so this calls itself.
    void play(const SpellRecord& spell)
    {
        play(spell.talents, 1);
        Card& actor = alive(spell.place, "who acts");
        expect(!spell.targets.empty(), "a skill meets nobody");
        // The actor's rage is set before the changes in rages are added, because those build upon
        // it.
        for (const TargetResult& target : spell.targets)
            if (target.actorRage)
                actor.rage = *target.actorRage;
        for (const TargetResult& target : spell.targets) {
            Card& card = alive(target.place, "whom a skill meets");
            expect(target.blows == table<data_battleskill_battleskill>()[spell.skill].dCount, "blows differ");
            change(card, target.heal - target.damage, target.life);
            // A target's rage is told as it was before this spell's changes. With rage 2 and a
            // change of 1 the target says 2, and only the loop below makes it 3. It is compared
            // only for targets whose rage changes.
            for (const AngerChange& rage : spell.rages)
                if (rage.place == target.place)
                    expect(target.rage == card.rage, "a rage doesn't add up");
        }
        for (const AngerChange& rage : spell.rages) {
            Card& card = alive(rage.place, "whose rage changes");
            card.rage += rage.change;
            expect(card.rage >= 0 && card.rage <= 8 && rage.change, "an odd change of rage");
        }
        play(spell.buffs);
        play(spell.talents, 3);
        for (const SpellRecord& counter : spell.counters)
            play(counter);
        play(spell.talents, 2);
    }
    void play(const BuffTickEvent& tick)
    {
        Card& card = alive(tick.place, "whom a buff is on");
        const auto found = card.buffs.find(tick.buff);
        expect(found != card.buffs.end(), "a buff was never put on");
        // Must come before change, which clears the buffs of a card that dies and would leave
        // found pointing nowhere.
        if (found != card.buffs.end() && !tick.stays())
            card.buffs.erase(found);
        // The value carries its sign: -50 on a life of 700 has to give 650. A tick without values
        // leaves the life as it is.
        change(card, tick.values.empty() ? 0 : tick.values[0], tick.life);
    }

    std::map<BattlePlace, Card> m_cards;
    std::string m_at;
};

// Two who know nothing but a plain blow (skill 10) and have the same values.
Fighter plain(int place = 2)
{
    // Attribute 21 equals the life, so he begins whole, and 22 is the attack. A plain blow takes
    // about 500 of the 100000, so nobody falls in a short duel.
    return {.card = 1,
        .place = place,
        .attributes = {{21, 100000}, {22, 1000}, {23, 500}, {24, 500}},
        .life = 100000,
        .skill = 10,
        .angerSkill = 10};
}

// Fights with a copy, so that own still shows the buffs from before the fight when the replay
// needs them. One seed gives one fight.
BattleRecord duel(const Fighter& own, const Fighter& foe, int rounds = 1, uint32_t seed = 1)
{
    Dice dice(seed);
    std::vector<Fighter> side{own};
    BattleRecord record = fight(side, {foe}, rounds, dice);
    EXPECT_EQ(Replay(record, rounds, {own}, {foe}).complaint, "");
    return record;
}

// Only spells that are events of their own; counters and talents' skills stay inside the spell
// they belong to.
std::vector<SpellRecord> spellsOf(const BattleRecord& record, int side)
{
    std::vector<SpellRecord> spells;
    for (const BattleEvent& event : record.events)
        if (event.kind == BattleEvent::Spell && event.spell.place.side == side)
            spells.push_back(event.spell);
    return spells;
}

// Of plain blows alone: no criticals, blocks or misses.
double meanDamage(const Fighter& own, const Fighter& foe)
{
    double sum = 0;
    int count = 0;
    for (uint32_t seed = 0; seed < 400; seed++)
        for (const SpellRecord& spell : spellsOf(duel(own, foe, 1, seed), 1))
            if (spell.targets[0].kinds.empty()) {
                sum += double(spell.targets[0].damage);
                count++;
            }
    // Gives 0 instead of dividing by zero if no plain blow was struck.
    return sum / std::max(1, count);
}

// Random teams against the replay. Both sides are drawn alike, so about half of the fights should
// be won; the counts of buffs and talents make sure that the fights were varied enough to prove
// something.
TEST(Fight, EveryRecordIsSound)
{
    Dice dice(1);
    int wins = 0, fallen = 0;
    std::set<int> buffs, talents;
    for (int i = 0; i < 2000; i++) {
        std::vector<Fighter> own = SampleFights::anyTeam(dice);
        const std::vector<Fighter> foes = SampleFights::anyTeam(dice);
        const BattleRecord record = fight(own, foes, FIGHT_ROUNDS, dice);
        ASSERT_EQ(Replay(record).complaint, "") << "fight " << i;
        wins += record.isWon();
        for (const Fighter& fighter : own) {
            // fight has to leave in own the same lives that its record ends with.
            ASSERT_EQ(fighter.life, record.finalLife({1, fighter.place}));
            fallen += fighter.life == 0;
        }
        for (const BattleEvent& event : record.events) {
            for (const BuffRecord& buff : event.spell.buffs)
                buffs.insert(buff.buff);
            for (const TalentRecord& talent : event.spell.talents)
                talents.insert(talent.talent);
        }
    }
    EXPECT_NEAR(wins, 1000, 200);
    EXPECT_GT(fallen, 2000);
    EXPECT_GE(buffs.size(), 16u) << "skills put on nearly all buffs that there are";
    EXPECT_GT(talents.size(), 30u);
    EXPECT_EQ(Replay(SampleFights::rarities()).complaint, "");
}

TEST(Fight, EverySkillCanBePlayed)
{
    for (const data_battleskill_battleskill& skill : table<data_battleskill_battleskill>()) {
        std::vector<Fighter> own, foes;
        for (int place = 1; place <= 6; place++) {
            own.push_back(plain(place));
            foes.push_back(plain(place));
            // As both skills are the same, it is used whatever the rage is.
            own.back().skill = own.back().angerSkill = skill.id;
            // Half a life leaves room for healing to show.
            own.back().life /= 2;
            own.back().buffs = {{.id = 13, .left = 20}};
        }
        Dice dice(uint32_t(skill.id));
        // The replay has to know of buff 13, and own is changed by the fight.
        const std::vector<Fighter> before = own;
        EXPECT_EQ(Replay(fight(own, foes, 4, dice), 4, before).complaint, "")
            << skill.id << " " << skill.name;
    }
}

TEST(Fight, DamageFollowsAttackAndDefence)
{
    // 1000² / (1000 + 2 * 500)
    EXPECT_NEAR(meanDamage(plain(), plain()), 500, 5);

    // The expected damage is times 500, the plain blow's mean.
    struct Case {
        std::string what;
        Attributes own, foe;
        std::vector<Fighter::Buff> ownBuffs, foeBuffs;
        std::vector<int> talents;
        double times;
    };
    // Rates are in ten-thousandths: 2000 and 1000 make 1.2 * 0.9, so 540. Final points are added
    // as they are: 100 - 50 on top of 500 is a factor of 1.1. Weak turns the attack of 1000 into
    // 800, broken the defence of 500 into 400, which gives about 356 and 556. Talent 5003 adds
    // nothing, because the foe is still unhurt in the only round.
    for (const auto& [what, own, foe, ownBuffs, foeBuffs, talents, times] : std::vector<Case>{
             {"damage and reduction in per cent", {{51, 2000}}, {{55, 1000}}, {}, {}, {}, 1.2 * 0.9},
             {"magic alone", {{52, 2000}}, {{56, 1000}}, {}, {}, {}, 1},
             {"final points", {{77, 100}}, {{78, 50}}, {}, {}, {}, 1.1},
             {"weak", {}, {}, {{13, 9}}, {}, {}, 800.0 * 800 / 1800 / 500},
             {"broken", {}, {}, {}, {{14, 9}}, {}, 1000.0 * 1000 / 1800 / 500},
             {"guarded and shielded", {}, {}, {}, {{16, 9}, {17, 9}}, {}, 0.88 * 0.5},
             {"invincible", {}, {}, {}, {{5, 9}}, {}, 1 / 500.0},
             {"a talent for the first rounds", {}, {}, {}, {}, {5002}, 1.16},
             {"the talent of somebody mute", {}, {}, {{4, 9}}, {}, {5002}, 1},
             {"a talent against those who are hurt", {}, {}, {}, {}, {5003}, 1},
         }) {
        Fighter striker = plain(), struck = plain();
        striker.attributes.insert(own.begin(), own.end());
        struck.attributes.insert(foe.begin(), foe.end());
        striker.buffs = ownBuffs;
        struck.buffs = foeBuffs;
        striker.talents = talents;
        EXPECT_NEAR(meanDamage(striker, struck), 500 * times, 6) << what;
    }
}

// A plain blow adds 2 and the rage skill needs 4. From 2 the blow leads to 4, skill 101 spends it
// all, and two more blows lead to 2 and 4. The foe must stand still, or blows taken would add rage
// as well.
TEST(Fight, RageIsGatheredAndSpent)
{
    Fighter own = plain(), foe = plain();
    own.angerSkill = 101;
    foe.buffs = {{.id = 8, .left = 9}};  // He stands still.
    std::vector<int> skills, rages;
    for (const SpellRecord& spell : spellsOf(duel(own, foe, 4), 1)) {
        skills.push_back(spell.skill);
        rages.push_back(spell.targets[0].actorRage.value());
    }
    EXPECT_EQ(skills, (std::vector{10, 101, 10, 10}));
    EXPECT_EQ(rages, (std::vector{4, 0, 2, 4}));
}

TEST(Fight, StatesDoWhatTheySay)
{
    // The skills used in one round by somebody with this buff and rage; 4 is enough for the rage
    // skill 101.
    const auto skills = [](int buff, int rage) {
        Fighter own = plain();
        own.angerSkill = 101;
        own.rage = rage;
        own.buffs = {{.id = buff, .left = 6}};
        std::vector<int> skills;
        for (const SpellRecord& spell : spellsOf(duel(own, plain()), 1))
            skills.push_back(spell.skill);
        return skills;
    };
    EXPECT_EQ(skills(1, 4), std::vector<int>{}) << "stunned";
    EXPECT_EQ(skills(2, 4), std::vector{10}) << "sealed";
    EXPECT_EQ(skills(3, 2), std::vector<int>{}) << "frozen";
    EXPECT_EQ(skills(3, 4), std::vector{101}) << "frozen, but angry";

    Fighter numb = plain();
    numb.buffs = {{.id = 7, .left = 99}};
    // Without the buff a plain blow would have raised his rage from 2 to 4.
    EXPECT_EQ(spellsOf(duel(numb, plain()), 1)[0].targets[0].actorRage, 2);

    // Poison takes a fifth of the attack in two turns, then it is over.
    Fighter poisoner = plain();
    poisoner.skill = poisoner.angerSkill = 1015;
    poisoner.attributes[61] = 10000;
    std::vector<int64_t> losses;
    std::vector<bool> stays;
    Fighter still = plain();
    still.buffs = {{.id = 8, .left = 9}};
    Dice dice(1);
    std::vector<Fighter> side{poisoner}, foes{still};
    // The poisoned one stands on the own side, because only that side is given back with its
    // buffs. Afterwards he has two: the one that holds him still and the poison.
    fight(foes, side, 1, dice);  // Wave by wave: what lasts goes along.
    ASSERT_EQ(foes[0].buffs.size(), 2u);
    // One wave more than the poison lasts, to see that the third brings no tick.
    for (int wave = 0; wave < 3; wave++)
        for (const BattleEvent& event : fight(foes, {still}, 1, dice).events)
            if (event.kind == BattleEvent::Buff && event.tick.buff == 9) {
                losses.push_back(event.tick.values[0]);
                stays.push_back(event.tick.stays());
            }
    EXPECT_EQ(losses, (std::vector<int64_t>{-200, -200}));
    EXPECT_EQ(stays, (std::vector{true, false}));
}

// Attribute 66 at 10000 blocks every blow that lands: 95 in 100 land and 3 in 10 blocks are
// countered, so 57 of 200. Attribute 62 at 8000 dodges 160 of 200, and talent 11 answers each
// time. Both answers are told inside the attacker's spell.
TEST(Fight, WhoeverDodgedOrBlockedAnswers)
{
    Fighter blocker = plain(), dodger = plain();
    blocker.attributes[66] = 10000;
    dodger.attributes[62] = 8000;
    dodger.talents = {11};
    int counters = 0, answers = 0;
    for (uint32_t seed = 0; seed < 200; seed++) {
        counters += int(spellsOf(duel(plain(), blocker, 1, seed), 1)[0].counters.size());
        answers += int(spellsOf(duel(plain(), dodger, 1, seed), 1)[0].talents.size());
    }
    EXPECT_NEAR(counters, 200 * 0.95 * 0.3, 25);
    EXPECT_NEAR(answers, 200 * 0.8, 25);
}

TEST(Fight, WavesBeginWithWhatTheLastOneLeft)
{
    std::vector<Fighter> own{plain(1), plain(2)};
    own[0].life = 1;
    Fighter foe = plain(1);
    Dice dice(1);
    fight(own, {foe}, 5, dice);
    ASSERT_EQ(own[0].life, 0);
    ASSERT_GT(own[1].life, 0);
    // A value that neither a fresh fighter nor the wave before would have, so the record shows
    // whether the life was carried over.
    own[1].life = 700;
    own[1].buffs = {{.id = 13, .left = 5}};

    const BattleRecord truly = fight(own, {foe}, 1, dice);
    ASSERT_EQ(truly.events[0].init.own.size(), 1u) << "the dead stay away";
    EXPECT_EQ(truly.events[0].init.own[0].life, 700);

    rest(own);
    EXPECT_EQ(own[0].life, 0);
    EXPECT_EQ(own[1].life, 100000);
    EXPECT_EQ(own[1].rage, 2);
    EXPECT_TRUE(own[1].buffs.empty());
}

TEST(Fight, AStageIsntWonByTryingOften)
{
    // Enough fights for the rates to be told apart despite chance.
    constexpr int s_fights = 300;
    Dice dice(1);
    std::vector<Fighter> own{plain(1), plain(2)};
    for (Fighter& hero : own)
        hero.life = hero.attributes[21] = 5000;
    std::vector<Fighter> foes = own;
    const auto won = [&](auto fights) {
        int won = 0;
        for (int i = 0; i < s_fights; i++)
            won += fights().isWon();
        return won;
    };
    const auto once = [&] {
        // fight wears its own side down, so each one begins with a new copy.
        return won([&, team = own]() mutable { return fight(team = own, foes, FIGHT_ROUNDS, dice); });
    };
    // The sides begin equal. The foes' attack grows by about a hundredth at a time until the own
    // side wins at most 75 of 300.
    while (once() > s_fights / 4)
        for (Fighter& foe : foes)
            foe.attributes[22] += foe.attributes[22] / 100;
    // Counted anew, since the count that ended the loop was picked for being low.
    const int lucky = once();
    ASSERT_GT(lucky, 0);
    // The middle one of several is won less often than a single one if wins are rare: with three
    // fights and a chance of 0.25 it is 3 * 0.25² - 2 * 0.25³, about 0.16.
    EXPECT_LT(won([&] { return usualFight(own, foes, dice); }), lucky * 2 / 3);
}

TEST(Fight, TheFirstStagesAreFoughtByTheStorysTeam)
{
    // The lead is handed over in place 1, yet the team has to stand in places 2 and 5.
    const std::vector<Fighter> team = scriptedTeam(table<data_battle_battle>()[110102], plain(1));
    ASSERT_EQ(team.size(), 2u);
    EXPECT_EQ(team[0].card, 11);
    EXPECT_EQ(team[0].place, 2);
    EXPECT_GT(team[0].life, 1500);
    EXPECT_EQ(team[1].place, 5);
}

}
