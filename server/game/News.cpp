/*
 * Gathers the marks that home shows from functions which features register by making a News
 * object. They run one after another on the same chat::Unread, which then goes back. The one
 * registered here sets what depends on the calendar.
 */
#include "server/game/News.h"

#include "server/game/Schedule.h"
#include "server/game/fmt/Places.h"

namespace {

std::vector<News::Fill>& fills()
{
    // Made at the first call, since News objects in other source files may be constructed before
    // this file's own statics.
    static std::vector<News::Fill> fills;
    return fills;
}

// Of these the calendar decides, for whoever may enter already.
const News events([](Role& role, chat::Unread& news) {
    const auto runs = [&role](std::string_view event, std::optional<OPENCHECK_TYPE> feature = {}) {
        return Schedule::now(role.world, event) && (!feature || isOpen(role, *feature)) ? 1 : 0;
    };
    news.events.limitCardstate = runs("limitedHero", OPENCHECK_TYPE::LimitHero);
    news.events.caiquan = runs("guessing");
    news.events.yabiao = runs("escort", OPENCHECK_TYPE::YABIAO);
    news.events.rouletteStatus = runs("treasureHunt", OPENCHECK_TYPE::TanBao);
    news.events.mazeState = runs("maze", OPENCHECK_TYPE::WaBao);
    news.events.LimitShopState = runs("limitedShop", OPENCHECK_TYPE::SHOP);
    news.events.CreditShopState = runs("creditShop");
    news.events.luckOpenState = runs("luckyPool");
    news.events.fishOpenState = runs("fishing", OPENCHECK_TYPE::Diaoyu);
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
