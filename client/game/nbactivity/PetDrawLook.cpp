// The lamps that bring pets, and the pet of one of them.
#include "data/data_pet_pet.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/huodong/Petcard_normal.h"
#include "layouts/huodong/Petcard_ten.h"

namespace {

using common::getLanguageString;

// Puts the page of lamps on the stage with a fixed free count. Any count but 0 shows the count and
// the dot and hides the price; 0 does the reverse.
void draw(int free)
{
    auto scene = std::make_unique<HubPage<HuodongPetcardTenLayout>>(21);
    auto& layout = scene->layout;
    layout.goldOneLabel.setVisible(!free);
    layout.free_times.setVisible(free);
    layout.freeDot.setVisible(free);
    layout.free_times.setText(
        getLanguageString("@mianfei") + std::to_string(free) + getLanguageString("@Next"));
    Stage::get().replace(std::move(scene));
}

const Sample free("look: game, pet draw", [](Scene&) { draw(2); });
const Sample paid("look: game, pet draw, no free one", [](Scene&) { draw(0); });

// Shows a pet layer in its final state, with no touch or first animation needed. draw(0) comes
// first because it replaces the scene, and the popup then opens over that page.
void reveal(int id, bool ofTen)
{
    draw(0);
    auto popup = std::make_unique<PopupLook<HuodongPetcardNormalLayout>>(Stage::get().size());
    std::unique_ptr<Image> ground = std::make_unique<Image>("ui/jpg_bg/zhaojiang_bg.jpg");
    ground->cover(popup->size());
    // Order -1 puts the ground behind the layout.
    popup->add(std::move(ground), -1);
    auto& layout = popup->layout;
    const data_pet_pet& pet = table<data_pet_pet>()[id];
    layout.picture.show(ITEM_TYPE::chongwu, id);
    // Just the second animation is added, the one that belongs to the revealed pet.
    layout.effect_tag.add(ResMgr::createArma({.armaName = "petcard_anim_2"}));
    layout.nameLbl.setText(pet.name);
    layout.nameLbl.setColor(ResMgr::getNameColor(pet.star, ResMgr::Ground::Dark));
    layout.describeLabel.setText(ResMgr::getItemDescribe(ITEM_TYPE::chongwu, id));
    // Five star nodes are assumed; those from pet.star on are hidden.
    for (int i = 0; i < 5; i++)
        layout.star[size_t(i)]->setVisible(i < pet.star);
    // The same split as in the game: either the buttons of a single draw or the one for a pet
    // among ten.
    layout.continue_tag.setVisible(!ofTen);
    layout.exitBtn.setVisible(!ofTen);
    layout.DetermineBtn.setVisible(ofTen);
    // A fixed sample text, not computed from the price rules, so a change of price does not alter
    // this look.
    layout.coinNumLbl01.setText("300");
    layout.play("land");
    openPopup(std::move(popup));
}

const Sample one("look: game, pet draw, one", [](Scene&) { reveal(10028, false); });
const Sample ten("look: game, pet draw, one of ten", [](Scene&) { reveal(10004, true); });

}
