/*
 * Decides which things are dear and puts a question before they are used up. sold() and melted()
 * turn records of different kinds into a common Going, and askIfDear() picks the best of them,
 * names it in the question, or goes on at once when none is dear. askIfTrained() starts from ids
 * instead: it loads the stores concerned, looks the records up and hands them to the same
 * question.
 */
#include "game/owned/Dear.h"

#include "data/Kinds.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "network/messages/furnace.h"
#include "utility/MsgBox.h"

namespace {

// Heroes and pets count as untrained at level 1, the other kinds at level 0.
bool isTrained(const HeroRecord& hero)
{
    return hero.level > 1 || hero.cls > 0;
}
bool isTrained(const PetRecord& pet)
{
    return pet.level > 1 || pet.cls > 0;
}
bool isTrained(const EquipRecord& piece)
{
    return piece.level > 0 || !piece.props.empty();
}
bool isTrained(const BookRecord& book)
{
    return book.level > 0 || book.propsN > 0;
}
bool isTrained(const SpiritRecord& orb)
{
    return orb.level > 0;
}

// Star and class are copied where the record has such a field, and stay 0 otherwise.
template <class Record> Going going(ITEM_TYPE type, const Record& record, bool isDear)
{
    Going going{.type = type, .id = record.resId, .level = record.level, .isDear = isDear};
    if constexpr (requires { record.star; })
        going.star = record.star;
    if constexpr (requires { record.cls; })
        going.cls = record.cls;
    return going;
}
template <class Record> Going soldPiece(ITEM_TYPE type, const Record& record)
{
    return going(type, record, record.star >= dearStars || isTrained(record));
}

// A stack reads "name×3", a single thing "name+1 LV.20". Class 0 is left out.
std::string written(const Going& thing)
{
    std::string name = ResMgr::getItemNameByType(thing.type, thing.id);
    if (thing.count)
        return name + "×" + std::to_string(thing.count);
    if (thing.cls)
        name += "+" + std::to_string(thing.cls);
    return name + " LV." + std::to_string(thing.level);
}

struct Shelf {
    BaseStore& store;
    std::function<Going(ObjectId)> look;
};
template <class Model> Shelf shelf(Game& game, ITEM_TYPE type)
{
    const Model& store = game.get<Model>();
    // The record is read when look is called, not when the shelf is made, so a shelf may be had
    // before its store is loaded. Stars don't make a thing dear here, unlike in soldPiece().
    return {game.get<Model>(),
        [&store, type](ObjectId id) { return going(type, store.get(id), isTrained(store.get(id))); }};
}
Shelf shelfOf(Game& game, ITEM_TYPE type)
{
    switch (type) {
    case ITEM_TYPE::xiake:
        return shelf<HeroModel>(game, type);
    case ITEM_TYPE::wuxue:
        return shelf<BookModel>(game, type);
    case ITEM_TYPE::zhenqi:
        return shelf<SpiritModel>(game, type);
    case ITEM_TYPE::chongwu:
        return shelf<PetModel>(game, type);
    // Every kind not named above is looked up among the equipment.
    default:
        return shelf<EquipModel>(game, type);
    }
}

}

void askIfDear(std::string_view question, const std::vector<Going>& things, std::function<void()> goOn)
{
    // isDear is compared first, so if the best isn't dear, none is. Among dear things stars come
    // before class, and class before level. An empty list has no best and goes on at once.
    const auto best = std::ranges::max_element(things, {}, [](const Going& thing) {
        return std::tuple(thing.isDear, thing.star, thing.cls, thing.level, thing.count);
    });
    if (best == things.end() || !best->isDear)
        return goOn();
    std::string words = written(*best);
    // The count takes in dear things alone. A single one is named without it.
    if (const auto dear = std::ranges::count(things, true, &Going::isDear); dear > 1)
        words = common::getLanguageString(best->count ? "@DearStacks" : "@DearThings", words, int(dear));
    MsgBox::ask(common::getLanguageString(question, words), std::move(goOn));
}

Going sold(const HeroRecord& hero)
{
    return soldPiece(ITEM_TYPE::xiake, hero);
}
Going sold(const PetRecord& pet)
{
    return soldPiece(ITEM_TYPE::chongwu, pet);
}
Going sold(const EquipRecord& piece)
{
    return soldPiece(ITEM_TYPE::zhuangbei, piece);
}
Going sold(const BookRecord& book)
{
    return soldPiece(ITEM_TYPE::wuxue, book);
}
Going sold(const ItemRecord& stack)
{
    return {.type = ITEM_TYPE::daoju, .id = stack.itemId, .count = stack.itemCnt, .isDear = true};
}

// Level alone doesn't make a thing dear here: four stars at level 60 are melted without a
// question.
Going melted(LIAN_HUA_TYEP kind, const FurnaceEntry& entry)
{
    return going(thingOf(kind), entry,
        entry.star >= dearStars || entry.cls > 0 || entry.propsN > 0 || !entry.props.empty());
}

void askIfTrained(Game& game, const Node& owner, std::string question, std::vector<Taken> things,
    std::function<void()> goOn)
{
    // A set, because several kinds may share one store, which is then loaded once.
    std::set<BaseStore*> stores;
    for (const Taken& thing : things)
        if (!thing.ids.empty())
            stores.insert(&shelfOf(game, thing.type).store);
    // Holds its own copy of the things, as loading may end after this function has returned. The
    // records are looked up only then.
    const auto ask = [&game, question, things, goOn = owner.life().bind(std::move(goOn))] {
        std::vector<Going> all;
        for (const Taken& thing : things)
            for (const ObjectId id : thing.ids)
                all.push_back(shelfOf(game, thing.type).look(id));
        askIfDear(question, all, goOn);
    };
    load({stores.begin(), stores.end()}, owner.life().bind(ask), [] {});
}
