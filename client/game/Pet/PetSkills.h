// The skills of a pet, and what it takes to teach them, for the windows that show them.
#pragma once

#include "game/Game.h"
#include "network/messages/pet.h"
#include "rules/Steps.h"
#include "utility/Things.h"

class Label;
class Refresher;

struct PetSkill {
    int id = 0;  // A row of data_petskill_petskill; 0: the kind has no more.
    int level = 1;
    bool isKnown = false;
    int opensAt = 0;  // The class.

    std::string waitsFor() const;  // "进阶+2解锁"
};
std::array<PetSkill, 4> skillsOf(const PetRecord&);
// With its level and its name, or what it waits for.
void showSkill(Node& place, const PetSkill&, ResMgr::Ground = ResMgr::Ground::Paper);

// What a skill gives: "生命", "960" and "+160" with the next level.
struct SkillGain {
    std::string nature, value, more;
};
SkillGain gainOf(const PetSkill&);

// Somebody who teaches a pet: he knows how many books there are to learn from.
class PetTeacher {
public:
    PetTeacher(Game&, Node& window, std::function<void()> changed);
    void countBooks();
    void teach(const PetRecord&, const PetSkill&, std::function<void()> learned);

    // Why it can't be taught: too little silver, too few books, too low a level. Nothing when it can.
    struct Lack {
        bool silver = false, books = false, level = false;
        bool any() const { return silver || books || level; }
    };
    Lack lackFor(const PetRecord&, const Needs&) const;
    using Pair = std::array<Label*, 2>;  // Of silver, then of books.
    void showPrice(const Needs&, const Lack&, const Pair& names, const Pair& values) const;

private:
    Game& m_game;
    const Node& m_window;
    Refresher& m_refresher;
    PetSkillBooks m_books;
};
