// A team that is put together for some fights. In messages it is one text, `fmt`: "[[11,1],[12,2],]".
#pragma once

#include "network/messages/Ids.h"

struct TeamSlot {
    ObjectId hero = 0;
    int pos = 0;  // On the board, 1 to 6.
    bool operator==(const TeamSlot&) const = default;
};

std::string written(const std::vector<TeamSlot>&);
std::optional<std::vector<TeamSlot>> readTeam(std::string_view fmt);  // Nothing when it is no team at all.
