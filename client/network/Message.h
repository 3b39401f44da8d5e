// How server messages are written as JSON and read again. A message or a part of one is a struct that names
// its fields once, for both ends:
//
//     struct Reward {
//         int id = 0;
//         std::optional<int> num;
//         std::string text;
//         void fields(auto& field)
//         {
//             field("id", id);  // Its C++ type decides the kind of the JSON value.
//             field("num", num);  // An empty optional is left out.
//             field("txt", text, "");  // When a reader doesn't find it, it gets what stands behind.
//         }
//     };
//
// A struct with entries(auto& entry) in place of fields is a list whose places have meanings: entry(id).
// A member of type Json takes what comes, for fields that are a number at one time and a text at another.
#pragma once

#include "engine/Json.h"
#include "engine/Log.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <concepts>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// The forms in which actions answer; a reply names its own: using Form = NumberedReply;
struct NumberedReply { };  // {"0": "", "1": ..., "2": ...}; a text in "0" refuses.
struct ReturnReply { };  // {"err": "", "errCode": 0, "rtnObj": {...}}
struct FlatReply : ReturnReply { };  // {"err": "", "errCode": 0, "pet": ..., "silver": ...}

template <class Reply> struct Done {  // The reply of an action that only says that it's done.
    using Form = Reply;
    void fields(auto&) { }
};

// What a server answers when it won't do what it was asked.
struct Refusal {
    int code = 0;  // A row of the error table, 0 when there is only a text.
    std::string text;
};

namespace Message {

enum class Reading {
    Exact,  // A number is a number, a text a text.
    Loose,  // Servers and clients mix the two: either is taken for the other where no meaning is lost.
    Stored,  // Besides, what is missing keeps the value it has: older versions did not know it.
};

// What is wrong with a value that was read: "rtnObj.heros[2].lvl is missing".
class Fault {
public:
    const std::string& text() const { return m_text; }
    explicit operator bool() const { return !m_text.empty(); }

    bool is(std::string_view what)
    {
        m_text = " " + std::string(what);
        return false;
    }
    bool in(std::string_view place)
    {
        m_text = std::string(place) + (m_text[0] == ' ' || m_text[0] == '[' ? "" : ".") + m_text;
        return false;
    }
    bool in(size_t place) { return in("[" + std::to_string(place) + "]"); }

private:
    std::string m_text;
};

// A list that doesn't fail for an entry that can't be read: the entry is left out, and the log says why.
template <class T> struct Readable : std::vector<T> {
    using std::vector<T>::vector;
};

// A part without which the rest is still worth having: empty when it can't be read, and the log says why.
template <class T> struct IfReadable : std::optional<T> {
    using std::optional<T>::optional;
};

template <class T> Json write(T& value);
template <class T> bool read(const Json&, T& value, Reading, Fault&);

class FieldWriter {
public:
    template <class T> void operator()(std::string_view name, T& value, const auto&... /*otherwise*/)
    {
        if (Json json = write(value))
            m_json.set(name, std::move(json));
    }
    Json take() { return std::move(m_json); }

private:
    Json m_json = Json::object();
};

class FieldReader {
public:
    FieldReader(const Json& json, Reading reading, Fault& fault)
        : m_json(json)
        , m_next(json.members().begin())
        , m_reading(reading)
        , m_fault(fault)
    {
    }
    template <class T> void operator()(std::string_view name, T& value) { take(find(name), name, value); }
    template <class T> void operator()(std::string_view name, T& value, const auto& otherwise)
    {
        if (const Json& found = find(name))
            take(found, name, value);
        else
            value = otherwise;
    }

private:
    template <class T> void take(const Json& found, std::string_view name, T& value)
    {
        if (!m_fault && !read(found, value, m_reading, m_fault))
            m_fault.in(name);
    }
    // Most fields stand in the order in which they are read.
    const Json& find(std::string_view name)
    {
        if (m_next == m_json.members().end() || (*m_next).name != name)
            return m_json[name];
        const Json& found = (*m_next).value;
        ++m_next;
        return found;
    }

