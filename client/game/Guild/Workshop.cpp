// The guild's workshop makes one thing at a time, slowly or by night. What is done comes to the player when
// he looks in, or at once while he does.
#include "data/Texts.h"
#include "data/data_union_gongfang_union_gongfang.h"
#include "engine/Clock.h"
#include "game/Guild/Got.h"
#include "game/Guild/Raise.h"
#include "game/Guild/TimeCheck.h"
#include "game/Refresher.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/Things.h"

#include "layouts/guild/guild_zuofang_layer.h"

namespace {

using common::getLanguageString;

// Runs the workshop's window: starts a run, counts down its time, ends it early for gold and shows
// what was made. take() stores the server's state in m_workshop and m_run. From these showLines()
// fills the places and calls choose(), which goes on to showLine() and showTime(), so that one
// call redraws all about the lines. m_run tells what is being made, m_line which line is looked
// at. A run ends through end(), after the countdown or finish(), or when take() brings a newer
// state.
const data_union_gongfang_union_gongfang& rowOf(int line)
{
    return table<data_union_gongfang_union_gongfang>().get(line);
}

class GuildZuofangLayer final : public ShadeLayer {
public:
    GuildZuofangLayer(Game& game, const GuildWorkshop& workshop)
        : m_game(game)
        , m_guild(game.get<GuildMgr>())
    {
        m_layout.normal_build_btn.onTap([this] { start(WorkshopPace::Normal); });
        m_layout.fast_build_btn.onTap([this] { start(WorkshopPace::Fast); });
        for (size_t i = 0; i < m_layout.tab.size(); i++)
            m_layout.tab[i]->onTap([this, i] { choose(i); });
        for (Button* button : {&m_layout.normal_end_btn, &m_layout.fast_end_btn})
            button->onTap([this] { finish(); });
        m_layout.levelup_btn.onTap([this] { raise(); });
        m_layout.tag_close.onTap([this] { close(); });
        // The building's level and funds belong to GuildMgr, so they are redrawn on its signal and
        // not with the lines.
        m_guild.changed.connect(*this, [this] { showGuild(); });
        m_game.server.onReply<GuildWorkshop>(*this, [this](const GuildWorkshop& reply) { take(reply); });
        add<Refresher>(game, Guild::enterWorkShop());
        showGuild();
        take(workshop);
        popUp(m_frame);
    }

private:
    struct Run {
        int line = 0;  // 0: nothing is being made.
        WorkshopPace pace = WorkshopPace::Normal;
        double until = 0;  // By the steady clock.
    };

    void take(const GuildWorkshop& workshop)
    {
        m_workshop = workshop;
        // Cleared first, so an answer that says the workshop is idle leaves no former run behind.
        m_run = {};
        if (workshop.isIdle == 0)
            m_run = {workshop.line, workshop.pace, Clock::steady() + double(workshop.seconds)};
        // A run brings its own line to the front; when idle, the line the player chose last stays.
        if (m_run.line)
            m_line = m_run.line;
        showLines();
        // What was done meanwhile is shown above this window, which is only about to open.
        if (!workshop.rewards.empty())
            after(0s, [this, rewards = workshop.rewards] { showGot(m_game, rewards); });
    }
    // Null when m_line isn't among the lines, as with the 0 it has before the first choice.
    const WorkshopLine* current() const
    {
        const auto line = std::ranges::find(m_workshop.lines, m_line, &WorkshopLine::id);
        return line == m_workshop.lines.end() ? nullptr : &*line;
    }

