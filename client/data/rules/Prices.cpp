// Whoever paid a negative price would be given money.
#include "data/Check.h"

using namespace Tables;

// Goes down into nested lists, so [[1, 5], [2, -3]] is found by its last number.
static bool isNegative(const Json& value)
{
    return value.number() < 0 || std::ranges::any_of(value, isNegative);
}

static const Rule prices([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    // The word may stand anywhere in the name of the column, but must be written in small letters
    // as here.
    for (const Column& column : sheet.columns)
        for (const std::string_view word : {"price", "cost", "sale", "silver", "gold", "coin", "money"})
            if (column.name.find(word) != column.name.npos)
                for (const Row& row : sheet.rows)
                    if (isNegative(row[column.name]))
                        complain(row, column.name, row[column.name].write() + " is no price");
});
