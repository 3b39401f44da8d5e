// When the guild's feasts start by themselves. The officers set an hour and a minute for each.
#include "data/Texts.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/Welfare.h"
#include "game/Refresher.h"
#include "network/messages/union/welfare.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/Words.h"

#include "layouts/guild/guild_AT_ChooseTime.h"
#include "layouts/guild/guild_guildAutoTime_item.h"
#include "layouts/guild/guild_guildFuli_bg.h"

namespace {

using common::getLanguageString;

// An hour, or a minute by tens.
class GuildAutoTimeChoose final : public ShadeLayer {
public:
    struct Params {
        std::string_view title;
        // value is both the time to begin with and the one handed to chosen. It stays between 0
        // and most, which is in the same unit: 23 for hours, 50 for minutes.
        int value = 0, most = 0;
        bool isMinute = false;
        std::function<void(int)> chosen;
    };
    explicit GuildAutoTimeChoose(Params params)
        : m_params(std::move(params))
    {
        m_layout.titleLabel.setText(getLanguageString(m_params.title));
        for (const auto& [button, step] : {std::pair{&m_layout.add1_btn, 1}, {&m_layout.add10_btn, 10},
                 {&m_layout.reduce1_btn, -1}, {&m_layout.reduce10_btn, -10}})
            button->onTap([this, step = step] { change(step); });
        // Without the single steps, a minute that begins at a multiple of ten stays one, since
        // both limits, 0 and 50, are such multiples too.
        m_layout.add1_btn.setVisible(!m_params.isMinute);
        m_layout.reduce1_btn.setVisible(!m_params.isMinute);
        m_layout.confirmBtn.onTap([this] {
            // The callback is a member, so it is copied before close() and called from the copy.
            const Params params = m_params;
            close();
            params.chosen(params.value);
        });
        for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
            refuse->onTap([this] { close(); });
        // A step of 0 writes the first value into the label and can't set off the message about
        // the limit.
        change(0);
        popUp(m_frame);
    }

private:
    // Going up from the limit gives a message, while going below 0 just stops there. From 18 hours
    // a step of 10 is cut to 23, and the next tap on plus says that this is the last.
    void change(int by)
    {
        enum : int { LastHour = 2900102, LastMinute = 2900103 };
        if (by > 0 && m_params.value == m_params.most)
            return ResMgr::showErr(m_params.isMinute ? LastMinute : LastHour);
        m_params.value = std::clamp(m_params.value + by, 0, m_params.most);
        m_layout.count_lbl.setText(twoDigits(m_params.value));
    }

    Params m_params;
    Node& m_frame{addFrame({520, 320})};
    GuildGuildATChooseTimeLayout m_layout{m_frame};
};

struct ShownStart : AutoStart {
    int picked = 0;  // The time that stands there, in minutes after midnight. Perhaps it isn't set yet.
};

// A tap changes nothing in the row itself. It goes through Calls to the layer, which changes its
// list and reloads, and refresh() then brings the new time back here.
class StartRow final : public Node {
public:
    struct Calls {
        // pick changes just the time on the two buttons. set goes on to a question and then to the
        // server.
        std::function<void(int id, int minutes)> pick, set;
        std::function<void(int id)> cancel;
    };
    explicit StartRow(const Calls& calls)
    {
        m_layout.hour_btn.onTap([this, pick = calls.pick] {
            constexpr int s_last = 23;
            // A new hour keeps the minutes: with 630 picked, which is 10:30, choosing 18 gives 18
            // * 60 + 30 = 1110, or 18:30.
            choose({.title = "@contentautosettinghour",
                .value = m_picked / 60,
                .most = s_last,
                .chosen = life().bind([this, pick](int hour) { pick(m_id, hour * 60 + m_picked % 60); })});
        });
        m_layout.minute_btn.onTap([this, pick = calls.pick] {
            constexpr int s_last = 50;
            // The whole division drops the old minutes: 630 / 60 * 60 is 600, so choosing 50 gives
            // 650, or 10:50.
            choose({.title = "@contentautosettingmin",
                .value = m_picked % 60,
                .most = s_last,
                .isMinute = true,
                .chosen
                = life().bind([this, pick](int minute) { pick(m_id, m_picked / 60 * 60 + minute); })});
        });
        m_layout.set_btn.onTap([this, set = calls.set] { set(m_id, m_picked); });
        m_layout.cancel_btn.onTap([this, cancel = calls.cancel] { cancel(m_id); });
    }
    void refresh(const ShownStart& start)
    {
        m_picked = start.picked;
        // The button callbacks read m_id and m_picked when tapped, so a row that is filled anew
        // acts for the entry it shows now.
        m_id = start.id;
        m_layout.title_lbl.setText(start.name);
        m_layout.auto_lbl.setText(getLanguageString("@contentAutoqinglong", start.name));
        m_layout.time_lbl.setText(getLanguageString("@contentqinglongtime", start.name));
        // This label tells the time in force; the two buttons below tell the picked one, which may
        // differ until it is set.
        showStart(m_layout.now_lbl, start.time);
        m_layout.hour_btn.setTitle(twoDigits(m_picked / 60));
        m_layout.minute_btn.setTitle(twoDigits(m_picked % 60));
        // A time that is set must be cancelled before another can be set from here. With isSet at
        // 1 but no time, both buttons are off.
        m_layout.set_btn.setEnabled(start.isSet != 1);
        m_layout.cancel_btn.setEnabled(start.isSet == 1 && start.time >= 0);
        showStatus(start);
    }

private:
    static void choose(GuildAutoTimeChoose::Params params)
    {
        openPopup(std::make_unique<GuildAutoTimeChoose>(std::move(params)));
    }
    void showStatus(const AutoStart& start)
    {
        // Every status other than 1 reads as over. A kind that is neither Feast nor Dragon leaves
        // the label empty.
        const bool isToCome = start.status == 1;
        std::string_view words = "";
        if (start.kind == AutoStart::Feast)
            words = isToCome ? "@contentshaokaonotbegin" : "@contentshaokaoisover";
        else if (start.kind == AutoStart::Dragon)
            words = isToCome ? "@contentqinglongnotbegin" : "@contentqinglongisover";
        m_layout.state_lbl.setText(words.empty() ? std::string() : getLanguageString(words));
        m_layout.state_lbl.setColor(textStyle(isToCome ? "accent" : "good").color);
    }

