#include "engine/Json.h"

#include <simdjson.h>

#include <charconv>
#include <cmath>
#include <cstring>

namespace {

constexpr int deepest = 200;  // Lists in lists: more is an attack on the stack.
const Json nothing;

template <class T> std::optional<T> numberIn(std::string_view text)
{
    T value {};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return value;
}

std::optional<int64_t> wholeNumber(double value)
{
    if (!(std::abs(value) < 9.2e18))
        return {};
    return int64_t(value);
}

}

// The bytes of a text, or values. Objects keep name, value, name, value.
struct alignas(Json) Json::Block {
    uint32_t size, room;

    static Block* make(size_t room, size_t each)
    {
        return new (::operator new(sizeof(Block) + room * each)) Block {0, uint32_t(room)};
    }
    char* text() { return reinterpret_cast<char*>(this + 1); }
    Json* values() { return reinterpret_cast<Json*>(this + 1); }
};

Json::Json(std::string_view text)
{
    if (text.size() <= 15) {
        std::memcpy(static_cast<void*>(this), text.data(), text.size());
        m_tag = uint8_t(text.size() << 4 | ShortText);
        return;
    }
    Block* block = Block::make(text.size(), 1);
    block->size = uint32_t(text.size());
    std::memcpy(block->text(), text.data(), text.size());
    m_word = reinterpret_cast<uint64_t>(block);
    m_tag = LongText;
}

Json Json::list(std::initializer_list<Json> values)
{
    Json list = make(List, values.size());
    for (const Json& value : values)
        list.add(value);
    return list;
}

Json Json::object(std::initializer_list<std::pair<std::string_view, Json>> members)
{
    Json object = make(Object, members.size() * 2);
    for (const auto& [name, value] : members)
        object.set(name, value);
    return object;
}

Json::Json(const Json& other)
{
    if (other.tag() == LongText) {
        *this = Json(other.text());
    } else if (other.tag() > LongText) {
        const Block& from = *other.block();
        *this = make(other.tag(), from.size);
        std::uninitialized_copy_n(other.block()->values(), from.size, block()->values());
        block()->size = from.size;
    } else {
        std::memcpy(static_cast<void*>(this), &other, sizeof *this);
    }
}

Json::Json(Json&& other) noexcept
{
    std::memcpy(static_cast<void*>(this), &other, sizeof *this);
    other.m_tag = None;
}

Json& Json::operator=(Json other) noexcept
{
    std::swap(m_word, other.m_word);
    std::swap(m_rest, other.m_rest);
    std::swap(m_tag, other.m_tag);
    return *this;
}

Json::~Json()
{
    if (tag() < LongText)
        return;
    if (tag() != LongText)
        std::destroy_n(block()->values(), block()->size);
    ::operator delete(block());
}

Json::Kind Json::kind() const
{
    static constexpr Kind kinds[] = {
        Kind::None, Kind::Bool, Kind::Integer, Kind::Real, Kind::Text, Kind::Text, Kind::List, Kind::Object};
    return kinds[tag()];
}

bool Json::operator==(const Json& other) const
{
    if (kind() != other.kind())
        return false;
    switch (kind()) {
    case Kind::None:
        return true;
    case Kind::Text:
        return text() == other.text();
    case Kind::List:
        return std::ranges::equal(items(), other.items());
    case Kind::Real:
        return number() == other.number();
    case Kind::Object:
        if (size() != other.size())
            return false;
        for (auto [name, value] : members())
            if (!(other[name] == value))
                return false;
        return true;
    default:
        return m_word == other.m_word;
    }
}

int64_t Json::integer(int64_t otherwise) const
{
    switch (kind()) {
    case Kind::Integer:
        return int64_t(m_word);
    case Kind::Real:
        return wholeNumber(std::bit_cast<double>(m_word)).value_or(otherwise);
    case Kind::Text:
        if (const auto value = numberIn<int64_t>(text()))
            return *value;
        return wholeNumber(numberIn<double>(text()).value_or(NAN)).value_or(otherwise);
    default:
        return otherwise;
    }
}

double Json::number(double otherwise) const
{
    switch (kind()) {
    case Kind::Integer:
        return double(int64_t(m_word));
    case Kind::Real:
        return std::bit_cast<double>(m_word);
    case Kind::Text:
        return numberIn<double>(text()).value_or(otherwise);
    default:
        return otherwise;
    }
}

