/*
 * Keeps the list of accounts in the settings, ordered by use: the one in use stands first, the one
 * before it second. Changes follow one path: all() reads the list and puts the account in use in
 * front, the caller reorders or edits it, and keep() writes the list and the account in use
 * together. giveUp() relies on that order to find the way back. Apart from this, a recall hook
 * brings accounts and their secret back from a copy when the settings have lost them.
 */
#include "game/Accounts.h"

#include "engine/Clock.h"
#include "engine/Settings.h"
#include "network/Message.h"

#include <algorithm>
#include <random>

namespace Accounts {

namespace {

constexpr std::string_view s_inUse = "accid", s_known = "accounts";

bool hasAccount(const Json& settings)
{
    return !settings[s_inUse].plain().empty() || settings[s_known].size() > 0;
}

// Deleting the settings is what people do when a program misbehaves, and developers write their own. Neither
// is meant for the accounts, nor for the secret that opens them.
const Settings::Recall recall([](Json& settings, const Json& copy) {
    constexpr std::string_view s_secret = "secret";
    // Must be settled before the loop, since setting the first name already makes
    // hasAccount(settings) true.
    const bool isNew = !hasAccount(settings);
    if (!hasAccount(copy) || (!isNew && settings.has(s_secret)))
        return false;
    bool recalled = false;
    // Settings without an account take over all that the copy has. Settings with an account but no
    // secret get just the names they lack, so their own account stays.
    for (const std::string_view name : {s_inUse, s_known, s_secret})
        if (copy.has(name) && (isNew || !settings.has(name))) {
            settings.set(name, copy[name]);
            recalled = true;
        }
    return recalled;
});

// The list must not be empty, as its front becomes the account in use. The flush comes after both
// values are set.
void keep(std::vector<Known> accounts)
{
    Settings::set(s_known, Message::write(accounts));
    Settings::set(s_inUse, accounts.front().account);
    Settings::flush();
}

}

// With "C" in use and a list of A, B, C the result is C, A, B. An account in use that the list
// doesn't hold is put in front without a role.
std::vector<Known> all()
{
    Message::Readable<Known> known;
    Message::Fault fault;
    Message::read(Settings::value(s_known), known, Message::Reading::Loose, fault);
    const std::string account = inUse();
    const auto first = std::ranges::find(known, account, &Known::account);
    if (first != known.end())
        std::rotate(known.begin(), first, first + 1);
    else if (!account.empty())
        known.insert(known.begin(), {.account = account});
    return known;
}

bool isKnown(const std::string& account)
{
    const auto known = all();
    return std::ranges::find(known, account, &Known::account) != known.end();
}

std::string inUse()
{
    return Settings::text(s_inUse);
}

// Whoever was first moves to the second place, where giveUp() looks for him.
void use(const std::string& account)
{
    auto known = all();
    const auto place = std::ranges::find(known, account, &Known::account);
    if (place == known.end())
        known.insert(known.begin(), {.account = account});
    else
        std::rotate(known.begin(), place, place + 1);
    keep(std::move(known));
}

// From C, A, B the swap makes A, C, B; if C was typed it is erased, which leaves A, B. With fewer
// than two accounts there is none to go back to, and nothing changes.
void giveUp(bool wasTyped)
{
    auto known = all();
    if (known.size() < 2)
        return;
    std::swap(known[0], known[1]);
    if (wasTyped)
        known.erase(known.begin() + 1);
    keep(std::move(known));
}

void remember(const std::string& role, const std::string& server)
{
    auto known = all();
    if (known.empty())
        return;
    known.front().role = role;
    known.front().server = server;
    keep(std::move(known));
}

std::string makeNew()
{
    std::random_device random;
    // At most 4294967295, which has ten digits, so the padding below can't become negative: 42
    // turns into "0000000042".
    const std::string chance = std::to_string(random());
    return std::to_string(Clock::seconds()) + std::string(10 - chance.size(), '0') + chance;
}

}
