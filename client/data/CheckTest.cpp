/*
 * Builds small tables as JSON text, runs check over them and compares the faults. The helpers
 * write each sheet in a fixed layout, so that the line numbers in the expected faults are known.
 * Besides the columns, the tests cover the rules for single tables, the files and pictures that
 * values name, and the comparison of an update with the content in use.
 */
#include "data/Check.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

using namespace Tables;

namespace {

std::string sheet(const std::string& columns, const std::string& rows)
{
    return "{\n\"columns\": {\"id\": \"int\", " + columns + "},\n\"rows\": [\n" + rows + "\n]\n}\n";
}

// The faults as the tool prints them, one a line.
std::string faults(const std::map<std::string, std::string>& tables)
{
    Content content;
    for (const auto& [name, text] : tables)
        content.addTable(name, text);
    std::string lines;
    for (const Fault& fault : check(content))
        lines += fault.file + ':' + std::to_string(fault.line) + ": " + fault.text + '\n';
    return lines;
}

// Puts one value into one column of data_a. The other two tables hold just row 5, as a target for
// "->" and for hooks, and their x has a standard value so that they add no faults.
std::string faultsOf(const std::string& column, const std::string& value)
{
    return faults({{"data_a", sheet("\"x\": \"" + column + "\"", "{\"id\":1,\"x\":" + value + "}")},
        {"data_b", sheet("\"x\": \"int = 0\"", "{\"id\":5}")},
        {"data_drama_drama", sheet("\"x\": \"int = 0\"", "{\"id\":5}")}});
}

}

TEST(Check, TellsFileLineRowAndColumn)
{
    EXPECT_EQ(faultsOf("int -> data_b", "6"), "tables/data_a.json:4: row 1, x: 6 has no row in data_b\n");
}

TEST(Check, HoldsValuesAgainstTheirColumn)
{
    struct Case {
        const char *column, *good, *bad;
    };
    // A good value must give no fault at all, a bad one any fault. In "[5,4]" it is 4 that has no
    // row; in "[[int]|0] 0..9" the bad 1 is neither a list nor 0.
    for (const auto& [column, good, bad] : std::initializer_list<Case>{
             {"int", "3", "3.5"},
             {"int 1..3", "3", "4"},
             {"real", "3", "\"3\""},
             {"text", "\"a\"", "0"},
             {"text|0", "0", "1"},
             {"text|int", "7", "0.5"},
             {"bool", "true", "1"},
             {"[int]", "[1]", "1"},
             {"[int]|int", "1", "\"1\""},
             {"[[int]|0] 0..9", "[0,[1]]", "[1]"},
             {"[int] -> data_b", "[5,5]", "[5,4]"},
             {"int ->? data_b", "0", "1"},
             {"hook", "[1,[5]]", "[1,5]"},
         }) {
        EXPECT_EQ(faultsOf(column, good), "") << column;
        EXPECT_NE(faultsOf(column, bad), "") << column;
    }
}

TEST(Check, MissesWhatARowMustHaveAndKnowsEveryColumn)
{
    EXPECT_NE(faults({{"data_a", sheet("\"x\": \"int\"", "{\"id\":1}")}}), "");
    // Both ways to leave a value out: x is optional and y has a standard value.
    EXPECT_EQ(faults({{"data_a", sheet("\"x\": \"int?\", \"y\": \"int = 4\"", "{\"id\":1}")}}), "");
    EXPECT_NE(faults({{"data_a", sheet("\"x\": \"int?\"", "{\"id\":1,\"z\":2}")}}), "");
}

TEST(Check, FindsTheLineThatIsNoJson)
{
    const std::string broken = sheet("\"x\": \"int\"", "{\"id\":1,\"x\":1},\n{\"id\":2,\"x\":}");
    EXPECT_EQ(faults({{"data_a", broken}}), "tables/data_a.json:0: line 5 isn't well-formed JSON\n");
}

