// The guild's welfare, its feast, and when things start by themselves.
#include "data/data_union_fuli_union_fuli.h"
#include "game/Guild/GuildLook.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_AT_ChooseTime.h"
#include "layouts/guild/guild_guildAutoTime_item.h"
#include "layouts/guild/guild_guildFuli_bg.h"
#include "layouts/guild/guild_guildFuli_item.h"
#include "layouts/guild/guild_guildFuli_reward_msgBox.h"

namespace {

using Window = PopupLook<GuildGuildGuildFuliBgLayout>;

// Opens popups on welfare, feast and automatic starts with fixed values, so that their layouts can
// be looked at without a server. Each sample is registered under a name and runs its lambda when
// chosen. The list popups start here, with the guild's land below and a height of 94% of the
// stage, then get their rows and pass into the ownership of openPopup. The smaller popups are
// opened after a list, so that they lie over it.
std::unique_ptr<Window> window(const char* title)
{
    showGuildLand();
    auto popup = std::make_unique<Window>(Size{640, Stage::get().size().height * 0.94f});
    popup->layout.titleLabel.setText(getLanguageString(title));
    return popup;
}

// Replaces whatever the node holds, so a row can call it at each refresh. The text wraps at the
// node's width and hangs from its upper edge: with a height of 60 and an offset of 20 it is placed
// at 40.
void write(Node& place, std::string_view markup)
{
    place.removeChildren();
    auto& text = place.add(getRichText(markup, place.size().width));
    text.setPosition(0, place.size().height - text.offset());
}

// The states exclude each other: for each of them the row shows exactly one of its two buttons and
// three tags.
enum class State { Open, Taken, Waits, CanOpen, Ended };

struct WelfareRow final : Node {
    void refresh(int id, State state)
    {
        const auto& welfare = table<data_union_fuli_union_fuli>()[id];
        // The row with id 2 is the feast; it alone has the feast picture, the automatic start and,
        // while open, the remaining time.
        const bool feast = id == 2;
        std::string about = welfare.content;
        // Fills every slot with the same number, so "%s and %s" becomes "30 and 30". The loop ends
        // because the number put in contains no slot itself.
        for (size_t at; (at = about.find("%s")) != std::string::npos;)
            about.replace(at, 2, "30");
        m_layout.title_lbl.setText(welfare.title);
        m_layout.picture.setPicture(feast ? "icon/feast.png" : "icon/signin.png");
        write(m_layout.content_node, about);
        write(m_layout.need_node, welfare.need);
        write(m_layout.cost_node, welfare.cost);
        // Visibility is set both ways here and below, never just switched on, so nothing is left
        // over when a row is refreshed with another state.
        m_layout.time_node.setVisible(feast && state == State::Open);
        write(m_layout.time_node, getLanguageString("@bbqtimeremain", "119:59"));
        m_layout.auto_node.setVisible(feast);
        m_layout.auto_lbl.setText("19:30");
        m_layout.auto_lbl.setColor(textStyle("good").color);
        m_layout.reward_btn.setVisible(state == State::Open);
        m_layout.open_btn.setVisible(state == State::CanOpen);
        m_layout.hasGet_tag.setVisible(state == State::Taken);
        m_layout.notOpen_tag.setVisible(state == State::Waits);
        m_layout.hasEnd_tag.setVisible(state == State::Ended);
    }
    GuildGuildGuildFuliItemLayout m_layout{*this};
};

void showWelfare(std::vector<State> states)
{
    auto popup = window("@GuildWelfare");
    // The ids alternate, as index 0 gives 1, index 1 gives 2 and index 2 gives 1 again. The states
    // are captured by value because the table may ask for rows after this function has returned.
    addRows<WelfareRow>(popup->layout.list_node, int(states.size()),
        [states](WelfareRow& row, int index) { row.refresh(index % 2 + 1, states[size_t(index)]); });
    openPopup(std::move(popup));
}

const Sample welfare("look: guild welfare", [](Scene&) { showWelfare({State::Open, State::Open}); });
const Sample taken("look: guild welfare, taken", [](Scene&) { showWelfare({State::Taken, State::CanOpen}); });
// Four states show both kinds twice: the first welfare open and then taken, the feast waiting and
// then ended.
const Sample ended("look: guild welfare, over", [](Scene&) {
    showWelfare({State::Open, State::Waits, State::Taken, State::Ended});
});

// Both rows below are already taken, as they would be once the reward popup appears.
const Sample feast("look: guild feast", [](Scene&) {
    showWelfare({State::Taken, State::Taken});
    auto popup = std::make_unique<PopupLook<GuildGuildGuildFuliRewardMsgBoxLayout>>(Size{520, 330});
    popup->layout.tili_lbl.setText("+30");
    popup->layout.naili_lbl.setText("+20");
    openPopup(std::move(popup));
});

struct StartRow final : Node {
    // One flag decides the whole row. With a start set, the time is shown and only cancelling is
    // possible; without one, the hour and minute stand at 00 and only setting is possible.
    void refresh(bool feast)
    {
        const std::string name = feast ? "烧烤大会" : "青龙";
        m_layout.title_lbl.setText(name);
        m_layout.auto_lbl.setText(getLanguageString("@contentAutoqinglong", name));
        m_layout.time_lbl.setText(getLanguageString("@contentqinglongtime", name));
        m_layout.now_lbl.setText(feast ? "19:30" : getLanguageString("@contentcancelAuto"));
        m_layout.now_lbl.setColor(textStyle(feast ? "good" : "accent").color);
        m_layout.hour_btn.setTitle(feast ? "19" : "00");
        m_layout.minute_btn.setTitle(feast ? "30" : "00");
        m_layout.set_btn.setEnabled(!feast);
        m_layout.cancel_btn.setEnabled(feast);
        m_layout.state_lbl.setText(
            getLanguageString(feast ? "@contentshaokaonotbegin" : "@contentqinglongisover"));
        m_layout.state_lbl.setColor(textStyle(feast ? "accent" : "good").color);
    }
    GuildGuildGuildAutoTimeItemLayout m_layout{*this};
};

void showStarts()
{
    auto popup = window("@btnGuildAutoOption");
    // Index 0 is the feast with its start set, index 1 the other one without.
    addRows<StartRow>(popup->layout.list_node, 2, [](StartRow& row, int index) { row.refresh(!index); });
    openPopup(std::move(popup));
}

// The title is a key for the language table, whereas the value is shown as it stands. For minutes
// the add1 and reduce1 buttons are hidden; for hours they stay.
void choose(const char* title, const char* value, bool minutes)
{
    showStarts();
    auto popup = std::make_unique<PopupLook<GuildGuildATChooseTimeLayout>>(Size{520, 320});
    popup->layout.titleLabel.setText(getLanguageString(title));
    popup->layout.count_lbl.setText(value);
    popup->layout.add1_btn.setVisible(!minutes);
    popup->layout.reduce1_btn.setVisible(!minutes);
    openPopup(std::move(popup));
}

const Sample starts("look: guild start times", [](Scene&) { showStarts(); });
const Sample hour("look: guild start hour", [](Scene&) { choose("@contentautosettinghour", "19", false); });
const Sample minute("look: guild start minute", [](Scene&) { choose("@contentautosettingmin", "30", true); });

}
