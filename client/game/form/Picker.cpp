/*
 * Lists what could fill one place of the line-up and has the server put the tapped one there. The
 * subpos of the choice settles the kind once, and the kind then picks the store, the words, the
 * row maker, the filter and the message. A tap runs from the row through choose(), perhaps a
 * question, to put(), whose answer closes the list. A change in the store makes m_candidates anew,
 * and the rows find their ids there by index. The stores must be loaded first, which openPicker()
 * sees to.
 */
#include "game/form/Picker.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "game/BaseLayer.h"
#include "game/form/PickerRows.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

namespace {

int orbKind(int item)
{
    return table<data_item_item>().get(item).pos.value_or(0);
}

}

Picker::Picker(Game& game, const LineUpChoice& choice)
    : ShadeLayer({0, 0, 0, 0})
    , m_game(game)
    , m_choice(choice)
    , m_kind(kindOf(choice.subpos))
    , m_frame(add<BaseLayer>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}))
    , m_top(m_frame.subTop())
    , m_layout(m_frame.content())
    , m_list(addRows<PickerRow>(
          m_layout.listView, 0,
          [this](PickerRow& row, int index) {
              row.show(m_candidates[size_t(index)]);
              pointAt(row.button(), index == 0 && m_kind == Hero && !m_choice.pos);  // For a free place.
          },
          [this] { return makeRow(); }))
{
    // Both arrays, like those in makeRow(), are indexed by Kind and must keep its order: Hero,
    // Equipment, Book, Orb, Pet.
    constexpr std::string_view titles[]{
        "@SelectHero1", "@FormSelectEquip", "@FormSelectSkill", "@FormSelectSpirit", "@SelectPet"};
    constexpr std::string_view ways[]{
        "@FormNoHero", "@FormNoEquip", "@FormNoBook", "@FormNoSpirit", "@FormNoPet"};
    m_top.title.setText(common::getLanguageString(titles[m_kind]));
    m_layout.emptyLabel.setText(common::getLanguageString(ways[m_kind]));
    m_top.backBtn.onTap([this] { close(); });
    refresh();
    store().changed.connect(*this, [this] { refresh(); });
    fadeUp(m_frame);
}

// 0 is the hero himself, 1 to 4 equipment, 5 and 6 books, 7 to 14 orbs, and from 15 on a pet. So 6
// fails the first two tests, passes subpos < 7 and gives Book.
Picker::Kind Picker::kindOf(int subpos)
{
    return subpos == 0 ? Hero : subpos < 5 ? Equipment : subpos < 7 ? Book : subpos < 15 ? Orb : Pet;
}

BaseStore& Picker::store() const
{
    switch (m_kind) {
    case Hero:
        return m_game.get<HeroModel>();
    case Equipment:
        return m_game.get<EquipModel>();
    case Book:
        return m_game.get<BookModel>();
    case Orb:
        return m_game.get<SpiritModel>();
    case Pet:
        break;
    }
    return m_game.get<PetModel>();
}

std::unique_ptr<PickerRow> Picker::makeRow()
{
    constexpr std::unique_ptr<PickerRow> (*makers[])(Game&, Taken){
        makeHeroRow, makeEquipmentRow, makeBookRow, makeOrbRow, makePetRow};
    constexpr std::string_view keys[]{"zhenrong_btn_xuanzexiake_shangzhen", "equip_list_equipon_btn",
        "zhuangbei_wuxue_btn", "zhenrong_btn_xuanzezhenqi", "zhenrong_btn_xuanzechongwu"};
    auto row = makers[m_kind](m_game, [this](ObjectId id) { choose(id); });
    // exchange() hands back the old value: false for the first row made, true for later ones, so a
    // single row gets the key.
    if (!std::exchange(m_hasRow, true))  // Guidance shows the first.
        guided(row->button(), keys[m_kind]);
    return row;
}

void Picker::refresh()
{
    m_candidates = candidates();
    // After a lost answer, the awaited one drops out of the candidates once the store shows him in
    // this place, and that tells that the request went through.
    if (m_awaited && !std::ranges::count(m_candidates, m_awaited))
        return close();
    m_layout.emptyLabel.setVisible(m_candidates.empty());
    m_list.resetListByNumChange(int(m_candidates.size()));
    m_list.reloadData();
}

