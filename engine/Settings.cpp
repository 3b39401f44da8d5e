/*
 * Keeps named values in memory and saves them as one file once they have changed. The functions
 * that read or change values hold one lock and go through store(), which loads the file at its
 * first use and whenever the writable folder is another. A change is made in memory first, and its
 * saving is posted to the Stage.
 */
#include "engine/Settings.h"

#include "engine/Stage.h"

#include <mutex>

namespace Settings {

namespace {

SaveFile::Recall s_recall = nullptr;
// Recursive because text() calls has() while it holds the lock.
std::recursive_mutex s_mutex;  // Updates are checked on another thread.

struct Store {
    Files::Path folder;
    SaveFile file{"settings.json"};
    Json values = Json::object();
    bool changed = false;
    SaveFile::Damage damage = SaveFile::Damage::None;
};

// Follows the writable folder, which tests exchange.
Store& store()
{
    static Store store;
    // Values that are not flushed before the folder is exchanged are dropped here.
    if (store.folder != Files::writableFolder()) {
        store.folder = Files::writableFolder();
        store.values = store.file.load(s_recall);
        store.changed = false;
        store.damage = store.file.damage();
    }
    return store;
}

void changed()
{
    // Only the change that sets the mark posts a flush: ten calls of set() in a row are saved by
    // one.
    if (!std::exchange(store().changed, true))
        Stage::post(flush);
}

}

Recall::Recall(SaveFile::Recall recall)
{
    // Must come before the first use of store(), which hands it to load().
    s_recall = recall;
}

std::string text(std::string_view name, std::string_view otherwise)
{
    const std::lock_guard lock(s_mutex);
    return has(name) ? store().values[name].plain() : std::string(otherwise);
}

int64_t integer(std::string_view name, int64_t otherwise)
{
    const std::lock_guard lock(s_mutex);
    return store().values[name].integer(otherwise);
}

bool truth(std::string_view name, bool otherwise)
{
    const std::lock_guard lock(s_mutex);
    return store().values[name].truth(otherwise);
}

Json value(std::string_view name)
{
    const std::lock_guard lock(s_mutex);
    return store().values[name];
}

bool has(std::string_view name)
{
    const std::lock_guard lock(s_mutex);
    return store().values.has(name);
}

void set(std::string_view name, const Json& value)
{
    const std::lock_guard lock(s_mutex);
    store().values.set(name, value);
    changed();
}

void remove(std::string_view name)
{
    const std::lock_guard lock(s_mutex);
    store().values.remove(name);
    changed();
}

void flush()
{
    const std::lock_guard lock(s_mutex);
    if (store().changed)
        store().changed = !store().file.save(store().values);
}

SaveFile::Damage takeDamage()
{
    const std::lock_guard lock(s_mutex);
    return std::exchange(store().damage, SaveFile::Damage::None);
}

}
