/*
 * Keeps accounts, roles and their parts in one SQLite file. A call to run() looks up the statement
 * by its text, binds the values, collects all rows as Json and leaves the statement ready for the
 * next use. Failures end in fail(), which tells trouble with the file from other errors by the
 * type it throws. A Transaction wraps several such calls and undoes them when it goes out of scope
 * unkept.
 */
#include "server/Database.h"

#include "engine/Log.h"
#include "server/Unfit.h"

#include <sqlite3.h>

#include <fstream>
#include <stdexcept>

namespace {

// A part is a struct of one role or of one server, written as JSON.
constexpr const char* s_tables = R"(
PRAGMA locking_mode = EXCLUSIVE;
PRAGMA journal_mode = WAL;
PRAGMA synchronous = NORMAL;
CREATE TABLE IF NOT EXISTS accounts (
    account TEXT PRIMARY KEY,
    secret TEXT NOT NULL
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS roles (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    account TEXT NOT NULL,
    server INTEGER NOT NULL,
    name TEXT NOT NULL,
    key TEXT NOT NULL DEFAULT '',
    entered INTEGER NOT NULL DEFAULT 0,
    UNIQUE (account, server),
    UNIQUE (server, name)
);
-- Players read their ids, which have five digits or more.
INSERT INTO sqlite_sequence (name, seq)
    SELECT 'roles', 10000 WHERE NOT EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'roles');
CREATE TABLE IF NOT EXISTS parts (
    owner TEXT NOT NULL,
    part TEXT NOT NULL,
    value TEXT NOT NULL,
    PRIMARY KEY (owner, part)
) WITHOUT ROWID;
)";

// Empty when the file isn't to blame, as with a mistake in a statement.
std::optional<Unfit::Why> unfit(int result)
{
    // A failed write, for instance, is 778, and its low byte is 10, SQLITE_IOERR.
    switch (result & 0xff) {  // Above stand finer reasons.
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        return Unfit::Why::Damaged;
    case SQLITE_BUSY:
        return Unfit::Why::InUse;
    case SQLITE_CANTOPEN:
    case SQLITE_FULL:
    case SQLITE_IOERR:
    case SQLITE_PERM:
    case SQLITE_READONLY:
        return Unfit::Why::Closed;
    }
    return {};
}

[[noreturn]] void fail(int result, const std::filesystem::path& path, const std::string& text)
{
    if (const auto why = unfit(result))
        throw Unfit(*why, path, text);
    throw std::runtime_error(text);
}

void check(sqlite3* file, int result)
{
    // A step that worked answers with a row or with done, never with OK.
    if (result != SQLITE_OK && result != SQLITE_DONE && result != SQLITE_ROW)
        fail(result, sqlite3_db_filename(file, nullptr), std::string("database: ") + sqlite3_errmsg(file));
}

// Places count from 1. Whatever isn't an integer is bound as text.
void bind(sqlite3* file, sqlite3_stmt* statement, int place, const Json& value)
{
    if (value.kind() == Json::Kind::Integer)
        return check(file, sqlite3_bind_int64(statement, place, value.integer()));
    const std::string text = value.plain();
    // TRANSIENT makes SQLite copy the text, which ends with this function.
    check(file, sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_TRANSIENT));
}

// NULL becomes an empty Json, and whatever isn't an integer is read as text.
Json column(sqlite3_stmt* statement, int place)
{
    if (sqlite3_column_type(statement, place) == SQLITE_INTEGER)
        return int64_t(sqlite3_column_int64(statement, place));
    const auto text = reinterpret_cast<const char*>(sqlite3_column_text(statement, place));
    // The length has to be asked for after the text, since fetching the text may convert the
    // value.
    return text ? Json(std::string_view(text, size_t(sqlite3_column_bytes(statement, place)))) : Json();
}

// Each is made once and stays with the file: reading its text takes longer than all it does.
sqlite3_stmt* statementOf(sqlite3* file, std::string_view sql)
{
    // Goes through the statements of this connection and compares their whole text, so calls that
    // differ by a space make two.
    sqlite3_stmt* statement = nullptr;
    while ((statement = sqlite3_next_stmt(file, statement)))
        if (sqlite3_sql(statement) == sql)
            return statement;
    check(file, sqlite3_prepare_v2(file, sql.data(), int(sql.size()), &statement, nullptr));
    return statement;
}

// It holds the keys of who is in the game. What SQLite lays beside it has the same rights.
void forOwnerAlone(const std::filesystem::path& path)
{
    using std::filesystem::perms;
    std::error_code error;  // What can't be written is told by SQLite.
    // Makes the file if there is none and leaves its content alone, so the rights are set before
    // SQLite writes a key into it.
    std::ofstream(path, std::ios::app).close();
    std::filesystem::permissions(path, perms::owner_read | perms::owner_write, error);
}

// A statement left in the middle would keep its read open, and old values would stay bound for the
// next call.
void finish(sqlite3_stmt* statement)
{
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
}

}

Database::Database(const std::filesystem::path& path)
{
    const std::string name = path.empty() ? ":memory:" : path.string();
    if (!path.empty())
        forOwnerAlone(path);
    int result = sqlite3_open(name.c_str(), &m_file);
    // Runs at every start, so each statement in it must bear being repeated. A file held by
    // another server shows itself here.
    if (result == SQLITE_OK)
        result = sqlite3_exec(m_file, s_tables, nullptr, nullptr, nullptr);
    if (result == SQLITE_OK)
        return;
    // The text belongs to the connection, so it is copied before that closes.
    const std::string why = result == SQLITE_BUSY ? "another server is using it" : sqlite3_errmsg(m_file);
    // The destructor doesn't run when a constructor throws.
    sqlite3_close(m_file);
    fail(result, path, "can't open " + name + ": " + why);
}

Database::~Database()
{
    // Always asks for the first one left. The file can't be closed properly while any statement
    // remains.
    while (sqlite3_stmt* statement = sqlite3_next_stmt(m_file, nullptr))
        sqlite3_finalize(statement);
    sqlite3_close(m_file);
}

std::vector<Database::Row> Database::run(std::string_view sql, std::initializer_list<Json> values)
{
    sqlite3_stmt* const made = statementOf(m_file, sql);
    // Tidies up on every way out, also when binding or a step throws.
    const std::unique_ptr<sqlite3_stmt, decltype(&finish)> statement(made, finish);

    int place = 0;
    for (const Json& value : values)
        bind(m_file, made, ++place, value);

    // All rows are fetched before returning, so no caller holds a half-read statement that the
    // next call with the same text would disturb.
    std::vector<Row> rows;
    int result = 0;
    while ((result = sqlite3_step(made)) == SQLITE_ROW) {
        Row row;
        for (int i = 0; i < sqlite3_column_count(made); i++)
            row.push_back(column(made, i));
        rows.push_back(std::move(row));
    }
    // The loop ends with done or with an error. The error throws, and the rows read so far are
    // lost.
    check(m_file, result);
    return rows;
}

Transaction::Transaction(Database& database)
    : m_database(database)
{
    // Takes the right to write at once rather than at the first change. SQLite refuses a BEGIN
    // inside another, so transactions can't be nested.
    m_database.run("BEGIN IMMEDIATE");
}

Transaction::~Transaction()
{
    if (!m_kept)
        guarded([this] { m_database.run("ROLLBACK"); });  // A full disk may have ended it already.
}

void Transaction::keep()
{
    m_database.run("COMMIT");
    // Only after the COMMIT has worked: if it throws, the destructor still rolls back.
    m_kept = true;
}
