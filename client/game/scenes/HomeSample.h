// Home as what popups are opened over, for samples:
//
//     const Sample gift("Gift", [](Scene& scene) { openGift(showHomeLook(scene)); });
#pragma once

class Game;
class Scene;

Game& showHomeLook(Scene&);
