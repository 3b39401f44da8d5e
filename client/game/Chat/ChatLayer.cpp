// What everybody and the guild talk about, over home or the guild's screens.
#include "game/Chat/Conversation.h"
#include "game/popups/RewardLayerMgr.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/chat/chat_bg.h"

namespace {

constexpr int s_noGuild = 1700002;  // A row of data_error_error.

class ChatLayer final : public ShadeLayer {
public:
    // The lines in told are already fetched. The world's are shown at once, while the guild's wait
    // until its number has come.
    ChatLayer(Game& game, CHAT_TYPE channel, const chat::Lines& told)
        : m_game(game)
    {
        m_layout.tag_close.onTap([this] { close(); });
        if (channel == CHAT_TYPE::guild)
            openGuild(&told);
        else
            open({channel}, told);
        popUp(m_layout.window);
    }

private:
    void choose(CHAT_TYPE channel)
    {
        // The guild is entry 1 in this list, and every other entry asks for the world's talk.
        CtrlBtnGroupAsMenu(
            {&m_layout.tab1, &m_layout.tab3},
            [this](int tab) {
                if (tab == 1)
                    openGuild();
                else
                    ask({CHAT_TYPE::world});
            },
            channel == CHAT_TYPE::guild);
    }

    // Each guild has a talk of its own, so its number is asked for first.
    void openGuild(const chat::Lines* told = nullptr)
    {
        // The pointer is good only during this call, and the reply comes later, so the lines are
        // copied into the callback. Without lines the callback asks for them itself.
        m_game.server.send(
            chat::getGuildId(), *this,
            [this, lines = told ? std::optional(*told) : std::nullopt](const auto& reply) {
                const Channel channel{CHAT_TYPE::guild, std::to_string(reply.guild)};
                // A guild number of 0 means that the player has none. The tab goes back before the
                // error is shown.
                if (reply.guild == 0)
                    stay(), ResMgr::showErr(s_noGuild);
                else if (lines)
                    open(channel, *lines);
                else
                    ask(channel);
            },
            [this](const Failure& failure) { stay(), failure.tip(); });
    }

    void ask(const Channel& channel)
    {
        // Only the time of the last line known for this type goes along. The channel is copied
        // into the callback, because the caller's object may be gone when the reply comes.
        m_game.server.send(
            chat::getList{.type = std::to_string(int(channel.type)),
                .name = m_game.player.m_name,
                .lasttime = m_game.player.getChatLastTime(channel.type)},
            *this, [this, channel](const chat::Lines& told) { open(channel, told); },
            [this](const Failure& failure) { stay(), failure.tip(); });
    }
    void stay()
    {
        // After a failed switch the tabs must point again at the talk still on the screen. If
        // nothing was opened yet, there is nothing to go back to, and the layer closes.
        if (m_shown)
            choose(*m_shown);
        else
            close();
    }

    // Both channels end here once their lines are there, so m_shown changes only after a switch
    // has succeeded. Opening either one also clears the count of unread lines.
    void open(const Channel& channel, const chat::Lines& told)
    {
        m_shown = channel.type;
        choose(channel.type);
        m_game.player.m_chatNewNum = 0;
        m_talk.open(channel, told.lines);
    }

    Game& m_game;
    std::optional<CHAT_TYPE> m_shown;
    // Must stay above m_talk, whose initializer already uses the window, the view, the box and the
    // button of this layout.
    ChatChatBgLayout m_layout{*this};
    Conversation& m_talk{
        m_layout.window.add<Conversation>(m_game, m_layout.chatView, m_layout.chatBox, m_layout.sendBtn)};
};

const RewardLayer<RewardLayerMgrType::chat> world([](Game& game, const chat::Lines& told) {
    return std::make_unique<ChatLayer>(game, CHAT_TYPE::world, told);
});
const RewardLayer<RewardLayerMgrType::chatGuild> guild([](Game& game, const chat::Lines& told) {
    return std::make_unique<ChatLayer>(game, CHAT_TYPE::guild, told);
});

}
