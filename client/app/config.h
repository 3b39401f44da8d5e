// What the start fixes for the whole run: where resources are looked for, and which servers a developer has
// chosen.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// The folders of updated resources, then those of the built-in ones. A language index from 1 to 8 puts the
// resources of an edition before the common ones.
std::vector<std::string> searchPaths(std::string_view platform, int64_t languageIndex);
void useSearchPaths();

// 100 plays on the live servers. Others are told by the first line of is_debug_mode.debug in the writable
// folder.
int debugValue();
void chooseServers(int debugValue);
