/*
 * Supplies the values the settings begin with and judges what somebody wrote over them. The static
 * functions are the initializers of the fields, so what a file leaves out keeps them, and check
 * looks at the finished mixture. It hands its lambdas to Written::each and Written::must and stops
 * at the first slip, leaving place and reason in the caller's Fault. allOpen serves both sides: as
 * the first state of open and as the list of feature names that check accepts.
 */
#include "server/ServerSettings.h"

#include "data/data_chongzhi_chongzhi.h"
#include "server/Written.h"
#include "server/game/Schedule.h"

#include <algorithm>
#include <set>

std::vector<VersionNotice> ServerSettings::firstNotices()
{
    // The closing tag belongs to the last paragraph. A text with a second paragraph ends the first
    // font itself and opens another, or the tags would not pair up.
    const auto body = [](std::string text) {
        return R"(<font size="22" color="#5f4c36">)" + std::move(text) + "</font>";
    };
    return {
        {"青蓑渡开船了", "7a1b12", 28, "new", "",
            body("船小，人多，先上的坐里头。</font><p>"
                 R"(<font size="22" color="#5f4c36">船钱不用给。到了对岸，替后来的人拉一把缆绳。)")},
        {"每晚九点，龙翻身", "7a1b12", 28, "hot", "",
            body("九点一到，地会动。先把灶上的锅端下来，再带刀去烛龙殿。</font><p>"
                 R"(<font size="22" color="#5f4c36">打不过也去。多一个人站着，它就早一刻睡下。)")},
        {"掌柜收信", "7a1b12", 28, "normal", "长年有效",
            body("走岔了路，丢了东西，或是账算错了，都写信来。掌柜不识字，他女儿识。</font><p>"
                 R"(<font size="22" color="#2f6b8f">把信交给摆渡人)")},
    };
}

std::vector<WatchedPhrases> ServerSettings::firstPhrases()
{
    // By falling number, because the newest has to stand first.
    return {{2, "低价元宝\r\n上门代练"}, {1, "加我微信\r\n账号便宜卖"}};
}

std::vector<login::GameServer> ServerSettings::firstServers()
{
    using login::Status;
    // None has an ip or port, so all five are on this very server. The closed one needs its msg,
    // or check would refuse it.
    return {
        {.idx = 1, .name = "一区 青蓑渡", .zoneId = 1, .status = Status::New},
        {.idx = 2, .name = "二区 芦花荡", .zoneId = 1, .status = Status::Hot},
        {.idx = 3, .name = "三区 三岔集", .zoneId = 1, .status = Status::Recommended},
        {.idx = 4,
            .name = "四区 老鸦岭",
            .zoneId = 2,
            .status = Status::Closed,
            .msg = "老鸦岭塌了一段路，修好再来。"},
        {.idx = 5, .name = "五区 铁马驿", .zoneId = 2, .status = Status::New},
    };
}

// A name added here is open at once and may stand in server.json. A name left out is refused
// there, unless Schedule knows it as an event.
std::map<std::string, int> ServerSettings::allOpen()
{
    std::map<std::string, int> open;
    for (const char* feature : {"appstore", "zaixian", "kaifu", "dengji", "chengzhang", "huodong",
             "shouchong", "chongwu", "redbag", "kezhan", "c_vipbtn", "c_yueka", "lianhuashenmi", "hy_qiecuo",
             "b_qiecuo", "b_siliao", "b_liaotian", "zijianbangzhu"})
        open[feature] = 1;
    return open;
}

std::vector<Announcement> ServerSettings::firstAnnouncements()
{
    return {{.title = "灯还没点上",
        .tcolor = "ffe9a0",
        .ccolor = "ffffff",
        .teffect = 1,
        .content = "渡口的灯架空着。先认认路，见见人。\n夜里冷，热包子在灶上，自己拿。"}};
}

bool ServerSettings::check(Message::Fault& fault) const
{
    using Written::each, Written::must;
    // True for an empty text too: an unset updateVersion passes, and color has to ask for the
    // length itself.
    const auto isOf = [](std::string_view text, std::string_view letters) {
        return text.find_first_not_of(letters) == text.npos;
    };
    constexpr std::string_view digits = "0123456789", hexDigits = "0123456789abcdefABCDEF";
    const auto color = [&](const std::string& color, std::string_view name) {
        return must(color.size() == 6 && isOf(color, hexDigits), name, "has to be like 7a1b12", fault);
    };
    const auto notice = [&](const VersionNotice& notice) {
        static const std::set<std::string> badges{"", "normal", "hot", "new"};
        return color(notice.tcolor, "tcolor")
            && must(badges.contains(notice.status), "status", "has to be normal, hot or new", fault);
    };
    const auto announcement = [&](const Announcement& note) {
        return color(note.tcolor, "tcolor") && color(note.ccolor, "ccolor");
    };
    // Filled while the servers are gone through: a second one with idx 1 can't be inserted, so the
    // fault names servers[1].idx. It lives for one check, so the next begins empty.
    std::set<int> places;
    const auto server = [&](const login::GameServer& server) {
        // ip and port go together. Both missing means this very server; port 8001 without an ip
        // fails at ip, an ip with port 0 fails at port.
        return must(server.idx > 0 && places.insert(server.idx).second, "idx",
                   "has to be a number of its own", fault)
            && must(!server.name.empty(), "name", "is missing", fault)
            && must(server.status >= login::Status::New && server.status <= login::Status::Closed, "status",
                "has to be from 1 to 4", fault)
            && must(server.status != login::Status::Closed || !server.msg.empty(), "msg",
                "is missing: why it is closed", fault)
            && must(server.port >= 0 && server.port < 65536, "port", "has to be below 65536", fault)
            && must(server.port == 0 || !server.ip.empty(), "ip", "is missing, which its port needs", fault)
            && must(server.port > 0 || server.ip.empty(), "port", "is missing, which its ip needs", fault);
    };
    const auto developer = [&](const std::string& account) {
        return account.find('_') != account.npos
            || fault.is("is no account: those of desktop clients begin with simulate__");
    };
    // For fisching, must notes the name and the reason, and fault.in puts the field in front:
    // open.fisching.
    for (const auto& [name, isOpen] : open)
        if (!must(allOpen().contains(name) || Schedule::knows(name), name, "is no feature or event", fault)
            || !must(isOpen == 0 || isOpen == 1, name, "has to be 1 or 0", fault))
            return fault.in("open");
    // The order decides which of several slips is told. update and updateVersion need each other:
    // 3110 alone is told as a missing update, while 2.0.2 beside an update fails at its dots.
    return must(!servers.empty(), "servers", "has to name one, or nobody can enter", fault)
        && each(servers, "servers", fault, server) && each(developers, "developers", fault, developer)
        && each(notices, "notices", fault, notice)
        && each(announcements, "announcements", fault, announcement)
        && must(update.empty() || !updateVersion.empty(), "updateVersion",
            "is missing: which version the update brings", fault)
        && must(updateVersion.empty() || !update.empty(), "update",
            "is missing: the file that brings this version", fault)
        && must(isOf(updateVersion, digits), "updateVersion", "has to be a whole number", fault)
        && must(!review || isOf(*review, "0123456789,"), "review", "has to be versions with commas", fault)
        && must(newPackage.empty() || newPackage.find("://") != newPackage.npos, "newPackage",
            "has to be a link", fault)
        && must(std::ranges::any_of(table<data_chongzhi_chongzhi>(),
                    [this](const auto& tier) { return tier.payway == payWay; }),
            "payWay", "is in no row of data_chongzhi_chongzhi", fault);
}
