/*
 * Loads tables when they are asked for and keeps them on shelves, one for each table, that enter
 * themselves in a common list. load() gets the JSON from the current source, has it parsed and
 * publishes the result in m_table. forget() only clears that pointer, so the next load reads
 * afresh while the old table stays in m_loaded for those who still use it.
 */
#include "data/Shelf.h"

#include "data/TryTables.h"
#include "data/data_langinfo.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Workers.h"

#include <stdexcept>

namespace Tables {
namespace {

std::mutex sourceMutex;

std::optional<std::string> shipped(std::string_view table)
{
    // By its name: build/content may be a link to another checkout's.
    const std::filesystem::path content = (Files::contentFolder() / "../../content").lexically_normal();
    // This table has no file of its own and is joined from the folder of texts.
    if (table == "data_langinfo")
        return data_langinfo::join(content / "texts");
    return Files::readFile(content / "tables" / (std::string(table) + ".json"));
}

Source source = shipped;

// A static inside a function exists by its first use, however early the first Shelf is
// constructed.
std::map<std::string_view, Shelf::Load>& loaders()
{
    static std::map<std::string_view, Shelf::Load> loaders;
    return loaders;
}

}

// Parses what the source has without touching the shelves and drops the results. Tables that the
// source lacks are passed over; an empty answer means that no fault was found.
std::string faultIn(const Source& tried)
{
    for (const auto& [table, load] : loaders())
        try {
            if (const auto json = tried(table))
                load(*json);
        } catch (const std::exception& error) {
            return std::string(table) + " can't be read: " + error.what();
        }
    return {};
}

void setSource(Source newSource)
{
    {
        // Released before forgetAll(): load() holds a shelf's mutex when it takes this one, so
        // taking them the other way round could deadlock.
        const std::lock_guard lock(sourceMutex);
        source = newSource ? std::move(newSource) : shipped;
    }
    // Must follow the change of source, or a load in between would shelve the old source's table
    // again.
    forgetAll();
}

void loadAll()
{
    for (Shelf* shelf : Shelf::all())
        Workers::run([shelf] { guarded([&] { shelf->get(); }); });
}

void forgetAll()
{
    for (Shelf* shelf : Shelf::all())
        shelf->forget();
}

void forget(std::string_view table)
{
    for (Shelf* shelf : Shelf::all())
        if (shelf->name() == table)
            shelf->forget();
}

Shelf::Shelf(std::string_view table, Load load)
    : m_name(table)
    , m_load(load)
{
    // The bare address is listed, so a shelf must stay where it was constructed.
    all().push_back(this);
    loaders().emplace(table, load);
}

std::vector<Shelf*>& Shelf::all()
{
    static std::vector<Shelf*> shelves;
    return shelves;
}

// Waits for who is reading the old table just now, or that would stay in use.
void Shelf::forget()
{
    const std::lock_guard lock(m_mutex);
    m_table = nullptr;
}

const Loaded& Shelf::load()
{
    const std::lock_guard lock(m_mutex);
    // Another thread may have loaded the table while this one waited for the lock.
    if (const Loaded* table = m_table)
        return *table;
    Source read;
    {
        const std::lock_guard sourceLock(sourceMutex);
        // Copied so that reading the file doesn't keep other shelves from the source.
        read = source;
    }
    const std::optional<std::string> json = read(m_name);
    if (!json)
        throw std::runtime_error("there is no table " + std::string(m_name));
    try {
        // When parsing throws, nothing is added and m_table stays null, so the next call tries
        // again.
        m_loaded.push_back(m_load(*json));
    } catch (const std::exception& error) {
        throw std::runtime_error(std::string(m_name) + " can't be read: " + error.what());
    }
    m_table = m_loaded.back().get();
    return *m_loaded.back();
}

}
