// A player who has just begun: he reads what is said, presses what is pointed at, and where nobody leads him
// he fights the next stage. Without stamina he comes back some hours later.
#pragma once

#include "engine/Visitor.h"

#include <functional>

class Beginner {
public:
    // The picture is taken of each new thing that he meets.
    Beginner(Visitor&, std::function<void(const std::string& name)> picture);

    bool play(const std::string& until);  // False when he can't get on.

private:
    bool read();
    bool follow();
    bool rest();
    void comeBackLater();
    bool confirm();
    const Node* choose() const;  // Where nobody leads him.
    void press(const Node&);
    void look(const std::string& name);
    void tellFight();

    Visitor& m_visitor;
    const std::function<void(const std::string&)> m_picture;
    std::string m_seen;
    bool m_isTold = false;  // The story is speaking; one picture of it is enough.
    bool m_hasFought = false;  // The fight whose end he sees is told.
    bool m_hasLeft = false;  // A field, and has opened nothing since.
    int m_presses = 0;
};
