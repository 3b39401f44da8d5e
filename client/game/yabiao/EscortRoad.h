// The road of the carts. Each stands where its time says, and leaves it when it has arrived.
#pragma once

#include "engine/Clock.h"
#include "engine/Node.h"
#include "network/messages/detainDart.h"

// On which lane each cart goes, so that they don't cover each other. It keeps its lane while it is on the
// way.
class Lanes {
public:
    static constexpr int count = 4;

    int of(int64_t role, double arrives);  // 0 to 3.
    void keepClear(int64_t role, double arrives);  // The middle, for the own cart. Who is beside it leaves.
    void free(int64_t role);
    void clear() { m_taken.clear(); }

private:
    struct Taken {
        int64_t role;
        int lane;
        double arrives;
    };
    double gap(int lane, double arrives) const;

    std::vector<Taken> m_taken;
};

class CartOnRoad;

class EscortRoad final : public Node {
public:
    struct Calls {
        std::function<void(const yaBiaoSystem::CartEntry&)> tapped;
        std::function<void(int64_t role)> arrived;  // Another's cart.
        std::function<void()> ownArrived;  // It stays until it is removed.
    };
    EscortRoad(Size, Lanes&, Calls);

    void show(const yaBiaoSystem::RoadState&);
    void putOthers(std::vector<yaBiaoSystem::CartEntry>);
    void replaceOthers(const std::vector<yaBiaoSystem::CartEntry>&);
    void putOwn(const yaBiaoSystem::CartEntry&);
    void removeOwn();
    void finish(int64_t role);  // It has arrived, whatever its time says.

    struct Own {
        float height = 0;
        bool hasArrived = false;
    };
    std::optional<Own> own() const;

private:
    void put(const yaBiaoSystem::CartEntry&, bool isOwn);
    void takeLane(CartOnRoad&);
    void showWords();
    void removeOthers();
    void move();
    void end(CartOnRoad&);

    Lanes& m_lanes;
    const Calls m_calls;
    const double m_since = Clock::steady();
    double m_takes = 1800;  // Seconds for the whole way.
    std::vector<CartOnRoad*> m_carts;
    CartOnRoad* m_own = nullptr;
};
