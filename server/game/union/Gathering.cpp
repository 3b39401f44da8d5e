/*
 * Keeps what guilds undertake together once a day, from its terms in the rules to the time it last
 * began. Global objects enter themselves in a registry by kind, while the state for a guild and a
 * kind lies in the world. Asking for a state through of first begins whatever has fallen due since
 * the last look. An officer's begin takes that path too and then meets the same refusal. So a
 * start that nobody was there to see is made up for afterwards, with its cost and its news.
 */
#include "server/game/union/Gathering.h"

#include "engine/Clock.h"
#include "engine/Unique.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Habits.h"

#include <ctime>

namespace {

using namespace std::chrono_literals;

// Held inside a function so that it exists when the first global Gathering enters itself,
// whichever source file is initialised first. The pointers are bare, so what is entered must stay
// where it is.
std::map<int, const Gathering*>& gatherings()
{
    static std::map<int, const Gathering*> gatherings;
    return gatherings;
}

struct AllTerms {
    static constexpr auto section = "guild_works";
    std::map<std::string, Gathering::Terms> of;
    void fields(auto& field) { field("gatherings", of); }
};

struct States {
    static constexpr auto part = "gatherings";
    int64_t looked = 0;  // When what begins by itself was begun last.
    std::map<int, std::map<int, Gathering::State>> of;  // By guild and kind.
    void fields(auto& field)
    {
        field("looked", looked);
        field("of", of);
    }
};

// This time of each day in between.
std::vector<int64_t> moments(int minutes, int64_t after, int64_t until)
{
    std::vector<int64_t> moments;
    std::tm day{};
    const std::time_t first = after;
    localtime_r(&first, &day);
    for (;; day.tm_mday++) {
        // mktime changes what it is given, so it gets a copy. It also carries a day beyond the
        // month's end over into the next month, which lets tm_mday simply count on.
        std::tm time = day;
        time.tm_hour = minutes / 60, time.tm_min = minutes % 60, time.tm_sec = 0;
        time.tm_isdst = -1;
        const int64_t moment = std::mktime(&time);
        // The end counts and the beginning doesn't, so two looks that follow each other neither
        // miss a moment nor meet it twice.
        if (moment > until)
            return moments;
        if (moment > after)
            moments.push_back(moment);
    }
}

// Where somebody else leads, he has set an hour in the evening.
Gathering::State firstState(World& world, GuildRecord& guild)
{
    // Steps of ten minutes from 18:00 to 20:50. Guild 20 gets 20 % 18 = 2 steps, so 1080 + 20 =
    // 1100 minutes, which is 18:20.
    constexpr int s_evening = 18 * 60, s_later = 10, s_hours = 3 * 6;
    const bool isMadeUp = world.find(guild.leader().role)->isMadeUp();
    return {.start = isMadeUp ? s_evening + guild.id % s_hours * s_later : -1};
}

Gathering::State& stateOf(World& world, GuildRecord& guild, int kind)
{
    auto& states = world.get<States>().of[guild.id];
    const auto known = states.find(kind);
    return known != states.end() ? known->second
                                 : states.emplace(kind, firstState(world, guild)).first->second;
}

}

void beginWhatIsDue(World& world)
{
    constexpr int64_t s_day = 24 * 60 * 60;
    int64_t& looked = world.get<States>().looked;
    const int64_t until = Clock::seconds();
    const int64_t memory = looked == 0 ? s_day : 7 * s_day;  // What guilds have now is after all before.
    // The old value of looked has already served for memory when it is replaced here. After ten
    // days without a look, the last seven are made up for.
    const int64_t after = std::max(std::exchange(looked, until), until - memory);
    if (after >= until)
        return;
    for (auto& [id, guild] : guilds(world))
        for (const auto& [kind, gathering] : gatherings()) {
            Gathering::State& state = stateOf(world, guild, kind);
            if (state.start < 0)
                continue;
            for (const int64_t moment : moments(state.start, after, until)) {
                // Must stand before the refusal and the note, since both go by the clock.
                const Clock::At then(std::chrono::system_clock::from_time_t(moment));
                // Asked again for each moment because the funds shrink on the way: at a cost of
                // 1000, funds of 2500 last for two days.
                if (gathering->refusal(guild, state) != 0)
                    continue;
                guild.funds -= gathering->terms().cost;
                state.began = moment;
                note(*world.find(guild.leader().role), gathering->m_news);
            }
        }
}

// Between two visits guilds earn and spend, so this belongs among what happens meanwhile.
static const Habit starting(
    "gatherings", {.every = 24h * 10}, [](Role& other) { beginWhatIsDue(other.world); });

bool Gathering::State::wasToday() const
{
    return began > 0 && CountedDay(Days::of(began)).isNow();
}

Gathering::Gathering(int kind, std::string_view terms, GuildNews news)
    : Gathering(kind, terms, news, Place())
{
}

Gathering::Gathering(int kind, std::string_view terms, GuildNews news, Place place)
    : m_kind(kind)
    , m_terms(terms)
    , m_news(news)
    , m_place(place)
{
    addUnique(gatherings(), kind, this, "gatherings of kind");
}

const std::map<int, const Gathering*>& Gathering::all()
{
    return gatherings();
}

const Gathering::Terms& Gathering::terms() const
{
    return rules<AllTerms>().of.at(m_terms);
}

Gathering::State& Gathering::of(World& world, GuildRecord& guild) const
{
    beginWhatIsDue(world);
    return stateOf(world, guild, m_kind);
}

int64_t Gathering::left(World& world, GuildRecord& guild) const
{
    return left(of(world, guild));
}

int64_t Gathering::left(const State& state) const
{
    return Since(state.began).left(terms().seconds);
}

// The guild can't be const: level() enters a building that isn't there yet, with level 0.
int Gathering::refusal(GuildRecord& guild, const State& state) const
{
    constexpr int s_wasToday = 2900017;
    // Begun at 23:50 for 1800 seconds, it still runs at 00:10, when wasToday has already turned
    // false.
    const bool isOn = left(state) > 0;  // Since before midnight.
    return state.wasToday() || isOn                    ? s_wasToday
        : guild.level(m_place.building) < terms().hall ? m_place.tooLow
        : guild.funds < terms().cost                   ? m_place.tooPoor
                                                       : 0;
}

void Gathering::begin(Role& officer) const
{
    GuildRecord& guild = guildOf(officer, GUILD_JOB_TYPE::assistant);
    // Comes before the refusal, since what is due may begin here and take from the funds.
    State& state = of(officer.world, guild);
    if (const int code = refusal(guild, state))
        refuse(code);
    guild.funds -= terms().cost;
    state.began = Clock::seconds();
    note(officer, m_news);
}
