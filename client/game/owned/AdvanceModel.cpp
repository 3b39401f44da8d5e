/*
 * Keeps what the server tells of the player's means for the next class, and asks again when map or
 * line-up changes. A round sends one request for each hero whose needs add something new, and
 * counts the answers still to come. A change meanwhile only marks the round as outdated; its last
 * answer then starts another.
 */
#include "game/owned/AdvanceModel.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"

AdvanceModel::AdvanceModel(Game& game)
    : m_game(game)
{
    game.server.onReply<HeroAdvance>(*this, [this](const HeroAdvance& reply) {
        for (const AdvanceCost& cost : reply.costs)
            m_held[cost.id] = cost.n2;
        Notices::post(NoticeKey::MainMenuScene_xiakes);
        changed.emit();
    });
    game.get<MapModel>().changed.connect(*this, [this] { ask(); });
    game.get<FormationModel>().changed.connect(*this, [this] { ask(); });
}

bool AdvanceModel::waits(ObjectId id) const
{
    const auto& store = m_game.get<FormationModel>();
    const LineupHeroEntry* hero = store.lineUp().hero(store.posOf(id));
    return hero && HelpRules::mayAdvance(*hero, m_game.get<HelpModel>().means());
}

// A thing no reply has told of counts as 0.
int64_t AdvanceModel::held(int thing) const
{
    const auto found = m_held.find(thing);
    return found == m_held.end() ? 0 : found->second;
}

// Who needs the same as another needn't be asked about.
void AdvanceModel::ask()
{
    if (!m_game.get<MapModel>().isStuck())
        return;
    m_isOutdated = m_asked > 0;
    if (m_isOutdated)
        return;
    std::set<int> known;
    for (const LineupHeroEntry& hero : m_game.get<FormationModel>().lineUp().heroes) {
        const auto needs = HeroRules::nextClass(hero.resId, hero.cls);
        bool isNew = false;
        // Every need is entered, without stopping at the first new one. After a hero who needs 5
        // and 6, one who needs just 6 is skipped, while one who needs 6 and 7 is asked about.
        if (needs && hero.level >= needs->level)
            for (const RewardTriple& thing : needs->things)
                isNew |= known.insert(thing.id).second;
        if (!isNew)
            continue;
        // Failures count down too, or m_asked would stay above 0 and block further rounds.
        const auto ended = [this] {
            if (--m_asked == 0 && m_isOutdated)
                ask();
            changed.emit();
        };
        m_asked++;
        m_game.server.poll(
            getJinJieRes{getJinJieRes::Look, hero.objId}, *this, [ended](const HeroAdvance&) { ended(); },
            [ended](const Failure&) { ended(); });
    }
}