TEST(Check, PicturesMustExist)
{
    Content content;
    content.addTable("data_a",
        sheet("\"x\": \"picture items/*.png\"", "{\"id\":1,\"x\":\"bun\"},\n{\"id\":2,\"x\":\"hat\"}"));
    // Only bun.png is listed, so row 1 passes and row 2 gives the single fault.
    content.addPictures(R"({"frames": {"items/bun.png": []}})");
    const auto faults = check(content);
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_EQ(faults[0].text, "row 2, x: no picture items/hat.png");
}

TEST(Check, ASkillNeedsOneEndStep)
{
    // Only the steps in arr_funcs change. Effect 1, the one effect there is, has a [0,1] of its
    // own.
    const auto skill = [](const char* steps) {
        return faults({{"data_battleskill_battleskill",
                           sheet("\"arr_funcs\": \"[[int]]\", \"arr_funcs2\": \"[[int]]\"",
                               std::string("{\"id\":1,\"arr_funcs\":") + steps + ",\"arr_funcs2\":[[0,1]]}")},
            {"data_effect_effect",
                sheet("\"arr_funcDelay\": \"[int]\", \"arr_funcs\": \"[[int]]\"",
                    "{\"id\":1,\"arr_funcDelay\":[300],\"arr_funcs\":[[0,1]]}")}});
    };
    // The [0,1] in effect 1 is enough. A second one beside it is a fault, and so is a skill
    // without steps.
    EXPECT_EQ(skill("[[1,1]]"), "");
    EXPECT_NE(skill("[[1,1],[0,1]]"), "");
    EXPECT_NE(skill("[]"), "");
    EXPECT_NE(skill("[[1,2],[0,1]]"), "");  // No such effect.
}

TEST(Check, NamesWhatWouldStopTheGameLater)
{
    struct Case {
        const char *table, *columns, *good, *bad, *told;
    };
    // The expected text begins with the line: 0 for a fault of the whole table, 4 for one in the
    // first row. Only the beginning of the first fault is compared.
    for (const auto& [table, columns, good, bad, told] : std::initializer_list<Case>{
             {"data_kaifukuanghuan_kaifukuanghuan", R"("x": "int = 0")",
                 R"({"id":1},{"id":2},{"id":3},{"id":4},{"id":5},{"id":6},{"id":7})",
                 R"({"id":1},{"id":2},{"id":3},{"id":4},{"id":5},{"id":6})", "0: id: day 7 is missing"},
             {"data_kaifurenwu_kaifurenwu", R"("type": "int", "achieve_id": "int?")",
                 R"({"id":1,"type":4},{"id":2,"type":3,"achieve_id":9})", R"({"id":1,"type":3})",
                 "4: row 1, achieve_id: is missing"},
             {"data_shop_shop", R"("price": "int")", R"({"id":1,"price":0})", R"({"id":1,"price":-5})",
                 "4: row 1, price: -5 is no price"},
             {"data_open_open", R"("level": "[int]")", R"({"id":1,"level":[1]})", R"({"id":1,"level":[]})",
                 "4: row 1, level: is missing"},
         }) {
        const std::string file = "tables/" + std::string(table) + ".json:";
        EXPECT_EQ(faults({{table, sheet(columns, good)}}), "") << table;
        EXPECT_TRUE(faults({{table, sheet(columns, bad)}}).starts_with(file + told))
            << faults({{table, sheet(columns, bad)}});
    }
}

TEST(Check, ARecruitFindsSomebodyOfAllStars)
{
    const auto pools = [](const std::string& flags) {
        std::string cards, rows;
        // Five heroes with 1 to 5 stars, each in the pool by the row of the same id and all with
        // the same flags. The last row gets no comma, or the JSON would be broken.
        for (int star = 1; star <= 5; star++) {
            const std::string id = std::to_string(star), end = star < 5 ? ",\n" : "";
            cards += "{\"id\":" + id + ",\"star\":[" + id + "]}" + end;
            rows += "{\"id\":" + id + ",\"cardid\":" + id + ",\"arr_zhaomu\":" + flags + "}" + end;
        }
        return faults({{"data_card_card", sheet("\"star\": \"[int]\"", cards)},
            {"data_jiuguan_jiuguan", sheet("\"cardid\": \"int\", \"arr_zhaomu\": \"[int]\"", rows)}});
    };
    const std::string nobody
        = "data_jiuguan_jiuguan.json:0: arr_zhaomu: the small draw has nobody of 5 stars";
    EXPECT_EQ(pools("[1,1,1]").find(nobody), std::string::npos);
    // With the middle flag at 0 nobody is left for the small draw, so 5 stars are missing too.
    // Only this one sentence is searched for among the faults.
    EXPECT_NE(pools("[1,0,1]").find(nobody), std::string::npos);
}

