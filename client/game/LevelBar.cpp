/*
 * Turns experience into a caption and a fraction kept within 0 and 1; a needed amount of zero
 * gives an empty bar, the level limit a full one.
 */
#include "game/LevelBar.h"

#include "data/Texts.h"
#include "game/Player.h"
#include "rules/Steps.h"

LevelBar::LevelBar(const Player& player)
    : LevelBar(player.m_level, player.m_exp, player.m_maxExp)
{
}

LevelBar::LevelBar(int level, int64_t exp, int64_t needed)
    : text(std::to_string(exp) + "/" + std::to_string(needed))
    , part(needed > 0 ? std::clamp(float(exp) / float(needed), 0.f, 1.f) : 0)
{
    if (level >= limitOf(Limit::Player)) {
        text = common::wordsOf("@LevelMax");
        part = 1;
    }
}
