/*
 * Shows at once what Player already knows, such as name and level, and asks the server for the
 * rest. Each answer runs show(), which writes the amounts and starts the countdowns. A countdown
 * to the next point asks again when it ends, and the new answer starts the next one, so the window
 * keeps itself current while it is open.
 */
#include "game/settings/PlayerInfoLayer.h"

#include "game/Game.h"
#include "game/Refresher.h"
#include "utility/Amount.h"
#include "utility/Func.h"
#include "utility/Motion.h"

PlayerInfoLayer::PlayerInfoLayer(Game& game)
    : m_refresher(add<Refresher>(game))
    , m_frame(addFrame({616, 604}))
    , m_layout(m_frame)
{
    const Player& player = game.player;
    m_layout.tag_player_icon.setPicture("hero/icon/" + player.getPlayerIconName());
    m_layout.player_name.setText(player.m_name);
    m_layout.player_id.setText("(ID:" + player.m_playerID + ")");
    m_layout.tag_lv.setText(std::to_string(player.m_level));
    m_layout.tag_vip.setText(std::to_string(player.m_vip));
    for (Button* button : {&m_layout.tag_ok_btn, &m_layout.tag_close})
        button->onTap([this] { close(); });
    popUp(m_frame);
    // The handler is given before ask(), so it is in place when the answer comes.
    m_refresher.keep(getPlayerInfo(), [this](const RoleInfo& info) { show(info); }).ask();
}

void PlayerInfoLayer::show(const RoleInfo& info)
{
    const auto& role = info.role;
    // Puts what the player has before the limit: 86 of 120 becomes "86/120".
    const auto of = [](int has, int most) { return std::to_string(has) + "/" + std::to_string(most); };
    const auto number = [](Label& label, int64_t value) { label.setText(shownAmount(value)); };
    m_layout.text_shangzhen.setText(of(role.fmtCnt[0], role.fmtCnt[1]));
    m_layout.tag_tili.setText(of(role.physVal, role.physValLimit));
    m_layout.tag_naili.setText(of(role.resisVal, role.resisValLimit));
    number(m_layout.text_gold, role.gold);
    number(m_layout.text_silver, role.silver);
    number(m_layout.text_xiahun, role.soul);
    number(m_layout.text_hunyu, role.hunYuVal);
    number(m_layout.text_lingyu, role.petSoul);
    // Again with every point that the player gains, until he is rested.
    countDown(m_layout.tilihuifu_time, role.physValTime[0], [this] { m_refresher.ask(); });
    // Needs no request at its end, as the countdown to the next point already brings fresh times.
    countDown(m_layout.tilihuiman_time, role.physValTime[1]);
    countDown(m_layout.nailihuifu_time, role.resisValTime[0], [this] { m_refresher.ask(); });
    countDown(m_layout.nailihuiman_time, role.resisValTime[1]);
}
