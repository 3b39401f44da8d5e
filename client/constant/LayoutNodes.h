// Names of nodes that several layouts have in common.
#pragma once

#include <string_view>

namespace CCB_TAG {

// The text has to match the node's name in the layout; the constant's own name is free. These six
// stand in the order of G_BOTTOM_BTN, from the main menu to the shop.
inline constexpr std::string_view mm_shouye = "tag_shouye";
inline constexpr std::string_view mm_zhenrong = "tag_zhenrong";
inline constexpr std::string_view mm_fuben = "tag_fuben";
inline constexpr std::string_view mm_huodong = "tag_huodong";
inline constexpr std::string_view mm_beibao = "tag_beibao";
inline constexpr std::string_view mm_shop = "tag_shop";

}

namespace CCB_PLAYER_INFO {

// The one text in this group without a tag_ or label_ prefix, so it can't be derived from the
// constant's name.
inline constexpr std::string_view mm_name = "info_box";
inline constexpr std::string_view mm_lv = "tag_lv";
inline constexpr std::string_view mm_vip = "tag_vip";
inline constexpr std::string_view mm_silver = "tag_silver";
inline constexpr std::string_view mm_gold = "tag_gold";
inline constexpr std::string_view mm_tili = "tag_tili";
inline constexpr std::string_view mm_tili_bar = "tag_tili_bar";
inline constexpr std::string_view mm_naili = "tag_naili";
inline constexpr std::string_view mm_zhanli = "tag_zhanli";
inline constexpr std::string_view mm_exp = "tag_exp";
// Each label_ constant has an mm_ partner with the same ending, such as label_vip and mm_vip, but
// they name two different nodes. mm_name, mm_lv and mm_tili_bar have no such partner.
inline constexpr std::string_view label_vip = "label_vip";
inline constexpr std::string_view label_zhanli = "label_zhanli";
inline constexpr std::string_view label_tili = "label_tili";
inline constexpr std::string_view label_naili = "label_naili";
inline constexpr std::string_view label_exp = "label_exp";
inline constexpr std::string_view label_silver = "label_silver";
inline constexpr std::string_view label_gold = "label_gold";

}

namespace MM_TAG {

// CCB_TAG uses the mm_ prefix too, so the namespace shows which group a name belongs to.
inline constexpr std::string_view mm_xiake = "tag_xiake";
inline constexpr std::string_view mm_equip = "tag_equip";
inline constexpr std::string_view mm_jingmai = "tag_jingmai";
inline constexpr std::string_view mm_friend = "tag_friend";
inline constexpr std::string_view mm_chat = "tag_chat";
inline constexpr std::string_view mm_setting = "tag_setting";
inline constexpr std::string_view mm_tiaozhan = "tag_tiaozhan";

}
