// What the guild tells its members, and what it tells everybody else.
#include "data/BannedWords.h"
#include "data/data_config_union_config_union.h"
#include "engine/Utf8.h"
#include "game/Guild/GuildScene.h"
#include "game/common.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/guild/guild_modify_msgBox.h"

namespace {

// Edits one of two texts, the notice or the manifesto. m_text decides the title, the text it
// starts with and the limit, and goes along with the request, so one box serves both.
class GuildTextBox final : public ShadeLayer {
public:
    GuildTextBox(Game& game, Guild::modify::Text text)
        : m_game(game)
        , m_text(text)
    {
        const bool isNotice = text == Guild::modify::Notice;
        const OwnGuild& guild = game.get<GuildMgr>().guild();
        m_layout.titleLabel.setText(
            common::getLanguageString(isNotice ? "@GuildBroader" : "@GuildAnoncement"));
        m_layout.limit_lbl.setText(common::getLanguageString("@GuildTextLimit", most()));
        m_layout.editBox.setText(isNotice ? guild.notice : guild.manifesto);
        m_layout.editBox.setPlaceholder(table<data_config_union_config_union>()[1].guild_note_msg);
        m_layout.confirmBtn.onTap([this] { confirm(); });
        for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
            refuse->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    // Used for the hint and for the check alike, so the limit that is shown is the one that is
    // applied.
    int most() const
    {
        const auto& limits = table<data_config_union_config_union>()[1];
        return m_text == Guild::modify::Notice ? limits.guild_note_max_length
                                               : limits.guild_manifesto_max_length;
    }
    // The checks run from empty to unfit to too long, and the first that fails shows its message
    // and sends nothing. What was typed stays in the box.
    void confirm()
    {
        enum : int { Empty = 2900040, BadWords = 2900041, TooLong = 2900042 };
        const std::string& typed = m_layout.editBox.text();
        if (typed.empty())
            return ResMgr::showErr(Empty);
        // Text of nothing but blanks is answered like banned words; only a truly empty box gets
        // the message for Empty.
        if (common::trim(typed).empty() || withoutBannedWords(typed) != typed)
            return ResMgr::showErr(BadWords);
        // Counts characters rather than bytes: five Chinese characters count as 5, though they
        // take 15 bytes in UTF-8.
        if (int(Utf8::count(typed)) > most())
            return ResMgr::showErr(TooLong);
        m_game.server.send(
            Guild::modify{common::trim(typed), m_text}, *this,
            [this](const GuildDone& done) {
                constexpr int s_changed = 2900043;
                // The box stays open with its text unless the change was made.
                if (done.success != 0)
                    return;
                ResMgr::showErr(s_changed);
                close();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    const Guild::modify::Text m_text;
    // Has to stand before m_layout, which is built into it.
    Node& m_frame{addFrame({600, 320})};
    GuildGuildModifyMsgBoxLayout m_layout{m_frame};
};

}

void openText(Game& game, Guild::modify::Text text)
{
    openPopup(std::make_unique<GuildTextBox>(game, text));
}
