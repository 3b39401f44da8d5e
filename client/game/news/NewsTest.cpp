/*
 * Plays the urgent band and the announcement board on a stage and checks what the player can read
 * at a given moment. The band tests queue texts in the game's UrgentNews, show a small home that
 * holds the band, and let time pass in steps of 200 ms. Replacing the scene takes the band away in
 * mid-text, which is how the tests cut a text off.
 */
#include "game/news/news.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/UrgentNews.h"
#include "game/news/JumpTag.h"
#include "utility/ShadeLayer.h"

namespace {

struct NewsTest : GameTest {
    void showHome()
    {
        auto home = std::make_unique<Scene>();
        // The band asks whether its parent's first child is covered, so this node has to be added
        // before it.
        home->add<Node>();  // The scenery.
        home->add(urgentNews(game), 1130);
        stage.replace(std::move(home));
        stage.frame(0s);
    }
    Visitor player{stage};
};

}

TEST_F(NewsTest, UrgentTextsRunOneAfterTheOtherAndWaitForThePlayer)
{
    auto& news = game.get<UrgentNews>();
    showHome();
    news.add({{.broadNum = 2, .string = "今晚停船"}, {.time = 30, .string = "船又开了"}});
    pass(10, 200ms);
    EXPECT_TRUE(player.sees("今晚停船"));
    for (int times = 2; times > 0; times--)
        pass(45, 200ms);
    pass(5, 200ms);
    EXPECT_FALSE(player.sees("今晚停船"));
    // The band leaves the stage with its scene, and the second text falls due while no band is
    // there to run it.
    stage.replace(std::make_unique<Scene>());
    pass(70, 200ms);
    showHome();
    pass(10, 200ms);
    EXPECT_TRUE(player.sees("船又开了"));

    news.add({{.string = "旧闻"}});
    news.add({{.string = "新闻"}});
    pass(35, 200ms);
    EXPECT_TRUE(player.sees("新闻"));
}

TEST_F(NewsTest, AnUrgentTextIsReadOnceThoughTwoHeartsBringIt)
{
    const std::vector<HeartReply::Urgent> told{{.string = "今晚停船"}};
    auto& news = game.get<UrgentNews>();
    showHome();
    auto& window = stage.scene()->add<ShadeLayer>();
    news.add(told);
    pass(60, 200ms);
    EXPECT_FALSE(player.sees("今晚停船")) << "a window covers home";
    window.remove();
    pass(10, 200ms);
    EXPECT_TRUE(player.sees("今晚停船"));

    showHome();  // Which cuts it off.
    pass(10, 200ms);
    EXPECT_FALSE(player.sees("今晚停船"));
    news.add(told);
    pass(10, 200ms);
    EXPECT_TRUE(player.sees("今晚停船"));
    news.add(told);
    pass(60, 200ms);
    EXPECT_FALSE(player.sees("今晚停船")) << "it was running";
    // Built anew on the same game it still knows the text, so what was read outlives the object.
    // An empty list makes it forget.
    UrgentNews restarted(game);
    restarted.add(told);
    EXPECT_EQ(restarted.take(), "");
    restarted.add({});
    restarted.add(told);
    EXPECT_EQ(restarted.take(), "今晚停船") << "said anew";
}

TEST_F(NewsTest, AnAnnouncementLeadsWhereItsTagSays)
{
    const JumpTag hero{GAME_STATE::STATE_JINGCAI_HUODONG, 11};
    // The first tag is cut out even if it leads nowhere, and a later one stays. "<@>" is no tag:
    // its opening and closing marks would have to share one @.
    const struct {
        const char *text, *shown;
        std::optional<JumpTag> tag;
    } cases[]{{"去 <@23-11@> 看", "去  看", hero}, {"没有去处", "没有去处", {}},
        {"<@21-1@>和<@23-1@>", "和<@23-1@>", JumpTag{GAME_STATE::STATE_DUOBAO, 1}},
        {"反了@>的<@", "反了@>的<@", {}}, {"<@@>", "", {}}, {"<@那边@>", "", {}}, {"<@>", "<@>", {}}};
    for (const auto& [text, shown, tag] : cases) {
        const TaggedText read = readJumpTag(text);
        EXPECT_EQ(read.text, shown);
        EXPECT_EQ(read.tag, tag) << text;
    }

    openAnnouncements(game);
    EXPECT_FALSE(player.sees("@OK"));
    server.change([](ServerSettings& settings) {
        settings.announcements = {{.title = "限时豪杰", .content = "只住三天<@23-11@>"}};
    });
    enter();
    openAnnouncements(game);
    ASSERT_TRUE(player.sees("只住三天"));
    EXPECT_FALSE(player.sees("<@"));
    player.tap("@OK");
    pass(10);
    EXPECT_FALSE(player.sees("只住三天"));
}
