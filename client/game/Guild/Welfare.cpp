// What the guild does for its members: the gift of the week, and the feast around the fire.
#include "game/Guild/Welfare.h"
#include "data/Texts.h"
#include "data/data_union_fuli_union_fuli.h"
#include "engine/Clock.h"
#include "game/Guild/Got.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/TimeCheck.h"
#include "network/messages/union/welfare.h"
#include "rules/TableTexts.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_guildFuli_bg.h"
#include "layouts/guild/guild_guildFuli_item.h"
#include "layouts/guild/guild_guildFuli_reward_msgBox.h"

namespace {

using common::getLanguageString;
using State = GuildWelfare::State;

// Shows what the guild offers its members and carries out what they tap: taking a reward or
// starting an activity. openWelfare asks for the list, GuildFuliLayer keeps it in m_list, and
// answers replace or change that list before the rows are drawn from it again. A row hands back
// just its id. While the feast is open, its label counts down to m_feastEnds, and then the server
// is asked whether it is really over. The functions at the end write times and measure windows,
// also for the setting of start times.
void write(Node& place, std::string_view markup, const std::vector<std::string>& values = {})
{
    // A row is refreshed many times, and without this the texts would pile up on each other.
    place.removeChildren();
    auto text = getRichText(readMarkup(numberedSlots(markup), values), place.size().width);
    text->setPosition(0, place.size().height - text->offset());
    place.add(std::move(text));
}

class WelfareRow final : public Node {
public:
    WelfareRow(std::function<void(int welfare)> take, std::function<void(int welfare)> open)
    {
        m_layout.reward_btn.onTap([this, take] { take(m_id); });
        m_layout.open_btn.onTap([this, open] { open(m_id); });
    }
    void refresh(const GuildWelfare& welfare, bool isOfficer)
    {
        m_id = welfare.id;
        const bool isFeast = welfare.id == GuildWelfare::Feast, isOpen = welfare.state == State::Open;
        m_layout.picture.setPicture(isFeast ? "icon/feast.png" : "icon/signin.png");
        if (const auto* words = table<data_union_fuli_union_fuli>().find(welfare.id)) {
            m_layout.title_lbl.setText(words->title);
            write(m_layout.content_node, words->content,
                {std::to_string(welfare.stamina), std::to_string(welfare.endurance)});
            write(m_layout.need_node, words->need);
            write(m_layout.cost_node, words->cost);
        }
        m_layout.auto_node.setVisible(welfare.canStart == 1);
        showStart(m_layout.auto_lbl, welfare.start);
        m_layout.time_node.setVisible(isFeast && isOpen);
        // In each of the three states one of these five stands there: when Open the button or the
        // mark that it was taken, when Waits the button for officers or the mark for others, when
        // Ended its own mark.
        m_layout.reward_btn.setVisible(isOpen && welfare.canTake);
        m_layout.hasGet_tag.setVisible(isOpen && !welfare.canTake);
        m_layout.open_btn.setVisible(welfare.state == State::Waits && isOfficer);
        m_layout.notOpen_tag.setVisible(welfare.state == State::Waits && !isOfficer);
        m_layout.hasEnd_tag.setVisible(welfare.state == State::Ended);
    }
    // The layer runs the countdown on this label, because the end of the feast is known there and
    // not in the row.
    Label& time() { return m_layout.time_lbl; }

private:
    int m_id = 0;
    GuildGuildGuildFuliItemLayout m_layout{*this};
};

class FeastBox final : public ShadeLayer {
public:
    FeastBox(int stamina, int endurance)
    {
        m_layout.tili_lbl.setText("+" + std::to_string(stamina));
        m_layout.naili_lbl.setText("+" + std::to_string(endurance));
        for (Button* button : {&m_layout.confirmBtn, &m_layout.tag_close})
            button->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    Node& m_frame{addFrame({520, 330})};
    GuildGuildGuildFuliRewardMsgBoxLayout m_layout{m_frame};
};

class GuildFuliLayer final : public ShadeLayer {
public:
    GuildFuliLayer(Game& game, const GuildWelfareList& reply)
        : m_game(game)
        , m_guild(game.get<GuildMgr>())
        , m_frame(addFrame(welfareWindow(reply.list.size(), 288)))
        , m_rows(addRows<WelfareRow>(
              m_layout.list_node, 0, [this](WelfareRow& row, int i) { show(row, m_list[size_t(i)]); },
              [this] {
                  return std::make_unique<WelfareRow>(
                      [this](int id) { take(id); }, [this](int id) { open(id); });
              }))
    {
        m_layout.tag_close.onTap([this] { close(); });
        m_game.server.onReply<GuildWelfareList>(
            *this, [this](const GuildWelfareList& news) { show(news.list); });
        show(reply.list);
        popUp(m_frame);
    }

private:
    void show(const std::vector<GuildWelfare>& list)
    {
        // Stored before the rows are reloaded, since they read m_list by their index.
        m_list = list;
        m_refresher.askIn(OTHERS_ACT);  // Any officer may light the fire.
        for (const GuildWelfare& welfare : list)
            if (welfare.seconds > 0)
                m_feastEnds = Clock::steady() + double(welfare.seconds);
        m_rows.resetListByNumChange(int(list.size()));
        m_rows.reloadData();
    }
    void show(WelfareRow& row, const GuildWelfare& welfare)
    {
        row.refresh(welfare, m_guild.guild().job >= GUILD_JOB_TYPE::assistant);
        // The label may still be counting for what the row showed before, so it is set to 0 here.
        if (welfare.id != GuildWelfare::Feast || welfare.state != State::Open)
            return countDown(row.time(), 0);
        // Rounded up, so that the server isn't asked too early: with 0.3 seconds left, 1 is
        // counted.
        checkTime(
            m_game, row.time(), int64_t(std::ceil(m_feastEnds - Clock::steady())),
            Guild::checkTime{welfare.id},
            [this, id = welfare.id](const GuildFeastTime& reply) -> std::optional<int64_t> {
                // Seconds of 0 while it still runs make askTime ask again after 5 seconds; the
                // empty value further down ends the asking.
                if (reply.stillRuns)
                    return reply.seconds;
                after(0s, [this, id] {  // The row's label is busy.
                    change(id, [](GuildWelfare& feast) { feast.state = State::Ended; });
                });
                return {};
            },
            format_time_to_min);
    }

