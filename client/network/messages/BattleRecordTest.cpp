/*
 * Reads fights from JSON text and checks what the records make of them: defaults, nested counters,
 * final lives and events that can't be read. Both tests go through readRecord, which also expects
 * that reading reports no fault.
 */
#include "network/messages/BattleRecord.h"

#include <gtest/gtest.h>

namespace {

BattleRecord readRecord(const char* text)
{
    Message::Fault fault;
    BattleRecord record;
    Message::read(*Json::parse(text), record, Message::Reading::Exact, fault);
    EXPECT_EQ(fault.text(), "");
    return record;
}

TEST(BattleRecord, ReadsAFightAsServersWriteIt)
{
    // The first event has no "t" and so falls back to Init.
    BattleRecord record = readRecord(R"({"d":[
        {"f1":[{"id":501,"life":90,"pos":2}],"f2":[{"id":3001,"life":50,"pos":1,"anger":2}]},
        {"t":3,"n":1,"s":1,"p":2,"skill":10,"a":2,
         "tr":[{"s":2,"p":1,"l":20,"d":30,"h":0,"cnt":1,"st":[2],"ms":0}],
         "fb":[{"s":2,"p":1,"skill":99,"tr":[{"s":1,"p":2,"l":80,"d":10,"h":0,"cnt":1,"st":[],"ms":0}]}]},
        {"t":4,"n":2,"s":2,"p":1,"b":9,"eff":0,"k":[4],"v":[-20],"l":0},
        {"t":9,"n":2,"win":1}],
        "f1":{"2":80},"f2":[0]})");
    ASSERT_EQ(record.events.size(), 4u);
    // No "initLife" is given, so the most is max(0, 90, 1) = 90.
    EXPECT_EQ(record.events[0].init.own[0].mostLife(), 90);
    const SpellRecord& spell = record.events[1].spell;
    EXPECT_EQ(spell.targets[0].kinds, std::vector{HitKind::Critical});
    EXPECT_EQ(spell.counters[0].targets[0].life, 80);
    EXPECT_FALSE(record.events[2].tick.stays());
    EXPECT_TRUE(record.isWon());
    EXPECT_EQ(record.finalLife({1, 2}), 80);
    EXPECT_EQ(record.finalLife({2, 1}), 0);
    // finalLife also gives 0 for a missing slot; only the count shows that slot 1 was read.
    EXPECT_EQ(record.foeLives.count(1), 1u) << "a list stands for slots 1, 2, 3 ...";

    // Compares two writings, not the text above, whose spelling may differ.
    const std::string written = Message::write(record).write();
    BattleRecord again = readRecord(written.c_str());
    EXPECT_EQ(Message::write(again).write(), written);
}

TEST(BattleRecord, AnEventThatCantBeReadIsLeftOut)
{
    // "s" must be a number, so the middle event goes and two of three remain.
    const BattleRecord record
        = readRecord(R"({"d":[{"t":1},{"t":3,"n":1,"s":"x"},{"t":9,"n":1,"win":1}],"f1":{},"f2":{}})");
    EXPECT_EQ(record.events.size(), 2u);
    EXPECT_TRUE(record.isWon());
}

}
