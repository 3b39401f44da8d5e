// Keys that nobody can guess, and secrets kept so that nobody can read them.
#pragma once

#include <string>
#include <string_view>

namespace Secrets {

std::string random();  // 32 hexadecimal digits.
std::string seal(std::string_view secret);  // With a salt of its own, and slow to guess.
bool fits(std::string_view secret, std::string_view sealed);

}
