// The data tables as typed rows: table<data_item_item>()[3].name. A row's columns stand in the header of its
// table, "data/data_item_item.h", which the build makes. The few tables without rows:
// settings<data_url>().VERSION_URL.
#pragma once

#include "data/Row.h"
#include "data/Shelf.h"
#include "data/UnknownRow.h"
#include "engine/Log.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <stdexcept>

// Rows can be walked in the order of their ids. They never change.
template <class Row> class Table {
public:
    explicit Table(const std::string& json)
    {
        Tables::RowReader reader(json);
        m_rows.resize(reader.openRows());
        for (Row& row : m_rows) {
            reader.openRow();
            reader.read(row);
        }
        while (find(m_count + 1))
            m_count++;
    }

    // For ids of the client's own tables and code: the row is always there.
    const Row& operator[](auto id) const
    {
        if (const Row* row = find(id))
            return *row;
        throw std::out_of_range(std::string(tableName<Row>) + " has no row " + std::to_string(int64_t(id)));
    }

    // For ids that a server sent: it may know more than this client.
    const Row* find(auto id) const { return findRow(int64_t(id)); }
    const Row& get(auto id) const
    {
        const Row* row = find(id);
        return row ? *row : unknown(int64_t(id));
    }

    int count() const { return m_count; }  // Rows 1 to count() are there, without a gap.
    const Row* begin() const { return m_rows.data(); }
    const Row* end() const { return m_rows.data() + m_rows.size(); }
    size_t size() const { return m_rows.size(); }

private:
    const Row* findRow(int64_t id) const
    {
        if (m_rows.empty())
            return nullptr;
        // Most ids run without gaps, so the row mostly stands where its id says.
        const size_t guess = size_t(id - m_rows.front().id);
        if (guess < m_rows.size() && m_rows[guess].id == id)
            return &m_rows[guess];
        const auto found = std::lower_bound(
            m_rows.begin(), m_rows.end(), id, [](const Row& row, int64_t wanted) { return row.id < wanted; });
        return found != m_rows.end() && found->id == id ? &*found : nullptr;
    }

    const Row& unknown(int64_t id) const
    {
        const std::lock_guard lock(m_mutex);
        auto& row = m_unknown[id];
        if (!row) {
            row = std::make_unique<Row>(m_rows.empty() ? Row() : m_rows.front());
            Tables::UnknownRow blank {id};
            row->fields(blank);
            logLine(std::string(tableName<Row>) + " has no row " + std::to_string(id));
        }
        return *row;
    }

    std::vector<Row> m_rows;
    int m_count = 0;
    mutable std::mutex m_mutex;
    mutable std::map<int64_t, std::unique_ptr<Row>> m_unknown;
};

namespace Tables {

template <class Row> std::shared_ptr<const void> loadRows(const std::string& json)
{
    return std::make_shared<Table<Row>>(json);
}

template <class T> std::shared_ptr<const void> loadSettings(const std::string& json)
{
    auto settings = std::make_shared<T>();
    RowReader reader(json);
    reader.openValues();
    if constexpr (requires { settings->texts; })
        reader.read(settings->texts);
    else
        reader.read(*settings);
    return settings;
}

template <class Row> inline Shelf rowsOf {tableName<Row>, loadRows<Row>};
template <class T> inline Shelf settingsOf {tableName<T>, loadSettings<T>};

}

template <class Row> const Table<Row>& table()
{
    return *static_cast<const Table<Row>*>(Tables::rowsOf<Row>.get());
}

template <class T> const T& settings()
{
    return *static_cast<const T*>(Tables::settingsOf<T>.get());
}
