// The guild's land: its buildings, what the guild is, and whether it looks for a leader.
#include "data/data_config_union_config_union.h"
#include "data/data_feature_switch_config.h"
#include "data/data_ui_ui.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildList.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/TimeCheck.h"
#include "game/OnTheWay.h"
#include "utility/Amount.h"
#include "utility/GameAudio.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/guild/guild_main_scene.h"
#include "layouts/guild/guild_top_frame_main.h"

namespace {

// Stretches the top frame to 152 and sets its lower edge that far under the top of the stage: on a
// stage 1136 high it lands at y = 984. It runs inside the initializer of m_top, so the frame has
// its final size before the layout is built in it.
Node& tall(Node& top)
{
    constexpr float s_height = 152;
    top.setSize(top.size().width, s_height);
    top.setPosition(0, Stage::get().size().height - s_height);
    return top;
}

void showLevel(Label& label, int level)
{
    label.setText("LV." + std::to_string(level));
}

class GuildMainScene final : public GuildScene {
public:
    // A value-initialized building stands for none; any other one is opened as soon as the land is
    // up.
    GuildMainScene(Game& game, GUILD_BUILD_TYPE building)
        : GuildScene(game, {.ownTop = true}, GuildBar::Where::Land)
        , m_guild(game.get<GuildMgr>())
    {
        m_top.check_guildList_btn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_GUILDLIST); });
        // The content height has to be known before the scroll goes to its top, and showLowest()
        // then moves on from that offset, so these steps keep their order.
        m_layout.build_scroll.setContentSize(m_layout.tag_scroll_bg.size());
        m_layout.build_scroll.setBounce(false);
        m_layout.build_scroll.toTop();
        showLowest();
        m_layout.modify_btn.onTap([this] { openText(m_game, Guild::modify::Notice); });
        m_layout.zijian_btn.onTap([this] { askToLead(); });
        bindBuildings();
        m_guild.changed.connect(*this, [this] { show(); });
        m_guild.wantedChanged.connect(*this, [this] { showWanted(); });
        // The signals tell of later changes, so the first filling is done by hand.
        show();
        showWanted();
        // Put off with a timer because open() may change the state again, which must not happen
        // while this scene is still being constructed for change.show().
        if (building != GUILD_BUILD_TYPE())
            after(0s, [this, building] { open(building); });
    }

protected:
    void onEnter() override { GameAudio::playMainmenuMusic(true); }

