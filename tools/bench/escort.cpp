// Forty carts on the road, as a player sees them who does nothing.
#include "Bench.h"
#include "Show.h"

#include "constant/ZipLoader.h"
#include "game/yabiao/EscortRoad.h"

namespace {

class CartsOnTheRoad final : public Scene {
public:
    CartsOnTheRoad()
    {
        openPackages();
        auto& road = add<EscortRoad>(
            Size{640, 1600}, m_lanes, EscortRoad::Calls{[](const auto&) {}, [](int64_t) {}, [] {}});
        for (int i = 1; i <= 40; i++)
            road.putOthers({{i % 4 + 1, "江上渔火不眠", 30 + i, i, i * 40, ""}});
    }
    void change(int) { }

private:
    Lanes m_lanes;
};

const Bench escort("escort", showScene<CartsOnTheRoad>, Bench::Only);

}
