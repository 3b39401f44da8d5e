// How tables become rows. Only what the build makes of them includes this.
#pragma once

#include "data/Table.h"

#include <algorithm>

namespace Tables {

// Makes a copy of a table's first row into what stands for an id that the client doesn't know: grey, called
// by the id. Numbers stay, so that lists have their lengths and pointers lead somewhere.
struct UnknownRow {
    int64_t id;

    template <class T> void operator()(std::string_view column, T& value) const
    {
        const bool isGrade = column == "quality" || column == "star";
        if constexpr (std::is_same_v<T, std::string>)
            value = column == "name" ? std::to_string(id) : "";
        else if constexpr (std::is_same_v<T, std::optional<std::string>>)
            value.reset();
        else if constexpr (std::is_same_v<T, Values<std::string>>)
            std::fill(value.begin(), value.end(), "");
        else if constexpr (std::is_same_v<T, Values<int>>)
            std::fill(value.begin(), isGrade ? value.end() : value.begin(), 1);
        else if constexpr (std::is_same_v<T, int>)
            value = column == "id" ? int(id) : isGrade ? 1 : value;
    }
    template <class T> void orZero(std::string_view column, T& value) const { (*this)(column, value); }
};

template <class Row> std::unique_ptr<const Loaded> readTable(const std::string& json)
{
    RowReader reader(json);
    const size_t size = reader.openRows();
    std::unique_ptr<Row[]> rows(new Row[size]);
    for (size_t i = 0; i < size; i++) {
        reader.openRow();
        reader.read(rows[i]);
    }
    return std::unique_ptr<const Loaded>(new Table<Row>(std::move(rows), size));
}

template <class Row> std::shared_ptr<const void> makeUnknown(const void* firstRow, int64_t id)
{
    const auto row
        = firstRow ? std::make_shared<Row>(*static_cast<const Row*>(firstRow)) : std::make_shared<Row>();
    UnknownRow blank{id};
    row->fields(blank);
    return row;
}

}
