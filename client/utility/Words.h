// What the lines of a question are made of:
//     rowOf(words("@YouAre"), vipBadge(6), words("@UserBuy"), words("3", "good"), words("@Next"))
// They go into MsgBoxEx as they are, or through getArrangedNode anywhere else.
#pragma once

#include "engine/Node.h"

#include <memory>
#include <string_view>
#include <vector>

std::unique_ptr<Node> words(std::string_view textOrKey, std::string_view look = "question");
std::unique_ptr<Node> picture(std::string_view name);
std::unique_ptr<Node> vipBadge(int level);

// Initialiser lists can't take what belongs to one alone.
template <class First, class... Others> std::vector<First> rowOf(First first, Others... others)
{
    std::vector<First> row;
    row.push_back(std::move(first));
    (row.push_back(std::move(others)), ...);
    return row;
}
