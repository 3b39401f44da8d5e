// Chooses all of some stars at once: one and two, and so on up to four. What has five is too dear to be sold
// by mistake.
//     openStarBox(*this, [this](const std::set<int>& stars) { choose(stars); });
// Rings of light lead to the advised ones, if any.
#pragma once

#include <functional>
#include <set>

class Node;

void openStarBox(
    const Node& owner, std::function<void(const std::set<int>& stars)> chosen, std::set<int> advised = {});
