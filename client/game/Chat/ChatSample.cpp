// Talk, as it goes on when somebody opens it.
#include "engine/Sample.h"
#include "game/Chat/Chat.h"
#include "game/Chat/ChatManageBox.h"
#include "game/SampleGame.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/scenes/HomeSample.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"
#include "server/game/friend/Strangers.h"

namespace {

// The place is an index into the list of people, so different places give different speakers.
Role& somebody(Role& role, size_t place)
{
    return otherOf(role, people(role)[place].id);
}

// Prepares a role of level 42 in guild 1 with some talk in both channels. The change runs last, so
// it finds all this in place and can add to it.
Game& enter(const std::function<void(Role&)>& change = {})
{
    Game& game = SampleGame::get([&](Role& role) {
        role.get<Profile>().level = 42;
        role.get<Profile>().guild = 1;
        sayToAll(somebody(role, 12), "渡口的灯又亮了，今晚有人同去烛龙殿吗？");
        sayToAll(somebody(role, 30), "我去。");
        sayToAll(
            somebody(role, 61), "带上热包子，上回在雪里蹲了半夜，龙没见着，倒是冻得连剑都拔不出来，笑话。");
        sayToAll(role, "算我一个，亥时见。");
        sayToGuild(role, "后院的锅我刷了。");
        if (change)
            change(role);
    });
    return game;
}

// Takes the scene from the stage after stand, not the one handed to the sample.
const Sample world("Chat", [](Scene&) {
    Game& game = enter();
    SampleGame::stand(game);
    RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::chat, *Stage::get().scene());
});

// The entry is filled inside the callback and used after enter has returned, so it relies on the
// callback having run by then.
const Sample withFriend("Chat with a friend", [](Scene&) {
    friend_::Entry entry;
    Game& game = enter([&](Role& role) {
        Role& other = somebody(role, 20);
        // Friendship comes first: the entry read below is the first in the list of friends.
        accept(role, other);
        sayTo(role, other, "昨天那把剑，你还留着吗？");
        sayTo(other, role, "留着。刃上有个豁口，磨了一夜也没磨平。");
        sayTo(role, other, "豁口别磨了，留着认得出来是谁的剑。明天切磋，输的人请客，热包子管够，不许赖账。");
        entry = friendsOf(role).at(0);
    });
    SampleGame::stand(game);
    openChat(game, entry);
});

// Needs at least one stranger in the list, and takes the account and the name for the box from the
// first.
const Sample speaker("Chat, somebody who spoke", [](Scene&) {
    friend_::Entry entry;
    Game& game = enter([&](Role& role) { entry = strangers(role).at(0); });
    SampleGame::stand(game);
    openPopup(std::make_unique<ChatManageBox>(game, entry.account, entry.name));
});

}
