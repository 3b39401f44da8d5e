/*
 * Pins down what callers may expect of Json: exact round trips, strict parsing, lenient reading,
 * and values that own their contents. The tests share no state. The first two feed text to the
 * parser, the third reads through fallbacks, and the last three change, damage or take apart
 * documents to see what else is affected.
 */
#include "engine/Json.h"

#include <gtest/gtest.h>

TEST(Json, ComesBackAsItWasWritten)
{
    // These must come back byte for byte, so they hold no spare blanks. "b" stands before "a" to
    // show that keys keep their order, and 8.0 must not shrink to 8.
    const char* same[] = {"null", "true", "-9223372036854775808", "8.0", "\"8\"", "[]", "{}", R"("")",
        "1e+300",
        R"({"b":[1,"1",1.5,{"Body":{}}],"a":"fifteen letters","c":"more than fifteen letters","":[[],null]})",
        R"(["\n\t\\\"\u0001","青龙"])"};
    for (const char* text : same) {
        const auto json = Json::parse(text);
        ASSERT_TRUE(json) << text;
        EXPECT_EQ(json->write(), text);
    }
    // Here the writing differs from the input: blanks go, the surrogate pair becomes one
    // character, and 8e0 is written as 8.0.
    EXPECT_EQ(Json::parse(R"( [ "\u9752\ud83d\ude00" , 8e0 ] )")->write(), "[\"青😀\",8.0]");
}

TEST(Json, RefusesWhatIsNoJson)
{
    // The last case needs its length of 3, or the string would end at the zero byte. The 100'000
    // brackets must be refused without exhausting the stack.
    const std::string cases[] = {"", " ", "{", "[1,]", "[1 2]", "{\"a\" 1}", "{\"a\":1}x", "1 2", "nul",
        "\"\xff\"", "{a:1}", "[1]]", "\"open", "01", std::string(100'000, '['), std::string("\"\0\"", 3)};
    for (const std::string& text : cases)
        EXPECT_FALSE(Json::parse(text)) << text.substr(0, 20);
}

TEST(Json, ReadsWhatIsMeantAndNeverFails)
{
    const Json reply = *Json::parse(R"({"id":"12","rate":8,"big":1e30,"name":"青龙","list":[1,2],"on":1})");

    EXPECT_EQ(reply["id"].integer(), 12);
    EXPECT_EQ(reply["id"].text(), "12");
    EXPECT_EQ(reply["rate"].text("none"), "none");
    EXPECT_EQ(reply["rate"].plain(), "8");
    // 1e30 is beyond 64 bits, so the fallback comes back.
    EXPECT_EQ(reply["big"].integer(-1), -1);
    EXPECT_EQ(reply["name"].integer(7), 7);
    EXPECT_TRUE(reply["on"].truth());
    EXPECT_EQ(reply["list"][1].integer(), 2);
    EXPECT_FALSE(reply["list"][2]);
    EXPECT_FALSE(reply["list"]["x"]["y"][-1]);
    EXPECT_NE(Json(8), Json("8"));
    EXPECT_NE(Json(8), Json(8.0));
}

TEST(Json, CopiesStandAlone)
{
    Json first = Json::object(
        {{"m", "battle"}, {"list", Json::list({1, "a text that is long enough to stand alone"})}});
    const Json before = first;

    // The document is added to its own list before entry 0 changes, so entry 2 has to equal the
    // earlier state.
    first.edit("list").add(first).edit(0) = "changed";
    first.set("m", 1).remove("m");

    EXPECT_EQ(before.write(), R"({"m":"battle","list":[1,"a text that is long enough to stand alone"]})");
    EXPECT_EQ(first["list"][0].text(), "changed");
    EXPECT_EQ(first["list"][2], before);
    EXPECT_FALSE(first.has("m"));
}

TEST(Json, BrokenLettersDontSpoilTheDocument)
{
    // The first two bytes begin a three-byte letter that never ends. Each becomes a replacement
    // character of its own, as does 0xff.
    const auto json = Json::parse(Json::object({{"name", "青\xe9\x9d龙\xff"}}).write());
    ASSERT_TRUE(json);
    EXPECT_EQ((*json)["name"].text(), "青\ufffd\ufffd龙\ufffd");
}

// A parsed document is one piece of memory: whatever leaves it must not lean on it.
TEST(Json, PartsOfAParsedDocumentOutliveIt)
{
    const std::string rows = R"([{"name":"a name of more than fifteen letters","list":[[1],[2]]},7])";
    Json kept, inner;
    {
        Json document = *Json::parse(R"({"rows":)" + rows + "}");
        document.edit("rows").edit(0).edit("list").add("more").add(
            "still more, and so long that it stands alone");
        document.set("new", true).remove("new");
        inner = std::move(document.edit("rows").edit(0).edit("list"));
        // Replaces the document that inner was moved out of, while inner is still in use.
        document = *Json::parse(R"({"rows":)" + rows + "}");
        kept = std::move(document.edit("rows"));
    }
    EXPECT_EQ(kept.write(), rows);
    EXPECT_EQ(inner.write(), R"([[1],[2],"more","still more, and so long that it stands alone"])");
}
