/*
 * Measures what a server's reply costs, from packed bytes to values in use. A made-up list of
 * heroes in JSON is packed and then read back in two ways: libdeflate with simdjson is the work by
 * hand, Coding::inflate with Json::parse is the client's. Both walk the whole tree and add up what
 * they find, so that no part of it stays unvisited. A last row turns the reply into a typed
 * message instead, through the fields methods of the structs.
 */
#include "Bench.h"

#include "engine/Coding.h"
#include "network/Message.h"

#include <libdeflate.h>
#include <simdjson.h>

namespace {

// Heroes as a server lists them.
std::string reply(size_t size)
{
    std::string text = R"({"0":"","code":0,"time":1700000000,"list":[)";
    for (int i = 0; text.size() < size; i++) {
        // Spreads values without chance, so runs get the same text: hero 2 has the kind 2 * 7919 %
        // 300 = 238. The product with 104729 fits an int up to i = 20504, which bounds the size
        // that can be asked for.
        const auto some = [i](int prime, int below) { return std::to_string(i * prime % below); };
        text += std::string(i ? "," : "") + R"({"id":)" + std::to_string(100000 + i) + R"(,"kind":)"
            + some(7919, 300) + R"(,"name":"青龙)" + some(31, 100) + R"(","level":)" + some(37, 120)
            + R"(,"exp":)" + some(104729, 1000000) + R"(,"rate":0.)" + some(613, 1000) + R"(,"skills":[)"
            + some(41, 900) + "," + some(43, 900) + "," + some(47, 900) + R"(],"equip":{"weapon":)"
            + some(53, 5000) + R"(,"armour":)" + some(59, 5000) + R"(},"locked":)"
            + (i % 2 ? "true" : "false") + R"(,"note":""})";
    }
    return text + "]}";
}

struct Hero {
    struct Equipment {
        int weapon, armour;
        void fields(auto& field) { field("weapon", weapon), field("armour", armour); }
    };
    int id, kind, level, exp;
    std::string name, note;
    double rate;
    std::vector<int> skills;
    Equipment equip;
    bool locked;
    // Names the key of each member once; what happens to the pair is up to field.
    void fields(auto& field)
    {
        field("id", id), field("kind", kind), field("name", name), field("level", level), field("exp", exp);
        field("rate", rate), field("skills", skills), field("equip", equip), field("locked", locked);
        field("note", note);
    }
};

struct Heroes {
    using Form = NumberedReply;
    std::vector<Hero> list;
    void fields(auto& field) { field("list", list); }
};

size_t countHeroes(const Json& reply)
{
    Message::Fault fault;
    return Message::result<Heroes>(reply, fault).value().list.size();
}

// Texts count with their length, so {"a":[1,2],"b":"xy"} gives 1 + 2 + 2 = 5.
double sum(const Json& json)
{
    double all = 0;
    switch (json.kind()) {
    case Json::Kind::List:
        for (const Json& value : json)
            all += sum(value);
        return all;
    case Json::Kind::Object:
        for (const auto& [name, value] : json.members())
            all += sum(value);
        return all;
    case Json::Kind::Text:
        return double(json.text().size());
    default:
        return json.number();
    }
}

double sum(simdjson::dom::element value)
{
    using Type = simdjson::dom::element_type;
    double all = 0;
    switch (value.type()) {
    case Type::ARRAY:
        for (const auto one : value.get_array())
            all += sum(one);
        return all;
    case Type::OBJECT:
        for (const auto& [name, one] : value.get_object())
            all += sum(one);
        return all;
    case Type::STRING:
        return double(value.get_string().value_unsafe().size());
    case Type::INT64:
    case Type::DOUBLE:
        // The case has settled the type, so no error needs checking; get_double also converts
        // whole numbers.
        return value.get_double().value_unsafe();
    default:
        return 0;
    }
}

const Bench replies("replies", [] {
    for (const size_t size : {200'000, 2'000'000}) {
        const std::string text = reply(size), packed = Coding::deflate(text);
        simdjson::dom::parser parser;
        const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> unpacker(
            libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
        // simdjson may read past the end of its input. The false given to parse says that this
        // padding is there and no copy is needed.
        std::string room(text.size() + simdjson::SIMDJSON_PADDING, '\0');
        // Volatile, so that the compiler can't drop the sums as unused.
        volatile double result = 0;
        const auto byHand = [&] {
            // With nullptr for the actual size, the output must fill exactly text.size() bytes.
            libdeflate_zlib_decompress(
                unpacker.get(), packed.data(), packed.size(), room.data(), text.size(), nullptr);
            result = sum(parser.parse(room.data(), text.size(), false).value());
        };
        const std::string name = "a reply of " + std::to_string(size / 1000) + " KB, every value read";
        // A larger one needs memory that is given back, and is read by another thread: what is felt is the
        // next row.
        const bool isUsual = size < 1'000'000;
        compare(
            name, byHand, [&] { result = sum(*Json::parse(*Coding::inflate(packed))); }, isUsual ? 1.2 : 0);
        // Parsed outside the measured call: the client's side of the next row is the walk alone,
        // beside unpacking, parsing and walking by hand, hence the low goal of 0.35.
        const Json ready = *Json::parse(text);
        compare(
            "    of it while the stage waits", byHand, [&] { result = sum(ready); }, 0.35);
        compare(
            "    read into a message, field by field", byHand,
            [&] { result = double(countHeroes(*Json::parse(*Coding::inflate(packed)))); }, 0);
    }
});

}
