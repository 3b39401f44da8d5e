#include "game/LevelBar.h"

#include "data/Texts.h"
#include "game/Player.h"
#include "rules/Steps.h"

LevelBar::LevelBar(const Player& player)
    : text(std::to_string(player.m_exp) + "/" + std::to_string(player.m_maxExp))
    , part(player.m_maxExp > 0 ? std::clamp(float(player.m_exp) / float(player.m_maxExp), 0.f, 1.f) : 0)
{
    if (player.m_level >= limitOf(Limit::Player)) {
        text = common::wordsOf("@LevelMax");
        part = 1;
    }
}
