#include "server/ServerSettings.h"

std::vector<VersionNotice> ServerSettings::firstNotices()
{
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
    return {{2, "低价元宝\r\n上门代练"}, {1, "加我微信\r\n账号便宜卖"}};
}

std::vector<login::GameServer> ServerSettings::firstServers()
{
    using login::Status;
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
