#include "game/challenge/Tries.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_message_message.h"
#include "game/Game.h"
#include "game/challenge/DungeonModel.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

namespace {

enum Told { BoughtAll = 5, TriesLeft = 6, TooLittleGold = 7 };  // Rows of data_message_message.

void tell(Told what)
{
    show_tip_label(table<data_message_message>()[what].text);
}

struct Offer {
    std::string dungeon;
    int price = 0, bought = 0;
    std::optional<int> limit = {};  // Of purchases a day.

    std::vector<MsgBoxEx::Row> rows(int vip) const
    {
        auto rows = rowOf(rowOf(words("@IsCost"), words(common::getLanguageString("@Money", price), "accent"),
                              words("@BuyOne")),
            rowOf(words(dungeon, "accent"), words("@AttackNumber")),
            rowOf(words("@AlreadyBuy"), words(std::to_string(bought), "good"), words("@Next")));
        if (limit)
            rows.push_back(rowOf(words("@YouAre"), vipBadge(vip), words("@UserBuy"),
                words(std::to_string(std::max(0, *limit - bought)), "good"), words("@Next")));
        return rows;
    }
};

template <class M> void open(Game& game, const Offer& offer, M purchase, const Node& owner)
{
    const auto buy = owner.life().bind([&game, &owner, purchase] {
        game.server.send(
            purchase, owner, [](const DungeonTryBought&) {}, [](const Failure& failure) { failure.tip(); });
    });
    openPopup(std::make_unique<MsgBoxEx>(MsgBoxEx::Params{
        .resTable = offer.rows(game.player.m_vip), .confirmFunc = [&game, buy, offer](MsgBoxEx& box) {
            if (offer.limit && offer.bought >= *offer.limit)
                return tell(BoughtAll);
            if (game.player.m_gold < offer.price)
                return tell(TooLittleGold);
            box.close();
            buy();
        }}));
}

}

void buyEliteTry(Game& game, const Node& owner)
{
    const DungeonTries& tries = game.get<DungeonModel>().elites.tries;
    if (tries.left > 0)
        return tell(TriesLeft);
    open(game, {"@Elite", tries.price, tries.bought, tries.limit}, buyEliteTimes(), owner);
}

void buyActivityTry(Game& game, int activity, const Node& owner)
{
    const DungeonTries& tries = game.get<DungeonModel>().activity(activity).tries;
    if (tries.left > 0)
        return tell(TriesLeft);
    const auto& row = table<data_huodongfuben_huodongfuben>()[activity];
    open(game, {row.name, tries.price, tries.bought, tries.limit}, buyActTimes{.aid = activity}, owner);
}

void buyTrueBodyTry(Game& game, const Node& owner)
{
    const TrueBodies& now = game.get<DungeonModel>().trueBodies;
    open(game, {"@zhenshenfuben", now.price, now.bought}, buyZhenShenTimes(), owner);
}
