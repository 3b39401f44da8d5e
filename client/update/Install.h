// Puts an update's files in place, or leaves everything as it was: they are unpacked beside the update
// folder, checked there together with what earlier updates brought, and only then take its place.
#pragma once

#include <string>
#include <string_view>

struct Installed {
    enum Fault { None, Damaged, Disk, Content };  // Bad content would be refused again, the others may pass.
    Fault fault = None;
    std::string why;
};
Installed installUpdate(std::string_view archive);  // Takes a while, so other threads may do it.

void finishInstall();  // At the start: the client may have ended in the moment of the exchange.

// After a start that ended in an error: what updates brought may be at fault. False when there was nothing.
bool dropUpdates();
