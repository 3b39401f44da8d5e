// One of the game servers with its roles, as long as one message is answered.
#pragma once

#include "server/Dice.h"
#include "server/Parts.h"
#include "server/ServerSettings.h"

#include <functional>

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

    // One of the others whom players meet (server/game/People.h). No account that can be opened begins so.
    static constexpr char madeUpMark = '~';
    bool isMadeUp() const { return account[0] == madeUpMark; }

private:
    std::string m_name;
    std::string m_key;
};

class World : public Parts {
public:
    World(Database&, const ServerSettings&, Dice&, int idx);
    ~World();

    const ServerSettings& settings;
    Dice& dice;
    const int idx;
    Parts& everywhere;  // What all game servers share.
    World& server(int idx);  // Another one, for what is played between them.
    bool isVisited() const { return m_own != nullptr; }  // Its player is being answered.

    void checkOpen() const;  // Refuses when the server is closed, or isn't there.

    Role* find(int64_t id);
    Role* findAccount(std::string_view account);
    Role* findName(std::string_view name);
    std::vector<int64_t> entered();  // Ids of all who have been in the game.
    Role* make(const std::string& account, const std::string& name);  // Nothing when the name is taken.

    void save();

    // Does one of many things. When it is refused or fails, what it changed is undone, and the rest stays.
    bool attempt(const std::function<void()>& work);

private:
    friend Role;
    struct Shared;
    World(const World&, int idx);
    World(Database&, const ServerSettings&, Dice&, int idx, std::unique_ptr<Shared>);
    Role* first(const std::vector<Database::Row>&);

    Database& m_database;
    const std::unique_ptr<Shared> m_own;  // Other servers share it.
    Shared& m_shared;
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
