// A data table as it is written, for those who look at any table without knowing its columns: the check, the
// look-up. Rows for everybody else: Table.h.
#pragma once

#include "data/Column.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Tables {

// What isn't there or is of another kind reads as nothing: 0, "", an empty list. Wrong kinds are the check's
// own matter.
class Value {
public:
    enum Kind { Nothing, Int, Real, Text, Bool, List, Object };

    Kind kind = Nothing;
    double number = 0;
    std::string text;
    std::vector<Value> entries;  // Of a list or an object.
    std::vector<std::string> keys;  // An object's, beside its entries.

    explicit operator bool() const { return kind != Nothing; }
    std::int64_t integer() const { return kind == Int ? std::int64_t(number) : 0; }
    const Value& operator[](std::string_view key) const;
    const Value& operator[](size_t index) const;
    std::vector<std::int64_t>
    integers() const;  // A bare number is a list of one, 0 in place of a list is empty.
    size_t size() const { return entries.size(); }
    std::string json() const;

    static Value read(std::string_view json);  // Throws BadTable.
};

using Row = Value;

class Sheet {
public:
    Sheet(std::string name, std::string text);  // Throws BadTable.

    std::string name;
    std::vector<Column> columns;
    std::vector<Row> rows;  // Of a file of texts: {"id": key, "text": text}, without columns.

    const Column* column(std::string_view name) const;
    const Row* find(std::int64_t id) const;
    int lineOf(const Row&) const;  // 0 when it isn't known.

private:
    std::string m_text;
    std::map<std::int64_t, size_t> m_places;
};

}
