#include "engine/Unique.h"

#include "engine/Log.h"

#include <cstdlib>

void stopAtDouble(std::string_view kind, const std::string& name)
{
    logLine("there are two " + std::string(kind) + " " + name);
    std::_Exit(3);  // Nothing that would have to be tidied up is there yet.
}
