// The limited-time exchange: recipes that make one thing of three to five others.
#include "data/Texts.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Hall.h"
#include "game/nbactivity/RecipePreview.h"
#include "game/owned/Dear.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/duihuan_item.h"
#include "layouts/nbhuodong/duihuan_layer.h"
#include "layouts/nbhuodong/duihuan_slot.h"

namespace {

using namespace exchangeSystem;
using common::getLanguageString;

constexpr int s_lastFree = 24;  // Of data_message_message.

// An empty ingredient list counts as enough, since all_of is true for nothing. Having 4 of a
// needed 10 fails the whole recipe, however much there is of the rest.
bool isEnough(const ExchangeRecipe& recipe)
{
    return std::ranges::all_of(
        recipe.exchExp.exchItem, [](const RecipeEntry& thing) { return thing.had >= thing.num; });
}

// One icon with its count, used both for an ingredient and for what the recipe gives. The second
// argument of refresh tells which.
class Slot final : public Node {
public:
    explicit Slot(Game& game)
    {
        // The listener reads m_thing when it is pressed, so a slot that was refreshed since opens
        // the thing it shows now.
        addPressListener(m_layout.icon,
            [this, &game] { ItemInformation::open(game, {.type = m_thing.type, .id = m_thing.id}); });
    }
    void refresh(const RecipeEntry& thing, bool isTaken)
    {
        constexpr int lastMoney = 8;  // More of them would have no room.
        constexpr Color enough{201, 255, 176}, tooFew{255, 150, 130};
        m_thing = thing;
        // An ingredient goes to the icon as a single piece because its amount stands in the labels
        // below; a result keeps its amount on the icon.
        RewardEntry shown{.type = thing.type, .id = thing.id, .num = isTaken ? 1 : thing.num};
        const bool isOrb = thing.type == ITEM_TYPE::zhenqi, isCounted = isTaken && !isOrb;
        // Things of type zhenqi get neither label, so an amount above one is written into the name
        // instead, as in "name×3".
        if (isOrb && thing.num > 1)
            shown.name = shown.shownName() + "×" + std::to_string(thing.num);
        m_layout.icon.refresh(shown);
        // With id 4012, 62 held and 40 needed, the labels read "62" and "/40". With id 1 and 500
        // needed, the first stays empty and the second reads "500" without the slash.
        const bool showsHad = isCounted && thing.id > lastMoney;
        m_layout.had.setText(showsHad ? std::to_string(thing.had) : "");
        m_layout.had.setColor(thing.had >= thing.num ? enough : tooFew);
        m_layout.need.setText(isCounted ? (showsHad ? "/" : "") + std::to_string(thing.num) : "");
    }

private:
    RecipeEntry m_thing;
    NbhuodongDuihuanSlotLayout m_layout{*this};
};

// A row of the list. It is empty until its first refresh, and is built again whenever a recipe
// needs another number of places, because rows can be handed a different recipe.
class RecipeRow final : public Node {
public:
    // Both get the recipe's id, not its row, so the page can look the recipe up in whatever list
    // it has by then.
    struct Calls {
        std::function<void(int id)> refresh, exchange;
    };

    RecipeRow(Game& game, Calls calls)
        : m_game(game)
        , m_calls(std::move(calls))
    {
    }
    void refresh(const ExchangeRecipe& recipe)
    {
        const Formula& formula = recipe.exchExp;
        // A new row has no slots while placesFor gives at least three, so the first refresh surely
        // builds. The uses of m_layout below rely on that.
        if (m_taken.size() != placesFor(formula).size())
            build(recipe);
        m_id = recipe.id;
        m_layout->titleLabel.setText(recipe.tagName);
        m_layout->limitLabel.setText(
            getLanguageString(recipe.exchType == 1 ? "@ExchangnableTodayTime" : "@ExchangnableTime"));
        // exchNum is how many exchanges are left, so the label counts the used ones: 3 in total
        // with 1 left reads "(2/3)".
        m_layout->countLabel.setText("(" + std::to_string(recipe.totalNum - recipe.exchNum) + "/"
            + std::to_string(recipe.totalNum) + ")");

        const bool isLeft = recipe.exchNum > 0, isFree = recipe.refFreeNum > 0;
        m_layout->refreshBtn.setVisible(recipe.isRefresh && !isFree);
        m_layout->refreshBtn.setEnabled(isLeft);
        m_layout->priceNode.setVisible(recipe.isRefresh && !isFree);
        m_layout->priceLabel.setText(std::to_string(recipe.refGold));
        m_layout->freeBtn.setVisible(recipe.isRefresh && isFree);
        m_layout->exchangeBtn.setEnabled(isLeft);

        // Since placesFor keeps to three to five places, the list may be shorter or longer than
        // the slots. The smaller number bounds the loop on both sides.
        for (size_t i = 0; i < std::min(m_taken.size(), formula.exchItem.size()); i++)
            m_taken[i]->refresh(formula.exchItem[i], true);
        if (!formula.exchRst.empty())
            m_given->refresh(formula.exchRst[0], false);
    }

