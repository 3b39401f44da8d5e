#include "network/Doubt.h"

#include <algorithm>
#include <utility>

void Doubt::begin(const Questions& touched)
{
    for (const Question& list : touched)
        m_changing[list.name]++;
}

void Doubt::end(const Questions& touched, bool hasChanged)
{
    for (const Question& list : touched) {
        if (--m_changing[list.name] == 0)
            m_changing.erase(list.name);
        if (hasChanged)
            m_changedIn[list.name] = turn();
    }
    for (auto& [question, ask] : std::exchange(m_onceMore, {}))
        askOnceMore(question, std::move(ask));
}

bool Doubt::believes(const std::string& question, int64_t askedIn) const
{
    const auto changed = m_changedIn.find(question);
    return !m_changing.contains(question) && (changed == m_changedIn.end() || askedIn > changed->second);
}

PlayerNumbers Doubt::news(PlayerNumbers numbers, int64_t askedIn)
{
    auto& [silver, gold, zhanli, naili, maxNaili, tili, maxTili, exp, maxExp, lv, vip, name, hasBuyGold]
        = numbers;
    auto toldIn = m_toldIn.begin();
    const auto look = [&](auto& number) {
        int64_t& latest = *toldIn++;
        if (number && askedIn < latest)
            number.reset();
        else if (number)
            latest = askedIn;
    };
    const auto lookAtAll = [&look](auto&... all) { (look(all), ...); };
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

void Doubt::add(const Questions& questions)
{
    for (const Question& question : questions) {
        m_changedIn[question.name] = turn();
        m_doubted.insert_or_assign(question.name, question);
    }
}

void Doubt::makeSure(std::function<void(bool isSure)> then)
{
    std::vector<Question> questions;
    for (const auto& [name, question] : m_doubted)
        if (!std::ranges::count(m_asked, name)) {
            m_asked.push_back(name);
            questions.push_back(question);
        }
    if (m_asked.empty())
        return then(true);
    m_waiting.push_back(std::move(then));
    for (const Question& question : questions)
        question.ask([this, name = question.name] { ended(name); });
}

void Doubt::ended(const std::string& question)
{
    std::erase(m_asked, question);
    if (!m_asked.empty())
        return;
    constexpr std::array pauses{1, 2, 4, 15};
    const bool isSure = !any();
    m_tries = isSure ? 0 : m_tries + 1;
    if (!isSure)
        m_later(std::chrono::seconds(pauses[std::min(m_tries, pauses.size()) - 1]), [this, tries = m_tries] {
            if (tries == m_tries && m_asked.empty())  // Otherwise somebody has asked meanwhile.
                makeSure();
        });
    for (const auto& then : std::exchange(m_waiting, {}))
        then(isSure);
}

void Doubt::forget()
{
    *this = Doubt(std::move(m_later));
}
