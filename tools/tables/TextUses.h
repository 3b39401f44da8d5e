// Whether code and layouts ask for interface texts that exist, and fill as many slots as these have.
#pragma once

#include "data/Content.h"

std::vector<Tables::Fault> checkTextUses(const std::filesystem::path& folder, const Tables::Content&);
