// One track of music, and effects over it. Files are opened and decoded on a thread of their own, so nothing
// here holds up a frame. Where there is no sound device, everything is silent.
#pragma once

#include <string>
#include <string_view>

namespace Sound {

void loadMusic(std::string_view file);  // Ahead of need.
void playMusic(std::string_view file, bool loop);  // As soon as the track before it has faded.
void stopMusic(bool release = true);  // Keeps the file open when it will soon be played again.
std::string music();  // What plays or is about to; nothing once it has ended.

// Returns a handle to stop it with. 0, and nothing is heard, when three of the same kind are playing already
// or one of them has just begun.
int play(std::string_view file, bool loop = false);
void stop(int handle);
bool playing(int handle);

}
