// Keys of the sound switches in the settings, and the music of the title.
#pragma once

#include <string_view>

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
