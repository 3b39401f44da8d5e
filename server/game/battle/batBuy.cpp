// Gives a stage the day's tries once more, for a reset token or, without one, for gold.
#include "data/data_battle_battle.h"
#include "network/messages/battle.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"

namespace {

constexpr int s_token = 4029;

struct TryRules {
    static constexpr auto section = "campaign";
    int first = 0, more = 0, most = 0;
    void fields(auto& field)
    {
        field("tries", first);
        field("tries_more", more);
        field("tries_most", most);
    }
};

TryPurchaseResult buy(Role& role, const buyBatTimes& message)
{
    const auto& stage = openStage(role, message.id);
    auto& today = *role.get<Campaign>().today;
    // Asked again for the reply, since a purchase for gold can raise it. With first 10, more 5 and
    // most 20, say, the prices run 10, 15, 20 and stay at 20.
    const auto price = [&today, &stage] {
        const auto& rules = ::rules<TryRules>();
        return std::min(rules.first + rules.more * today.bought[stage.id], rules.most);
    };
    // Any other act buys nothing and just learns the price and what is left.
    if (message.act == buyBatTimes::Buy) {
        if (triesLeft(role, stage) > 0)
            refuse(Campaign::TriesLeft);
        // A token goes before gold and leaves today.bought alone, so it doesn't make the next
        // purchase dearer.
        if (held(role, s_token) > 0) {
            pay(role, {.id = s_token, .num = 1});
        } else {
            pay(role, {.id = Money::gold, .num = price()});
            today.bought[stage.id]++;
        }
        // Dropping the count of wins is what gives the tries back.
        today.won.erase(stage.id);
    }
    return {price(), role.get<Purse>().gold, int(held(role, s_token)), triesLeft(role, stage)};
}

const Handler handler(buy);

}
