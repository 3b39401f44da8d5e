// Where the loaded tables stand. Each loads when it is first asked for; after the first picture loadAll()
// fetches the others on other threads, and who asks earlier waits for his own table only.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tables {

void loadAll();

// After an update the next use reads the new table. Rows that somebody holds stay as they are.
void forgetAll();
void forget(std::string_view table);

// Gives the JSON of a table by its name; called on any thread.
using Source = std::function<std::optional<std::string>(std::string_view table)>;
void setSource(Source);  // An empty one: what the client ships with.

// One table's place; it exists when some code in the program asks for that table.
class Shelf {
public:
    using Load = std::shared_ptr<const void> (*)(const std::string& json);

    Shelf(std::string_view table, Load);

    const void* get()
    {
        const void* table = m_table.load(std::memory_order_acquire);
        return table ? table : load();
    }
    void forget() { m_table = nullptr; }
    std::string_view name() const { return m_name; }

    static std::vector<Shelf*>& all();

private:
    const void* load();

    const std::string_view m_name;
    const Load m_load;
    std::mutex m_mutex;
    std::atomic<const void*> m_table = nullptr;
    std::vector<std::shared_ptr<const void>> m_loaded;
};

}