    int m_id = 0, m_picked = 0;
    GuildGuildGuildAutoTimeItemLayout m_layout{*this};
};

// Keeps the list of starts that the rows are drawn from. The server's answers pass through
// shown(), which joins them with what the player has picked. set() and cancel() change nothing
// here by themselves: the AutoStart handler of the constructor does it when the answer comes.
class GuildAutoTimeLayer final : public ShadeLayer {
public:
    GuildAutoTimeLayer(Game& game, const AutoStarts& starts)
        : m_game(game)
        , m_frame(addFrame(welfareWindow(starts.list.size(), 250)))
        , m_rows(addRows<StartRow>(
              m_layout.list_node, 0, [this](StartRow& row, int i) { row.refresh(m_starts[size_t(i)]); },
              [this] {
                  return std::make_unique<StartRow>(
                      StartRow::Calls{[this](int id, int minutes) { pick(id, minutes); },
                          [this](int id, int minutes) { askToSet(id, minutes); },
                          [this](int id) { cancel(id); }});
              }))
    {
        m_layout.titleLabel.setText(getLanguageString("@btnGuildAutoOption"));
        m_layout.tag_close.onTap([this] { close(); });
        m_game.server.onReply<AutoStarts>(*this, [this](const AutoStarts& reply) { show(reply); });
        add<Refresher>(game, Guild::autoState());
        m_game.server.onReply<AutoStart>(*this, [this](const AutoStart& changed) {
            // The entry is found by its kind and replaced as a whole; a kind that isn't in the
            // list is passed over.
            for (ShownStart& start : m_starts)
                if (start.kind == changed.kind)
                    start = shown(changed);
            m_rows.reloadData();
        });
        show(starts);
        popUp(m_frame);
    }

private:
    void show(const AutoStarts& reply)
    {
        // Built apart from m_starts, because shown() still looks up the former entries there.
        std::vector<ShownStart> starts;
        for (const AutoStart& start : reply.list)
            starts.push_back(shown(start));
        m_starts = std::move(starts);
        m_rows.resetListByNumChange(int(m_starts.size()));
        m_rows.reloadData();
    }
    // What he has picked stands there until another time is set.
    ShownStart shown(const AutoStart& start) const
    {
        const auto before = std::ranges::find(m_starts, start.id, &AutoStart::id);
        // The pick is kept while the server tells the same time and isSet. With 600 in force and
        // 1110 picked, another answer of 600 keeps 1110, but one of 1200 puts 1200 on the buttons.
        // A time of -1 starts them at 0, or 00:00.
        const bool isSame
            = before != m_starts.end() && before->time == start.time && before->isSet == start.isSet;
        return {start, isSame ? before->picked : std::max(0, start.time)};
    }
    void pick(int id, int minutes)
    {
        // The entry may have left the list while the time was being chosen; then the choice is
        // dropped.
        if (const auto start = std::ranges::find(m_starts, id, &AutoStart::id); start != m_starts.end())
            start->picked = minutes;
        m_rows.reloadData();
    }
    void askToSet(int id, int minutes)
    {
        // The minutes are copied into the question, so an answer that changes the row meanwhile
        // can't change what is being confirmed.
        MsgBoxEx::Params params{.confirmFunc = [this, id, minutes](MsgBoxEx& box) {
            box.close();
            set(id, minutes);
        }};
        params.resTable.push_back(rowOf(words("@contentautosettingconfirm1")));
        params.resTable.push_back(
            rowOf(words(getLanguageString("@contentautosettingconfirm2", timeOfDay(minutes)), "good")));
        params.resTable.push_back(rowOf(words("@contentautosettingconfirm3", "accent")));
        openPopup(std::make_unique<MsgBoxEx>(std::move(params)));
    }
    void set(int id, int minutes)
    {
        // The reply handler is empty because the one for AutoStart in the constructor stores the
        // change and redraws.
        m_game.server.send(
            Guild::setTimeState{id, minutes}, *this, [](const AutoStart&) {},
            [](const Failure& failure) { failure.tip(); });
    }
    void cancel(int id)
    {
        m_game.server.send(
            Guild::cancelAutoState{id}, *this, [](const AutoStart&) {},
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    std::vector<ShownStart> m_starts;
    // The order of these members matters: the layout is built into the frame, and the rows into
    // the layout's list_node.
    Node& m_frame;
    GuildGuildGuildFuliBgLayout m_layout{m_frame};
    TableViewExt& m_rows;
};

}

void openStartTimes(Game& game)
{
    // The scene owns this request, as the window doesn't exist before the answer comes.
    game.server.send(
        Guild::autoState(), *Stage::get().scene(),
        [&game](const AutoStarts& starts) { openPopup(std::make_unique<GuildAutoTimeLayer>(game, starts)); },
        [](const Failure& failure) { failure.tip(); });
}
