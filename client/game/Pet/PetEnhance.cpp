// A pet gains levels by what others bring it, and learns its skills.
#include "data/Texts.h"
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "game/Pet/Pet.h"
#include "game/Pet/PetSkills.h"
#include "game/owned/PetModel.h"
#include "game/popups/FeedingLayer.h"
#include "rules/PetRules.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/pet/pet_teach.h"
#include "layouts/pet/pet_teach_buttons.h"
#include "layouts/pet/pet_teach_stage.h"

namespace {

constexpr int s_nobodyChosen = 200021, s_tooLittleSilver = 2300006;

// FeedingLayer drives the feeding through the overrides here: foods() offers pets, preview() asks
// the server what a choice would bring, and feed() sends the same choice for good. The skills tab
// belongs to this class and works through PetTeacher, which calls showSkills() back.
class PetEnhance final : public FeedingLayer {
public:
    PetEnhance(Game& game, ObjectId pet)
        : FeedingLayer(game, game.get<PetModel>(),
            {.tabs = {"@Intensify", "@PetSkills"},
                .choose = "@SelectPet",
                .full = "@PetQuantityMax",
                .nobody = "@withoutExpPet"})
        , m_id(pet)
        , m_teacher(game, *this, [this] { showSkills(); })
    {
        m_layout.ground.setPicture("bg/pet_bg.jpg");
        m_layout.floor.setColor(Color::hex(0x8fb07c));
        // A press moves m_chosen and draws everything again, since the mark on the old place has
        // to go as the lesson changes.
        for (size_t place = 0; place < m_stage.skill.size(); place++)
            m_stage.skill[place]->onPress([this, place] {
                m_chosen = place;
                showSkills();
            });
        m_buttons.teachBtn.onTap([this] { teach(); });
        showWho(ITEM_TYPE::chongwu, record().resId, record().cls);
        showSkills();
        refresh();
        // Most methods here go through record(), which needs the pet to be in the model, so the
        // window closes as soon as a change has removed it.
        m_pets.changed.connect(*this, [this] { m_pets.find(m_id) ? showSkills() : close(); });
    }

private:
    // Looked up on each call rather than kept, so that a reload of the model leaves no old record
    // or dangling reference behind.
    const PetRecord& record() const { return m_pets.get(m_id); }
    int playerLevel() const { return m_game.player.m_level; }

    std::vector<Food> foods() const override
    {
        // The pet itself is left out, as it cannot be its own food, and so is whatever
        // PetModel::isFood turns down. Each food carries the experience worked out from its level
        // and progress, and kinds marked as items are flagged automatic.
        std::vector<Food> foods;
        for (const PetRecord& pet : m_pets.all())
            if (pet.id != m_id && PetModel::isFood(pet))
                foods.push_back({.id = pet.id,
                    .type = ITEM_TYPE::chongwu,
                    .resId = pet.resId,
                    .level = pet.level,
                    .exp = PetRules::foodExp(pet.resId, {pet.level, pet.curExp}),
                    .isAutomatic = table<data_pet_pet>().get(pet.resId).isItem == 1});
        std::ranges::reverse(foods);  // The least valuable first.
        return foods;
    }
    void preview(const std::vector<ObjectId>& chosen) override
    {
        // Look and Feed send the same list in the same message and differ in the mode alone. If
        // the preview fails the choice is dropped, as there is no growth to show for it.
        ask(
            getPetQianghuaRes{getPetQianghuaRes::Look, withIt(chosen)},
            [this](const PetFed& reply) { show(growthOf(reply)); },
            [this](const Failure& failure) {
                failure.tip();
                miss(failure);
                drop();
            });
    }
    void feed(const std::vector<ObjectId>& chosen) override
    {
        // The limits of the pet come before the choice of food, so a pet that cannot grow gets
        // that tip even when nothing is chosen.
        if (!mayGrow(false))
            return;
        if (chosen.empty())
            return ResMgr::showErr(s_nobodyChosen);
        if (!growth() || growth()->silver >= m_game.player.m_silver)
            return ResMgr::showErr(s_tooLittleSilver);
        ask(
            getPetQianghuaRes{getPetQianghuaRes::Feed, withIt(chosen)},
            [this](const PetFed& reply) { showFed(growthOf(reply)); },
            [this](const Failure& failure) {
                failure.tip();
                miss(failure);
                refresh();
            });
    }
    // Shows the reason as a tip when it answers false. The kind's own limit is tested before the
    // player's level: with a limit of 80 and a player at 40, a pet at 40 gets @petlvMaxLimit, and
    // one at 80 gets @GuildLvMax.
    bool mayGrow(bool) const override
    {
        if (record().level >= table<data_pet_pet>().get(record().resId).maxLevel)
            show_tip_label("@GuildLvMax");
        else if (record().level >= playerLevel())
            show_tip_label("@petlvMaxLimit");
        else
            return true;
        return false;
    }
    int64_t room() const override
    {
        return PetRules::needed(record().resId, {record().level, record().curExp}, playerLevel());
    }
    // The pet that eats goes first and its food after it: pet 7 with 12 and 15 is sent as 7, 12,
    // 15. The list is taken by value, so the insertion does not touch the caller's choice.
    std::string withIt(std::vector<ObjectId> chosen) const
    {
        chosen.insert(chosen.begin(), m_id);
        return joined(chosen);
    }
    // Serves both answers. A reply with curPet means the feeding is done, so now and then are
    // equal and the cost is 0; without it the reply is a forecast, and a cost of 500 is passed on
    // as 500.
    Growth growthOf(const PetFed& reply) const
    {
        const Experience now{reply.curLv, reply.curExp};
        Growth growth{.now = now,
            .then = reply.curPet ? now : Experience{reply.lv, reply.curExp + reply.exp},
            .limit = PetRules::stepExp(record().resId, reply.curLv),
            .silver = reply.curPet ? 0 : reply.cost,
            .end = endAt(reply.curLv, table<data_pet_pet>().get(record().resId).maxLevel)};
        // The order must match that of reply.base and reply.add, which are read by the same index.
        // A gain of 0 leaves its text empty instead of showing +0.
        const std::array names{"@Life", "@Attack", "@ThingDefense", "@LawDefense"};
        for (size_t i = 0; i < names.size(); i++)
            growth.values.push_back({names[i], std::to_string(reply.base[i]),
                reply.add[i] ? "+" + std::to_string(reply.add[i]) : ""});
        return growth;
    }

