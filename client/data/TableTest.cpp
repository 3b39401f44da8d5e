/*
 * Follows a table from JSON text to typed rows. The fixture puts a source in place that serves
 * texts from its own map, and the tests reach the rows through table<data_test>(), whose shelf is
 * one for the whole program; they count on a new source bringing a new read. The last test goes
 * without the fixture and reads what the client ships with.
 */
#include "data/ReadTable.h"
#include "data/data_channelid.h"
#include "data/data_langinfo.h"
#include "data/data_world_world.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

// The defaults are what a row keeps when its JSON lacks the column, so quality is 1 for rows 1 and
// 9.
struct data_test {
    int id = {};
    std::string name = {};
    int quality = 1;
    Values<int> star = {};
    std::optional<int> price = {};
    Values<int> cond = {};
    std::string sfx = {};
    Values<Values<int>> dramas = {};
    Values<Hook> hooks = {};

    void fields(auto& field)
    {
        field("id", id);
        field("name", name);
        field("quality", quality);
        field("star", star);
        field("price", price);
        field("cond", cond);
        // orZero is for columns in which a plain 0 stands for nothing: row 1 has 0 as its sfx, row
        // 2 as its dramas.
        field.orZero("sfx", sfx);
        field.orZero("dramas", dramas);
        field("hooks", hooks);
    }
};

// Tables from texts; the client's own are back afterwards.
class TableTest : public testing::Test {
protected:
    TableTest()
    {
        // The map is searched at each call, so a test may change files before a read and needs no
        // new source.
        Tables::setSource([this](std::string_view name) -> std::optional<std::string> {
            const auto found = files.find(name);
            return found == files.end() ? std::nullopt : std::optional(found->second);
        });
    }
    // The source holds a pointer to this fixture, so it has to go before files does.
    ~TableTest() override { Tables::setSource({}); }

    // The ids 1, 2 and 9 leave a gap, and the "unknown" column has no field in data_test.
    std::map<std::string, std::string, std::less<>> files
        = {{"data_test", R"({"columns": {"id": "int"}, "rows": [
{"id":1,"name":"包子","price":3,"cond":11,"sfx":0,"dramas":[0,[5,6]],"hooks":[[1,[7]],[2,4,[8,9]]]},
{"id":2,"name":"蓑衣","quality":4,"star":[2,3],"unknown":[{"a":1}],"cond":[11,12],"sfx":"ding","dramas":0},
{"id":9,"name":"剑"}
]})"}};
};

}

template <> inline constexpr std::string_view tableName<data_test> = "data_test";

TEST_F(TableTest, ReadsEveryFormOfAValue)
{
    const data_test& first = table<data_test>()[1];
    EXPECT_EQ(first.name, "包子");
    EXPECT_EQ(first.price, 3);
    // A lone 11 reads as a list of one.
    EXPECT_EQ(first.cond, Values<int>({11}));
    EXPECT_EQ(first.sfx, "");
    EXPECT_TRUE(first.dramas[0].empty());
    EXPECT_EQ(first.dramas[1], Values<int>({5, 6}));
    // The number in the middle of a hook may be left out: [1,[7]] has none and gives 0,
    // [2,4,[8,9]] gives 4.
    EXPECT_EQ(first.hooks[0].number, 0);
    EXPECT_EQ(first.hooks[1].number, 4);
    EXPECT_EQ(first.hooks[1].dramas, Values<int>({8, 9}));

    const data_test& second = table<data_test>()[2];
    EXPECT_FALSE(second.price);
    EXPECT_EQ(second.cond, Values<int>({11, 12}));  // Behind a column that the row type lacks.
    EXPECT_EQ(second.sfx, "ding");
    EXPECT_TRUE(second.dramas.empty());
    // star holds two entries; an index behind the end gives 0.
    EXPECT_EQ(second.star[7], 0);
    EXPECT_EQ(table<data_test>()[9].quality, 1);
}

TEST_F(TableTest, FindsRowsByIdAndCountsThemUpToTheFirstGap)
{
    const auto& rows = table<data_test>();
    EXPECT_EQ(rows.find(9)->name, "剑");
    EXPECT_EQ(rows.find(3), nullptr);
    EXPECT_EQ(rows.find(-1), nullptr);
    // This id is 4294967297; cut to 32 bits it would be 1 and find the wrong row.
    EXPECT_EQ(rows.find(int64_t(1) << 32 | 1), nullptr);
    EXPECT_EQ(rows.count(), 2);
    EXPECT_EQ(rows.size(), 3u);
    EXPECT_THROW(rows[3], std::out_of_range);
}

TEST_F(TableTest, AnIdThatOnlyTheServerKnowsGetsAGreyRowOfItsName)
{
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    const data_test& row = table<data_test>().get(77);
    // The same address twice: the made row is kept, which is also why the log has one line only.
    EXPECT_EQ(&row, &table<data_test>().get(77));
    EXPECT_EQ(row.id, 77);
    EXPECT_EQ(row.name, "77");
    EXPECT_EQ(row.quality, 1);
    const std::string log = testing::internal::GetCapturedStdout() + testing::internal::GetCapturedStderr();
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1);
    EXPECT_NE(log.find("data_test has no row 77"), std::string::npos);
}

TEST_F(TableTest, OneReplacedTableIsReadAnewAndOldRowsLiveOn)
{
    const data_test& old = table<data_test>()[1];
    files["data_test"] = R"({"rows":[{"id":1,"name":"馒头"}]})";
    // A changed source alone does nothing until the table is forgotten.
    EXPECT_EQ(table<data_test>()[1].name, "包子");
    Tables::forget("data_test");
    EXPECT_EQ(table<data_test>()[1].name, "馒头");
    EXPECT_EQ(old.name, "包子");
}

TEST_F(TableTest, ManyReadersAtOnceReadATableOnce)
{
    std::atomic<int> reads = 0;
    Tables::setSource([&](std::string_view) {
        reads++;
        // The pause keeps the first read going while the other threads arrive.
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return std::optional<std::string>(files["data_test"]);
    });
    {
        std::vector<std::jthread> readers;
        // The threads join where this block ends, so the count below is final.
        for (int i = 0; i < 8; i++)
            readers.emplace_back([] { EXPECT_EQ(table<data_test>()[1].name, "包子"); });
    }
    EXPECT_EQ(reads, 1);
}

TEST_F(TableTest, ABrokenTableNamesItself)
{
    files["data_test"] = R"({"rows":[{"id":"one"}]})";
    try {
        table<data_test>();
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("data_test"), std::string::npos);
    }
}

TEST(ShippedTables, AreThere)
{
    EXPECT_EQ(table<data_world_world>()[11].arr_field[0], 1101);
    EXPECT_EQ(settings<data_channelid>().CHANNELID.IOS_APP_HANS, "AP");
    EXPECT_TRUE(settings<data_langinfo>().find("OK"));
    EXPECT_FALSE(settings<data_langinfo>().find("NoSuchText"));
}
