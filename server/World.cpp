/*
 * Loads game servers and their roles from the database while a message is answered, and saves them
 * together. The visited World owns a Shared with the trial, the parts common to all servers and
 * the other servers, which only refer to it. Roles are loaded on demand through first(), which
 * keeps one object for each id, so that changes from different places meet in it. Names, keys and
 * times of entering are written at once; the parts wait for save() on the visited World.
 */
#include "server/World.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "server/Handler.h"
#include "server/Secrets.h"
#include "server/game/Refusals.h"

namespace {

// Role's constructor reads these columns by position, so their order has to match it. Callers add
// their own WHERE.
constexpr const char* s_columns = "SELECT id, account, name, key FROM roles ";

}

// What one visited server and the others have in common. The trial is declared before the parts
// that are built with it, for members are made in the order of their declaration.
struct World::Shared {
    explicit Shared(Database& database)
        : everywhere(database, "all servers", trial)
    {
    }
    Trial trial;
    Parts everywhere;
    World* visited = nullptr;
    std::map<int, std::unique_ptr<World>> others;
};

Role::Role(World& world, const Database::Row& row)
    : Parts(world.m_database, "role " + std::to_string(row[0].integer()), world.m_shared.trial)
    , world(world)
    , id(row[0].integer())
    , account(row[1].text())
    , m_name(row[2].text())
    , m_key(row[3].text())
{
}

bool Role::rename(const std::string& name)
{
    // Looking up the role's own present name gives this very object, since first() keeps one for
    // each id; so renaming to the same name succeeds.
    const Role* other = world.findName(name);
    if (other && other != this)
        return false;
    // The database goes first: if it throws, m_name still agrees with what is stored.
    world.m_database.run("UPDATE roles SET name = ? WHERE id = ?", {name, id});
    m_name = name;
    return true;
}

std::string Role::enter()
{
    m_key = Secrets::random();
    // With now at 4000, another role's 5000 becomes 3999, so the 4000 written for this one is the
    // highest of the account.
    const int64_t now = Clock::seconds();
    // This is the account's latest role now, also when another was played while the clock stood ahead.
    world.m_database.run(
        "UPDATE roles SET entered = ? WHERE account = ? AND entered >= ?", {now - 1, account, now});
    world.m_database.run("UPDATE roles SET key = ?, entered = ? WHERE id = ?", {m_key, now, id});
    return m_key;
}

// Only this way of making a World creates a Shared. The visited server can be noted only here,
// once the object exists.
World::World(Database& database, const ServerSettings& settings, Dice& dice, int idx)
    : World(database, settings, dice, idx, std::make_unique<Shared>(database))
{
    m_shared.visited = this;
}

// The trial and the common parts are taken from own before it is moved. Moving hands over the
// pointer and leaves the Shared where it is, so these references stay valid. m_shared relies on
// m_own being declared before it.
World::World(
    Database& database, const ServerSettings& settings, Dice& dice, int idx, std::unique_ptr<Shared> own)
    : Parts(database, "server " + std::to_string(idx), own->trial)
    , settings(settings)
    , dice(dice)
    , idx(idx)
    , everywhere(own->everywhere)
    , m_database(database)
    , m_own(std::move(own))
    , m_shared(*m_own)
{
}

// Another server borrows the visited one's Shared and leaves m_own empty, which is how isVisited()
// tells them apart. The Shared owns this object in turn, so it outlives it.
World::World(const World& visited, int idx)
    : Parts(visited.m_database, "server " + std::to_string(idx), visited.m_shared.trial)
    , settings(visited.settings)
    , dice(visited.dice)
    , idx(idx)
    , everywhere(visited.everywhere)
    , m_database(visited.m_database)
    , m_shared(visited.m_shared)
{
}

// Defined here, where Shared is a complete type: the unique_ptr to it can't be destroyed in the
// header.
World::~World() = default;

World& World::server(int idx)
{
    // The visited server isn't among the others. Without this, another server asking for it would
    // get a second World with its own copies of the roles, and the two would overwrite each other.
    if (idx == m_shared.visited->idx)
        return *m_shared.visited;
    auto& other = m_shared.others[idx];
    if (!other)
        other.reset(new World(*this, idx));
    return *other;
}

void World::checkOpen() const
{
    const auto server = std::ranges::find(settings.servers, idx, &login::GameServer::idx);
    if (server == settings.servers.end())
        refuse(Error::Busy);
    // A closed server with a message of its own shows that one; without it the player reads the
    // same as for a server that isn't listed.
    if (server->status == login::Status::Closed)
        refuse(server->msg.empty() ? int(Error::Busy) : int(Error::Told), server->msg);
}

Role* World::first(const std::vector<Database::Row>& rows)
{
    if (rows.empty())
        return nullptr;
    // A role that is loaded already wins over the row, so what has changed in it since isn't lost.
    auto& role = m_roles[rows[0][0].integer()];
    if (!role)
        role = std::make_unique<Role>(*this, rows[0]);
    return role.get();
}

Role* World::find(int64_t id)
{
    if (const auto known = m_roles.find(id); known != m_roles.end())
        return known->second.get();
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND id = ?", {idx, id}));
}

Role* World::findAccount(std::string_view account)
{
    // Roles already loaded are looked through first, which spares a query.
    for (const auto& [id, role] : m_roles)
        if (role && role->account == account)
            return role.get();
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND account = ?", {idx, account}));
}

Role* World::findName(std::string_view name)
{
    // Names are asked of the database each time. That suffices because make() and rename() write
    // there at once.
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND name = ?", {idx, name}));
}

Role* World::make(const std::string& account, const std::string& name)
{
    if (findName(name))
        return nullptr;
    m_database.run("INSERT INTO roles (account, server, name) VALUES (?, ?, ?)", {account, idx, name});
    // The database gives out the id, so the new role is read back rather than built here.
    return findAccount(account);
}

std::vector<int64_t> World::entered()
{
    std::vector<int64_t> ids;
    for (const auto& row : m_database.run("SELECT id FROM roles WHERE server = ? AND entered > 0", {idx}))
        ids.push_back(row[0].integer());
    return ids;
}

void World::save()
{
    Parts::save();
    // Only the visited server saves the common parts and the others. The others have no m_own, so
    // nothing is saved twice and the calls don't go round in circles.
    if (m_own) {
        everywhere.save();
        for (auto& [other, world] : m_own->others)
            world->save();
    }
    for (auto& [id, role] : m_roles)
        role->save();
}

bool World::attempt(const std::function<void()>& work)
{
    m_shared.trial.begin();
    // Stays false when the work throws, and so tells the trial to undo. A refusal is swallowed
    // silently, other errors are logged, and the caller learns of either by the result.
    bool done = false;
    try {
        work();
        done = true;
    } catch (const Refusal&) {  // As every player is refused now and then.
    } catch (const std::exception& error) {
        logLine(std::string("server: ") + error.what());
    }
    m_shared.trial.end(done);
    return done;
}

Role& Visit::role()
{
    Role* role = world.findAccount(account);
    // An unknown account and an outdated key are refused alike. Entering elsewhere replaces the
    // key, which ends the earlier client's visit at its next message.
    if (!role || !role->hasKey(key))
        refuse(Error::LoginOver);
    return *role;
}

bool Visit::isDeveloper() const
{
    return std::ranges::find(world.settings.developers, account) != world.settings.developers.end();
}
