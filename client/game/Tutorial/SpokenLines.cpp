#include "game/Tutorial/SpokenLines.h"

#include "engine/TextLines.h"

#include <limits>

static bool isStop(char32_t letter)
{
    return std::u32string_view(U"，。、；：？！…").find(letter) != std::u32string_view::npos;
}

SpokenLines::SpokenLines(std::string_view words, int room)
    : text(words)
{
    std::u32string letters;
    std::vector<size_t> places{0};
    for (size_t at = 0; at < words.size(); places.push_back(at))
        letters += Utf8::next(words, at);

    // A torn line costs most, then another one, then one that is longer than the others.
    constexpr int s_line = 10'000, s_torn = 15'000, s_never = std::numeric_limits<int>::max();
    struct Way {  // To break what stands before a letter. From: where its last line begins.
        int cost = s_never, from = 0;
    };
    std::vector<Way> ways(places.size());
    ways[0].cost = 0;
    const int end = int(letters.size());
    for (int to = 1; to <= end; to++)
        for (int from = std::max(0, to - room); from < to; from++) {
            if (ways[from].cost == s_never || (to < end && !mayBreak(letters[to - 1], letters[to])))
                continue;
            const int length = to - from,
                      cost = ways[from].cost + s_line + !isStop(letters[to - 1]) * s_torn + length * length;
            if (cost <= ways[to].cost)  // Of two alike, the one whose last line is shorter tears fewer words.
                ways[to] = {cost, from};
        }

    for (int to = end; to > 0; to = ways[to].from) {
        count++;
        longest = std::max(longest, to - ways[to].from);
        torn += !isStop(letters[to - 1]);
        if (to < end)
            text.insert(places[to], "\n");
    }
}
