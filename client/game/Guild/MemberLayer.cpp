/*
 * Shows a window about one guild member and sends what the viewer decides there to the server. The
 * viewer's office and the member's choose one of four layouts; the buttons are then wired by name,
 * and those a layout lacks are passed over. Appointments are sent from the window, which closes
 * when they succeed. Putting out and leaving close it first and ask for confirmation, so their
 * requests belong to the scene and use nothing of the window.
 */
#include "game/Guild/MemberLayer.h"

#include "data/Texts.h"
#include "data/data_ui_ui.h"
#include "engine/Layout.h"
#include "game/Friend/Friend.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildMgr.h"
#include "network/messages/friend.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

namespace {

using common::getLanguageString;
using enum GUILD_JOB_TYPE;

// The name of a layout and the height of the frame that fits it; the width is the same for all
// four.
struct Look {
    std::string_view layout;
    float height;
};
// The order decides: a leader who looks at himself gets the layout for himself, not the one for
// leaders. An assistant gets his own layout only for ordinary members; before an elder he sees
// what anybody sees.
Look lookFor(Game& game, const GuildMember& member)
{
    const GUILD_JOB_TYPE own = game.get<GuildMgr>().guild().job;
    if (game.player.checkIsSelfByAcc(member.account))
        return {"guild/guild_job_self", 270};
    if (own == leader)
        return {"guild/guild_job_another_leader", 402};
    if (own == assistant && member.job == normal)
        return {"guild/guild_job_another_assistant", 336};
    return {"guild/guild_job_another_normal", 336};
}

class GuildMemberJobLayer final : public ShadeLayer {
public:
    GuildMemberJobLayer(Game& game, const GuildMember& member)
        : m_game(game)
        , m_member(member)
        , m_look(lookFor(game, member))
        , m_frame(addFrame({520, m_look.height}))
        , m_layout(m_frame, m_look.layout)
    {
        showMember();
        on("tag_close", [this] { close(); });
        for (const std::string_view later : {"battle_btn", "chat_btn"})
            on(later, [] { show_tip_label("@OpenSoon"); });
        on("addFriend_btn", [this] { askForFriendship(); });
        // Remembers in the window's own copy that friendship was asked for, so a second tap gets a
        // message and sends no request.
        game.server.onReply<friend_::applyFriend>(
            *this, [this](const auto&, const auto&) { m_member.isFriend = GuildMember::Friend::Asked; });
        on("upVice_btn", [this] { appoint(assistant); });
        // Both ways down end at the ordinary member; an assistant doesn't become an elder first.
        on("downVice_btn", [this] { appoint(normal); });
        on("upElder_btn", [this] { appoint(elder); });
        on("downElder_btn", [this] { appoint(normal); });
        on("kick_btn", [this] { askToPutOut(); });
        on("leave_btn", [this] { askToLeave(); });
        showButtons();
        popUp(m_frame);
    }

private:
    // Does nothing when the layout has no such button. That lets the constructor wire all of them
    // without knowing which layout was chosen.
    void on(std::string_view name, std::function<void()> act)
    {
        if (auto* button = m_layout.optional<Button>(name))
            button->onTap(std::move(act));
    }
    void show(std::string_view name, bool shown)
    {
        if (Node* node = m_layout.find(name))
            node->setVisible(shown);
    }
    void showMember()
    {
        m_layout.node<Icon>("headIcon")
            .refreshIcon({.type = ITEM_TYPE::xiake, .id = m_member.resId, .cls = m_member.cls});
        m_layout.node<Label>("name_lbl").setText(m_member.name);
        m_layout.node<Label>("level_lbl").setText("LV." + std::to_string(m_member.level));
        m_layout.node<Label>("job_lbl").setText(getLanguageString(officeName(m_member.job)));
    }
    // Of each pair one button is shown: for an elder the way down from elder and the way up to
    // assistant.
    void showButtons()
    {
        const bool isFriend = m_member.isFriend == GuildMember::Friend::Yes;
        show("upVice_btn", m_member.job != assistant);
        show("downVice_btn", m_member.job == assistant);
        show("upElder_btn", m_member.job != elder);
        show("downElder_btn", m_member.job == elder);
        show("addFriend_btn", !isFriend);
        show("hasAdd_icon", isFriend);
        show("battle_btn", m_game.player.isAppOpen("b_qiecuo"));
        show("chat_btn", m_game.player.isAppOpen("b_siliao"));
    }

    void askForFriendship()
    {
        constexpr int s_alreadyAsked = 2900018;  // A row of data_error_error.
        if (m_member.isFriend == GuildMember::Friend::Asked)
            return ResMgr::showErr(s_alreadyAsked);
        askFriendship(m_game, m_member.account);
    }
    void appoint(GUILD_JOB_TYPE job)
    {
        m_game.server.send(
            Guild::setPosition{m_member.id, job}, *this,
            [this](const GuildDone& done) {
                // If the server declines or the request fails, the window stays open for another
                // try.
                if (done.success == 0)
                    close();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    // Both close this window first, and what is asked then stands over the list.
    void askToPutOut()
    {
        // Game and id are taken out of the window here, because the callback runs after the window
        // was closed and may not use this.
        Game& game = m_game;
        ask(getLanguageString("@GuildKickout1") + m_member.name + getLanguageString("@GuildKickout2"),
            [&game, id = m_member.id] {
                game.server.send(
                    Guild::kcikRole{id}, *Stage::get().scene(), [](const GuildDone&) {},
                    [](const Failure& failure) { failure.tip(); });
            });
    }
    void askToLeave()
    {
        constexpr int s_question = 7;
        Game& game = m_game;
        // The last member is warned that the guild ends with him; the warning is put before the
        // usual question.
        const bool isLast = game.get<GuildMgr>().guild().members <= 1;
        ask((isLast ? getLanguageString("@GuildEndsWithHim") : "") + table<data_ui_ui>()[s_question].content,
            [&game] {
                game.server.send(
                    Guild::exitUnion{game.get<GuildMgr>().guild().id}, *Stage::get().scene(),
                    [&game](const GuildDone& done) {
                        if (done.success == 0)
                            ChangeState(game, GAME_STATE::STATE_GUILD);
                    },
                    [&game](const Failure& failure) {
                        failure.tip();
                        // A failure doesn't prove that he is still in the guild. If he no longer
                        // is a member, the scene changes just as after a good answer.
                        if (!game.get<GuildMgr>().isMember())  // Only the answer was lost.
                            ChangeState(game, GAME_STATE::STATE_GUILD);
                    });
            });
    }
    void ask(const std::string& question, std::function<void()> confirmed)
    {
        // From here on only the parameters are used, nothing of the closed window.
        close();
        MsgBox::ask(question, std::move(confirmed));
    }

    Game& m_game;
    // A copy, so marking it as asked leaves the caller's member untouched.
    GuildMember m_member;
    // Must stand before m_frame and m_layout: the first takes its height from it, the second its
    // name.
    const Look m_look;
    Node& m_frame;
    Layout m_layout;
};

}

void openMember(Game& game, const GuildMember& member)
{
    openPopup(std::make_unique<GuildMemberJobLayer>(game, member));
}
