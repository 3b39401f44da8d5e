/*
 * Runs the shell for each platform against a fake phone, which records the calls, gives prepared
 * answers and keeps the callbacks so that a test can play the store. A test prepares answers,
 * starts a platform and then looks at what was sent or heard. The two phones differ in the shape
 * of their arguments and in what a failed call does, so several tests run the same steps on both.
 */
#include "sdk/CSDKShell.h"
#include "sdk/FakePhone.h"
#include "sdk/GameDevice.h"
#include "sdk/SDKTkData.h"

#include "constant/version.h"
#include "data/Texts.h"
#include "engine/Notices.h"
#include "engine/StageTest.h"

namespace {

class SDKTest : public StageTest {
protected:
    // This runs before the member phone is destroyed, so the shell is changed while its host still
    // exists.
    ~SDKTest() override { CSDKShell::choose(""); }
    CSDKShell& start(std::string_view platform)
    {
        CSDKShell::choose(platform, &phone);
        CSDKShell::get().init();
        return CSDKShell::get();
    }

    FakePhone phone;
};

}

TEST_F(SDKTest, TheDesktopIsReadyAndLoggedInAtOnce)
{
    CSDKShell& shell = start("windows");
    EXPECT_TRUE(shell.isInit() && shell.isLogined());
    EXPECT_EQ(shell.userInfo(), Json::object({{"platformID", "com.win32.tamvo"}}));
    // The desktop has to manage without the host even when it is given one.
    EXPECT_TRUE(phone.calls.empty());
}

TEST_F(SDKTest, AnIPhoneIsReadyWhenItsStoreSaysSo)
{
    CSDKShell& shell = start("ios");
    EXPECT_EQ(phone.count("initPlatform"), 1);
    EXPECT_FALSE(shell.isInit());
    // The fake answers nothing by itself, so the shell stays unready until the test sends the
    // store's event.
    phone.callbacks["registerScriptHandler"]("SDKMESDKCOM_INIT_PLATFORM");
    EXPECT_TRUE(shell.isInit());
}

TEST_F(SDKTest, APaymentsOutcomeReachesTheShopAndTheNotices)
{
    CSDKShell& shell = start("ios");
    std::vector<std::string> heard;
    shell.addEventCallBack("payEvent", [&](const std::string& event) { heard.push_back(event); });
    // One event takes two ways: straight to the payEvent callback, and through the shell to a
    // notice of the same name.
    scene().observe("SDKMESDKCOM_PAY_CANCEL", [&] { heard.emplace_back("notice"); });
    phone.callbacks["registerScriptHandler"]("SDKMESDKCOM_PAY_CANCEL");
    // Which of the two comes first is left open. Sorted, the capital S stands before the small n.
    std::ranges::sort(heard);
    EXPECT_EQ(heard, (std::vector<std::string>{"SDKMESDKCOM_PAY_CANCEL", "notice"}));
}

TEST_F(SDKTest, AnIPhonesDeviceIsDescribedForMessages)
{
    start("ios");
    // The commas have to become underscores, and the host's "0" has to give way to "open".
    phone.answers["GetDeviceInfo"]
        = {.ok = true, .value = Json::object({{"deviceType", "iPhone5,2,x"}, {"deviceUUID", "0"}})};
    EXPECT_EQ(CSDKShell::get().GetDeviceInfo(),
        Json::object({{"deviceType", "iPhone5_2_x"}, {"deviceUUID", "open"}}));
}

TEST_F(SDKTest, AnIPhonesRefusalIsAnErrorWithItsName)
{
    CSDKShell& shell = start("ios");
    // Without .ok the answer is a refusal, and its error number has to appear in the message.
    phone.answers["isLogined"] = {.error = 7};
    try {
        shell.isLogined();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "SDKNdCom.isLogined() - call API failure, error code: 7");
    }
}

TEST_F(SDKTest, StoresThatLogThePlayerOutSendHimToTheVersionCheck)
{
    // The same event comes in by different calls: an iPhone has a handler of its own, Android gets
    // its listener with initPlatform.
    for (const auto& [platform, handler] :
        {std::pair("ios", "registerScriptHandler"), std::pair("android", "initPlatform")}) {
        GAME_STATE wanted = GAME_STATE::STATE_NONE;
        start(platform).stateWanted.connect([&](GAME_STATE state) { wanted = state; });
        phone.callbacks[handler]("SDKMESDKCOM_LOGOUT");
        EXPECT_EQ(wanted, GAME_STATE::STATE_VERSIONCHECK) << platform;
    }
}

TEST_F(SDKTest, AnAndroidThatDoesNotAnswerGivesDefaults)
{
    CSDKShell& shell = start("android");
    // An empty answer has ok = false, which is how a failing host looks to ask().
    for (const char* method :
        {"isInit", "getGameDebugFlag", "getMeSDKVersion", "getDeviceInfo", "getUserinfo"})
        phone.answers[method] = {};
    EXPECT_FALSE(shell.isInit());
    EXPECT_EQ(shell.getGameDebugFlag(), 100);
    EXPECT_EQ(shell.getVersion(), "");
    EXPECT_EQ(shell.GetDeviceInfo(), Json::object());
    EXPECT_FALSE(shell.userInfo());
}

