// Everything about one pet: its values, what it can do, whom it likes to follow. Its owner goes on from here
// to make it stronger.
#include "data/Texts.h"
#include "data/data_pet_pet.h"
#include "engine/Row.h"
#include "game/OpenCheck.h"
#include "game/Pet/Pet.h"
#include "game/Pet/PetSkills.h"
#include "game/Pet/SeenPet.h"
#include "game/popups/InfoRows.h"
#include "game/popups/InfoWindow.h"
#include "rules/PetRules.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TouchListener.h"

#include "layouts/pet/pet_info.h"
#include "layouts/pet/pet_info_detail.h"
#include "layouts/pet/pet_intr_item.h"
#include "layouts/pet/pet_jiban_item.h"
#include "layouts/pet/pet_skill_item.h"

namespace {

constexpr int s_locked = 28, s_unlocked = 29;  // Of data_message_message.

class PetInfo final : public ShadeLayer {
public:
    // The initialisers depend on their order: the texts are laid out first, as their height sets
    // that of the frame. With a foot of 104 and texts 300 high the frame is 396 + 104 + 300 = 800,
    // unless the Stage less 60 is lower; longer texts scroll.
    PetInfo(Game& game, const SeenPet& seen, std::function<void()> change = {})
        : m_game(game)
        , m_seen(seen)
        , m_change(std::move(change))
        , m_texts(texts())
        , m_frame(addFrame(
              {616, std::min(396 + foot() + m_texts->size().height, Stage::get().size().height - 60)}))
        , m_layout(m_frame)
        , m_detail(room())
    {
        m_layout.titleLabel.setText(common::getLanguageString("@PetInfo"));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.changeBtn.setVisible(bool(m_change));
        m_layout.jinJieBtn.setVisible(grows());
        m_layout.qiangHuBtn.setVisible(grows());
        m_layout.changeBtn.onTap([this] {
            // Copied out first, because the member belongs to a window that is being closed when
            // the call is made.
            const auto next = m_change;
            close();
            next();
        });
        m_layout.qiangHuBtn.onTap([this] { openPetEnhance(m_game, m_seen.pet.id, whenBack()); });
        m_layout.jinJieBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::XiaKe_JinJie, m_game.player,
                [this] { openPetAdvance(m_game, m_seen.pet.id, whenBack()); });
        });
        m_detail.lock_btn.onTap([this] { lock(true); });
        m_detail.unlock_btn.onTap([this] { lock(false); });
        show();
        popUp(m_frame);
        after(0ms, [] { screenReady(); });
        // look() closes the window when the id is not in PetModel, so a pet seen in a line-up, or
        // as a mere kind, must not follow its changes.
        if (seen.isOwn)
            m_pets.changed.connect(*this, [this] { look(); });
    }

