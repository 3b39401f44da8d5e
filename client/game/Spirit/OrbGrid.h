// Orbs side by side on the water, five in a row. A tap tells which one it was.
#pragma once

#include "network/messages/Records.h"

#include <functional>
#include <set>

class Node;
class TableViewExt;

class OrbGrid {
public:
    OrbGrid(Node& place, std::function<void(ObjectId)> tapped);

    void show(std::vector<SpiritRecord>);  // Those that weren't there before come up, and into sight.
    void tick(std::set<ObjectId>);  // Only these.
    void toEnd(bool animated = false);
    TableViewExt& list() { return m_list; }

private:
    std::vector<SpiritRecord> m_orbs;
    std::set<ObjectId> m_ticked, m_new;
    bool m_filled = false;
    TableViewExt& m_list;
};
