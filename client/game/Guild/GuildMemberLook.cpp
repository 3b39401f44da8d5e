// Members, applications, what one does about a member, and the guild's events.
#include "data/data_union_dongtai_union_dongtai.h"
#include "game/Guild/GuildLook.h"
#include "utility/Icon.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_guildDynamic_item.h"
#include "layouts/guild/guild_guildDynamic_up_tab.h"
#include "layouts/guild/guild_guildMember_normal_item.h"
#include "layouts/guild/guild_guildMember_up_tab.h"
#include "layouts/guild/guild_guildMember_verify_item.h"
#include "layouts/guild/guild_job_another_assistant.h"
#include "layouts/guild/guild_job_another_leader.h"
#include "layouts/guild/guild_job_another_normal.h"
#include "layouts/guild/guild_job_self.h"
#include "layouts/guild/guild_list_bg.h"

namespace {

// One invented person, used for the rows of members, the applicants, the popups and the events
// alike. The list below fills the fields by position, so a new field in the middle would shift the
// values after it.
struct Member {
    std::string name;
    // The job runs from 0 for a normal member to 3 for the leader and is used as an index into the
    // office names. Anything but 0 gets the officer's look.
    int hero = 1, cls = 0, level = 1, power = 0, rank = 0, job = 0, given = 0, guards = 0;
    std::string donated, seen;
};
// Has to stand above the list, which copies it while both are being initialized. showSeen()
// compares against this very text.
const std::string online = "在线";
// The order counts. The first entry plays the player himself, the samples pick people by index,
// applicants are taken from index 2 on, and the events name their actor by position.
const std::vector<Member> members{{"燕归来", 1, 6, 42, 186520, 128, 2, 12600, 3, "今日捐献：50元宝", online},
    {"顾长河", 103, 9, 58, 412880, 17, 3, 86200, 12, "今日捐献：200元宝", online},
    {"一蓑烟雨任平生", 112, 4, 51, 301200, 46, 1, 36400, 0, "今日未捐献", online},
    {"江晚照", 102, 3, 44, 193870, 121, 0, 9800, 5, "今日捐献：20000银币", online},
    {"何不归", 403, 1, 31, 68240, 702, 0, 1200, 0, "12天没有捐献", "离线12天"},
    {"叶知秋", 601, 0, 28, 42010, 1204, 0, 400, 0, "30天没有捐献", "离线超过30天"}};

// Only the exact online text gets the "good" colour; every other text is shown quiet.
void showSeen(Label& label, const std::string& seen)
{
    label.setText(seen);
    label.setColor(textStyle(seen == online ? "good" : "quiet").color);
}

struct MemberRow final : Node {
    // Both halves of each normal and officer pair are set every time, so a row can be filled again
    // with a person of another rank.
    void refresh(const Member& member, bool own)
    {
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = member.hero, .cls = member.cls});
        m_layout.normal_bg.setVisible(!member.job);
        m_layout.officer_bg.setVisible(member.job);
        m_layout.normal_icon.setVisible(!member.job);
        m_layout.officer_icon.setVisible(member.job);
        // The index isn't checked, so the job must lie between 0 and 3; 2 gives
        // "@GuildViceChairman".
        m_layout.job_lbl.setText(getLanguageString(std::array{"@GuildNormalMember", "@GuildSeniorMember",
            "@GuildViceChairman", "@GuildLeader"}[size_t(member.job)]));
        m_layout.name_lbl.setText(member.name);
        m_layout.level_lbl.setText("LV." + std::to_string(member.level));
        m_layout.attack_lbl.setText(std::to_string(member.power));
        m_layout.rank_lbl.setText(std::to_string(member.rank));
        m_layout.contribute_lbl.setText(std::to_string(member.given));
        m_layout.self_node.setVisible(own);
        // A fixed figure, as Member has no field for it.
        m_layout.lastContribute_lbl.setText("1260");
        m_layout.defense_lbl.setText(
            getLanguageString("@GuildTodayPVPtimes") + std::to_string(member.guards));
        m_layout.donate_lbl.setText(member.donated);
        showSeen(m_layout.online_lbl, member.seen);
    }
    GuildGuildGuildMemberNormalItemLayout m_layout{*this};
};

