// A fixed list that is asked by numbers that start at 1, as qualities and features do. Any other number gives
// an empty entry.
#pragma once

#include <array>
#include <cstddef>

template <class T, size_t N> struct CountedFromOne {
    std::array<T, N> entries;

    constexpr T operator[](auto number) const
    {
        const size_t place = size_t(number) - 1;
        return place < N ? entries[place] : T();
    }
};

template <class T, class... More> CountedFromOne(T, More...) -> CountedFromOne<T, 1 + sizeof...(More)>;
