// The guilds of a server. Those of the others are there from the beginning, and go on by what their members
// do. Who acts in his guild is asked for by what he must be at least:
//
//     GuildRecord& guild = guildOf(role, GUILD_JOB_TYPE::assistant);  // Refuses everybody below.
//     if (guild.funds < cost)
//         refuse(...);
//     guild.level(GUILD_BUILD_TYPE::shop)++;
//     note(role, GuildNews::ShopRaised, {std::to_string(guild.level(GUILD_BUILD_TYPE::shop))});
#pragma once

#include "constant/Guild.h"
#include "server/World.h"
#include "server/game/Times.h"

struct GuildRecord {
    struct Member {
        struct Gift {  // The latest.
            int64_t time = 0;  // In seconds since 1970. 0: he has given nothing yet.
            bool gold = false;  // Otherwise silver.
            int amount = 0;
            bool isToday() const;
            void fields(auto& field)
            {
                field("time", time);
                field("gold", gold);
                field("amount", amount);
            }
        };
        int64_t role = 0;
        GUILD_JOB_TYPE job = GUILD_JOB_TYPE::normal;
        int64_t given = 0;  // All contribution to this guild. What he can spend is his own (Things.h).
        Since joined;  // 0: he has always been here.
        Since goneSince;  // One of the others who has stopped coming, for some time.
        Gift gift;
        void fields(auto& field)
        {
            field("role", role);
            field("job", job);
            field("given", given);
            field("joined", joined);
            field("goneSince", goneSince);
            field("gift", gift);
        }
    };
    struct Application {
        int64_t role = 0;
        int64_t time = 0;
        void fields(auto& field)
        {
            field("role", role);
            field("time", time);
        }
    };

    int id = 0;
    std::string name;
    std::string notice, manifesto;  // Empty: as every guild begins.
    int64_t funds = 0;
    std::map<GUILD_BUILD_TYPE, int> levels{{GUILD_BUILD_TYPE::dadian, 1}};
    std::vector<Member> members;  // As they have come.
    std::vector<Application> applications;  // The oldest first.
    std::vector<int64_t> nominees;  // Who want to lead, since their leader stays away;
    Until seatFree;  // and when it is decided.

    int& level(GUILD_BUILD_TYPE building) { return levels[building]; }
    int room() const;  // For so many members.
    bool isFull() const { return int(members.size()) >= room(); }
    Member* find(int64_t role);  // Nothing for a stranger.
    Member& leader();

    void fields(auto& field)
    {
        field("id", id);
        field("name", name);
        field("notice", notice);
        field("manifesto", manifesto);
        field("funds", funds);
        field("levels", levels);
        field("members", members);
        field("applications", applications);
        field("nominees", nominees);
        field("seatFree", seatFree);
    }
};

namespace GuildError {
enum : int {
    Full = 2900001,
    HasGuild = 2900005,
    LeftGuild = 2900006,  // A short while ago.
    NameTaken = 2900007,
    NoVice = 2900008,  // Who could lead.
    NoOffice = 2900010,  // For what he wants to do.
    NotOnList = 2900011,  // Any more.
    LeaderIsHere = 2900012,
    IsGone = 2900013,
    FullForMore = 2900020,
    NoGuild = 1700002,
};
}

std::map<int, GuildRecord>& guilds(World&);  // By their id.
GuildRecord& found(World&, const std::string& name);  // Still without members.
int drawGuild(Dice&);  // Where one of the others has been before anybody looked.
GuildRecord* findGuild(World&, int id);
GuildRecord* findGuild(Role&);  // His own. Nothing when he has none.
GuildRecord& guildOf(Role&, GUILD_JOB_TYPE least = GUILD_JOB_TYPE::normal);

// Contribution that he can spend, and that the guild remembers.
void contribute(Role&, int contribution);

// What happens in a guild, as its members read it.
enum class GuildNews {  // Rows of data_union_dongtai_union_dongtai. Behind each stand its words after the
                        // name.
    Joined = 1,
    Left = 2,
    SilverGiven = 3,  // Silver, contribution, funds
    GoldGiven = 4,  // Gold, contribution, funds
    Founded = 5,
    PutOut = 6,
    Leads = 7,
    IsVice = 8,
    IsElder = 9,
    LaidDown = 10,
    HallRaised = 11,  // Level
    WorkshopRaised = 12,  // Level
    ShopRaised = 13,  // Level
    DragonHallRaised = 14,  // Level
    DungeonRaised = 15,  // Level
    FeastBegins = 16,
    DragonComes = 17,
    DragonSlain = 18,
    DragonLeaves = 19,  // The damage; without a name.
    BossSlain = 20,  // The boss
    WorkDone = 21,  // What was made
    Nominated = 22,
    NoticeChanged = 23,
};
struct GuildLog {
    struct Entry {
        GuildNews news{};
        int64_t time = 0;  // In seconds since 1970.
        int64_t role = 0;
        std::vector<std::string> words;
        void fields(auto& field)
        {
            field("news", news);
            field("time", time);
            field("role", role);
            field("words", words);
        }
    };
    static constexpr auto part = "guildLogs";
    std::map<int, std::vector<Entry>> of;  // By guild. The latest last.
    void fields(auto& field) { field("of", of); }
};
void note(Role&, GuildNews, std::vector<std::string> words = {});  // In the guild of this role.
