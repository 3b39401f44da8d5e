// The five who gather true qi, on a ring of nine seats. Who gathers next sits in front, on the fifth.
#pragma once

#include <array>
#include <functional>

class Image;
class Node;

class Masters {
public:
    // A seat's tag is ten times the scale of who sits there, with his feet on it.
    Masters(Node& page, const std::array<Node*, 9>& seats, Image& name, int front);

    void turnTo(int front, std::function<void()> there);

private:
    void sit(int master, int seat);
    int seatOf(int master, int front) const { return 5 + master - front; }

    const std::array<Node*, 9> m_seats;
    Image& m_name;
    int m_front;
    std::array<Node*, 5> m_masters{};
};
