// The pictures of the battle, made once. ASSETS may name a folder that has them already.
#pragma once

#include <filesystem>

constexpr const char* referenceFont = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";

const std::filesystem::path& assetFolder();
