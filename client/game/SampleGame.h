// A player in the game and the local server behind him, for screens that are opened alone:
//
//     static const Sample list("MailList", [](Scene& scene) { scene.add<MailList>(SampleGame::get()); });
//
// What the player owns besides is put into his role on the server:
//
//     SampleGame::get([](Role& role) { fill(role, BAG_TYPE::daoju); })
#pragma once

#include <functional>
#include <string>

class Game;
class Role;

namespace SampleGame {

Game& get(const std::function<void(Role&)>& change = {});
void begin(const std::string& event);  // It runs, whatever the day.
void waitUntil(int weekday, int hour);  // Before anybody is there: 1, Monday, to 7.

inline std::function<void(Role&)> atLast;  // What a test makes of whoever comes, after the sample has.

void stand(Game&);  // Puts him on an empty screen, for what opens over one or has to ask the server first.

}
