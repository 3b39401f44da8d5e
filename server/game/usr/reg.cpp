/*
 * Makes the role of an account and gives it what a beginner has. The same request may come again:
 * then the role that is there is used, and nothing is given twice. The name is checked before the
 * account is looked up, so a faulty one is refused even for a role that exists.
 */
#include "network/messages/usr.h"

#include "data/data_item_item.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Mails.h"
#include "server/game/Names.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/help/Guide.h"
#include "server/game/owned/Team.h"
#include "server/login/Accounts.h"

namespace {

struct Start {  // What a beginner has.
    static constexpr auto section = "start";
    int silver = 0, gold = 0;
    std::vector<int> heroes;
    std::map<int, int> things;
    void fields(auto& field)
    {
        field("silver", silver);
        field("gold", gold);
        field("heroes", heroes);
        field("things", things);
    }
};

void equip(Role& role)
{
    const Start& start = rules<Start>();
    give(role, {{.id = Money::silver, .num = start.silver}, {.id = Money::gold, .num = start.gold}});
    for (const int hero : start.heroes)
        give(role, {ITEM_TYPE::xiake, hero});
    // The item table knows the type of each thing, so the rules list only ids and numbers.
    for (const auto& [id, number] : start.things)
        give(role, {ITEM_TYPE(table<data_item_item>()[id].type), id, number});
}

RegisterReply make(Visit& visit, const game::register_& message)
{
    login::check(visit, visit.account, message.SessionId);
    visit.world.checkOpen();
    if (const int fault = Names::faultOfPlayers(message.name))
        refuse(fault);

    Role* role = visit.world.findAccount(visit.account);
    const bool isNew = !role;
    if (!role)
        role = visit.world.make(visit.account, message.name);
    else if (!role->hasEntered() && !role->rename(message.name))
        role = nullptr;  // The answer to a first try was lost, and now the player asks for another name.
    // No role by now means that the name was refused, either to a new role or to the renaming of
    // one that never entered.
    if (!role)
        refuse(Names::Taken);
    // Whatever isn't 2 becomes 1. After the first entry the choice stays as it is.
    if (!role->hasEntered())
        role->get<Profile>().resId = message.rid == 2 ? 2 : 1;
    if (isNew) {
        assemble(*role);
        equip(*role);
        sendMail(*role, Letter::Welcome);
        role->get<Guide>().plot = 0;
    }
    return {{visit.account}};
}

const Handler handler(make);

}
