/*
 * Matches what a player has collected against the album's table. The constructor does all the
 * matching and stores one AlbumEntry for each row; the other methods only filter these entries by
 * tab and add up their counts.
 */
#include "game/handbook/HandBookModel.h"

HandBookModel::HandBookModel(Collected owned)
{
    // In the order of the main tabs. They point into the constructor's own copy, so ids can be
    // struck off without touching the caller's lists.
    std::vector<int>* const lists[]{&owned.card, &owned.equip, &owned.gong};
    for (const auto& row : table<data_tujian_tujian>()) {
        std::vector<int>& ids = *lists[size_t(row.mainTab) - 1];
        AlbumEntry& entry = m_entries.emplace_back(AlbumEntry{&row, {}});
        for (const int id : row.arr_id) {
            const auto found = std::ranges::find(ids, id);
            // Compared before erase(), which makes the iterator invalid.
            entry.isExist.push_back(found != ids.end());
            if (found == ids.end())
                continue;
            entry.exNum++;
            ids.erase(found);  // It counts once, however often it is listed.
        }
    }
}

// In table order. The pointers last as long as the model, whose entries don't change after
// construction.
std::vector<const AlbumEntry*> HandBookModel::getSubData(int mainTab, int subTab) const
{
    std::vector<const AlbumEntry*> entries;
    for (const AlbumEntry& entry : m_entries)
        if (entry.row->mainTab == mainTab && entry.row->subTab == subTab)
            entries.push_back(&entry);
    return entries;
}

static void count(AlbumCount& sum, const AlbumEntry& entry)
{
    sum.owned += entry.exNum;
    sum.all += int(entry.isExist.size());
}

AlbumCount HandBookModel::getMainTabNum(int mainTab) const
{
    AlbumCount sum;
    for (const AlbumEntry& entry : m_entries)
        if (entry.row->mainTab == mainTab)
            count(sum, entry);
    return sum;
}

AlbumCount HandBookModel::getSubTabNum(int mainTab, int subTab) const
{
    AlbumCount sum;
    for (const AlbumEntry* entry : getSubData(mainTab, subTab))
        count(sum, *entry);
    return sum;
}
