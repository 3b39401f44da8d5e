// A JSON value. The number 8 and the text "8" stay apart, as do 8 and 8.0, and members keep their order.
// Reading never fails: what is missing or of another kind gives the value that the caller names.
//     for (const Json& hero : reply["rtnObj"]["heros"])
//         show(hero["name"].text(), hero["lvl"].integer(1));
#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Json {
public:
    enum class Kind : uint8_t { None, Bool, Integer, Real, Text, List, Object };
    struct Member;
    class Members;

    Json() = default;
    Json(std::string_view);
    Json(const std::string& text)
        : Json(std::string_view(text))
    {
    }
    Json(const char* text)
        : Json(std::string_view(text))
    {
    }
    template <std::same_as<bool> T> Json(T);  // A template, so that no pointer turns into true.
    template <std::integral T>
    requires(!std::same_as<T, bool>) Json(T);
    template <std::floating_point T> Json(T);
    template <class T> Json(const std::vector<T>&);

    static Json list(std::initializer_list<Json> = {});
    static Json object(std::initializer_list<std::pair<std::string_view, Json>> = {});

    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(Json) noexcept;
    ~Json();

    static std::optional<Json> parse(std::string_view);  // Nothing when the text is no JSON.
    std::string write() const;

    Kind kind() const { return Kind(m_tag & 7); }
    explicit operator bool() const { return kind() != Kind::None; }
    bool operator==(const Json&) const;

    // Numbers are also read from texts that hold one, since servers mix the two.
    int64_t integer(int64_t otherwise = 0) const;
    double number(double otherwise = 0) const;
    bool truth(bool otherwise = false) const;
    std::string_view text(std::string_view otherwise = {}) const;  // Lives as long as this value.
    std::string plain() const;  // A text as it is, everything else as it is written.

    const Json& operator[](std::string_view name) const;
    template <std::integral Index> const Json& operator[](Index i) const { return at(size_t(i)); }
    bool has(std::string_view name) const { return bool((*this)[name]); }
    size_t size() const;  // Of a list or an object.
    bool empty() const { return size() == 0; }
    const Json* begin() const { return items().data(); }  // Of a list.
    const Json* end() const { return begin() + items().size(); }
    std::span<const Json> items() const;
    Members members() const;  // Of an object: for (auto [name, value] : json.members())

    // An empty value becomes an object or a list by these.
    Json& set(std::string_view name, Json);
    Json& add(Json);
    Json& edit(std::string_view name);  // The member itself, made when missing.
    Json& edit(size_t index);  // Of a list that has it.
    void remove(std::string_view name);

private:
    struct Piece;
    struct Block;
    struct Reader;
    static constexpr uint8_t Apart = 8;  // The text or the values stand in memory of their own
    static constexpr uint8_t Inside = 16;  // or of the parsed document around them.

    bool apart() const { return m_tag & Apart; }
    bool inside() const { return apart() && (m_tag & Inside); }
    Json* values() const { return reinterpret_cast<Json*>(m_word); }
    const Json& at(size_t index) const;
    static Json make(Kind, size_t room);
    void become(Kind, void* memory, size_t size, uint8_t inside = 0);
    std::span<Json> open(Kind, size_t more);
    int64_t converted(int64_t otherwise) const;  // Of a value that is of another kind.
    double converted(double otherwise) const;
    bool same(const Json& shortText) const;
    void write(std::string&) const;

    // Sixteen bytes: a number, a pointer with a size, or a text of up to 15 bytes, whose length is the upper
    // half of the tag. Its lower half is the kind.
    uint64_t m_word = 0;
    uint32_t m_size = 0;
    uint8_t m_more[3] = {};
    uint8_t m_tag = uint8_t(Kind::None);
};

struct Json::Member {
    std::string_view name;
    const Json& value;
};

class Json::Members {
public:
    struct Iterator {
        const Json* at;
        Member operator*() const { return {at[0].text(), at[1]}; }
        Iterator& operator++() { return at += 2, *this; }
        bool operator==(const Iterator&) const = default;
    };
    explicit Members(std::span<const Json> flat)
        : m_flat(flat)
    {
    }
    Iterator begin() const { return {m_flat.data()}; }
    Iterator end() const { return {m_flat.data() + m_flat.size()}; }

private:
    std::span<const Json> m_flat;
};

inline int64_t Json::integer(int64_t otherwise) const
{
    return kind() == Kind::Integer ? int64_t(m_word) : converted(otherwise);
}

inline double Json::number(double otherwise) const
{
    return kind() == Kind::Real   ? std::bit_cast<double>(m_word)
        : kind() == Kind::Integer ? double(int64_t(m_word))
                                  : converted(otherwise);
}

inline std::string_view Json::text(std::string_view otherwise) const
{
    if (kind() != Kind::Text)
        return otherwise;
    return apart() ? std::string_view(reinterpret_cast<const char*>(m_word), m_size)
                   : std::string_view(reinterpret_cast<const char*>(this), m_tag >> 4);
}

inline size_t Json::size() const
{
    return kind() == Kind::List ? m_size : kind() == Kind::Object ? m_size / 2 : 0;
}

inline std::span<const Json> Json::items() const
{
    return {values(), kind() == Kind::List ? m_size : 0};
}

inline Json::Members Json::members() const
{
    return Members({values(), kind() == Kind::Object ? m_size : 0});
}

template <std::same_as<bool> T>
Json::Json(T value)
    : m_word(value)
    , m_tag(uint8_t(Kind::Bool))
{
}

template <std::integral T>
requires(!std::same_as<T, bool>) Json::Json(T value)
    : m_word(uint64_t(int64_t(value)))
    , m_tag(uint8_t(Kind::Integer))
{
}

template <std::floating_point T>
Json::Json(T value)
    : m_word(std::bit_cast<uint64_t>(double(value)))
    , m_tag(uint8_t(Kind::Real))
{
}

template <class T>
Json::Json(const std::vector<T>& values)
    : Json(list())
{
    for (const T& value : values)
        add(value);
}
