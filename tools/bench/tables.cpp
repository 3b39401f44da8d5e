#include "Bench.h"

#include "constant/ZipLoader.h"
#include "data/AllTables.h"
#include "data/Table.h"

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
    const auto work = [&] {
        const auto& shelves = Tables::Shelf::all();
        for (size_t i; (i = next++) < shelves.size();)
            shelves[i]->get();
    };
    std::vector<std::jthread> others;
    while (--threads)
        others.emplace_back(work);
    work();
}

const Bench tables("tables", [] {
    openPackages();
    const size_t rows = countRows(static_cast<const AllTables*>(nullptr));
    std::printf(
        "%zu tables with %zu rows, from their package to typed rows\n", std::tuple_size_v<AllTables>, rows);
    Bench::print("on one thread", Bench::milliseconds([] { load(1); }));
    Bench::print("on four threads", Bench::milliseconds([] { load(4); }));
});

}
