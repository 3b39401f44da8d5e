// Who fights: a hero with all that he wears, or an enemy. Shown values, previews and fights all come from it.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

// Amounts by rows of data_item_nature; percentages in hundredths of a per cent.
using Attributes = std::map<int, int64_t>;

inline int64_t amountOf(const Attributes& attributes, int attribute)
{
    const auto found = attributes.find(attribute);
    return found == attributes.end() ? 0 : found->second;
}

struct Fighter {
    enum Attribute { Life = 21, Attack, Defence, MagicDefence, Rage = 79 };  // Rows of data_item_nature.

    int card = 0;  // As getCardData knows it.
    int cls = 0;
    int star = 1;
    int level = 1;
    int place = 0;  // On the board, 1 to 6; 1 to 3 stand in front.
    bool isBoss = false;
    double scale = 1;  // How large he is drawn.

    // Finished: what life, attack and defences get in per cent is in them already, and 81 to 86, which stand
    // for two each, are in those two.
    Attributes attributes;
    int64_t life = 0;  // What is left of attribute Life.
    int rage = 2;

    int skill = 0;  // Rows of data_battleskill_battleskill.
    int angerSkill = 0;
    // Rows of data_talent_talent, one level of each talent that has something to do in a fight. What holds
    // from the beginning (node 1) is in the attributes of all whom it helps.
    std::vector<int> talents;

    struct Buff {
        int id = 0;  // A row of data_buff_buff.
        int left = 0;  // As fights count it.
        int64_t amount = 0;
    };
    std::vector<Buff> buffs;  // What lasts on him from the wave before.

    int64_t operator[](int attribute) const { return amountOf(attributes, attribute); }
};
