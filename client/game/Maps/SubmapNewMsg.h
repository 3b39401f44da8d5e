// Announces a new world or field over the running scene, and goes by itself.
#pragma once

#include <string_view>

class Node;

void showNewPlace(Node& screen, std::string_view title, std::string_view name);
