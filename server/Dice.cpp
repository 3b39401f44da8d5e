/*
 * Draws fractions, whole numbers and weighted choices, all from share().
 */
#include "server/Dice.h"

#include <numeric>

// The library's own distributions fall differently from compiler to compiler.
double Dice::share()
{
    return m_numbers() / 4294967296.0;
}

int Dice::below(int count)
{
    return int(share() * count);
}

double Dice::between(double least, double most)
{
    return least + share() * (most - least);
}

size_t Dice::oneOf(std::span<const double> weights)
{
    double left = share() * std::accumulate(weights.begin(), weights.end(), 0.0);
    size_t place = 0;
    // Weights 1 and 3 with a share of 0.5 leave 2, then 1, so place 1 is taken. The last place
    // needs no check, and no weights give 0.
    while (place + 1 < weights.size() && (left -= weights[place]) >= 0)
        place++;
    return place;
}
