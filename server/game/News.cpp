#include "server/game/News.h"

#include "server/game/Schedule.h"

namespace {

std::vector<News::Fill>& fills()
{
    static std::vector<News::Fill> fills;
    return fills;
}

// Of these the calendar alone decides.
const News events([](Role& role, chat::Unread& news) {
    const auto runs = [&role](std::string_view event) { return Schedule::now(role.world, event) ? 1 : 0; };
    news.events.limitCardstate = runs("limitedHero");
    news.events.caiquan = runs("guessing");
    news.events.yabiao = runs("escort");
    news.events.rouletteStatus = runs("treasureHunt");
    news.events.mazeState = runs("maze");
    news.events.LimitShopState = runs("limitedShop");
    news.events.CreditShopState = runs("creditShop");
    news.events.luckOpenState = runs("luckyPool");
    news.events.fishOpenState = runs("fishing");
});

}

News::News(Fill fill)
{
    fills().push_back(fill);
}

chat::Unread News::of(Role& role)
{
    chat::Unread news;
    for (const Fill fill : fills())
        fill(role, news);
    return news;
}
