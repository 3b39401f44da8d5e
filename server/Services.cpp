/*
 * Answers a client's questions about versions, phrases and the way to pay from the settings, and
 * hands out the update's archive. answerService() chooses by the service's name; a version check
 * goes through checkVersion() to offerUpdate(), which names an address under s_download. The
 * client then asks for that path, and answerDownload() reads the file. The only state kept between
 * requests is what canBeUnpacked() remembers of archives it has read, guarded by a mutex.
 */
#include "server/Services.h"

#include "engine/Coding.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Zip.h"

#include <mutex>

namespace {

constexpr const char* s_download = "/update/";

// A parameter that the client left out reads as an empty text, not as a failure.
std::string asked(const Listener::Request& request, const char* name)
{
    const auto found = request.query.find(name);
    return found == request.query.end() ? "" : found->second;
}

// An empty result means that nothing is wrong. A file that can't be read and one that can't be
// unpacked are told alike.
std::string faultIn(const std::filesystem::path& archive)
{
    const auto bytes = Files::readFile(archive);
    const auto files = bytes ? Zip::read(*bytes) : std::nullopt;
    return !files ? "is no whole archive" : files->empty() ? "is empty" : "";
}

// What a client can't unpack it would be offered again and again, and nobody would get into the game. So an
// archive is read here as it is there, once, and anew when it has changed.
bool canBeUnpacked(const std::filesystem::path& archive)
{
    struct Seen {
        std::filesystem::file_time_type changed;
        uintmax_t size = 0;
        bool isWhole = false;
    };
    static std::mutex s_mutex;
    static std::map<std::filesystem::path, Seen> s_seen;

    // Held while the archive is read, too: of several clients that ask at once after a change, one
    // causes the reading and the others wait for its result.
    const std::lock_guard lock(s_mutex);
    std::error_code missing;
    const auto changed = last_write_time(archive, missing);
    const auto size = file_size(archive, missing);
    const std::string update = "server: the update " + archive.filename().string();
    if (missing) {
        logOnce(update + " isn't there, so nobody is offered it");
        return false;
    }
    // A path seen for the first time gets an entry with size 0 and the clock's zero time, which
    // differs from a real archive's, so it is read below.
    Seen& seen = s_seen[archive];
    if (seen.changed != changed || seen.size != size) {
        const std::string fault = faultIn(archive);
        seen = {changed, size, fault.empty()};
        if (!seen.isWhole)
            logLine(update + " " + fault + ", so nobody is offered it");
    }
    return seen.isWhole;
}

// Leaves the reply as it is when there is nothing to offer, so the client goes on without an
// update.
void offerUpdate(VersionCheckReply& reply, const ServerSettings& settings, double version)
{
    // Versions are compared as plain numbers, not part by part, so updateVersion has to grow as a
    // number: 1.10 is 1.1 and comes before 1.9.
    const double offered = Json(settings.updateVersion).number();
    if (version > offered)
        logOnce("server: clients are newer than updateVersion " + settings.updateVersion
            + ", so they aren't offered the update " + settings.update);
    const auto archive = settings.folder / settings.update;
    // The version is compared first, so clients that are up to date never cause the archive to be
    // read.
    if (version >= offered || !canBeUnpacked(archive))
        return;
    reply.st = VersionCheckReply::Step::Update;
    reply.url = "http://127.0.0.1:" + std::to_string(settings.port) + s_download
        + Coding::percentEncoded(settings.update);
    reply.pkgsize = int64_t(file_size(archive));
}

Json checkVersion(const ServerSettings& settings, const Listener::Request& request)
{
    VersionCheckReply reply{.vn_dis = settings.displayVersion,
        .vn = settings.updateVersion,
        .verify = settings.review,
        .noticelist = settings.notices,
        .chn_flag = settings.channelFlag};
    // A new package goes before an update: while one is set, the update isn't even looked at.
    if (!settings.newPackage.empty()) {
        reply.st = VersionCheckReply::Step::NewPackage;
        reply.url = settings.newPackage;
    } else if (!settings.update.empty()) {
        offerUpdate(reply, settings, Json(asked(request, "version")).number());
    }
    return Message::write(reply);
}

// Sends only phrases with an id above the client's version, so a new phrase needs a higher id than
// those already handed out. With ids 5, 7 and 9, a client at 7 gets just 9.
Json newPhrases(const ServerSettings& settings, const Listener::Request& request)
{
    const int64_t known = Json(asked(request, "version")).integer();
    std::vector<WatchedPhrases> phrases;
    for (const WatchedPhrases& entry : settings.phrases)
        if (entry.id > known)
            phrases.push_back(entry);
    return Message::write(phrases);
}

}

Listener::Answer answerService(
    const ServerSettings& settings, const std::string& service, const Listener::Request& request)
{
    if (service == "dwurl")
        return {checkVersion(settings, request).write()};
    if (service == "dwrechargemode")
        return {Json::object({{"rechargemode", settings.payWay}}).write()};
    if (service == "coverinterface")
        return {newPhrases(settings, request).write()};
    if (service == "dwsuf" || service == "jfaddclient")
        return {"{}"};  // Reports.
    logLine("server: no service " + service);
    return {"", 404};
}

Listener::Answer answerDownload(const ServerSettings& settings, const Listener::Request& request)
{
    // The path has to equal the one configured name as a whole and is never joined to the folder,
    // so no other file can be asked for here.
    if (settings.update.empty() || request.path != s_download + settings.update)
        return {"", 404};
    auto bytes = Files::readFile(settings.folder / settings.update);
    return bytes ? Listener::Answer{std::move(*bytes)} : Listener::Answer{"", 404};
}
