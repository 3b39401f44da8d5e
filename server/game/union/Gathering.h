// What a guild does together once a day. An officer calls for it and the guild pays, or it begins by itself
// at a time that the officers have set. Whatever else comes to guilds needs a line, and its terms in
// content/world/rules/guild_works.json:
//
//     const Gathering feast(AutoStart::Feast, "feast", GuildNews::FeastBegins);
//
//     if (!feast.left(role.world, guild))
//         refuse(...);
#pragma once

#include "server/game/union/Guild.h"

class Gathering {
public:
    struct Terms {
        std::string name;
        int hall = 1;  // The level of the building where it takes place.
        int cost = 0;  // In the guild's funds.
        int seconds = 0;

        void fields(auto& field)
        {
            field("name", name);
            field("hall", hall);
            field("cost", cost);
            field("seconds", seconds);
        }
    };
    struct State {
        int64_t began = 0;  // In seconds since 1970, the last time.
        int start = -1;  // By itself, so many minutes after midnight.

        bool wasToday() const;
        void fields(auto& field)
        {
            field("began", began);
            field("start", start);
        }
    };

    struct Place {
        GUILD_BUILD_TYPE building = GUILD_BUILD_TYPE::dadian;
        int tooLow = 2900019, tooPoor = 2900015;  // What is told when it or the funds don't suffice.
    };

    Gathering(int kind, std::string_view terms, GuildNews);  // In the guild's hall.
    Gathering(int kind, std::string_view terms, GuildNews, Place);

    static const std::map<int, const Gathering*>& all();  // By their kind.

    const Terms& terms() const;
    State& of(World&, GuildRecord&) const;
    int64_t left(World&, GuildRecord&) const;  // In seconds; 0 when it isn't on.
    void begin(Role& officer) const;  // Refuses what can't be.

private:
    friend void beginWhatIsDue(World&);
    int64_t left(const State&) const;
    int refusal(GuildRecord&, const State&) const;  // 0: it can begin.

    const int m_kind;
    const std::string m_terms;
    const GuildNews m_news;
    const Place m_place;
};
