/*
 * Shows what a kind of pet is like in an InfoWindow, with its first values, its level range and
 * its description read from the pet table. A pet given by a ThingView is first reduced to its
 * kind, so nothing of its own level or class is shown.
 */
#include "game/Pet/Pet.h"

#include "data/data_pet_pet.h"
#include "game/Game.h"
#include "game/owned/PetModel.h"
#include "game/popups/InfoWindow.h"
#include "utility/TipLabel.h"

#include <cmath>

void openPetInfo(Game& game, int id, std::function<void()> closed)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(id);
    InfoWindow::Facts base{2};
    for (int i = 0; i < 4; i++)
        base.facts.push_back(
            {ResMgr::getNatureName(21 + i), std::to_string(int(std::ceil(pet.base[size_t(i)])))});
    // The upper level is the lower of the kind's highest and the player's own: with 80 and 35 it
    // reads 1/35.
    InfoWindow::Params contents{.title = "@PetInfo",
        .type = ITEM_TYPE::chongwu,
        .id = id,
        .name = pet.name,
        .level = "1/" + std::to_string(std::min(pet.maxLevel, game.player.m_level))};
    contents.facts.push_back(std::move(base));
    contents.sections.push_back(InfoWindow::text("@Abstract", pet.attribute));
    openPopup(std::make_unique<InfoWindow>(std::move(contents)), std::move(closed));
}

void openPet(Game& game, const ThingView& view, std::function<void()> closed)
{
    int kind = 0;
    if (const PetRecord* own = game.get<PetModel>().find(view.id))
        kind = own->resId;
    else if (const WornPet* worn = view.lineUp ? view.lineUp->pet(view.pos) : nullptr)
        kind = worn->resId;
    openPetInfo(game, kind, std::move(closed));
}

void openPetSkill(Game&, const ThingView&, int, std::function<void()> closed)
{
    tellClosed(closed);
}
