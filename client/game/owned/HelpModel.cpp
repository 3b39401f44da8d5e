/*
 * Works out what helps the player next and signals when that answer changes. Signals from the
 * stores and the main menu notice end in tell(), which compares a fresh next() with the answer it
 * gave last and emits only on a difference. The rules get the line-up and a snapshot of his means,
 * gathered anew for each question. What they answer is turned into a screen and a text key by
 * adviceFor().
 */
#include "game/owned/HelpModel.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/OpenCheck.h"
#include "game/owned/AdvanceModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"

HelpModel::HelpModel(Game& game)
    : m_game(game)
{
    // MapModel reads the defeats back from Settings when it is built, so he can be stuck before
    // his first fight of this session.
    if (game.get<MapModel>().isStuck()) {  // Since an earlier evening.
        game.get<SoulModel>().ask();
        game.get<AdvanceModel>().ask();
    }
    game.get<SoulModel>().changed.connect(*this, [this] { tell(); });
    game.get<AdvanceModel>().changed.connect(*this, [this] { tell(); });
    game.get<FormationModel>().changed.connect(*this, [this] { tell(); });
    game.get<EquipModel>().changed.connect(*this, [this] { tell(); });
    game.get<MapModel>().changed.connect(*this, [this] { tell(); });
    Notices::observe(this, m_life, NoticeKey::MainMenuScene_Update, [this](const auto&) { tell(); });
}

NextHelp HelpModel::next() const
{
    const Formation& lineUp = m_game.get<FormationModel>().lineUp();
    if (m_game.get<MapModel>().isStuck())
        return HelpRules::next(lineUp, means());
    return m_game.get<EquipModel>().isFull() ? HelpRules::dress(lineUp) : NextHelp();
}

bool HelpModel::isNext(Helps what, ObjectId id) const
{
    const NextHelp next = this->next();
    return next.what == what && next.id == id;
}

bool HelpModel::isAnythingLeft() const
{
    // False for Nothing and for Unknown alike, since both come back from adviceFor() without a
    // screen.
    return adviceFor(next().what).screen != GAME_STATE::STATE_NONE;
}

bool HelpModel::leadsBack(bool helpsHere) const
{
    return !helpsHere && m_game.get<MapModel>().isStuck();
}

bool HelpModel::waitsIn(GAME_STATE screen) const
{
    // Looks through all that helps, not just the first, so a screen counts even while something
    // else comes before it.
    return std::ranges::any_of(HelpRules::all(m_game.get<FormationModel>().lineUp(), means()),
        [screen](const NextHelp& help) { return adviceFor(help.what).screen == screen; });
}

HelpRules::Means HelpModel::means() const
{
    const auto& souls = m_game.get<SoulModel>();
    const auto& classes = m_game.get<AdvanceModel>();
    // isSpending looks at the answer told last. It can't ask next(), which calls means() itself
    // and would never return.
    return {.level = m_game.player.m_level,
        .silver = m_game.player.m_silver,
        .souls = souls.souls(),
        .held = [&classes](const RewardTriple& thing) { return classes.held(thing.id); },
        .mayAdvance = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::XiaKe_JinJie, m_game.player).open,
        .mayStrengthen = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::ZhuangBei_QiangHua, m_game.player).open,
        .isStuck = m_game.get<MapModel>().isStuck(),
        .isSpending = m_told.first.what == Helps::Silver,
        .isComplete = souls.isKnown() && !souls.isAsking() && !classes.isAsking()};
}

void HelpModel::tell()
{
    const std::pair now(next(), m_game.get<MapModel>().isTooWeak());
    // m_told is replaced before the signal goes out, so a listener that calls next() already gets
    // isSpending from the new answer.
    if (std::exchange(m_told, now) != now)
        changed.emit();
}

Advice adviceFor(Helps what)
{
    switch (what) {
    case Helps::FreePlace:
        return {GAME_STATE::STATE_ZHENRONG, "@HelpFreePlace"};
    case Helps::Souls:
        return {GAME_STATE::STATE_XIAKE, "@HelpSouls"};
    case Helps::Equipment:
        return {GAME_STATE::STATE_ZHENRONG, "@HelpBetter"};
    case Helps::NextClass:
        return {GAME_STATE::STATE_XIAKE, "@HelpAdvance"};
    case Helps::Silver:
        return {GAME_STATE::STATE_EQUIPMENT, "@HelpStrengthen"};
    case Helps::Nothing:
        return {GAME_STATE::STATE_NONE, "@HelpOlderStages"};
    case Helps::Unknown:
        // Leaves with the default Advice: no screen, but words to show.
        break;
    }
    return {};
}
