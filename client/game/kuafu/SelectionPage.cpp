// Whom the player can challenge for points.
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "game/GameModel.h"
#include "game/PageMemoModel.h"
#include "game/kuafu/DefenceLog.h"
#include "game/kuafu/PlayerRow.h"
#include "game/kuafu/WarPage.h"
#include "game/kuafu/WarTeams.h"
#include "rules/WarRules.h"
#include "utility/CountBox.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/xuanba_xuanba_bg.h"

namespace {

using common::getLanguageString;

// Holds the last list of rivals in m_list, from which the points, the tries, the pause and the
// rows are all worked out. Lists come in by two messages, the regular question and the reset, and
// both end in show(). The buttons check the stage first, since it may have ended while the page
// was open.
class SelectionPage final : public WarPage {
public:
    explicit SelectionPage(const Place& place)
        : WarPage(place)
    {
        m_layout.refresh_countdown.onTap([this] {
            if (m_war.isStill(WarStage::Selection))
                m_game.server.send(
                    cross::crossReset(), *this, [](const cross::Players&) {},
                    [](const Failure& failure) { failure.tip(); });
        });
        m_layout.defend_info_Btn.onTap([this] {
            // The log is handed mayFight() as a function, so that it checks the tries as they are
            // at that moment and not when it was opened.
            if (m_war.isStill(WarStage::Selection))
                openDefenceLog(m_game, [this] { return mayFight(); });
        });
        m_layout.buy_times_btn.onTap([this] {
            if (m_war.isStill(WarStage::Selection))
                offerTries();
        });
        m_game.server.onReply<cross::crossRankList>(
            *this, [this](const cross::Players& reply, const cross::crossRankList& asked) {
                // The ranking uses the same message with another value, and its answer must not
                // replace the rivals.
                if (asked.which == cross::crossRankList::Rivals)
                    show(reply);
            });
        m_game.server.onReply<cross::crossReset>(
            *this, [this](const cross::Players& reply, const cross::crossReset&) {
                // The new list is shown before the scroll goes to its top, as the rows on display
                // are the old ones until then.
                show(reply);
                m_players.toTop();
                m_game.get<PageMemoModel>().clear(s_page);  // That was a place in the old list.
            });
        m_game.get<PageMemoModel>().keep(s_page, m_players);
        m_refresher.setQuestions(cross::crossRankList());  // Others attack him.
        // The countdown is worked out afresh each second from the time in m_list, so it can't
        // drift; the call below fills in the first second.
        every(1s, [this] { showPause(); });
        showPause();
    }

private:
    void show(const cross::Players& list)
    {
        // Replaced first, as everything after it reads m_list, the rows included.
        m_list = list;
        m_layout.jifen_num.setText(std::to_string(list.points));
        m_layout.rank_num.setText(std::to_string(list.rank));
        showTries();
        showPause();
        m_players.resetListByNumChange(int(list.players.size()));
    }

    int tries() const
    {
        // With 10 as the setting, 3 bought and 12 used, 1 is left. More used than granted counts
        // as none.
        return std::max(0, WarRules::setting(WarRules::Challenges) + (m_list.bought - m_list.used));
    }
    void showTries() { m_layout.time_num.setText(std::to_string(tries())); }
    // Not a mere question: it also shows the tip when no try is left, so call it only in answer to
    // a tap.
    bool mayFight() const
    {
        if (tries() < 1)
            show_tip_label("@NotDareNumber");
        return tries() > 0;
    }

    void showPause()
    {
        const double left = m_game.get<GameModel>().getRestTimeInMS(m_list.nextList);
        // An empty sign means that no list has come yet. The button then has its usual title but
        // is disabled; with a list it shows the time left until it can be pressed.
        const bool isOver = left <= 0 && !m_list.sign.empty();
        m_layout.refresh_countdown.setEnabled(isOver);
        m_layout.refresh_countdown.setTitle(isOver || m_list.sign.empty()
                ? getLanguageString("@ShuaXinDuiShou")
                : format_time(int64_t(left)));
    }

    void challenge(const cross::Player& rival)
    {
        // The order matters: once the stage is over, mayFight() isn't reached and no tip about
        // tries appears. The list's sign goes along with the rival.
        if (m_war.isStill(WarStage::Selection) && mayFight())
            openWarFoe(m_game, {.player = rival, .sign = m_list.sign}, life().bind([this] { ask(); }));
    }

    void offerTries()
    {
        if (m_list.sign.empty())  // The list was lost, and with it what he has bought.
            return ask();
        if (forSale() < 1)
            return ResMgr::showErr(s_soldOut);
        // A function and not a value, so each call takes the number for sale and the gold as they
        // are then. The price function gets its own copy of the number bought, as the price of the
        // next tries depends on it.
        const auto offer = [this] {
            return CountBox::Params{
                .name = getLanguageString("@SelectBuyNumber", getLanguageString("@kuafuChallegeTimes")),
                .have = getLanguageString("@WarTriesForSale", forSale()),
                .most = forSale(),
                .beyond = "@MaxBuyNumber",
                .cost
                = [bought = m_list.bought](int count) { return WarRules::price().ofNext(count, bought); },
                .money = m_game.player.m_gold,
                .tooDear = table<data_error_error>()[s_noGold].prompt};
        };
        CountBox::open(offer, *this, [this](int count) { buy(count); });
    }
    int forSale() const { return std::max(0, WarRules::setting(WarRules::ForSale) - m_list.bought); }
    void buy(int count)
    {
        // Worked out before the question is sent, because a new list may change m_list.bought
        // before the answer comes.
        const int64_t cost = WarRules::price().ofNext(count, m_list.bought);
        using Reply = cross::buyBattleNumber::Reply;
        m_game.server.send(
            cross::buyBattleNumber{count}, *this,
            [this, count, cost](const Reply& reply) {
                // Both refusals come as regular answers and not as a Failure, so they must be
                // sorted out before gold and tries are changed.
                if (reply.answer == Reply::SoldOut)
                    return ResMgr::showErr(s_soldOut);
                if (reply.answer == Reply::TooMany)
                    return ResMgr::showErr(s_tooMany);
                m_game.player.m_gold -= cost;
                m_list.bought += count;
                showTries();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    static constexpr auto s_page = "xuanba_list";
    static constexpr int s_soldOut = 1602, s_tooMany = 1500706, s_noGold = 100004;

    cross::Players m_list;
    KuafuXuanbaXuanbaBgLayout m_layout{*this};
    // Declared after m_list and m_layout, which it needs; the rows read m_list by index.
    TableViewExt& m_players = addRows<WarPlayerRow>(
        m_layout.xuanba_listView, 0,
        [this](WarPlayerRow& row, int index) {
            const cross::Player& player = m_list.players[size_t(index)];
            row.refresh(player);
            // Must follow refresh(), which shows the button again. A rival who is no longer open
            // gets the success text in its place.
            row.tellOutcome(m_list.isOpen(player) ? "" : "@SuccessLabel");
        },
        [this] {
            return std::make_unique<WarPlayerRow>(
                WarPlayerRow::For::Challenge, [this](const cross::Player& rival) { challenge(rival); });
        });
};

}

std::unique_ptr<WarPage> makeSelection(const WarPage::Place& place)
{
    return std::make_unique<SelectionPage>(place);
}
