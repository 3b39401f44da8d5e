#include "game/Friend/FriendManageBox.h"

#include "data/Texts.h"
#include "game/Battle/Battle.h"
#include "game/Chat/Chat.h"
#include "game/Friend/Friend.h"
#include "game/Game.h"
#include "game/form/form.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

FriendManageBox::FriendManageBox(Game& game, friend_::Entry whom)
    : m_game(game)
    , m_friend(std::move(whom))
{
    showPerson(m_layout, m_friend);
    showDuels(m_friend.surplusCnt);
    game.get<FriendModel>().changed.connect(*this, [this](FriendModel::List) {
        if (const auto* now = m_game.get<FriendModel>().find(FriendModel::Friends, m_friend.account))
            showDuels(now->surplusCnt);
    });
    m_layout.pk_btn.setVisible(game.player.isAppOpen("hy_qiecuo"));

    m_layout.close_btn.onTap([this] { close(); });
    m_layout.info_btn.onTap([this] {
        openLineUp(m_game, m_friend.account);
        close();
    });
    m_layout.chat_btn.onTap([this] { talk(); });
    m_layout.pk_btn.onTap([this] { fight(); });
    m_layout.break_btn.onTap([this] { confirm({"@DeleteFriends"}, &FriendModel::part); });
    m_layout.pullBack_btn.onTap([this] { confirm({"@TheHitList", "@QDBlacklist"}, &FriendModel::block); });
    popUp(m_frame);
}

void FriendManageBox::showDuels(int left)
{
    m_layout.pk_btn.setTitle(common::getLanguageString("@Qiecuo") + "(" + std::to_string(left) + ")");
}

void FriendManageBox::talk()
{
    m_game.server.send(
        friend_::getRelation{m_friend.account}, *this,
        [this](const friend_::getRelation::Reply& relation) {
            constexpr int s_isNotHeard = 3200013;  // A row of data_error_error.
            if (relation.blacked != 0)
                return ResMgr::showErr(s_isNotHeard);
            openChat(m_game, m_friend);
            m_game.get<FriendModel>().read(m_friend.account);
            close();
        },
        [](const Failure& failure) { failure.tip(); });
}

void FriendManageBox::fight()
{
    m_game.server.send(
        friend_::pkWithFriend{m_friend.account}, *this,
        [this](const friend_::pkWithFriend::Reply& reply) {
            const auto showLineUp
                = [&game = m_game, account = m_friend.account] { openLineUp(game, account); };
            VersusResult result{.fought = reply.battle, .foe = {m_friend.name, m_friend.battlepoint}};
            if (reply.battle.isWon())
                result.ways = {{"@SeeLineUp", showLineUp}, {"@Reports", [] { show_tip_label("@OpenSoon"); }}};
            close();
            openVersus(m_game, std::move(result), FRIEND_PK);
        },
        [](const Failure& failure) { failure.tip(); });
}

// The last question names him.
void FriendManageBox::confirm(std::vector<std::string> questions, Do act)
{
    std::vector<MsgBoxEx::Row> rows;
    for (const std::string& question : questions)
        rows.push_back(rowOf(words(question)));
    rows.back().push_back(words(m_friend.name, "accent"));
    rows.back().push_back(words("@Ma"));
    auto& friends = m_game.get<FriendModel>();
    openPopup(std::make_unique<MsgBoxEx>(MsgBoxEx::Params{.resTable = std::move(rows),
        .confirmFunc = [&friends, act, account = m_friend.account](MsgBoxEx& box) {
            box.close();
            (friends.*act)(account);
        }}));
    close();
}
