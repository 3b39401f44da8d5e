/*
 * Moves the carts by the clock: a cart's place follows from the seconds it has left, and its lane
 * from when the carts on each lane arrive. The own cart is put first and claims both middle lanes,
 * then the others find room around it. A timer moves them and ends those whose time is up.
 * Whenever carts come or leave, it is worked out anew whose words can be shown. The lanes are only
 * lent to the road, so code that changes the list of carts must keep them in step.
 */
#include "game/yabiao/EscortRoad.h"

#include "engine/Clock.h"
#include "rules/EscortRules.h"
#include "utility/Func.h"

#include "layouts/huodong/yabiao_item.h"

#include <cmath>

using yaBiaoSystem::CartEntry;

// A known cart keeps its lane and only has its time renewed. A new one gets the lane with the
// widest gap in arrival times. Only a strictly wider gap beats the lane it starts from, so on an
// empty road role 6 gets 6 % 4 = 2.
int Lanes::of(int64_t role, double arrives)
{
    const auto known = std::ranges::find(m_taken, role, &Taken::role);
    if (known != m_taken.end()) {
        known->arrives = arrives;
        return known->lane;
    }
    int best = int(std::abs(role % count));
    for (int lane = 0; lane < count; lane++)
        if (gap(lane, arrives) > gap(best, arrives))
            best = lane;
    m_taken.push_back({role, best, arrives});
    return best;
}

// Others on these lanes that arrive too near to the own cart lose their entry, but their carts
// don't move by that. The caller must let them take a lane again, as putOwn() does.
void Lanes::keepClear(int64_t role, double arrives)
{
    free(role);
    std::erase_if(m_taken, [&](const Taken& taken) {
        return (taken.lane == 1 || taken.lane == 2) && std::abs(taken.arrives - arrives) < EscortRules::room;
    });
    for (const int lane : {1, 2})
        m_taken.push_back({role, lane, arrives});
}

void Lanes::free(int64_t role)
{
    std::erase_if(m_taken, [&](const Taken& taken) { return taken.role == role; });
}

double Lanes::gap(int lane, double arrives) const
{
    double gap = 1e9;
    for (const Taken& taken : m_taken)
        if (taken.lane == lane)
            gap = std::min(gap, std::abs(taken.arrives - arrives));
    return gap;
}

class CartOnRoad final : public Node {
public:
    CartOnRoad(const CartEntry& cart, bool isOwn, std::function<void()> tapped)
        : role(cart.roleId)
        , arrives(Clock::steady() + double(cart.seconds))
    {
        const int quality = std::clamp(cart.quality, 1, 4);
        m_layout.carBtn.setPicture("car_0" + std::to_string(quality) + (isOwn ? "_h" : "") + ".png");
        m_layout.carBtn.setSize(119, 84);
        m_layout.carBtn.onTap(std::move(tapped));
        m_layout.nameLabel.setText(cart.name);
        m_layout.levelLabel.setText("Lv:" + std::to_string(cart.level));
        if (isOwn)
            m_layout.nameLabel.setColor(Color::hex(0xc9ffb0));
    }

    double left() const { return hasArrived ? 0 : std::max(0., arrives - Clock::steady()); }
    void move(double takes)
    {
        constexpr double s_length = 1300, s_start = 20;
        // With 900 of 1800 seconds left this gives 20 + 1300 * 0.5 = 670. A cart with more left
        // than the whole way takes waits at 20.
        setPosition(x, float(s_start + s_length * (1 - std::min(1., left() / takes))));
        if (const int seconds = int(std::ceil(left())); std::exchange(m_shown, seconds) != seconds)
            m_layout.timeLabel.setText(format_time(seconds));
    }
    // Shows those of its words that cover nothing of the carts before it, nor are covered by them.
    void showWords(std::vector<Rect>& taken)
    {
        const Transform toRoad = toParent() * m_layout.cart.toParent();
        const auto onRoad = [&toRoad](const Node& part) { return toRoad.around(part.bounds()); };
        std::vector<Rect> own{onRoad(m_layout.carBtn)};
        for (Node* words : std::initializer_list<Node*>{&m_layout.words, &m_layout.timePlate}) {
            constexpr float s_mostOverlap = 6;  // Their edges are air.
            const Rect place = onRoad(*words);
            // A shared strip of 40 by 5 is let through, one of 40 by 7 hides the words. What is
            // hidden isn't added to the taken places and so leaves room for the carts after it.
            words->setVisible(std::ranges::none_of(taken, [&](const Rect& other) {
                const Rect shared = place.cut(other);
                return std::min(shared.width, shared.height) > s_mostOverlap;
            }));
            if (words->visible())
                own.push_back(place);
        }
        taken.insert(taken.end(), own.begin(), own.end());
    }
    void fade()
    {
        m_layout.carBtn.setTouchable(false);
        run(fadeOut(2s).then(removeSelf()));
    }

