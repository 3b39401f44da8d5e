/*
 * Shows somebody else's line-up in a window and opens what is tapped in it. LineUpPanel does the
 * drawing and reports taps by place, and the position it shows at that moment says whose thing is
 * meant. The information windows get the shared line-up with them, so they read the other player's
 * things and not the own ones.
 */
#include "game/form/OthersLineUp.h"

#include "data/data_pet_pet.h"
#include "game/Equip/Equip.h"
#include "game/Game.h"
#include "game/Pet/Pet.h"
#include "game/Spirit/Spirit.h"
#include "game/skill/skill.h"
#include "utility/Motion.h"

OthersLineUp::OthersLineUp(Game& game, std::shared_ptr<const Formation> lineUp)
    : m_game(game)
    , m_lineUp(std::move(lineUp))
    , m_layout(*this)
    , m_panel(add<LineUpPanel>(game, *m_lineUp, LineUpPanel::Whose::Others, LineUpPanel::partsOf(m_layout),
          LineUpPanel::Taps{.place = [this](int subpos) { look(subpos); },
              .skill = [this](int skill) { lookAtSkill(skill); }}))
{
    if (const LineupHeroEntry* lead = m_lineUp->hero(1))
        m_layout.titleLabel.setText(
            lead->name + (m_lineUp->guild.empty() ? "" : "  [" + m_lineUp->guild + "]"));
    m_layout.closeBtn.onTap([this] { close(); });
    m_panel.open(LineUpPanel::Items, 1);
    popUp(m_layout.window);
}

// Places 1 to 4 lead to equipment and 5 and 6 to books. Everything else is tried as an orb, so an
// empty place opens nothing.
void OthersLineUp::look(int subpos)
{
    const ThingView thing{.lineUp = m_lineUp, .pos = m_panel.pos(), .subpos = subpos};
    if (subpos >= 1 && subpos <= 4 && m_lineUp->item(thing.pos, subpos))
        openEquipInfo(m_game, thing);
    else if (subpos >= 5 && subpos <= 6 && m_lineUp->item(thing.pos, subpos))
        openBook(m_game, thing);
    else if (m_lineUp->spirit(thing.pos, subpos))
        openSpirit(m_game, thing);
}

void OthersLineUp::lookAtSkill(int skill)
{
    const WornPet* pet = m_lineUp->pet(m_panel.pos());
    // The bound is the pet kind's list, so skills this pet has not learnt can be looked at too.
    if (pet && size_t(skill) < table<data_pet_pet>().get(pet->resId).skills.size())
        openPetSkill(m_game, {.lineUp = m_lineUp, .pos = m_panel.pos(), .subpos = 15}, skill);
}
