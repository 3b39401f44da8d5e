// For actions that may bring anything: auto touches() const { return thingLists(); }
#pragma once

#include "network/messages/packet.h"

inline auto thingLists()
{
    return std::tuple(getBag(), gift::list(), getHeroList(), getHeroDebrisList(), getEquipList(),
        getEquipDebrisList(), getKongFuList(), getPetList(), getPetDebrisList(), spirit::list());
}
