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
    explicit Replay(const BattleRecord& record, int rounds = FIGHT_ROUNDS)
    {
        const auto& events = record.events;
        expect(events.size() >= 2 && events.front().kind == BattleEvent::Init
                && events.back().kind == BattleEvent::End,
            "it begins or ends in another way");
        for (const auto& [side, entries] : {std::pair(1, &events[0].init.own), {2, &events[0].init.foes}})
            for (const BattleCardEntry& entry : *entries)
                m_cards[{side, entry.slot}] = {entry.life, entry.mostLife(), entry.rage, {}};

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
        std::array<int, 3> standing{};
        for (const auto& [place, card] : m_cards) {
            expect(record.finalLife(place) == card.life, "a final life differs");
            standing[size_t(place.side)] += card.life > 0;
        }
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

    void expect(bool isSo, const std::string& otherwise)
    {
        if (!isSo && complaint.empty())
            complaint = m_at + ": " + otherwise;
    }
    Card& alive(BattlePlace place, const std::string& who)
    {
        expect(place.isOnField() && m_cards[place].life > 0, who + " isn't there");
        return m_cards[place];
    }
    void change(Card& card, int64_t by, int64_t life)
    {
        card.life = std::clamp<int64_t>(card.life + by, 0, card.fullLife);
        expect(card.life == life, "a life doesn't add up");
        if (life == 0)
            card.buffs.clear();
    }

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
            if (buff.replaced) {
                const auto found = card.buffs.find(buff.replaced);
                expect(found != card.buffs.end(), "what is replaced was never put on");
                if (found != card.buffs.end())
                    card.buffs.erase(found);
            }
            card.buffs.insert(buff.buff);
        }
    }
    void play(const SpellRecord& spell)
    {
        play(spell.talents, 1);
        Card& actor = alive(spell.place, "who acts");
        expect(!spell.targets.empty(), "a skill meets nobody");
        for (const TargetResult& target : spell.targets)
            if (target.actorRage)
                actor.rage = *target.actorRage;
        for (const TargetResult& target : spell.targets) {
            Card& card = alive(target.place, "whom a skill meets");
            expect(target.blows == table<data_battleskill_battleskill>()[spell.skill].dCount, "blows differ");
            change(card, target.heal - target.damage, target.life);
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
        if (found != card.buffs.end() && !tick.stays())
            card.buffs.erase(found);
        change(card, tick.values.empty() ? 0 : tick.values[0], tick.life);
    }

    std::map<BattlePlace, Card> m_cards;
    std::string m_at;
};

TEST(Fight, EveryRecordIsSound)
{
    Dice dice(1);
    int wins = 0, fallen = 0;
    std::set<int> buffs, talents;
    for (int i = 0; i < 10000; i++) {
        std::vector<Fighter> own = SampleFights::anyTeam(dice);
        const std::vector<Fighter> foes = SampleFights::anyTeam(dice);
        const BattleRecord record = fight(own, foes, FIGHT_ROUNDS, dice);
        ASSERT_EQ(Replay(record).complaint, "") << "fight " << i;
        wins += record.isWon();
        for (const Fighter& fighter : own) {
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
    EXPECT_NEAR(wins, 5000, 600);
    EXPECT_GT(fallen, 10000);
    EXPECT_GE(buffs.size(), 16u) << "skills put on nearly all buffs that there are";
    EXPECT_GT(talents.size(), 30u);
    EXPECT_EQ(Replay(SampleFights::rarities()).complaint, "");
}

}
