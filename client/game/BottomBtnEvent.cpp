/*
 * Gives the buttons of a bar their taps and turns a tap into a change of screen. A tap is noted
 * first, then dropped if the bar is locked, handed to extraCallBack if one is set, or else passed
 * to reCall. Notices set and lift the lock. For the button already lit, reCall first clears what
 * lies over the screen.
 */
#include "game/BottomBtnEvent.h"

#include "constant/NoticeKey.h"
#include "constant/SfxName.h"
#include "engine/Button.h"
#include "engine/Notices.h"
#include "game/GameStateManager.h"
#include "game/form/form.h"
#include "utility/Effects.h"
#include "utility/ShadeLayer.h"

// In the order of G_BOTTOM_BTN.
static constexpr std::array<std::string_view, G_BOTTOM_BTN.size()> s_names{
    "mainSceneBtn", "formSettingBtn", "battleBtn", "activityBtn", "bagBtn", "shopBtn"};

BottomBtnEvent::BottomBtnEvent(Game& game)
    : m_game(game)
{
    const auto lock = [this](std::string_view notice, bool enabled) {
        Notices::observe(
            this, m_life, notice, [this, enabled](const NoticeValue&) { canTouchEnabled = enabled; });
    };
    lock(NoticeKey::LOCK_BOTTOM, false);
    lock(NoticeKey::UNLOCK_BOTTOM, true);
}

Button* BottomBtnEvent::buttonOf(const Node& bar, GAME_STATE state)
{
    // A state that has no button gives an index past the end, and at() throws. The null result is
    // only for a bar without the button.
    const auto place = std::find(G_BOTTOM_BTN.begin(), G_BOTTOM_BTN.end(), state) - G_BOTTOM_BTN.begin();
    return dynamic_cast<Button*>(bar.find(s_names.at(size_t(place))));
}

// A field belongs to the campaign.
GAME_STATE BottomBtnEvent::lit() const
{
    return m_game.currentState == GAME_STATE::STATE_SUBMAP ? GAME_STATE::STATE_FUBEN : m_game.currentState;
}

void BottomBtnEvent::registerBottomEvent(Node& bar)
{
    for (const GAME_STATE state : G_BOTTOM_BTN)
        if (Button* button = buttonOf(bar, state)) {
            button->setSound({});  // A locked bar is silent.
            button->onTap([this, state] {
                tapped = state;
                const auto extra = extraCallBack;  // It may take itself away.
                if (canTouchEnabled)
                    extra ? extra() : reCall(state);
            });
        }
}

// The topmost first, as by the device's back key. One that stays has something to ask.
static void uncover()
{
    Stage::get().popToRoot();
    std::vector<std::pair<ShadeLayer*, std::weak_ptr<const char>>> covers;
    for (Node* child : Stage::get().scene()->children())
        if (auto* cover = dynamic_cast<ShadeLayer*>(child))
            covers.emplace_back(cover, cover->life().watch());
    // Goes from the last child to the first and stops at the first cover that outlives its back
    // key, leaving those beneath it alone.
    for (; !covers.empty(); covers.pop_back()) {
        const auto& [cover, life] = covers.back();
        if (!life.expired())  // One may have taken another with it.
            cover->keyPressed(Key::Back);
        if (!life.expired())
            return;
    }
}

void BottomBtnEvent::reCall(GAME_STATE state)
{
    ResMgr::playSfx(SFX_NAME::u_queding);
    // On a STATE_SUBMAP screen the lit button is that of STATE_FUBEN. Tapping it leads back to the
    // submap, not to the campaign, because the state is replaced by the current one.
    if (state == lit()) {
        uncover();
        state = m_game.currentState;
    }
    if (state == GAME_STATE::STATE_ZHENRONG)
        ChangeState(m_game, state, LineUpView{.type = 1, .pos = 1});
    else
        ChangeState(m_game, state);
}
