// Colours, fonts and drawing orders that screens share. All stay, whether a screen uses them today or not.
#pragma once

#include "constant/CountedFromOne.h"
#include "engine/Geometry.h"

#include <string_view>

namespace FONT_COLOR {

inline constexpr Color WHITE{255, 255, 255};
inline constexpr Color BLACK{0, 0, 0};
inline constexpr Color GREEN{0, 228, 48};
inline constexpr Color BLUE{0, 168, 255};
inline constexpr Color PURPLE{192, 0, 255};
inline constexpr Color ORANGE{255, 165, 0};
inline constexpr Color YELLOW{255, 252, 0};
inline constexpr Color RED{221, 0, 0};
inline constexpr Color LIGHT_ORANGE{237, 188, 119};
inline constexpr Color GRAY{100, 100, 100};
inline constexpr Color LIGHT_GREEN{0, 255, 186};
inline constexpr Color RED_GRAY{192, 172, 164};
inline constexpr Color DARK_RED{126, 0, 0};
inline constexpr Color BLOOD_RED{130, 13, 0};
inline constexpr Color TITLE_COLOR{150, 255, 0};
inline constexpr Color TITLE_OUTLINECOLOR{4, 75, 0};
inline constexpr Color PLAYER_NAME{160, 229, 228};
inline constexpr Color COIN_SILVER{255, 255, 255};
inline constexpr Color COIN_GOLD{255, 210, 0};
inline constexpr Color COMMON_FONT_COLOR{110, 0, 0};
inline constexpr Color NOTE_TITLE{255, 228, 0};
inline constexpr Color NOTE_TITLE_OUTLINE{85, 1, 0};
inline constexpr Color NOTE_TEXT{110, 0, 0};
inline constexpr Color LEVEL_NAME{255, 246, 0};

}

// The colour of a star or quality, for thin glows. Words would glare in it: names have their own tones.
inline constexpr CountedFromOne QUALITY_COLOR{
    Color{141, 141, 141}, FONT_COLOR::GREEN, Color{0, 146, 238}, FONT_COLOR::PURPLE, Color{224, 169, 0}};

// Names of heroes and things are drawn in the colour of their star or quality: on paper, on dark grounds.
inline constexpr CountedFromOne NAME_COLOR{Color::hex(0x5c5c5c), Color::hex(0x146a2b), Color::hex(0x0d5c99),
    Color::hex(0x7b1fa2), Color::hex(0x835600)};
inline constexpr CountedFromOne NAME_COLOR_ON_DARK{Color::hex(0xe9e6de), Color::hex(0xd9efc9),
    Color::hex(0xd3e9f4), Color::hex(0xecd8f2), Color::hex(0xfff0bd)};

// The same in marked-up text.
inline constexpr CountedFromOne<std::string_view, 5> NAME_COLOR_HEX{
    "#5c5c5c", "#146a2b", "#0d5c99", "#7b1fa2", "#835600"};

namespace FONTS_NAME {

inline constexpr std::string_view font_haibao = "fonts/FZCuYuan-M03S.ttf";
inline constexpr std::string_view font_fzcy = "fonts/FZCuYuan-M03S.ttf";
inline constexpr std::string_view font_time = "fonts/font_time.fnt";
inline constexpr std::string_view font_vip = "fonts/font_vip.fnt";
inline constexpr std::string_view font_zhanli = "fonts/font_zhanli.fnt";
inline constexpr std::string_view font_property = "fonts/font_property.fnt";
inline constexpr std::string_view font_btns = "fonts/font_buttons.fnt";
inline constexpr std::string_view font_zhaojiang = "fonts/font_zhaojiang.fnt";
inline constexpr std::string_view font_battle_round = "fonts/font_battle_round.fnt";
inline constexpr std::string_view font_title = "fonts/font_title.fnt";

}

// Children of a scene; the higher one is drawn on top.
namespace BOX_ZORDER {

inline constexpr int BASE = 100, MIN = 200, MED = 500, MAX = 1000;

}

inline constexpr int BEF_MASK_ZORDER = 11000;
inline constexpr int TUTO_MASK_ZORDER = 12000;
inline constexpr int DRAMA_ZORDER = 13000;
inline constexpr int TUTO_ZORDER = 999999;
inline constexpr int GAMENOTE_ZORDER = TUTO_ZORDER + 1;
inline constexpr int MASK_LAYER_ZORDER = 10000000;
