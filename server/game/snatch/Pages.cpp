/*
 * Decides which items are pages, who holds one and whether a robbery takes it. The habit robs
 * through rob, as a snatch can: it fights a duel, rolls the dice, moves one page and writes to the
 * victim. The state lies in two parts of a role: the bag holds the pages, and Snatching holds the
 * shield, the wins and what a made-up role has looked for this week.
 */
#include "server/game/snatch/Pages.h"

#include "rules/ShieldRules.h"
#include "server/Handler.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"

using namespace std::chrono_literals;

namespace {

// A player who has only begun keeps what he has.
bool canBeRobbed(Role& victim)
{
    return Pages::shieldLeft(victim) == 0 && (victim.isMadeUp() || victim.get<Snatching>().won > 0);
}

std::vector<int> pagesOf(Role& role)
{
    std::vector<int> pages;
    for (const auto& [item, count] : role.get<Bag>().counts)
        if (count > 0 && Pages::bookOf(item))
            pages.push_back(item);
    return pages;
}

// Makes at most one robbery each time: the first real player who fits ends the search.
const Habit thieves("snatch", {.every = 24h}, [](Role& other) {
    std::vector<Person> played = people(other.world);
    std::erase_if(played, [](const Person& person) { return person.madeUp; });
    const double own = double(personOf(other).power);
    for (const Person& person : played) {
        Role& victim = otherOf(other, person.id);
        const std::vector<int> pages = pagesOf(victim);
        // With a power of 1000 he looks for 700 to 1400. Leaving out those without pages also
        // keeps the dice from having to choose among none.
        if (double(person.power) < own * 0.7 || double(person.power) > own * 1.4 || pages.empty()
            || !canBeRobbed(victim) || !mayAttack(victim, "snatch"))
            continue;
        const int page = pages[size_t(other.world.dice.below(int(pages.size())))];
        Pages::rob(other, victim, page, Pages::chance(*Pages::bookOf(page), true));
        return;
    }
});

}

const data_item_item* Pages::bookOf(int page)
{
    const auto* item = table<data_item_item>().find(page);
    if (!item || !item->para3)
        return nullptr;
    const ITEM_TYPE type = ITEM_TYPE(item->type);
    return type == ITEM_TYPE::neigong_suipian || type == ITEM_TYPE::waigong_suipian
        ? &table<data_item_item>()[item->para3->at(0)]
        : nullptr;
}

RewardTriple Pages::one(int page)
{
    return {ITEM_TYPE(table<data_item_item>()[page].type), page, 1};
}

void Pages::enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::DuoBao);
    // The mark is set after needOpen, so a visit refused too early doesn't use up the first pages.
    if (std::exchange(role.get<Snatching>().hasBegun, true))
        return;
    const auto& pages = *table<data_item_item>()[rules<SnatchRules>().beginner].para1;
    // The second page is left out and remains to be snatched; pages he already has aren't doubled.
    for (size_t i = 0; i < pages.size(); i++)
        if (i != 1 && held(role, pages[i]) == 0)
            give(role, one(pages[i]));
}

bool Pages::areAbout(Role& role, const data_item_item& book)
{
    const auto& levels = rules<SnatchRules>().levels;
    const auto found = levels.find(book.quality);
    return (found != levels.end() && role.get<Profile>().level >= found->second)
        || std::ranges::any_of(*book.para1, [&](int page) { return held(role, page) > 0; });
}

int64_t Pages::shieldLeft(Role& role)
{
    constexpr int64_t s_hour = 60 * 60;
    return role.get<Snatching>().shieldedUntil.left(rules<ShieldRules>().hours * s_hour);
}

bool Pages::holds(Role& other, int page)
{
    if (!canBeRobbed(other) || !isOpen(other, OPENCHECK_TYPE::DuoBao))
        return false;
    // exchange marks the page before the dice fall, so a made-up role has at most one roll for
    // each page in a week, and asking again can't raise the odds.
    if (other.isMadeUp() && !std::exchange((*other.get<Snatching>().found)[page], true)
        && held(other, page) == 0 && other.world.dice.happens(rules<SnatchRules>().holds))
        give(other, one(page));
    return held(other, page) > 0;
}

int Pages::chance(const data_item_item& book, bool isPlayer)
{
    // isPlayer counts as 1: quality 4 gives 3 against a player and 4 otherwise, while quality 1
    // stays at 1.
    return std::clamp(book.quality - isPlayer, 1, int(rules<SnatchRules>().chances.size()));
}

Pages::Robbery Pages::rob(Role& thief, Role& victim, int page, int chance)
{
    Robbery done{duel(thief, victim)};
    // A lost duel rolls no dice for the page. chance counts from 1, the list from 0.
    done.taken
        = done.fought.won && thief.world.dice.happens(rules<SnatchRules>().chances.at(size_t(chance) - 1));
    if (done.taken) {
        pay(victim, one(page));
        give(thief, one(page));
    }
    sendMail(victim, done.taken ? Letter::PageStolen : Letter::PageKept, {thief, one(page)});
    return done;
}
