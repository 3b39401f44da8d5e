// The player's people, with something waiting in each list.
#include "engine/Sample.h"
#include "game/Friend/FriendManageBox.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"

namespace {

// Fills a role so that the friends, gifts, requests and black list each have someone in them. The
// numbers are places in what people(role) returns, so it has to hold more than 151 others.
void fill(Role& role)
{
    train(role, 42);
    role.get<Endurance>().add(-20);
    const auto all = people(role);
    const auto other = [&](size_t place) -> Role& { return otherOf(role, all[place].id); };
    for (const size_t place : {8u, 33u, 54u, 60u, 77u, 91u, 120u, 151u})
        accept(role, other(place));
    // These three are among the eight befriended just above.
    for (const size_t place : {33u, 60u, 77u})
        sendGift(other(place), role);
    sayTo(role, other(54), "昨天那把剑，你还留着吗？");
    // None of these three is a friend already, so each stays a request; their texts differ much in
    // length.
    ask(other(15), role, "渡口见过你，交个朋友吧。");
    ask(other(40), role, "上回在雪地里多谢你分我半个热包子，这份人情我一直记着，往后有事只管开口。");
    ask(other(102), role, "请教剑法。");
    role.get<Friends>().black = {other(66).id};
}

const Sample friends("Friends", [](Scene&) {
    Game& game = SampleGame::get(fill);
    SampleGame::stand(game);
    ChangeState(game, GAME_STATE::STATE_FRIENDS);
});

// The lambda given to get writes somebody, and the box reads it afterwards. at(2) needs three
// friends; fill makes eight.
const Sample box("Friends: one of them", [](Scene&) {
    friend_::Entry somebody;
    Game& game = SampleGame::get([&](Role& role) {
        fill(role);
        somebody = friendsOf(role).at(2);
    });
    SampleGame::stand(game);
    openPopup(std::make_unique<FriendManageBox>(game, somebody));
});

}
