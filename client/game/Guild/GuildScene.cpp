/*
 * Builds the bar at the bottom of the guild's screens and the frame that carries it, and leads out
 * a player who has lost his membership. GuildScene puts a GuildBar into its bottom and adds a
 * MembersOnly node. Both listen to GuildMgr::changed: the bar rebuilds itself when the player's
 * office calls for another layout, and MembersOnly looks whether he still belongs to the guild.
 * MembersOnly also keeps the record fresh by asking for it again and again.
 */
#include "game/Guild/GuildScene.h"

#include "constant/NoticeKey.h"
#include "constant/SfxName.h"
#include "engine/Button.h"
#include "engine/Layout.h"
#include "engine/Notices.h"
#include "game/BottomBtnEvent.h"
#include "game/GameStateManager.h"
#include "game/OnTheWay.h"
#include "game/Refresher.h"
#include "game/popups/RewardLayerMgr.h"
#include "utility/Effects.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

namespace {

// The name tells both the place and the office: a normal member on the land gets
// "guild/guild_bottom_frame_main_normal", an officer inside gets "guild/guild_bottom_frame".
std::string layoutFor(Game& game, GuildBar::Where where)
{
    const bool isOfficer = game.get<GuildMgr>().guild().job != GUILD_JOB_TYPE::normal;
    return std::string("guild/guild_bottom_frame") + (where == GuildBar::Where::Land ? "_main" : "")
        + (isOfficer ? "" : "_normal");
}

// The screen that a button stands for.
std::string_view chosen(GAME_STATE state)
{
    switch (state) {
    case GAME_STATE::STATE_GUILD_ALLMEMBER:
    case GAME_STATE::STATE_GUILD_VERIFY:
        return "member_btn";
    case GAME_STATE::STATE_GUILD_DYNAMIC:
        return "dynamic_btn";
    default:
        return {};
    }
}

}

GuildBar::GuildBar(Game& game, Where where)
    : m_game(game)
    , m_where(where)
{
    build();
    // The signal comes for every change, be it only the funds. Comparing the layout's name keeps
    // the buttons in place unless another layout is due.
    game.get<GuildMgr>().changed.connect(*this, [this] {
        if (layoutFor(m_game, m_where) != m_layout)  // He was given an office, or lost it.
            build();
    });
}

void GuildBar::build()
{
    // The old buttons must go first, or the new layout would lie on top of them.
    removeChildren();
    m_layout = layoutFor(m_game, m_where);
    Layout(*this, m_layout);
    // One list serves all layouts: a name that the current one lacks gives a null pointer and is
    // skipped.
    for (const std::string_view name :
        {"manager_btn", "member_btn", "chat_btn", "dynamic_btn", "fuli_btn", "back_btn"})
        if (auto* button = dynamic_cast<Button*>(find(name))) {
            button->setSound({});  // A locked bar is silent.
            button->onTap([this, name] { press(name); });
            button->setSelected(name == chosen(m_game.currentState));
        }
    if (Node* chat = find("chat_btn"))
        chat->setVisible(m_game.player.isAppOpen("b_liaotian"));
    showDot();
}

void GuildBar::onEnter()
{
    Notices::post(NoticeKey::UNLOCK_BOTTOM);  // Whoever locked the bars has gone.
    observe(NoticeKey::CHECK_GUILD_APPLY_NUM, [this] { showDot(); });
    // The number of applicants may have changed before the bar began to observe it.
    showDot();
}

void GuildBar::press(std::string_view button)
{
    if (!m_game.get<BottomBtnEvent>().canTouchEnabled)
        return;
    // Played only after the lock has been checked, which is why the buttons have no sound of their
    // own.
    ResMgr::playSfx(SFX_NAME::u_queding);
    if (button == "manager_btn")
        openManager(m_game);
    else if (button == "member_btn")
        ChangeState(m_game, GAME_STATE::STATE_GUILD_ALLMEMBER);
    else if (button == "chat_btn")
        RewardLayerMgr::createLayerByType(m_game, RewardLayerMgrType::chatGuild, *Stage::get().scene(), 100);
    else if (button == "dynamic_btn")
        ChangeState(m_game, GAME_STATE::STATE_GUILD_DYNAMIC);
    else if (button == "fuli_btn")
        openWelfare(m_game);
    else
        ChangeState(m_game, GAME_STATE::STATE_MAIN_MENU);
}

// The dot is looked up by name each time, since build() replaces the nodes and a kept pointer
// would dangle. Layouts without it are left alone.
void GuildBar::showDot()
{
    if (Node* dot = find("apply_notice"))
        dot->setVisible(m_game.player.m_guildApplyNum > 0);
}

// A function, because the parameters must be changed before the base class is constructed from
// them.
static BaseLayer::Params withOwnBar(BaseLayer::Params params)
{
    params.ownBottom = true;
    return params;
}

GuildScene::GuildScene(Game& game, BaseLayer::Params params, GuildBar::Where where)
    : BaseScene(game, withOwnBar(std::move(params)))
{
    bottom().add<GuildBar>(game, where);
    add<MembersOnly>(game);
}

MembersOnly::MembersOnly(Game& game)
    : m_game(game)
{
    m_refresher.askIn(OTHERS_ACT);
    // Each reply sets the next request, which keeps the record at most about OTHERS_ACT seconds
    // old while the server answers. Replies that others asked for put it off as well.
    game.server.onReply<GuildEntered>(*this, [this](const auto&) { m_refresher.askIn(OTHERS_ACT); });
    game.get<GuildMgr>().changed.connect(*this, [this] { look(); });
}

// Runs on entering and on each change of the guild. A screen that isn't running does nothing, and
// catches up when it is entered.
void MembersOnly::look()
{
    if (running() && !m_game.get<GuildMgr>().isMember())
        whenHeStays(m_game, *this, [this] { leadOut(); });
}

void MembersOnly::leadOut()
{
    // The first call finds false and goes on; further calls within five seconds find true and
    // stop, so there is one tip and one change of state.
    if (std::exchange(m_leadsOut, true))
        return;  // The way out asks for the guild too.
    show_tip_label("@GuildPutOut");
    setState(m_game, GAME_STATE::STATE_GUILD);
    after(5s, [this] { m_leadsOut = false; });  // The server may have been silent.
}
