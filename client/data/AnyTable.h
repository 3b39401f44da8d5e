// What all tables have in common, whatever their rows are; compiled once.
#pragma once

#include "data/Shelf.h"

#include <map>

namespace Tables {

class AnyTable : public Loaded {
public:
    int count() const { return m_count; }  // Rows 1 to count() are there, without a gap.
    size_t size() const { return m_size; }

protected:
    explicit AnyTable(std::string_view name)
        : m_name(name)
    {
    }

    // Every row begins with its id.
    void setRows(const void* rows, size_t size, size_t bytesEach);
    const void* findRow(int64_t id) const;
    const void* neededRow(int64_t id) const;  // Throws when it isn't there.

    using Make = std::shared_ptr<const void> (*)(const void* firstRow, int64_t id);
    const void* unknownRow(int64_t id, Make) const;

    const std::string_view m_name;
    size_t m_size = 0;

private:
    const int* at(size_t place) const;

    const char* m_bytes = nullptr;
    size_t m_bytesEach = 0;
    int m_count = 0;
    mutable std::mutex m_mutex;
    mutable std::map<int64_t, std::shared_ptr<const void>> m_unknown;
};

}
