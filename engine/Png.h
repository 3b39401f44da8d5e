// Reads PNG files as the art build writes them: 8 bits a colour or a palette, not interlaced.
#pragma once

#include "engine/Canvas.h"

#include <optional>
#include <string_view>

std::optional<Bitmap> readPng(std::string_view file);  // Nothing for other kinds and damaged files.
