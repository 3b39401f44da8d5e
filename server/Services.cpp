#include "server/Services.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Zip.h"

namespace {

constexpr const char* s_download = "/update/";

std::string asked(const Listener::Request& request, const char* name)
{
    const auto found = request.query.find(name);
    return found == request.query.end() ? "" : found->second;
}

Json checkVersion(const ServerSettings& settings, const Listener::Request& request)
{
    VersionCheckReply reply{.vn_dis = settings.displayVersion,
        .vn = settings.updateVersion,
        .verify = settings.review,
        .noticelist = settings.notices,
        .chn_flag = settings.channelFlag};
    if (!settings.newPackage.empty()) {
        reply.st = VersionCheckReply::Step::NewPackage;
        reply.url = settings.newPackage;
    } else if (!settings.update.empty()
        && Json(asked(request, "version")).number() < Json(settings.updateVersion).number()) {
        const auto file = settings.folder / settings.update;
        if (!Zip::isArchive(file)) {
            logOnce("server: the update " + settings.update
                + (exists(file) ? " is no archive" : " isn't there") + ", so nobody is offered it");
        } else {
            reply.st = VersionCheckReply::Step::Update;
            reply.url = "http://127.0.0.1:" + std::to_string(settings.port) + s_download + settings.update;
            reply.pkgsize = int64_t(file_size(file));
        }
    }
    return Message::write(reply);
}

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
    if (settings.update.empty() || request.path != s_download + settings.update)
        return {"", 404};
    auto bytes = Files::readFile(settings.folder / settings.update);
    return bytes ? Listener::Answer{std::move(*bytes)} : Listener::Answer{"", 404};
}
