// A field's stars are those of its stages together.
#include "data/Check.h"

using namespace Tables;

static const Rule fieldStars(
    "data_field_field", [](const Sheet& fields, const Content& content, const Rule::Complain& complain) {
        for (const Row& field : fields.rows) {
            std::int64_t stars = 0;
            for (const std::int64_t id : field["arr_battle"].integers())
                if (const Row* stage = content.find("data_battle_battle", id))
                    stars += (*stage)["star"].integer();
            if (field["star"].integer() != stars)
                complain(field, "star",
                    "is " + field["star"].json() + ", its stages have " + std::to_string(stars));
        }
    });
