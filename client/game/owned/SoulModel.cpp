#include "game/owned/SoulModel.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/owned/FormationModel.h"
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

int SoulModel::levelsAtOnce() const
{
    return m_game.get<MapModel>().isStuck() ? 1 : HeroRules::soulLevels;
}

bool SoulModel::isBehind(const LineupHeroEntry& hero) const
{
    return !HeroRules::isLead(hero.resId) && hero.level + levelsAtOnce() <= m_game.player.m_level;
}

bool SoulModel::isAnybodyBehind() const
{
    return std::ranges::any_of(heroes(), [this](const LineupHeroEntry& hero) { return isBehind(hero); });
}

bool SoulModel::waits(const LineupHeroEntry& hero) const
{
    return !HeroRules::isLead(hero.resId) && waits(hero.star, hero.level);
}

bool SoulModel::waits(int star, int level) const
{
    return HeroRules::mayRise(
        star, level, levelsAtOnce(), m_game.player.m_level, m_souls.value_or(0), m_game.player.m_silver);
}

bool SoulModel::waits(ObjectId hero) const
{
    const int place = m_game.get<FormationModel>().posOf(hero);
    return place && waits(heroes()[size_t(place) - 1]);
}

int SoulModel::waiting() const
{
    int furthest = 0;
    for (int place = 1; place <= int(heroes().size()); place++) {
        const LineupHeroEntry& hero = heroes()[size_t(place) - 1];
        if (waits(hero) && (!furthest || hero.level < heroes()[size_t(furthest) - 1].level))
            furthest = place;
    }
    return furthest;
}

ObjectId SoulModel::next() const
{
    const int place = m_game.get<MapModel>().isStuck() ? waiting() : 0;
    return place ? heroes()[size_t(place) - 1].objId : 0;
}

bool SoulModel::isKnown() const
{
    return !heroes().empty() && (m_souls || !isAnybodyBehind());
}

// At home and after fights, when the player's numbers are told.
void SoulModel::ask()
{
    const auto askSouls = [this] {
        if (isAnybodyBehind())
            m_game.server.poll(
                getPlayerInfo(), *this, [](const RoleInfo&) {}, [](const Failure&) {});
    };
    if (heroes().empty())
        m_game.get<FormationModel>().ask(m_life.bind([askSouls](const Failure*) { askSouls(); }));
    else
        askSouls();
}

void SoulModel::tell()
{
    const bool isSomebodyThere = waiting() > 0;
    if (std::exchange(m_toldOfSomebody, isSomebodyThere) == isSomebodyThere)
        return;
    for (const std::string_view notice : {NoticeKey::BottomLayer_ZhenRong, NoticeKey::MainMenuScene_xiakes})
        Notices::post(notice);
}
