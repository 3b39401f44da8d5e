/*
 * Answers what the listener hears, and lets the program itself change roles, settings and replies.
 * A message goes from answer through answerMessage and work to visit, which opens a transaction
 * and a World and keeps what was done if the work returns true. enter, change and pay take the
 * same way. Requests come on several threads, so the state is guarded by m_mutex; visit doesn't
 * lock it, and whoever calls it must hold it already.
 */
#include "server/Server.h"

#include "engine/Chance.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "server/Handler.h"
#include "server/Network.h"
#include "server/Secrets.h"
#include "server/Services.h"
#include "server/Unfit.h"
#include "server/Written.h"
#include "server/game/Habits.h"
#include "server/game/ServerClock.h"
#include "server/game/iap/Recharge.h"
#include "server/game/owned/Team.h"

#include <ctime>
#include <stdexcept>

namespace {

ServerSettings readSettings(const Server::Place& place)
{
    ServerSettings settings;
    if (auto written
        = place.folder.empty() ? std::nullopt : Written::read<ServerSettings>(place.folder / "server.json")) {
        written->open.merge(settings.open);  // What the file doesn't name stays.
        settings = std::move(*written);
    }
    // Set last, so folder and port come from the place even where a file was read.
    settings.folder = place.folder;
    settings.port = place.port;
    return settings;
}

std::filesystem::path accounts(const std::filesystem::path& folder)
{
    if (folder.empty())
        return {};
    std::error_code error;  // Without a folder the database can't be opened, and says so.
    std::filesystem::create_directories(folder, error);
    return folder / "accounts.db";
}

// SQLite counts the changed rows since the connection was opened, so only the difference of two
// readings says whether something was written.
int64_t writes(Database& database)
{
    return database.run("SELECT total_changes()")[0][0].integer();
}

// The payment platform is asked by address: /platform/pay/queryOrder?token=...
constexpr std::string_view s_payPlatform = "/platform/pay/";

Json paymentMessage(const Listener::Request& request)
{
    Json message = Json::object();
    for (const auto& [name, value] : request.query)
        message.set(name, value);
    // /platform/pay/queryOrder?token=7 becomes a message with token "7", m "pay" and a
    // "queryOrder".
    return message.set("m", "pay").set("a", request.path.substr(s_payPlatform.size()));
}

}

Server::Server()
    : Server(Place())
{
}

// Settings and database are made from m_place, since place has been moved from by then.
Server::Server(Place place)
    : m_place(std::move(place))
    , m_settings(readSettings(m_place))
    , m_database(accounts(m_place.folder))
    , m_dice(uint32_t(chance()()))
{
    start();
}

Server::~Server()
{
    stop();
}

void Server::start()
{
    if (m_listener && !m_stopping)
        return;
    // After a stop this is the listener that only holds the port; it must let go before the new
    // one can bind it.
    m_listener.reset();
    // Before the new listener is there, or its first answers would be lost as those of a stopping
    // server.
    m_stopping = false;
    m_listener = std::make_unique<Listener>(
        m_settings.port, [this](const Listener::Request& request) { return answer(request); });
    const std::lock_guard lock(m_mutex);  // Clients of a server that starts again don't wait.
    // Port 0 becomes the one really taken, so a later start gets the same again.
    m_settings.port = m_listener->port();
}

void Server::stop()
{
    {
        const std::lock_guard lock(m_mutex);
        m_stopping = true;
        Http::heldBack -= int(std::exchange(m_heldBack, {}).size());
    }
    m_letGo.notify_all();
    // Waits for running requests. They need m_mutex to finish, so it must be free by now, and
    // those held back must have been woken.
    m_listener.reset();
    m_listener = std::make_unique<Listener>(m_settings.port, nullptr);  // It starts again on the same one.
}

std::string Server::address() const
{
    return "http://127.0.0.1:" + std::to_string(port());
}

void Server::roll(uint32_t seed)
{
    const std::lock_guard lock(m_mutex);
    m_dice = Dice(seed);
}

void Server::change(const std::function<void(ServerSettings&)>& change)
{
    const std::lock_guard lock(m_mutex);
    change(m_settings);
}

