/*
 * Finds colours and picture paths for things by kind and id, and writes attribute values as text.
 * Colours go by the star of the thing, which for heroes is looked up with their class. Paths are
 * put together from a folder, a size and the name in the table's row; whether such a picture
 * exists isn't checked here. Nothing is kept between calls but constant tables.
 */
#include "utility/Things.h"

#include "constant/Looks.h"
#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_item_nature.h"
#include "data/data_pet_pet.h"

#include <cmath>
#include <unordered_map>

namespace ResMgr {

namespace {

const data_item_item& item(int64_t id)
{
    return table<data_item_item>().get(id);
}

const data_pet_pet& pet(int64_t id)
{
    return table<data_pet_pet>().get(id);
}

std::string file(std::string_view folder, std::string_view size, std::string_view name)
{
    return std::string(folder) + "/" + std::string(size) + "/" + std::string(name) + ".png";
}

}

// A star outside 1 to 5 takes the colour of 1, so 0 and 7 can't reach beyond the tables.
Color getNameColor(int star, Ground ground)
{
    const int known = star < 1 || star > 5 ? 1 : star;
    return ground == Ground::Paper ? NAME_COLOR[known] : NAME_COLOR_ON_DARK[known];
}

Color getItemNameColorByType(ITEM_TYPE type, int64_t id, Ground ground)
{
    return getNameColor(getItemStar(type, id), ground);
}

Color getItemNameColor(int64_t id, Ground ground)
{
    return getNameColor(item(id).quality, ground);
}

Color getHeroNameColor(int64_t card, int cls, Ground ground)
{
    return getNameColor(getItemStar(ITEM_TYPE::xiake, card, cls), ground);
}

std::string_view getItemNameColorHex(int64_t id)
{
    return NAME_COLOR_HEX[getItemStar(ITEM_TYPE::daoju, id)];
}

std::string_view getHeroNameColorHex(int64_t card, int cls)
{
    return NAME_COLOR_HEX[getItemStar(ITEM_TYPE::xiake, card, cls)];
}

// The caller's type decides only between hero, pet and the rest; cls matters for heroes alone.
std::string getIconImage(ITEM_TYPE type, int64_t id, int cls)
{
    switch (getResType(type)) {
    case HERO:
        return file("hero", "icon", atClass(getCardData(id).arr_icon, cls));
    case PET:
        return file("pet", "icon", pet(id).icon);
    default:
        // The row knows better than the caller: a true body looks like its hero, books lie with equipment.
        const ITEM_TYPE own = ITEM_TYPE(item(id).type);
        const std::string_view folder = own == ITEM_TYPE::zhenshen ? "hero"
            : getResType(own) == EQUIP                             ? "equip"
                                                                   : "items";
        return file(folder, "icon", item(id).icon.value_or(""));
    }
}

std::string getLargeImage(ITEM_TYPE type, int64_t id, int cls)
{
    switch (getResType(type)) {
    case HERO:
        return file("hero", "large", atClass(getCardData(id).arr_body, cls));
    case PET:
        return file("pet", "large", pet(id).body);
    default:
        // Without a bicon the name of the icon is used, but still in the folder of large equipment
        // pictures.
        return file("equip", "large", item(id).bicon.empty() ? item(id).icon.value_or("") : item(id).bicon);
    }
}

std::string getMidImage(int64_t card, int cls)
{
    // The 0 is part of the file name: a picture called "a" becomes ccs/cardHeros/a0.png.
    return "ccs/cardHeros/" + atClass(getCardData(card).arr_image, cls) + "0.png";
}

std::string getJobImage(int job)
{
    // Held to 1 to 3, so job 0 gets the first badge and job 5 the third.
    return "icon_frame_" + std::to_string(std::clamp(job, 1, 3)) + ".png";
}

std::string getMoneyImage(int64_t item)
{
    static const std::unordered_map<int64_t, std::string_view> s_small{
        {1, "icon_gold.png"}, {2, "icon_lv_silver.png"}, {10, "icon_hunyu.png"}, {16, "icon_chonghun.png"}};
    const auto small = s_small.find(item);
    // An id without a small picture here falls back to its ordinary icon.
    return small == s_small.end() ? getIconImage(ITEM_TYPE::daoju, item) : std::string(small->second);
}

std::string getNatureName(int64_t nature)
{
    return table<data_item_nature>().get(nature).nature;
}

// Cuts before it prints, since printf alone would round 1290 up to 13%. With one decimal 1250
// becomes 12.5, then 125 tenths, and is written as 12.5%. The nudge takes the sign of the value,
// so negative ones are cut towards zero as well.
std::string percent(double hundredths, int decimals)
{
    const double places = std::pow(10, decimals);
    // A touch more, or 0.29 * 100 would be 28.
    const double shown = std::trunc(hundredths / 100 * places + std::copysign(1e-6, hundredths)) / places;
    char text[64];
    std::snprintf(text, sizeof text, "%.*f%%", decimals, shown);
    return text;
}

// Type 1 is a plain number, rounded to a whole one whatever the decimals say: 12.5 gives 13. The
// other types are percentages in hundredths, so 1250 gives 12%.
std::string getNatureValue(int64_t nature, double value, int decimals)
{
    if (table<data_item_nature>().get(nature).type != 1)
        return percent(value, decimals);
    return std::to_string(std::llround(value));
}

std::string getBagTypeDes(BAG_TYPE bag)
{
    static const std::unordered_map<BAG_TYPE, std::string_view> s_names{{BAG_TYPE::zhuangbei, "@Equit"},
        {BAG_TYPE::shizhuang, "@shizhuang"}, {BAG_TYPE::zhuangbei_suipian, "@zbsuipian"},
        {BAG_TYPE::wuxue, "@wuxue"}, {BAG_TYPE::canhun, "@canhun"}, {BAG_TYPE::zhenqi, "@zhenqi"},
        {BAG_TYPE::daoju, "@daoju"}, {BAG_TYPE::xiake, "@Hero"}, {BAG_TYPE::neigong_suipian, "@ngsuipian"},
        {BAG_TYPE::waigong_suipian, "@wgsuipian"}, {BAG_TYPE::chongwu, "@pet"},
        {BAG_TYPE::chongwu_suipian, "@petSpirit"}, {BAG_TYPE::lipin, "@Gift"}};
    const auto name = s_names.find(bag);
    // A bag that isn't in the list gets the words of "@wuclxbb".
    return common::getLanguageString(name == s_names.end() ? "@wuclxbb" : name->second);
}

}
