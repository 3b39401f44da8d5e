// A line-up as it is drawn, the own one and others': its heroes in a row, one of them with what he wears or
// his pet, and what he is worth. The screen around it says what a tap opens.
#pragma once

#include "network/messages/fmt.h"

#include "layouts/formation/formation_stats.h"

#include <functional>

class Button;
class Game;
class HeroPanel;
class Image;
class List;
class PetPanel;
struct Swipe;
struct Worn;

class LineUpPanel final : public Node {
public:
    enum View { Items = 1, Orbs, Pet };
    struct Parts {  // Of the screen's layout.
        Image& ground;
        Node& view;
        Node& heads;
        Node& stats;
        std::vector<Button*> tabs;
    };
    template <class Layout> static Parts partsOf(Layout& layout)
    {
        return {layout.bgImg, layout.viewNode, layout.headView, layout.statsNode,
            {layout.btn.begin(), layout.btn.end()}};
    }
    struct Taps {
        std::function<void(int subpos)> place;  // As embattle counts: 0 the hero, 15 the pet.
        std::function<void(int skill)> skill;  // Of the pet, from 0.
        std::function<void()> turned = [] {};  // Another place or view was chosen.
        std::function<bool(View)> mayOpen = [](View) { return true; };
    };
    // The line-up must outlive the panel. The own one has places to fill, and things that could be better.
    enum class Whose { Own, Others };
    LineUpPanel(Game&, const Formation&, Whose, const Parts&, Taps);

    // Has other threads read the large pictures that will be shown, while the server is still asked.
    static void lookAhead(View, const LineupHeroEntry&);

    void open(View, int pos);
    void refresh();  // The line-up has changed.
    View view() const { return m_view; }
    int pos() const { return m_pos; }  // From 1. Behind the last hero is the place for another.
    const LineupHeroEntry* hero() const { return m_lineUp.hero(m_pos); }
    int helped() const;  // Whose place has what helps the player next, if that is done here; 0 for nobody's.

private:
    class Head;
    List& makeHeads(Node& place);
    void showHeads();
    void chooseHead(int index);
    bool turn(int way);
    void showHero();
    void lookAround();
    HeroPanel& heroPanel();
    PetPanel& petPanel();
    Swipe swipe(int tapped);
    void showStats();
    void speak();

    bool isOwn() const { return m_whose == Whose::Own; }
    bool waitsForSoul(int pos) const;
    int openPlaces() const;  // Of the six.
    std::vector<Worn> items() const;
    std::vector<Worn> orbs() const;

    Game& m_game;
    const Formation& m_lineUp;
    const Whose m_whose;
    const Parts m_parts;
    const Taps m_taps;
    View m_view = Items;
    int m_pos = 1;
    bool m_isHeld = false;  // Guidance is about this hero.
    FormationFormationStatsLayout m_stats;
    HeroPanel *m_items = nullptr, *m_orbs = nullptr;
    PetPanel* m_pet = nullptr;
    List& m_heads;
    Node& m_newcomer;  // Where guidance shows the place for the next hero.
    std::vector<std::shared_ptr<const Frame>> m_near;  // Pictures of his neighbours, ready for a swipe.
};
