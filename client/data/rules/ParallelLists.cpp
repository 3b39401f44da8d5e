// Lists whose entries belong together by their place must be equally long.
#include "data/Check.h"

using namespace Tables;

// The first name of a group is the measure for the others, which aren't compared with one another.
// A sheet without a list in that first column skips the whole group.
static const std::vector<std::vector<std::string_view>> together = {
    {"arr_funcs", "arr_funcDelay"},
    {"arr_type", "arr_item", "arr_num"},
    {"arr_type", "arr_id", "arr_num"},
    {"arr_type1", "arr_item1", "arr_num1"},
    {"arr_type2", "arr_item2", "arr_num2"},
    {"arr_reward1", "arr_num1"},
    {"arr_reward2", "arr_num2"},
    {"arr_reward3", "arr_num3"},
    {"rewardTypes", "rewardIds", "rewardNums", "fix", "ratio"},
    {"type", "itemid", "num", "fix", "ratio"},
    {"dropTypes", "dropIds", "dropNums", "dropRatio"},
    {"itemType", "itemId", "itemCnt", "itemProb"},
    {"droptype", "dropid"},
    {"arr_nature", "arr_value", "arr_num"},
    {"arr_nature1", "arr_value1"},
    {"nature1", "num1"},
    {"nature2", "num2"},
    {"nature3", "num3"},
    {"coin1", "num1"},
};

// A bare value counts as a list of one, so 7 has the length 1 and [3, 4, 5] has 3.
static size_t lengthOf(const Json& value)
{
    return value.kind() == Json::Kind::List ? value.size() : 1;
}

static const Rule parallelLists([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    // Names such as type or num also serve for single values elsewhere, so the declared kind of
    // the column decides and not its name alone.
    const auto isList = [&](std::string_view name) {
        const Column* column = sheet.column(name);
        return column && column->kind.basic == Kind::List;
    };
    for (const auto& names : together)
        for (const std::string_view name : names) {
            const std::string_view first = names[0];
            if (name == first || !isList(first) || !isList(name))
                continue;
            // Rows in which either cell is unset are left out. With arr_type [1, 1, 2] and arr_num
            // [10, 20] the complaint falls on arr_num: it has 2 entries, arr_type has 3.
            for (const Row& row : sheet.rows)
                if (row[first] && row[name] && lengthOf(row[name]) != lengthOf(row[first]))
                    complain(row, name,
                        "has " + std::to_string(lengthOf(row[name])) + " entries, " + std::string(first)
                            + " has " + std::to_string(lengthOf(row[first])));
        }
});
