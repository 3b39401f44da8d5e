/*
 * Turns the record of one hero into what a slot shows. Both constructors end in refresh, which
 * sets the visible parts anew each time, so that a slot in a list can be used for one hero after
 * another. The state is settled first, then the picture and the numbers, and the name last,
 * because it may need another arrangement.
 */
#include "game/popups/IconObj.h"

#include "data/data_card_card.h"
#include "game/Game.h"
#include "utility/Things.h"

constexpr Color s_dimmed{130, 125, 120};

IconObj::IconObj(const Game& game)
    : IconObj(game, {})
{
}

IconObj::IconObj(const Game& game, const Hero& hero)
    : m_game(game)
{
    setAnchor(0.5f, 0.5f);
    refresh(hero);
}

void IconObj::refresh(const Hero& hero)
{
    m_layout.hero.setVisible(hero.id != 0);
    // No life left outweighs the given state: with hp {0, 8000} and InBattle the slot shows Dead.
    // Without hp the given state counts.
    setState(hero.hp && hero.hp->now <= 0 ? State::Dead : hero.state);
    // The rest needs a card, and id 0 has none. What the last hero left in the other parts is
    // hidden along with m_layout.hero.
    if (hero.id == 0)
        return m_layout.icon.clear();
    m_layout.icon.refreshIcon(
        Icon::Look{.type = ITEM_TYPE::xiake, .id = hero.id, .cls = hero.cls, .shines = hero.shines});
    m_layout.job.setPicture(ResMgr::getJobImage(ResMgr::getCardData(hero.id).job));
    m_layout.levelPlate.setVisible(hero.level > 0);
    m_layout.level.setText(std::to_string(hero.level));
    m_layout.life.setVisible(hero.hp.has_value());
    // A full life of 0 would divide by zero. More life than full, such as 9000 of 8000, is held at
    // 1.
    if (hero.hp && hero.hp->full > 0)
        m_layout.life.setPart(float(std::clamp(hero.hp->now / hero.hp->full, 0., 1.)));
    showName(hero);
}

void IconObj::showName(const Hero& hero)
{
    const std::string name = m_game.player.getHeroName(hero.id), cls = "+" + std::to_string(hero.cls);
    // Drops the fixed size that a longer name may have left, so that the width below is measured
    // on one line.
    m_layout.name.setSize({});
    m_layout.name.setText(name);
    m_layout.name.setColor(ResMgr::getHeroNameColor(hero.id, hero.cls));
    m_layout.cls.setText(cls);
    m_layout.cls.setVisible(hero.cls > 0);
    if (m_layout.names.size().width <= slot.width)
        return;
    // Two lines, the class at their end.
    m_layout.name.setText(hero.cls > 0 ? name + cls : name);
    m_layout.name.setSize(slot.width, 34);
    m_layout.cls.hide();
}

void IconObj::setState(State state)
{
    m_layout.dead.setVisible(state == State::Dead);
    m_layout.inBattle.setVisible(state == State::InBattle);
    m_layout.joined.setVisible(state == State::Joined);
    m_layout.icon.setTint(state == State::Ready ? Color{} : s_dimmed);
}
