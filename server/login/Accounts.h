// Accounts belong to whoever knows their secret.
#pragma once

#include "server/World.h"

namespace login {

// The first who comes with a secret has the account from then on. Refuses everybody else.
void open(Visit&, std::string_view account, std::string_view secret);

// Refuses when the account isn't there or has another secret.
void check(Visit&, std::string_view account, std::string_view secret);

}
