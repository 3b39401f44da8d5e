/*
 * Exchanges a code that a player types for the things behind it. The code is found in the
 * operators' list, then checked against its time, against what this role has used and, if it works
 * only once, against what was used everywhere. Both records are written only after all checks have
 * passed and the bags have room.
 */
#include "engine/Clock.h"
#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Operators.h"
#include "server/game/Things.h"

#include <algorithm>

namespace {

namespace Refused {
enum : int { Unknown = 1301, Malformed = 1305, Used = 1307, OutOfTime = 1308, SameBatch = 1309 };
}

struct UsedCodes {  // Of one role, or of all game servers.
    static constexpr auto part = "giftCodes";
    std::vector<std::string> codes;
    void fields(auto& field) { field("codes", codes); }

    bool has(const std::string& code) const { return std::ranges::find(codes, code) != codes.end(); }
};

GiftCodeTaken take(Role& role, const getCDKeyReward& message)
{
    const std::string code = tidyCode(message.cdkey);
    if (code.empty())
        refuse(Refused::Malformed);
    const auto& codes = Operators::of(role.world).giftCodes;
    // Both sides go through tidyCode, so the operators' spelling needn't be tidy either.
    const auto gift
        = std::ranges::find(codes, code, [](const GiftCode& gift) { return tidyCode(gift.code); });
    if (gift == codes.end())
        refuse(Refused::Unknown);
    const int64_t now = Clock::seconds();
    // The first second counts, the last doesn't: from 100 until 200, a code works at 199 and not
    // at 200. An until of 0 means no end.
    if (now < gift->from || (gift->until > 0 && now >= gift->until))
        refuse(Refused::OutOfTime);

    auto& own = role.get<UsedCodes>();
    // The role's record holds the batch, or the code itself if it has none. So a second code of
    // the same batch is refused, though nobody has used it.
    const std::string& batch = gift->batch.empty() ? code : gift->batch;
    if (own.has(batch))
        refuse(gift->batch.empty() ? Refused::Used : Refused::SameBatch);
    auto& all = role.world.everywhere.get<UsedCodes>();
    if (gift->once && all.has(code))
        refuse(Refused::Used);
    if (auto full = fullBags(role, gift->gifts); !full.empty())
        return {.fullBags = std::move(full)};

    own.codes.push_back(batch);
    if (gift->once)
        all.codes.push_back(code);
    give(role, gift->gifts);
    const MoneyLeft money = moneyLeft(role);
    return {.rewards = gift->gifts, .money = GiftCodeTaken::Money{money.gold, money.silver}};
}

const Handler handler(take);

}
