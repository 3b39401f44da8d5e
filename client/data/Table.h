// The data tables as typed rows: table<data_item_item>()[3].name. A row's columns stand in the header of its
// table, "data/data_item_item.h", which the build makes. The few tables without rows:
// settings<data_url>().VERSION_URL.
#pragma once

#include "data/AnyTable.h"
#include "data/Row.h"
#include "data/UnknownRow.h"

// Rows can be walked in the order of their ids. They never change.
template <class Row> class Table final : public Tables::AnyTable {
public:
    explicit Table(const std::string& json)
        : AnyTable(tableName<Row>)
    {
        Tables::RowReader reader(json);
        const size_t size = reader.openRows();
        m_rows.reset(new Row[size]);
        for (size_t i = 0; i < size; i++) {
            reader.openRow();
            reader.read(m_rows[i]);
        }
        setRows(m_rows.get(), size, sizeof(Row));
    }

    // For ids of the client's own tables and code: the row is always there.
    const Row& operator[](auto id) const { return *static_cast<const Row*>(neededRow(int64_t(id))); }

    // For ids that a server sent: it may know more than this client. get() has a grey row for those.
    const Row* find(auto id) const { return static_cast<const Row*>(findRow(int64_t(id))); }
    const Row& get(auto id) const
    {
        const Row* row = find(id);
        return row ? *row : *static_cast<const Row*>(unknownRow(int64_t(id), Tables::makeUnknownRow<Row>));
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

template <class Held> std::unique_ptr<const Loaded> load(const std::string& json)
{
    return std::unique_ptr<const Loaded>(new Held(json));
}

template <class Row> inline Shelf rowsOf{tableName<Row>, load<Table<Row>>};
template <class T> inline Shelf settingsOf{tableName<T>, load<SettingsTable<T>>};

}

template <class Row> const Table<Row>& table()
{
    return static_cast<const Table<Row>&>(Tables::rowsOf<Row>.get());
}

template <class T> const T& settings()
{
    return static_cast<const Tables::SettingsTable<T>&>(Tables::settingsOf<T>.get()).settings;
}
