/*
 * Keeps the list of heroes in step with what the player does to them, mostly by patching records
 * from the reply or from the question that led to it. Where these don't tell enough, the list is
 * marked outdated instead. Changes that affect a hero's strength go through raise(), which also
 * lets the line-up know. The same class supplies the sort key for lists of heroes and decides who
 * may be sold or fed to another.
 */
#include "game/owned/HeroModel.h"

#include "data/data_card_card.h"
#include "game/Marquee.h"
#include "game/owned/FormationModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/card.h"
#include "network/messages/cross.h"
#include "network/messages/shop.h"
#include "rules/HeroRules.h"
#include "utility/Things.h"

namespace {

// The weight of a place in the line-up. The lesser weights in getCellValue() are fractions of it.
constexpr double s_unit = 4'000'000;

double worth(const HeroRecord& hero)
{
    return HeroModel::getCellValue(hero, true);
}

}

HeroModel::HeroModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();  // What it hears changes heroes too.

    game.server.onReply<RecruitReply>(*this, [this](const RecruitReply&) { outdate(); });
    game.server.onReply<cross::saveTeam>(*this, [this](const auto&, const auto&) { outdate(); });
    game.server.onReply<lockHero>(*this, [this](const auto&, const lockHero& asked) {
        // The new state is taken from the question, not from the reply.
        change(asked.id, [&](HeroRecord& hero) { hero.lock = asked.lock; });
    });
    game.server.onReply<sendSellCardRes>(
        *this, [this](const Sold&, const sendSellCardRes& asked) { remove(parted(asked.ids)); });
    game.server.onReply<getCardQianghuaRes>(
        *this, [this](const HeroFed& reply, const getCardQianghuaRes& asked) {
            if (asked.op != getCardQianghuaRes::Feed)
                return;
            // The first id is the hero who is fed, the others are eaten: of 7, 8 and 9, hero 7
            // grows while 8 and 9 go. He must be taken off the list before remove(), or he would
            // vanish with them. The list may not be empty.
            std::vector<ObjectId> eaten = parted(asked.cids);
            const ObjectId id = eaten.front();
            eaten.erase(eaten.begin());
            remove(eaten);
            raise(id, [&now = reply.hero](HeroRecord& hero) {
                hero.level = now.lv;
                hero.curExp = now.exp;
                hero.base = now.base;
            });
        });
    game.server.onReply<getXiaHunQianghuaRes>(
        *this, [this](const HeroSoul& reply, const getXiaHunQianghuaRes& asked) {
            if (asked.op != getXiaHunQianghuaRes::Raise)
                return;
            raise(asked.id, [&now = reply.hero](HeroRecord& hero) {
                // Must come before the level is overwritten, because expLeft() starts from his old
                // level and experience.
                hero.curExp = HeroRules::expLeft(now.star, {hero.level, hero.curExp}, now.lv);
                hero.level = now.lv;
                hero.base = now.base;
            });
        });
    // What talents add to his values, the reply doesn't tell.
    const auto learned = [this](ObjectId id) {
        // The change is empty on purpose: raise() is called only so that the line-up hears of him.
        raise(id, [](HeroRecord&) {});
        outdate();
    };
    game.server.onReply<hero::shentongUpgrade>(*this,
        [learned](const hero::TalentRaised&, const hero::shentongUpgrade& asked) { learned(asked.cid); });
    game.server.onReply<hero::shentongReset>(
        *this, [this, learned](const hero::TalentsReset&, const hero::shentongReset& asked) {
            m_game.player.m_gold -= HeroRules::talentResetGold;
            learned(asked.cid);
        });
    game.server.onReply<getJinJieRes>(*this, [this](const HeroAdvance& reply, const getJinJieRes& asked) {
        if (asked.op != getJinJieRes::Step)
            return;
        // The heroes used up for the step go at once; the items used are left to ItemModel.
        remove(reply.consumed);
        m_game.get<ItemModel>().outdate();
        // The price belongs to the class he came from, hence the minus one: who is now in class 3
        // paid for the step from 2. Without such a step no silver is taken off.
        if (const auto step = HeroRules::nextClass(reply.now.resId, reply.now.cls - 1))
            m_game.player.m_silver -= step->silver;
        // The lead's class is kept a second time in the player, and both must agree.
        if (HeroRules::isLead(reply.now.resId))
            m_game.player.m_class = reply.now.cls;
        raise(asked.id, [&now = reply.now](HeroRecord& hero) {
            hero.cls = now.cls;
            hero.star = now.star;
            hero.base = now.base;
        });
        constexpr int remarkable = 6;  // News runs along the top of the screens.
        if (reply.now.cls >= remarkable)
            m_game.get<Marquee>().showHeroLevelUp(
                ResMgr::getCardData(reply.now.resId).name, reply.now.star, reply.now.cls);
    });
}

// Looks him up after the change, and does nothing more if the store doesn't know him. A place of 0
// is passed on too; whether it matters is left to memberChanged().
template <class Change> void HeroModel::raise(ObjectId id, Change change)
{
    Store::change(id, change);
    if (const HeroRecord* hero = find(id))
        m_game.get<FormationModel>().memberChanged(hero->pos);
}

double HeroModel::getCellValue(const HeroRecord& hero, bool showRelation)
{
    constexpr double lead = 1'000'000'000;
    const data_card_card& card = ResMgr::getCardData(hero.resId);
    // One point of aptitude weighs about 2667, a class about 571, a level 4, and active fates
    // 400,000. So a hero outside the line-up without fates, with aptitude 12, class 1 and level
    // 30, comes to about 32,691. The resId adds a small fraction that separates otherwise equal
    // heroes. The class is also the index into the aptitudes, so it must lie within that array.
    return (hero.pos > 0 ? s_unit : 0) + (showRelation && !hero.relation.empty() ? s_unit / 10 : 0)
        + (hero.resId <= 2 ? lead : 0) + s_unit / 1500 * card.arr_zizhi[size_t(hero.cls)]
        + s_unit / 7000 * hero.cls + s_unit / 10000 * hero.level / 100 + hero.resId / 100'000.0;
}

static bool isFree(const HeroRecord& hero)
{
    // Shared by feeding and selling, so that neither takes a hero who has advanced, has a place,
    // is locked or has an entry in battle.
    return hero.cls == 0 && hero.pos == 0 && hero.lock != 1 && hero.battle.empty();
}

bool HeroModel::isFood(const HeroRecord& hero)
{
    return ResMgr::getCardData(hero.resId).lysis == 1 && isFree(hero);
}

bool HeroModel::maySell(const HeroRecord& hero)
{
    return ResMgr::getCardData(hero.resId).sale == 1 && isFree(hero);
}
