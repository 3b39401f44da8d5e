/*
 * Measures how fast the data tables load: first against bare JSON parsing of the same package,
 * then on four threads against one. Each measured load forgets all tables and fetches every shelf
 * again, so that no run profits from the one before.
 */
#include "Bench.h"

#include "data/AllTables.h"
#include "data/Table.h"
#include "data/ZipLoader.h"
#include "engine/Files.h"
#include "engine/Package.h"

#include <simdjson.h>

#include <thread>

namespace {

// Asking for a table makes its shelf exist, also for those that no screen needs yet.
template <class... Row> size_t countRows(const std::tuple<Row...>*)
{
    return (table<Row>().size() + ...);
}

void load(int threads)
{
    Tables::forgetAll();
    std::atomic<size_t> next = 0;
    // Each thread draws its next index from the shared counter, so no shelf is fetched twice by
    // these threads and a slow one doesn't hold up the rest.
    const auto work = [&] {
        const auto& shelves = Tables::Shelf::all();
        for (size_t i; (i = next++) < shelves.size();)
            shelves[i]->get();
    };
    std::vector<std::jthread> others;
    // The calling thread works too, so 4 starts three others and 1 starts none. The number must be
    // at least 1, as the loop only stops at exactly zero.
    while (--threads)
        others.emplace_back(work);
    work();
}

const Bench tables("tables", [] {
    openPackages();
    // The null pointer only carries the list of row types and is never followed. Counting also has
    // to come before the first load, since it makes the shelves exist.
    const auto rows = std::to_string(countRows(static_cast<const AllTables*>(nullptr)));
    const auto package = Package::read(*Files::readFile(Files::contentFolder() / "game/data.zip")).value();
    const auto byHand = [&] {
        simdjson::dom::parser parser;
        for (const std::string& name : package.names())
            if (const auto json = package.module(name))
                (void)parser.parse(*json).error();
    };
    compare(
        rows + " rows of tables; by hand: parsed alone", byHand, [] { load(1); }, 0);
    // Not from this thread, which has memory left over from earlier measurements.
    const auto elsewhere = [](int threads) { std::jthread(load, threads); };
    compare(
        "    on four threads; by hand: on one", [&] { elsewhere(1); }, [&] { elsewhere(4); }, 0.7);
});

}