bool Json::truth(bool otherwise) const
{
    const Kind is = kind();
    return is == Kind::Bool || is == Kind::Integer ? m_word != 0 : otherwise;
}

std::string_view Json::text(std::string_view otherwise) const
{
    if (tag() == ShortText)
        return {reinterpret_cast<const char*>(this), size_t(m_tag >> 4)};
    if (tag() == LongText)
        return {block()->text(), block()->size};
    return otherwise;
}

std::string Json::plain() const
{
    if (kind() == Kind::Text)
        return std::string(text());
    return *this ? write() : std::string();
}

bool Json::same(const Json& shortText) const
{
    return std::memcmp(this, &shortText, sizeof *this) == 0;
}

const Json& Json::operator[](std::string_view name) const
{
    if (tag() != Object)
        return nothing;
    const Json *at = block()->values(), *end = at + block()->size;
    if (name.size() > 15) {
        for (; at < end; at += 2)
            if (at->text() == name)
                return at[1];
        return nothing;
    }
    for (const Json wanted(name); at < end; at += 2)
        if (at->same(wanted))
            return at[1];
    return nothing;
}

const Json& Json::at(size_t index) const
{
    return index < items().size() ? items()[index] : nothing;
}

size_t Json::size() const
{
    return tag() == List ? block()->size : tag() == Object ? block()->size / 2 : 0;
}

std::span<const Json> Json::items() const
{
    if (tag() != List)
        return {};
    return {block()->values(), block()->size};
}

Json::Members Json::members() const
{
    if (tag() != Object)
        return Members({});
    return Members({block()->values(), block()->size});
}

Json Json::make(Tag tag, size_t room)
{
    Json made;
    made.m_word = reinterpret_cast<uint64_t>(Block::make(room, sizeof(Json)));
    made.m_tag = tag;
    return made;
}

// All of a list's or object's values, with room for more behind them.
std::span<Json> Json::open(Tag wanted, size_t more)
{
    if (tag() != wanted)
        *this = make(wanted, more);
    Block& old = *block();
    if (old.size + more > old.room) {
        Json larger = make(wanted, std::max<size_t>(old.size + more, old.room * 2));
        std::uninitialized_move_n(old.values(), old.size, larger.block()->values());
        larger.block()->size = old.size;
        *this = std::move(larger);
    }
    return {block()->values(), block()->size};
}

Json& Json::set(std::string_view name, Json value)
{
    edit(name) = std::move(value);
    return *this;
}

Json& Json::add(Json value)
{
    open(List, 1);
    Block& block = *this->block();
    new (block.values() + block.size++) Json(std::move(value));
    return *this;
}

Json& Json::edit(std::string_view name)
{
    const std::span<Json> all = open(Object, 2);
    for (size_t i = 0; i < all.size(); i += 2)
        if (all[i].text() == name)
            return all[i + 1];
    Block& block = *this->block();
    new (block.values() + block.size++) Json(name);
    return *new (block.values() + block.size++) Json;
}

Json& Json::edit(size_t index)
{
    return open(List, 0)[index];
}

void Json::remove(std::string_view name)
{
    if (!has(name))
        return;
    const std::span<Json> all = open(Object, 0);
    for (size_t i = 0; i < all.size(); i += 2)
        if (all[i].text() == name) {
            std::move(all.begin() + i + 2, all.end(), all.begin() + i);
            std::destroy_n(all.end() - 2, 2);
            block()->size -= 2;
            return;
        }
}

// Values of the lists that are still open wait on one stack, so that each list is made once, in its right
// size.
struct Json::Reader {
    std::vector<Json> waiting;
    int depth = 0;

    Json close(Tag tag, size_t first)
    {
        const size_t count = waiting.size() - first;
        Json made = make(tag, count);
        std::uninitialized_move_n(waiting.begin() + first, count, made.block()->values());
        made.block()->size = uint32_t(count);
        waiting.resize(first);
        return made;
    }

    template <class Source> bool read(Source& source, Json& into)
    {
        using simdjson::ondemand::json_type;
        json_type type;
        if (source.type().get(type))
            return false;
        switch (type) {
        case json_type::array:
            return readList(source, into);
        case json_type::object:
            return readObject(source, into);
        case json_type::number:
            return readNumber(source, into);
        case json_type::string: {
            std::string_view text;
            if (source.get_string().get(text))
                return false;
            into = Json(text);
            return true;
        }
        case json_type::boolean: {
            bool truth;
            if (source.get_bool().get(truth))
                return false;
            into = Json(truth);
            return true;
        }
        case json_type::null: {
            return source.is_null();
        }
        }
        return false;
    }

