// The main menu as a player sees it who does nothing, with all that can be there at once.
#include "Bench.h"
#include "Show.h"

#include "data/ZipLoader.h"
#include "game/scenes/FeastDay.h"
#include "game/scenes/MainMenuLayer.h"

namespace {

class Home final : public Scene {
public:
    Home()
    {
        openPackages();
        celebrate(m_game.player);
        add<MainMenuLayer>(m_game);
    }
    void change(int) { }

private:
    Game m_game;
};

const Bench home("home", showScene<Home>, Bench::Only);

}
