// What a window shows holds now: whatever it has asked the server for as it opened, it asks for again when a
// quarter of an hour is over. A Refresher does so (game/Refresher.h); a new window is covered by its sample.
#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "tests/SampleNames.h"
#include "tests/Spoiler.h"

#include <set>

namespace {

// What needs no asking after a while.
const std::set<std::string> s_known{// Comes by itself, whatever is open.
    "broad/list", "broad/marQueeList", "usr/heart", "chat/list", "chat/unread", "friend/updateChatList",
    "cross/checkOpen",
    // Only the player himself changes it.
    "packet/list", "fmt/list", "battle/world", "card/msg", "card/lvUp", "card/clsUp", "quench/view",
    "quench/master", "equip/propState", "pet/clsItemInfo", "channel/main", "road/list", "furnace/flist",
    "actbattle/actDetail", "card/uinfo", "gong/lvUp", "pet/lvUp", "pet/clsUp", "yuan/collect",
    "handbook/getAll", "battle/batBuy",
    // He has looked for it, and wants no other.
    "union/searcheUnion", "snatch/sList",
    // What lies below a popup or another tab asks for it as soon as it can be seen.
    "usr/playerInfo", "union/enterUnion", "shop/stat", "tournament/getInfo", "cross/crossStakeList",
    "actbattle/elite", "detainDart/enterFace", "cross/crossStakeHistory", "swordfight/enterSword",
    "union/enterUnionCopy",
    // What others have done to a cart meanwhile is told when he attacks it.
    "detainDart/dartData",
    // Was done, not asked.
    "gong/propUp", "usr/sleep"};

class Outdated : public StageTest, public testing::WithParamInterface<std::string> {
protected:
    void hear(std::set<std::string>& routes)
    {
        for (const auto& exchange : network.happened())
            routes.insert(exchange.route);
    }
    Spoiler& network = Spoiler::get();
};

TEST_P(Outdated, IsAskedForAgain)
{
    network.happened();
    Sample::all().at(GetParam())(scene());
    pass(5);
    EXPECT_TRUE(comes([this] { return network.quiet(); }, 50ms));
    std::set<std::string> shown, again;
    hear(shown);
    const auto isMissing
        = [&](const std::string& route) { return !s_known.contains(route) && !again.contains(route); };
    int looks = 0;
    comes(
        [&] {
            if (looks++ % 200 == 0)  // Once is enough, unless this machine is so busy that it opens only now.
                Clock::pass(16min);
            hear(again);
            return std::ranges::none_of(shown, isMissing);
        },
        50ms);
    for (const std::string& route : shown)
        EXPECT_FALSE(isMissing(route)) << route;
}

std::vector<std::string> names()
{
    std::vector<std::string> all;
    for (const auto& [name, open] : Sample::all())
        all.push_back(name);
    return all;
}

INSTANTIATE_TEST_SUITE_P(All, Outdated, testing::ValuesIn(names()), testName);

}
