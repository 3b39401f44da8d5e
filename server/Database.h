// The file in which accounts and everything they own outlive the server.
#pragma once

#include "engine/Json.h"

#include <filesystem>
#include <initializer_list>
#include <string_view>
#include <vector>

struct sqlite3;

class Database {
public:
    using Row = std::vector<Json>;

    explicit Database(const std::filesystem::path&);  // An empty path: it ends with the server.
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    // Values are bound to the question marks, never written into the text.
    std::vector<Row> run(std::string_view sql, std::initializer_list<Json> values = {});

private:
    sqlite3* m_file = nullptr;
};

// All or nothing: what was written since is undone unless keep() was called.
class Transaction {
public:
    explicit Transaction(Database&);
    ~Transaction();
    void keep();

private:
    Database& m_database;
    bool m_kept = false;
};
