// The members of the guild, and for officers those who want to join it.
#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "engine/Notices.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/MemberLayer.h"
#include "game/Guild/MemberRows.h"
#include "network/messages/friend.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"

#include "layouts/guild/guild_guildMember_up_tab.h"
#include "layouts/guild/guild_list_bg.h"

namespace {

// The values double as indices into the tab buttons, and a tapped button's index is cast back to a
// Tab.
enum Tab { Members, Applicants };

class GuildMemberScene final : public GuildScene {
public:
    // Both lists lie in the same node and start without rows. They are filled by the show()
    // overloads, and open() decides which one is seen.
    GuildMemberScene(Game& game, Tab tab)
        : GuildScene(game)
        , m_members(addRows<MemberRow>(
              m_layout.list_node, 0,
              [this](MemberRow& row, int index) { row.refresh(m_all[size_t(index)], m_now); },
              [this] {
                  return std::make_unique<MemberRow>(m_game, [this](int64_t member) { manage(member); });
              }))
        , m_applicants(addRows<ApplicantRow>(
              m_layout.list_node, 0,
              [this](ApplicantRow& row, int index) { row.refresh(m_waiting[size_t(index)], m_now); },
              [this] {
                  return std::make_unique<ApplicantRow>(
                      m_game, [this](int64_t applicant, bool accepted) { answer(applicant, accepted); });
              }))
    {
        m_tabs.back_btn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD); });
        // A tap only asks the server. The lists change places when the reply comes, so the old one
        // stays up meanwhile.
        CtrlBtnGroupAsMenu(
            m_tabs.tab, [this](int chosen) { ask(Tab(chosen)); }, tab);
        m_layout.time_btn.onTap([this] { sort(true); });
        m_layout.default_btn.onTap([this] { sort(false); });
        m_layout.refuseAll_btn.onTap([this] { refuseAll(); });
        m_layout.empty_lbl.setText(common::getLanguageString("@GuildNobodyApplies"));
        // The applicants' list is made shorter by the bar with the sort and refuse buttons, which
        // is shown on that tab alone.
        Size lower = m_applicants.size();
        lower.height -= m_layout.apply_node.size().height;
        m_applicants.setSize(lower);
        // Bound to the type of the reply, not to one request: answers to a tab and to the
        // refresher both arrive here. That is why ask() passes empty success handlers.
        game.server.onReply<GuildMembers>(*this, [this](const GuildMembers& reply) { show(reply); });
        game.server.onReply<GuildApplicants>(*this, [this](const GuildApplicants& reply) { show(reply); });
        hearOfMembers();
        m_refresher.refused = [this](const Failure&) { leaveApplicants(); };
        // A change of office can come while the scene is up. The applicants' tab then appears or
        // vanishes, and whoever has lost his office is moved off it.
        game.get<GuildMgr>().changed.connect(*this, [this] {
            m_tabs.tab[Applicants]->setVisible(isOfficer());
            if (!isOfficer())
                leaveApplicants();
        });
    }
    void show(const GuildMembers& reply)
    {
        // The server's clock comes in milliseconds: 1700000000500 becomes 1700000000.
        m_now = reply.now / 1000;
        m_all = reply.list;
        const auto own = std::ranges::find_if(m_all,
            [this](const GuildMember& member) { return m_game.player.checkIsSelfByAcc(member.account); });
        // arrange() is given m_all itself, so the player's account goes along as a copy and not as
        // a reference into that list. It is empty if he isn't in the list.
        arrange(m_all, own == m_all.end() ? "" : std::string(own->account), m_now);
        m_members.resetListByNumChange(int(m_all.size()));
        m_members.reloadData();
        open(Members);
    }
    void show(const GuildApplicants& reply)
    {
        m_now = reply.now / 1000;
        m_refresher.askIn(OTHERS_ACT);
        // The new list must be in place before it is counted and sorted, and open() comes last
        // because its empty label looks at the m_waiting that sort() has rebuilt.
        m_listed = reply.list;
        countApplicants();
        sort(m_byTime);
        open(Applicants);
    }

