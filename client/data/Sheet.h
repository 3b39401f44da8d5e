// A data table as it is written, for those who look at any table without knowing its columns: the check, the
// look-up. Rows for everybody else: Table.h.
#pragma once

#include "data/Column.h"
#include "engine/Json.h"

#include <string>
#include <unordered_map>

namespace Tables {

using Row = Json;

class Sheet {
public:
    Sheet(std::string name, std::string text);  // Throws BadTable.

    std::string name;
    std::vector<Column> columns;
    std::vector<Row> rows;  // Of a file of texts: {"id": key, "text": text}, without columns.

    const Column* column(std::string_view name) const;
    const Row* find(int64_t id) const { return find(Json(id)); }
    const Row* find(const Json& id) const;
    int lineOf(const Row&) const;  // 0 when it isn't known.

private:
    void readColumns(const Json&);

    std::string m_text;
    std::unordered_map<std::string, size_t> m_places;
};

// A bare id reads as a list of one.
std::vector<int64_t> idsOf(const Json&);

}