    // Static because the list asks for heights by recipe, without a row at hand. build takes the
    // same size, so row and list agree.
    static Size sizeOf(const ExchangeRecipe& recipe)
    {
        return {640, recipe.exchExp.exchItem.size() > 3 ? 473.f : 343.f};
    }

private:
    // Of three columns with three places each, counted downwards. What is given stands behind them.
    static const std::vector<int>& placesFor(const Formula& formula)
    {
        // The places for three are the middle of each column. Four leave out the centre and use
        // the top and bottom of the middle column; five take the corners and the centre.
        static const std::vector<int> places[]{{1, 4, 7}, {1, 3, 5, 7}, {0, 2, 4, 6, 8}};
        // Sizes outside the range fall to the nearest arrangement: 2 ingredients give index 0, 4
        // give index 1, and 7 give index 2.
        return places[std::clamp<size_t>(formula.exchItem.size(), 3, 5) - 3];
    }
    void build(const ExchangeRecipe& recipe)
    {
        // 10 / 3 is 3 and 10 % 3 is 1, which addSlot turns into the middle of a fourth column.
        constexpr int behind = 10;
        // The old children go first, or the new layout would be put beside them. The pointers in
        // m_taken and m_given belong to those children and are replaced below before anything uses
        // them.
        removeChildren();
        setSize(sizeOf(recipe));
        m_layout.emplace(*this);
        // The handlers read m_id at the tap, so they need not be set again when the row gets
        // another recipe with as many places.
        for (Button* refresh : {&m_layout->refreshBtn, &m_layout->freeBtn})
            refresh->onTap([this] { m_calls.refresh(m_id); });
        m_layout->exchangeBtn.onTap([this] { m_calls.exchange(m_id); });
        m_taken.clear();
        for (const int place : placesFor(recipe.exchExp))
            m_taken.push_back(&addSlot(place));
        m_given = &addSlot(behind);
        m_layout->plus.setVisible(m_taken.size() != 4);
    }
    Slot& addSlot(int place)
    {
        auto& slot = m_layout->things.add<Slot>(m_game);
        const Size room = m_layout->things.size();
        slot.setAnchor(0.5f, 0.5f);
        // Place 5 is column 1, row 2: x is 0.37 of the width, and y lies 75 below the middle row.
        // The division and the remainder must stay whole-numbered.
        slot.setPosition(
            room.width * (0.12f + 0.25f * float(place / 3)), room.height / 2 - 4 + 75 * float(1 - place % 3));
        return slot;
    }

    Game& m_game;
    const Calls m_calls;
    int m_id = 0;
    std::optional<NbhuodongDuihuanItemLayout> m_layout;
    // These point at children of m_layout->things, which owns them; they hold only until the next
    // build.
    std::vector<Slot*> m_taken;
    Slot* m_given = nullptr;
};

class RecipesPage final : public HallPage {
public:
    static auto asks() { return std::tuple(getExchangeList()); }

