// A screen with a list, and how the popups play together: a gift of eleven things, which the full bag has no
// room for at first.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/SampleGame.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "server/game/Bags.h"
#include "server/game/Things.h"
#include "utility/TableViewExt.h"

#include "layouts/samples/gift.h"
#include "layouts/samples/gift_list.h"

namespace {

// The bag is searched for this item id, and the sample gives the same id to the role, so both must
// stay the same.
constexpr int gift = 4407;

class GiftRow final : public Node {
public:
    explicit GiftRow(std::function<void(int gift)> open)
    {
        // The id is read from m_gift at the tap, not when the row is made, so a row that refresh
        // has given another gift opens the one it shows now.
        m_layout.useBtn.onTap([this, open] { open(m_gift.id); });
    }
    void refresh(const RewardEntry& gift)
    {
        m_gift = gift;
        m_layout.icon.refreshIcon(gift);
        showName(m_layout.name, gift);
        m_layout.about.setText(gift.shownDescribe());
    }

private:
    RewardEntry m_gift;
    SamplesGiftLayout m_layout{*this};
};

class GiftScreen final : public BaseScene {
public:
    explicit GiftScreen(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_list(addRows<GiftRow>(
              m_layout.listView, 0, [this](GiftRow& row, int index) { row.refresh(m_gifts[size_t(index)]); },
              [this] { return std::make_unique<GiftRow>([this](int id) { open(id); }); }))
    {
        m_game.server.send(
            getBag(), *this, [this](const getBag::Reply& bag) { show(bag.things); },
            [](const Failure& failure) { failure.tip(); });
    }

private:
    // Takes the whole bag, both at the start and after a gift was used. The rows read m_gifts by
    // index, so it is rebuilt before the list hears of the new number.
    void show(const std::vector<ItemRecord>& bag)
    {
        m_gifts.clear();
        for (const ItemRecord& item : bag)
            if (item.itemId == gift)
                m_gifts.push_back({.id = item.itemId, .num = item.itemCnt});
        m_list.resetListByNumChange(int(m_gifts.size()));
    }

    void open(int id)
    {
        // An answer that names full bags ends here: the list stays as it is and no rewards are
        // shown. Otherwise the list is renewed first, then the rewards open over it.
        m_game.server.send(
            useItem{id}, *this,
            [this](const ItemUsed& used) {
                if (!used.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, used.fullBags);
                show(used.bags.items);
                RewardMsgBox::open(m_game, used.rewards);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    std::vector<RewardEntry> m_gifts;
    SamplesGiftListLayout m_layout{content()};
    // Stands after m_layout because its initializer already needs m_layout.listView; members are
    // made in the order in which they are declared.
    TableViewExt& m_list;
};

// Gives two gifts and fills the bag, then frees one place and takes it up again with another
// thing. So the first try to open a gift meets a full bag.
const Sample screen("Opening a gift", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        give(role, {ITEM_TYPE::daoju, gift, 2});
        fill(role, BAG_TYPE::daoju);
        role.get<Bag>().counts.erase(4007);  // The gift brings one of these, and
        give(role, {ITEM_TYPE::daoju, 4088});  // this takes its place.
    });
    Stage::get().replace(std::make_unique<GiftScreen>(game));
});

}
