#include "game/BottomBtnEvent.h"

#include "constant/NoticeKey.h"
#include "constant/SfxName.h"
#include "engine/Button.h"
#include "engine/Notices.h"
#include "game/GameStateManager.h"
#include "game/form/form.h"
#include "utility/Effects.h"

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
    const auto place = std::find(G_BOTTOM_BTN.begin(), G_BOTTOM_BTN.end(), state) - G_BOTTOM_BTN.begin();
    return dynamic_cast<Button*>(bar.find(s_names.at(size_t(place))));
}

void BottomBtnEvent::leadBack(const Node& bar, GAME_STATE below, std::function<void()> end)
{
    if (std::ranges::count(G_BOTTOM_BTN, below))
        if (Button* button = buttonOf(bar, below))
            button->onTap(std::move(end));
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

void BottomBtnEvent::reCall(GAME_STATE state)
{
    ResMgr::playSfx(SFX_NAME::u_queding);
    if (state == GAME_STATE::STATE_ZHENRONG)
        ChangeState(m_game, state, LineUpView{.type = 1, .pos = 1});
    else
        ChangeState(m_game, state);
}
