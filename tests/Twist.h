// Replies that can be read and make no sense, as a server of another version or a broken one sends them.
#pragma once

#include "network/Message.h"
#include "server/Dice.h"

#include <array>
#include <string>

namespace Twist {

// One value somewhere in it is missing, of another kind, or as large, small or empty as can be.
inline void one(Json& json, Dice& dice)
{
    if (json.size() > 0 && dice.happens(0.8)) {
        const int place = dice.below(int(json.size()));
        if (json.kind() == Json::Kind::List)
            return one(json.edit(size_t(place)), dice);
        auto member = json.members().begin();
        for (int i = 0; i < place; i++)
            ++member;
        const std::string name((*member).name);
        if (dice.happens(0.1))
            return json.remove(name);
        return one(json.edit(name), dice);
    }
    const std::array odd{Json(0), Json(-1), Json(1), Json(Message::most<int>), Json(-Message::most<int>),
        Json(int64_t(9e15)), Json(""), Json("不"), Json(std::string(400, 'W')), Json(0.5), Json(true),
        Json::list(), Json::object()};
    const bool number = json.kind() == Json::Kind::Integer;
    if (number && dice.happens(0.8))
        json = odd[size_t(dice.below(6))];
    else if (json.kind() == Json::Kind::List && dice.happens(0.8))
        json = Json::list();
    else
        json = odd[size_t(dice.below(int(odd.size())))];
}

// Calls for everything in it, from the outside to the inside, as long as the call says so.
template <class Change> void each(Json& json, const Change& change)
{
    if (!change(json))
        return;
    if (json.kind() == Json::Kind::List)
        for (size_t i = 0; i < json.size(); i++)
            each(json.edit(i), change);
    if (json.kind() == Json::Kind::Object)
        for (const Json whole = json; auto [name, value] : whole.members())
            each(json.edit(name), change);
}

template <class Wanted> void numbers(Json& json, int64_t becomes, const Wanted& wanted)
{
    each(json, [&](Json& value) {
        if (value.kind() == Json::Kind::Integer && wanted(value.integer()))
            value = Json(becomes);
        return true;
    });
}

inline void texts(Json& json, std::string_view more)
{
    each(json, [&](Json& value) {
        if (value.kind() == Json::Kind::Text)
            value = Json(value.plain() + std::string(more));
        return true;
    });
}

// Some values of a fight's record; false when there is none.
inline bool fight(Json& json, Dice& dice)
{
    bool found = false;
    each(json, [&](Json& value) {
        const bool isRecord
            = value.kind() == Json::Kind::Object && value.has("d") && value.has("f1") && value.has("f2");
        for (int faults = isRecord ? 1 + dice.below(6) : 0; faults > 0; faults--)
            one(value, dice);
        found = found || isRecord;
        return !isRecord;
    });
    return found;
}

// Its outermost lists; short ones may have places with meanings.
inline void rows(Json& json, size_t count)
{
    each(json, [&](Json& list) {
        if (list.kind() != Json::Kind::List || list.empty() || list[0].kind() != Json::Kind::Object)
            return true;
        for (const Json some = list; list.size() < count;)
            list.add(some[list.size() % some.size()]);
        return false;
    });
}

}
