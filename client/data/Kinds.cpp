/*
 * Answers name, description and star of anything that can be owned by finding the table that
 * describes its kind. Cards take a further step: the row in data_card_card may name a part table,
 * whose row of the same id is then turned into a data_card_card and kept for later calls. Souls
 * and pet pieces count as heroes and pets, except that their names and descriptions come from the
 * item table when it has them.
 */
#include "data/Kinds.h"

#include "data/data_card_card.h"
#include "data/data_card_card_1.h"
#include "data/data_card_card_2.h"
#include "data/data_card_card_3.h"
#include "data/data_card_card_4.h"
#include "data/data_card_card_5.h"
#include "data/data_card_card_6.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"

#include <mutex>
#include <typeinfo>

namespace ResMgr {

namespace {

// Carries the columns that two kinds of rows have in common from one to the other.
class Columns {
public:
    // Works in two passes. The first row's fields() notes where each column lies and its type;
    // after write(), a second row's fields() takes over the columns whose name and type both
    // match. Others keep what they hold.
    template <class T> void operator()(std::string_view name, T& value)
    {
        if (!m_writing) {
            // Only the address is kept, so the first row must live until the second is written.
            m_values[name] = {&typeid(T), &value};
            return;
        }
        const auto found = m_values.find(name);
        if (found != m_values.end() && *found->second.first == typeid(T))
            value = *static_cast<const T*>(found->second.second);
    }
    // Both rows are read already, so a 0 that stands for nothing needs no care here.
    template <class T> void orZero(std::string_view name, T& value) { (*this)(name, value); }
    void write() { m_writing = true; }

private:
    std::unordered_map<std::string_view, std::pair<const std::type_info*, const void*>> m_values;
    bool m_writing = false;
};

struct Enemy {
    const void* row = nullptr;  // What the card was made from; another one after an update.
    std::unique_ptr<const data_card_card> card;
};

// Each Row type has its own mutex and cards. A card is made at the first call for its id and made
// anew when the table gives a row at another address.
template <class Row> const data_card_card& enemyOf(int64_t id)
{
    static std::mutex s_mutex;  // The local server asks on threads of its own.
    static std::unordered_map<int64_t, Enemy> s_enemies;
    static std::vector<Enemy> s_old;  // Somebody may still look at them.
    // Asked for before the lock is taken, so nobody waits on the mutex while the table is looked
    // up.
    const Row& row = table<Row>().get(id);
    const std::lock_guard lock(s_mutex);
    Enemy& enemy = s_enemies[id];
    if (enemy.row != &row) {
        // The old card moves to s_old and isn't freed, so references given out earlier stay valid.
        if (enemy.card)
            s_old.push_back(std::move(enemy));
        // fields() hands out members for writing, which the table's const row doesn't allow.
        Row copy = row;
        auto card = std::make_unique<data_card_card>();
        Columns columns;
        copy.fields(columns);
        columns.write();
        card->fields(columns);
        enemy = {&row, std::move(card)};
    }
    return *enemy.card;
}

const data_item_item& item(int64_t id)
{
    return table<data_item_item>().get(id);
}

const data_pet_pet& pet(int64_t id)
{
    return table<data_pet_pet>().get(id);
}

// Souls and pieces look like what they make, but have a name of their own.
const data_item_item* pieceOf(ITEM_TYPE type, int64_t id)
{
    // Null sends the callers on to the hero's or the pet's own row.
    return type == ITEM_TYPE::canhun || type == ITEM_TYPE::chongwu_suipian ? table<data_item_item>().find(id)
                                                                           : nullptr;
}

}

const data_card_card& getCardData(int64_t id)
{
    using Find = const data_card_card& (*)(int64_t);
    static const std::unordered_map<std::string_view, Find> s_parts{{"card_1", enemyOf<data_card_card_1>},
        {"card_2", enemyOf<data_card_card_2>}, {"card_3", enemyOf<data_card_card_3>},
        {"card_4", enemyOf<data_card_card_4>}, {"card_5", enemyOf<data_card_card_5>},
        {"card_6", enemyOf<data_card_card_6>}};
    const data_card_card& card = table<data_card_card>().get(id);
    // A card whose table is "card_3" is answered from data_card_card_3 under the same id; one that
    // names none of the six is answered as it stands.
    const auto part = s_parts.find(card.table);
    return part == s_parts.end() ? card : part->second(id);
}

IconKind getResType(ITEM_TYPE type)
{
    switch (type) {
    case ITEM_TYPE::canhun:
    case ITEM_TYPE::xiake:
        return HERO;
    case ITEM_TYPE::zhuangbei:
    case ITEM_TYPE::shizhuang:
    case ITEM_TYPE::zhuangbei_suipian:
    case ITEM_TYPE::wuxue:
    case ITEM_TYPE::neigong_suipian:
    case ITEM_TYPE::waigong_suipian:
        // Tells the kind only: names, descriptions and qualities of these are still read from the
        // item table, by the default branches below.
        return EQUIP;
    case ITEM_TYPE::chongwu_suipian:
    case ITEM_TYPE::chongwu:
        return PET;
    default:
        return ITEM;
    }
}

std::string getItemNameByType(ITEM_TYPE type, int64_t id)
{
    if (const data_item_item* piece = pieceOf(type, id))
        return piece->name;
    switch (getResType(type)) {
    case HERO:
        return getCardData(id).name;
    case PET:
        return pet(id).name;
    default:
        return item(id).name;
    }
}

std::string getItemDescribe(ITEM_TYPE type, int64_t id)
{
    if (const data_item_item* piece = pieceOf(type, id))
        return piece->describe;
    switch (getResType(type)) {
    case HERO:
        return getCardData(id).describe;
    case PET:
        return pet(id).describe;
    default:
        return item(id).describe;
    }
}

int getItemStar(ITEM_TYPE type, int64_t id, int cls)
{
    // Pieces aren't looked up as items here, so a soul has the star of its hero.
    const IconKind kind = getResType(type);
    // With stars 3, 4, 5 a cls of 7 is clamped to the last place and gives 5; an empty list gives
    // 0.
    const int star = kind == HERO ? atClass(getCardData(id).star, cls)
        : kind == PET             ? pet(id).star
                                  : item(id).quality;
    // What lies outside the range becomes 1, not the nearest end: 0 gives 1, and so does 6.
    return star < 1 || star > 5 ? 1 : star;
}

}
