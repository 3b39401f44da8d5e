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

// Keeps a copy of the pet and draws everything from it in show. For an owned pet, a change in the
// model replaces the copy and draws again, so a lesson needs no answer of its own here. The
// teacher works out the price, sends the lesson and asks for a new drawing when it has news.
class PetSkillInfo final : public ShadeLayer {
public:
    PetSkillInfo(Game& game, const SeenPet& seen, size_t place)
        : m_seen(seen)
        , m_place(place)
        , m_teacher(game, *this, [this] { show(); })
        , m_frame(addFrame({}))
    {
        show();
        popUp(m_frame);
        // A pet of somebody else never changes while it is looked at, so it needs neither the
        // signal nor the count of books.
        if (!seen.isOwn)
            return;
        game.get<PetModel>().changed.connect(*this, [this, &game] {
            const PetRecord* pet = game.get<PetModel>().find(m_seen.pet.id);
            // The pet may have gone while the window is open, and then there is nothing left to
            // show. Returning here keeps show from drawing the old copy.
            if (!pet)
                return close();
            m_seen.pet = *pet;
            show();
        });
        // The books matter only for a price, so they are not counted when no lesson can follow.
        if (canGrow())
            m_teacher.countBooks();
    }

private:
    PetSkill skill() const { return skillsOf(m_seen.pet)[m_place]; }
    std::optional<Needs> next() const { return PetRules::nextSkillLevel(skill().id, skill().level); }
    // show relies on this before it takes the value out of next, which is empty after the last
    // level.
    bool canGrow() const { return m_seen.isOwn && skill().isKnown && next(); }

    // As high as what it shows: after its last lesson there is no price any more.
    void build(bool grows)
    {
        // The old nodes go first, and the layout is then made anew, because the former one refers
        // to nodes that are gone.
        m_frame.removeChildren();
        m_frame.setSize({500, grows ? 480.f : 300.f});
        m_layout.emplace(m_frame);
        m_layout->closeBtn.onTap([this] { close(); });
        // The skill is read at the tap and not when the button is built, so a second lesson starts
        // from the level the first one reached.
        m_layout->confirmBtn.onTap([this] { m_teacher.teach(m_seen.pet, skill(), [] {}); });
    }
    void show()
    {
        const PetSkill now = skill();
        const bool grows = canGrow();
        // The button's visibility tells for which case the window was built. It is built again
        // only at the first drawing and when the last lesson has been learnt, or a first one
        // becomes possible.
        if (!m_layout || m_layout->confirmBtn.visible() != grows)
            build(grows);
        const PetPetSkillInfoLayout& layout = *m_layout;
        PetSkill then = now;
        // The next level is shown as a copy with one added. After the last lesson this icon is
        // filled too, but hidden below.
        then.level++;
        layout.name_0.setText(table<data_petskill_petskill>().get(now.id).name);
        showSkill(layout.icon1, now);
        showSkill(layout.icon2, then);
        const SkillGain gain = gainOf(now);
        layout.shuxing.setText(gain.nature + "：");
        layout.shuxingbase.setText(gain.value);
        layout.shuxingadd.setText(gain.more);
        // Cleared first, since one label serves for two messages: the pet's level is too low, or
        // the skill is at its limit. In other cases it has to stay empty.
        layout.levelLimit.setText("");
        for (Node* part :
            std::initializer_list<Node*>{&layout.arrow, &layout.icon2, &layout.spendNode, &layout.confirmBtn})
            part->setVisible(grows);
        if (grows)
            showPrice(*next());
        else if (m_seen.isOwn && now.isKnown)
            layout.levelLimit.setText(common::getLanguageString("@petskillLimit"));
    }
    void showPrice(const Needs& needs)
    {
        const PetPetSkillInfoLayout& layout = *m_layout;
        const PetTeacher::Lack lack = m_teacher.lackFor(m_seen.pet, needs);
        m_teacher.showPrice(needs, lack, layout.spendtype, layout.spendvalue);
        // Anything lacking turns the button off, be it level, books or silver, but only a missing
        // level is put into words here.
        layout.confirmBtn.setEnabled(!lack.any());
        if (lack.level)
            layout.levelLimit.setText(common::getLanguageString("@petlvlow", needs.level));
    }

    SeenPet m_seen;
    const size_t m_place;
    PetTeacher m_teacher;
    Node& m_frame;
    // Empty until build has run for the first time, which is how show knows that there is nothing
    // to reuse.
    std::optional<PetPetSkillInfoLayout> m_layout;
};

}

// For a caller that already holds the pet; it opens at once and checks nothing.
void openPetSkill(Game& game, const SeenPet& seen, size_t place)
{
    openPopup(std::make_unique<PetSkillInfo>(game, seen, place));
}

// For a caller that has only a view of the pet. The model is loaded first, and the pet is looked
// up when that is done, which is why the view is caught by value.
void openPetSkill(Game& game, const ThingView& view, int place, std::function<void()> closed)
{
    openLoaded<PetModel>(
        game,
        [&game, view, place]() -> std::unique_ptr<ShadeLayer> {
            const auto seen = seenPet(game, view);
            // No window is made if the pet cannot be found or the place has no skill, since show
            // would look up the name of skill 0.
            if (!seen || !skillsOf(seen->pet).at(size_t(place)).id)
                return nullptr;
            return std::make_unique<PetSkillInfo>(game, *seen, size_t(place));
        },
        closed);
}
