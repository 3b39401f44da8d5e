/*
 * Parses a table's text, reads its declared columns and indexes its rows by id. A file without
 * "columns" is taken as texts, and each key and text becomes a row with id and text, so both forms
 * are searched alike. The text itself is kept, because line numbers are found by searching it.
 */
#include "data/Sheet.h"

#include <algorithm>

namespace Tables {
namespace {

// One row stands on one line, so a broken row can be told by its line.
std::string brokenLine(std::string_view text)
{
    for (int number = 1; !text.empty(); number++) {
        std::string_view line = text.substr(0, text.find('\n'));
        // The last line may have no line break, and then size() + 1 would reach beyond the text.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        if (line.ends_with(','))
            line.remove_suffix(1);
        // Only lines that open a row are tried, since the others needn't be JSON by themselves. A
        // fault elsewhere gets the message without a line.
        if (line.starts_with("{\"id\":") && !Json::parse(line))
            return "line " + std::to_string(number) + " isn't well-formed JSON";
    }
    return "isn't well-formed JSON";
}

std::vector<Row> rowsOfTexts(const Json& file)
{
    std::vector<Row> rows;
    // The texts stand under "values" or make up the whole file.
    for (const auto& [key, text] : (file.has("values") ? file["values"] : file).members())
        rows.push_back(Json::object({{"id", key}, {"text", text}}));
    return rows;
}

}

Sheet::Sheet(std::string name, std::string text)
    : name(std::move(name))
    , m_text(std::move(text))
{
    const std::optional<Json> file = Json::parse(m_text);
    if (!file)
        throw BadTable(brokenLine(m_text));
    if (file->has("columns")) {
        readColumns((*file)["columns"]);
        const auto items = (*file)["rows"].items();
        rows.assign(items.begin(), items.end());
    } else
        rows = rowsOfTexts(*file);
    // Of rows with the same id the first is found. Places rather than pointers are kept, so they
    // hold when a Sheet is moved, but not if rows is reordered.
    for (size_t i = 0; i < rows.size(); i++)
        m_places.try_emplace(rows[i]["id"].plain(), i);
}

void Sheet::readColumns(const Json& declared)
{
    for (const auto& [column, form] : declared.members())
        columns.push_back(readColumn(column, form.text()));
    // An empty "columns" is refused too; lineOf() relies on it, as it takes a sheet without
    // columns for texts.
    if (columns.empty() || columns[0].name != "id")
        throw BadTable("the first column must be \"id\"");
}

const Column* Sheet::column(std::string_view name) const
{
    const auto found
        = std::find_if(columns.begin(), columns.end(), [&](const Column& c) { return c.name == name; });
    return found == columns.end() ? nullptr : &*found;
}

const Row* Sheet::find(const Json& id) const
{
    const auto found = m_places.find(id.plain());
    return found == m_places.end() ? nullptr : &rows[found->second];
}

int Sheet::lineOf(const Row& row) const
{
    const std::string id = row["id"].write();
    const size_t at = m_text.find(columns.empty() ? "\n" + id + ":" : "\n{\"id\":" + id + ",");
    return at == std::string::npos ? 0 : int(std::count(m_text.begin(), m_text.begin() + at, '\n')) + 2;
}

std::vector<int64_t> idsOf(const Json& value)
{
    std::vector<int64_t> ids;
    // A bare 0 is returned as an id as well; whether it points to a row is for the caller to know.
    if (value.kind() == Json::Kind::Integer)
        ids.push_back(value.integer());
    for (const Json& id : value)
        ids.push_back(id.integer());
    return ids;
}

}
