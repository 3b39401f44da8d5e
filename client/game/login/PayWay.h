// Asks the version server which recharge tiers are on sale, for CurrentPayWay.
#pragma once

class Node;

void askPayWay(const Node& owner);
