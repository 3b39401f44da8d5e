// The pictures of the battle, made once. ASSETS may name a folder that has them already.
#pragma once

#include <filesystem>

constexpr const char* referenceFont = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";

constexpr int referenceLead = 4;  // Its lines are taller than the client's by this, above the letters.

const std::filesystem::path& assetFolder();
