// Whether looks that an update brings can take the place of those that the client came with: its code asks
// for nodes and looks by name.
#pragma once

#include "engine/LayoutFile.h"

// What the successor lacks, or has as another kind of thing; empty when it has everything.
std::string missingNode(const LayoutLine& inUse, const LayoutLine& successor);
std::string missingLook(std::string_view theme, const Theme& successor);
