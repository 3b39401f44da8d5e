#include "game/news/news.h"

#include "utility/TipLabel.h"

void openAnnouncements(Game&)
{
    tellClosed({});
}

std::unique_ptr<Node> urgentNews(Game&)
{
    return std::make_unique<Node>();
}
