// What the version server and the statistics server answer. They speak plain HTTP, so these are no actions.
#pragma once

#include "network/Message.h"

struct VersionNotice {
    std::string title;
    std::string tcolor = "ffffff";
    int tsize = 28;
    std::string status;  // "normal"; "hot" and "new" have a badge in place of the time.
    std::string showtime;
    std::string description;

    void fields(auto& field)
    {
        field("title", title, "");
        field("tcolor", tcolor, "ffffff");
        field("tsize", tsize, 28);
        field("status", status, "");
        field("showtime", showtime, "");
        field("description", description, "");
    }
};

struct VersionCheckReply {
    enum class Step { GoOn = 0, Update = 1, NewPackage = 6 };

    std::string vn_dis;
    Step st = Step::GoOn;
    std::string url;
    int64_t pkgsize = 0;
    std::string vn;
    std::optional<std::string> verify;  // Build versions under review, with commas.
    std::vector<VersionNotice> noticelist;
    std::string chn_flag;

    void fields(auto& field)
    {
        field("vn_dis", vn_dis, "");
        field("st", st, Step::GoOn);
        field("url", url, "");
        field("pkgsize", pkgsize, 0);
        field("vn", vn, "");
        field("verify", verify);
        field("noticelist", noticelist, std::vector<VersionNotice>());
        field("chn_flag", chn_flag, "");
    }
};

struct RechargeMode {
    std::string rechargemode;  // A payway of data_chongzhi_chongzhi.
    void fields(auto& field) { field("rechargemode", rechargemode, ""); }
};

// Phrases that the chat watches for; the newest entry comes first.
struct WatchedPhrases {
    int id = 0;
    std::string content;  // Phrases separated by CR LF.
    void fields(auto& field)
    {
        field("id", id);
        field("content", content);
    }
};
