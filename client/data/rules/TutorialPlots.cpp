// The guide finds its steps by the plot of their trigger [level, plot].
#include "data/Check.h"

using namespace Tables;

static const Rule tutorialPlots(
    "data_tutorial_tutorial", [](const Sheet& steps, const Content&, const Rule::Complain& complain) {
        std::map<int64_t, int64_t> seen;
        for (const Row& step : steps.rows) {
            const int64_t plot = step["trigger"][1].integer();
            const auto [before, isNew] = seen.try_emplace(plot, step["id"].integer());
            if (!isNew)
                complain(step, "trigger",
                    "plot " + std::to_string(plot) + " begins step " + std::to_string(before->second)
                        + " too");
        }
    });
