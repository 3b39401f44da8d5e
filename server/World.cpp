#include "server/World.h"

#include "engine/Clock.h"
#include "server/Handler.h"
#include "server/Secrets.h"

namespace {

constexpr const char* s_columns = "SELECT id, account, name, key FROM roles ";

}

Role::Role(World& world, const Database::Row& row)
    : Parts(world.m_database, "role " + std::to_string(row[0].integer()))
    , world(world)
    , id(row[0].integer())
    , account(row[1].text())
    , m_name(row[2].text())
    , m_key(row[3].text())
{
}

bool Role::rename(const std::string& name)
{
    const Role* other = world.findName(name);
    if (other && other != this)
        return false;
    world.m_database.run("UPDATE roles SET name = ? WHERE id = ?", {name, id});
    m_name = name;
    return true;
}

std::string Role::enter()
{
    m_key = Secrets::random();
    const int64_t now = std::chrono::system_clock::to_time_t(Clock::now());
    world.m_database.run("UPDATE roles SET key = ?, entered = ? WHERE id = ?", {m_key, now, id});
    return m_key;
}

World::World(Database& database, const ServerSettings& settings, Dice& dice, int idx)
    : Parts(database, "server " + std::to_string(idx))
    , settings(settings)
    , dice(dice)
    , idx(idx)
    , m_database(database)
{
}

void World::checkOpen() const
{
    const auto server = std::ranges::find(settings.servers, idx, &login::GameServer::idx);
    if (server == settings.servers.end())
        refuse(Error::Busy);
    if (server->status == login::Status::Closed)
        refuse(Error::Busy, server->msg);
}

Role* World::first(const std::vector<Database::Row>& rows)
{
    if (rows.empty())
        return nullptr;
    auto& role = m_roles[rows[0][0].integer()];
    if (!role)
        role = std::make_unique<Role>(*this, rows[0]);
    return role.get();
}

Role* World::find(int64_t id)
{
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND id = ?", {idx, id}));
}

Role* World::findAccount(std::string_view account)
{
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND account = ?", {idx, account}));
}

Role* World::findName(std::string_view name)
{
    return first(m_database.run(std::string(s_columns) + "WHERE server = ? AND name = ?", {idx, name}));
}

Role* World::make(const std::string& account, const std::string& name)
{
    if (findName(name))
        return nullptr;
    m_database.run("INSERT INTO roles (account, server, name) VALUES (?, ?, ?)", {account, idx, name});
    return findAccount(account);
}

void World::save()
{
    Parts::save();
    for (auto& [id, role] : m_roles)
        role->save();
}

Role& Visit::role()
{
    Role* role = world.findAccount(account);
    if (!role || !role->hasKey(key))
        refuse(Error::LoginOver);
    return *role;
}

bool Visit::isDeveloper() const
{
    return std::ranges::find(world.settings.developers, account) != world.settings.developers.end();
}
