// The mailbox: reports of fights, and what the game itself writes. The letters hold nothing to take.
#include "data/data_mail_mail.h"
#include "engine/Log.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/Mail/MailRow.h"
#include "game/Refresher.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"

#include "layouts/mail/mail_bg.h"
#include "layouts/mail/mail_up_tab.h"

namespace {

// Shows one kind of letter at a time and grows page by page. Every page, whether the first, a
// refreshed or an older one, passes through take(), which alone fills the list and keeps the
// counts.
class MailScene final : public BaseScene {
public:
    MailScene(Game& game, Mail::Kind kind, Mail::Page first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_list(addRows<MailRow>(
              m_layout.listView, 0, [this](MailRow& row, int index) { show(row, index); },
              [this] { return std::make_unique<MailRow>(m_game); }))
        , m_kind(kind)
    {
        CtrlBtnGroupAsMenu(
            {&m_tabs.tab1, &m_tabs.tab2}, [this](int tab) { open(tab == 0 ? Mail::Battle : Mail::System); },
            kind == Mail::Battle ? 0 : 1);
        // The index just past the letters belongs to the row for older ones. Taps on letters do
        // nothing here.
        m_list.tapped.connect(*this, [this](Node&, int index) {
            if (index == int(m_mails.size()))
                askForMore();
        });
        m_tabs.mail_battle_notice.setVisible(m_game.player.m_mail_battle > 0);
        m_tabs.mail_system_notice.setVisible(m_game.player.m_mail_system > 0);
        // The first page was fetched before the scene was made, so the list is filled without
        // another request.
        take(kind, first, true);
        // Hears the answers to the refresher and to askForMore() alike. A fresh first page is
        // dropped once an older one has been added, since it would clear the list and throw the
        // reader back to the top.
        game.server.onReply<Mail::getMailList>(
            *this, [this](const Mail::Page& page, const Mail::getMailList& asked) {
                if (asked.after > 0 || !m_hasTurned)  // Who reads further down keeps his place.
                    take(asked.kind, page, asked.after == 0);
            });
    }

private:
    void open(Mail::Kind kind)
    {
        if (kind == m_kind)
            return;
        m_kind = kind;
        m_mails.clear();
        // Without this reset the first page of the new kind would be dropped as a mere refresh.
        m_hasTurned = false;
        // Should the first page fail to come, the last row then asks from 0, which is the first
        // page again.
        m_last = 0;
        m_layout.emptyLabel.setVisible(false);
        m_list.resetCellNum(0, false);
        m_refresher.askSeen([this](const Failure& failure) { failed(failure); });
    }
    void askForMore()
    {
        // The reply handler set in the constructor takes the page, so the callback here stays
        // empty.
        m_game.server.send(
            Mail::getMailList{m_kind, m_last}, *this, [](const Mail::Page&) {},
            [this](const Failure& failure) { failed(failure); });
    }
    void failed(const Failure& failure)  // The last row asks again.
    {
        failure.tip();
        // The extra row appears even where there are no letters: 0 + 1 gives a single row whose
        // tap asks again.
        m_list.resetCellNum(int(m_mails.size()) + 1);
    }
    void take(Mail::Kind kind, const Mail::Page& page, bool isFirst)
    {
        // An answer for the other tab can arrive after a switch and must not mix into this list.
        if (kind != m_kind)
            return;
        m_hasTurned = !isFirst;
        if (isFirst) {
            m_total = page.total;
            m_received = m_last = 0;
            m_mails.clear();
        }
        // Index of the last letter he had, or -1 for none. After ten letters it is 9, and that row
        // moves to the top with the new ones below it.
        const int before = int(m_mails.size()) - 1;
        for (const Mail::Entry& mail : page.mails) {
            if (templateOf(mail))
                m_mails.push_back(mail);
            else
                logLine("no letter " + std::to_string(mail.letter) + " of type " + std::to_string(mail.kind));
            // Moves on past unknown letters too, or a page ending in one would be asked for again
            // from too early a place.
            m_last = mail.id;
        }
        // Counts unknown letters as well, because the total does. With 2 of 3 received and one of
        // them unknown, the list has one letter and the row for more.
        m_received += int(page.mails.size());
        // A page without letters ends the list, whatever was counted before.
        m_hasMore = m_received < m_total && !page.mails.empty();
        // A page of nothing but unknown letters doesn't mean an empty mailbox while more can
        // follow.
        m_layout.emptyLabel.setVisible(m_mails.empty() && !m_hasMore);
        m_list.resetListByNumChange(int(m_mails.size()) + m_hasMore);
        if (!isFirst && before >= 0)
            m_list.showFromTop(before);
        read(kind);
    }
    // Clears the mark on the tab and the player's own count together, so that a scene opened later
    // doesn't show the mark again.
    void read(Mail::Kind kind)
    {
        const bool battle = kind == Mail::Battle;
        (battle ? m_tabs.mail_battle_notice : m_tabs.mail_system_notice).setVisible(false);
        (battle ? m_game.player.m_mail_battle : m_game.player.m_mail_system) = 0;
    }
    void show(MailRow& row, int index)
    {
        if (index < int(m_mails.size()))
            row.refresh(m_mails[size_t(index)]);
        else
            row.refreshAsMore();
    }

    std::vector<Mail::Entry> m_mails;  // Those that can be shown.
    // The total comes from the first page. The last id is where the next older page starts.
    int m_total = 0, m_received = 0, m_last = 0;
    bool m_hasMore = false, m_hasTurned = false;
    MailMailUpTabLayout m_tabs{subTop()};
    MailMailBgLayout m_layout{content()};
    // Has to stay below m_layout, whose list view its initialiser uses.
    TableViewExt& m_list;
    Mail::Kind m_kind;
    // Reads m_kind at each request, so it follows a change of tab without being set up anew.
    Refresher& m_refresher{add<Refresher>(m_game, [this] { return Mail::getMailList{m_kind}; })};
};

// Opens on the notices only if they alone have something unread; with both or neither unread the
// reports come first. The screen appears once the first page is there.
const StateScreen mails(GAME_STATE::STATE_MAIL, {OPENCHECK_TYPE::Mail}, [](StateChange& change) {
    const Player& player = change.game.player;
    const bool onlySystem = player.m_mail_system > 0 && player.m_mail_battle == 0;
    const Mail::Kind kind = onlySystem ? Mail::System : Mail::Battle;
    change.ask(Mail::getMailList{kind}, [&change, kind](const Mail::Page& first) {
        change.show(std::make_unique<MailScene>(change.game, kind, first));
    });
});

}
