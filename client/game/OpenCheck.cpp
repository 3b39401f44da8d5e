/*
 * Decides from the rows of one table what a player may use. find() gives the row of a feature,
 * getOpenLevelById() weighs level and VIP level against it, and runFuncByOpenCheck() acts on that
 * answer. The list of newly opened features goes by other columns of the same table.
 */
#include "game/OpenCheck.h"

#include "data/data_channelid.h"
#include "data/data_open_open.h"
#include "sdk/CSDKShell.h"
#include "utility/TipLabel.h"

#include <map>
#include <set>

namespace OpenCheck {

const data_open_open* find(OPENCHECK_TYPE feature)
{
    const auto& rows = table<data_open_open>();
    const auto row = std::find_if(
        rows.begin(), rows.end(), [&](const data_open_open& r) { return r.system == int(feature); });
    return row == rows.end() ? nullptr : row;
}

Answer getOpenLevelById(OPENCHECK_TYPE feature, const PlayerRole& player)
{
    const data_open_open* row = find(feature);
    // A feature without a row is open to everybody, as Answer starts out open.
    if (!row)
        return {};
    const bool level = row->level.empty() || row->level[0] <= player.m_level;
    const bool vip = row->vip <= player.m_vip;
    // With need_all at 2 one of the two is enough, otherwise both are needed. If level 30 and VIP
    // 2 are asked, a player with level 35 and VIP 0 gets in only in the first case.
    return {row->need_all == 2 ? level || vip : level && vip, row->prompt1};
}

void runFuncByOpenCheck(
    OPENCHECK_TYPE feature, const PlayerRole& player, const std::function<void()>& openFunc)
{
    const Answer answer = getOpenLevelById(feature, player);
    if (!answer.open)
        show_tip_label(answer.prompt);
    else if (openFunc)
        openFunc();
}

std::vector<OPENCHECK_TYPE> checkIsOpenNewFuncByLevel(int beforeLevel, int curLevel, const Player& player)
{
    std::vector<OPENCHECK_TYPE> opened;
    if (!player.isAppOpen("appstore") && player.m_level >= 24)  // A store's examiner isn't led any further.
        return opened;
    // Not level by level: what a damaged answer tells may be huge.
    std::multimap<int, OPENCHECK_TYPE> byLevel;
    // The old level is left out and the new one counts: from 10 to 12, rows for 11 and 12 match.
    // The set drops levels repeated within a row, but a feature with two levels in the range is
    // listed twice.
    for (const data_open_open& row : table<data_open_open>())
        if (row.prama_num > 0)
            for (const int level : std::set<int>(row.arr_needLevel.begin(), row.arr_needLevel.end()))
                if (level > beforeLevel && level <= curLevel)
                    byLevel.emplace(level, OPENCHECK_TYPE(row.system));
    // Sorted by level; features of the same level keep the order of the table.
    for (const auto& [level, feature] : byLevel)
        opened.push_back(feature);
    return opened;
}

bool isExamined(const Player& player)
{
    const auto& channels = settings<data_channelid>().CHANNELID;
    const std::string channel = CSDKShell::get().getRZChannelID();
    // Both must hold: the switch is off and the channel is one of these two.
    return !player.isAppOpen("appstore")
        && (channel == channels.IOS_APP_HANS || channel == channels.IOS_BR_APP_HANS);
}

}