    template <class Source> bool readNumber(Source& source, Json& into)
    {
        simdjson::ondemand::number number;
        double real;
        if (!source.get_number().get(number) && number.is_int64())
            into = Json(number.get_int64());
        else if (!source.get_double().get(real))
            into = Json(real);
        else
            return false;
        return true;
    }

    template <class Source> bool readList(Source& source, Json& into)
    {
        const size_t first = waiting.size();
        simdjson::ondemand::array list;
        if (++depth > deepest || source.get_array().get(list))
            return false;
        for (auto item : list) {
            simdjson::ondemand::value value;
            Json made;
            if (item.get(value) || !read(value, made))
                return false;
            waiting.push_back(std::move(made));
        }
        depth--;
        into = close(List, first);
        return true;
    }

    template <class Source> bool readObject(Source& source, Json& into)
    {
        const size_t first = waiting.size();
        simdjson::ondemand::object object;
        if (++depth > deepest || source.get_object().get(object))
            return false;
        for (auto member : object) {
            std::string_view name;
            Json made;
            if (member.error() || member.unescaped_key().get(name))
                return false;
            waiting.emplace_back(name);
            simdjson::ondemand::value value;
            if (member.value().get(value) || !read(value, made))
                return false;
            waiting.push_back(std::move(made));
        }
        depth--;
        into = close(Object, first);
        return true;
    }
};

std::optional<Json> Json::parse(std::string_view text)
{
    thread_local simdjson::ondemand::parser parser;
    thread_local std::string padded;
    padded.reserve(text.size() + simdjson::SIMDJSON_PADDING);
    padded = text;
    simdjson::ondemand::document document;
    Json made;
    if (parser.iterate(padded.data(), padded.size(), padded.capacity()).get(document)
        || !Reader().read(document, made)
        || !document.current_location().error())  // Something follows the value.
        return {};
    return made;
}

namespace {

void writeText(std::string_view text, std::string& out)
{
    out += '"';
    for (const char c : text) {
        if (uint8_t(c) >= ' ' && c != '"' && c != '\\') {
            out += c;
            continue;
        }
        static constexpr char digits[] = "0123456789abcdef";
        switch (c) {
        case '\n':
            out += "\\n";
            break;
        case '\t':
            out += "\\t";
            break;
        case '\r':
            out += "\\r";
            break;
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        default:
            (out += "\\u00") += {digits[c >> 4 & 15], digits[c & 15]};
        }
    }
    out += '"';
}

template <class T> void writeNumber(T value, std::string& out)
{
    char digits[32];
    const std::string_view text(digits, std::to_chars(digits, std::end(digits), value).ptr - digits);
    out += text;
    if (std::is_floating_point_v<T> && text.find_first_of(".e") == text.npos)
        out += ".0";
}

// Bytes that are no UTF-8 would make the whole text unreadable.
std::string withoutBrokenLetters(const std::string& text)
{
    std::string out;
    for (size_t i = 0, length; i < text.size(); i += length) {
        const uint8_t c = text[i];
        length = c < 0x80 ? 1 : c >= 0xf0 ? 4 : c >= 0xe0 ? 3 : 2;
        if (i + length <= text.size() && simdjson::validate_utf8(&text[i], length))
            out.append(text, i, length);
        else
            out += "\ufffd", length = 1;
    }
    return out;
}

}

void Json::write(std::string& out) const
{
    char between = 0;
    const auto next = [&] {
        if (between)
            out += between;
        between = ',';
    };
    switch (kind()) {
    case Kind::None:
        out += "null";
        break;
    case Kind::Bool:
        out += m_word ? "true" : "false";
        break;
    case Kind::Integer:
        writeNumber(int64_t(m_word), out);
        break;
    case Kind::Real:
        std::isfinite(number()) ? writeNumber(number(), out) : void(out += "null");
        break;
    case Kind::Text:
        writeText(text(), out);
        break;
    case Kind::List:
        out += '[';
        for (const Json& value : items())
            next(), value.write(out);
        out += ']';
        break;
    case Kind::Object:
        out += '{';
        for (auto [name, value] : members())
            next(), writeText(name, out), out += ':', value.write(out);
        out += '}';
        break;
    }
}

std::string Json::write() const
{
    std::string out;
    write(out);
    return simdjson::validate_utf8(out) ? out : withoutBrokenLetters(out);
}
