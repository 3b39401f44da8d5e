/*
 * Picks the numbers out of texts from tables, and turns "%s" slots into numbered ones.
 */
#include "rules/TableTexts.h"

#include <charconv>

std::vector<int> numbersIn(std::string_view text)
{
    std::vector<int> numbers;
    const char* const end = text.data() + text.size();
    for (const char* at = text.data(); at != end;) {
        unsigned number = 0;  // A "-" stands between two of them.
        const auto [next, fault] = std::from_chars(at, end, number);
        if (fault == std::errc())
            numbers.push_back(int(number));
        // At a mark nothing is read and `next` stays at `at`, so one character is skipped by hand,
        // or the loop would never end. A number too large for `unsigned` is passed over whole.
        at = next == at ? at + 1 : next;
    }
    return numbers;
}

int missionTarget(std::string_view prams)
{
    const std::vector<int> numbers = numbersIn(prams);
    return numbers.empty() ? 0 : numbers.back();
}

std::string numberedSlots(std::string_view text)
{
    std::string all;
    int slots = 0;
    // Each round cuts off the text up to and including its "%s"; what remains after the last one
    // is added at the end.
    for (size_t at; (at = text.find("%s")) != text.npos; text.remove_prefix(at + 2))
        all += std::string(text.substr(0, at)) + "#v" + std::to_string(++slots) + "#";
    return all += text;
}
