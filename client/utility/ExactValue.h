// An attribute's value with as many decimals as it has, where nothing may be cut: 35, 12%, 12.5%, 12.25%.
#pragma once

#include <cstdint>
#include <string>

namespace ResMgr {

std::string getExactValue(int64_t nature, int64_t value);

}
