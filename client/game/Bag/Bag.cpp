/*
 * Decides what must be known before a thing is used, asks the player for it, and sends the
 * request. useThing turns away what needs a higher level, sends gifts of the lipin bag to another
 * screen, and otherwise asks for a name, a choice or a number. These paths meet in use(), which
 * sends useItem and deals with the reply. The callbacks hold the game and the owner by reference,
 * so both must live as long as a box or a request that uses them.
 */
#include "game/Bag/Bag.h"

#include "data/data_item_item.h"
#include "game/Bag/GiftChoice.h"
#include "game/GameStateManager.h"
#include "game/owned/FormationModel.h"
#include "game/owned/ItemModel.h"
#include "game/popups/ChangeNameBox.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/CountBox.h"
#include "utility/TipLabel.h"

namespace {

// Values of effecttype in the item table that need an answer from the player. Other effects go by
// number.
enum Effect { Rename = 8, Choose = 9, ChooseRare = 10 };
constexpr int s_mostAtOnce = 50;

// Money and strength are told in a line, all else is shown.
void showRewards(Game& game, const std::vector<RewardTriple>& rewards)
{
    std::string line;
    std::vector<RewardTriple> things;
    for (const RewardTriple& reward : rewards)
        if (reward.type == ITEM_TYPE())
            line += " " + std::to_string(reward.num) + " " + table<data_item_item>().get(reward.id).name;
        else
            things.push_back(reward);
    if (!things.empty())
        RewardMsgBox::open(game, things);
    else if (!line.empty())
        show_tip_label(common::getLanguageString("@Get") + line);
}

// The message is copied into the reply's callback, which needs its id and name after this call has
// returned.
void use(Game& game, const Node& owner, const useItem& message)
{
    game.server.send(
        message, owner,
        [&game, &owner, message](const ItemUsed& used) {
            // With a full bag the reply ends here: no new name is taken over, no reward shown and
            // no base data fetched.
            if (!used.fullBags.empty())
                return LackBagSpaceLayer::open(game, used.fullBags);
            if (table<data_item_item>()[message.id].effecttype == Rename) {
                game.player.m_name = *message.name;  // Also when nothing is heard of the question below.
                game.get<FormationModel>().outdate();  // He is called so there, too.
                show_tip_label("@NameSucceed");
            }
            showRewards(game, used.rewards);
            game.updateBaseData(owner, [] {});  // Stamina, experience, the name.
        },
        [](const Failure& failure) { failure.tip(); });
}

// The most is the smallest of what is held, 50, and the number of keys if one is needed. With 80
// buns it is 50; with 3 chests and 2 keys it is 2, and going beyond names the key instead of the
// general limit.
void askHowMany(Game& game, const Node& owner, const data_item_item& item)
{
    const auto& bag = game.get<ItemModel>();
    const int held = bag.count(item.id);
    int most = std::min(held, s_mostAtOnce);
    std::string beyond = "@MaxNumber";
    if (item.expend) {  // Each use takes a key.
        const auto& key = table<data_item_item>()[(*item.expend)[0]];
        const int keys = bag.count(key.id);
        const std::string tooFew = common::getLanguageString("@NumberNotEnough", key.name);
        if (keys == 0)
            return show_tip_label(tooFew);
        if (keys < most)
            beyond = tooFew;
        most = std::min(most, keys);
    }
    // Comes after the keys, so that a single chest without a key is still turned away here and not
    // by the server.
    if (held == 1)
        return use(game, owner, {item.id});
    CountBox::open({.name = common::getLanguageString("@SelectNumber", item.name),
                       .have = common::getLanguageString("@HaveTxt", held),
                       .most = most,
                       .beyond = beyond},
        owner, [&game, &owner, id = item.id](int count) {
            use(game, owner, {id, count});
        });
}

}

void useThing(Game& game, int id, const Node& owner)
{
    const auto& item = table<data_item_item>().get(id);
    if (item.level > game.player.m_level)
        return show_tip_label("@LevelNotEnough");
    if (BAG_TYPE(item.bag) == BAG_TYPE::lipin)  // Somebody is waiting for it.
        return ChangeState(game, GAME_STATE::STATE_JIANGHULU);
    switch (item.effecttype) {
    case Rename:
        return ChangeNameBox::open(game, owner, [&game, &owner, id](const std::string& name) {
            use(game, owner, {id, 1, name});
        });
    case Choose:
    case ChooseRare:
        return GiftChoice::open(game, id, owner, [&game, &owner, id](int thing) {
            // The chosen thing travels as text in the field that otherwise carries a new name.
            use(game, owner, {id, 1, std::to_string(thing)});
        });
    default:
        askHowMany(game, owner, item);
    }
}

void openGiftChoice(Game& game, int gift, std::function<void()> closed)
{
    openPopup(std::make_unique<GiftChoice>(game, gift), std::move(closed));
}
