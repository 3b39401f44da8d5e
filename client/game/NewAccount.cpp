/*
 * Joins the clock's seconds and a random number, padded to a fixed width.
 */
#include "game/NewAccount.h"

#include "engine/Clock.h"

#include <random>

std::string newAccount()
{
    std::random_device random;
    // 32 bits have ten digits at most, so 42 gets eight zeros in front.
    const std::string chance = std::to_string(random());
    return std::to_string(Clock::seconds()) + std::string(10 - chance.size(), '0') + chance;
}
