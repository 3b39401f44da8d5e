// Ten silent seconds by day, by night and for each press, for tests of what plays: the real pieces aren't
// there everywhere.
#pragma once

#include "engine/TestFolder.h"

inline void writeMusic(const TestFolder& folder)
{
    Files::addSearchPath(folder);
    std::string silence;
    for (int frame = 0; frame < 400; frame++)  // Of MP3.
        silence += "\xff\xfb\x90" + std::string(414, '\0');
    for (const char* name : {"title_day", "title_night", "sfx/u_queding"})
        Files::writeFile(folder / "sound" / (std::string(name) + ".mp3"), silence);
}