struct ApplicantRow final : Node {
    // Zero days reads as today, without a number; 3 puts "3" in front of the "@DaysBefore" text.
    void refresh(const Member& member, int days)
    {
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = member.hero, .cls = member.cls});
        m_layout.name_lbl.setText(member.name);
        m_layout.level_lbl.setText("LV." + std::to_string(member.level));
        m_layout.attack_lbl.setText(std::to_string(member.power));
        m_layout.rank_lbl.setText(std::to_string(member.rank));
        m_layout.age_lbl.setText(
            days ? std::to_string(days) + getLanguageString("@DaysBefore") : getLanguageString("@JinDay"));
        showSeen(m_layout.online_lbl, member.seen);
    }
    GuildGuildGuildMemberVerifyItemLayout m_layout{*this};
};

// Tab 0 shows the members and any other tab the applicants. The number of applicants may be at
// most 4, because the rows start at the third of six sample people.
struct MembersLook final : GuildLook {
    explicit MembersLook(int tab, int applicants = 4)
    {
        // No handler is passed, so the menu marks the starting tab and the list stays as built
        // here.
        CtrlBtnGroupAsMenu(tabs.tab, {}, tab);
        tabs.apply_notice.setVisible(applicants);
        // The button has to exist in the bottom frame under this name, and the cast to a reference
        // throws if the node is no Button.
        dynamic_cast<Button&>(*bottom.find("member_btn")).setSelected(true);
        Node& list = layout.list_node;
        if (tab) {
            layout.apply_node.show();
            layout.empty_lbl.setVisible(!applicants);
            layout.empty_lbl.setText(getLanguageString("@GuildNobodyApplies"));
            // The list gives up the height of the apply bar before its rows are added, so they are
            // laid out in the room that is left.
            list.setSize(list.size().width, list.size().height - layout.apply_node.size().height);
            // The index serves twice: it picks the person, two places further on, and it is the
            // age in days. Row 0 is members[2], applied today; row 3 is members[5], three days
            // ago.
            addRows<ApplicantRow>(list, applicants,
                [](ApplicantRow& row, int index) { row.refresh(members[size_t(index) + 2], index); });
        } else {
            // The first row is marked as the player's own.
            addRows<MemberRow>(list, int(members.size()),
                [](MemberRow& row, int index) { row.refresh(members[size_t(index)], !index); });
        }
    }
    GuildGuildGuildMemberUpTabLayout tabs{subTop};
    GuildGuildListBgLayout layout{content()};
};

const Sample all(
    "look: guild members", [](Scene&) { Stage::get().replace(std::make_unique<MembersLook>(0)); });
const Sample applications(
    "look: guild applications", [](Scene&) { Stage::get().replace(std::make_unique<MembersLook>(1)); });

// Zero applicants hide the notice dot and bring up the empty label.
const Sample nobody("look: guild applications, none",
    [](Scene&) { Stage::get().replace(std::make_unique<MembersLook>(1, 0)); });

// Puts the member list underneath and fills what the popups about a person have in common. Any
// Shown must therefore have headIcon, name_lbl, level_lbl and job_lbl. The popup is returned
// unopened, so that a sample can still change its buttons.
template <class Shown> auto about(const Member& member, float height)
{
    Stage::get().replace(std::make_unique<MembersLook>(0));
    auto popup = std::make_unique<PopupLook<Shown>>(Size{520, height});
    auto& layout = popup->layout;
    layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = member.hero, .cls = member.cls});
    layout.name_lbl.setText(member.name);
    layout.level_lbl.setText("LV." + std::to_string(member.level));
    layout.job_lbl.setText(getLanguageString(std::array{"@GuildNormalMember", "@GuildSeniorMember",
        "@GuildViceChairman", "@GuildLeader"}[size_t(member.job)]));
    return popup;
}

