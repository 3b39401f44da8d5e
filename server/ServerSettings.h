// What the local server's roles do, apart from what players did. Read from server.json in its folder when the
// server starts, which it doesn't with a slip in there; tests and tools change it while it runs.
#pragma once

#include "network/messages/Announcement.h"
#include "network/messages/login.h"
#include "network/messages/version.h"

#include <filesystem>

struct ServerSettings {
    // An update that clients are asked to take over: a file in the server's folder, and the version it
    // brings.
    std::string update;
    std::string updateVersion;
    std::string newPackage;  // A link; as long as it is set, clients must install a new package.
    std::string displayVersion;
    std::optional<std::string> review;  // Build versions that a store examines, with commas.
    std::string channelFlag;
    std::string payWay = "Inland_android";
    std::vector<VersionNotice> notices = firstNotices();
    std::vector<WatchedPhrases> phrases = firstPhrases();  // The newest first.

    std::vector<login::GameServer> servers = firstServers();  // One without a port is on this very server.
    std::vector<std::string> developers;  // Accounts that may send developer messages.
    std::map<std::string, int> open
        = allOpen();  // Features and events, open (1) or closed (0); a file changes some.
    std::vector<Announcement> announcements = firstAnnouncements();

    std::filesystem::path
        folder;  // Where this was read. Not written, as the next: the server sets them itself.
    int port = 0;  // Not written.

    void fields(auto& field)
    {
        field("update", update);
        field("updateVersion", updateVersion);
        field("newPackage", newPackage);
        field("displayVersion", displayVersion);
        field("review", review);
        field("channelFlag", channelFlag);
        field("payWay", payWay);
        field("notices", notices);
        field("phrases", phrases);
        field("servers", servers);
        field("developers", developers);
        field("open", open);
        field("announcements", announcements);
    }
    bool check(Message::Fault&) const;  // Of what somebody wrote.

private:
    static std::vector<VersionNotice> firstNotices();
    static std::vector<WatchedPhrases> firstPhrases();
    static std::vector<login::GameServer> firstServers();
    static std::map<std::string, int> allOpen();
    static std::vector<Announcement> firstAnnouncements();
};
