// Founds a guild.
#include "data/data_config_union_config_union.h"
#include "engine/Utf8.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildList.h"
#include "game/common.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/guild/guild_create_guild_msgBox.h"

namespace {

// Checks a wished-for guild name and the founder's purse locally before anything is sent. The
// price label and the checks in confirm() read the same row through limits(), so what is shown and
// what is demanded agree.
class GuildCreateMsgBox final : public ShadeLayer {
public:
    explicit GuildCreateMsgBox(Game& game)
        : m_game(game)
    {
        m_layout.cost_lbl.setText(std::to_string(limits().create_guild_need_gold));
        m_layout.confirmBtn.onTap([this] { confirm(); });
        for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
            refuse->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    static const data_config_union_config_union& limits()
    {
        return table<data_config_union_config_union>()[1];
    }
    void confirm()
    {
        // The checks run in this order and the first that fails shows its message and ends the
        // attempt, so a request goes out once the four have passed.
        enum : int { NoName = 2900003, TooLong = 2900039, TooDear = 2900004, BadWords = 2900041 };
        const std::string& name = m_layout.editBox.text();
        if (name.empty())
            return ResMgr::showErr(NoName);
        // The limit is in characters, not bytes: three Chinese characters count as 3 though they
        // take 9 bytes in UTF-8.
        if (int(Utf8::count(name)) > limits().guild_name_max_length)
            return ResMgr::showErr(TooLong);
        if (m_game.player.m_gold < limits().create_guild_need_gold)
            return ResMgr::showErr(TooDear);
        if (ResMgr::checkSensitiveWord(name))
            return ResMgr::showErr(BadWords);
        m_game.server.send(
            Guild::create{common::trim(name)}, *this,
            [this](const OwnGuild&) { ChangeState(m_game, GAME_STATE::STATE_GUILD_MAINSCENE); },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    // Must stay above m_layout: members are initialised in order of declaration, and the layout is
    // built into this frame.
    Node& m_frame{addFrame({520, 330})};
    GuildGuildCreateGuildMsgBoxLayout m_layout{m_frame};
};

}

void openFounding(Game& game)
{
    openPopup(std::make_unique<GuildCreateMsgBox>(game));
}
