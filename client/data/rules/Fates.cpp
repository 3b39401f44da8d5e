// A fate asks for heroes, or for one of the pieces or books that it names.
#include "data/Check.h"

using namespace Tables;

static const Rule fates(
    "data_jiban_jiban", [](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
        for (const Row& fate : sheet.rows) {
            const std::string table = fate["type"].integer() == 1 ? "data_card_card" : "data_item_item";
            for (const int64_t id : idsOf(fate["cond1"]))
                if (content.sheet(table) && !content.find(table, id))
                    complain(fate, "cond1", std::to_string(id) + " has no row in " + table);
        }
    });
