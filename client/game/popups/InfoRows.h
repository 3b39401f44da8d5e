// Rows of windows that tell about heroes and equipment. They show what is in force and what isn't yet:
//
//     section.rows.push_back(fateRow(fate, card.fateIsActive(fate), InfoWindow::rowWidth));
#pragma once

#include "data/data_jiban_jiban.h"
#include "data/data_taozhuang_taozhuang.h"
#include "engine/Node.h"

#include "layouts/hero/hero_shentong_info.h"

#include <vector>

// A talent and the level it has reached. Whoever may raise it gets a button.
class TalentRow final : public Node {
public:
    enum class For { Readers, Owner };
    TalentRow(int tree, int level, float width, For = For::Readers);

    void offer(int points, std::function<void()> raise);  // The next level, and the button that buys it.
    void lock(int cls);  // The next level comes with that class. What isn't learned yet is grey.
    void finish();  // No level follows.
    Button& upBtn() { return m_layout.upBtn; }

private:
    HeroHeroShentongInfoLayout open(int tree, int level, float width, For);
    const bool m_learned;
    HeroHeroShentongInfoLayout m_layout;
};

std::unique_ptr<Node> skillRow(int skill, bool angry, float width);

// "，攻击+6%，双防+5%": both defences are written once.
std::string gainsText(const std::vector<std::pair<int, int64_t>>&);
std::string fateText(const data_jiban_jiban&);  // What it is, and what it adds.
std::unique_ptr<Node> fateRow(int fate, bool active, float width);

// What the pieces of a set add when two, three or four are worn together, then the pieces. Those that aren't
// worn are grey.
std::vector<std::unique_ptr<Node>> suitRows(
    const data_taozhuang_taozhuang&, const std::vector<int>& wornItems = {});
