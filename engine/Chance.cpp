/*
 * Seeds each thread's generator from the system at its first use.
 */
#include "engine/Chance.h"

std::mt19937& chance()
{
    thread_local std::mt19937 numbers{std::random_device()()};
    return numbers;
}
