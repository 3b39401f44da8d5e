/*
 * Queues the urgent texts of heart replies by the time they are due and hands them out one run at
 * a time. add() merges a reply into the queue; take() first settles the text it gave before, then
 * gives the next. What has run is noted in the settings, and both look there so that a repeated
 * reply doesn't queue it again.
 */
#include "game/UrgentNews.h"

#include "engine/Settings.h"
#include "game/Game.h"

#include <algorithm>

namespace {

// Of those that the last heart has told, the ones that have run.
constexpr std::string_view s_shown = "urgentShown";

bool holds(const Json& texts, std::string_view text)
{
    return std::ranges::any_of(texts, [text](const Json& one) { return one.text() == text; });
}

}

UrgentNews::UrgentNews(Game& game)
{
    game.server.onReply<HeartReply>(*this, [this](const HeartReply& heart) {
        if (heart.urgent)
            add(*heart.urgent);
    });
}

void UrgentNews::add(const std::vector<HeartReply::Urgent>& texts)
{
    const Json shownBefore = Settings::value(s_shown);
    // Built anew from this reply alone, so noted texts that the reply no longer names drop out of
    // the setting.
    Json shown = Json::list();
    const auto isTold = [&](const Text& text) {
        return std::ranges::find(texts, text.text, &HeartReply::Urgent::string) != texts.end();
    };
    const auto now = Clock::now();
    if (!texts.empty())  // They take the place of those that should have run by now.
        std::erase_if(m_texts, [&](const Text& text) { return text.due <= now && !isTold(text); });
    for (const HeartReply::Urgent& text : texts) {
        if (holds(shownBefore, text.string))
            shown.add(text.string);
        else if (!text.string.empty() && text.broadNum > 0 && !isKnown(text.string)) {
            const auto due = now + std::chrono::seconds(std::max(0, text.time));
            // upper_bound puts a text behind those due at the same moment, which keeps the reply's
            // order among equals.
            m_texts.insert(std::ranges::upper_bound(m_texts, due, std::less(), &Text::due),
                {text.string, text.broadNum, due});
        }
    }
    if (shownBefore && shown != shownBefore)
        Settings::set(s_shown, shown);
}

bool UrgentNews::isKnown(const std::string& text) const
{
    return text == m_running || std::ranges::find(m_texts, text, &Text::text) != m_texts.end();
}

std::string UrgentNews::take()
{
    const std::string before = std::exchange(m_running, {});
    // After cutOff() before is empty, so a text that was broken off isn't noted.
    if (Json shown = Settings::value(s_shown); !before.empty() && !holds(shown, before))
        Settings::set(s_shown, shown.add(before));
    if (m_texts.empty() || m_texts.front().due > Clock::now())
        return {};
    Text& next = m_texts.front();
    m_running = next.text;
    // A text with broadNum 3 stays in front for three calls. add() lets in only counts above 0, so
    // this meets 0 exactly.
    if (--next.times == 0)
        m_texts.pop_front();
    return m_running;
}
