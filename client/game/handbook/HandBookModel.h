// What the album shows: each of its entries, and which of its members the player has ever had.
#pragma once

#include "data/data_tujian_tujian.h"
#include "network/messages/handbook.h"

struct AlbumEntry {
    const data_tujian_tujian* row;
    std::vector<bool> isExist;  // For each member.
    int exNum = 0;
};

struct AlbumCount {
    int owned = 0, all = 0;
    float part() const { return all ? float(owned) / float(all) : 0; }
};

class HandBookModel {
public:
    explicit HandBookModel(Collected);

    // Tabs count from 1, as in the table.
    std::vector<const AlbumEntry*> getSubData(int mainTab, int subTab) const;
    AlbumCount getMainTabNum(int mainTab) const;
    AlbumCount getSubTabNum(int mainTab, int subTab) const;

private:
    std::vector<AlbumEntry> m_entries;
};