    // --- Its skills ---

    void tabChosen(int tab) override
    {
        // The growth display belongs to the first tab. The books are counted on entering the
        // second, where the price of a lesson is shown.
        m_layout.growth.setVisible(tab == 0);
        if (tab == 1)
            m_teacher.countBooks();
    }
    PetSkill skill() const { return skillsOf(record())[m_chosen]; }
    void showSkills()
    {
        // An empty place has skill id 0: it can't be pressed and gets no mark. If the chosen place
        // is empty the lesson is not redrawn, because there is no table row to read for it.
        const auto skills = skillsOf(record());
        for (size_t i = 0; i < skills.size(); i++) {
            showSkill(*m_stage.icon[i], skills[i], ResMgr::Ground::Dark);
            m_stage.skill[i]->setEnabled(skills[i].id);
            m_stage.chosen[i]->setVisible(i == m_chosen && skills[i].id);
        }
        if (skill().id)
            showLesson();
    }
    void showLesson()
    {
        const PetSkill now = skill();
        // Without a value there is no further level. The price and the next step are then hidden,
        // and the limit text takes their place.
        const auto needs = PetRules::nextSkillLevel(now.id, now.level);
        m_lesson.nowIcon.showSkill(now.id);
        m_lesson.nextIcon.showSkill(now.id);
        m_lesson.nowLevel.setText("LV." + std::to_string(now.level));
        m_lesson.nextLevel.setText("LV." + std::to_string(now.level + 1));
        m_lesson.next.setVisible(needs.has_value());
        m_lesson.skillName.setText(table<data_petskill_petskill>().get(now.id).name);
        const SkillGain gain = gainOf(now);
        m_lesson.nature.setText(gain.nature);
        m_lesson.gain.setText(gain.value);
        m_lesson.more.setText(gain.more);
        m_lesson.price.setVisible(needs.has_value());
        m_lesson.levelLimit.setText(needs ? "" : common::getLanguageString("@petskillLimit"));
        // Comes before the early return because an earlier lesson may have left the button off. At
        // the highest level it stays pressable, and teach() answers with @LevelMax.
        m_buttons.teachBtn.enable();
        if (!needs)
            return;
        const PetTeacher::Lack lack = m_teacher.lackFor(record(), *needs);
        m_teacher.showPrice(*needs, lack, m_lesson.spendtype, m_lesson.spendvalue);
        // Anything lacking turns the button off, but a level that is too low is also put into
        // words, with the level needed.
        m_buttons.teachBtn.setEnabled(!lack.any());
        if (lack.level)
            m_lesson.levelLimit.setText(common::getLanguageString("@petlvlow", needs->level));
    }
    void teach()
    {
        // The next level is worked out again at the tap, from the record as it stands then. A
        // skill not yet known is reported before one that is at its highest.
        const auto needs = PetRules::nextSkillLevel(skill().id, skill().level);
        if (!skill().isKnown)
            return show_tip_label("@petSkillClose");
        if (!needs)
            return show_tip_label("@LevelMax");
        m_teacher.teach(record(), skill(), [this] { celebrate(false); });
    }

    const ObjectId m_id;
    PetModel& m_pets = m_game.get<PetModel>();
    PetTeacher m_teacher;
    size_t m_chosen = 0;  // Of the skills.
    // These layouts are built onto nodes of the base class's m_layout, which exists by then. They
    // come after m_teacher, whose callback uses them, so it must not run during construction.
    PetPetTeachStageLayout m_stage{m_layout.otherStage};
    PetPetTeachLayout m_lesson{m_layout.other};
    PetPetTeachButtonsLayout m_buttons{m_layout.otherButtons};
};

}

void openPetEnhance(Game& game, ObjectId pet, std::function<void()> closed)
{
    openLoaded<PetModel>(
        game,
        [&game, pet]() -> std::unique_ptr<ShadeLayer> {
            // The pet is looked up once the model is loaded, not when the window is asked for. The
            // constructor reads record() at once, so it must not be reached with an id the model
            // lacks.
            return game.get<PetModel>().find(pet) ? std::make_unique<PetEnhance>(game, pet) : nullptr;
        },
        closed);
}
