// The interface's sounds.
#pragma once

#include <string_view>

namespace SFX_NAME {

// In this list each text equals its constant's name and has neither folder nor file ending.
// Renaming a constant is harmless; changing its text asks for another sound.
inline constexpr std::string_view u_guanbi = "u_guanbi";  // Close
inline constexpr std::string_view u_yeqian = "u_yeqian";  // A tab
inline constexpr std::string_view u_queding = "u_queding";  // Confirm
inline constexpr std::string_view u_shengli = "u_shengli";  // Victory
inline constexpr std::string_view u_shibai = "u_shibai";  // Defeat
inline constexpr std::string_view u_shengji = "u_shengji";  // A new level
inline constexpr std::string_view u_qianghua = "u_qianghua";
inline constexpr std::string_view u_jinglianfeixing = "u_jinglianfeixing";
inline constexpr std::string_view u_xiakeqianghua = "u_xiakeqianghua";
inline constexpr std::string_view u_xiakejingjie = "u_xiakejingjie";
// Not the same sound as u_duobaohecheng1 further down: the final 1 is part of the name.
inline constexpr std::string_view u_duobaohecheng = "u_duobaohecheng";
inline constexpr std::string_view u_lianhualu = "u_lianhualu";
inline constexpr std::string_view u_zhaomu = "u_zhaomu";
inline constexpr std::string_view u_zhaomushi = "u_zhaomushi";
inline constexpr std::string_view u_jianghulu = "u_jianghulu";
// The text of u_qianghua with an ending added, and a sound of its own.
inline constexpr std::string_view u_qianghuachenggong = "u_qianghuachenggong";
inline constexpr std::string_view u_fanpai = "u_fanpai";
inline constexpr std::string_view u_caiquan_fanpai = "u_caiquan_fanpai";
// This and the next are separate from the general u_shengli and u_shibai above, so a change to
// those leaves these two as they are.
inline constexpr std::string_view u_caiquanshengli = "u_caiquanshengli";
inline constexpr std::string_view u_caiquanshibai = "u_caiquanshibai";
inline constexpr std::string_view u_duobaohecheng1 = "u_duobaohecheng1";
inline constexpr std::string_view u_shilianchouchuxian = "u_shilianchouchuxian";
inline constexpr std::string_view u_shilianchoufanzhuan = "u_shilianchoufanzhuan";

}
