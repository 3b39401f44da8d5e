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

// As people copy them: with blanks around, in small letters.
std::string tidy(std::string_view typed)
{
    constexpr std::string_view blanks = " \t\r\n";
    constexpr size_t longest = 40;
    const size_t begin = std::min(typed.find_first_not_of(blanks), typed.size());
    const size_t end = typed.find_last_not_of(blanks) + 1;
    std::string code(typed.substr(begin, end > begin ? end - begin : 0));
    const auto fits = [](char c) {
        return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '-';
    };
    if (code.empty() || code.size() > longest || !std::ranges::all_of(code, fits))
        refuse(Refused::Malformed);
    for (char& c : code)
        c = c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
    return code;
}

GiftCodeTaken take(Role& role, const getCDKeyReward& message)
{
    const std::string code = tidy(message.cdkey);
    const auto& codes = Operators::of(role.world).giftCodes;
    const auto gift = std::ranges::find(codes, code, &GiftCode::code);
    if (gift == codes.end())
        refuse(Refused::Unknown);
    const int64_t now = Clock::seconds();
    if (now < gift->from || (gift->until > 0 && now >= gift->until))
        refuse(Refused::OutOfTime);

    auto& own = role.get<UsedCodes>();
    const std::string& batch = gift->batch.empty() ? gift->code : gift->batch;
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
