/*
 * Builds, compares, edits, parses and writes JSON values of sixteen bytes. Longer texts, lists and
 * objects stand in memory apart, the last two behind a Block that says how much room there is.
 * Every edit goes through open(), which makes or enlarges that block. parse() instead lays a whole
 * document into a few pieces owned by the outermost block; the values in them are marked Inside
 * and never free that memory themselves, so they must not outlive it and are copied when they are
 * moved out.
 */
#include "engine/Json.h"

#include <simdjson.h>

#include <charconv>
#include <cmath>
#include <cstring>

namespace {

// Sixteen bytes less the tag.
constexpr size_t longestShort = 15;
// Lookups hand out a reference to this for whatever is missing, so they can be chained without
// checking each step.
const Json nothing;

template <class T> std::optional<T> numberIn(std::string_view text)
{
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number has to fill the text: "12" counts, while "12a", " 12" and an empty text don't.
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return value;
}

std::optional<int64_t> wholeNumber(double value)
{
    // Written as a negation so that NaN is turned away as well. The bound lies just below the
    // largest int64_t, beyond which the cast would be undefined. Fractions are cut off: 2.7 gives
    // 2.
    if (!(std::abs(value) < 9.2e18))
        return {};
    return int64_t(value);
}

}

// Memory of a parsed document, in a few large pieces.
struct Json::Piece {
    Piece* before;

    static void free(Piece* piece)
    {
        while (piece)
            ::operator delete(std::exchange(piece, piece->before));
    }
};

// The values of a list, or of an object as name, value, name, value.
struct alignas(Json) Json::Block {
    Piece* document;  // The outermost list or object of a parsed text owns the memory of all inside.
    uint32_t room;
    bool changed;  // Something inside may have memory of its own.

    // The values start right behind their block, so it is found one step before them. This holds
    // for lists and objects only; a long text has no block.
    static Block& of(const Json& json) { return reinterpret_cast<Block*>(json.m_word)[-1]; }
};

Json::Json(std::string_view text)
{
    if (text.size() <= longestShort) {
        std::memcpy(static_cast<void*>(this), text.data(), text.size());
        // "abc" gives 3 << 4 | 4, which is 0x34. The Apart bit stays clear at any length. The
        // bytes behind the text stay zero, which same() relies on.
        m_tag = uint8_t(text.size() << 4 | size_t(Kind::Text));
        return;
    }
    void* copy = ::operator new(text.size());
    std::memcpy(copy, text.data(), text.size());
    become(Kind::Text, copy, text.size());
}

Json Json::list(std::initializer_list<Json> values)
{
    Json list = make(Kind::List, values.size());
    for (const Json& value : values)
        list.add(value);
    return list;
}

Json Json::object(std::initializer_list<std::pair<std::string_view, Json>> members)
{
    Json object = make(Kind::Object, members.size() * 2);
    for (const auto& [name, value] : members)
        object.set(name, value);
    return object;
}

Json::Json(const Json& other)
{
    if (!other.apart()) {
        std::memcpy(static_cast<void*>(this), &other, sizeof *this);
    } else if (other.kind() == Kind::Text) {
        *this = Json(other.text());
    } else {
        *this = make(other.kind(), other.m_size);
        std::uninitialized_copy_n(other.values(), other.m_size, values());
        m_size = other.m_size;
    }
}

Json::Json(Json&& other) noexcept
{
    // The memory of such a value belongs to the document, so it can't be carried off; the copy
    // gets memory of its own and may outlive the document.
    if (other.inside()) {
        *this = Json(std::as_const(other));
        return;
    }
    std::memcpy(static_cast<void*>(this), &other, sizeof *this);
    other.m_tag = uint8_t(Kind::None);
}

// The new value is complete before the old one is let go, which happens as the parameter ends. So
// json = json["a"] works, although the source stands inside what is being replaced.
Json& Json::operator=(Json other) noexcept
{
    std::swap(m_word, other.m_word);
    std::swap(m_size, other.m_size);
    std::swap(m_more, other.m_more);
    std::swap(m_tag, other.m_tag);
    return *this;
}

