/*
 * Runs the version check scene against a server of its own and plays the player's part by tapping
 * the texts on show. The fixture points the client at that server, puts a stub in place of the
 * login screen and then shows the scene. Each test first brings the server into some state, then
 * waits for the text that the scene should answer with.
 */
#include "app/scenes/VersionCheckScene.h"

#include "app/Login.h"
#include "app/MyApp.h"
#include "constant/version.h"
#include "data/ZipLoader.h"
#include "engine/Device.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"
#include "engine/Zip.h"
#include "network/Servers.h"
#include "server/Server.h"

namespace {

class VersionCheckSceneTest : public StageTest {
protected:
    VersionCheckSceneTest()
    {
        // Servers gets a function instead of a fixed address, so the address is read from the
        // server when it is asked for. The members exist before this body runs, so the server is
        // there already.
        Servers::setLocal([this] { return server.address(); });
        loginScreen() = [this](const LoginMessage& message) {
            flag = message.chn_flag;
            auto scene = std::make_unique<Scene>();
            scene->setName("login");
            return scene;
        };
        // The scene comes last, because it starts its request as soon as it is shown and has to
        // find the local server and the stub in place.
        stage.replace(std::make_unique<VersionCheckScene>());
    }
    ~VersionCheckSceneTest() override
    {
        // Both lambdas hold this fixture's pointer in state that outlives it, so they are taken
        // out before the members go.
        Servers::setLocal({});
        loginScreen() = really;
    }

    bool comesToLogin()
    {
        return comes([this] { return stage.scene()->name() == "login"; }, 20ms);
    }
    void offer(const std::string& archive)
    {
        // The file is written before the settings name it. A second call replaces the same file,
        // which lets a test swap the archive behind an offer already made.
        Files::writeFile(folder / "server/update.zip", archive);
        server.change([](ServerSettings& settings) {
            settings.notices.clear();
            settings.update = "update.zip";
            settings.updateVersion = "3110";
        });
    }

    // Initialised before the constructor's body puts the stub in, so it keeps the real login
    // screen for the destructor.
    const LoginScreen really = loginScreen();
    Server server{{.folder = folder / "server"}};
    MyApp app;
    Visitor player{stage};
    std::string flag;
};

}

TEST_F(VersionCheckSceneTest, NoticesAreShownBeforeTheLogin)
{
    server.change([](ServerSettings& settings) {
        settings.notices = {{.title = "青蓑渡开渡"}};
        settings.channelFlag = "ferry";
    });
    ASSERT_TRUE(player.waitFor("青蓑渡开渡"));
    player.tap("@IKnow");
    EXPECT_TRUE(comesToLogin());
    EXPECT_EQ(flag, "ferry");
}

TEST_F(VersionCheckSceneTest, WithoutAServerTheButtonAsksAgain)
{
    server.stop();
    ASSERT_TRUE(player.waitFor("@wangluoyc1"));
    server.start();
    player.tap("@Login");
    ASSERT_TRUE(player.waitFor("@IKnow"));
}

TEST_F(VersionCheckSceneTest, AFullDiskIsNamed)
{
    server.stop();
    // With the server stopped as well, the text must still be the one about the disk and not
    // @wangluoyc1.
    Files::setWritableFolder("/proc/full");
    EXPECT_TRUE(player.waitFor("@xiebujin"));
    Files::setWritableFolder(folder);
}

TEST_F(VersionCheckSceneTest, ANewPackageIsFetchedWithTheBrowser)
{
    std::string opened;
    Device::setOpener([&](const std::string& address) { return !(opened = address).empty(); });
    server.change([](ServerSettings& settings) { settings.newPackage = "https://shoudeng.example/client"; });
    ASSERT_TRUE(player.waitFor("@NewPackageTips"));
    player.tap("@Confirm");
    Device::setOpener({});
    EXPECT_EQ(opened, "https://shoudeng.example/client");
}

TEST_F(VersionCheckSceneTest, AnUpdateIsInstalledReportedAndNotOfferedAgain)
{
    offer(Zip::write({{"res/ui/new.txt", "new"}}));
    ASSERT_TRUE(player.waitFor("@Confirm"));
    player.tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@gengxincg", 60s));  // The check reads all tables on another thread.
    EXPECT_EQ(Files::read("new.txt"), "new");
    EXPECT_EQ(getlocalversion(), "3110");
    EXPECT_TRUE(comesToLogin());
    EXPECT_EQ(server.last("dwsuf")["version"].text(), "3110");
}

TEST_F(VersionCheckSceneTest, AnUpdateDamagedOnItsWayChangesNothingAndIsOfferedAgain)
{
    const std::string archive = Zip::write({{"res/ui/new.txt", "new"}});
    std::string damaged = archive;
    // "new.txt" has 7 characters, so 8 places on is the second byte after the name. Flipping one
    // bit keeps the archive's length.
    damaged.at(archive.find("new.txt") + 8) ^= 1;
    offer(archive);
    ASSERT_TRUE(player.waitFor("@Confirm"));
    // The swap waits until the intact archive has been offered, so only the download meets the
    // damage.
    offer(damaged);
    player.tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@wangluocw1", 60s));
    offer(archive);
    EXPECT_EQ(getlocalversion(), VERSION);
    EXPECT_TRUE(player.waitFor("@Confirm"));
}

TEST_F(VersionCheckSceneTest, AnUpdateThatThisClientCantUseIsPassedOver)
{
    offer(Zip::write({{"res/ccbi/theme.theme", ""}}));
    ASSERT_TRUE(player.waitFor("@Confirm"));
    player.tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@gengxinbh", 60s));
    EXPECT_TRUE(comesToLogin());
    EXPECT_EQ(server.last("dwurl")["version"].text(), VERSION);
}
