// Figures, music, sounds and grounds that rows name must have been made. Their columns bear the same names in
// all tables.
#include "data/Check.h"

using namespace Tables;

// The star in a pattern is where the name from the cell goes. A column may stand here though few
// tables have it, since an empty text is passed over.
static const std::pair<std::string_view, std::string_view> files[]{
    {"effectName", "figures/*.json"},
    {"particle", "figures/*.json"},
    {"beEffect", "figures/*.json"},
    {"beEffect2", "figures/*.json"},
    {"special", "figures/*.json"},
    {"anim", "figures/*.json"},
    {"cloud_live_anim", "figures/*.json"},
    {"cloud_die_anim", "figures/*.json"},
    {"bgm", "sound/*.mp3"},
    {"s_bgm", "sound/*.mp3"},
    {"sfx", "sound/skill/*.mp3"},
    {"sfx2", "sound/skill/*.mp3"},
    {"displaySound", "sound/person/*.mp3"},
    {"battleSound", "sound/person/*.mp3"},
};

static std::string with(std::string_view name, std::string_view pattern)
{
    const size_t star = pattern.find('*');
    if (name.ends_with(".mp3"))  // Some write it, some don't.
        name.remove_suffix(4);
    return std::string(pattern.substr(0, star)) + std::string(name) + std::string(pattern.substr(star + 1));
}

static const Rule made([](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
    for (const Row& row : sheet.rows) {
        for (const auto& [column, pattern] : files)
            if (const std::string_view name = row[column].text(); !name.empty())
                if (const std::string file = with(name, pattern); !content.hasFile(file))
                    complain(row, column, "there is no " + file);
        // A ground is two pictures, so one name is checked twice: "x" needs battle_bg/x_far.jpg
        // and battle_bg/x_near.jpg.
        const std::string_view ground = row["ccb_bg"].text();
        for (const char* piece : {"_far.jpg", "_near.jpg"})
            if (const std::string picture = "battle_bg/" + std::string(ground) + piece;
                !ground.empty() && !content.hasPicture(picture))
                complain(row, "ccb_bg", "no picture " + picture);
    }
});
