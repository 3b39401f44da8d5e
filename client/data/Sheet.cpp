#include "data/Sheet.h"

#include <algorithm>
#include <simdjson.h>

namespace Tables {
namespace {

const Value nothing;

Value valueOf(const simdjson::dom::element& element)
{
    using Type = simdjson::dom::element_type;
    Value value;
    switch (element.type()) {
    case Type::INT64:
        value.kind = Value::Int;
        value.number = double(std::int64_t(element));
        break;
    case Type::UINT64:
    case Type::DOUBLE:
        value.kind = Value::Real;
        value.number = double(element);
        break;
    case Type::STRING:
        value.kind = Value::Text;
        value.text = std::string_view(element);
        break;
    case Type::BOOL:
        value.kind = Value::Bool;
        value.number = bool(element);
        break;
    case Type::ARRAY:
        value.kind = Value::List;
        for (const simdjson::dom::element entry : simdjson::dom::array(element))
            value.entries.push_back(valueOf(entry));
        break;
    case Type::OBJECT:
        value.kind = Value::Object;
        for (const auto& [key, entry] : simdjson::dom::object(element)) {
            value.keys.emplace_back(key);
            value.entries.push_back(valueOf(entry));
        }
        break;
    case Type::NULL_VALUE:
        break;
    }
    return value;
}

}

const Value& Value::operator[](std::string_view key) const
{
    const auto found = std::find(keys.begin(), keys.end(), key);
    return found == keys.end() ? nothing : entries[found - keys.begin()];
}

const Value& Value::operator[](size_t index) const
{
    return kind == List && index < entries.size() ? entries[index] : nothing;
}

std::vector<std::int64_t> Value::integers() const
{
    std::vector<std::int64_t> result;
    if (kind == Int && number != 0)
        result.push_back(integer());
    for (const Value& entry : entries)
        result.push_back(entry.integer());
    return result;
}

std::string Value::json() const
{
    std::string result;
    switch (kind) {
    case Nothing:
        return "null";
    case Bool:
        return number ? "true" : "false";
    case Int:
        return std::to_string(integer());
    case Real:
        result = std::to_string(number);
        result.erase(result.find_last_not_of('0') + 1);
        return result;
    case Text:
        for (const char c : text)
            result += c == '"' || c == '\\' ? std::string {'\\', c} : c == '\n' ? "\\n" : std::string(1, c);
        return '"' + result + '"';
    case List:
    case Object:
        for (size_t i = 0; i < entries.size(); i++)
            result += (i ? "," : "") + (kind == Object ? '"' + keys[i] + "\":" : "") + entries[i].json();
        return kind == List ? '[' + result + ']' : '{' + result + '}';
    }
    return result;
}

Value Value::read(std::string_view json)
try {
    simdjson::dom::parser parser;
    return valueOf(parser.parse(json.data(), json.size()));
} catch (const simdjson::simdjson_error& error) {
    throw BadTable(error.what());
}

Sheet::Sheet(std::string name, std::string text)
    : name(std::move(name))
    , m_text(std::move(text))
{
    Value file = Value::read(m_text);
    const Value& declared = file["columns"];
    if (!declared) {
        const Value& texts = file["values"] ? file["values"] : file;
        for (size_t i = 0; i < texts.size(); i++) {
            Value& row = rows.emplace_back();
            row.kind = Value::Object;
            row.keys = {"id", "text"};
            row.entries = {Value(), texts.entries[i]};
            row.entries[0].kind = Value::Text;
            row.entries[0].text = texts.keys[i];
        }
        return;
    }
    for (size_t i = 0; i < declared.size(); i++)
        columns.push_back(readColumn(declared.keys[i], declared.entries[i].text));
    if (columns.empty() || columns[0].name != "id")
        throw BadTable("the first column must be \"id\"");
    const auto at = std::find(file.keys.begin(), file.keys.end(), "rows");
    if (at == file.keys.end())
        throw BadTable("no \"rows\"");
    rows = std::move(file.entries[at - file.keys.begin()].entries);
    for (size_t i = 0; i < rows.size(); i++)
        m_places.try_emplace(rows[i]["id"].integer(), i);
}

const Column* Sheet::column(std::string_view name) const
{
    const auto found
        = std::find_if(columns.begin(), columns.end(), [&](const Column& c) { return c.name == name; });
    return found == columns.end() ? nullptr : &*found;
}

const Row* Sheet::find(std::int64_t id) const
{
    const auto found = m_places.find(id);
    return found == m_places.end() ? nullptr : &rows[found->second];
}

int Sheet::lineOf(const Row& row) const
{
    const std::string id = row["id"].json();
    const size_t at = m_text.find(columns.empty() ? "\n" + id + ":" : "\n{\"id\":" + id + ",");
    return at == std::string::npos ? 0 : int(std::count(m_text.begin(), m_text.begin() + at, '\n')) + 2;
}

}
