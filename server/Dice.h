// Chance that falls the same for the same seed. Actions throw the server's own: role.world.dice.below(6).
// What must be played again alike, as a fight, has dice of its own: Dice dice(role.world.dice.seed());
#pragma once

#include <cstdint>
#include <random>
#include <span>

class Dice {
public:
    explicit Dice(uint32_t seed)
        : m_numbers(seed)
    {
    }

    uint32_t seed() { return uint32_t(m_numbers()); }  // For other dice.
    double share();  // From 0 up to 1.
    int below(int count);  // 0 to count - 1.
    double between(double least, double most);
    bool happens(double chance) { return share() < chance; }  // 0.2: once in five times.
    size_t oneOf(std::span<const double> weights);  // The place of one; twice the weight, twice as often.

private:
    std::mt19937 m_numbers;
};
