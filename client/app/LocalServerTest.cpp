/*
 * Spoils the server's folder in different ways, opens the version check and looks for the words
 * that the player is shown. The failures at the start leave no server behind, so the same
 * LocalServer can try again as soon as the folder is mended. The last test lets the server start
 * and meets the damage later.
 */
#include "app/LocalServer.h"

#include "app/MyApp.h"
#include "app/scenes/VersionCheckScene.h"
#include "engine/Settings.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"
#include "server/Server.h"

#include <fstream>

namespace {

// The client with a server of its own, whose folder somebody has touched.
class LocalServerTest : public StageTest {
protected:
    void start() { stage.replace(std::make_unique<VersionCheckScene>()); }

    // LocalServer puts its server into the same subfolder of the writable folder.
    const Files::Path home = folder / "server";
    MyApp app;
    LocalServer server;
    Visitor player{stage};
};

}

TEST_F(LocalServerTest, WhatKeepsItFromStartingIsToldAndCanBeMended)
{
    struct Case {
        const char* file;
        const char* text;
        const char* told;
    };
    // The comma before the closing brace stands on the second line of its text, hence 第2行. The
    // misspelt key is valid JSON, so it is named by its path and not by a line.
    for (const Case& c :
        {Case{"accounts.db", "no database, but long enough to be taken for one", "坏了，它在"},
            {"server.json", "{\n\"open\": {\"fishing\": 1,}\n}", "第2行"},
            {"server.json", R"({"open": {"fisching": 1}})", "open.fisching"}}) {
        Files::writeFile(home / c.file, c.text);
        start();
        EXPECT_TRUE(player.waitFor(c.told)) << c.file;
        EXPECT_TRUE(player.sees(c.file)) << "which one it is";
        player.tap("@OK");
        std::filesystem::remove(home / c.file);
    }
    {
        // Holds the folder until the end of the block; the tap on the login after it finds the
        // folder free.
        const Server other{{.folder = home}};
        start();
        EXPECT_TRUE(player.waitFor("正被别的程序用着"));
        player.tap("@OK");
    }
    player.tap("@Login");
    EXPECT_TRUE(player.waitFor("@IKnow")) << "the notices: it has started";
}

TEST_F(LocalServerTest, AFolderThatCantBeWrittenIsNamed)
{
    Files::writeFile(home, "a file in its place");
    start();
    EXPECT_TRUE(player.waitFor("读写不了"));
    EXPECT_TRUE(player.sees(home.string()));
}

// Which is found only when what stands there is needed.
TEST_F(LocalServerTest, AccountsThatAreDamagedFurtherInsideAreToldAtTheLogin)
{
    // The temporary server makes the database and is gone at the end of the statement, before the
    // file is overwritten.
    Server({.folder = home}).enter("聂无舟");
    {
        constexpr int s_page = 4096;  // The first has the tables' names, the second begins that of accounts.
        std::fstream accounts(home / "accounts.db", std::ios::in | std::ios::out | std::ios::binary);
        // Bytes 4096 to 8191 are overwritten and the first page stays whole, so the server starts
        // and the damage shows when an account is read.
        accounts.seekp(s_page);
        accounts << std::string(s_page, '\xff');
    }
    start();
    ASSERT_TRUE(player.waitFor("@IKnow"));
    player.tap("@IKnow");
    EXPECT_TRUE(player.waitFor("坏了，它在"));
}
