/*
 * Answers questions about the lists of a formation and builds the embattle requests that change
 * it. Lookups go through at(), which takes positions counted from 1, and worn() then searches that
 * position by subpos. The makers for equipment and spirits check their places first and throw
 * before a request exists.
 */
#include "network/messages/fmt.h"

#include "data/data_langinfo.h"

#include <stdexcept>

namespace {

// Both bounds are allowed: with 1 to 6, 7 throws. The message is looked up only then.
void check(int place, int first, int last, std::string_view text)
{
    if (place < first || place > last)
        throw std::out_of_range(*settings<data_langinfo>().find(text));
}

std::optional<Json> named(std::optional<int> pos)
{
    return pos ? std::optional<Json>(std::to_string(*pos)) : std::nullopt;
}

// With six entries, 6 gives index 5, while 0 and 7 give null. The pointer leads into the list and
// lasts only until that changes.
template <class T> const T* at(const std::vector<T>& list, int pos)
{
    return pos < 1 || size_t(pos) > list.size() ? nullptr : &list[size_t(pos) - 1];
}

template <class T> const T* worn(const std::vector<std::vector<T>>& lists, int pos, int subpos)
{
    const std::vector<T>* things = at(lists, pos);
    if (!things)
        return nullptr;
    const auto found = std::ranges::find(*things, subpos, &T::subpos);
    return found == things->end() ? nullptr : &*found;
}

}

const LineupHeroEntry* Formation::hero(int pos) const
{
    return at(heroes, pos);
}

const WornItem* Formation::item(int pos, int subpos) const
{
    return worn(items, pos, subpos);
}

const WornSpirit* Formation::spirit(int pos, int subpos) const
{
    return worn(spirits, pos, subpos);
}

const WornPet* Formation::pet(int pos) const
{
    const auto* here = pets ? at(*pets, pos) : nullptr;
    // Each position has a list of pets, of which the first counts. An empty list gives null.
    return here ? at(*here, 1) : nullptr;
}

int Formation::quenchClass(int pos, int subpos) const
{
    if (const auto* records = at(quenched, pos))
        for (const Quenched& record : *records)
            if (record.pos == subpos)
                return record.cls;
    return 0;
}

std::vector<int> Formation::wornKinds(int pos) const
{
    std::vector<int> kinds;
    if (const auto* things = at(items, pos))
        for (const WornItem& thing : *things)
            kinds.push_back(thing.resId);
    return kinds;
}

// A worn item decides by its own cid; fillable is asked only when the place is empty.
bool Formation::hasBetter(int pos, int subpos) const
{
    if (const WornItem* worn = item(pos, subpos))
        return worn->cid == 1;
    const auto* places = at(fillable, pos);
    return places && std::ranges::count(*places, subpos);
}

bool Formation::mayGrow() const
{
    constexpr int s_hero = 0;
    // Asks about the position after the last hero: with four heroes, 5.
    return hasBetter(int(heroes.size()) + 1, s_hero);
}

int Formation::countBetter(int pos) const
{
    constexpr int s_places = 6;  // Of equipment and books.
    int better = 0;
    for (int subpos = 1; subpos <= s_places; subpos++)
        better += hasBetter(pos, subpos);
    return better;
}

namespace formation {

embattle set(ObjectId hero, std::optional<int> pos)
{
    return {.pos = named(pos), .id = hero};
}

embattle putOnEquip(int pos, int subpos, std::optional<ObjectId> thing)
{
    check(pos, 1, 6, "zhuangbeipos1");
    check(subpos, 1, 6, "zhuangbeipos3");
    // The places go as numbers here, but as text in putOnSpirit. Without a thing, no id is given.
    return {pos, subpos, thing ? std::optional<Json>(*thing) : std::nullopt};
}

embattle putOnSpirit(int pos, int subpos, ObjectId spirit)
{
    check(pos, 1, 6, "zhuangbeipos1");
    check(subpos, 7, 14, "zhuangbeipos2");
    return {std::to_string(pos), std::to_string(subpos), std::to_string(spirit)};
}

embattle putOnPet(ObjectId pet, std::optional<int> pos)
{
    return {named(pos), 15, pet};
}

}
