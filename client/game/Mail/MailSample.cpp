/*
 * Opens the mailbox by the ordinary change of state, for a sample role who has first been sent
 * reports and notices with different sorts of values.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Mails.h"
#include "server/game/People.h"

namespace {

void writeLetters(Role& role)
{
    // Another person of the role's world sends the reports. The list needs at least 41 people, and
    // the lookup must succeed because its result is dereferenced at once.
    Role& attacker = *role.world.find(people(role)[40].id);
    for (const Letter letter : {Letter::ArenaHeld, Letter::DuelHeld, Letter::CartKept, Letter::ArenaHeld,
             Letter::CartKept, Letter::DuelHeld, Letter::ArenaHeld})
        sendMail(role, letter, {attacker});
    sendMail(role, Letter::CartRobbed, {attacker, 34200});
    sendMail(role, Letter::PageStolen, {attacker, RewardTriple{ITEM_TYPE::waigong_suipian, 50011, 1}});
    sendMail(role, Letter::ArenaLost, {attacker, 1280});
    sendMail(role, Letter::ArenaHeld, {attacker});
    sendMail(role, Letter::Welcome);
    // Mixes plain text, a number and two amounts in one letter.
    sendMail(role, Letter::ArenaReward,
        {"3月2日", 128, RewardTriple{ITEM_TYPE::daoju, 1, 200}, RewardTriple{ITEM_TYPE::daoju, 2, 50000}});
}

const Sample mailbox("Mail", [](Scene&) {
    Game& game = SampleGame::get(writeLetters);
    SampleGame::stand(game);
    ChangeState(game, GAME_STATE::STATE_MAIL);
});

}
