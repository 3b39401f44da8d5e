// Lines whose slots "%s" the server fills say how many there are; a letter has room for eight.
#include "data/Check.h"

using namespace Tables;

// Goes on two characters behind each find, so "%s beat %s" gives 2. Other marks, such as "%d",
// aren't counted.
static int64_t slotsOf(std::string_view text)
{
    int64_t count = 0;
    for (size_t at = text.find("%s"); at != std::string_view::npos; at = text.find("%s", at + 2))
        count++;
    return count;
}

// Rows without the count column pass. A text "%s and %s" with param_num 1 is reported as having 2
// slots where param_num says 1.
static void checkCount(
    const Sheet& sheet, const char* text, const char* count, const Rule::Complain& complain)
{
    for (const Row& row : sheet.rows)
        if (row.has(count) && slotsOf(row[text].text()) != row[count].integer())
            complain(row, text,
                "has " + std::to_string(slotsOf(row[text].text())) + " slots, " + count + " says "
                    + row[count].plain());
}

static const Rule guildLog("data_union_dongtai_union_dongtai",
    [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        checkCount(sheet, "content", "param_num", complain);
    });

static const Rule marquee(
    "data_guangbo_guangbo", [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        // The columns are found by their exact names, and this table writes Content with a
        // capital, unlike the one above.
        checkCount(sheet, "Content", "num", complain);
    });

// Beside a line with marks stand its words alone.
static const Rule plainWords([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    // This rule has no table name and so meets all sheets; those that lack either column have
    // nothing to compare.
    if (!sheet.column("nothing") || !sheet.column("content"))
        return;
    for (const Row& row : sheet.rows)
        if (slotsOf(row["content"].text()) != slotsOf(row["nothing"].text()))
            complain(row, "content", "hasn't the slots of its plain words in nothing");
});

// Letters have no column to compare with, so just the upper bound is checked: eight slots pass,
// nine don't.
static const Rule letters(
    "data_mail_mail", [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        for (const Row& letter : sheet.rows)
            if (slotsOf(letter["content"].text()) > 8)
                complain(letter, "content", "only eight slots are filled");
    });