private:
    const data_pet_pet& kind() const { return table<data_pet_pet>().get(m_seen.pet.resId); }
    bool grows() const { return m_seen.isOwn && !kind().isItem; }
    // Room for the row of buttons, or a narrow margin when none of them is shown.
    float foot() const { return grows() || m_change ? 104 : 26; }
    // Runs while m_detail is being initialised, so m_frame and m_layout must already stand. The
    // details take what is above the foot: a frame of 800 with a foot of 104 leaves 696, starting
    // at 104.
    Node& room()
    {
        Node& room = m_layout.detailNode;
        room.setSize(m_frame.size().width, m_frame.size().height - foot());
        room.setPosition(0, foot());
        return room;
    }
    std::function<void()> whenBack()
    {
        // Bound to the life of this window, as the one opened from it may outlast it. The reload
        // brings what was changed there back through m_pets.changed and look().
        return life().bind([this] {
            load<PetModel>(m_game, *this, [] {});
            screenReady();
        });
    }

    void look()
    {
        const PetRecord* pet = m_pets.find(m_seen.pet.id);
        if (!pet)
            return close();
        m_seen.pet = *pet;
        // The texts must be made again before show(), which moves them into the scroll view and
        // leaves m_texts empty.
        m_texts = texts();
        show();
    }
    // Takes all it shows from m_seen, so it serves the first display and each later change alike.
    // It needs a filled m_texts every time.
    void show()
    {
        const PetRecord& pet = m_seen.pet;
        m_detail.picture.show(ITEM_TYPE::chongwu, pet.resId);
        m_detail.nameLabel.setText(kind().name);
        m_detail.nameLabel.setColor(ResMgr::getNameColor(pet.star));
        m_detail.clsLabel.setText(pet.cls ? "+" + std::to_string(pet.cls) : "");
        m_detail.star.show(pet.star);
        m_detail.curLevel.setText(std::to_string(pet.level));
        m_detail.maxLevel.setText(
            "/" + std::to_string(PetRules::levelLimit(pet.resId, m_game.player.m_level)));
        const auto values = PetRules::values(pet.baseRate, pet.addBaseRate);
        for (size_t i = 0; i < values.size(); i++)
            m_detail.basePropLabel[i]->setText(std::to_string(values[i]));
        // Locking is offered for the player's own pet, but not when the window was opened with a
        // way to change it. Of the two buttons, the one that would alter the present state is
        // visible.
        m_detail.lock_node.setVisible(m_seen.isOwn && !m_change);
        m_detail.lock_btn.setVisible(!pet.lock);
        m_detail.unlock_btn.setVisible(pet.lock);

        Scroll& view = m_detail.scrollView;
        // The old texts go before the new ones are added, or they would pile up with each change.
        view.content().removeChildren();
        showTexts(view, view.content().add(std::move(m_texts)), m_detail.fade);
    }

    // --- What there is to read ---

    std::unique_ptr<Node> texts()
    {
        // First called from the constructor's initialisers, before any layout exists, so it may
        // use the seen pet and the tables but not the window's nodes. Skills and fate are added
        // when the kind has them, the description in any case.
        auto texts = std::make_unique<Row>(true, 18.f, Row::Align::Start);
        texts->setAnchor(0, 1);
        if (!kind().skills.empty())
            addSkills(*texts);
        if (kind().fateType)
            addFate(*texts);
        const PetPetIntrItemLayout about(texts->add<Row>());
        about.descLabel.setText(kind().attribute);
        return texts;
    }
    void addSkills(Row& texts)
    {
        const PetPetSkillItemLayout layout(texts.add<Row>());
        const auto skills = skillsOf(m_seen.pet);
        for (size_t i = 0; i < skills.size(); i++) {
            showSkill(*layout.skill[i], skills[i]);
            // Empty places get no listener. The others read m_seen when pressed, not when built,
            // and pass on their place counted from 0.
            if (skills[i].id)
                addPressListener(*layout.skill[i], [this, i] { openPetSkill(m_game, m_seen, i); });
        }
    }
    void addFate(Row& texts)
    {
        // The gains depend on the pet's class as well as its kind. A kind without a description
        // shows the gains alone, and fateState decides the colour.
        const Attributes gains = PetRules::fate(kind().id, m_seen.pet.cls);
        const PetPetJibanItemLayout layout(texts.add<Row>());
        layout.fateText.setText(kind().fateDesc.value_or("") + gainsText({gains.begin(), gains.end()}));
        layout.fateText.setColor(textStyle(m_seen.pet.fateState ? "accent" : "quiet").color);
    }

    // --- Locked, nobody sells it or feeds it to another ---

    void lock(bool on)
    {
        // The reply itself only brings the message. The buttons change places in show(), which
        // look() calls when the model reports a change.
        m_game.server.send(
            lockPet{std::to_string(m_seen.pet.id), on}, *this,
            [on](const lockPet::Reply&) { ResMgr::showMsg(on ? s_locked : s_unlocked); },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    PetModel& m_pets = m_game.get<PetModel>();
    SeenPet m_seen;
    const std::function<void()> m_change;
    // This and the next three must keep their order: the frame is measured by the texts, the
    // layout is built on the frame, and the details go into the layout.
    std::unique_ptr<Node> m_texts;  // Until the window, which is made for them, has taken them in.
    Node& m_frame;
    PetPetInfoLayout m_layout;
    PetPetInfoDetailLayout m_detail;
};

}

std::optional<SeenPet> seenPet(Game& game, const ThingView& view)
{
    // Without a line-up the view means one of the player's own pets, found by id. With one, the
    // pet is found by its position, and the id is not used.
    if (!view.lineUp) {
        const PetRecord* own = game.get<PetModel>().find(view.id);
        return own ? std::optional(SeenPet{*own, true}) : std::nullopt;
    }
    const WornPet* worn = view.lineUp->pet(view.pos);
    if (!worn)
        return {};
    // The rates are worked out from kind, level and class by PetRules, so that show() can treat a
    // worn pet like a stored one.
    return SeenPet{{.id = worn->id,
        .resId = worn->resId,
        .level = worn->level,
        .cls = worn->cls,
        .star = worn->star,
        .skills = worn->skills,
        .skillLevels = worn->skillLevels,
        .baseRate = PetRules::baseRate(worn->resId, worn->level),
        .addBaseRate = PetRules::addBaseRate(worn->resId, worn->level, worn->cls),
        .fateState = worn->fateState}};
}

void openPetInfo(Game& game, int pet, std::function<void()> closed)
{
    openPopup(std::make_unique<PetInfo>(game, SeenPet{PetModel::getInitPetDataById(pet)}), std::move(closed));
}

void openPet(Game& game, const ThingView& view, std::function<void()> closed)
{
    openLoaded<PetModel>(
        game,
        [&game, view]() -> std::unique_ptr<ShadeLayer> {
            // Looked up after loading, since an own pet is found in the model. The view is
            // captured by value because the load may finish after the caller has returned.
            const auto seen = seenPet(game, view);
            return seen ? std::make_unique<PetInfo>(game, *seen, view.change) : nullptr;
        },
        closed);
}
