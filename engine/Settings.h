// What the client remembers between runs: texts, numbers and truths by name, in one file of the writable
// folder.
#pragma once

#include "engine/SaveFile.h"

#include <string>
#include <string_view>

namespace Settings {

std::string text(std::string_view name, std::string_view otherwise = {});
int64_t integer(std::string_view name, int64_t otherwise = 0);
bool truth(std::string_view name, bool otherwise = false);
Json value(std::string_view name);  // Lists and records.
bool has(std::string_view name);

void set(std::string_view name, const Json& value);  // Written by the next frame at the latest.
void remove(std::string_view name);
void flush();  // Written now.

SaveFile::Damage
takeDamage();  // Of the file, as it was read: for the first who asks, so that it is told once.

// Whoever keeps here what a player can't get again says by a constant what comes back when he deletes the
// file.
struct Recall {
    explicit Recall(SaveFile::Recall);
};

}
