// All who play on a server. The others whom a player meets are made up; each is a Role like anybody's, so
// that features know one kind of player, and has a line in one small table, from which lists are made:
//
//     for (const Person& person : people(role))  // The strongest first.
//         reply.list.push_back({person.accountFor(role), person.name, person.level, person.power});
//
// What a message names as a player is asked for by otherOf(), and his Role then does whatever a player's can.
// Who is told by his account is named by it, who is told by `person.id` by that.
#pragma once

#include "network/messages/ShownHero.h"
#include "network/messages/fmt.h"
#include "server/World.h"
#include "server/game/Times.h"

struct Person {
    int64_t id = 0;  // Of his Role: world.find(id).
    std::string name;
    int level = 1;
    int vip = 0;
    int resId = 1;  // The hero card that stands for him, and its class.
    int cls = 0;
    int guild = 0;  // 0: none.
    int64_t power = 0;
    Since seen;
    bool madeUp = false;

    // In seconds since 1970.
    int64_t lastSeen() const;  // When he was in the game, or came when he is made up.
    int64_t nextSeen() const;  // When one who is made up can be met: now while he is there.
    bool isHere() const;

    // What this player is told as the person's account: his own as it is, of others an id that opens nothing.
    std::string accountFor(const Role& viewer) const;

    void entries(auto& entry)
    {
        entry(id);
        entry(name);
        entry(level);
        entry(vip);
        entry(resId);
        entry(cls);
        entry(guild);
        entry(power);
        entry(seen);
        entry(madeUp);
    }
};

std::vector<Person> people(World&);  // The strongest first.
std::vector<Person> people(Role&);  // The same; what is told of this player himself is up to date.
Person personOf(Role&);
void noteStrength(Role&);  // After his level, line-up or guild has changed by what others did.
void noteVisit(Role&);  // The same, and that he is in the game now.

std::string accountForOthers(const Role&);

// The player whom a message names as he was told. Refuses when there is none.
Role& otherOf(Role&, std::string_view account);
Role& otherOf(Role&, std::string_view account, int server);  // Of any server.
Role& otherOf(Role&, int64_t id);

OthersFormation lineUpOf(Role& other);  // As everybody may see it.
std::vector<ShownHero> shownHeroes(Role& other);  // The same in short, as rows of lists show it.
std::string guildName(World&, int guild);  // Empty for none.

// So many others, drawn among those whose power is this share of the player's; when they are too few, the
// nearest besides. The strongest first.
std::vector<Person> opponents(Role&, int count, double least, double most);
std::vector<Person> opponents(Role&, std::vector<Person> among, int count, double least, double most);
