// Before the finals: what signing up means, and how many have done it.
#pragma once

#include <functional>

void askToSignUp(std::function<void()> signUp, std::function<void()> arrange);
void tellSignedUp(int players);  // While the knockout goes on.
