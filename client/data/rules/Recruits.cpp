// Each way of recruiting needs somebody of all the stars that it promises.
#include "data/Check.h"

using namespace Tables;

static const Rule recruits(
    "data_jiuguan_jiuguan", [](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
        const struct {
            size_t pool;  // Its place in arr_zhaomu.
            const char* name;
            std::vector<int> stars;
        } draws[]{{0, "great draw", {5, 4}}, {1, "small draw", {5, 4, 3}}, {2, "token", {5, 4, 3, 2, 1}}};
        // Without the cards no stars can be looked up, and each draw would be reported as having
        // nobody.
        if (!content.sheet("data_card_card"))
            return;
        for (const auto& [pool, name, stars] : draws)
            for (const int star : stars) {
                // A row counts for a draw if its number at the place of the pool isn't 0 and the
                // first star value of its card fits: arr_zhaomu [0, 30, 0] with a card of 4 stars
                // serves the small draw alone.
                const auto comes = [&, pool = pool](const Row& row) {
                    const Row* card = content.find("data_card_card", row["cardid"].integer());
                    return row["arr_zhaomu"][pool].integer() && card && (*card)["star"][0].integer() == star;
                };
                // The complaint gets an empty row, since no single row is to blame.
                if (std::ranges::none_of(sheet.rows, comes))
                    complain({}, "arr_zhaomu",
                        "the " + std::string(name) + " has nobody of " + std::to_string(star) + " stars");
            }
    });
