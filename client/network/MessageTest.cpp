/*
 * Checks how messages become JSON and are read again, how refusals are told from results, and what
 * the wire lets through. A few small structs made for the purpose bring the different kinds of
 * field with them: an enum, an optional, a list with places, a map, a raw Json. They are written
 * and compared with JSON texts, or such texts are read and the struct or the fault is looked at.
 * The tests share no state.
 */
#include "network/Message.h"
#include "network/Place.h"
#include "network/Wire.h"

#include "engine/Coding.h"

#include <gtest/gtest.h>

namespace {

enum class HeroId : int {};

struct Reward {
    HeroId id{};
    std::optional<int> num;
    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
    }
};

struct Shown {
    int flag = 0;
    int count = 0;
    void entries(auto& entry)
    {
        entry(flag);
        // The list [1] is enough: this place falls back to 0, while the first has nothing to fall
        // back on.
        entry(count, 0);
    }
};

struct drawResult {
    using Form = ReturnReply;
    std::vector<Reward> rewards;
    Shown dot;
    std::string title;
    std::map<HeroId, int> souls;
    void fields(auto& field)
    {
        // Read first, though the texts below put it last, so the reader has to find it by its name
        // and not by its place.
        field("souls", souls, std::map<HeroId, int>());
        field("rewards", rewards);
        field("dot", dot);
        field("title", title, "无名");
    }
};

struct drawHero {
    static constexpr auto route = "shop/draw";
    using Reply = drawResult;
    std::string kind;
    int times = 0;
    // Keeps the kind it came in: "7" stays a text, 7 a number.
    Json bag;
    std::optional<std::string> friendName;
    void fields(auto& field)
    {
        field("t", kind);
        field("n", times);
        field("bag", bag);
        field("friend", friendName);
    }
};

struct Grown {
    using Form = FlatReply;
    int silver = 0;
    bool full = false;
    void fields(auto& field)
    {
        field("silver", silver);
        field("full", full);
    }
};

// Drops the fault, since its callers only ask whether there is a result. A text that is no JSON
// throws in value().
template <class Reply> std::optional<Reply> resultOf(const char* text)
{
    Message::Fault fault;
    return Message::result<Reply>(Json::parse(text).value(), fault);
}

Json json(const char* text)
{
    return Json::parse(text).value();
}

}

TEST(Message, WritesEachFieldAsItsTypeSays)
{
    // The route "shop/draw" is split at its slash into m and a. friendName is unset and leaves no
    // member behind.
    EXPECT_EQ(
        Message::request(drawHero{"8", 8, "7"}), json(R"({"m":"shop","a":"draw","t":"8","n":8,"bag":"7"})"));
    // An unset num is left out, but a num of 0 is written. The map's key 7 becomes the name "7".
    // souls is written first and expected last, so the comparison must not hang on the order of
    // members.
    EXPECT_EQ(Message::reply(drawResult{{{HeroId(3), {}}, {HeroId(4), 0}}, {1, 5}, "得", {{HeroId(7), 2}}}),
        json(
            R"({"err":"","errCode":0,"rtnObj":{"rewards":[{"id":3},{"id":4,"num":0}],"dot":[1,5],"title":"得","souls":{"7":2}}})"));
    EXPECT_EQ(Message::reply(Done<NumberedReply>()), json(R"({"0":""})"));
}

TEST(Message, ReadsWhatItWrote)
{
    Message::Fault fault;
    // The request also holds m and a, which drawHero doesn't name; the reader passes over them.
    const auto draw = Message::read<drawHero>(
        Message::request(drawHero{"8", 8, 7, "阿苇"}), Message::Reading::Loose, fault);
    ASSERT_TRUE(draw) << fault.text();
    EXPECT_EQ(draw->kind, "8");
    EXPECT_EQ(draw->bag, Json(7));
    EXPECT_EQ(draw->friendName, "阿苇");

    const auto result = Message::result<drawResult>(
        json(R"({"rtnObj":{"rewards":[{"id":3}],"dot":[1],"souls":{"7":2}}})"), fault);
    ASSERT_TRUE(result) << fault.text();
    EXPECT_EQ(result->rewards[0].id, HeroId(3));
    EXPECT_EQ(result->title, "无名");
    EXPECT_EQ(result->souls.at(HeroId(7)), 2);
}

TEST(Message, SaysWhatIsWrongWithAReply)
{
    // Only the first fault in the order of fields() is told, and it gathers its path on the way
    // out: id, then [1], rewards and rtnObj. The id "1" passes as a number, "1a" doesn't.
    // 1900000000 fits an int but lies above 1073741823, the half that a loose reading allows.
    const std::pair<const char*, const char*> cases[] = {
        {R"({})", "rtnObj is missing"},
        {R"({"rtnObj":[]})", "rtnObj is no object"},
        {R"({"rtnObj":{"dot":[1]}})", "rtnObj.rewards is missing"},
        {R"({"rtnObj":{"rewards":{},"dot":[1]}})", "rtnObj.rewards is no list"},
        {R"({"rtnObj":{"rewards":[{"id":"1"},{"id":"1a"}],"dot":[1]}})",
            "rtnObj.rewards[1].id is no whole number"},
        {R"({"rtnObj":{"rewards":[{"id":1900000000}],"dot":[1]}})", "rtnObj.rewards[0].id is too large"},
        {R"({"rtnObj":{"rewards":[{"id":1e300}],"dot":[1]}})", "rtnObj.rewards[0].id is too large"},
        {R"({"rtnObj":{"rewards":[{"id":1,"num":true}],"dot":[1]}})",
            "rtnObj.rewards[0].num is no whole number"},
        {R"({"rtnObj":{"rewards":[],"dot":[1.5]}})", "rtnObj.dot[0] is no whole number"},
        {R"({"rtnObj":{"rewards":[],"dot":[1],"title":[7]}})", "rtnObj.title is no text"},
    };
    for (const auto& [reply, what] : cases) {
        // A new one for each case, because the readers skip their fields once a fault is set.
        Message::Fault fault;
        EXPECT_FALSE(Message::result<drawResult>(json(reply), fault));
        EXPECT_EQ(fault.text(), what);
    }
}

