// The player's people in five lists: friends, others he may get to know, gifts, requests, and those he
// doesn't want to hear.
#include "data/Texts.h"
#include "data/data_config_config.h"
#include "game/BaseScene.h"
#include "game/Friend/FriendCell.h"
#include "game/GameStateManager.h"
#include "game/Refresher.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"

#include "layouts/friend/friend_list_bg.h"
#include "layouts/friend/friend_up_tab.h"

namespace {

using Search = FriendModel::Search;
using List = FriendModel::List;

// Shows what FriendModel holds and passes taps on to it; the scene keeps no entries of its own.
// Each list's view is built when its tab is first opened and then kept, hidden while another is
// shown.
class FriendScene final : public BaseScene {
public:
    explicit FriendScene(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_friends(game.get<FriendModel>())
    {
        // Tabs count from 0 and List from 1: the third tab gives 2, which opens List(3), the
        // gifts.
        CtrlBtnGroupAsMenu({&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3, &m_tabs.tab4, &m_tabs.tab5},
            [this](int tab) { open(List(tab + 1)); });
        m_layout.search_btn.onTap([this] { m_friends.search(m_searchBy, m_layout.edit.text()); });
        m_layout.more_btn.onTap([this] { m_friends.showOthers(); });
        m_layout.receive_all.onTap([this] { m_friends.takeGifts(); });
        m_layout.agree_all.onTap([this] { m_friends.acceptAll(); });
        m_layout.reject_all.onTap([this] { m_friends.rejectAll(); });
        CtrlBtnGroupAsMenu(m_layout.search, [this](int by) { searchBy(Search(by)); });
        searchBy(Search::ById);

        m_friends.changed.connect(*this, [this](List list) { show(list); });
        m_friends.found.connect(*this, [this] {
            // Found strangers may come before their tab was ever opened, and then there is no view
            // to scroll.
            if (m_lists[List::Strangers])
                m_lists[List::Strangers]->toTop();
        });
        add<Refresher>(game, friend_::getFriendList());
        // Sets the badges and counts of tabs that haven't been opened; show passes over a view
        // that is still missing.
        for (const List list : {List::Friends, List::Gifts, List::Requests})
            show(list);
        open(List::Friends);
        constexpr auto s_pollEvery = 5s;
        m_friends.poll();
        every(s_pollEvery, [this] { m_friends.poll(); });
    }

private:
    void open(List list)
    {
        m_shown = list;
        // strip[i] belongs to list i + 1, so Gifts = 3 shows strip[2] alone.
        for (size_t i = 0; i < m_layout.strip.size(); i++)
            m_layout.strip[i]->setVisible(int(i) + 1 == list);
        if (!m_lists[list])
            m_lists[list] = &build(list);
        for (TableViewExt* const other : m_lists)
            if (other)
                other->setVisible(other == m_lists[list]);
        // Comes last, since show needs m_shown for the empty label and the view for its rows, and
        // a new view starts with none.
        show(list);
    }

    // Makes the view with 0 rows; the caller's show gives it the real count. The height is what
    // the content leaves below the strip.
    TableViewExt& build(List list)
    {
        // The black list has no strip above it.
        const float strip = list == List::Black ? 10 : m_layout.infoView.size().height;
        Node& place = m_layout.list_view;
        place.setSize(place.size().width, content().size().height - strip);
        if (list == List::Requests)
            return addRows<FriendRequestCell>(
                place, 0, [this, list](FriendRequestCell& row, int i) { row.refresh(entry(list, i)); },
                [this] { return std::make_unique<FriendRequestCell>(m_friends); });
        return addRows<FriendCell>(
            place, 0, [this, list](FriendCell& row, int i) { row.refresh(entry(list, i)); },
            [this, list, &place] { return std::make_unique<FriendCell>(m_game, list, place); });
    }
    // The index must be below the list's present size, which is why show hands each new count to
    // the view.
    const friend_::Entry& entry(List list, int index) { return m_friends.list(list)[size_t(index)]; }

    // Works for a list that isn't open too: its badge and counts are set, while the rows need a
    // built view and the empty label follows only the list in m_shown.
    void show(List list)
    {
        const int count = int(m_friends.list(list).size());
        if (TableViewExt* const view = m_lists[list])
            view->resetListByNumChange(count);
        if (list == m_shown)
            m_layout.emptyLabel.setVisible(count == 0);
        const int waiting = m_friends.waiting(list);
        // List starts at 1 and the badges at 0: Requests = 4 uses redBg[3].
        m_tabs.redBg[size_t(list) - 1]->setVisible(waiting > 0);
        m_tabs.num[size_t(list) - 1]->setText(std::to_string(waiting));
        if (list == List::Friends) {
            m_layout.curNum.setText(std::to_string(count));
            m_layout.maxNum.setText("/" + std::to_string(table<data_config_config>()[1].max_friend_num));
        } else if (list == List::Gifts) {
            m_layout.rest_claim_time.setText(std::to_string(m_friends.claimsLeft()));
            m_layout.receive_all.setEnabled(m_friends.claimsLeft() > 0);
        } else if (list == List::Requests) {
            m_layout.requestNum.setText(std::to_string(count));
        }
    }

    // Changing the way of searching also drops the search under way and its text, so that
    // showOthers doesn't go on with a search made the other way.
    void searchBy(Search by)
    {
        m_searchBy = by;
        m_friends.endSearch();
        m_layout.edit.setText("");
        m_layout.edit.setPlaceholder(
            common::getLanguageString(by == Search::ById ? "@FriendIdSearch" : "@FriendNickSearch"));
    }

    FriendModel& m_friends;
    List m_shown = List::Friends;
    Search m_searchBy = Search::ById;
    // One place for each List value; place 0 is never filled, as List starts at 1, and the others
    // are null until opened.
    std::array<TableViewExt*, 6> m_lists{};
    FriendFriendUpTabLayout m_tabs{subTop()};
    FriendFriendListBgLayout m_layout{content()};
};

const StateScreen friends(GAME_STATE::STATE_FRIENDS, [](StateChange& change) {
    change.game.get<FriendModel>().forgetOthers();  // It hears the answer.
    // The scene is made only once the answer is there, so its constructor can draw the lists at
    // once.
    change.ask(friend_::getFriendList(),
        [&change](const friend_::Lists&) { change.show(std::make_unique<FriendScene>(change.game)); });
});

}