// Uses the first member, the same one MembersLook marks as the player's own.
const Sample self(
    "look: guild member himself", [](Scene&) { openPopup(about<GuildGuildJobSelfLayout>(members[0], 270)); });
const Sample byLeader("look: guild member, by the leader", [](Scene&) {
    // This member has job 1, so he is already an elder: the button to raise him gives way to the
    // one to lower him.
    auto popup = about<GuildGuildJobAnotherLeaderLayout>(members[2], 402);
    popup->layout.upElder_btn.hide();
    popup->layout.downElder_btn.show();
    openPopup(std::move(popup));
});
const Sample byVice("look: guild member, by the vice leader",
    [](Scene&) { openPopup(about<GuildGuildJobAnotherAssistantLayout>(members[3], 336)); });
// Shows the state in which the friend request has been made: the icon stands in place of the
// button.
const Sample byMember("look: guild member, by another", [](Scene&) {
    auto popup = about<GuildGuildJobAnotherNormalLayout>(members[4], 336);
    popup->layout.addFriend_btn.hide();
    popup->layout.hasAdd_icon.show();
    openPopup(std::move(popup));
});

// --- Events ---

struct Event {
    // The id picks the row of the event table that holds the text; who is an index into members.
    int id = 1, who = 0;
    // Fills the "%s" places of that text from left to right. There may not be more words than
    // places.
    std::vector<std::string> words;
    std::string time;
};
const std::vector<Event> events{{17, 1, {"顾长河"}, "26-12-31     20:02:11"},
    {4, 0, {"燕归来", "50", "1000", "1000"}, "26-12-31     19:48:03"},
    {3, 3, {"江晚照", "20000", "200", "200"}, "26-12-31     12:30:45"},
    {11, 1, {"顾长河", "5"}, "26-12-30     21:15:00"}, {9, 2, {"一蓑烟雨任平生"}, "26-12-30     09:05:03"},
    {1, 5, {"叶知秋"}, "26-12-29     23:59:59"}};

struct EventRow final : Node {
    void refresh(const Event& event)
    {
        const Member& who = members[size_t(event.who)];
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = who.hero, .cls = who.cls});
        m_layout.level_lbl.setText("LV." + std::to_string(who.level));
        m_layout.time_lbl.setText(event.time);
        std::string text = table<data_union_dongtai_union_dongtai>()[event.id].content;
        // Each pass replaces the first "%s" still left: "%s, %s" with the words A and 5 becomes
        // "A, %s" and then "A, 5". With no place left, find() gives npos and replace() throws.
        for (const std::string& word : event.words)
            text.replace(text.find("%s"), 2, word);
        // A refilled row would otherwise stack the new text on the old one.
        m_layout.text_node.removeChildren();
        const Size room = m_layout.text_node.size();
        auto& shown = m_layout.text_node.add(getRichText(text, room.width));
        // Counts down from the top of the node: with a height of 100 and an offset of 10 the text
        // sits at y = 60.
        shown.setPosition(0, room.height - 30 - shown.offset());
    }
    GuildGuildGuildDynamicItemLayout m_layout{*this};
};

// Built like MembersLook, with the events button of the bottom frame marked instead.
struct EventsLook final : GuildLook {
    EventsLook()
    {
        tabs.tab_1.setSelected(true);
        dynamic_cast<Button&>(*bottom.find("dynamic_btn")).setSelected(true);
        addRows<EventRow>(layout.list_node, int(events.size()),
            [](EventRow& row, int index) { row.refresh(events[size_t(index)]); });
    }
    GuildGuildGuildDynamicUpTabLayout tabs{subTop};
    GuildGuildListBgLayout layout{content()};
};

const Sample log("look: guild events", [](Scene&) { Stage::get().replace(std::make_unique<EventsLook>()); });

}
