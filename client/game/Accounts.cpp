#include "game/Accounts.h"

#include "engine/Clock.h"
#include "engine/Settings.h"
#include "network/Message.h"

#include <algorithm>
#include <random>

namespace Accounts {

namespace {

constexpr std::string_view s_inUse = "accid", s_known = "accounts";

void keep(std::vector<Known> accounts)
{
    Settings::set(s_known, Message::write(accounts));
    Settings::set(s_inUse, accounts.front().account);
    Settings::flush();
}

}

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

void giveUp()
{
    auto known = all();
    if (known.size() < 2)
        return;
    if (known.front().role.empty())
        known.erase(known.begin());
    else  // Elsewhere it may be his.
        std::swap(known[0], known[1]);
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
    const std::string chance = std::to_string(random());
    return std::to_string(Clock::seconds()) + std::string(10 - chance.size(), '0') + chance;
}

}
