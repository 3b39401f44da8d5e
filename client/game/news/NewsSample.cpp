/*
 * Two samples over the home screen: a board of three announcements, the second with a jump tag in
 * its text, and a band of urgent news.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/UrgentNews.h"
#include "game/news/news.h"
#include "game/scenes/HomeSample.h"

static const Sample board("Announcements", [](Scene& scene) {
    Game& game = showHomeLook(scene);
    Announcement first, second, third;
    first.title = "灯还没点上";
    first.content = "渡口的灯架空着。先认认路，见见人。\n夜里冷，热包子在灶上，自己拿。";
    second.title = "限时豪杰 岳沉舟";
    second.content = "岳沉舟在客栈只住三天。每天头一次去请，不收元宝。<@23-11@>";
    third.title = "雨季过江须知";
    third.content = "水涨了两尺，船照开。过江的人请把钱放在船头的碗里，没有零钱的，放一句实话也行。";
    game.player.m_gamenote = {first, second, third};
    // The list holds copies of the three notes, so colour and effect are set on its own elements,
    // by reference, before the board opens.
    for (Announcement& note : game.player.m_gamenote) {
        note.tcolor = "ffe9a0";
        note.teffect = 1;
    }
    openAnnouncements(game);
});

static const Sample band("Urgent news", [](Scene& scene) {
    Game& game = showHomeLook(scene);
    game.get<UrgentNews>().add({{.string = "今晚子时停船检修，约一个时辰，请各位侠客提前靠岸。"}});
});