TEST_F(SDKTest, AnAndroidGetsTheDailyNoticesAsTexts)
{
    start("android");
    EXPECT_EQ(phone.count("addPushNotice"), 3);
    // Android's arguments are a list, so the map is its first element. The numbers 12 and 1 in it
    // have become texts.
    const Json& first = phone.sent("addPushNotice")[0];
    EXPECT_EQ(first["time"], Json("12"));
    EXPECT_EQ(first["id"], Json("1"));
}

TEST_F(SDKTest, AnAndroidPaymentTravelsAsTextsAndAnswersOnce)
{
    CSDKShell& shell = start("android");
    phone.answers["isLogined"] = {.ok = true, .value = 1};
    std::vector<std::string> heard;
    // This one must stay silent, since the second registration takes its place.
    shell.addEventCallBack("payEvent", [&](const std::string&) { heard.emplace_back("replaced"); });
    shell.addEventCallBack("payEvent", [&](const std::string& event) { heard.push_back(event); });
    shell.payForCoins(
        Json::object({{"coins", 6}, {"orderId", "a"}, {"flag", true}, {"more", Json::object()}}));
    // The flag and the nested object are missing, and 6 is a text now.
    EXPECT_EQ(phone.sent("payForCoins")[0], Json::object({{"coins", "6"}, {"orderId", "a"}}));

    // The scene changes between the purchase and its outcome, which must still be heard because
    // the listener belongs to the overlay.
    stage.replace(std::make_unique<Scene>());
    stage.frame(16ms);
    // 3 is no known outcome and is dropped, 1 is heard and ends the listening, and 0 then finds
    // nobody.
    for (const int result : {3, 1, 0})
        phone.callbacks["payForCoins"](result);
    EXPECT_EQ(heard, std::vector<std::string>{"SDKMESDKCOM_PAY_FAILED"});
}

TEST_F(SDKTest, PayingWhileLoggedOutLogsInInstead)
{
    for (const char* platform : {"ios", "android"}) {
        phone.calls.clear();
        // No login is prepared here, so both platforms have to take the player for logged out.
        start(platform).payForCoins(Json::object({{"coins", 6}}));
        EXPECT_EQ(phone.count("login"), 1) << platform;
        EXPECT_EQ(phone.count("payForCoins"), 0) << platform;
    }
}

TEST_F(SDKTest, StoresLearnWhoPlays)
{
    for (const char* platform : {"ios", "android"}) {
        phone.calls.clear();
        CSDKShell& shell = start(platform);
        shell.role = [] { return RoleRecord{.roleId = "acc", .roleLevel = 7}; };
        shell.submitExtData({.isLevelUp = true});
        const Json& sent = phone.sent("submitExtData");
        // An iPhone gets the record itself, Android a list with the record in it.
        const Json& record = platform == std::string("ios") ? sent : sent[0];
        EXPECT_EQ(record["puid"], Json("acc"));
        EXPECT_EQ(record["roleLevel"], Json(7));
        EXPECT_EQ(record["isLevelUp"], Json(true));
        EXPECT_EQ(record["isNewUser"], Json(false));
        EXPECT_EQ(record.has("isPaySuc"), platform == std::string("ios"));
    }
}

TEST_F(SDKTest, OnlyTheAppStoresOwnChannelReports)
{
    struct {
        const char *platform, *channel, *edition;
        bool reports;
    } const cases[] = {
        {"ios", "AP", "tamvo", true},
        {"ios", "BRAP", "tamvo", false},
        {"ios", "AP", "Taiwan", false},
        {"ios", "AP", "Vietnam", false},
        {"android", "AP", "tamvo", false},
    };
    // The edition is a global that other tests read too, so it is put back at the end.
    const std::string edition = TargetPlatForm;
    for (const auto& c : cases) {
        // The two platforms spell the method differently, so both names are prepared.
        phone.answers["getChannelId"] = phone.answers["getChannelID"] = {.ok = true, .value = c.channel};
        TargetPlatForm = c.edition;
        start(c.platform);
        // Forgets the calls made by the start, so that only the reports are counted.
        phone.calls.clear();
        SDKTKData::onStart();
        SDKTKData::onPlaceOrder(Json::object({{"orderId", "1"}, {"price", 6}}));
        SDKTKData::onCustEvent(4);
        // The flag is compared as a number: one report where true, none where false.
        EXPECT_EQ(phone.count("onCustEvent4"), c.reports) << c.platform << c.channel << c.edition;
        EXPECT_EQ(SDKTKData::getTkID().empty(), !c.reports);
        // The price is not among the fields that an order may carry, so it has to be gone even
        // where reports are sent.
        EXPECT_FALSE(phone.sent("onPlaceOrder").has("price"));
    }
    TargetPlatForm = edition;
}
