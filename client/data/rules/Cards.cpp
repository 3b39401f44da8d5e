// What the screens of heroes have room for, and the lists that hold an entry for each of the classes 0 to 9.
#include "data/Check.h"

using namespace Tables;

static const Rule cards(
    "data_card_card", [](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
        for (const Row& card : sheet.rows) {
            // An enemy's row only names the table that holds its record.
            if (const std::string part(card["table"].text()); !part.empty()) {
                if (!content.find("data_card_" + part, card["id"].integer()))
                    complain(card, "table", "data_card_" + part + " has no row " + card["id"].plain());
                continue;
            }
            if (card["fate1"].size() > 6)
                complain(card, "fate1", "a hero has at most 6 fates");
            if (card["talent"].size() > 3)
                complain(card, "talent", "a hero has at most 3 talents");
            for (const char* list :
                {"arr_zizhi", "star", "arr_icon", "arr_body", "arr_image", "skill", "angerSkill"})
                if (card[list].size() != 10)
                    complain(card, list, "needs an entry for each of the classes 0 to 9");
        }
    });