std::optional<Clock::Moment> Server::doubt()
{
    const std::lock_guard lock(m_mutex);
    return MachineClock(m_database).doubt();
}

// Ends a doubt: the present time becomes the one with which later readings are compared.
void Server::noteTime()
{
    const std::lock_guard lock(m_mutex);
    MachineClock clock(m_database);
    clock.note(clock.now());
}

std::optional<Clock::Moment> Server::doubt(const std::filesystem::path& folder)
{
    Database database(accounts(folder));
    return MachineClock(database).doubt();
}

// Nothing of what was done before the work is undone when it fails.
void Server::visit(int idx, const std::function<bool(World&)>& work)
{
    const Clock::At oneReading(Clock::now());  // Somebody may be putting the clock right at this moment.
    tzset();  // Or has travelled since the last message.
    MachineClock clock(m_database);
    // The work isn't called at all then, so callers keep the result that they set beforehand.
    if (m_place.doubtsClock && clock.doubt())
        return;
    const Clock::Moment time = clock.now();
    const auto atItsTime = [&](const std::function<bool(World&)>& work) {
        Transaction transaction(m_database);
        World world(m_database, m_settings, m_dice, idx);
        // A world may be ahead: with one hour, the work at 12:00 sees 13:00, while 12:00 is noted
        // below.
        const Clock::At now(time + ahead(world));
        if (!work(world))
            return;
        // Counted around save alone: rows that the work wrote by itself, such as an account, don't
        // move the noted time.
        const int64_t before = writes(m_database);
        world.save();
        if (writes(m_database) > before)  // Whoever only looks writes nothing.
            clock.note(time);
        transaction.keep();
    };
    // An idx that isn't in the settings has nothing to catch up, but its work is still done.
    if (std::ranges::count(m_settings.servers, idx, &login::GameServer::idx))
        atItsTime([](World& world) { return catchUp(world); });
    atItsTime(work);
}

// Each call that gets through gives the account a new secret and replaces the sealed one, so the
// former fits no more. While the clock is in doubt the player comes back empty.
Server::Player Server::enter(const std::string& name, const std::function<void(Role&)>& change, int idx)
{
    const std::lock_guard lock(m_mutex);
    Player player;
    visit(idx, [&](World& world) {
        Role* role = world.findName(name);
        if (!role)
            role = world.make("simulate__" + name, name);
        player = {role->account, Secrets::random(), role->enter(), idx};
        m_database.run(
            "INSERT OR REPLACE INTO accounts VALUES (?, ?)", {player.account, Secrets::seal(player.secret)});
        assemble(*role);
        if (change)
            change(*role);
        return true;
    });
    return player;
}

// An account without a role throws out of the visit before anything is kept.
void Server::change(const Player& player, const std::function<void(Role&)>& change)
{
    const std::lock_guard lock(m_mutex);
    visit(player.idx, [&](World& world) {
        Role* role = world.findAccount(player.account);
        if (!role)
            throw std::invalid_argument(player.account + " has no role");
        change(*role);
        return true;
    });
}

bool Server::pay(const std::string& order, std::chrono::seconds later)
{
    const std::lock_guard lock(m_mutex);
    bool paid = false;
    visit(Recharge::serverOf(order), [&](World& world) {
        Role* role = Recharge::buyer(world, order);
        if (role)
            Recharge::pay(*role, order, later);
        // Assigns and returns in one: the visit is kept just when a buyer was found.
        return paid = role != nullptr;
    });
    return paid;
}

Listener::Answer Server::answer(const Listener::Request& request)
{
    try {
        // The order decides: a path of the payment platform goes before ac, and ac before a body.
        // What has none of them is a download.
        if (request.path.starts_with(s_payPlatform))
            return answerMessage(paymentMessage(request));
        const auto service = request.query.find("ac");
        if (service != request.query.end())
            return answerService(service->second, request);
        if (!request.body.empty()) {
            const auto message = m_place.wire.readRequest(request.body);
            if (!message)
                return {"", 400};
            return Network::between ? Network::between(*message, [&] { return answerMessage(*message); })
                                    : answerMessage(*message);
        }
        // Locked only here, because answerMessage and answerService lock for themselves.
        const std::lock_guard lock(m_mutex);
        return answerDownload(m_settings, request);
    } catch (const std::exception& error) {
        logLine(std::string("server: ") + error.what());
        if (const auto unfit = dynamic_cast<const Unfit*>(&error); unfit && Unfit::found)
            Unfit::found(*unfit);
        return {"", 500};
    }
}

