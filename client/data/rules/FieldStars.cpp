// A field's stars are those of its stages together.
#include "data/Check.h"

using namespace Tables;

static const Rule fieldStars(
    "data_field_field", [](const Sheet& fields, const Content& content, const Rule::Complain& complain) {
        for (const Row& field : fields.rows) {
            // A stage without a row adds nothing, so it shows as too few stars: of three stages
            // with 3 stars each, one missing gives 6 against the field's 9.
            int64_t stars = 0;
            for (const int64_t id : idsOf(field["arr_battle"]))
                if (const Row* stage = content.find("data_battle_battle", id))
                    stars += (*stage)["star"].integer();
            if (field["star"].integer() != stars)
                complain(field, "star",
                    "is " + field["star"].write() + ", its stages have " + std::to_string(stars));
        }
    });
