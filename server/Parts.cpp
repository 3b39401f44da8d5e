/*
 * Reads parts as JSON from the database and writes back those that have changed, and ends trials.
 * Parts::get loads a part at its first use and remembers it as before, with which save compares.
 */
#include "server/Parts.h"

#include "engine/Unique.h"

#include <stdexcept>

PartName::PartName(std::string_view name)
{
    static std::map<std::string, bool, std::less<>> s_taken;
    addUnique(s_taken, name, true, "saved parts called");
}

void Trial::end(bool keeps)
{
    // The list is emptied as it is taken, so the next trial starts with none.
    for (Changed* part : std::exchange(m_changed, {}))
        keeps ? part->keep() : part->undo();
    m_runs = false;
}

Parts::Parts(Database& database, std::string owner, Trial& trial)
    : m_database(database)
    , m_owner(std::move(owner))
    , m_trial(trial)
{
}

Json Parts::load(std::string_view part)
{
    const auto rows = m_database.run("SELECT value FROM parts WHERE owner = ? AND part = ?", {m_owner, part});
    if (rows.empty())
        return {};
    const auto value = Json::parse(rows[0][0].text());
    if (!value)
        damaged(part, "no JSON");
    return *value;
}

void Parts::save()
{
    for (auto& [name, part] : m_parts) {
        Json now = part->write();
        if (now == part->before)
            continue;
        m_database.run("INSERT OR REPLACE INTO parts VALUES (?, ?, ?)", {m_owner, name, now.write()});
        part->before = std::move(now);
    }
}

// Throws instead of starting with an empty part, which the next save would write over the damaged
// one.
void Parts::damaged(std::string_view part, const std::string& why) const
{
    throw std::runtime_error(m_owner + " has a damaged " + std::string(part) + ": " + why);
}
