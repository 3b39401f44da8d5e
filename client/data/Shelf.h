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

struct Loaded {  // A table of whatever kind.
    virtual ~Loaded() = default;
};

// One table's place; it exists when some code in the program asks for that table.
class Shelf {
public:
    using Load = std::unique_ptr<const Loaded> (*)(const std::string& json);

    Shelf(std::string_view table, Load);

    const Loaded& get()
    {
        const Loaded* table = m_table.load(std::memory_order_acquire);
        return table ? *table : load();
    }
    void forget();
    std::string_view name() const { return m_name; }

    static std::vector<Shelf*>& all();

private:
    const Loaded& load();

    const std::string_view m_name;
    const Load m_load;
    std::mutex m_mutex;
    std::atomic<const Loaded*> m_table = nullptr;
    std::vector<std::unique_ptr<const Loaded>> m_loaded;
};

}
