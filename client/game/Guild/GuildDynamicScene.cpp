// What has happened in the guild.
#include "data/data_union_dongtai_union_dongtai.h"
#include "engine/Date.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildScene.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "network/messages/union/buildings.h"
#include "rules/TableTexts.h"
#include "utility/Icon.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_guildDynamic_item.h"
#include "layouts/guild/guild_guildDynamic_up_tab.h"
#include "layouts/guild/guild_list_bg.h"

namespace {

// Turns the guild's events into a list of rows, newly filled whenever a reply brings events. Each
// event's id picks a wording from a table, eventWords puts the event's values into its slots, and
// a row lays out the result beside head, level and time. The scene keeps its own copy of the
// events, and the rows read it by index, so copy and row count have to change together.
std::vector<TextRun> eventWords(const GuildEvent& event)
{
    const auto* words = table<data_union_dongtai_union_dongtai>().find(event.id);
    if (!words)
        return {};
    std::vector<std::string> values;
    for (const Json& value : event.values)
        values.push_back(value.plain());
    // Pads with empty values up to param_num and never cuts: a wording with 3 slots and an event
    // with 2 values gives 3, while 4 values stay 4.
    values.resize(std::max(values.size(), size_t(words->param_num)));
    return readMarkup(numberedSlots(words->content), values);
}

class EventRow final : public Node {
public:
    explicit EventRow(Game& game)
    {
        // Set once per row, though a row can show one event after another. So the press reads the
        // account from the members, which refresh renews, instead of capturing it here.
        addPressListener(m_layout.headIcon, [this, &game] {
            if (m_isAboutSomebody && !game.player.checkIsSelfByAcc(m_account))
                openLineUp(game, m_account);
        });
    }
    void refresh(const GuildEvent& event)
    {
        constexpr float s_above = 30;  // Where level and time stand.
        const auto* words = table<data_union_dongtai_union_dongtai>().find(event.id);
        m_account = event.account;
        // An id missing from the table counts as nobody too, so such a row has no text and ignores
        // a press.
        m_isAboutSomebody = words && words->touchType != 1;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = event.resId, .cls = event.cls});
        m_layout.level_lbl.setText("LV." + std::to_string(event.level));
        m_layout.time_lbl.setText(Date::written(event.time / 1000, "%y-%m-%d     %H:%M:%S"));
        const Size room = m_layout.text_node.size();
        // A row can be refreshed again, and the former text would otherwise stay below the new
        // one.
        m_layout.text_node.removeChildren();
        auto text = getRichText(eventWords(event), room.width);
        text->setPosition(0, room.height - s_above - text->offset());
        m_layout.text_node.add(std::move(text));
    }

private:
    std::string m_account;
    bool m_isAboutSomebody = false;
    GuildGuildGuildDynamicItemLayout m_layout{*this};
};

class GuildDynamicScene final : public GuildScene {
public:
    GuildDynamicScene(Game& game, const GuildEvents& reply)
        : GuildScene(game)
        , m_events(reply.events)
        , m_rows(addRows<EventRow>(
              m_layout.list_node, int(m_events.size()),
              [this](EventRow& row, int i) { row.refresh(m_events[size_t(i)]); },
              [this] { return std::make_unique<EventRow>(m_game); }))
    {
        m_tabs.tab_1.setSelected(true);
        m_tabs.back_btn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD); });
        add<Refresher>(game, Guild::showDynamicList());
        game.server.onReply<GuildEvents>(*this, [this](const GuildEvents& now) {
            // The events come first, because the rows look them up by index as soon as the new
            // count holds.
            m_events = now.events;
            m_rows.resetCellNum(int(m_events.size()));
        });
    }

private:
    std::vector<GuildEvent> m_events;
    GuildGuildGuildDynamicUpTabLayout m_tabs{subTop()};
    GuildGuildListBgLayout m_layout{content()};
    // Stays last: its initializer needs m_events for the count and m_layout for the place, and
    // members are built in the order of declaration.
    TableViewExt& m_rows;
};

// The scene is built only when the events have arrived. Both callbacks hold the change by
// reference, so it has to outlive the reply.
const StateScreen log(GAME_STATE::STATE_GUILD_DYNAMIC, [](StateChange& change) {
    enterGuild(change, [&change] {
        change.ask(Guild::showDynamicList(), [&change](const GuildEvents& events) {
            change.show(std::make_unique<GuildDynamicScene>(change.game, events));
        });
    });
});

}
