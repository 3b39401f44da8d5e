/*
 * Seats five figures on a ring and turns it so that another one comes to the front. A seat follows
 * from a master's number and that of the front one, and it gives his place, scale and depth. A
 * turn first puts everybody on the seats that belong to the last front, then walks them seat by
 * seat, and calls back when the time is up.
 */
#include "game/Spirit/Masters.h"

#include "engine/Image.h"
#include "utility/Effects.h"
#include "utility/Motion.h"

namespace {

constexpr int s_frontSeat = 5;

// Seats 1 to 5 come nearer one by one, and 6 to 9 go back again: seat 6 gets 5 - 1 = 4, seat 9
// gets 5 - 4 = 1.
int depthOf(int seat)  // The nearer, the higher.
{
    return seat <= s_frontSeat ? seat : s_frontSeat - seat % s_frontSeat;
}

}

Masters::Masters(Node& page, const std::array<Node*, 9>& seats, Image& name, int front)
    : m_seats(seats)
    , m_name(name)
    , m_front(front)
{
    for (int master = 1; master <= int(m_masters.size()); master++) {
        Node*& place = m_masters[size_t(master) - 1];
        place = &page.add<Node>();
        Image& figure = place->add<Image>("spirit_p_" + std::to_string(master) + ".png");
        figure.setAnchor(0.5f, 0);
        breathe(figure);
        figure.add(ResMgr::createParticle("spirit")).setPosition(100, 110);
        sit(master, seatOf(master, front));
    }
}

void Masters::sit(int master, int seat)
{
    Node& place = *m_masters[size_t(master) - 1];
    // A walk that is still under way would carry him off the seat again.
    place.stopActions();
    place.setPosition(m_seats[size_t(seat) - 1]->position());
    place.setScale(float(m_seats[size_t(seat) - 1]->tag()) / 10);
    place.setZ(depthOf(seat));
    if (seat == s_frontSeat)
        m_name.setPicture("spirit_icon_label_" + std::to_string(master) + ".png");
}

void Masters::turnTo(int front, std::function<void()> there)
{
    constexpr Seconds whole = 500ms;
    // From 3 to 5 there are two steps of 250 ms. Master 5 walks from seat 7 over 6 to 5, and the
    // name shows 4 on the way, then 5.
    const int before = std::exchange(m_front, front), steps = std::abs(front - before);
    // In this case the callback runs before turnTo returns, so callers must be ready for it by
    // then.
    if (!steps)
        return there();
    const int way = front > before ? -1 : 1;
    for (int master = 1; master <= int(m_masters.size()); master++) {
        Node& place = *m_masters[size_t(master) - 1];
        int seat = seatOf(master, before);
        sit(master, seat);
        Action walk = delay({});
        for (int step = 0; step < steps; step++) {
            seat += way;
            const Node& next = *m_seats[size_t(seat) - 1];
            walk = std::move(walk)
                       .then(call([&place, seat] { place.setZ(depthOf(seat)); }))
                       .then(moveTo(next.position(), whole / steps)
                                 .with(scaleTo(float(next.tag()) / 10, whole / steps)))
                       .then(call([this, master, seat] {
                           if (seat == s_frontSeat)
                               m_name.setPicture("spirit_icon_label_" + std::to_string(master) + ".png");
                       }));
        }
        place.run(std::move(walk));
    }
    m_name.after(whole, std::move(there));
}
