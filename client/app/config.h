// What the start fixes for the whole run: where resources are looked for, and which servers a developer has
// chosen.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Keys of the sound switches in the settings.
namespace GAME_SETTING {
inline constexpr std::string_view HAS_SAVE = "saved";
inline constexpr std::string_view ENABLE_MUSIC = "enable_music";
inline constexpr std::string_view ENABLE_SFX = "enable_sfx";
inline constexpr std::string_view ENABLE_DUB = "enable_dub";
}

namespace GAME_SOUND {
inline constexpr std::string_view title_day = "sound/title_day.mp3";
inline constexpr std::string_view title_night = "sound/title_night.mp3";
}

// The folders of updated resources, then those of the built-in ones. A language index from 1 to 8 puts the
// resources of an edition before the common ones.
std::vector<std::string> searchPaths(std::string_view platform, int64_t languageIndex);
void useSearchPaths();

// 100 plays on the live servers. Others are told by the first line of is_debug_mode.debug in the writable
// folder.
int debugValue();
void chooseServers(int debugValue);
