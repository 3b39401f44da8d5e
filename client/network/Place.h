// A number that chooses a place: of a list, a row of buttons, a table that both ends know by heart. One
// beyond them makes the reply unreadable, as a missing field does.
//
//     Message::Place<1, 5> collector = 1;
#pragma once

#include "network/Message.h"

namespace Message {

template <int first, int last> struct Place {
    int number = first;
    constexpr Place(int place = first)
        : number(place)
    {
    }
    constexpr operator int() const { return number; }
};

template <int first, int last> Json write(Place<first, last>& place)
{
    return Json(place.number);
}

template <int first, int last>
bool read(const Json& json, Place<first, last>& place, Reading reading, Fault& fault)
{
    return read(json, place.number, reading, fault)
        && ((place >= first && place <= last) || fault.is("is beyond the last place"));
}

}
