// Readers walk most tables from row 1 to the first missing one, so a gap hides the rows behind it.
#include "data/Check.h"

using namespace Tables;

// Looked up by id alone, and numbered with a meaning.
static const std::set<std::string, std::less<>> mayHaveGaps = {"data_biwu_jiangli_biwu_jiangli",
    "data_card_card", "data_card_move_card_move", "data_daojuku_daojuku", "data_drama_drama",
    "data_effect_effect", "data_error_error", "data_guangbo_guangbo", "data_item_item", "data_jiban_jiban",
    "data_kaifurenwu_kaifurenwu", "data_missiondefine_missiondefine", "data_npc_npc", "data_shake_shake",
    "data_shentong_shentong", "data_shop_jingjichang_shop_jingjichang"};

static const Rule keys([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    if (!sheet.find(1) || mayHaveGaps.contains(sheet.name))
        return;
    for (size_t i = 0; i < sheet.rows.size(); i++)
        if (sheet.rows[i]["id"].integer() != int64_t(i) + 1)
            return complain(sheet.rows[i], "id", "row " + std::to_string(i + 1) + " is missing before it");
});
