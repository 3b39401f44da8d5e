/*
 * Has the same two teams of six fight with the seeds from 1 to 500 and prints the mean time
 * against a fixed limit of 1000 us. Packages and tables are loaded before the clock starts, so
 * only the fights are measured.
 */
#include "Bench.h"

#include "data/ZipLoader.h"
#include "server/game/fight/SampleFights.h"

namespace {

const Bench fights("fights", [] {
    openPackages();
    const std::vector<Fighter> own = SampleFights::team({101, 205, 153, 110, 401, 162});
    const std::vector<Fighter> foes = SampleFights::team({151, 201, 103, 210, 451, 160});
    SampleFights::record(own, foes, 0);  // Loads the tables.

    constexpr int count = 500;
    const auto start = std::chrono::steady_clock::now();
    for (uint32_t seed = 1; seed <= count; seed++)
        SampleFights::record(own, foes, seed);
    const std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    printRow("a fight of twelve is decided; at most 1 ms", 1000, time.count() / count, "us", 1);
});

}
