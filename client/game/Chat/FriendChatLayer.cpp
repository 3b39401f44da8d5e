/*
 * Shows the talk with one friend in a popup, by giving a Conversation the popup's own nodes and
 * opening the friend's channel in it.
 */
#include "game/Chat/Chat.h"
#include "game/Chat/Conversation.h"
#include "game/Friend/Friend.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/friend/friend_chat_bg.h"

namespace {

class FriendChatLayer final : public ShadeLayer {
public:
    FriendChatLayer(Game& game, const friend_::Entry& with)
        : m_talk(
            m_layout.window.add<Conversation>(game, m_layout.chatView, m_layout.chatBox, m_layout.sendBtn))
    {
        m_layout.tag_close.onTap([this] { close(); });
        showPerson(m_layout, with);
        m_talk.open({CHAT_TYPE::friend_, with.account});
        popUp(m_layout.window);
    }

private:
    // Declared before m_talk, whose initializer already adds the Conversation to this layout's
    // window.
    FriendFriendChatBgLayout m_layout{*this};
    Conversation& m_talk;
};

}

void openChat(Game& game, const friend_::Entry& with)
{
    openPopup(std::make_unique<FriendChatLayer>(game, with));
}
