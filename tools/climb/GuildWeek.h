#pragma once

void playGuildWeek(int level);  // How much a member does in his guild's dungeon, and whether its bosses last.
