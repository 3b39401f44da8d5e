// One of the game servers with its roles, as long as one message is answered.
#pragma once

#include "server/Dice.h"
#include "server/Parts.h"
#include "server/ServerSettings.h"

class World;

class Role : public Parts {
public:
    Role(World&, const Database::Row&);

    World& world;
    const int64_t id;
    const std::string account;

    const std::string& name() const { return m_name; }
    bool rename(const std::string& name);  // False when somebody else bears the name.

    // Each entering gives the client a new key; its messages are answered as long as they carry it.
    std::string enter();
    bool hasKey(std::string_view key) const { return !m_key.empty() && m_key == key; }
    bool hasEntered() const { return !m_key.empty(); }

private:
    std::string m_name;
    std::string m_key;
};

class World : public Parts {
public:
    World(Database&, const ServerSettings&, Dice&, int idx);

    const ServerSettings& settings;
    Dice& dice;
    const int idx;

    void checkOpen() const;  // Refuses when the server is closed, or isn't there.

    Role* find(int64_t id);
    Role* findAccount(std::string_view account);
    Role* findName(std::string_view name);
    Role* make(const std::string& account, const std::string& name);  // Nothing when the name is taken.

    void save();

private:
    friend Role;
    Role* first(const std::vector<Database::Row>&);

    Database& m_database;
    std::map<int64_t, std::unique_ptr<Role>> m_roles;
};

// Who sends a message, as the message says.
struct Visit {
    World& world;
    Database& database;
    std::string account;
    std::string key;

    Role& role();  // Refuses when the player hasn't entered the game, or has entered it elsewhere since.
    bool isDeveloper() const;
};
