// A carnival has seven days, and whatever is to be done on them is counted by a mission.
#include "data/Check.h"

using namespace Tables;

static void checkDays(const Sheet& sheet, const Content&, const Rule::Complain& complain)
{
    for (int day = 1; day <= 7; day++)
        if (!sheet.find(day))
            complain({}, "id", "day " + std::to_string(day) + " is missing");
}

static const Rule opening("data_kaifukuanghuan_kaifukuanghuan", checkDays);
static const Rule merge("data_hefukuanghuan_hefukuanghuan", checkDays);
static const Rule spring("data_cjkuanghuan_cjkuanghuan", checkDays);

static const Rule tasks(
    "data_kaifurenwu_kaifurenwu", [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        constexpr int goods = 4;
        for (const Row& task : sheet.rows)
            if (task["type"].integer() != goods && !task.has("achieve_id"))
                complain(task, "achieve_id", "is missing: the mission that counts it");
    });
