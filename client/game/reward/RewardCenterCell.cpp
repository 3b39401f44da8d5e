/*
 * Fills one row of the reward centre from a record. The record's kind is looked up in a table that
 * gives the title and a text with gaps, and the record's own values fill these gaps in order. A
 * kind missing from the table costs only the texts: the things and the button are shown as usual.
 */
#include "game/reward/RewardCenterCell.h"

#include "data/Texts.h"
#include "data/data_lingjiang_lingjiang.h"
#include "engine/Log.h"
#include "game/popups/ItemList.h"

namespace {

// What the finals of the war call a rank: the last so many.
std::string rankInFinals(const std::string& rank)
{
    static const std::map<std::string, std::string_view> s_names{{"1", "@kfs_guanjun"}, {"2", "@kfs_yajun"},
        {"4", "@kfs_siqiang"}, {"8", "@kfs_baqiang"}, {"16", "@kfs_shiliuqiang"}};
    const auto name = s_names.find(rank);
    // A rank that is not listed, such as "3", is shown as it came.
    return name == s_names.end() ? rank : common::getLanguageString(name->second);
}

std::string describe(const data_lingjiang_lingjiang& kind, std::vector<std::string> values)
{
    constexpr int s_supreme = 20, s_renowned = 21;
    if ((kind.type == s_supreme || kind.type == s_renowned) && !values.empty())
        values[0] = rankInFinals(values[0]);
    std::string text = kind.describe;
    // The search goes on behind each value put in, so a name that itself contains "%s" is not
    // filled by the next value. Values left over are dropped, and gaps left over stay in the text.
    size_t at = 0;
    for (const std::string& value : values) {
        at = text.find("%s", at);
        if (at == std::string::npos)
            break;
        text.replace(at, 2, value);
        at += value.size();  // Names may hold anything.
    }
    return text;
}

}

RewardCenterCell::RewardCenterCell(Game& game, std::function<void(int record)> take)
    : m_game(game)
{
    // The id is read at the tap and not bound here, because refresh() can give the cell another
    // record.
    m_layout.rewardBtn.onTap([this, take] { take(m_id); });
}

void RewardCenterCell::refresh(const Record& record, bool isTaken)
{
    m_id = record.id;
    const auto& kinds = table<data_lingjiang_lingjiang>();
    const auto kind = std::ranges::find(kinds, record.kind, &data_lingjiang_lingjiang::type);
    const bool isKnown = kind != kinds.end();
    if (!isKnown)  // It can be taken all the same.
        logLine("no kind " + std::to_string(record.kind) + " of waiting rewards");
    m_layout.reward_title.setText(isKnown ? kind->name : common::getLanguageString("@RewardCenter"));
    m_layout.reward_msg.setText(isKnown ? describe(*kind, record.values) : "");
    m_layout.reward_time.setText(record.time);
    ItemList::fill(m_game, m_layout.reward_list, rewardEntries(record.rewards));
    m_layout.rewardBtn.show(isTaken ? Claim::Taken : Claim::Ready);
}