    const Json& m_json;
    Json::Members::Iterator m_next;
    Reading m_reading;
    Fault& m_fault;
};

class EntryWriter {
public:
    template <class T> void operator()(T& value, const auto&... /*otherwise*/) { m_json.add(write(value)); }
    Json take() { return std::move(m_json); }

private:
    Json m_json = Json::list();
};

class EntryReader {
public:
    EntryReader(const Json& json, Reading reading, Fault& fault)
        : m_json(json)
        , m_reading(reading)
        , m_fault(fault)
    {
    }
    template <class T> void operator()(T& value)
    {
        const size_t place = m_next++;
        if (!m_fault && !read(m_json[place], value, m_reading, m_fault))
            m_fault.in(place);
    }
    template <class T> void operator()(T& value, const auto& otherwise)
    {
        if (m_json[m_next])
            return (*this)(value);
        value = otherwise;
        m_next++;
    }

private:
    const Json& m_json;
    Reading m_reading;
    Fault& m_fault;
    size_t m_next = 0;
};

template <class T>
concept Fields = requires(T& value, FieldWriter& field)
{
    value.fields(field);
};
template <class T>
concept Entries = requires(T& value, EntryWriter& entry)
{
    value.entries(entry);
};

template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isIfReadable = false;
template <class T> constexpr bool isIfReadable<IfReadable<T>> = true;
template <class T> constexpr bool isArray = false;
template <class T, size_t n> constexpr bool isArray<std::array<T, n>> = true;
template <class T> constexpr bool isVector = false;
template <class T> constexpr bool isVector<std::vector<T>> = true;
template <class T> constexpr bool isReadable = false;
template <class T> constexpr bool isReadable<Readable<T>> = true;
template <class T> constexpr bool isMap = false;
template <class Key, class T> constexpr bool isMap<std::map<Key, T>> = true;

template <class T> Json write(T& value)
{
    if constexpr (Fields<T>) {
        FieldWriter writer;
        value.fields(writer);
        return writer.take();
    } else if constexpr (Entries<T>) {
        EntryWriter writer;
        value.entries(writer);
        return writer.take();
    } else if constexpr (isOptional<T> || isIfReadable<T>) {
        return value ? write(*value) : Json();
    } else if constexpr (isArray<T> || isVector<T> || isReadable<T>) {
        Json list = Json::list();
        for (auto& one : value)
            list.add(write(one));
        return list;
    } else if constexpr (isMap<T>) {
        Json object = Json::object();
        for (auto& [key, one] : value)
            object.set(write(key).plain(), write(one));
        return object;
    } else if constexpr (std::is_enum_v<T>) {
        return Json(std::underlying_type_t<T>(value));
    } else {
        return Json(value);
    }
}

// Numbers that come from the other end keep to half of what their type holds. So two of them can be added,
// and one be turned round or counted up, without a thought.
template <std::integral T> constexpr T most = std::numeric_limits<T>::max() / 2;

// What was worked out of them in a wider type, as a number like them:  asCount(int64_t(good.num) * times)
template <class Wide> int asCount(Wide number)
{
    static_assert(sizeof(Wide) > sizeof(int));
    return int(std::clamp<Wide>(number, -most<int>, most<int>));
}

template <std::integral T> bool readWhole(const Json& json, T& value, Reading reading, Fault& fault)
{
    const double number = json.number(NAN);
    if (json.kind() == Json::Kind::Bool || (json.kind() == Json::Kind::Text && reading == Reading::Exact)
        || number != std::floor(number))
        return fault.is("is no whole number");
    if (json.integer(0) != json.integer(1) || !std::in_range<T>(json.integer()))
        return fault.is("is too large");
    if (reading == Reading::Loose && (json.integer() > most<T> || json.integer() < -int64_t(most<T>)))
        return fault.is("is too large");
    value = T(json.integer());
    return true;
}

template <class T> bool readList(const Json& json, T& value, Reading reading, Fault& fault)
{
    if (json.kind() != Json::Kind::List)
        return fault.is("is no list");
    if constexpr (isVector<T>) {
        value.assign(json.size(), {});
    } else if (json.size() != value.size()) {
        return fault.is("is a list of another length");
    }
    for (size_t i = 0; i < json.size(); i++)
        if (!read(json[i], value[i], reading, fault))
            return fault.in(i);
    return true;
}

inline bool readTruth(const Json& json, bool& value, Reading reading, Fault& fault)
{
    const bool isText = json.kind() == Json::Kind::Text && json.integer(0) == json.integer(1);
    if (json.kind() != Json::Kind::Bool
        && (reading == Reading::Exact || (json.kind() != Json::Kind::Integer && !isText)))
        return fault.is("is neither true nor false");
    value = isText ? json.integer() != 0 : json.truth();
    return true;
}

inline bool readText(const Json& json, std::string& value, Reading reading, Fault& fault)
{
    const bool isNumber = json.kind() == Json::Kind::Integer || json.kind() == Json::Kind::Real;
    if (json.kind() != Json::Kind::Text && (reading == Reading::Exact || !isNumber))
        return fault.is("is no text");
    value = json.plain();
    return true;
}

template <class T> bool readSome(const Json& json, Readable<T>& value, Reading reading, Fault& fault)
{
    if (json.kind() != Json::Kind::List)
        return fault.is("is no list");
    value.clear();
    value.reserve(json.size());
    for (size_t i = 0; i < json.size(); i++) {
        Fault odd;
        if (!read(json[i], value.emplace_back(), reading, odd)) {
            value.pop_back();
            odd.in(i);
            logLine("left out: " + odd.text());
        }
    }
    return true;
}

// Servers write a map by number as a list, too, when no number is missing. Its first entry is number 1.
template <std::integral Key, class T>
bool readNumbered(const Json& json, std::map<Key, T>& value, Reading reading, Fault& fault)
{
    value.clear();
    for (size_t i = 0; i < json.size(); i++)
        if (!read(json[i], value[Key(i + 1)], reading, fault))
            return fault.in(i);
    return true;
}

template <class T> bool read(const Json& json, T& value, Reading reading, Fault& fault)
{
    if constexpr (std::same_as<T, Json>) {
        value = json;
        return json || reading == Reading::Stored || fault.is("is missing");
    } else if constexpr (isOptional<T>) {
        if (!json)
            return value.reset(), true;
        return read(json, value.emplace(typename T::value_type()), reading, fault);
    } else if constexpr (isIfReadable<T>) {
        Fault odd;
        if (json && read(json, value.emplace(typename T::value_type()), reading, odd))
            return true;
        value.reset();
        if (odd)
            logLine("left out: a part" + odd.text());
        return true;
    } else {
        if (!json)
            return reading == Reading::Stored || fault.is("is missing");
        if constexpr (Fields<T>) {
            if (json.kind() != Json::Kind::Object)
                return fault.is("is no object");
            FieldReader reader(json, reading, fault);
            value.fields(reader);
            return !fault;
        } else if constexpr (Entries<T>) {
            if (json.kind() != Json::Kind::List)
                return fault.is("is no list");
            EntryReader reader(json, reading, fault);
            value.entries(reader);
            return !fault;
        } else if constexpr (isArray<T> || isVector<T>) {
            return readList(json, value, reading, fault);
        } else if constexpr (isReadable<T>) {
            return readSome(json, value, reading, fault);
        } else if constexpr (isMap<T>) {
            if constexpr (std::integral<typename T::key_type>)
                if (json.kind() == Json::Kind::List)
                    return readNumbered(json, value, reading, fault);
            if (json.kind() != Json::Kind::Object)
                return fault.is("is no object");
            value.clear();
            for (auto [name, one] : json.members()) {
                typename T::key_type key{};  // A number or a text.
                if (!read(Json(name), key, Reading::Loose, fault) || !read(one, value[key], reading, fault))
                    return fault.in(name);
            }
            return true;
        } else if constexpr (std::same_as<T, bool>) {
            return readTruth(json, value, reading, fault);
        } else if constexpr (std::is_enum_v<T>) {
            static_assert(
                requires { T{0}; },
                "enum X : int: without a type, numbers that it doesn't name are undefined");
            std::underlying_type_t<T> number{};
            const bool good = readWhole(json, number, reading, fault);
            value = T(number);
            return good;
        } else if constexpr (std::integral<T>) {
            return readWhole(json, value, reading, fault);
        } else if constexpr (std::floating_point<T>) {
            if ((json.kind() == Json::Kind::Text && reading == Reading::Exact)
                || std::isnan(json.number(NAN)))
                return fault.is("is no number");
            value = T(json.number());
            return true;
        } else {
            static_assert(std::same_as<T, std::string>, "a server message has no value of this type");
            return readText(json, value, reading, fault);
        }
    }
}

template <class T> std::optional<T> read(const Json& json, Reading reading, Fault& fault)
{
    std::optional<T> value(std::in_place);
    if (!read(json, *value, reading, fault))
        value.reset();
    return value;
}

// {"m": "battle", "a": "batBuy", ...}; the route of the action is "battle/batBuy".
template <class Action> Json request(Action action)
{
    constexpr std::string_view route = Action::route;
    constexpr size_t slash = route.find('/');
    Json json = write(action);
    if (slash != route.npos)
        json.set("m", route.substr(0, slash));
    json.set("a", route.substr(slash + 1));
    return json;
}

std::string route(const Json& request);

template <class Reply> Json reply(Reply result)
{
    if constexpr (std::same_as<typename Reply::Form, NumberedReply>) {
        Json json = write(result);
        json.set("0", "");
        return json;
    } else if constexpr (std::same_as<typename Reply::Form, FlatReply>) {
        Json json = write(result);
        json.set("err", "").set("errCode", 0);
        return json;
    } else {
        return Json::object({{"err", ""}, {"errCode", 0}, {"rtnObj", write(result)}});
    }
}

// A refusal that concerns no action in particular (an old session) has the second form everywhere.
Json refusal(const Refusal&, ReturnReply = {});
Json refusal(const Refusal&, NumberedReply);

std::optional<Refusal> refused(const Json& reply);

// The result of a reply that is no refusal.
template <class Reply> std::optional<Reply> result(const Json& reply, Fault& fault)
{
    constexpr bool numbered = std::same_as<typename Reply::Form, NumberedReply>;
    if constexpr (numbered || std::same_as<typename Reply::Form, FlatReply>) {
        if (!reply.has(numbered ? "0" : "err"))
            return fault.is("no word of success"), std::nullopt;
        return read<Reply>(reply, Reading::Loose, fault);
    } else {
        auto result = read<Reply>(reply["rtnObj"], Reading::Loose, fault);
        if (fault)
            fault.in("rtnObj");
        return result;
    }
}

}
