// What those who hold an office in the guild do besides. Each office has a list of its own.
#include "data/data_ui_ui.h"
#include "engine/Layout.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildScene.h"
#include "utility/Motion.h"
#include "utility/MsgBox.h"

namespace {

struct Look {
    std::string_view layout;
    float height;
};
Look lookFor(GUILD_JOB_TYPE job)
{
    switch (job) {
    case GUILD_JOB_TYPE::leader:
        return {"guild/guild_manager_leader", 494};
    case GUILD_JOB_TYPE::assistant:
        return {"guild/guild_manager_assistant", 392};
    default:
        return {"guild/guild_manager_normal", 290};
    }
}

class GuildManagerLayer final : public ShadeLayer {
public:
    GuildManagerLayer(Game& game, const Look& look)
        : m_game(game)
        , m_frame(addFrame({560, look.height}))
        , m_layout(m_frame, look.layout)
    {
        on("verify_btn", [this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_VERIFY); });
        on("modify_btn", [this] { openText(m_game, Guild::modify::Manifesto); });
        on("autotime_btn", [this] { openStartTimes(m_game); });
        on("demise_btn", [this] { askToGiveWay(m_game); });
        on("tag_close", [] {});
        m_layout.node<Node>("apply_notice").setVisible(m_game.player.m_guildApplyNum > 0);
        popUp(m_frame);
    }

private:
    void on(std::string_view name, std::function<void()> act)
    {
        if (auto* button = m_layout.optional<Button>(name))
            button->onTap([this, act] {
                close();
                act();
            });
    }
    static void askToGiveWay(Game& game)
    {
        constexpr int s_question = 4;
        MsgBox::ask(table<data_ui_ui>()[s_question].content, [&game] { giveWay(game); });
    }
    // The screen below is built anew, whichever it is: what the leader alone may do stands on all of them.
    static void giveWay(Game& game)
    {
        const auto follow = [&game] {
            if (game.get<GuildMgr>().guild().job != GUILD_JOB_TYPE::leader)
                setState(game, game.currentState);
        };
        game.server.send(
            Guild::demise(), *Stage::get().scene(), [follow](const GuildDone&) { follow(); },
            [follow](const Failure& failure) {
                failure.tip();
                follow();  // It was done, and only the answer was lost.
            });
    }

    Game& m_game;
    Node& m_frame;
    Layout m_layout;
};

}

void openManager(Game& game)
{
    openPopup(std::make_unique<GuildManagerLayer>(game, lookFor(game.get<GuildMgr>().guild().job)));
}
