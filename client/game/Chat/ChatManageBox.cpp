/*
 * Offers what can be done with one player: look at his line-up, ask for his friendship or block
 * him. The last two first ask the server how the players stand to each other, and then either show
 * why it can't be done or go ahead. The decision so rests on the relation at the time of the
 * touch, not on what held when the box opened.
 */
#include "game/Chat/ChatManageBox.h"

#include "data/Texts.h"
#include "game/Friend/Friend.h"
#include "game/form/form.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"

namespace {

using Relation = friend_::getRelation::Reply;

namespace Told {  // Rows of data_error_error.
enum : int {
    AskedAlready = 2900018,
    UnblockFirst = 3200014,
    BlockedAlready = 3200015,
    FriendAlready = 3200016,
    BlockedFriend = 3200017,
    BlockedByHim = 3200018,
    AskedAndBlocked = 3200019,
};
}

// Why he can't be asked for his friendship; 0: he can.
int obstacle(const Relation& relation)
{
    const bool isBlocked = relation.black == 1;
    switch (relation.status) {
    case Relation::Status::Asked:
        return isBlocked ? Told::AskedAndBlocked : Told::AskedAlready;
    case Relation::Status::Friend:
        return isBlocked ? Told::BlockedFriend : Told::FriendAlready;
    default:
        // Black is the player's own block and blacked the other's. If both are 1, the own one is
        // named, as that is the one the player can lift.
        return isBlocked ? Told::UnblockFirst : relation.blacked == 1 ? Told::BlockedByHim : 0;
    }
}

}

ChatManageBox::ChatManageBox(Game& game, std::string account, const std::string& name)
    : m_game(game)
    , m_account(std::move(account))
{
    m_layout.nameLabel.setText(name);
    m_layout.close_btn.onTap([this] { close(); });
    m_layout.info_btn.onTap([this] {
        // Uses the members before close, after which the box may be gone.
        openLineUp(m_game, m_account);
        close();
    });
    m_layout.apply_btn.onTap([this] { applyFriend(); });
    m_layout.pullBack_btn.onTap([this] { pullBack(); });
    popUp(m_frame);
}

// If the request fails, only its tip is shown and known isn't called. The body can stand in this
// file because both callers do.
template <class Known> void ChatManageBox::askRelation(Known known)
{
    m_game.server.send(
        friend_::getRelation{m_account}, *this, known, [](const Failure& failure) { failure.tip(); });
}

void ChatManageBox::applyFriend()
{
    askRelation([this](const Relation& relation) {
        // 0 stands for no obstacle and falls through to the request.
        if (const int why = obstacle(relation))
            return ResMgr::showErr(why);
        askFriendship(m_game, m_account, common::getLanguageString("@ContentTxt"));
    });
}

void ChatManageBox::pullBack()
{
    askRelation([this](const Relation& relation) {
        if (relation.black != 0)
            return ResMgr::showErr(Told::BlockedAlready);
        blockPlayer(m_game, m_account);
    });
}
