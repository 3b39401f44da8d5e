/*
 * Fills one row of the war's lists with a player and shows the one button that suits the list's
 * purpose. refresh() must come first, as it stores the player whom the button acts on and shows
 * the button anew; tellOutcome() may then put a text in the button's place.
 */
#include "game/kuafu/PlayerRow.h"

#include "data/Texts.h"
#include "utility/ShownHeroes.h"

using common::getLanguageString;

WarPlayerRow::WarPlayerRow(For what, std::function<void(const cross::Player&)> act)
    : m_for(what)
{
    for (Button* one : {&m_layout.challenge_btn, &m_layout.form_btn, &m_layout.revenge_btn})
        one->setVisible(one == &button());
    // Reads m_player at the time of the tap, so a row that is filled again acts on its present
    // player.
    button().onTap([this, act = std::move(act)] { act(m_player); });
}

void WarPlayerRow::refresh(const cross::Player& player, bool isOwn)
{
    constexpr int s_medals = 3, s_own = 5, s_plain = 4;
    m_player = player;
    m_layout.level.setText("LV." + std::to_string(player.level));
    m_layout.role_name.setText(player.name);
    m_layout.gang_name.setText(
        player.guild.empty() ? "" : getLanguageString("@kfs_mingzifuhao", player.guild));
    m_layout.jifen_num.setText(std::to_string(player.points));
    m_layout.server_name.setText(getLanguageString("@kfs_fuwuqi") + player.serverName);
    m_layout.rank.setText(getLanguageString("@Ranking", player.rank));
    m_layout.battle_value.setText(std::to_string(player.power));
    showHeroes(m_layout.icon, player.heroes());

    const bool hasMedal = m_for == For::Ranking && player.rank <= s_medals;
    // The second in the ranking gets ground 2 even if he is the player himself; otherwise his own
    // row gets 5 and others 4.
    const int ground = hasMedal ? player.rank : isOwn ? s_own : s_plain;
    m_layout.itemBg.setPicture("arena_itemBg_" + std::to_string(ground) + ".png");
    m_layout.mark.setVisible(hasMedal);
    // The pictures are numbered one higher than the ranks: the first gets mark 2.
    if (hasMedal)
        m_layout.rank_mark.setPicture("wj_extra_mark_" + std::to_string(player.rank + 1) + ".png");
    button().setVisible(!isOwn);
}

void WarPlayerRow::tellOutcome(std::string_view how)
{
    // Button and text exclude each other; an empty outcome brings the button back.
    button().setVisible(how.empty());
    m_layout.has_challenge_label.setVisible(!how.empty());
    if (!how.empty())
        m_layout.has_challenge_label.setText(
            getLanguageString("@kuafuChallengeLabel") + getLanguageString(how));
}

Button& WarPlayerRow::button() const
{
    return m_for == For::Challenge ? m_layout.challenge_btn
        : m_for == For::Ranking    ? m_layout.form_btn
                                   : m_layout.revenge_btn;
}
