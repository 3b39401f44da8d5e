// The data tables as typed rows: table<data_item_item>()[3].name. A row's columns stand in the header of its
// table, "data/data_item_item.h", which the build makes. The few tables without rows:
// settings<data_url>().VERSION_URL.
#pragma once

#include "data/AnyTable.h"
#include "data/Row.h"

namespace Tables {

// Compiled once for each table, with what the build makes of it (data/ReadTable.h).
template <class Row> std::unique_ptr<const Loaded> readTable(const std::string& json);
template <class Row> std::shared_ptr<const void> makeUnknown(const void* firstRow, int64_t id);

}

// Rows can be walked in the order of their ids. They never change.
template <class Row> class Table final : public Tables::AnyTable {
public:
    Table(std::unique_ptr<Row[]> rows, size_t size)
        : AnyTable(tableName<Row>)
        , m_rows(std::move(rows))
    {
        setRows(m_rows.get(), size, sizeof(Row));
    }

    // For ids of the client's own tables and code: the row is always there.
    const Row& operator[](auto id) const { return *static_cast<const Row*>(neededRow(int64_t(id))); }

    // For ids that a server sent: it may know more than this client. get() has a grey row for those.
    const Row* find(auto id) const { return static_cast<const Row*>(findRow(int64_t(id))); }
    const Row& get(auto id) const
    {
        const Row* row = find(id);
        return row ? *row : *static_cast<const Row*>(unknownRow(int64_t(id), Tables::makeUnknown<Row>));
    }

    const Row* begin() const { return m_rows.get(); }
    const Row* end() const { return begin() + m_size; }

private:
    std::unique_ptr<Row[]> m_rows;
};

namespace Tables {

template <class T> struct SettingsTable final : Loaded {
    explicit SettingsTable(const std::string& json)
    {
        RowReader reader(json);
        reader.openValues();
        if constexpr (requires { settings.texts; })
            reader.read(settings.texts);
        else
            reader.read(settings);
    }

    T settings;
};

template <class T> std::unique_ptr<const Loaded> readSettings(const std::string& json)
{
    return std::unique_ptr<const Loaded>(new SettingsTable<T>(json));
}

template <class Row> inline Shelf rowsOf{tableName<Row>, readTable<Row>};
template <class T> inline Shelf settingsOf{tableName<T>, readSettings<T>};

}

template <class Row> const Table<Row>& table()
{
    return static_cast<const Table<Row>&>(Tables::rowsOf<Row>.get());
}

template <class T> const T& settings()
{
    return static_cast<const Tables::SettingsTable<T>&>(Tables::settingsOf<T>.get()).settings;
}
