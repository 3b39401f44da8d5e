// A screen of what the player owns (heroes, equipment, pets, the bag) derives from this and names its tabs:
//
//     PetScene::PetScene(Game& game, int tab)
//         : OwnedScene(game)
//     {
//         const auto& pets = addStore<PetModel>();
//         addTab({.name = "@pet",
//             .things = [&pets] { return thingsOf(pets.all()); },
//             .makeRow = [this] { return std::make_unique<PetRow>(m_game); },
//             .bag = OwnedBag{.room = [&pets] { return BagRoom(pets.room()); }, ...},
//             .sale = OwnedSale{.sell = [this](const std::string& ids) { sell(pet::sell{ids}); }, ...}});
//         addPieces<getPetDebrisList>({.name = "@PetPieces", .type = ITEM_TYPE::chongwu_suipian, ...});
//         open(tab);
//     }
//
// The rows, how full the bag is, more room for gold, and choosing what to sell are done here.
#pragma once

#include "game/BaseScene.h"
#include "game/owned/Dear.h"
#include "game/owned/Stacks.h"

#include "layouts/public/owned_list.h"
#include "layouts/public/owned_tabs.h"

#include <map>
#include <set>

class SellFrame;
class TableViewExt;

struct OwnedThing {
    ObjectId id = 0;
    std::optional<int64_t> price = {};  // In silver. Without one it can't be sold.
    Going sold = {};  // What a sale takes.
};

// A row with a layout of its own, as high as that. It looks up its thing in the store.
class OwnedRow : public Node {
public:
    virtual void show(ObjectId, bool sells) = 0;  // While it sells, its buttons make way for the price.
};

struct OwnedBag {
    std::function<BagRoom()> room;
    Json type;  // As packet/extend wants it.
    int largest = 0;  // The row of the error table for a bag that can't grow,
    int grown = 0;  // and for one that has; 0: nothing is said.
};

struct OwnedSale {
    std::string title;  // Stands in the place of the tabs.
    std::string noneChosen;
    std::function<void(const std::string& ids)> sell;  // Joined ids. Ends in OwnedScene::sell().
    bool byStars = false;  // All of some stars can be chosen at once.
    std::string dear = "@SellDear";  // What is asked before anything dear is sold.
    std::function<bool()> isAdvised = {};  // Without room he can't go on: he is led through the sale.
};

struct OwnedTab {
    std::string name;
    std::function<std::vector<OwnedThing>()> things;  // In the order in which they are shown.
    std::function<std::unique_ptr<OwnedRow>()> makeRow;
    std::optional<OwnedBag> bag = {};
    std::optional<OwnedSale> sale = {};
    std::function<bool()> dot = {};  // Whether the tab has a red dot.
    std::function<void()> opened = {};
    BaseStore* store = nullptr;  // Until it has been told what there is, the list isn't called empty.
    std::function<void(ObjectId)> tapped = {};  // While it sells, a tap chooses.
    // Who is meant, if anybody: the list is scrolled to him, and to the next when he has been seen to. Once
    // the player has moved it, or turned to another, it stays.
    std::function<ObjectId()> meant = {};
};

struct OwnedPieces {
    std::string name;
    ITEM_TYPE type = {};
    int bagIsFull = 0;  // The row of data_message_message for a bag that has no room for the whole.
    std::function<bool()> dot = {};  // Until they have been asked for.
    std::function<void(int piece)> find = {};  // Shows where to get more.
    std::string made = "@SynthSuccess";
};

class OwnedScene : public BaseScene {
public:
    explicit OwnedScene(Game&);

protected:
    void addTab(OwnedTab);
    void addWay(
        std::string_view name, std::function<void()> go);  // To where more can be done, beside the tabs.
    void open(int tab);  // Counted from 0.
    void refresh();

    // Pieces are asked for whenever their tab is opened, and made whole there.
    template <class List> void addPieces(const OwnedPieces& pieces)
    {
        auto& stacks = hear<Stacks<List>>();
        stacks.outdate();  // Home knows better than a list of some time ago.
        addPieces(pieces, stacks.all(), stacks);
    }

    // The store of a tab: the scene draws anew when it has changed, and asks again for one that has grown old
    // when a tab is opened.
    template <class Model> Model& addStore()
    {
        Model& store = hear<Model>();
        m_stores.push_back(&store);
        return store;
    }

    // What was sold leaves the store with the reply; when it is refused, nothing changes.
    template <class M> void sell(M message)
    {
        m_game.server.send(
            std::move(message), *this, [this](const typename M::Reply& sold) { tellSold(sold.earned); },
            [](const Failure& failure) { failure.tip(); });
    }

private:
    class Cell;
    template <class Model> Model& hear()
    {
        Model& store = m_game.get<Model>();
        store.changed.connect(*this, [this] { refresh(); });
        return store;
    }
    void addPieces(const OwnedPieces&, const std::vector<ItemRecord>& owned, BaseStore&);
    void combinePieces(const OwnedPieces&, int piece, int needed);

    void loadLater();
    void show(int tab, bool sells);
    void follow();
    void showNumbers();
    void pointToSale();
    std::set<int> starsToSell() const;
    void toggle(ObjectId);
    void chooseStars();
    void sellChosen();
    void tellSold(int64_t silver);
    void offerRoom();

    std::vector<BaseStore*> m_stores;
    std::vector<OwnedTab> m_kinds;
    int m_tab = 0;
    bool m_sells = false, m_makesRoom = false;
    int m_later = 0;
    std::vector<OwnedThing> m_things;  // Those that the list shows.
    std::set<ObjectId> m_chosen;
    bool m_follows = true;  // Who is meant.

    PublicOwnedTabsLayout m_tabs{subTop()};
    PublicOwnedListLayout m_layout{content()};
    SellFrame& m_bar;
    TableViewExt* m_list = nullptr;
    std::map<std::pair<int, bool>, Vec2> m_scrolled;  // Where each list was left, by tab and sale.
};
