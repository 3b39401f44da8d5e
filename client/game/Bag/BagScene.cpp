// The bag: things, books and gifts, to be used and sold.
#include "data/data_item_item.h"
#include "game/Bag/Bag.h"
#include "game/Bag/BookRow.h"
#include "game/GameStateManager.h"
#include "game/OwnedScene.h"
#include "game/owned/ItemModel.h"
#include "game/popups/ItemInformation.h"
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "utility/TouchListener.h"

#include "layouts/bag/bag_object_item.h"

namespace {

RewardEntry entryOf(int item)
{
    return {.type = ITEM_TYPE(table<data_item_item>().get(item).type), .id = item};
}

// A row for a stack of things or gifts. It is filled by show(), and its taps read m_item when they
// happen, so a row that is given another stack acts on the new one.
class ItemRow final : public OwnedRow {
public:
    ItemRow(Game& game, std::function<int(ObjectId)> count, std::function<void(int item)> use)
        : m_count(std::move(count))
    {
        m_layout.useBtn.onTap([this, use] { use(m_item); });
        addPressListener(m_layout.icon, [this, &game] { ItemInformation::open(game, entryOf(m_item)); });
    }
    void show(ObjectId id, bool sells) override
    {
        m_item = int(id);
        const auto& item = table<data_item_item>().get(id);
        m_layout.icon.refreshIcon(entryOf(m_item));
        showName(m_layout.nameLabel, entryOf(m_item));
        m_layout.numLabel.setText(std::to_string(m_count(id)));
        m_layout.descLabel.setText(item.describe);
        // A gift can be used without an effect of its own, as useThing leads it elsewhere. While
        // selling, the button is hidden for all.
        const bool useful = item.effecttype || ITEM_TYPE(item.type) == ITEM_TYPE::lipin;
        m_layout.useBtn.setVisible(useful && !sells);
    }

private:
    // Asked at each show, so the number is the model's present one. Things and gifts come from
    // different models, hence a function instead of a fixed model.
    const std::function<int(ObjectId)> m_count;
    int m_item = 0;
    BagBagObjectItemLayout m_layout{*this};
};

// A stack has one price for the whole: 3 keys at 500 make 1500. It is multiplied in 64 bits, so
// that a large stack does not overflow an int. A thing not meant for sale is left without a price,
// which keeps it out of the selling list.
std::vector<OwnedThing> thingsOf(const std::vector<ItemRecord>& stacks)
{
    std::vector<OwnedThing> things;
    for (const ItemRecord& stack : stacks) {
        const auto& item = table<data_item_item>().get(stack.itemId);
        things.push_back({.id = stack.itemId, .sold = sold(stack)});
        if (item.sale)
            things.back().price = int64_t(item.price) * stack.itemCnt;
    }
    return things;
}

// A book is priced singly, by its level and the experience it has gathered, and not by the table's
// price alone. The id is the book's own, while the table is asked by resId.
std::vector<OwnedThing> booksOf(const std::vector<BookRecord>& books)
{
    std::vector<OwnedThing> things;
    for (const BookRecord& book : books) {
        things.push_back({.id = book.id, .sold = sold(book)});
        if (table<data_item_item>().get(book.resId).sale && !book.pos)  // Nobody sells what a hero reads.
            things.back().price = BookRules::salePrice(book.resId, {book.level, book.curExp});
    }
    return things;
}

class BagScene final : public OwnedScene {
public:
    BagScene(Game& game, int tab)
        : OwnedScene(game)
    {
        // The order of these calls makes the tab numbers: 0 things, 1 books, 2 gifts.
        addStacks<ItemModel>("@daoju", BAG_TYPE::daoju, 300018);
        addBooks();
        addStacks<GiftModel>("@Gift", BAG_TYPE::lipin, 300028);
        // The state is told 1 for things and 2 for books, while tabs count from 0.
        open(tab - 1);
    }

private:
    // Makes a tab for a model that counts stacks. The functions keep a reference to the model, so
    // it must outlive the tab; they read it when called and therefore see later changes. In ::sell
    // the colons pick the message, as the bare name means the scene's own method.
    template <class Model> void addStacks(const std::string& name, BAG_TYPE bag, int largest)
    {
        const auto& stacks = addStore<Model>();
        addTab({.name = name,
            .things = [&stacks] { return thingsOf(stacks.all()); },
            .makeRow =
                [this, &stacks] {
                    return std::make_unique<ItemRow>(
                        m_game, [&stacks](ObjectId item) { return stacks.count(item); },
                        [this](int item) { useThing(m_game, item, *this); });
                },
            .bag = OwnedBag{.room = [&stacks] { return stacks.room(); },
                .type = std::to_string(int(bag)),
                .largest = largest},
            .sale = OwnedSale{.title = "@SellThings",
                .noneChosen = "@OneProp",
                .sell = [this](const std::string& ids) { sell(::sell{ids}); },
                .dear = "@SellStacks"}});
    }
    // Books have a row and a selling request of their own, and their bag's type is taken from the
    // default of the message that lists them.
    void addBooks()
    {
        const auto& books = addStore<BookModel>();
        addTab({.name = "@wuxue",
            .things = [&books] { return booksOf(books.all()); },
            .makeRow = [this] { return std::make_unique<BookRow>(m_game); },
            .bag = OwnedBag{.room = [&books] { return books.room(); },
                .type = getKongFuList().t,
                .largest = 300019},
            .sale = OwnedSale{.title = "@SellBooks",
                .noneChosen = "@OneKungfu",
                .sell = [this](const std::string& ids) { sell(skill::sell{ids}); }}});
    }
};

// The three models are fetched anew before the scene is built, since its tabs read them at once.
// If that fails, the player stays where he was. The change is held by reference and must last
// until one of the two functions has run.
const StateScreen bag(GAME_STATE::STATE_BEIBAO, [](StateChange& change) {
    loadAnew<ItemModel, BookModel, GiftModel>(
        change.game, change,
        [&change] { change.show(std::make_unique<BagScene>(change.game, change.message(1))); },
        [&change] { change.stay(); });
});

}
