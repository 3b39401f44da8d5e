// Where this platform keeps what a program saves.
#pragma once

#include "engine/Files.h"

namespace Files {

Path usualWritableFolder();  // "saved" beside the player's work stands in for one that can't be written.

// The one that can't, with all that the player had there. Empty otherwise, and once somebody has asked: it is
// told once.
Path takeUnwritable();

std::string shownPlace(const Path& folder);  // As players write it: "~/.local/share/shoudenglu".

}