TEST(Check, AFateNamesWhatThereIs)
{
    const auto fate = [](const char* type, const char* asked) {
        return faults({{"data_jiban_jiban",
                           sheet("\"type\": \"int\", \"cond1\": \"[int]|int\"",
                               std::string("{\"id\":1,\"type\":") + type + ",\"cond1\":" + asked + "}")},
            {"data_card_card", sheet("\"x\": \"int = 0\"", "")},
            {"data_item_item", sheet("\"x\": \"int = 0\"", "{\"id\":7}")}});
    };
    // The same 7 is asked for as an item here and as a hero below. data_item_item has it and
    // data_card_card is empty, so the type must decide which table is searched.
    EXPECT_EQ(fate("2", "[7]"), "");
    EXPECT_EQ(
        fate("2", "8"), "tables/data_jiban_jiban.json:4: row 1, cond1: 8 has no row in data_item_item\n");
    EXPECT_NE(fate("1", "7"), "") << "no hero";
}

TEST(Check, WhatIsSeenAndHeardHasBeenMade)
{
    const TestFolder res;
    Files::writeFile(res / "figures/burst.json", "{}");
    Files::writeFile(res / "sound/skill/hit.mp3", "");
    Content content;
    content.addTable("data_a",
        sheet("\"effectName\": \"text\", \"sfx\": \"text|0\", \"ccb_bg\": \"text\"",
            R"({"id":1,"effectName":"burst","sfx":"hit.mp3","ccb_bg":"inn"},
{"id":2,"effectName":"","sfx":0,"ccb_bg":"inn"},
{"id":3,"effectName":"bang","sfx":"ouch","ccb_bg":"out"})"));
    EXPECT_TRUE(check(content).empty()) << "nothing is known of what has been made";
    content.addPictures(R"({"frames": {"battle_bg/inn_far.jpg": [], "battle_bg/inn_near.jpg": []}})");
    content.addFiles(res);
    std::string wrong;
    // Cuts off "row 3" and puts the line in its place, so the result reads "6, effectName: ...".
    for (const Fault& fault : check(content))
        wrong += std::to_string(fault.line) + fault.text.substr(fault.text.find(',')) + '\n';
    // "ouch" is looked for with .mp3 added, and one ccb_bg stands for two pictures, _far and
    // _near, so it gives two faults.
    EXPECT_EQ(wrong,
        "6, effectName: there is no figures/bang.json\n6, sfx: there is no sound/skill/ouch.mp3\n"
        "6, ccb_bg: no picture battle_bg/out_far.jpg\n6, ccb_bg: no picture battle_bg/out_near.jpg\n");
}

TEST(Check, AnUpdateKeepsColumnsAndSlots)
{
    Content inUse, update;
    inUse.addTable("data_a", sheet("\"x\": \"text\"", "{\"id\":1,\"x\":\"%s wins\"}"));
    inUse.addTexts("common", "{\n\"Cost\": \"costs #v1#\"\n}");
    update.addTable("data_a", sheet("\"x\": \"text\"", "{\"id\":1,\"x\":\"wins\"}"));
    update.addTexts("common", "{\n\"Cost\": \"#v1# and #v2#\"\n}");
    // Content is a valid successor of itself.
    EXPECT_EQ(check(inUse, &inUse).size(), 0u);
    // One fault for each sheet: data_a has lost its "%s", and the text "Cost" has gone from one
    // slot to two.
    EXPECT_EQ(check(update, &inUse).size(), 2u);
    Content other;
    other.addTable("data_a", sheet("\"x\": \"int\"", "{\"id\":1,\"x\":1}"));
    // x was a text and is now an int, which the client in use couldn't read.
    EXPECT_NE(check(other, &inUse).size(), 0u);
}
