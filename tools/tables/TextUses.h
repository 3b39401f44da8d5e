// Whether the code asks for interface texts that exist, and fills as many slots as they have.
#pragma once

#include "data/Content.h"

std::vector<Tables::Fault> checkTextUses(const std::filesystem::path& code, const Tables::Content&);
