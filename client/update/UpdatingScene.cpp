/*
 * Downloads an update, installs it on a worker thread and returns to the version check, whether it
 * worked or not. The constructor starts the download, whose end leads to install() or fail(). The
 * worker's result is posted back to the stage's thread, where succeed() saves the version and
 * reloads the looks, or fail() tells the player why.
 */
#include "update/UpdatingScene.h"

#include "app/scenes/DownloadTipLayer.h"
#include "app/scenes/VersionCheckScene.h"
#include "constant/version.h"
#include "data/ZipLoader.h"
#include "engine/Device.h"
#include "engine/Figure.h"
#include "engine/Image.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Workers.h"
#include "network/NetworkHelper.h"
#include "sdk/CSDKShell.h"
#include "update/Install.h"
#include "utility/TipLabel.h"

UpdatingScene::UpdatingScene(std::string version, const std::string& url)
    : m_version(std::move(version))
{
    Image& ground = add<Image>("ui/jpg_bg/gamelogo.jpg");
    ground.setZ(-1);
    ground.cover(size());
    showProgress(0, 0);
    NetworkHelper::download(
        url, *this, [this](size_t received, size_t total) { showProgress(received, total); },
        [this](Http::Answer answer) {
            if (answer.ok())
                install(std::move(answer.body));
            else
                fail(answer.status ? "status " + std::to_string(answer.status) : answer.error);
        });
}

void UpdatingScene::showProgress(size_t received, size_t total)
{
    // The total may be 0, as in the constructor's first call, and must not be divided by.
    const float part = total ? float(double(received) / double(total)) : 0;
    Bar& bar = m_layout.loadingBar;
    bar.setPart(part);
    const float end = bar.position().x + bar.size().width * part;
    Node& marker = m_layout.animNode;
    // The marker only moves forward. With the bar at 100 and 400 wide, half the download puts it
    // at 300, and a smaller part later leaves it there.
    marker.setPosition(std::max(marker.position().x, end), marker.position().y);
    m_layout.percentLabel.setText(sizeText(int64_t(received)));
    m_layout.maxLabel.setText("/" + sizeText(int64_t(total)));
}

void UpdatingScene::install(std::string archive)
{
    m_size = archive.size();
    showProgress(m_size, m_size);
    // Unpacking and checking take seconds, in which the screen stays alive.
    Workers::run([this, life = life().watch(), archive = std::move(archive)] {
        const Installed result = installUpdate(archive);
        if (!result.fault)
            guarded(reopenPackages);
        Stage::post([this, life, result] {
            if (life.expired())
                return;
            if (!result.fault)
                return succeed();
            // The same content would fail again, so this version is not to be taken any more. A
            // damaged download or a full disk may be better next time.
            if (result.fault == Installed::Content)
                refuseversion(m_version);
            fail(result.why,
                result.fault == Installed::Content    ? "@gengxinbh"
                    : result.fault == Installed::Disk ? "@xiebujin"
                                                      : "@wangluocw1");
        });
    });
}

void UpdatingScene::succeed()
{
    // Comes first, because report() sends what getlocalversion() gives.
    saveversion(m_version);
    report();
    // The index, figures and layouts in memory are still those from before the update.
    Pictures::loadIndex();
    Figure::forget();
    Layout::reload();
    showProgress(m_size, m_size);  // This screen has been laid out again, too.
    show_tip_label("@gengxincg");
    leave();
}

void UpdatingScene::fail(const std::string& why, std::string_view told)
{
    // The log gets the exact reason, the player only a general text.
    logLine("the update to " + m_version + " failed: " + why);
    show_tip_label(told);
    leave();
}

void UpdatingScene::report()
{
    NetworkHelper::Params params{{"ac", "dwsuf"}, {"channel", ""},
        {"package", CSDKShell::get().GetBoundleID()}, {"version", getlocalversion()}, {"packType", PackType},
        {"packetTag", PacketTag}, {"os", Device::platform()}};
    // Outlives this screen.
    NetworkHelper::request(NetworkHelper::versionServer(), std::move(params), Stage::get().overlay(),
        {[](const Json&) {}}, NetworkHelper::Method::GET);
}

void UpdatingScene::leave()
{
    // The delay leaves time to read the message before the screen changes.
    after(1s, [] { Stage::get().replace(std::make_unique<VersionCheckScene>(), 500ms); });
}
