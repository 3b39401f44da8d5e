// Days that several players live through side by side, each on a server of his own.
#pragma once

#include "Player.h"

class Journey {
public:
    explicit Journey(int players, const Player::Way& = {});

    void playDay();  // Two visits; on the first day one.
    int day() const { return m_day; }
    std::vector<std::unique_ptr<Player>> players;

private:
    int m_day = 0;
};

// Lets so many players come at noon and in the evening of a day; on the first in the evening alone.
enum class Time { Noon, Evening };
void playDay(int day, int players, const std::function<void(int player, Time)>& visit);

// Calls work(i) for 0 to count - 1 on all cores.
void onAllCores(int count, const std::function<void(int)>& work);
