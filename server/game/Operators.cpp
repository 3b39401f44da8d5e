/*
 * Keeps the operators' words and gift codes up to date from operators.json and brings news to
 * players with their hearts. Operators::of looks at the file at each call and lets a readable one
 * replace what the world holds; check is the gate for its contents. tellWorld adds a numbered line
 * to the world's news, and tellLines gives a player those above the number he has heard.
 * tellUrgent keeps a record of its own for each player, because its texts are told twice.
 */
#include "server/game/Operators.h"

#include "engine/Date.h"
#include "engine/Log.h"
#include "server/Written.h"
#include "server/game/Adds.h"
#include "server/game/Exists.h"
#include "server/game/Latest.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

#include <algorithm>
#include <set>

namespace {

constexpr size_t s_kept = 20;  // Older news is none.

// Numbers go on when old items drop out of latest, so a player's count in HeardNews stays
// comparable.
struct WorldNews {
    static constexpr auto part = "news";
    struct Item {
        int64_t number = 0, role = 0;
        HeartReply::Line line;
        void fields(auto& field)
        {
            field("number", number);
            field("role", role);
            field("line", line);
        }
    };
    int64_t told = 0;  // So many in all.
    std::vector<Item> latest;
    void fields(auto& field)
    {
        field("told", told);
        field("latest", latest);
    }
};

struct HeardNews {
    static constexpr auto part = "heard";
    int64_t lines = 0;
    std::vector<std::string> urgent, urgentOnce;  // Of those that the operators still have told.
    void fields(auto& field)
    {
        field("lines", lines);
        field("urgent", urgent);
        field("urgentOnce", urgentOnce, std::vector<std::string>());
    }
};

// What a player did himself his client tells him, as far as it has lines of its own.
bool isToldByClient(int line)
{
    enum { HeroRecruited = 1, HeroAdvanced = 2, PetSummoned = 6, BookFished = 7 };
    return line == HeroRecruited || line == HeroAdvanced || line == PetSummoned || line == BookFished;
}

// Each of them once.
void tellLines(Role& role, HeartReply& heart)
{
    auto& heard = role.get<HeardNews>();
    const auto& news = role.world.get<WorldNews>();
    heart.lines.emplace();
    // With 5 heard and 30 told, only the kept ones above 5 come; his own are left out where the
    // client tells them.
    for (const auto& item : news.latest)
        if (item.number > heard.lines && (item.role != role.id || !isToldByClient(item.line.id)))
            heart.lines->push_back(item.line);
    // Taken from told, so lines left out above aren't looked at again.
    heard.lines = news.told;
}

// An answer may be lost, so two hearts running bring each text. The client shows it once.
void tellUrgent(Role& role, HeartReply& heart)
{
    auto& heard = role.get<HeardNews>();
    const auto has = [](const auto& texts, const std::string& text) {
        return std::ranges::find(texts, text) != texts.end();
    };
    // Both lists are built anew from the operators' present texts: one they take away is
    // forgotten, and would be told afresh if it came back later.
    std::vector<std::string> twice, once;
    heart.urgent.emplace();
    for (const auto& text : Operators::of(role.world).urgent) {
        // First heart: in neither list, so it is sent and goes to once. Second: found in
        // urgentOnce, sent again, goes to twice. Third: over, no longer sent, but kept in twice.
        const bool isOver = has(heard.urgent, text.string);
        if (!isOver)
            heart.urgent->push_back(text);
        (isOver || has(heard.urgentOnce, text.string) ? twice : once).push_back(text.string);
    }
    heard.urgent = std::move(twice);
    heard.urgentOnce = std::move(once);
}

// Whoever mends a slip and makes the same again finds it in the log again.
std::string timeOf(const std::filesystem::path& file)
{
    std::error_code gone;
    const auto time = std::filesystem::last_write_time(file, gone);
    return Date::written(
        std::chrono::system_clock::to_time_t(std::chrono::file_clock::to_sys(time)), "%Y-%m-%d %H:%M:%S");
}

const Adds<HeartReply> lines(tellLines);
const Adds<HeartReply> urgent(tellUrgent);

}

