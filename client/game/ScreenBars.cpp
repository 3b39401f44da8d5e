/*
 * Fills the places that two given layouts offer by looking up their nodes by name, so a bar that
 * lacks one simply goes without. Two tables tie a node to a notice and to what the player has;
 * entering shows the values and subscribes, leaving unsubscribes. Which button to point at is
 * worked out anew in guide(), whenever dots are shown or the models for help and equipment change.
 */
#include "game/ScreenBars.h"

#include "constant/NoticeKey.h"
#include "data/data_config_config.h"
#include "game/BottomBtnEvent.h"
#include "game/Game.h"
#include "game/Marquee.h"
#include "game/Refresher.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "network/messages/usr.h"
#include "utility/Amount.h"
#include "utility/Attention.h"
#include "utility/Func.h"

namespace {

// One row serves both showNumbers(), which sets the text at once, and the notice, which lets the
// number beat. A new number needs only a new row.
struct Number {
    std::string_view label, notice;
    int64_t (*value)(const Player&);
    float beat;  // How large it grows when it changes.
};
const Number s_numbers[]{
    {"goldLabel", NoticeKey::CommonUpdate_Label_Gold, [](const Player& p) -> int64_t { return p.m_gold; }, 2},
    {"silverLabel", NoticeKey::CommonUpdate_Label_Silver,
        [](const Player& p) -> int64_t { return p.m_silver; }, 1.1f},
    {"tili_Label", NoticeKey::CommonUpdate_Label_Tili,
        [](const Player& p) -> int64_t { return p.m_strength; }, 1.1f},
    {"naili_Label", NoticeKey::CommonUpdate_Label_Naili,
        [](const Player& p) -> int64_t { return p.m_energy; }, 1.1f},
};

// The condition is asked anew each time, so a notice needs to say only that something may have
// changed, not what.
struct Dot {
    std::string_view node, notice;
    bool (*shown)(Game&);
};
const Dot s_dots[]{
    {"chouka_notice", NoticeKey::BottomLayer_Chouka, [](Game& game) { return game.player.m_choukaNum > 0; }},
    {"jianghu_notice", NoticeKey::BottomLayer_JiangHu,
        [](Game& game) { return game.player.m_JiangHuBoxNum > 0; }},
    {"zhenrong_notice", NoticeKey::BottomLayer_ZhenRong,
        [](Game& game) { return game.player.m_betterEquip > 0 || game.get<SoulModel>().waiting(); }},
};

// A missing node and one that isn't a label are both passed over, as not each layout shows each
// number.
void setText(const Node& bar, std::string_view label, const std::string& text)
{
    if (auto* found = dynamic_cast<Label*>(bar.find(label)))
        found->setText(text);
}

}

ScreenBars::ScreenBars(Game& game, Node& top, Node& bottom, Kind kind)
    : m_game(game)
    , m_top(top)
    , m_bottom(bottom)
    , m_kind(kind)
{
    every(1s, [this] { setText(m_top, "nowTimeLabel", GetSystemTime()); });
    game.get<HelpModel>().changed.connect(*this, [this] { guide(); });
    game.get<EquipModel>().changed.connect(*this, [this] { guide(); });
    add<Refresher>(game, getBaseInfo());  // With all red dots, also those on a screen's own tabs.
}

void ScreenBars::onEnter()
{
    // The bars may be entered more than once; a place that already has its view gets no second
    // one.
    if (Node* news = m_top.find("broadcast_tag"); news && news->children().empty())
        news->add<MarqueeView>(m_game.get<Marquee>(), news->size(), *news->parent());
    // Comes before showDots(), which ends in guide(): that reads m_leadsOn, which is set here.
    bindButtons();
    showNumbers();
    showDots();
    // Taking the row by reference is sound because the table is static and outlives the bars.
    for (const Number& number : s_numbers)
        observe(number.notice,
            [this, &number] { beat(number.label, shownAmount(number.value(m_game.player)), number.beat); });
    observe(NoticeKey::MainMenuScene_Update,
        [this] { setText(m_top, "zhandouliLabel", std::to_string(m_game.player.m_battlepoint)); });
    for (const Dot& dot : s_dots)
        observe(dot.notice, [this] { showDots(); });
}

// An empty handler takes back what onEnter() has observed, so the keys here must match those
// there.
void ScreenBars::onExit()
{
    for (const Number& number : s_numbers)
        observe(number.notice, {});
    observe(NoticeKey::MainMenuScene_Update, {});
    for (const Dot& dot : s_dots)
        observe(dot.notice, {});
}

