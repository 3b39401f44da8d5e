// Forty carts on the screen with all their words, while they go on and the player scrolls over them: as many
// as two roads have. What the client itself needs is told where the driver draws nothing:
//     GALLIUM_NOOP=1 ./bench escort
#include "Bench.h"
#include "Show.h"

#include "data/ZipLoader.h"
#include "engine/Clock.h"
#include "game/yabiao/EscortRoad.h"

#include <cmath>

namespace {

class CartsOnTheRoad final : public Scene {
public:
    CartsOnTheRoad()
    {
        openPackages();
        Clock::hold(Clock::now());  // From here on frames are as long as they say.
        for (int side = 0; side < 2; side++) {
            auto& road = m_roads.add<EscortRoad>(
                Size{640, 1600}, m_lanes[side], EscortRoad::Calls{[](const auto&) {}, [](int64_t) {}, [] {}});
            road.setPosition(float(side) * 640, 0);
            std::vector<yaBiaoSystem::CartEntry> carts;
            for (int i = 1; i <= 20; i++)
                carts.push_back({i % 4 + 1, "江上渔火不眠", 30 + i, i, i * 85, ""});
            road.putOthers(std::move(carts));
        }
        m_roads.setScale(0.5f);
    }
    void change(int frame) { m_roads.setPosition(0, 60 + 40 * std::sin(float(frame) / 20)); }

private:
    Lanes m_lanes[2];
    Node& m_roads{add<Node>()};
};

const Bench escort("escort", showScene<CartsOnTheRoad>, Bench::Only);

}
