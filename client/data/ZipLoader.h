// Opens the content packages. What an update has brought takes the place of what the client came with: a
// whole package (updateres/game/data.zip in the writable folder) or a single module of it
// (updateres/game/data/data_url.json). An update that doesn't pass the content check is refused whole.
#pragma once

#include "engine/Files.h"

#include <optional>
#include <string>
#include <string_view>

void openPackages();  // All of them, once at the start.
void reopenPackages();  // After an update. On any thread.
void ziploader(const std::string& zipName);  // "game/data.zip"

std::string faultInUpdates(
    const Files::Path& folder);  // Why they would be refused; empty when they are sound.

std::optional<std::string> readModule(std::string_view name);  // The JSON of "app.dirs". On any thread.

Files::Path updateFolder();
void removeoldres();  // Empties an update folder that is older than this client.
