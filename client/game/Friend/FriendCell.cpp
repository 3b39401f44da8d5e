#include "game/Friend/FriendCell.h"

#include "data/Texts.h"
#include "game/Chat/Chat.h"
#include "game/Friend/Friend.h"
#include "game/Friend/FriendManageBox.h"
#include "game/Game.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/Words.h"

using common::getLanguageString;

namespace {

void say(Label& label, const std::string& text, std::string_view look)
{
    label.setText(text);
    label.setColor(textStyle(look).color);
}

void showPresence(Label& label, const friend_::Entry& entry)
{
    if (entry.isOnline)
        return say(label, getLanguageString("@OnTime"), "good");
    const std::string days = entry.offlineDays
        ? std::to_string(entry.offlineDays) + getLanguageString("@OfflineForDays")
        : std::string();
    say(label, getLanguageString("@OffTime") + days, "quiet");
}

}

FriendCell::FriendCell(Game& game, FriendModel::List list, const Node& place)
    : m_game(game)
    , m_friends(game.get<FriendModel>())
    , m_list(list)
{
    for (size_t i = 0; i < m_layout.node_group.size(); i++)
        m_layout.node_group[i]->setVisible(int(i) + 1 == list);
    m_layout.send_naili.onTap([this] { m_friends.sendGift(m_entry.account); });
    m_layout.apply_btn.onTap([this] { askFriendship(m_game, m_entry.account); });
    m_layout.get_naili.onTap([this] { m_friends.takeGift(m_entry.account); });
    m_layout.cancelPullBack_btn.onTap([this] { unblock(); });
    if (list == FriendModel::Friends)
        ResMgr::setNodeEvent({.node = m_layout.headIcon,
            .tableViewRect = place.screenBounds(),
            .touchFunc = [this] { open(); }});
    m_layout.bubble_node.run(fadeTo(0, 1250ms).then(fadeTo(1, 1250ms)).forever());
}

void FriendCell::refresh(const friend_::Entry& entry)
{
    m_entry = entry;
    showPerson(m_layout, entry);
    if (m_list == FriendModel::Gifts)
        say(m_layout.name_status,
            entry.time > 0 ? getLanguageString("@XDay", entry.time) : getLanguageString("@JinDay"), "good");
    else
        showPresence(m_layout.name_status, entry);
    m_layout.bubble_node.setVisible(entry.isChat);
    m_layout.send_naili.setVisible(!entry.isSendNaili);
    m_layout.send_ttf.setVisible(entry.isSendNaili);
    m_layout.apply_ttf.setVisible(entry.isApply);
    m_layout.add_ttf.setVisible(!entry.isApply && entry.isAdd);
    m_layout.apply_btn.setVisible(!entry.isApply && !entry.isAdd);
}

// Who has something to say is heard first.
void FriendCell::open()
{
    if (!m_entry.isChat)
        return openPopup(std::make_unique<FriendManageBox>(m_game, m_entry));
    openChat(m_game, m_entry);
    m_friends.read(m_entry.account);
}

void FriendCell::unblock()
{
    auto rows = rowOf(rowOf(words("@NotBlacklist")),
        rowOf(words("@OKBlacklist"), words(m_entry.name, "accent"), words("@Ma")));
    rows.push_back(rowOf(words("@NotBlacklist_1")));
    openPopup(std::make_unique<MsgBoxEx>(MsgBoxEx::Params{.resTable = std::move(rows),
        .confirmFunc = [&friends = m_friends, account = m_entry.account](MsgBoxEx& box) {
            box.close();
            friends.unblock(account);
        }}));
}

FriendRequestCell::FriendRequestCell(FriendModel& friends)
{
    m_layout.agree_btn.onTap([this, &friends] { friends.accept(m_account); });
    m_layout.reject_btn.onTap([this, &friends] { friends.reject(m_account); });
}

void FriendRequestCell::refresh(const friend_::Entry& entry)
{
    m_account = entry.account;
    showPerson(m_layout, entry);
    showPresence(m_layout.name_status, entry);
    m_layout.desc_ttf.setText(entry.content);
}