    explicit RecipesPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addRecipes())
    {
        m_layout.previewBtn.onTap([this] {
            send(giftPreView(), [this](const RecipeGifts& gifts) { openRecipePreview(m_game, gifts); });
        });
    }
    // Replaces the whole list. The recipes are stored before the list is touched, because its
    // callbacks index m_recipes. The time left is the difference of two times from the reply, so
    // the device's clock has no part in it.
    void show(const ExchangeRecipes& reply)
    {
        m_recipes = reply.list;
        m_layout.timeLabel.setText(eventDays(reply.start, reply.end));
        countEvent(m_layout.leftLabel, reply.end - reply.now);
        m_list.resetListByNumChange(int(m_recipes.size()));
        m_list.reloadData();
    }

private:
    // Gives no number of cells; show sets it once there are recipes. The cast in fill holds
    // because createFunc makes nothing but RecipeRow.
    TableViewExt& addRecipes()
    {
        const auto fill
            = [this](Node& row, int i) { static_cast<RecipeRow&>(row).refresh(m_recipes[size_t(i)]); };
        return m_layout.listView.add<TableViewExt>(TableViewExt::Params{.size = m_layout.listView.size(),
            .direction = Scroll::Way::Down,
            .createFunc =
                [this, fill](int i) {
                    auto row = std::make_unique<RecipeRow>(m_game,
                        RecipeRow::Calls{[this](int id) { refresh(id); }, [this](int id) { exchange(id); }});
                    fill(*row, i);
                    return row;
                },
            .refreshFunc = fill,
            .cellSizeFunc = [this](int i) { return RecipeRow::sizeOf(m_recipes[size_t(i)]); }});
    }
    // Null if the recipe is no longer listed. Replies look it up again instead of keeping a
    // pointer, since show may have replaced m_recipes while they were on their way.
    ExchangeRecipe* find(int id)
    {
        const auto recipe = std::ranges::find(m_recipes, id, &ExchangeRecipe::id);
        return recipe == m_recipes.end() ? nullptr : &*recipe;
    }
    void refresh(int id)
    {
        send(exchangeSystem::refresh{id}, [this, id](const RecipeRefreshed& reply) {
            // Stands before the lookup, so the numbers are asked for even if the recipe has gone.
            if (!reply.gold)
                askNumbers();
            ExchangeRecipe* recipe = find(id);
            if (!recipe)
                return;
            // Must compare before refFreeNum is overwritten below. Only the step from 1 to 0 tells
            // the player; a paid refresh goes from 0 to 0 and stays silent.
            if (recipe->refFreeNum == 1 && reply.freeNum == 0)
                ResMgr::showMsg(s_lastFree);
            recipe->exchExp = reply.exchExp;
            recipe->refGold = reply.refGold;
            recipe->refFreeNum = reply.freeNum;
            m_list.reloadData();
        });
    }
    // First half of an exchange: checks the stock held here, then passes on what would be consumed
    // so that the player can be asked. Sending is left to the overload below.
    void exchange(int id)
    {
        const ExchangeRecipe* recipe = find(id);
        if (!recipe || !isEnough(*recipe))
            return show_tip_label("@LackRes");
        std::vector<Taken> things;
        for (const RecipeEntry& thing : recipe->exchExp.exchItem)
            things.push_back({thing.type, thing.consumed});
        // The ids are copied now, so what is sent is what the question was about, even if the
        // recipe changes while it stands open.
        askIfTrained(m_game, *this, "@ExchangeTakes", things,
            [this, id, consumed = recipe->exchExp.consumed()] { exchange(id, consumed); });
    }
    void exchange(int id, const std::vector<ObjectId>& consumed)
    {
        send(exchangeSystem::exchange{id, consumed}, [this, id](const RecipeUsed& reply) {
            // A reply that names bags ends here, before the recipe, the stock or the rewards are
            // touched.
            if (!reply.checkBag.empty())
                return LackBagSpaceLayer::open(m_game, reply.checkBag);
            outdateThings(m_game);
            if (!reply.gold || !reply.silver)
                askNumbers();
            // The recipe may have left the list by now. The reward box below opens all the same,
            // because it draws on the reply.
            if (ExchangeRecipe* recipe = find(id)) {
                recipe->exchExp = reply.exchExp;
                recipe->exchNum = reply.exchNum;
                m_list.reloadData();
            }
            RewardMsgBox::open(m_game,
                {.title = "@RewardList",
                    .cellDatas = rewardEntries(reply.exchExp.exchRst),
                    .confirmFunc = life().bind([this] { askAnew(); })});
        });
    }

    std::vector<ExchangeRecipe> m_recipes;
    NbhuodongDuihuanLayerLayout m_layout{*this};
    // Must stay declared after m_layout: addRecipes puts the list into m_layout.listView while the
    // members are being initialised.
    TableViewExt& m_list;
};

const HallEntry<RecipesPage> entry(nbActivityShowType::xianshiDuiHuan);

}