    const int64_t role;
    const double arrives;
    float x = 0;
    bool hasArrived = false;

private:
    int m_shown = -1;
    HuodongYabiaoItemLayout m_layout{*this};
};

EscortRoad::EscortRoad(Size size, Lanes& lanes, Calls calls)
    : m_lanes(lanes)
    , m_calls(std::move(calls))
{
    setSize(size);
    every(100ms, [this] { move(); });  // By less than a tenth of a point.
}

void EscortRoad::show(const yaBiaoSystem::RoadState& state)
{
    // At least one minute, since move() divides by it.
    m_takes = std::max(1, state.minutes) * 60.;
    removeOthers();
    removeOwn();
    // Before the others, so that they choose their lanes around it. Should its role be among them
    // too, put() skips that entry.
    if (!state.own.name.empty())
        put(state.own, true);
    putOthers(state.others);
}

void EscortRoad::putOthers(std::vector<CartEntry> carts)
{
    std::ranges::sort(carts, {}, &CartEntry::seconds);  // One after the other they find the most room.
    for (const CartEntry& cart : carts)
        put(cart, false);
    showWords();
}

void EscortRoad::replaceOthers(const std::vector<CartEntry>& carts)
{
    removeOthers();
    m_lanes.clear();
    if (m_own)
        m_lanes.keepClear(m_own->role, m_own->arrives);
    putOthers(carts);
}

void EscortRoad::removeOthers()
{
    for (CartOnRoad* cart : std::exchange(m_carts, {}))
        if (cart == m_own)
            m_carts.push_back(cart);
        else
            cart->remove();
}

void EscortRoad::putOwn(const CartEntry& cart)
{
    removeOwn();
    put(cart, true);
    // keepClear() may have struck some of them from the lanes. These get a new one here, the rest
    // are given the one they had.
    for (CartOnRoad* other : m_carts)
        if (other != m_own)
            takeLane(*other);
    showWords();
}

void EscortRoad::removeOwn()
{
    if (!m_own)
        return;
    m_lanes.free(m_own->role);
    std::erase(m_carts, m_own);
    std::exchange(m_own, nullptr)->remove();
    showWords();
}

void EscortRoad::finish(int64_t role)
{
    const auto cart = std::ranges::find(m_carts, role, &CartOnRoad::role);
    if (cart != m_carts.end() && !(*cart)->hasArrived)
        end(**cart);
}

std::optional<EscortRoad::Own> EscortRoad::own() const
{
    if (!m_own)
        return {};
    return Own{m_own->position().y, m_own->hasArrived};
}

void EscortRoad::put(const CartEntry& entry, bool isOwn)
{
    if (std::ranges::count(m_carts, entry.roleId, &CartOnRoad::role))
        return;
    auto& cart = add<CartOnRoad>(entry, isOwn, [this, entry] { m_calls.tapped(entry); });
    if (isOwn) {
        m_own = &cart;
        m_lanes.keepClear(entry.roleId, cart.arrives);
        // At a width of 640 the lanes lie at 128, 256, 384 and 512. The middle, 320, is between
        // two of them, and a picture 119 wide would overlap carts on both.
        cart.x = size().width / 2;
    } else {
        takeLane(cart);
    }
    cart.setZ(isOwn ? Message::most<int>
                    : Message::asCount(cart.arrives - m_since));  // Who is farther down stands in front.
    m_carts.push_back(&cart);
    cart.move(m_takes);
}

void EscortRoad::takeLane(CartOnRoad& cart)
{
    cart.x = size().width * float(m_lanes.of(cart.role, cart.arrives) + 1) / (Lanes::count + 1);
    cart.move(m_takes);
}

// All go at the same speed, so this holds until one comes or leaves. The own cart tells its words first, then
// the nearest.
void EscortRoad::showWords()
{
    std::vector<CartOnRoad*> nearest = m_carts;
    std::ranges::sort(
        nearest, {}, [this](const CartOnRoad* cart) { return std::pair(cart != m_own, cart->position().y); });
    std::vector<Rect> taken;
    for (CartOnRoad* cart : nearest)
        cart->showWords(taken);
}

void EscortRoad::move()
{
    // Goes over a copy, because end() erases from m_carts and the calls it makes may add or remove
    // carts.
    for (CartOnRoad* cart : std::vector(m_carts)) {
        if (cart->gone() || cart->hasArrived)
            continue;
        cart->move(m_takes);
        if (cart->left() <= 0)
            end(*cart);
    }
}

void EscortRoad::end(CartOnRoad& cart)
{
    // Set first, since left() then gives 0 and the own cart is drawn at the very end even when
    // finish() came before its time. It stays in m_carts, where move() passes over it until
    // removeOwn().
    cart.hasArrived = true;
    if (&cart == m_own) {
        cart.move(m_takes);
        return m_calls.ownArrived();
    }
    std::erase(m_carts, &cart);
    m_lanes.free(cart.role);
    cart.fade();
    showWords();
    m_calls.arrived(cart.role);
}
