// One skill of a pet: what it gives, and for its owner what the next level takes.
#include "data/Texts.h"
#include "data/data_petskill_petskill.h"
#include "game/Pet/Pet.h"
#include "game/Pet/PetSkills.h"
#include "game/Pet/SeenPet.h"
#include "rules/PetRules.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/pet/pet_skill_info.h"

namespace {

class PetSkillInfo final : public ShadeLayer {
public:
    PetSkillInfo(Game& game, const SeenPet& seen, size_t place)
        : m_seen(seen)
        , m_place(place)
        , m_teacher(game, *this, [this] { show(); })
        , m_frame(addFrame({500, canGrow() ? 480.f : 300.f}))
        , m_layout(m_frame)
    {
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.confirmBtn.onTap([this] { m_teacher.teach(m_seen.pet, skill(), [] {}); });
        show();
        popUp(m_frame);
        if (!seen.isOwn)
            return;
        game.get<PetModel>().changed.connect(*this, [this, &game] {
            const PetRecord* pet = game.get<PetModel>().find(m_seen.pet.id);
            if (!pet)
                return close();
            m_seen.pet = *pet;
            show();
        });
        if (canGrow())
            m_teacher.countBooks();
    }

private:
    PetSkill skill() const { return skillsOf(m_seen.pet)[m_place]; }
    std::optional<Needs> next() const { return PetRules::nextSkillLevel(skill().id, skill().level); }
    bool canGrow() const { return m_seen.isOwn && skill().isKnown && next(); }

    void show()
    {
        const PetSkill now = skill();
        const bool grows = canGrow();
        PetSkill then = now;
        then.level++;
        m_layout.name_0.setText(table<data_petskill_petskill>().get(now.id).name);
        showSkill(m_layout.icon1, now);
        showSkill(m_layout.icon2, then);
        const SkillGain gain = gainOf(now);
        m_layout.shuxing.setText(gain.nature + "：");
        m_layout.shuxingbase.setText(gain.value);
        m_layout.shuxingadd.setText(gain.more);
        m_layout.levelLimit.setText("");
        for (Node* part : std::initializer_list<Node*>{
                 &m_layout.arrow, &m_layout.icon2, &m_layout.spendNode, &m_layout.confirmBtn})
            part->setVisible(grows);
        if (grows)
            showPrice(*next());
        else if (m_seen.isOwn && now.isKnown)
            m_layout.levelLimit.setText(common::getLanguageString("@petskillLimit"));
    }
    void showPrice(const Needs& needs)
    {
        const PetTeacher::Lack lack = m_teacher.lackFor(m_seen.pet, needs);
        m_teacher.showPrice(needs, lack, m_layout.spendtype, m_layout.spendvalue);
        m_layout.confirmBtn.setEnabled(!lack.any());
        if (lack.level)
            m_layout.levelLimit.setText(common::getLanguageString("@petlvlow", needs.level));
    }

    SeenPet m_seen;
    const size_t m_place;
    PetTeacher m_teacher;
    Node& m_frame;
    PetPetSkillInfoLayout m_layout;
};

}

void openPetSkill(Game& game, const SeenPet& seen, size_t place)
{
    openPopup(std::make_unique<PetSkillInfo>(game, seen, place));
}

void openPetSkill(Game& game, const ThingView& view, int place, std::function<void()> closed)
{
    openLoaded<PetModel>(
        game,
        [&game, view, place]() -> std::unique_ptr<ShadeLayer> {
            const auto seen = seenPet(game, view);
            if (!seen || !skillsOf(seen->pet).at(size_t(place)).id)
                return nullptr;
            return std::make_unique<PetSkillInfo>(game, *seen, size_t(place));
        },
        closed);
}
