/*
 * Puts guild members in order and turns members and applicants into rows of text. The times are
 * compared with a now that the caller passes in seconds, so presence, days and order agree when it
 * is the same for all. A row is filled by refresh, which also keeps the id and the account; the
 * listeners made once in the constructor read those when they are pressed, so a row can be
 * refreshed for somebody else.
 */
#include "game/Guild/MemberRows.h"

#include "data/Texts.h"
#include "data/data_config_union_config_union.h"
#include "game/Game.h"
#include "game/Guild/GuildMgr.h"
#include "game/form/form.h"
#include "utility/TouchListener.h"

namespace {

using common::getLanguageString;

constexpr int64_t s_day = 24 * 60 * 60;
constexpr int64_t s_betweenHearts = 9 * 60;  // Whoever was heard of since then is there.

// The limit itself still counts as present, and so does a time that lies after now.
bool isThere(int64_t seen, int64_t now)
{
    return now - seen <= s_betweenHearts;
}

// Whole days, rounded down: 90,000 seconds are 1 day. A time one second ahead gives -1 and not 0,
// so callers test for days <= 0.
int64_t daysSince(int64_t time, int64_t now)
{
    return int64_t(std::floor(double(now - time) / s_day));
}

void showSeen(Label& label, int64_t seen, int64_t now)
{
    label.setText(seenWords(seen, now));
    label.setColor(textStyle(isThere(seen, now) ? "good" : "quiet").color);
}

// A template because the rows of members and of applicants have different layouts that share these
// names.
template <class Layout> void showPerson(Layout& layout, const GuildPerson& person)
{
    layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = person.resId, .cls = person.cls});
    layout.name_lbl.setText(person.name);
    layout.level_lbl.setText("LV." + std::to_string(person.level));
    layout.attack_lbl.setText(std::to_string(person.power));
    layout.rank_lbl.setText(std::to_string(person.rank));
}

}

// Sorts by presence, then the viewer himself, then office, then rank, the greater first. The
// viewer leads only among those equally present: if he counts as absent, all who are present stand
// before him.
void arrange(std::vector<GuildMember>& members, const std::string& ownAccount, int64_t now)
{
    // Works only together with the stable sort, which keeps equals in the order they have here: A
    // before B becomes B before A.
    std::ranges::reverse(members);  // Of equals the one who came last stands first.
    std::ranges::stable_sort(members, std::greater(), [&](const GuildMember& member) {
        return std::tuple(isThere(member.seen, now), member.account == ownAccount, member.job, member.rank);
    });
}

std::string seenWords(int64_t seen, int64_t now)
{
    if (isThere(seen, now))
        return getLanguageString("@OnTime");
    const int64_t days = daysSince(seen, now),
                  most = table<data_config_union_config_union>()[1].guild_online_day_max;
    if (days <= 0)
        return getLanguageString("@OffTime");
    // The number never goes above the limit of the table. With a limit of 30, 30 days read as 30,
    // while 31 read as more than 30.
    return getLanguageString(days > most ? "@OfflineDaysOver" : "@OffTime")
        + std::to_string(std::min(days, most)) + getLanguageString("@OfflineForDays");
}

std::string giftWords(const GuildMember& member, int64_t now)
{
    // A gift of today comes first, whatever lastGift says, and names the amount with its currency.
    if (member.hasGiven == 1)
        return getLanguageString("@TodayTR") + std::to_string(member.paid)
            + getLanguageString(member.paidGold ? "@Goldlabel" : "@SilverLabel");
    // Without any known gift there is nothing to count from, so the text stays empty.
    if (!member.lastGift)
        return {};
    // lastGift is in milliseconds and now in seconds.
    const int64_t days = daysSince(*member.lastGift / 1000, now);
    return days > 0 ? std::to_string(days) + getLanguageString("@NoTRdays")
                    : getLanguageString("@TodayNotTR");
}

std::string ageWords(int64_t applied, int64_t now)
{
    const int64_t days = daysSince(applied, now);
    return days <= 0 ? getLanguageString("@JinDay") : std::to_string(days) + getLanguageString("@DaysBefore");
}

MemberRow::MemberRow(Game& game, std::function<void(int64_t member)> manage)
    : m_game(game)
{
    // Looks at m_account when pressed, not when the row is made. Pressing one's own head does
    // nothing.
    addPressListener(m_layout.headIcon, [this] {
        if (!m_game.player.checkIsSelfByAcc(m_account))
            openLineUp(m_game, m_account);
    });
    m_layout.job_btn.onTap([this, manage] { manage(m_id); });
}

void MemberRow::refresh(const GuildMember& member, int64_t now)
{
    m_id = member.id;
    m_account = member.account;
    showPerson(m_layout, member);
    const bool isOfficer = member.job != GUILD_JOB_TYPE::normal;
    m_layout.normal_bg.setVisible(!isOfficer);
    m_layout.officer_bg.setVisible(isOfficer);
    m_layout.normal_icon.setVisible(!isOfficer);
    m_layout.officer_icon.setVisible(isOfficer);
    m_layout.job_lbl.setText(getLanguageString(officeName(member.job)));
    m_layout.contribute_lbl.setText(std::to_string(member.given));
    m_layout.self_node.setVisible(m_game.player.checkIsSelfByAcc(m_account));
    m_layout.lastContribute_lbl.setText(std::to_string(member.contribution));
    constexpr float s_besideButton = 340;
    // Shrinks what is too wide and never enlarges: a width of 680 is scaled by 0.5, one of 200
    // stays at 1. The inner max keeps an empty node from causing a division by zero.
    m_layout.strength.setScale(std::min(1.f, s_besideButton / std::max(1.f, m_layout.strength.size().width)));
    m_layout.defense_lbl.setText(std::to_string(member.defended));
    m_layout.donate_lbl.setText(giftWords(member, now));
    showSeen(m_layout.online_lbl, member.seen, now);
}

// Both buttons use the same callback and differ only in the flag; the id is the one from the
// latest refresh.
ApplicantRow::ApplicantRow(Game& game, std::function<void(int64_t applicant, bool accepted)> answer)
{
    addPressListener(m_layout.headIcon, [this, &game] { openLineUp(game, m_account); });
    m_layout.accept_btn.onTap([this, answer] { answer(m_id, true); });
    m_layout.reject_btn.onTap([this, answer] { answer(m_id, false); });
}

void ApplicantRow::refresh(const GuildApplicant& applicant, int64_t now)
{
    m_id = applicant.id;
    m_account = applicant.account;
    showPerson(m_layout, applicant);
    // The time of the application is in milliseconds, while seen on the next line is already in
    // seconds.
    m_layout.age_lbl.setText(ageWords(applicant.time / 1000, now));
    showSeen(m_layout.online_lbl, applicant.seen, now);
}