const Operators& Operators::of(World& world)
{
    // The reference that goes back is to the world's own part, so the next call may change what it
    // shows.
    auto& known = world.get<Operators>();
    if (world.settings.folder.empty())
        return known;
    const auto file = world.settings.folder / "operators.json";
    try {
        // Moved over only when read as a whole; a failing file leaves known untouched.
        if (auto written = Written::read<Operators>(file))
            known = std::move(*written);
    } catch (const std::runtime_error& slip) {
        // The time of writing is part of the text, so the same slip is logged once for each
        // writing.
        logOnce("server: " + std::string(slip.what()) + " (written at " + timeOf(file) + ")");
    }
    return known;
}

std::string tidyCode(std::string_view typed)
{
    constexpr std::string_view blanks = " \t\r\n";
    constexpr size_t longest = 40;
    // Of two blanks alone, begin is 2 and end is npos + 1 = 0, which makes the length 0.
    const size_t begin = std::min(typed.find_first_not_of(blanks), typed.size());
    const size_t end = typed.find_last_not_of(blanks) + 1;
    std::string code(typed.substr(begin, end > begin ? end - begin : 0));
    for (char& c : code)
        c = c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
    const auto fits = [](char c) { return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || c == '-'; };
    return code.size() <= longest && std::ranges::all_of(code, fits) ? code : "";
}

bool Operators::check(Message::Fault& fault) const
{
    using Written::each, Written::must;
    const auto moment = [&](int64_t time, std::string_view name) {
        // Catches milliseconds: 1800000000000 is far beyond, 1800000000 is not.
        constexpr int64_t year5000 = 95'617'584'000;
        return must(time >= 0 && time < year5000, name, "has to be in seconds since 1970", fault);
    };
    const auto line = [&](const Broadcast::OperatorLine& line) {
        // moment lets 0 pass, as gift codes use it for no limit, so here 0 is refused first.
        return must(!line.content.empty(), "content", "is missing", fault)
            && must(line.rate > 0, "rate", "is missing: the seconds from one time to the next", fault)
            && must(line.endTime != 0, "endTime", "is missing: in seconds since 1970", fault)
            && moment(line.endTime, "endTime");
    };
    const auto text = [&](const HeartReply::Urgent& text) {
        return must(!text.string.empty(), "string", "is missing", fault)
            && must(text.broadNum > 0, "broadNum", "has to be above 0", fault);
    };
    const auto thing = [&](const RewardTriple& thing) {
        return must(exists(thing), "id", "is in no table of this type", fault)
            && must(thing.num > 0, "num", "has to be above 0", fault)
            && must(thing.num <= Message::most<int>, "num", "is too large", fault);
    };
    // Outlives the single gift, and holds tidied codes: "deng-1" and "DENG-1" are the same one
    // twice.
    std::set<std::string> codes;
    const auto gift = [&](const GiftCode& gift) {
        const std::string code = tidyCode(gift.code);
        return must(!code.empty(), "code", "has to be 1 to 40 letters, digits or -", fault)
            && must(codes.insert(code).second, "code", "is there twice", fault) && moment(gift.from, "from")
            && moment(gift.until, "until")
            && must(gift.until == 0 || gift.from < gift.until, "until", "has to be after from", fault)
            && must(!gift.gifts.empty(), "gifts", "is missing", fault)
            && each(gift.gifts, "gifts", fault, thing);
    };
    return each(marquee, "marquee", fault, line) && each(urgent, "urgent", fault, text)
        && each(giftCodes, "giftCodes", fault, gift);
}

void tellWorld(Role& role, int line, std::vector<HeartReply::Line::Value> values)
{
    constexpr int player = -1;
    values.insert(values.begin(),
        HeartReply::Line::Value{.value = role.name(), .type = player, .star = leader(role).cls});
    auto& news = role.world.get<WorldNews>();
    // Counts from 1, so a player who has heard 0 gets what is kept.
    const int64_t number = ++news.told;
    addLatest(news.latest, WorldNews::Item{number, role.id, {.id = line, .data = std::move(values)}}, s_kept);
}
