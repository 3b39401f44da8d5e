/*
 * Tracks how many souls the player has and whether a hero of the line-up waits for them. Replies,
 * the line-up and the campaign map lead to ask() or tell(). The first gets the number from the
 * server, the second posts notices when somebody begins or ceases to wait.
 */
#include "game/owned/SoulModel.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "network/messages/card.h"
#include "network/messages/usr.h"
#include "rules/HeroRules.h"

SoulModel::SoulModel(Game& game)
    : m_game(game)
{
    const auto know = [this](int64_t souls) {
        m_souls = souls;
        tell();
    };
    game.server.onReply<RoleInfo>(*this, [know](const RoleInfo& info) { know(info.role.soul); });
    game.server.onReply<HeroSoul>(*this, [know](const HeroSoul& reply) { know(reply.hero.hun[0]); });
    game.server.onReply<PlayerInfo>(*this, [this](const PlayerInfo&) { ask(); });
    game.get<FormationModel>().changed.connect(*this, [this] {
        if (!m_souls)  // Nobody was behind before he came.
            ask();
        tell();
    });
    game.get<MapModel>().changed.connect(*this, [this] {
        if (m_game.get<MapModel>().isStuck())  // Now smaller steps count.
            ask();
        tell();
    });
    Notices::observe(this, m_life, NoticeKey::MainMenuScene_Update, [this](const auto&) { tell(); });
}

const std::vector<LineupHeroEntry>& SoulModel::heroes() const
{
    return m_game.get<FormationModel>().lineUp().heroes;
}

bool SoulModel::isAnybodyBehind() const
{
    const int levels = HelpRules::levelsBySouls({.isStuck = m_game.get<MapModel>().isStuck()});
    // If levels is 5 and the player has level 30, a hero of level 25 is behind and one of level 26
    // isn't.
    return std::ranges::any_of(heroes(), [this, levels](const LineupHeroEntry& hero) {
        return HeroRules::isRaisedInLineUp(hero.resId) && hero.level + levels <= m_game.player.m_level;
    });
}

bool SoulModel::waits(int card, int star, int level) const
{
    return HelpRules::mayRise(card, star, level, m_game.get<HelpModel>().means());
}

bool SoulModel::waits(ObjectId id) const
{
    const int place = m_game.get<FormationModel>().posOf(id);
    const LineupHeroEntry* hero = m_game.get<FormationModel>().lineUp().hero(place);
    return hero && waits(hero->resId, hero->star, hero->level);
}

int SoulModel::waiting() const
{
    return HelpRules::whoWaitsForSouls(
        m_game.get<FormationModel>().lineUp(), m_game.get<HelpModel>().means());
}

bool SoulModel::isKnown() const
{
    // ask() wants the number of souls only when somebody is behind, so while nobody is, enough is
    // known without it.
    return !heroes().empty() && (m_souls || !isAnybodyBehind());
}

// At home and after fights, when the player's numbers are told.
void SoulModel::ask()
{
    // While a question is on its way, further calls only mark it as outdated; ended() then asks
    // once more, however many there were.
    m_isOutdated = m_isAsking;
    if (m_isOutdated)
        return;
    m_isAsking = true;
    const auto ended = [this] {
        m_isAsking = false;
        if (m_isOutdated)
            ask();
        changed.emit();
    };
    const auto askSouls = [this, ended] {
        if (!isAnybodyBehind())
            return ended();
        m_game.server.poll(
            getPlayerInfo(), *this, [ended](const RoleInfo&) { ended(); },
            [ended](const Failure&) { ended(); });
    };
    // Who is behind can't be told without a line-up. If loading it fails, askSouls() finds nobody
    // behind and the round ends there.
    if (heroes().empty())
        m_game.get<FormationModel>().ask(m_life.bind([askSouls](const Failure*) { askSouls(); }));
    else
        askSouls();
}

void SoulModel::tell()
{
    const bool isSomebodyThere = waiting() > 0;
    // Only a change between nobody and somebody is posted; when waiting() goes from 2 to 3,
    // nothing is.
    if (std::exchange(m_toldOfSomebody, isSomebodyThere) == isSomebodyThere)
        return;
    for (const std::string_view notice : {NoticeKey::BottomLayer_ZhenRong, NoticeKey::MainMenuScene_xiakes})
        Notices::post(notice);
}
