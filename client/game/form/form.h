// The line-up, for those who lead to it.
#pragma once

#include "network/messages/TeamSlot.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Game;
class Refresher;
struct Formation;

// What the own line-up is told. What is left out stays as the player left it.
struct LineUpView {
    std::optional<int> type = {};  // The view, from 1.
    std::optional<int> pos = {};  // The slot, from 1.
    bool isChosen = false;  // By the player: it turns to nobody else who could be helped.
};

// Another player's, over whatever is open.
void openLineUp(Game&, const std::string& account, std::function<void()> closed = {});
void openLineUp(Game&, std::shared_ptr<const Formation>, std::function<void()> closed = {});
void openRankedLineUp(Game&, const std::string& account);  // From a ranking list: that can be switched off.

// Lets the player choose what comes to a place of his line-up, and puts it there. FormationModel tells what
// has changed.
struct LineUpChoice {
    std::optional<int> pos = {};  // The place, from 1. Without it a hero takes the next free one.
    int subpos = 0;  // 0 the hero, 1 to 4 equipment, 5 and 6 books, 7 to 14 true qi, 15 a pet.
};
void openPicker(Game&, const LineUpChoice&, std::function<void()> closed = {});

// The board on which the heroes of the line-up change their places in fights.
void openBoard(Game&, std::function<void(bool changed)> closed = {});

// The same for a team that fights once. Its heroes come back with the places that the player gave them:
//
//     openBoard(team, power, [this](const std::vector<BoardHero>& team, bool) { m_team = team; });
struct BoardHero {
    ObjectId id = 0;
    int resId = 0;
    int pos = 0;  // 1 to 3 in front, 4 to 6 behind them.
    int level = 1;
    int cls = 0;
    int star = 1;
    std::string name = {};
};
void openBoard(std::vector<BoardHero> team, int64_t power,
    std::function<void(const std::vector<BoardHero>&, bool changed)> closed);

// Lets the player choose up to six heroes for fights of their own: dungeons, tower, guild and cross-server
// war.
//
//     chooseTeam(m_game, {
//         .heroes = heroes,
//         .team = before,
//         .chosen = [this](const std::vector<TeamSlot>& team) { fight(team); },
//     });
//
// What he has chosen may still be refused, so the screen stays until whoever asked leaves it.
struct TeamChoice {
    struct Hero {
        ObjectId id = 0;
        int resId = 0;
        int star = 1;
        int cls = 0;
        int level = 1;
        std::optional<int64_t> life = {};  // Where wounds last from fight to fight. Without any he is dead.
        int64_t fullLife = 0;
        bool hasFought = false;  // Today, where everybody goes once a day.
    };
    std::vector<Hero> heroes;
    std::vector<TeamSlot> team = {};  // It begins with those of them who can fight.
    std::string hint = {};
    bool keepsLead = false;  // The player's own hero can't be taken out.
    int needed = 0;  // A card that must come along,
    std::string withoutNeeded = {};  // and what is said when it doesn't.

    // Where a new day changes who may go, they are asked for anew. Whom he has chosen stays.
    std::function<void(Refresher&, std::function<void(std::vector<Hero>)> show)> keep = {};

    enum class For { Fight, Later } purpose = For::Fight;  // A team for later can be left unsaved.
    std::function<void(const std::vector<TeamSlot>&)> chosen;
};
void chooseTeam(Game&, TeamChoice);
// The player's own hero first, then by aptitude, class and level; who is alike stands together.
void sortFighters(std::vector<TeamChoice::Hero>&);
void leaveTeam();

// Before a fight: with fewer than six the player is asked whether they go all the same.
void confirmTeam(size_t heroes, std::function<void()> fight);
