// Without a level a feature would be open from the first day on.
#include "data/Check.h"

using namespace Tables;

static const Rule unlocks(
    "data_open_open", [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        for (const Row& feature : sheet.rows)
            if (feature["level"].size() == 0)
                complain(feature, "level", "is missing: from when on it is open");
    });