// Nobody is offered what he has already.
std::vector<ObjectId> Picker::candidates() const
{
    const auto fits = [this](const auto& thing) {
        return thing.pos != m_choice.pos.value_or(0)
            && table<data_item_item>().get(thing.resId).pos == m_choice.subpos;
    };
    switch (m_kind) {
    case Hero:
        return heroes();
    case Equipment:
        return m_game.get<EquipModel>().idsOf(fits);
    case Book:
        return m_game.get<BookModel>().idsOf(fits);
    case Orb: {
        const auto& orbs = m_game.get<SpiritModel>();
        std::vector<ObjectId> ids = orbs.idsOf([this](const SpiritRecord& orb) {
            return orb.pos != m_choice.pos && !table<data_item_item>().get(orb.resId).arr_nature.empty();
        });
        // Free orbs come first, worn ones after, each part in its old order: pos 0, 3, 0 becomes
        // 0, 0, 3.
        std::ranges::stable_partition(ids, [&](ObjectId id) { return orbs.find(id)->pos == 0; });
        return ids;
    }
    case Pet:
        break;
    }
    return m_game.get<PetModel>().idsOf([this](const PetRecord& pet) {
        return pet.pos != m_choice.pos && !table<data_pet_pet>().get(pet.resId).isItem;
    });
}

// Those who don't stand in the line-up yet, nor anybody with their card, but for the one who goes.
std::vector<ObjectId> Picker::heroes() const
{
    const Formation& lineUp = m_game.get<FormationModel>().lineUp();
    std::set<int> taken;
    // The first null ends the line-up. The hero at the chosen place isn't put into taken, so
    // another copy of his card may replace him; with no place chosen, all of them count.
    for (int pos = 1; const LineupHeroEntry* hero = lineUp.hero(pos); pos++)
        if (pos != m_choice.pos)
            taken.insert(hero->resId);
    const auto& heroes = m_game.get<HeroModel>();
    std::vector<ObjectId> ids
        = heroes.idsOf([&](const HeroRecord& hero) { return hero.pos == 0 && !taken.contains(hero.resId); });
    // Highest value first; equal ones keep the order in which idsOf() gave them.
    std::ranges::stable_sort(
        ids, std::greater(), [&](ObjectId id) { return HeroModel::getCellValue(heroes.get(id), false); });
    return ids;
}

void Picker::choose(ObjectId id)
{
    if (m_kind == Orb)
        return chooseOrb(id);
    if (m_kind == Equipment)
        return askFirst("@IsReplace", m_game.get<EquipModel>().find(id)->cid, id);
    if (m_kind == Book)
        return askFirst("@IsReplace", m_game.get<BookModel>().find(id)->cid, id);
    put(id);
}

// A hero bears one orb of each kind.
void Picker::chooseOrb(ObjectId id)
{
    const auto& orbs = m_game.get<SpiritModel>();
    const SpiritRecord& orb = orbs.get(id);
    // The orb in the very place to be filled is passed over, as it gives way. With one of kind 3
    // in place 7, another of kind 3 can go to 7, but not to 8.
    for (const SpiritRecord& other : orbs.all())
        if (other.pos == m_choice.pos && other.subpos != m_choice.subpos
            && orbKind(other.resId) == orbKind(orb.resId))
            return show_tip_label("@ExistTypeMaki");
    askFirst("@ReplaceMaki", orb.cid, id);
}

// A wearer of 0 means that nobody has it, so there is nothing to ask.
void Picker::askFirst(std::string_view question, int wearer, ObjectId id)
{
    if (!wearer)
        return put(id);
    const std::string text = common::getLanguageString(question, m_game.player.getHeroName(wearer));
    openPopup(std::make_unique<MsgBoxEx>(MsgBoxEx::Params{.resTable = rowOf(rowOf(words(text))),
        .confirmFunc = [take = life().bind([this, id] { put(id); })](MsgBoxEx& box) {
            box.close();
            take();  // Unless the list has closed below it.
        }}));
}

void Picker::put(ObjectId id)
{
    m_game.server.send(
        message(id), *this, [this](const FormationReply&) { close(); },
        [this, id](const Failure& failure) {
            failure.alert();
            // After a lost answer it is unknown whether the server did it. The list then stays and
            // waits for the store; the refresh() at once covers a store that has already changed.
            if (failure.why != Failure::Lost)
                return;
            m_awaited = id;
            refresh();
        });
}

// Books go by the same message as equipment, told apart by subpos. A hero or a pet passes the
// place as it is, empty for a free one, where the others send 0.
embattle Picker::message(ObjectId id) const
{
    if (m_kind == Hero)
        return formation::set(id, m_choice.pos);
    if (m_kind == Pet)
        return formation::putOnPet(id, m_choice.pos);
    if (m_kind == Orb)
        return formation::putOnSpirit(m_choice.pos.value_or(0), m_choice.subpos, id);
    return formation::putOnEquip(m_choice.pos.value_or(0), m_choice.subpos, id);
}

void openPicker(Game& game, const LineUpChoice& choice, std::function<void()> closed)
{
    const Node& screen = *Stage::get().scene();
    // heroes() needs FormationModel besides the store of the kind. If loading fails, no list
    // opens, but closed is still handed on with a null popup.
    load<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, FormationModel>(
        game, screen,
        [&game, choice, closed] {
            openPopup(std::make_unique<Picker>(game, choice), closed);
            screenReady();
        },
        [closed] { openPopup(nullptr, closed); });
}