    void showGuild() { showBuilding(m_layout, m_guild, GUILD_BUILD_TYPE::zuofang); }
    // While something is being made, the other lines are out of sight.
    void showLines()
    {
        // Falls back to the first line when m_line isn't found in the list.
        size_t chosen = 0;
        for (size_t i = 0; i < m_layout.line.size(); i++) {
            // The layout can have more places than there are lines. Those left over are hidden and
            // skipped, since their empty line has no row to look up in the table.
            const bool isThere = i < m_workshop.lines.size();
            const WorkshopLine line = isThere ? m_workshop.lines[i] : WorkshopLine();
            m_layout.line[i]->setVisible(isThere && (!m_run.line || m_run.line == line.id));
            if (!isThere)
                continue;
            m_layout.open[i]->setText(rowOf(line.id).unlock);
            m_layout.open[i]->setVisible(!line.isLocked);
            m_layout.lockText[i]->setText(rowOf(line.id).lock);
            m_layout.lock[i]->setVisible(line.isLocked);
            if (line.id == m_line)
                chosen = i;
        }
        // choose() reads the line with at(), which throws on an empty list.
        if (!m_workshop.lines.empty())
            choose(chosen);
    }
    void choose(size_t place)
    {
        m_line = m_workshop.lines.at(place).id;
        for (size_t i = 0; i < m_layout.tab.size(); i++)
            m_layout.tab[i]->setSelected(i == place);
        showLine();
    }
    void showLine()
    {
        // current() can't be null here: choose() is the one caller, and it has just taken m_line
        // from the list.
        const WorkshopLine& line = *current();
        const bool isIdle = m_run.line == 0, isSlow = m_run.pace == WorkshopPace::Normal;
        // A locked line doesn't tell what it would yield, whichever the count.
        const auto gain = [&line](int count) {
            return line.isLocked ? getLanguageString("@HintUndetermined")
                                 : getLanguageString("@Increase") + std::to_string(count)
                    + ResMgr::getItemNameByType(line.itemType, line.itemId);
        };
        for (Icon* icon : {&m_layout.normal_icon, &m_layout.fast_icon})
            icon->refreshIcon({.type = line.itemType, .id = line.itemId});
        m_layout.normal_add_lbl.setText(gain(line.normalNum));
        m_layout.fast_add_lbl.setText(gain(line.fastNum));
        for (Label* price : {&m_layout.normal_end_lbl, &m_layout.fast_end_lbl})
            price->setText(std::to_string(rowOf(line.id).end_cost_gold));
        m_layout.fast_build_lbl.setText(std::to_string(rowOf(line.id).fast_build_gold));

        m_layout.normal_notOpen.setVisible(line.isLocked);
        m_layout.fast_notOpen.setVisible(line.isLocked);
        // Each pace has its own half. During a slow run the slow half swaps its build button for
        // the time and the early end, while the fast half keeps its button, though disabled. When
        // idle both buttons are there, and enabled unless the line is locked.
        m_layout.normal_build_btn.setVisible(isIdle || !isSlow);
        m_layout.fast_build_node.setVisible(isIdle || isSlow);
        m_layout.normal_build_btn.setEnabled(isIdle && !line.isLocked);
        m_layout.fast_build_btn.setEnabled(isIdle && !line.isLocked);
        m_layout.normal_end_node.setVisible(!isIdle && isSlow);
        m_layout.fast_end_node.setVisible(!isIdle && !isSlow);
        m_layout.normal_time_lbl.setVisible(!isIdle && isSlow);
        m_layout.fast_time_lbl.setVisible(!isIdle && !isSlow);
        showRuns();
        showTime();
    }
    void showRuns()
    {
        m_layout.own_lbl.setText(std::to_string(m_game.player.m_gold));
        // Extra runs and their price appear once the free ones are used up: with 0 free and 2
        // extra the extra node is shown, with none of either both are hidden.
        m_layout.free_node.setVisible(m_workshop.freeRuns > 0);
        m_layout.free_lbl.setText(std::to_string(m_workshop.freeRuns));
        m_layout.extra_node.setVisible(m_workshop.freeRuns <= 0 && m_workshop.extraRuns > 0);
        m_layout.extra_lbl.setText(std::to_string(m_workshop.extraRuns));
        m_layout.extraGold_lbl.setText(std::to_string(m_workshop.extraCost));
    }
    void showTime()
    {
        Label& slow = m_layout.normal_time_lbl;
        Label& fast = m_layout.fast_time_lbl;
        // Both labels are stopped first, because the run may have ended or changed its pace since,
        // and the old countdown would go on and ask the server.
        countDown(slow, 0);
        countDown(fast, 0);
        if (m_run.line == 0)
            return;
        // Rounded up, so that the last part of a second is still waited for.
        const auto left = int64_t(std::ceil(m_run.until - Clock::steady()));
        // The copied until marks the run that was asked about. If m_run has another by the time of
        // the answer, the rewards are shown but the newer run is left as it is.
        checkTime(m_game, m_run.pace == WorkshopPace::Normal ? slow : fast, left, Guild::checkWorkShopTime(),
            [this, until = m_run.until](const WorkshopTime& reply) -> std::optional<int64_t> {
                if (m_run.until != until) {  // Another answer was first, perhaps without what was made.
                    showGot(m_game, reply.rewards);
                    return {};
                }
                if (reply.stillRuns)
                    return reply.seconds;
                end(reply.rewards);
                return {};
            });
    }

