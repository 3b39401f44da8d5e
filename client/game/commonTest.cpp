/*
 * Checks the text and server helpers of common, partly against the real text tables. Tests that
 * turn the global build switches hold an Edition, which puts them back at the end so that later
 * tests start from the same state.
 */
#include "game/common.h"

#include "constant/BuildSwitches.h"
#include "constant/version.h"
#include "engine/Coding.h"
#include "network/Servers.h"
#include "network/messages/login.h"

#include <gtest/gtest.h>

TEST(CommonTest, SlotsTakeTheirValuesInOrder)
{
    EXPECT_EQ(common::fill("#v1#/#v2#, #v1#", 3, 9), "3/9, 3");
    // A slot without a value stays as it is, and a value without a slot is dropped.
    EXPECT_EQ(common::fill("#v1# #v3#", "a", 99.99), "a #v3#");
    // The computed price must come out as 99.99 without a tail of rounding digits, and an empty
    // optional as nil.
    EXPECT_EQ(common::fill("#v1# #v2# #v3#", 100 - 0.01, std::optional<int>(), Json("x")), "99.99 nil x");
    EXPECT_EQ(common::fill("#v1#", "#v1#"), "#v1#");
    // Slots are filled one after the other, so a value that contains a later slot is filled in
    // turn: #v1# becomes #v2#, and that becomes b.
    EXPECT_EQ(common::fill("#v1#", "#v2#", "b"), "b");
}

TEST(CommonTest, AKeyWithoutATextShowsItself)
{
    EXPECT_NE(common::getLanguageString("@OK"), "@OK");
    EXPECT_EQ(common::getLanguageString("@OK"), common::getLanguageString("OK"));
    // An unknown key comes back untouched, so its slot isn't filled either.
    EXPECT_EQ(common::getLanguageString("@no such key #v1#", 1), "@no such key #v1#");
}

TEST(CommonTest, WordsThatAreCalledLikeAKeyStayAsTheyAre)
{
    // OK is also a key, as the test above shows, but wordsOf looks a text up only with the @ in
    // front.
    EXPECT_EQ(common::wordsOf("OK"), "OK");
    EXPECT_EQ(common::wordsOf("@OK"), common::getLanguageString("@OK"));
}

namespace {

struct Edition {
    Edition()
    {
        Servers::setLocal([] { return "http://127.0.0.1:4"; });
    }
    // Runs when the test's scope ends, even after a failed check. A test that turns another global
    // switch has to add it here.
    ~Edition()
    {
        TargetPlatForm = "tamvo";
        DEV_BUILD = YUN_BUILD = SHEN_BUILD = VERSION_CHECK_DEBUG = false;
        CurrentPayWay.clear();
        Servers::setLocal({});
    }
};

}

TEST(CommonTest, VietnamPaysInDollarsWhereItsStoreDoes)
{
    const Edition edition;
    EXPECT_EQ(common::getLanguageCoin(100), common::getLanguageString("@MoneySign", 100));
    TargetPlatForm = "Vietnam";
    // The edition alone isn't enough; the way of paying has to fit as well.
    EXPECT_EQ(common::getLanguageCoin(100), common::getLanguageString("@MoneySign", 100));
    CurrentPayWay = "appstore_nv";
    EXPECT_EQ(common::getLanguageCoin(100), common::getLanguageString("@MoneyDollar", "99.99"));
}

TEST(CommonTest, TheLoginServerFollowsTheBuild)
{
    const Edition edition;
    EXPECT_EQ(common::getLoginUrl(), "http://127.0.0.1:4") << "nobody runs the table's example servers";
    YUN_BUILD = true;
    EXPECT_EQ(common::getLoginUrl(), "http://127.0.0.1:4");
    // YUN_BUILD is still on, so this also checks that DEV_BUILD goes before it.
    DEV_BUILD = true;
    EXPECT_EQ(common::getLoginUrl(), "http://127.0.0.1:8001");
}

TEST(CommonTest, AServerIsFoundWithItsPlace)
{
    std::vector<login::GameServer> servers{{.idx = 7}, {.idx = 3}};
    EXPECT_EQ(common::getServerInfoByIdx(servers, 3), &servers[1]);
    EXPECT_EQ(servers[1].index, 2);
    // The server found above now has index 2, so this also checks that the search goes by idx and
    // not by index.
    EXPECT_EQ(common::getServerInfoByIdx(servers, 2), nullptr);
}

TEST(CommonTest, SignedFilesMustBeWhole)
{
    // Builds a file the way decode reads it, with a digest that the test may choose wrongly.
    const auto sign = [](const std::string& values, const std::string& digest) {
        return "=signed=" + Json::object({{"s", values}, {"h", digest}}).write();
    };
    const std::string values = R"({"a":1})", digest = Coding::md5(values + "key");
    EXPECT_EQ(common::decode(sign(values, digest), "key"), Json::object({{"a", 1}}));
    // The values were changed and the digest is still that of the old ones.
    EXPECT_FALSE(common::decode(sign(R"({"a":2})", digest), "key"));
    // The digest is right, but the values are a number and not an object.
    EXPECT_FALSE(common::decode(sign("1", Coding::md5("1key")), "key"));
    EXPECT_FALSE(common::decode("=signed=", "key"));
}