Json::~Json()
{
    if (!apart())
        return;
    void* memory = values();
    if (kind() != Kind::Text) {
        Block& block = Block::of(*this);
        // The values go before the pieces, since those may hold them or what they point to. An
        // unchanged document has nothing else to free, so its values needn't be visited.
        if (block.changed)
            std::destroy_n(values(), m_size);
        Piece::free(block.document);
        memory = &block;
    }
    if (!inside())
        ::operator delete(memory);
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

int64_t Json::converted(int64_t otherwise) const
{
    // Whole numbers are read directly, because a double would lose digits beyond 2^53. Only then
    // does "2.7" go through number() and become 2; NaN stands for no number and leads to the
    // caller's value.
    if (kind() == Kind::Text)
        if (const auto value = numberIn<int64_t>(text()))
            return *value;
    return wholeNumber(number(NAN)).value_or(otherwise);
}

double Json::converted(double otherwise) const
{
    return kind() == Kind::Text ? numberIn<double>(text()).value_or(otherwise) : otherwise;
}

bool Json::truth(bool otherwise) const
{
    const Kind is = kind();
    return is == Kind::Bool || is == Kind::Integer ? m_word != 0 : otherwise;
}

std::string Json::plain() const
{
    if (kind() == Kind::Text)
        return std::string(text());
    return *this ? write() : std::string();
}

bool Json::same(const Json& shortText) const
{
    // Text, length and kind are compared at once. That works only for a short text with zeros
    // behind its end; a long one never matches, as its tag has the Apart bit.
    return std::memcmp(this, &shortText, sizeof *this) == 0;
}

const Json& Json::operator[](std::string_view name) const
{
    if (kind() != Kind::Object)
        return nothing;
    const Json *at = values(), *end = at + m_size;
    if (name.size() > longestShort) {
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
    // A negative index arrives here as a huge one and so finds nothing.
    return index < items().size() ? items()[index] : nothing;
}

void Json::become(Kind kind, void* memory, size_t size, uint8_t inside)
{
    // Whatever was held before is overwritten, not freed, so this may only be called on a value
    // that owns no memory.
    m_word = reinterpret_cast<uint64_t>(memory);
    m_size = uint32_t(size);
    m_tag = uint8_t(kind) | Apart | inside;
}

Json Json::make(Kind kind, size_t room)
{
    auto* block
        = new (::operator new(sizeof(Block) + room * sizeof(Json))) Block{nullptr, uint32_t(room), true};
    Json made;
    made.become(kind, block + 1, 0);
    return made;
}

// All of a list's or object's values, with room for more behind them.
std::span<Json> Json::open(Kind wanted, size_t more)
{
    // A value of any other kind, not just an empty one, is dropped here and replaced.
    if (kind() != wanted)
        *this = make(wanted, more);
    Block& old = Block::of(*this);
    old.changed = true;
    if (m_size + more > old.room) {
        Json larger = make(wanted, std::max<size_t>(m_size + more, old.room * 2));
        larger.m_size = m_size;
        // The larger block is no longer Inside, so it could be moved away from the document;
        // values that are still Inside are therefore copied by their move. Otherwise the bytes can
        // simply change places: the document's pieces go along, and the size of 0 keeps the old
        // block from destroying what has moved.
        if (inside()) {
            std::uninitialized_move_n(values(), m_size, larger.values());
        } else {
            std::memcpy(static_cast<void*>(larger.values()), values(), m_size * sizeof(Json));
            Block::of(larger).document = std::exchange(old.document, nullptr);
            m_size = 0;
        }
        *this = std::move(larger);
    }
    return {values(), m_size};
}

Json& Json::set(std::string_view name, Json value)
{
    edit(name) = std::move(value);
    return *this;
}

Json& Json::add(Json value)
{
    open(Kind::List, 1);
    new (values() + m_size++) Json(std::move(value));
    return *this;
}

Json& Json::edit(std::string_view name)
{
    // Room for a new member is asked for even if the name is found, so any call may move the
    // values, and references from earlier calls then no longer hold.
    const std::span<Json> all = open(Kind::Object, 2);
    for (size_t i = 0; i < all.size(); i += 2)
        if (all[i].text() == name)
            return all[i + 1];
    new (values() + m_size++) Json(name);
    return *new (values() + m_size++) Json;
}

Json& Json::edit(size_t index)
{
    return open(Kind::List, 0)[index];
}

void Json::remove(std::string_view name)
{
    // Without this, open() would turn a value of another kind into an empty object.
    if (!has(name))
        return;
    const std::span<Json> all = open(Kind::Object, 0);
    for (size_t i = 0; i < all.size(); i += 2)
        if (all[i].text() == name) {
            std::destroy_n(&all[i], 2);
            m_size -= 2;
            // The rest closes up, so the order stays. With three members, removing the second has
            // i at 2 and m_size down to 4, and the 2 values of the third move up.
            std::memmove(static_cast<void*>(&all[i]), &all[i] + 2, (m_size - i) * sizeof(Json));
            return;
        }
}

struct Json::Reader {
    Piece* last = nullptr;
    char *at = nullptr, *end = nullptr;
    size_t nextPiece;

    ~Reader() { Piece::free(last); }

    char* take(size_t bytes)
    {
        bytes = (bytes + alignof(Json) - 1) & ~(alignof(Json) - 1);
        // What is left of the old piece is given up. Earlier pieces are never moved, so pointers
        // into them hold while more is read. At first both pointers are null, so the first call
        // gets a piece.
        if (size_t(end - at) < bytes) {
            nextPiece = std::max(nextPiece, sizeof(Piece) + bytes);
            last = new (::operator new(nextPiece)) Piece{last};
            at = reinterpret_cast<char*>(last + 1);
            end = reinterpret_cast<char*>(last) + nextPiece;
        }
        return std::exchange(at, at + bytes);
    }

    // All memory is the document's, so what was read may be moved about as plain bytes.
    void readText(std::string_view text, Json& into)
    {
        if (text.size() > longestShort)
            return into.become(
                Kind::Text, std::memcpy(take(text.size()), text.data(), text.size()), text.size(), Inside);
        // The parser's texts have room behind them: all bytes are copied at once, zeros behind the end.
        static constexpr char kept[2 * sizeof(Json)]
            = "\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff";
        char bytes[sizeof(Json)];
        // For "abc" the mask starts at kept[13]: three bytes of ones, then zeros. At most 15 bytes
        // are kept, so the last one is always zero and free for the tag.
        for (size_t i = 0; i < sizeof(Json); i++)
            bytes[i] = text.data()[i] & kept[sizeof(Json) - text.size() + i];
        std::memcpy(static_cast<void*>(&into), bytes, sizeof into);
        into.m_tag = uint8_t(text.size() << 4 | size_t(Kind::Text));
    }

    Json* readValues(Kind kind, size_t count, Json& into)
    {
        // The size is set at once, though the values are still raw memory, so the caller has to
        // fill every one of them. Only the outermost block gets a document, later in parse().
        auto* block = new (take(sizeof(Block) + count * sizeof(Json))) Block{nullptr, uint32_t(count), false};
        into.become(kind, block + 1, count, Inside);
        return into.values();
    }

    void read(simdjson::dom::array list, Json& into)
    {
        Json* next = readValues(Kind::List, list.size(), into);
        for (const simdjson::dom::element value : list)
            read(value, *next++);
    }
    void read(simdjson::dom::object object, Json& into)
    {
        Json* next = readValues(Kind::Object, object.size() * 2, into);
        for (const auto [name, value] : object) {
            // Name and value alternate, as operator[] and members() expect.
            readText(name, *next++);
            read(value, *next++);
        }
    }

    // In the loops above: a call for each number would take longer than reading it.
    [[gnu::always_inline]] void read(simdjson::dom::element from, Json& into)
    {
        using simdjson::dom::element_type;
        switch (from.type()) {
        case element_type::ARRAY:
            return read(from.get_array().value_unsafe(), into);
        case element_type::OBJECT:
            return read(from.get_object().value_unsafe(), into);
        case element_type::STRING:
            return readText(from.get_string().value_unsafe(), into);
        case element_type::INT64:
            new (&into) Json(from.get_int64().value_unsafe());
            break;
        // The parser uses UINT64 only for numbers too large for int64_t; they become Real and may
        // lose their last digits.
        case element_type::UINT64:
        case element_type::DOUBLE:
            new (&into) Json(from.get_double().value_unsafe());
            break;
        case element_type::BOOL:
            new (&into) Json(from.get_bool().value_unsafe());
            break;
        case element_type::NULL_VALUE:
            new (&into) Json;
            break;
        }
    }
};

std::optional<Json> Json::parse(std::string_view text)
{
    thread_local simdjson::dom::parser parser;
    thread_local std::string padded;
    // simdjson reads past the end of the text, so the room for that is reserved first. The false
    // then tells it to use this buffer as it is instead of copying it.
    padded.reserve(text.size() + simdjson::SIMDJSON_PADDING);
    padded = text;
    simdjson::dom::element document;
    if (parser.parse(padded.data(), padded.size(), false).get(document))
        return {};

    Reader reader{.nextPiece = text.size() * 3 + 64};
    Json read;
    reader.read(document, read);
    // A long text still stands in the reader's pieces, which end with this call, so it is copied
    // out.
    if (!read.apart() || read.kind() == Kind::Text)
        return Json(std::as_const(read));
    // The outermost values move to a block that isn't Inside, so the result can be moved at no
    // cost. It takes over the pieces, and leaving null in the reader keeps its destructor from
    // freeing them. With changed at false, the end of an unedited document frees just the pieces
    // and this block.
    Json whole = make(read.kind(), read.m_size);
    std::memcpy(static_cast<void*>(whole.values()), read.values(), read.m_size * sizeof(Json));
    whole.m_size = read.m_size;
    Block::of(whole).document = std::exchange(reader.last, nullptr);
    Block::of(whole).changed = false;
    return whole;
}

namespace {

void writeText(std::string_view text, std::string& out)
{
    out += '"';
    size_t written = 0;
    for (size_t i = 0; i < text.size(); i++) {
        const char c = text[i];
        // Without the cast, bytes of 0x80 and up could be negative and pass for control
        // characters.
        if (uint8_t(c) >= ' ' && c != '"' && c != '\\')
            continue;
        // Plain stretches are added in one go: for a"b, first the a, then the escaped quote, and
        // the b after the loop.
        out += text.substr(written, i - written);
        written = i + 1;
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
    out += text.substr(written);
    out += '"';
}

template <class T> void writeNumber(T value, std::string& out)
{
    char digits[32];
    const std::string_view text(digits, std::to_chars(digits, std::end(digits), value).ptr - digits);
    out += text;
    // 8.0 comes out as "8" and would be read back as an Integer.
    if (std::is_floating_point_v<T> && text.find_first_of(".e") == text.npos)
        out += ".0";
}

// Bytes that are no UTF-8 would make the whole text unreadable.
std::string withoutBrokenLetters(const std::string& text)
{
    std::string out;
    for (size_t i = 0, length; i < text.size(); i += length) {
        const uint8_t c = text[i];
        // The first byte tells the length. If the letter is broken, just one byte is replaced and
        // the next is looked at afresh, so a quote right behind half a letter survives and the
        // JSON stays whole.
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
        // JSON has no form for infinity or NaN.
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
