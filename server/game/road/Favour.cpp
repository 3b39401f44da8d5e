// The favour register. What a hero thinks of the player belongs to his card: it stays when he goes.
#include "data/data_item_item.h"
#include "network/messages/road.h"
#include "rules/FavourRules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Gains.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_noPresents = 2100003;
constexpr int s_charm = 10;  // That others see in somebody, for each level of a hero's favour.

struct Favours {
    static constexpr auto part = "favours";
    // The exp is only what goes beyond the present level, since win takes off the cost of each
    // level. At the highest level it is 0.
    struct Favour {
        int level = 0;
        int64_t exp = 0;
        void fields(auto& field)
        {
            field("level", level);
            field("exp", exp);
        }
    };
    std::map<int, Favour> heroes;  // By card.
    int latest = 0;  // The card that was given something last.

    void fields(auto& field)
    {
        field("heroes", heroes);
        field("latest", latest);
    }
    // Counts every card that has an entry, also of heroes who are gone. Charm and endurance depend
    // on this sum, so they aren't lost with a hero.
    int sum() const
    {
        int sum = 0;
        for (const auto& [card, favour] : heroes)
            sum += favour.level;
        return sum;
    }
};

// Returns a copy, which lets giveAll go through it while it takes the same presents out of the
// bag. Ids that the item table doesn't know are passed over.
std::vector<jianghu::Present> presents(Role& role)
{
    std::vector<jianghu::Present> presents;
    for (const auto& [id, count] : role.get<Bag>().counts)
        if (const auto* item = table<data_item_item>().find(id);
            item && BAG_TYPE(item->bag) == BAG_TYPE::lipin)
            presents.push_back({id, count});
    return presents;
}

// Everybody whom he has ever met; those of the line-up first.
std::vector<int> acquaintances(Role& role)
{
    std::vector<int> cards;
    for (const LineUp::Place& place : lineUp(role).places)
        cards.push_back(place.hero.card);
    for (const int card : role.get<Album>().heroes)
        if (!std::ranges::count(cards, card))
            cards.push_back(card);
    // Cards without a star in the favour rules can't be given anything, so they are neither listed
    // nor accepted by use.
    std::erase_if(cards, [](int card) { return !FavourRules::star(card); });
    return cards;
}

jianghu::Register list(Role& role, const jianghu::list&)
{
    const auto& own = role.get<Favours>();
    jianghu::Register reply{.heroes = {}, .presents = presents(role), .first = own.latest, .sum = own.sum()};
    for (const int card : acquaintances(role)) {
        // A search and not [], so that merely listing doesn't make entries for heroes who were
        // never given anything.
        const auto favour = own.heroes.find(card);
        reply.heroes.push_back(favour == own.heroes.end()
                ? jianghu::Favour{card}
                : jianghu::Favour{card, favour->second.level, favour->second.exp});
    }
    // As long as nobody has been given a present, the first of the list is shown.
    if (!reply.first && !reply.heroes.empty())
        reply.first = reply.heroes[0].card;
    return reply;
}

// --- Presents ---

void win(Role& role, int card, int item, jianghu::Given& given)
{
    // One present for one hero, already taken out of the bag by the caller. The results are added
    // to given, so that many presents make one reply.
    auto& favour = role.get<Favours>().heroes[card];
    const bool hit = role.world.dice.happens(FavourRules::chance(card, favour.level, favour.exp));
    // A lucky present counts double: a price of 50 adds 100. The price is widened first so that
    // the product can't overflow an int.
    const int64_t added = int64_t(table<data_item_item>()[item].price) * (hit ? 2 : 1);
    favour.exp += added;
    // One present can bring several levels. If the first needed 50 and the second 60, 120 exp
    // would give two levels and leave 10.
    while (favour.level < FavourRules::highest() && favour.exp >= FavourRules::needed(card, favour.level))
        favour.exp -= FavourRules::needed(card, favour.level++);
    if (favour.level == FavourRules::highest())
        favour.exp = 0;
    given.hero = {favour.level, favour.exp, given.hero.added + added};
    // First the lucky ones, then all of them; giveAll reads the second as its limit.
    given.hits[0] += hit;
    given.hits[1]++;
}

// In the order of the list, and none that would change nothing any more.
void giveAll(Role& role, int card, jianghu::Given& given)
{
    // A reference to the entry that win changes, so the check in the loop sees each new level at
    // once.
    const auto& favour = role.get<Favours>().heroes[card];
    for (const jianghu::Present& present : presents(role))
        for (int i = 0; i < present.count; i++) {
            if (given.hits[1] == FavourRules::mostAtOnce || favour.level == FavourRules::highest())
                return;
            role.get<Bag>().take(present.item, 1);
            win(role, card, present.item, given);
        }
}

jianghu::Given use(Role& role, const jianghu::send& message)
{
    needOpen(role, OPENCHECK_TYPE::QunxiaLu);
    const int card = message.cardId;
    auto& own = role.get<Favours>();
    // The order matters: [] makes an entry, and this way it does so only for a hero whom the
    // player knows.
    if (!std::ranges::count(acquaintances(role), card) || own.heroes[card].level == FavourRules::highest())
        refuse(Error::BadMessage);
    // Checked before the item, so somebody without presents hears just that, whatever item he
    // named.
    const auto held = presents(role);
    if (held.empty())
        refuse(s_noPresents);

    const int before = own.sum();
    jianghu::Given given;
    if (message.multi == jianghu::send::All) {
        giveAll(role, card, given);
    } else {
        // The item has to be among the presents held; other things in the bag are refused even if
        // he has them.
        if (!message.itemId || !std::ranges::count(held, *message.itemId, &jianghu::Present::item))
            refuse(Error::BadMessage);
        role.get<Bag>().take(*message.itemId, 1);
        win(role, card, *message.itemId, given);
    }
    own.latest = card;
    // Counts presents, not requests: fifty at once are fifty deeds.
    count(role, Deed::FavourGift, given.hits[1]);
    given.sum = own.sum();
    // Charm is given only for levels won just now: a sum that goes from 3 to 5 brings 20.
    if (given.sum > before)
        give(role, {.id = Money::charm, .num = s_charm * (given.sum - before)});
    given.presents = presents(role);
    // Worked out from the whole sum and not from what was just won. The limit is read afterwards
    // so that the reply has the new one.
    role.get<Endurance>().raise(FavourRules::endurance(given.sum));
    given.maxEndurance = role.get<Endurance>().limit();
    return given;
}

const Handler listing(list);
const Handler giving(use);

const Gain gain([](Role& role, LineUp::Place& place) {
    const auto& own = role.get<Favours>();
    // Goes by the card and not by the single hero, so one who is won again fights with the favour
    // he had. Without an entry nothing is added.
    if (const auto favour = own.heroes.find(place.hero.card); favour != own.heroes.end())
        place.gain(FavourRules::gains(place.hero.card, 0, favour->second.level));
});

}