private:
    // On low screens the notice would hide it.
    void showLowest()
    {
        // How far the workshop button reaches below the upper edge of the notice. With that edge
        // at 200 and the button's bottom at 150, the content is moved up by 50. A result of zero
        // or less means the button is clear already.
        const float hidden
            = m_layout.bottom_msg_node.screenBounds().top() - m_layout.tag_zuofang_btn.screenBounds().y;
        if (hidden > 0)
            m_layout.build_scroll.setOffset(m_layout.build_scroll.offset() + Vec2{0, hidden});
    }
    void bindBuildings()
    {
        using enum GUILD_BUILD_TYPE;
        // The first pair is spelled out so that the type of the whole list can be deduced. The
        // capture copies the building, since the list itself is gone once the loop ends.
        for (const auto& [button, building] : {std::pair{&m_layout.tag_dadian_btn, dadian},
                 {&m_layout.tag_zuofang_btn, zuofang}, {&m_layout.tag_shop_btn, shop},
                 {&m_layout.tag_houshan_btn, houshandidong}, {&m_layout.tag_qinglong_btn, qinglong},
                 {&m_layout.tag_baihu_btn, baihu}, {&m_layout.tag_fuben_btn, fuben}})
            button->onTap([this, building = building] { open(building); });
    }
    // Serves both the taps and the building passed to the constructor. The hall and the workshop
    // open at once, while the shop, the dragon hall and the dungeon first ask their switch in row
    // 1 of the config.
    void open(GUILD_BUILD_TYPE building)
    {
        const auto& open = table<data_feature_switch_config>()[1];
        const auto whenOpen = [](bool isOpen, const std::function<void()>& go) {
            isOpen ? go() : show_tip_label("@OpenSoon");
        };
        switch (building) {
        case GUILD_BUILD_TYPE::dadian:
            return ChangeState(m_game, GAME_STATE::STATE_GUILD_DADIAN);
        case GUILD_BUILD_TYPE::zuofang:
            return openWorkshop(m_game);
        case GUILD_BUILD_TYPE::shop:
            return whenOpen(
                open.ENABLE_GUILD_SHOP, [this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_SHOP); });
        case GUILD_BUILD_TYPE::qinglong:
            return whenOpen(open.ENABLE_QINGLONGTANG, [this] { openDragonHall(m_game); });
        case GUILD_BUILD_TYPE::fuben:
            return whenOpen(
                open.ENABLE_GUILD_FUBEN, [this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_FUBEN); });
        // The cave and baihu end here: they have buttons but no screen, so a tap shows an error.
        default: {
            constexpr int s_closed = 2800001;
            return ResMgr::showErr(s_closed);
        }
        }
    }

    // Reads everything again from GuildMgr, so it can follow any change without knowing which
    // field it was.
    void show()
    {
        const OwnGuild& guild = m_guild.guild();
        m_top.guild_name_lbl.setText(guild.name);
        m_top.guild_level_lbl.setText(std::to_string(guild.level));
        m_top.guild_num_lbl[0]->setText(std::to_string(guild.members));
        m_top.guild_num_lbl[1]->setText("/" + std::to_string(guild.room));
        m_top.guild_power_lbl.setText(std::to_string(guild.power));
        m_top.guild_gold_lbl.setText(shownAmount(guild.funds));
        m_top.guild_contribute_lbl.setText(std::to_string(guild.contribution));
        // A guild without a notice shows the standard text from the config table instead of a
        // blank.
        m_layout.guild_note_lbl.setText(
            guild.notice.empty() ? table<data_config_union_config_union>()[1].guild_note_msg : guild.notice);
        // Every office above the normal member may edit the notice.
        m_layout.modify_btn.setVisible(guild.job != GUILD_JOB_TYPE::normal);
        showLevel(m_layout.dadian_level, guild.level);
        showLevel(m_layout.zuofang_level, guild.workshop);
        showLevel(m_layout.shop_level, guild.shop);
        showLevel(m_layout.qinglong_level, guild.dragonHall);
        showLevel(m_layout.fuben_level, guild.dungeon);
        const auto& open = table<data_feature_switch_config>()[1];
        // The shop and the dragon hall lose just their level label when switched off, so a tap on
        // them still answers "@OpenSoon". The dungeon disappears with its whole node.
        m_layout.shop_level.setVisible(open.ENABLE_GUILD_SHOP);
        m_layout.qinglong_level.setVisible(open.ENABLE_QINGLONGTANG);
        m_layout.tag_fuben.setVisible(open.ENABLE_GUILD_FUBEN);
    }

    void showWanted()
    {
        const auto& wanted = m_guild.leaderWanted();
        m_layout.top_msg_node.setVisible(wanted.has_value());
        // Leaves before wanted is dereferenced below, and hands the clock 0 seconds on the way.
        if (!wanted)
            return countDown(m_layout.left_time_lbl, 0);
        // Up to three names are joined by commas. With A, B, C and D the text becomes "A,B,C,...
        // ", while exactly three give "A,B,C" without the dots.
        constexpr size_t s_shown = 3;
        std::string names;
        for (size_t i = 0; i < std::min(wanted->names.size(), s_shown); i++)
            names += (i ? "," : "") + wanted->names[i];
        if (wanted->names.size() > s_shown)
            names += ",... ";
        m_layout.zijian_btn.setVisible(wanted->state == LeaderWanted::May::Nominate);
        m_layout.tag_top_noMsg.setVisible(names.empty());
        m_layout.tag_top_hasMsg.setVisible(!names.empty());
        m_layout.top_msg[0]->setText(names);
        // Goes on asking the server how the search stands. Once an answer carries no seconds,
        // STATE_GUILD is set again, and its screen asks for the guild afresh.
        checkTime(m_game, m_layout.left_time_lbl, wanted->seconds, Guild::updateUnionLeader(),
            [this](const SeatTime& time) -> std::optional<int64_t> {
                if (!time.seconds)
                    whenHeStays(m_game, *this,
                        [this] { setState(m_game, GAME_STATE::STATE_GUILD); });  // With its new leader.
                return time.seconds;
            });
    }
    void askToLead()
    {
        constexpr int s_question = 5;
        // The answer comes later, so the callback is bound to the life of this scene, whose
        // pointer it uses.
        MsgBox::ask(table<data_ui_ui>()[s_question].content, life().bind([this] { nominate(); }));
    }
    void nominate()
    {
        // Success just opens a box here. The list of names follows by another way: GuildMgr hears
        // the same LeaderWanted reply, stores it and emits wantedChanged, which calls
        // showWanted().
        m_game.server.send(
            Guild::zijian{m_guild.guild().leader}, *this,
            [](const LeaderWanted&) {
                constexpr int s_begun = 6;
                openPopup(std::make_unique<MsgBox>(
                    MsgBox::Params{.content = table<data_ui_ui>()[s_begun].content}));
            },
            [](const Failure& failure) { failure.tip(); });
    }

    GuildMgr& m_guild;
    // The base was told ownTop, so this scene fills the top frame itself.
    GuildGuildTopFrameMainLayout m_top{tall(top())};
    GuildGuildMainSceneLayout m_layout{content()};
};

// The manager is fetched before the question goes out, because its constructor hooks the handler
// for GuildEntered. Without that the scene would be built from a guild nobody has filled in.
// Someone without a guild gets the list of guilds instead.
const StateScreen entered(GAME_STATE::STATE_GUILD, {OPENCHECK_TYPE::Guild}, [](StateChange& change) {
    change.game.get<GuildMgr>();  // Hears the answer.
    change.ask(Guild::main(), [&change](const GuildEntered& guild) {
        if (guild.isMember)
            change.show(std::make_unique<GuildMainScene>(change.game, change.message<GUILD_BUILD_TYPE>()));
        else
            showGuilds(change, guild);
    });
});
// Goes through enterGuild(), which asks the server only if GuildMgr doesn't know of a membership
// yet. After a founding it does, as the OwnGuild reply has set it.
const StateScreen founded(GAME_STATE::STATE_GUILD_MAINSCENE, [](StateChange& change) {
    enterGuild(change,
        [&change] { change.show(std::make_unique<GuildMainScene>(change.game, GUILD_BUILD_TYPE())); });
});

}
