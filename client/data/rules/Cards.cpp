// What the screens of heroes have room for, and the lists that hold an entry for each of the classes 0 to 9.
#include "data/Check.h"

#include <set>

using namespace Tables;

namespace {

// What a talent does, whatever it is called and however much that is.
std::string effectOf(const Content& content, int64_t tree)
{
    const Row* first = content.find("data_shentong_shentong", tree);
    const Row* talent
        = first ? content.find("data_talent_talent", (*first)["arr_talent"][0].integer()) : nullptr;
    std::string effect;
    for (const char* column : {"attId", "node", "attCond", "attTarget"})
        effect += talent ? (*talent)[column].write() : "";
    return effect;
}

bool saySame(const Content& content, const std::vector<int64_t>& trees)
{
    std::set<std::string> effects;
    return std::ranges::any_of(trees, [&](int64_t tree) {
        const std::string effect = effectOf(content, tree);
        return !effect.empty() && !effects.insert(effect).second;
    });
}

}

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
            if (saySame(content, idsOf(card["talent"])))
                complain(card, "talent", "two of his talents do the same");
            for (const char* list :
                {"arr_zizhi", "star", "arr_icon", "arr_body", "arr_image", "skill", "angerSkill"})
                if (card[list].size() != 10)
                    complain(card, list, "needs an entry for each of the classes 0 to 9");
        }
    });
