#include "network/messages/fmt.h"

#include "data/data_langinfo.h"

#include <stdexcept>

namespace {

void check(int place, int first, int last, std::string_view text)
{
    if (place < first || place > last)
        throw std::out_of_range(*settings<data_langinfo>().find(text));
}

std::optional<Json> named(std::optional<int> pos)
{
    return pos ? std::optional<Json>(std::to_string(*pos)) : std::nullopt;
}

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
