/*
 * Shows a hero by his card alone, through the card window, whoever owns him.
 */
#include "game/Hero/Hero.h"

#include "game/popups/BaseHeroInfoLayer.h"

void openHeroInfo(Game& game, const HeroView& hero, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseHeroInfoLayer>(game, ResMgr::getCardData(hero.resId)), std::move(closed));
}
