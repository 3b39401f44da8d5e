// Asks the version server which recharge tiers are on sale, for CurrentPayWay. Says whether it has answered.
#pragma once

#include <functional>

class Node;

void askPayWay(
    const Node& owner, std::function<void(bool answered)> then = [](bool) {});
