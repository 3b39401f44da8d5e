// What players have at each level, and how they fare against line-ups. They grow by playing.
#pragma once

#include "rules/Fighter.h"
#include "server/Dice.h"

#include <map>
#include <string>

using Fighters = std::vector<Fighter>;

class Teams {
public:
    explicit Teams(int days = 160);

    const Fighters& at(double level, Dice&) const;  // Somebody's; in between, of the one or the other level.
    const Fighters& with(double power, Dice&) const;  // About so much.
    const std::vector<Fighters>& of(int level) const;
    const std::vector<std::pair<int64_t, Fighters>>& byPower() const { return m_byPower; }

private:
    std::map<int, std::vector<Fighters>> m_byLevel;
    std::vector<std::pair<int64_t, Fighters>> m_byPower;
};

struct Outcome {
    bool won = false;
    double rounds = 0;  // A wave.
};
Outcome tryStage(const Fighters& own, const Fighters& foes, Dice&);
Outcome tryDungeon(Fighters own, const std::vector<Fighters>& waves, Dice&);

// What is to be won besides the campaign and the tower.
struct Prize {
    std::string name;
    int level = 1;  // From which on a player is there.
    std::vector<int> lineUps;  // One after the other.
    int power = 0;  // That is recommended; 0: none.
    bool isFirst = false;  // A lesson leads there.
    int after = 0;  // This stage an elite opens, and after the elite before it.
    int hero = 0;  // Whose body it is; only who has met him goes there.
};
std::vector<Prize> prizes();
