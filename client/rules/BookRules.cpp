/*
 * Works out a book's attributes, the experience and silver that go into it, and the progress of
 * its refining. Strengthening reads one experience table, with a row for each level and a column
 * for each quality. Refining is kept as a single count of raises, from which level, attributes and
 * costs are derived. The function at the end adds all that a place's books give to its points.
 */
#include "rules/BookRules.h"

#include "data/data_item_item.h"
#include "data/data_kongfu_kongfu.h"
#include "data/data_refine_refine.h"
#include "rules/Rules.h"
#include "rules/Strength.h"

namespace BookRules {

namespace {

constexpr int refineLevels = 10;
struct Training {
    static constexpr auto section = "training";
    int stones = 0, ink = 0, silver = 0;
    // Ties each number to its name in the settings, so a new member needs a line here too.
    void fields(auto& field)
    {
        field("refine_stones", stones);
        field("refine_ink", ink);
        field("refine_silver", silver);
    }
};
constexpr int refineStone = 55, ink = 4011;  // Rows of data_item_item.

const data_kongfu_kongfu& curve(int level)
{
    // Rows count from 1 and levels from 0, so level 0 reads row 1. Widened first, so that adding 1
    // can't overflow.
    return table<data_kongfu_kongfu>().get(int64_t(level) + 1);
}

int qualityOf(int item)
{
    return table<data_item_item>().get(item).quality;
}

const std::vector<int>& refinedAttributes(int item)
{
    // Static, because a reference to it is returned. Callers take an empty list to mean that the
    // book can't be refined.
    static const std::vector<int> s_none;
    const data_refine_refine* row = table<data_refine_refine>().find(item);
    return row && row->Refine && row->arr_nature2 ? *row->arr_nature2 : s_none;
}

}

std::array<int, 4> baseRate(int item, int level)
{
    const data_item_item& book = table<data_item_item>().get(item);
    std::array<int, 4> rates{};
    level = std::clamp(level, 0, 10'000);  // A reply may name any.
    // An attribute that the book lists twice counts twice, and one outside the four base rates is
    // left out.
    for (size_t i = 0; i < rates.size(); i++)
        for (size_t k = 0; k < book.arr_nature.size(); k++)
            if (book.arr_nature[k] == BASE_PROP_MAPPPING[i])
                rates[i] += book.arr_value[k] + level * book.arr_addition[k];
    return rates;
}

Attributes unlocked(int item, int level)
{
    Attributes unlocked;
    if (const data_refine_refine* row = table<data_refine_refine>().find(item))
        for (size_t i = 0; i < row->arr_level.size(); i++)
            if (level >= row->arr_level[i])
                unlocked[row->arr_nature1[i]] += row->arr_value1[i];
    return unlocked;
}

int64_t stepExp(int item, int level)
{
    // Qualities count from 1, the columns from 0.
    return curve(level).exp[qualityOf(item) - 1];
}

int64_t foodExp(int item, Experience trained)
{
    // The book's own worth, all that its past levels took, and what it has gathered towards the
    // next.
    return table<data_item_item>().get(item).exp + curve(trained.level).sumexp[qualityOf(item) - 1]
        + trained.exp;
}

Experience fed(int item, Experience now, int64_t food)
{
    // The cost of a level depends on the book's quality, so the growing asks for it level by
    // level.
    return grow(now, food, limitOf(Limit::Book), [item](int level) { return stepExp(item, level); });
}

int64_t silverFor(int item, int64_t food)
{
    // The lowest quality is fed for nothing. At quality 3, 100 experience costs 100 * 2 * 5 =
    // 1000.
    return food * (qualityOf(item) - 1) * 5;
}

int64_t salePrice(int item, Experience trained)
{
    // Without the book's own worth as food, unlike foodExp: only the silver for experience it was
    // given comes back, on top of its price.
    const int64_t gathered = curve(trained.level).sumexp[qualityOf(item) - 1] + trained.exp;
    return silverFor(item, gathered) + table<data_item_item>().get(item).price;
}

int64_t needed(int item, Experience now)
{
    const int quality = qualityOf(item) - 1;
    return curve(limitOf(Limit::Book)).sumexp[quality] - curve(now.level).sumexp[quality] - now.exp;
}

bool canGrow(int item)
{
    constexpr int inner = 5, outer = 6;
    const auto position = table<data_item_item>().get(item).pos;
    return position == inner || position == outer;
}

bool isFoodFor(int item, int target)
{
    const data_item_item& food = table<data_item_item>().get(item);
    const int position = table<data_item_item>().get(target).pos.value_or(0);
    // Either a kind made as food, 101 for position 5 and 102 for 6, or a book of the target's own
    // position that its row marks with lysis.
    return food.pos == 96 + position || (food.pos == position && food.lysis);
}

bool canRefine(int item)
{
    return !refinedAttributes(item).empty();
}

int refineLevel(int item, int refined)
{
    // Only full rounds count: 7 raises of 3 attributes are level 2. The check also keeps the
    // division from a 0.
    return canRefine(item) ? refined / int(refinedAttributes(item).size()) : 0;
}

int mostRefined(int item)
{
    return refineLevels * int(refinedAttributes(item).size());
}

int raised(int item, int attribute, int refined)
{
    const int round = int(refinedAttributes(item).size());
    // The raises left over from the full rounds go to the first attributes: 7 among 3 gives 3, 2
    // and 2.
    return round ? refined / round + (attribute < refined % round) : 0;
}

Attributes refined(int item, int refined)
{
    Attributes gain;
    const std::vector<int>& attributes = refinedAttributes(item);
    for (size_t i = 0; i < attributes.size(); i++)
        if (const int times = raised(item, int(i), refined))
            gain[attributes[i]] += int64_t(times) * (*table<data_refine_refine>()[item].arr_value2)[i];
    return gain;
}

Needs refineNeeds(int item, int refined)
{
    // The price follows the round that the next raise belongs to: after 7 raises of 3 attributes
    // it is three times the step. A fully refined book stays at the price of the tenth round.
    const int next = std::clamp(refineLevel(item, refined) + 1, 1, refineLevels);
    const auto& step = rules<Training>();
    return {.silver = step.silver * next,
        .things = {itemNeeded(refineStone, step.stones * next), itemNeeded(ink, step.ink * next)}};
}

}

static const Contribution books([](const LineUp&, const LineUp::Place& place, Points& points) {
    for (const LineUp::Book& book : place.books) {
        const std::array rates = BookRules::baseRate(book.item, book.level);
        for (size_t i = 0; i < rates.size(); i++)
            points[BASE_PROP_MAPPPING[i]] += rates[i];
        addTo(points, BookRules::unlocked(book.item, book.level));
        addTo(points, BookRules::refined(book.item, book.refined));
    }
});
