// Buttons that guidance can point at. A layout's line names the key:
//
//     red useBtn  at 300,20  guided "quickEquipBtn"
//
// or, where rows share a layout, guided(row.useBtn(), "waigong_item" + std::to_string(place)). The key holds
// for as long as the button is on the stage; of two with one key the later one counts. Its tap ends the step
// of guidance before it does anything else. A row that shows something else now gives its key back: the empty
// one. What folds its buttons away hears NoticeKey::REVEAL_GUIDED with the key of the one that is wanted.
#pragma once

#include <functional>
#include <string_view>

class Node;

namespace NoticeKey {
inline constexpr std::string_view REVEAL_GUIDED = "REVEAL_GUIDED";
}

void guided(Node&, std::string_view key);
Node* guidedNode(std::string_view key);  // Nothing when no such button is on the stage.

// Each screen says once that it is built and has its data, and again when it comes back to the front. Then a
// step of guidance shows, or the player may touch everything.
void screenReady();
void freeScreen();

// The next step points at it, whether the button is there already or not.
bool guidanceLeadsTo(std::string_view key);

// Who guides: shows a step and answers true, or answers false; and knows the next step's button.
void guideWith(std::function<bool()> show, std::function<std::string()> next = {});
