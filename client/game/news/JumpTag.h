// An announcement may lead somewhere: "<@23-11@>" in its text is a button to page 11 of screen 23.
#pragma once

#include "constant/GameState.h"

#include <optional>
#include <string>

class Game;

struct JumpTag {
    GAME_STATE state{};
    int page = 0;
    bool operator==(const JumpTag&) const = default;
};

struct TaggedText {
    std::string text;  // Without the tag.
    std::optional<JumpTag> tag;
};
TaggedText readJumpTag(std::string_view);

void JumpTo(Game&, JumpTag);  // Or tells why not yet.
