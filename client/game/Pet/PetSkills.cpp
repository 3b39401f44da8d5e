/*
 * Turns a pet's record and the table row of its kind into four skill places, draws one place into
 * a node, and puts into words what a skill gives. PetTeacher holds the last book count that the
 * server sent: countBooks() asks for it, and the reply stores it before it tells the window.
 * lackFor() and showPrice() read that count, so they mean something only after the first reply.
 */
#include "game/Pet/PetSkills.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "engine/Label.h"
#include "game/Refresher.h"
#include "rules/PetRules.h"
#include "utility/Things.h"

#include "layouts/pet/pet_skill_icon.h"

std::string PetSkill::waitsFor() const
{
    return common::getLanguageString("@SkillJinJieUnlock", opensAt);
}

std::array<PetSkill, 4> skillsOf(const PetRecord& pet)
{
    // The kind sets the order of the places, the pet only which of them are known. With
    // kind.skills {7, 8} and pet.skills {8} at level 3, place 0 is unknown, place 1 is known at
    // level 3, and places 2 and 3 keep id 0.
    const data_pet_pet& kind = table<data_pet_pet>().get(pet.resId);
    std::array<PetSkill, 4> skills;
    for (size_t i = 0; i < std::min(skills.size(), kind.skills.size()); i++) {
        const auto known = std::ranges::find(pet.skills, kind.skills[i]);
        skills[i] = {.id = kind.skills[i], .isKnown = known != pet.skills.end(), .opensAt = kind.skillAdd[i]};
        // An unknown skill lands on pet.skills.size(), past the end of the levels as long as there
        // are no more levels than skills, and so stays at 1.
        if (const auto place = size_t(known - pet.skills.begin()); place < pet.skillLevels.size())
            skills[i].level = pet.skillLevels[place];
    }
    return skills;
}

void showSkill(Node& place, const PetSkill& skill, ResMgr::Ground ground)
{
    place.removeChildren();
    PetPetSkillIconLayout layout(place);
    layout.slot.setVisible(!skill.id);
    layout.icon.setVisible(skill.id);
    if (!skill.id)
        return;
    layout.icon.showSkill(skill.id);
    layout.levelPlate.setVisible(skill.isKnown);
    layout.lvLabel.setText(std::to_string(skill.level));
    layout.lock.setVisible(!skill.isKnown);
    layout.name.setText(
        skill.isKnown ? table<data_petskill_petskill>().get(skill.id).name : skill.waitsFor());
    if (ground == ResMgr::Ground::Dark)
        layout.name.setStyle(textStyle("onpicture"));
    // A text style brings a colour of its own, so this comes after setStyle().
    layout.name.setColor(ResMgr::getNameColor(skill.isKnown ? 4 : 1, ground));
}

SkillGain gainOf(const PetSkill& skill)
{
    const auto [nature, value] = *PetRules::skill(skill.id, skill.level).begin();
    SkillGain gain{ResMgr::getNatureName(nature), ResMgr::getNatureValue(nature, double(value)), ""};
    // 960 now and 1120 at the next level make "+160"; without a next level, more stays empty.
    if (PetRules::nextSkillLevel(skill.id, skill.level))
        gain.more = "+"
            + ResMgr::getNatureValue(
                nature, double(PetRules::skill(skill.id, skill.level + 1).at(nature) - value));
    return gain;
}

PetTeacher::PetTeacher(Game& game, Node& window, std::function<void()> changed)
    : m_game(game)
    , m_window(window)
    , m_refresher(window.add<Refresher>(game))
{
    game.server.onReply<PetSkillBooks>(window, [this, changed](const PetSkillBooks& books) {
        m_books = books;
        m_refresher.setQuestions();  // Nobody else spends them.
        changed();
    });
}

void PetTeacher::countBooks()
{
    m_refresher.setQuestions(getPetUsingItem());
    m_refresher.askSeen();
}

void PetTeacher::teach(const PetRecord& pet, const PetSkill& skill, std::function<void()> learned)
{
    m_game.server.send(
        getPetSkillLvUpRes{pet.id, skill.id}, m_window,
        [this, learned](const PetTaught&) {
            // Only asks: the count itself comes through the reply handler, so learned() can't rely
            // on it yet.
            countBooks();
            learned();
        },
        [](const Failure& failure) { failure.tip(); });
}

PetTeacher::Lack PetTeacher::lackFor(const PetRecord& pet, const Needs& needs) const
{
    // Having exactly as much as needed is enough. The book must be the first of needs.things,
    // which may not be empty.
    return {.silver = m_game.player.m_silver < needs.silver,
        .books = m_books.held < needs.things[0].num,
        .level = pet.level < needs.level};
}

void PetTeacher::showPrice(const Needs& needs, const Lack& lack, const Pair& names, const Pair& values) const
{
    const data_item_item* book = table<data_item_item>().find(m_books.item);
    names[0]->setText(common::getLanguageString("@SilverCoin") + "：");
    values[0]->setText(std::to_string(needs.silver));
    names[1]->setText(book ? book->name + "：" : "");
    values[1]->setText(std::to_string(m_books.held) + "/" + std::to_string(needs.things[0].num));
    values[0]->setColor(textStyle(lack.silver ? "accent" : "value").color);
    values[1]->setColor(textStyle(lack.books ? "accent" : "good").color);
}
