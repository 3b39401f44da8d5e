// Chance: another one in each run of the program, the same in each run of a test (tests/SameChanceTest.cpp).
#pragma once

#include <random>

std::mt19937& chance();  // Each thread has its own.
