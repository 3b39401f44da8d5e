#include "game/UrgentNews.h"

#include "game/Game.h"

#include <algorithm>

UrgentNews::UrgentNews(Game& game)
{
    game.server.onReply<HeartReply>(*this, [this](const HeartReply& heart) {
        if (heart.urgent)
            add(*heart.urgent);
    });
}

void UrgentNews::add(const std::vector<HeartReply::Urgent>& texts)
{
    const auto now = Clock::now();
    if (!texts.empty())  // They take the place of those that should have run by now.
        std::erase_if(m_texts, [now](const Text& text) { return text.due <= now; });
    for (const HeartReply::Urgent& text : texts) {
        if (text.string.empty() || text.broadNum < 1)
            continue;
        const auto due = now + std::chrono::seconds(std::max(0, text.time));
        m_texts.insert(std::ranges::upper_bound(m_texts, due, std::less(), &Text::due),
            {text.string, text.broadNum, due});
    }
}

std::string UrgentNews::take()
{
    if (m_texts.empty() || m_texts.front().due > Clock::now())
        return {};
    Text& next = m_texts.front();
    const std::string text = next.text;
    if (--next.times == 0)
        m_texts.pop_front();
    return text;
}