protected:
    // Posts made before the observer existed are missed, so the dot is also set once directly.
    void onEnter() override
    {
        observe(NoticeKey::CHECK_IS_SHOW_APPLY_NOTICE, [this] { showDot(); });
        showDot();
    }

private:
    void ask(Tab tab)
    {
        // The tap may have marked the new tab already. m_tab still holds the one on show, so
        // opening it again puts the marks right.
        const auto failed = [this](const Failure& failure) {
            failure.tip();
            open(m_tab);
        };
        if (tab == Members)
            m_game.server.send(
                Guild::showAllMember(), *this, [](const auto&) {}, failed);
        else
            m_game.server.send(
                Guild::showApplyList{m_game.get<GuildMgr>().guild().id}, *this, [](const auto&) {}, failed);
    }
    void open(Tab tab)
    {
        // The refresher has to follow the tab, or it would go on fetching the other list and its
        // reply would switch the view back.
        m_tab = tab;
        if (tab == Members)
            m_refresher.setQuestions(Guild::showAllMember());
        else
            m_refresher.setQuestions(Guild::showApplyList{m_game.get<GuildMgr>().guild().id});
        for (size_t i = 0; i < m_tabs.tab.size(); i++)
            m_tabs.tab[i]->setSelected(int(i) == tab);
        m_tabs.tab[Applicants]->setVisible(isOfficer());
        m_members.setVisible(tab == Members);
        m_applicants.setVisible(tab == Applicants);
        m_layout.apply_node.setVisible(tab == Applicants);
        m_layout.empty_lbl.setVisible(tab == Applicants && m_waiting.empty());
    }
    bool isOfficer() const { return m_game.get<GuildMgr>().guild().job != GUILD_JOB_TYPE::normal; }
    void leaveApplicants()  // Which aren't his any more.
    {
        // On the members' tab there is nothing to leave, so repeated changes of the guild cause no
        // extra question.
        if (m_tab != Applicants)
            return;
        // Switching first gives the refresher the members' question, which ask() then sends.
        open(Members);
        m_refresher.ask();
    }
    void showDot() { m_tabs.apply_notice.setVisible(m_game.player.m_guildApplyNum > 0); }

    // What the window about one of them has done.
    void hearOfMembers()
    {
        RequestHelper& server = m_game.server;
        // The reply says whether it worked, with 0 for success; whom it was about and which job he
        // got are taken from the request.
        server.onReply<Guild::setPosition>(
            *this, [this](const GuildDone& done, const Guild::setPosition& asked) {
                if (done.success == 0)
                    change([&](const GuildMember& member) { return member.id == asked.member; },
                        [&](GuildMember& member) { member.job = asked.job; });
            });
        // Friend requests go by account, whereas the other two go by the member's id.
        server.onReply<friend_::applyFriend>(*this, [this](const auto&, const friend_::applyFriend& asked) {
            change([&](const GuildMember& member) { return member.account == asked.account; },
                [](GuildMember& member) { member.isFriend = GuildMember::Friend::Asked; });
        });
        server.onReply<Guild::kcikRole>(*this, [this](const GuildDone& done, const Guild::kcikRole& asked) {
            if (done.success != 0)
                return;
            std::erase_if(m_all, [&](const GuildMember& member) { return member.id == asked.member; });
            m_members.resetCellNum(int(m_all.size()));
            m_members.reloadData();
        });
    }
    // Changes the first member that fits. If he has gone from the list meanwhile, the rows are
    // merely drawn again.
    template <class Is, class Change> void change(const Is& is, const Change& change)
    {
        if (const auto member = std::ranges::find_if(m_all, is); member != m_all.end())
            change(*member);
        m_members.reloadData();
    }
    // Expects an id that is in m_all, which holds for the rows filled from it.
    void manage(int64_t id)
    {
        const auto member = std::ranges::find(m_all, id, &GuildMember::id);
        openMember(m_game, *member);
    }

    void sort(bool byTime)
    {
        m_byTime = byTime;
        // Starts from the server's order each time, so switching back to the default needs no
        // sorting.
        m_waiting = m_listed;
        if (byTime) {
            // For A at 5, B at 9 and C at 5 the reversal gives C, B, A, and the stable sort by
            // falling time then gives B, C, A. An unstable sort could swap A and C.
            std::ranges::reverse(m_waiting);  // Of equals the one who came last stands first.
            std::ranges::stable_sort(m_waiting, std::greater(), &GuildApplicant::time);
        }
        // The button on show is the one for the order not in use.
        m_layout.time_btn.setVisible(!byTime);
        m_layout.default_btn.setVisible(byTime);
        // The number of rows is brought in line with m_waiting before they are refilled, since
        // their index goes straight into that vector.
        m_applicants.resetListByNumChange(int(m_waiting.size()));
        m_applicants.reloadData();
        m_layout.empty_lbl.setVisible(m_waiting.empty());
    }
    void answer(int64_t id, bool accepted)
    {
        constexpr int s_full = 2900020;
        const OwnGuild& guild = m_game.get<GuildMgr>().guild();
        // A full guild, say 30 of 30, stops an acceptance before it is sent. Refusals go through
        // regardless.
        if (accepted && guild.members >= guild.room)
            return ResMgr::showErr(s_full);
        m_game.server.send(
            Guild::handleApply{guild.id, id, !accepted}, *this,
            [this, id](const GuildDone& done) {
                if (done.success == 0)
                    forget([id](const GuildApplicant& applicant) { return applicant.id == id; });
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void refuseAll()
    {
        // With nobody waiting no request is sent.
        if (m_waiting.empty())
            return;
        m_game.server.send(
            Guild::refuseAll(), *this,
            [this](const GuildDone& done) {
                if (done.success == 0)
                    forget([](const GuildApplicant&) { return true; });
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void forget(const std::function<bool(const GuildApplicant&)>& answered)
    {
        // Erases from the list as it was told; sort() then copies what is left to the shown one.
        // Erasing from m_waiting alone would bring the applicant back at the next sorting.
        std::erase_if(m_listed, answered);
        countApplicants();
        sort(m_byTime);
    }
    void countApplicants()
    {
        // The count is stored before the notices go out, because showDot(), which hears the second
        // one, reads it from the player.
        m_game.player.m_guildApplyNum = int(m_listed.size());
        Notices::post(NoticeKey::CHECK_GUILD_APPLY_NUM);
        Notices::post(NoticeKey::CHECK_IS_SHOW_APPLY_NOTICE);
    }

    int64_t m_now = 0;  // Where the server is. In seconds since 1970.
    std::vector<GuildMember> m_all;
    std::vector<GuildApplicant> m_listed, m_waiting;  // As they were told, and as they are shown.
    Tab m_tab = Members;
    // Added to the scene as a child, so only a reference is kept here.
    Refresher& m_refresher{add<Refresher>(m_game)};
    bool m_byTime = false;
    GuildGuildGuildMemberUpTabLayout m_tabs{subTop()};
    GuildGuildListBgLayout m_layout{content()};
    // These come last because their initializers use m_layout, and members are initialized in the
    // order of declaration.
    TableViewExt &m_members, &m_applicants;
};

template <class Reply> void show(StateChange& change, const Reply& reply, Tab tab)
{
    auto scene = std::make_unique<GuildMemberScene>(change.game, tab);
    // The reply came before the scene and its handlers existed, so it is passed on by hand; the
    // later ones arrive through onReply.
    scene->show(reply);
    change.show(std::move(scene));
}

void showMembers(StateChange& change)
{
    change.ask(
        Guild::showAllMember(), [&change](const GuildMembers& reply) { show(change, reply, Members); });
}

const StateScreen all(GAME_STATE::STATE_GUILD_ALLMEMBER,
    [](StateChange& change) { enterGuild(change, [&change] { showMembers(change); }); });
const StateScreen applicants(GAME_STATE::STATE_GUILD_VERIFY, [](StateChange& change) {
    enterGuild(change, [&change] {
        // Looked up inside the callback, since the answer enterGuild() may have waited for can
        // have changed the office. Without one the members are shown instead.
        if (change.game.get<GuildMgr>().guild().job == GUILD_JOB_TYPE::normal)  // By now.
            return showMembers(change);
        change.ask(Guild::showApplyList{change.game.get<GuildMgr>().guild().id},
            [&change](const GuildApplicants& reply) { show(change, reply, Applicants); });
    });
});

}
