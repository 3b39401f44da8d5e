#include "game/owned/AdvanceModel.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/OpenCheck.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"

namespace {

// What his next class takes besides level and silver; nothing when he lacks these.
std::optional<std::vector<RewardTriple>> thingsFor(const Game& game, const LineupHeroEntry& hero)
{
    const auto needs = HeroRules::nextClass(hero.resId, hero.cls);
    if (!needs || hero.level < needs->level || game.player.m_silver < needs->silver)
        return {};
    return needs->things;
}

}

AdvanceModel::AdvanceModel(Game& game)
    : m_game(game)
{
    game.server.onReply<HeroAdvance>(*this, [this](const HeroAdvance& reply) {
        for (const AdvanceCost& cost : reply.costs)
            m_held[cost.id] = cost.n2;
        Notices::post(NoticeKey::MainMenuScene_xiakes);
    });
    game.get<MapModel>().changed.connect(*this, [this] { ask(); });
    game.get<FormationModel>().changed.connect(*this, [this] { ask(); });
}

bool AdvanceModel::waits(ObjectId id) const
{
    const auto& store = m_game.get<FormationModel>();
    const LineupHeroEntry* hero = store.lineUp().hero(store.posOf(id));
    if (!hero || !m_game.get<MapModel>().isStuck()
        || !OpenCheck::getOpenLevelById(OPENCHECK_TYPE::XiaKe_JinJie, m_game.player).open)
        return false;
    const auto things = thingsFor(m_game, *hero);
    return things && std::ranges::all_of(*things, [this](const RewardTriple& thing) {
        const auto held = m_held.find(thing.id);
        return held != m_held.end() && held->second >= thing.num;
    });
}

ObjectId AdvanceModel::next() const
{
    if (m_game.get<SoulModel>().next())
        return 0;
    const auto& heroes = m_game.get<FormationModel>().lineUp().heroes;
    const auto next
        = std::ranges::find_if(heroes, [this](const LineupHeroEntry& hero) { return waits(hero.objId); });
    return next == heroes.end() ? 0 : next->objId;
}

// Who needs the same as another needn't be asked about.
void AdvanceModel::ask()
{
    if (!m_game.get<MapModel>().isStuck())
        return;
    std::set<int> asked;
    for (const LineupHeroEntry& hero : m_game.get<FormationModel>().lineUp().heroes) {
        bool isNew = false;
        for (const RewardTriple& thing : thingsFor(m_game, hero).value_or(std::vector<RewardTriple>()))
            isNew |= asked.insert(thing.id).second;
        if (isNew)
            m_game.server.poll(
                getJinJieRes{getJinJieRes::Look, hero.objId}, *this, [](const HeroAdvance&) {},
                [](const Failure&) {});
    }
}
