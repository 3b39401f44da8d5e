// Puts an update's files in place, or leaves everything as it was: they are unpacked beside the update
// folder, checked there together with what earlier updates brought, and only then take its place.
#pragma once

#include <string>
#include <string_view>

// Why the archive was refused; empty when it is in place. Takes a while, so other threads may do it.
std::string installUpdate(std::string_view archive);

void finishInstall();  // At the start: the client may have ended in the moment of the exchange.
