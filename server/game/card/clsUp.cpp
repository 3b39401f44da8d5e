/*
 * Shows what the next class would bring a hero and what it costs, and takes the step when asked.
 * preview works on a copy, and step changes the role. Both choose the heroes to be given up
 * through twins, so what the client was shown can be held against what is about to go. After a
 * step the reply is a new preview, from the class just reached.
 */
#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "network/messages/card.h"
#include "network/messages/usr.h"
#include "rules/HeroRules.h"
#include "server/game/Operators.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"

namespace {

constexpr int s_highestClass = 200007, s_tooLittleMaterial = 200018;

// Those who can go, the least trained first.
std::vector<ObjectId> twins(Role& role, int card, ObjectId of)
{
    // Sorted by worth and then by id, so heroes of equal worth come in the same order each time.
    // The comparison with what the client was shown depends on it.
    std::vector<std::pair<int64_t, ObjectId>> found;
    for (const auto& [id, hero] : role.get<Heroes>().all)
        if (id != of && hero.card == card && Training::isFree(role, id))
            found.emplace_back(Keeper::of(ITEM_TYPE::xiake)->leaving.worth(role, id).food, id);
    std::ranges::sort(found);
    std::vector<ObjectId> ids;
    for (const auto& [worth, id] : found)
        ids.push_back(id);
    return ids;
}

HeroAdvance preview(Role& role, ObjectId id)
{
    const OwnHero& hero = own<Heroes>(role, id);
    HeroAdvance reply{.now = {hero.card, hero.cls, Training::starOf(hero), grown(role, hero).level,
                          Training::baseOf(role, id, hero)}};
    const auto needs = HeroRules::nextClass(hero.card, hero.cls);
    reply.more = needs.has_value();
    // At the highest class the reply has no costs, and more is false.
    if (!needs)
        return reply;
    // The copy takes the same two steps as the hero does in step, so the strength shown is the one
    // he will have.
    OwnHero next = hero;
    next.cls++;
    Training::learnOpened(next);
    reply.next.star = Training::starOf(next);
    reply.next.base = Training::baseOf(role, id, next);
    reply.silver = needs->silver;
    for (const RewardTriple& thing : needs->things) {
        const bool isHero = thing.type == ITEM_TYPE::xiake;
        std::vector<ObjectId> free = isHero ? twins(role, thing.id, id) : std::vector<ObjectId>();
        // The cost tells how many he has in all, while consumed names no more than are needed: of
        // 5 free twins with 2 needed, the 2 least trained.
        reply.costs.push_back(
            {thing.id, thing.type, thing.num, isHero ? int64_t(free.size()) : held(role, thing.id)});
        free.resize(std::min(free.size(), size_t(thing.num)));
        reply.next.consumed.insert(reply.next.consumed.end(), free.begin(), free.end());
    }
    return reply;
}

void tellAdvance(Role& role, const OwnHero& hero)
{
    constexpr int line = 2;
    // The lead goes by his player's name, the others by that of their card.
    const HeartReply::Line::Value who{
        .value = HeroRules::isLead(hero.card) ? role.name() : ResMgr::getCardData(hero.card).name,
        .star = Training::starOf(hero)};
    HeartReply::Line::Value cls{.value = std::to_string(hero.cls)};
    cls.color = {{153, 255, 0}};
    tellWorld(role, line, {who, cls});
}

std::vector<ObjectId> step(Role& role, ObjectId id, const std::vector<ObjectId>& shown)
{
    OwnHero& hero = own<Heroes>(role, id);
    const auto needs = HeroRules::nextClass(hero.card, hero.cls);
    if (!needs)
        refuse(s_highestClass);
    if (grown(role, hero).level < needs->level)
        refuse(Error::BadMessage);  // His client has told him.
    std::vector<ObjectId> consumed;
    for (const RewardTriple& thing : needs->things) {
        if (thing.type != ITEM_TYPE::xiake) {
            pay(role, thing, s_tooLittleMaterial);
            continue;
        }
        const std::vector<ObjectId> free = twins(role, thing.id, id);
        if (int(free.size()) < thing.num)
            refuse(s_tooLittleMaterial);
        consumed.insert(consumed.end(), free.begin(), free.begin() + thing.num);
    }
    // If a less trained twin has come since the preview, the choice is a different one, and the
    // player must see it before he loses a hero. A client that sends no list isn't held to one.
    if (!shown.empty() && shown != consumed)
        refuse(Error::Outdated);
    pay(role, {.id = Money::silver, .num = int(needs->silver)});
    // The reference to the advancing hero is used again below, so removing others must not move
    // him. He can't be among them, as twins leaves him out.
    for (const ObjectId twin : consumed)
        Keeper::of(ITEM_TYPE::xiake)->leaving.remove(role, twin);
    hero.cls++;
    Training::learnOpened(hero);
    constexpr int remarkable = 6;
    // The class has been raised already, so the step from 5 to 6 is the first the world hears of.
    if (hero.cls >= remarkable)
        tellAdvance(role, hero);
    return consumed;
}

HeroAdvance clsUp(Role& role, const getJinJieRes& message)
{
    std::vector<ObjectId> consumed;
    if (message.op == getJinJieRes::Step)
        consumed = step(role, message.id, message.consumed);
    HeroAdvance reply = preview(role, message.id);
    reply.consumed = consumed;
    return reply;
}

const Handler handler(clsUp);

}
