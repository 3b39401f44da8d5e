/*
 * Decides by turn numbers which answers count, and repeats questions whose answers are in doubt.
 * Actions are framed by begin() and end(), which must get the same names; add() puts lists in
 * doubt, makeSure() sends one try for them, and ended() gathers its ends and plans the next. Only
 * told() takes a list out of doubt, so it has to be called before the question reports End::Told.
 */
#include "network/Doubt.h"

#include <algorithm>
#include <utility>

using namespace std::chrono_literals;

void Doubt::begin(const Questions& touched)
{
    for (const Question& list : touched)
        m_changing[list.name]++;
}

void Doubt::end(const Questions& touched, bool hasChanged)
{
    for (const Question& list : touched) {
        // A name at zero has to leave the map, since isOfNow() takes its mere presence for an
        // action under way.
        if (--m_changing[list.name] == 0)
            m_changing.erase(list.name);
        if (hasChanged)
            m_changedIn[list.name] = turn();
    }
    // The list is taken out first, because askOnceMore() puts back whatever another action still
    // touches.
    for (auto& [question, ask] : std::exchange(m_onceMore, {}))
        askOnceMore(question, std::move(ask));
}

bool Doubt::isOfNow(const std::string& question, int64_t askedIn) const
{
    const auto changed = m_changedIn.find(question);
    return !m_changing.contains(question) && (changed == m_changedIn.end() || askedIn > changed->second);
}

bool Doubt::believes(const std::string& question, int64_t askedIn) const
{
    const auto told = m_toldIn.find(question);
    // Equal turns pass, so an answer is still believed after told() has noted its own turn.
    return isOfNow(question, askedIn) && (told == m_toldIn.end() || askedIn >= told->second);
}

PlayerNumbers Doubt::news(PlayerNumbers numbers, int64_t askedIn)
{
    auto& [silver, gold, zhanli, naili, maxNaili, tili, maxTili, exp, maxExp, lv, vip, name, hasBuyGold]
        = numbers;
    auto toldIn = m_numbersToldIn.begin();
    const auto look = [&](auto& number) {
        // The slot moves on even for a number that is missing, or all later numbers would be
        // compared with the wrong turns.
        int64_t& latest = *toldIn++;
        if (number && askedIn < latest)
            number.reset();
        else if (number)
            latest = askedIn;
    };
    const auto lookAtAll = [&look](auto&... all) {
        static_assert(sizeof...(all) == std::tuple_size_v<decltype(m_numbersToldIn)>);
        (look(all), ...);
    };
    lookAtAll(silver, gold, zhanli, naili, maxNaili, tili, maxTili, exp, maxExp, lv, vip, name, hasBuyGold);
    return numbers;
}

void Doubt::askOnceMore(const std::string& question, std::function<void()> ask)
{
    if (m_changing.contains(question))
        m_onceMore.emplace_back(question, std::move(ask));
    else
        ask();
}

bool Doubt::any() const
{
    return std::ranges::any_of(m_doubted, [](const auto& entry) { return entry.second.holdsUp(); });
}

void Doubt::add(const Questions& questions)
{
    for (const Question& question : questions) {
        // The new turn makes answers asked for before the loss too old to believe. An entry
        // already in doubt keeps its counts of silences and delays.
        m_changedIn[question.name] = turn();
        m_doubted[question.name].question = question;
    }
    m_isNew = true;
}

void Doubt::told(const std::string& question, int64_t askedIn)
{
    int64_t& latest = m_toldIn[question];
    latest = std::max(latest, askedIn);
    // Some questions name a time or a choice. Those asked so long ago have all been answered.
    std::erase_if(m_toldIn, [this](const auto& told) { return told.second + 1000 < m_turn; });
    m_doubted.erase(question);
}

void Doubt::makeSure(std::function<void(bool isSure)> then)
{
    Questions questions;
    const auto ask = [&](const Question& question) {
        if (std::ranges::count(m_asked, question.name))
            return;
        // All names are noted before any question is sent. An end that came at once would
        // otherwise find m_asked empty and close the try early.
        m_asked.push_back(question.name);
        questions.push_back(question);
    };
    for (const auto& [name, doubted] : m_doubted)
        if (doubted.holdsUp())
            ask(doubted.question);
    if (!questions.empty())
        ask(m_numbers);
    if (m_asked.empty())
        return then(true);
    m_waiting.push_back(std::move(then));
    // He has just waited for an action in vain. Where the line is slow, the next try is answered.
    const auto wait = std::exchange(m_isNew, false) ? 5s : GameHTTPNetWork::patience;
    for (const Question& question : questions)
        question.ask(wait, [this, name = question.name](End end) { ended(name, end); });
}

void Doubt::ended(const std::string& question, End end)
{
    std::erase(m_asked, question);
    m_ends[question] = end;
    if (!m_asked.empty())
        return;
    const auto ends = std::exchange(m_ends, {});
    const auto numbers = ends.find(m_numbers.name);
    const bool isLineGood = numbers != ends.end() && numbers->second == End::Told;
    for (auto& [name, doubted] : m_doubted)
        if (const auto own = ends.find(name); own != ends.end()) {
            doubted.silences += isLineGood && own->second == End::Silent;
            doubted.delays += isLineGood && own->second == End::PutOff;
        }
    const bool isAnswered
        = std::ranges::any_of(ends, [](const auto& entry) { return entry.second == End::Told; });
    // Only a failed try of its own adds one; a failed press adds nothing, so pressing doesn't
    // lengthen the pause.
    m_ownTries = isAnswered ? 0 : m_ownTries + m_isOwnTry;
    m_isOwnTry = false;
    const bool isSure = !any();
    if (!isSure)
        tryLater();
    if (!std::ranges::all_of(m_doubted, [](const auto& entry) { return entry.second.holdsUp(); }))
        askSeldom();
    // The callbacks are taken out first, since one of them may call makeSure() and add to
    // m_waiting.
    for (const auto& then : std::exchange(m_waiting, {}))
        then(isSure);
}

void Doubt::tryLater()
{
    constexpr std::array pauses{1s, 2s, 4s, 15s};
    // Each new pause outdates the earlier ones by its number. With m_ownTries at 0 it lasts 1
    // second, at 2 it lasts 4, and from 3 on 15.
    m_later(pauses[std::min(m_ownTries, pauses.size() - 1)], [this, pause = ++m_pause] {
        if (pause != m_pause || !m_asked.empty() || !any())
            return;  // Somebody has asked meanwhile.
        m_isOwnTry = true;
        makeSure();
    });
}

void Doubt::askSeldom()
{
    if (std::exchange(m_isSeldomAsked, true))
        return;
    m_later(15s, [this] {
        m_isSeldomAsked = false;
        // The questions are copied, because an answer may call told(), which erases from
        // m_doubted.
        Questions silent;
        for (const auto& [name, doubted] : m_doubted)
            if (!doubted.holdsUp())
                silent.push_back(doubted.question);
        for (const Question& question : silent)
            question.ask(GameHTTPNetWork::patience, [this](End end) {
                if (end != End::Told)
                    askSeldom();
            });
    });
}

// Only the numbers question and the timer function are kept; even the turns start from 0 again.
void Doubt::forget()
{
    *this = Doubt(std::move(m_numbers), std::move(m_later));
}