void ScreenBars::showNumbers()
{
    setText(m_top, "nowTimeLabel", GetSystemTime());
    setText(m_top, "zhandouliLabel", std::to_string(m_game.player.m_battlepoint));
    for (const Number& number : s_numbers)
        setText(m_top, number.label, shownAmount(number.value(m_game.player)));
}

void ScreenBars::beat(std::string_view name, std::string number, float scale)
{
    auto* label = dynamic_cast<Label*>(m_top.find(name));
    // A full bar stays still if the shown text is the same, even when the amount behind it has
    // changed but is shortened to the same text. A light one beats regardless.
    if (!label || (m_kind == Kind::Full && label->text() == number))
        return;
    // The text changes between the two steps, after 200 ms, when the label is largest. The actions
    // run on the label itself, which they also change.
    label->run(scaleTo(scale, 200ms)
                   .then(call([label, number = std::move(number)] { label->setText(number); }))
                   .then(scaleTo(1, 100ms)));
}

void ScreenBars::showDots()
{
    for (const Dot& dot : s_dots)
        if (Node* node = m_bottom.find(dot.node))
            node->setVisible(dot.shown(m_game));
    guide();
}

void ScreenBars::bindButtons()
{
    auto& buttons = m_game.get<BottomBtnEvent>();
    buttons.registerBottomEvent(m_bottom);
    const GAME_STATE state = buttons.lit();
    const bool isTab = std::count(G_BOTTOM_BTN.begin(), G_BOTTOM_BTN.end(), state);
    if (m_kind == Kind::Full && isTab)
        if (Button* button = BottomBtnEvent::buttonOf(m_bottom, state))
            button->setSelected(true);
    // A light frame leads on wherever it is. A full one does so only on a screen of the bottom
    // bar, and not on the campaign's own, where the button would lead nowhere new.
    m_leadsOn = m_kind == Kind::Light || (isTab && state != GAME_STATE::STATE_FUBEN);
}

// The button behind which something is done: heroes are raised in the line-up too, all else is behind home.
static GAME_STATE wayTo(GAME_STATE screen)
{
    if (screen == GAME_STATE::STATE_XIAKE)
        return GAME_STATE::STATE_ZHENRONG;
    return std::ranges::count(G_BOTTOM_BTN, screen) ? screen : GAME_STATE::STATE_MAIN_MENU;
}

// Young players are shown where the story goes on. Who is stuck there is shown what helps him first.
void ScreenBars::guide()
{
    // Advice from the help model goes first. The campaign is considered only when that advice
    // names no screen.
    const Helps next = m_game.get<HelpModel>().next().what;
    if (next == Helps::Unknown)
        return;  // He is told in a moment.
    const auto& config = table<data_config_config>()[1];
    // The first level counts and the last doesn't: with limits of 5 and 10, levels 5 to 9 would be
    // young.
    const bool isYoung = m_game.player.m_level >= config.tip_jianghu_level_begin
        && m_game.player.m_level < config.tip_jianghu_level;
    const GAME_STATE here = m_game.get<BottomBtnEvent>().lit(), there = adviceFor(next).screen;
    // Somebody stuck who is at his full equipment isn't called away from it, though a young player
    // still is where m_leadsOn holds.
    const bool isToMakeRoom = here == GAME_STATE::STATE_EQUIPMENT && m_game.get<EquipModel>().isFull();
    GAME_STATE way = GAME_STATE::STATE_NONE;
    if (there != GAME_STATE::STATE_NONE) {
        // Advice for STATE_XIAKE points at STATE_ZHENRONG, but not while he is on either of the
        // two. Then way stays STATE_NONE, and the campaign isn't pointed at instead.
        if (here != there && here != wayTo(there))
            way = wayTo(there);
    } else if ((isYoung && m_leadsOn)
        || (m_game.get<MapModel>().isStuck() && here != GAME_STATE::STATE_FUBEN && !isToMakeRoom)) {
        way = GAME_STATE::STATE_FUBEN;
    }
    // Buttons that aren't the way are told so as well, or the mark of an earlier call would stay
    // beside the new one.
    for (const GAME_STATE state : G_BOTTOM_BTN)
        if (Button* button = BottomBtnEvent::buttonOf(m_bottom, state))
            pointAt(*button, state == way, Goal::Elsewhere);
}