Listener::Answer Server::answerService(const std::string& service, const Listener::Request& request)
{
    const std::lock_guard lock(m_mutex);
    const auto replaced = m_services.find(service);
    Listener::Answer answer
        = replaced == m_services.end() ? ::answerService(m_settings, service, request) : replaced->second;
    // A replaced answer is counted even if its status is 404.
    if (replaced == m_services.end() && answer.status == 404)  // What nobody knows would fill the memory.
        return answer;
    Seen& seen = m_seen[service];
    seen.times++;
    seen.last = Json();
    for (const auto& [name, value] : request.query)
        seen.last.set(name, value);
    return answer;
}

Listener::Answer Server::answerMessage(const Json& message)
{
    const std::string route = Message::route(message);

    std::unique_lock lock(m_mutex);
    const auto replaced = m_replies.find(route);
    // Routes that nobody answers aren't counted, or invented names would pile up in m_seen.
    if (replaced != m_replies.end() || Handler::answers(route)) {
        Seen& seen = m_seen[route];
        seen.times++;
        seen.last = message;
    }
    // With a replaced reply the work isn't done, so no role changes.
    const Json reply = replaced == m_replies.end() ? work(message) : replaced->second;
    // The work is already done and kept when its answer is held back. Waiting gives m_mutex free,
    // so other requests go on meanwhile.
    if (!m_stopping && m_held.contains(route)) {
        m_heldBack.insert(route);
        Http::heldBack++;
        m_letGo.wait(lock, [&] { return m_stopping || !m_held.contains(route); });
    }
    // Lost is only the answer: what the work has changed stays, as when a connection breaks too
    // late.
    return {.body = m_place.wire.writeReply(reply), .lost = m_stopping || m_lost.contains(route)};
}

Json Server::work(const Json& message)
{
    Json reply = Message::refusal({Error::LoginOver});  // While the clock is in doubt.
    visit(int(message["idx"].integer(1)), [&](World& world) {
        const std::string account(message["acc"].text(message["uac"].text()));
        Visit visit{world, m_database, account, message["serverKey"].plain()};
        reply = Handler::answer(visit, message);
        // A refusal returns false, so the visit ends without saving.
        return !Message::refused(reply);
    });
    return reply;
}

void Server::replace(std::string_view route, Json reply)
{
    const std::lock_guard lock(m_mutex);
    // An empty reply takes the replacement away, and the handler answers again.
    if (reply)
        m_replies.insert_or_assign(std::string(route), std::move(reply));
    else
        m_replies.erase(std::string(route));
}

void Server::mark(std::set<std::string, std::less<>>& marks, std::string_view route, bool marked)
{
    {
        const std::lock_guard lock(m_mutex);
        if (marked)
            marks.emplace(route);
        else
            marks.erase(std::string(route));
        // Looks at m_held whichever set was passed: once a route is no longer held, its waiting
        // answers must leave the count too.
        if (!m_held.contains(route))
            Http::heldBack -= int(m_heldBack.erase(std::string(route)));
    }
    // Wakes all that wait; each looks whether its own route is still held.
    m_letGo.notify_all();
}

void Server::answer(const std::string& service, int status, std::string body)
{
    const std::lock_guard lock(m_mutex);
    m_services.insert_or_assign(service, Listener::Answer{std::move(body), status});
}

// Takes a route or the name of a service, as both are counted in m_seen; what never came gives 0.
int Server::received(std::string_view name) const
{
    const std::lock_guard lock(m_mutex);
    const auto found = m_seen.find(name);
    return found == m_seen.end() ? 0 : found->second.times;
}

Json Server::last(std::string_view name) const
{
    const std::lock_guard lock(m_mutex);
    const auto found = m_seen.find(name);
    return found == m_seen.end() ? Json() : found->second.last;
}
