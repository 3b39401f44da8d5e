/*
 * Draws the pet of one hero, or, where he has none, a darkened example with a text about the pets
 * that suit him. show() sets what differs between the two cases and empties the skill places, then
 * hands over to showPet() or showWish(). Taps on skills go to the function given at construction,
 * swipes to the Swipe.
 */
#include "game/form/PetPanel.h"

#include "data/data_card_card.h"
#include "data/data_pet_pet.h"
#include "engine/RichText.h"
#include "game/common.h"
#include "game/owned/PetModel.h"
#include "network/messages/fmt.h"
#include "rules/PetRules.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/Things.h"
#include "utility/richtext/Markup.h"

namespace {

// Which pets he would get along with. Names stand in it as values, whatever players have written.
std::vector<TextRun> wish(const LineupHeroEntry& hero)
{
    std::vector<TextRun> text = readMarkup(common::getLanguageString("@petqingyuan1"));
    const auto say = [&text](std::string_view key, const std::vector<std::string>& values) {
        std::ranges::move(readMarkup(common::getLanguageString(key), values), std::back_inserter(text));
    };
    // A hero without a name of his own is called by his card's.
    const std::string name = hero.name.empty() ? ResMgr::getCardData(hero.resId).name : hero.name;
    std::string pets, fate;
    std::vector<std::string> gains;
    for (const data_pet_pet& pet : table<data_pet_pet>()) {
        if (!PetRules::isFate(pet.id, hero.resId))
            continue;
        // The gain is described for limit - 1, so a limit of 5 asks for 4; a limit of 0 would give
        // -1 and is held at 0.
        const std::string gain
            = common::trim(PetModel::getPetYuanFenStrByTabId(pet.id, std::max(pet.limit - 1, 0), true));
        // The first pet stands bare and each further one in brackets, so A and B become A（B）. The
        // gains follow the same pattern.
        pets += pets.empty() ? pet.name : "（" + pet.name + "）";
        gains.push_back(gains.empty() ? gain : "（" + gain + "）");
        if (fate.empty())
            fate = pet.fateName.value_or("");
    }
    // No pet suits him: from five stars on a sentence says so with his name, below that the
    // opening text stands alone.
    if (gains.empty()) {
        if (hero.star >= 5)
            say("@petqingyuan3", {name});
        return text;
    }
    say("@petqingyuan2", {name, pets, fate, " "});
    for (size_t i = 0; i < gains.size(); i++)
        say(i ? "@PetFateInfo1" : "@PetFateInfo", {gains[i]});
    return text;
}

}

// The comma sets the size first, so the layout is built on a node that already has it.
PetPanel::PetPanel(Size size, std::function<void(int)> skillTapped, Swipe swipe)
    : m_layout((setSize(size), *this))
{
    // A height of 480 is drawn at full scale; 240 would give 0.5 and is held at 0.75, 720 would
    // give 1.5 and is held at 1.4.
    m_layout.figureNode.setScale(std::clamp(size.height / 480, 0.75f, 1.4f));
    breathe(m_layout.petImg);
    for (int skill = 0; skill < int(m_layout.pet_skill_node.size()); skill++)
        m_skills.push_back(&m_layout.pet_skill_node[size_t(skill)]->add<WornPlace>(
            122.f, [skillTapped, skill] { skillTapped(skill); }));
    addSwipe(m_layout.touchArea, m_layout.figureNode, std::move(swipe));
}

void PetPanel::guideHere()
{
    guided(m_layout.touchArea, "zhenrong_chongwu_wei");
}

void PetPanel::show(const LineupHeroEntry& hero, const WornPet* pet, bool isOwn)
{
    m_layout.pet_act.setVisible(pet);
    m_layout.petunact.setVisible(!pet);
    m_layout.addSign.setVisible(!pet && isOwn);
    m_layout.petImg.setTint(pet ? Color() : Color{43, 33, 28});
    m_layout.petImg.setOpacity(pet ? 1 : 0.45f);
    // Clears all places first, because showPet() fills only as many as the kind has skills, and
    // those of the pet shown before would stay.
    for (WornPlace* place : m_skills)
        place->showSkill(0);
    pet ? showPet(*pet) : showWish(hero);
}

void PetPanel::showPet(const WornPet& pet)
{
    const data_pet_pet& kind = table<data_pet_pet>().get(pet.resId);
    m_layout.petImg.setPicture(ResMgr::getLargeImage(ITEM_TYPE::chongwu, pet.resId));
    m_layout.petNameLabel.setText(kind.name);
    m_layout.petNameLabel.setColor(ResMgr::getNameColor(pet.star, ResMgr::Ground::Dark));
    m_layout.petLevelLabel.setText("LV." + std::to_string(pet.level));
    m_layout.petClsLabel.setText(pet.cls > 0 ? "+" + std::to_string(pet.cls) : "");
    m_layout.stars.show(pet.star);
    m_layout.encounter_title.setVisible(kind.fateType.has_value());
    m_layout.encounter_label.setVisible(kind.fateType.has_value());
    m_layout.encounter_label.setText(PetModel::getPetYuanFenStrByTabId(pet.resId, pet.cls));
    m_layout.encounter_label.setColor(pet.fateState ? Color{255, 178, 96} : Color{226, 220, 210});
    for (size_t i = 0; i < m_skills.size() && i < kind.skills.size(); i++)
        m_skills[i]->showSkill(kind.skills[i],
            std::ranges::count(pet.skills, kind.skills[i])
                ? ""
                : common::getLanguageString("@SkillJinJieUnlock", kind.skillAdd[i]));
}

void PetPanel::showWish(const LineupHeroEntry& hero)
{
    constexpr int s_example = 10001;
    m_layout.petImg.setPicture(ResMgr::getLargeImage(ITEM_TYPE::chongwu, s_example));
    // The text is added anew at each call, so the former one has to go first.
    m_layout.petunact_text.removeChildren();
    const Size room = m_layout.petunact_text.size();
    auto& text = m_layout.petunact_text.add<RichText>(wish(hero), room.width);
    text.setAnchor(0, 1);
    text.setPosition(0, room.height);
}
