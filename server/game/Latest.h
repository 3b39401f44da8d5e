// Lists that keep what came last, so many entries at most:
//     addLatest(box.mails, mail, 100);
#pragma once

#include <vector>

template <class T> void addLatest(std::vector<T>& list, T entry, size_t most)
{
    list.push_back(std::move(entry));
    if (list.size() > most)
        list.erase(list.begin(), list.end() - std::ptrdiff_t(most));
}
