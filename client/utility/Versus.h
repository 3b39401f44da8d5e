// Who fought whom, at the head of a fight's result. Layouts hold it:
//     versus fighters at middle,top-32 anchor 0.5,1
//     m_layout.fighters.show({game.player.m_name, 186520}, {rival.name, rival.power});
#pragma once

#include "engine/Node.h"

#include "layouts/public/versus.h"

class Versus : public Node {
public:
    struct Fighter {
        std::string name;
        int64_t power;
    };
    void show(const Fighter& left, const Fighter& right);

private:
    PublicVersusLayout m_layout{*this};
};
