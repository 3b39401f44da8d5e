/*
 * Shows the board over the logo picture with one notice each of the statuses new, hot and normal,
 * the second with twice the text, and a link in each.
 */
#include "app/scenes/GameNote.h"
#include "engine/Sample.h"

static const Sample board("GameNote", [](Scene& scene) {
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    const std::string body
        = "<font size=\"22\" color=\"#5f4c36\">渡口重新点了灯。夜里过江的人，请把钱放在船头的碗里。"
          "</font><a href=\"https://shoudeng.example/news?id=7\"><font size=\"22\" "
          "color=\"#0d5c99\">看看是谁点的</font></a>";
    scene.add<GameNote>(std::vector<VersionNotice>{{"青蓑渡开渡", "7a1b12", 26, "new", "", body},
        {"雨季过江须知", "5f4c36", 26, "hot", "", body + body},
        {"寻桨启事", "5f4c36", 26, "normal", "十二月三十日", body}});
});