    void start(WorkshopPace pace)
    {
        enum : int { NoRuns = 2900027, TooPoorForMore = 2900050 };
        // Free runs go first and without a question. After them an extra run is offered at its
        // price, until those are used up too.
        if (m_workshop.freeRuns > 0)
            return run(pace);
        if (m_workshop.extraRuns <= 0)
            return ResMgr::showErr(NoRuns);
        // The question names one sum: an extra run at 20 with a fast price of 50 asks for 70, and
        // a normal one for 20.
        const int fast = pace == WorkshopPace::Fast ? rowOf(m_line).fast_build_gold : 0;
        CostTipMsgBox::open(m_workshop.extraCost + fast, "@GuildOneMoreRun", *this, [this, pace] {
            if (m_game.player.m_gold < m_workshop.extraCost)
                return ResMgr::showErr(TooPoorForMore);
            run(pace);
        });
    }
    void run(WorkshopPace pace)
    {
        constexpr int s_tooPoor = 2900047;
        // Only the fast pace has a price of its own, so a normal run isn't checked against the
        // player's gold here.
        if (pace == WorkshopPace::Fast && m_game.player.m_gold < rowOf(m_line).fast_build_gold)
            return ResMgr::showErr(s_tooPoor);
        m_game.server.send(
            Guild::unionWorkShopProduct{m_guild.guild().id, pace, m_line}, *this,
            [this, pace](const WorkshopStarted& reply) {
                // The counts and the next price are taken from the answer, not reckoned here, so
                // they agree with the server's.
                m_workshop.freeRuns = reply.freeRuns;
                m_workshop.extraRuns = reply.extraRuns;
                m_workshop.extraCost = reply.extraCost;
                m_run = {m_line, pace, Clock::steady() + double(reply.seconds)};
                // Hides the other lines now that m_run is set and, by way of choose(), starts the
                // countdown.
                showLines();
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void finish()
    {
        constexpr int s_tooPoor = 2900051;
        if (m_game.player.m_gold < rowOf(m_line).end_cost_gold)
            return ResMgr::showErr(s_tooPoor);
        // No line is named in the request, just the guild: the workshop makes one thing at a time.
        m_game.server.send(
            Guild::unionWorkShopGetReward{m_guild.guild().id}, *this,
            [this](const WorkshopFinished& reply) { end(reply.rewards); },
            [](const Failure& failure) { failure.tip(); });
    }
    void end(const std::vector<RewardTriple>& products)
    {
        // Cleared before showLines(), so that the redraw stops the countdown, brings the other
        // lines back and offers the build buttons again.
        m_run = {};
        showLines();
        if (products.empty())  // An answer that was lost has told of them.
            takeIn(m_game);
        showGot(m_game, products);
    }
    void raise()
    {
        raiseBuilding<Guild::enterWorkShop>(
            m_game, GUILD_BUILD_TYPE::zuofang, *this, [this](const BuildingRaised& raised) {
                // The answer may come without lines; then the former ones stay.
                m_workshop.lines = raised.lines.value_or(m_workshop.lines);
                showLines();
            });
    }

    Game& m_game;
    GuildMgr& m_guild;
    GuildWorkshop m_workshop;
    Run m_run;
    // The id of the chosen line and not its place, so the choice holds when the list comes in
    // another order.
    int m_line = 0;
    // Declared before the layout, which is built into it.
    Node& m_frame{addFrame({616, 748})};
    GuildGuildZuofangLayerLayout m_layout{m_frame};
};

}

void openWorkshop(Game& game)
{
    // Asked in the scene's name, since the window is only made from the answer.
    game.server.send(
        Guild::enterWorkShop(), *Stage::get().scene(),
        [&game](const GuildWorkshop& reply) { openPopup(std::make_unique<GuildZuofangLayer>(game, reply)); },
        [](const Failure& failure) { failure.tip(); });
}