TEST(Message, APlaceBeyondTheLastIsUnreadable)
{
    // 1 and 3 are the outermost places that can be read, 0 and 4 their neighbours outside.
    for (const int number : {0, 1, 3, 4}) {
        Message::Fault fault;
        const auto place = Message::read<Message::Place<1, 3>>(Json(number), Message::Reading::Loose, fault);
        EXPECT_EQ(place.has_value(), number >= 1 && number <= 3) << number;
        EXPECT_EQ(bool(fault), !place);
    }
}

TEST(Message, SuccessIsSaidInTheFormOfTheAction)
{
    const Json reply = json(R"({"silver":7,"full":true,"err":"","errCode":0})");
    EXPECT_EQ(Message::reply(Grown{7, true}), reply);
    EXPECT_FALSE(Message::refused(reply));
    // A loose reading takes the text "7" for a number and 1 for true.
    const auto read = resultOf<Grown>(R"({"err":"","silver":"7","full":1})");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->silver, 7);
    EXPECT_TRUE(read->full);

    // Both fields are there, but without err nothing says that the action succeeded.
    EXPECT_FALSE(resultOf<Grown>(R"({"silver":7,"full":true})"));
    EXPECT_FALSE(resultOf<Done<NumberedReply>>("{}"));
    EXPECT_TRUE(resultOf<Done<NumberedReply>>(R"({"0":""})"));
}

TEST(Message, ServersReadNumbersAndTextsAlike)
{
    Message::Fault fault;
    const auto draw
        = Message::read<drawHero>(json(R"({"t":8,"n":"8","bag":1})"), Message::Reading::Loose, fault);
    ASSERT_TRUE(draw) << fault.text();
    EXPECT_EQ(draw->kind, "8");
    EXPECT_EQ(draw->times, 8);
}

TEST(Message, TellsRefusalsFromResults)
{
    struct Case {
        const char* reply;
        int code;
        const char* text;
    };
    // The code comes from errCode, else from errorCode, else from "0" if its whole text is a
    // number. Without any of these it stays 0, and the text alone makes the refusal.
    for (const Case& c : {
             Case{R"({"err":"no gold","errCode":100004})", 100004, "no gold"},
             {R"({"0":"名字已被占用"})", 0, "名字已被占用"},
             {R"({"0":"1201"})", 1201, "1201"},
             {R"({"0":"91_5"})", 0, "91_5"},
             {R"({"errorCode":101,"rtnObj":{}})", 101, ""},
         }) {
        const auto refusal = Message::refused(json(c.reply));
        ASSERT_TRUE(refusal) << c.reply;
        EXPECT_EQ(refusal->code, c.code) << c.reply;
        EXPECT_EQ(refusal->text, c.text) << c.reply;
    }
    EXPECT_FALSE(Message::refused(Message::reply(drawResult())));
    EXPECT_FALSE(Message::refused(Message::reply(Done<NumberedReply>())));
    // Beside err, "0" is a result, so 640 must not be taken for an error code.
    EXPECT_FALSE(Message::refused(json(R"({"err":"","errCode":0,"0":640})")));
    EXPECT_EQ(Message::refused(Message::refusal({7, ""}, NumberedReply()))->code, 7);
}

TEST(Wire, CarriesMessagesAndRefusesDamage)
{
    for (const bool coded : {true, false}) {
        const Wire wire{.coded = coded};
        const Json message = Json::object({{"m", "usr"}, {"name", "守灯人"}});
        EXPECT_EQ(wire.readRequest(wire.writeRequest(message)), message);
        EXPECT_EQ(wire.readReply(wire.writeReply(message)), message);
        EXPECT_FALSE(wire.readRequest("[]"));
        EXPECT_FALSE(wire.readReply("\x78\x9cgarbage"));
    }
    const Wire wire, other{.key = "another key"};
    // The two wires differ in nothing but the key.
    EXPECT_FALSE(wire.readRequest(other.writeRequest(Json::object())));
    EXPECT_FALSE(wire.readReply(Coding::deflate("[1]")));
    // An empty reply is no damage: it is read as an empty Json.
    EXPECT_EQ(wire.readReply(Coding::deflate("")), Json());
    // 9 << 20 is 9437184 blanks. They stand in well-formed JSON, and the reply is refused all the
    // same.
    EXPECT_FALSE(wire.readReply(Coding::deflate(R"({"a":")" + std::string(9 << 20, ' ') + "\"}")));
}