    // The id must be in m_list, as the result of the search is dereferenced unchecked. take() and
    // open() pass the id of a row that was filled from that list.
    const GuildWelfare& find(int id) const { return *std::ranges::find(m_list, id, &GuildWelfare::id); }
    // Looks the entry up by id when the answer arrives, because the list may have been replaced
    // since the question was sent. If the id is gone, the rows are merely redrawn.
    template <class Change> void change(int id, const Change& change)
    {
        for (GuildWelfare& welfare : m_list)
            if (welfare.id == id)
                change(welfare);
        m_rows.reloadData();
    }

    void take(int id)
    {
        constexpr int s_tooPoor = 2900014;
        // The weekly gift is paid from the member's own contribution, so that is checked here.
        // Other ids go straight to the server.
        if (id == GuildWelfare::Weekly && m_guild.guild().contribution < find(id).cost)
            return ResMgr::showErr(s_tooPoor);
        m_game.server.send(
            Guild::getReward{id}, *this,
            [this, id](const GuildWelfareTaken& reply) {
                change(id, [](GuildWelfare& welfare) { welfare.canTake = 0; });
                // The feast's serving is added to the player in eat() and has a box of its own;
                // other rewards go to showGot.
                if (id == GuildWelfare::Feast)
                    eat(reply.rewards);
                else
                    showGot(m_game, reply.rewards);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void eat(const std::vector<RewardTriple>& serving)
    {
        // Gives 0 for a power that isn't in the serving, so the sums and the box work with one of
        // them or neither.
        const auto count = [&](int power) {
            const auto found = std::ranges::find(serving, power, &RewardTriple::id);
            return found == serving.end() ? 0 : found->num;
        };
        constexpr int s_stamina = 3, s_endurance = 4;
        m_game.player.m_strength += count(s_stamina);
        m_game.player.m_energy += count(s_endurance);
        openPopup(std::make_unique<FeastBox>(count(s_stamina), count(s_endurance)));
    }
    void open(int id)
    {
        constexpr int s_tooPoor = 2900015;
        // Opening is measured against the guild's funds, unlike take(), which looks at the
        // member's contribution.
        if (m_guild.guild().funds < find(id).cost)
            return ResMgr::showErr(s_tooPoor);
        m_game.server.send(
            Guild::openActivities{id}, *this,
            [this, id](const GuildFeastOpened& reply) {
                // Set before change(), which redraws the rows and so starts the countdown from
                // this value.
                m_feastEnds = Clock::steady() + double(reply.seconds);
                change(id, [](GuildWelfare& feast) {
                    feast.state = State::Open;
                    feast.canTake = 1;
                });
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    const GuildMgr& m_guild;
    std::vector<GuildWelfare> m_list;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::enterWelfare())};
    double m_feastEnds = 0;  // By the steady clock.
    // The frame must come before the layout built into it, and the layout before the rows that are
    // put into its list_node.
    Node& m_frame;
    GuildGuildGuildFuliBgLayout m_layout{m_frame};
    TableViewExt& m_rows;
};

}

void showStart(Label& label, int minutes)
{
    // 0 is midnight and counts as set; only a negative number means that there is no time.
    const bool isSet = minutes >= 0;
    label.setText(isSet ? timeOfDay(minutes) : getLanguageString("@contentcancelAuto"));
    label.setColor(textStyle(isSet ? "good" : "accent").color);
}

std::string timeOfDay(int minutes)
{
    // 630 gives 10 and 30, so "10:30"; 65 gives "01:05".
    return twoDigits(minutes / 60) + ":" + twoDigits(minutes % 60);
}

std::string twoDigits(int number)
{
    return (number < 10 ? "0" : "") + std::to_string(number);
}

Size welfareWindow(size_t rows, float rowHeight)
{
    // Two rows of 288 need 156 + 576 = 732. On a screen 1000 high that fits below the limit of
    // 940, while three rows would need 1020 and are held at 940.
    constexpr float s_frame = 156, s_most = 0.94f;
    const Size screen = Stage::get().size();
    return {screen.width, std::min(screen.height * s_most, s_frame + float(rows) * rowHeight)};
}

void openWelfare(Game& game)
{
    game.server.send(
        Guild::enterWelfare(), *Stage::get().scene(),
        [&game](const GuildWelfareList& reply) { openPopup(std::make_unique<GuildFuliLayer>(game, reply)); },
        [](const Failure& failure) { failure.tip(); });
}
