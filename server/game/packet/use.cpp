/*
 * Uses up items from the bag and gives what their effect yields. Pieces branch off first, to be
 * combined into a whole thing. Other items are taken from the bag and turned into a list of
 * rewards, which is given only if no bag is too full; otherwise the old bag is put back. The two
 * paths answer in different shapes, which Used joins into one reply.
 */
#include "data/data_item_item.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Names.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"

namespace {

// The values are those of effecttype, which useUp casts without looking them up. A value not
// listed here matches no case, leaves every count at zero and is refused.
enum class Effect { Stamina = 1, Endurance = 2, All = 3, Any = 4, Rename = 8, Choose = 9, ChooseRare = 10 };

constexpr int s_stamina = 3, s_endurance = 4;  // Rows of data_item_item.
constexpr int s_mostAtOnce = 50;

void rename(Role& role, const std::string& name)
{
    if (const int fault = Names::faultOfPlayers(name))
        refuse(fault);
    if (!role.rename(name))
        refuse(Names::Taken);
}

std::vector<RewardTriple> useUp(Role& role, const data_item_item& item, int number, const std::string& wanted)
{
    // Stands in for an absent column, so that the sizes and loops below see an empty list.
    const Values<int> none;
    // The three lists run side by side as types, ids and counts. For stamina and endurance the
    // first of para2 is an amount instead: 3 uses of an item with 20 there give 60.
    const auto &types = item.para1 ? *item.para1 : none, &ids = item.para2 ? *item.para2 : none,
               &counts = item.para3 ? *item.para3 : none;
    std::vector<int> times(ids.size());  // How often the player gets each of them.
    switch (Effect(item.effecttype)) {
    case Effect::Stamina:
        return {{.id = s_stamina, .num = ids[0] * number}};
    case Effect::Endurance:
        return {{.id = s_endurance, .num = ids[0] * number}};
    case Effect::Rename:
        rename(role, wanted);
        return {};
    case Effect::All:
        std::ranges::fill(times, number);
        break;
    case Effect::Any:
        // Each use rolls for itself, so 5 uses may give one entry three times and another twice.
        for (int i = 0; i < number; i++)
            times[size_t(role.world.dice.below(int(times.size())))]++;
        break;
    case Effect::Choose:
    case Effect::ChooseRare:
        // The choice arrives as the text of an id. One that matches none leaves all at zero and is
        // refused below.
        for (size_t i = 0; i < ids.size(); i++)
            times[i] = std::to_string(ids[i]) == wanted ? number : 0;
        break;
    }
    std::vector<RewardTriple> things;
    for (size_t i = 0; i < ids.size(); i++)
        if (times[i] > 0)
            things.push_back({ITEM_TYPE(types[i]), ids[i], counts[i] * times[i]});
    if (things.empty())
        refuse(Error::BadMessage);
    return things;
}

ItemUsed::Bags bags(Role& role)
{
    Json lists;
    for (const BAG_TYPE type : {BAG_TYPE::daoju, BAG_TYPE::wuxue, BAG_TYPE::lipin})
        lists.add(look(role, type).things);
    Message::Fault fault;
    return Message::read<ItemUsed::Bags>(lists, Message::Reading::Exact, fault).value();
}

// The empty value means that the type isn't pieces; use tells by it which path to take.
ITEM_TYPE wholeOf(ITEM_TYPE pieces)
{
    switch (pieces) {
    case ITEM_TYPE::canhun:
        return ITEM_TYPE::xiake;
    case ITEM_TYPE::zhuangbei_suipian:
        return ITEM_TYPE::zhuangbei;
    case ITEM_TYPE::chongwu_suipian:
        return ITEM_TYPE::chongwu;
    default:
        return {};
    }
}

// One message makes one whole: the number must equal the first of para1, neither less nor a
// multiple. The first of para3 is the id of the whole.
Combined combinePieces(Role& role, const data_item_item& pieces, int number)
{
    if (number != (*pieces.para1)[0])
        refuse(Error::BadMessage);
    const RewardTriple whole{wholeOf(ITEM_TYPE(pieces.type)), (*pieces.para3)[0]};
    // Room is looked for before anything is taken, so a full bag costs no pieces.
    const auto full = fullBags(role, {whole});
    if (full.empty()) {
        role.get<Bag>().take(pieces.id, number);
        give(role, whole);
        return {};
    }
    return full[0].cost < 0 ? Combined{.ownBagIsFull = true} : Combined{.bagIsFull = true, .fullBags = full};
}

// So many wholes can be made, each of another kind.
int complete(Role& role, ITEM_TYPE pieces)
{
    int count = 0;
    for (const auto& [id, held] : role.get<Bag>().counts) {
        const auto& item = table<data_item_item>()[id];
        // Adds 0 or 1 for each kind: 120 held where 50 are needed count once, not twice. The type
        // is compared first, so para1 is read for pieces of that type alone.
        count += ITEM_TYPE(item.type) == pieces && held >= (*item.para1)[0];
    }
    return count;
}

const RedDot dot([](Role& role, RedDots& dots) {
    dots.heroes = complete(role, ITEM_TYPE::canhun);
    dots.equipment = complete(role, ITEM_TYPE::zhuangbei_suipian);
    dots.pets = complete(role, ITEM_TYPE::chongwu_suipian);
});

// Pieces are answered in another way.
struct Used {
    using Form = NumberedReply;
    ItemUsed used = {};
    std::optional<Combined> combined = {};

    // Writes the fields of one answer only: the combined one if it is set, the ordinary one
    // otherwise.
    void fields(auto& field) { combined ? combined->fields(field) : used.fields(field); }
};

struct Use : useItem {
    using Reply = Used;
};

Used use(Role& role, const Use& message)
{
    const auto* item = table<data_item_item>().find(message.id);
    if (!item || item->level > role.get<Profile>().level || message.num > s_mostAtOnce)
        refuse(Error::BadMessage);
    if (wholeOf(ITEM_TYPE(item->type)) != ITEM_TYPE())
        return {.combined = combinePieces(role, *item, message.num)};
    // Copied before the first taking, so that putting it back also returns the second item that
    // expend may have cost.
    const Bag before = role.get<Bag>();
    role.get<Bag>().take(item->id, message.num);
    // The first of expend is the id of a second item that goes with each use: 3 uses take 3 of
    // both.
    if (item->expend)
        role.get<Bag>().take((*item->expend)[0], message.num);

    const auto things = useUp(role, *item, message.num, message.name.value_or(""));
    const auto full = fullBags(role, things);
    if (full.empty())
        give(role, things);
    else
        role.get<Bag>() = before;
    // Read after the giving, so the reply tells the sums as the use left them.
    const auto& purse = role.get<Purse>();
    return {{bags(role), full.empty() ? things : std::vector<RewardTriple>(), purse.gold, purse.silver,
        !full.empty(), full}};
}

const Handler handler(use);

}
