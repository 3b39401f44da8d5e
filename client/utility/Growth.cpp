/*
 * Ties five buttons of one layout to five game states. onChoose and advise go through s_screens
 * and let buttonOf find the button, so both follow the same pairing. mark and dim carry short
 * tables of their own, since only some screens have a dot or a feature that can be closed.
 */
#include "utility/Growth.h"

#include "data/Texts.h"
#include "utility/Attention.h"

static const LayoutWidget<Growth> widget("Growth");

static constexpr std::array s_screens{GAME_STATE::STATE_XIAKE, GAME_STATE::STATE_EQUIPMENT,
    GAME_STATE::STATE_ZHENRONG, GAME_STATE::STATE_JIANGHULU, GAME_STATE::STATE_JINGYUAN};

void Growth::onChoose(const std::function<void(GAME_STATE)>& go)
{
    for (const GAME_STATE screen : s_screens)
        buttonOf(screen).onTap([go, screen] { go(screen); });
}

Button& Growth::buttonOf(GAME_STATE screen) const
{
    switch (screen) {
    case GAME_STATE::STATE_XIAKE:
        return m_layout.wujiangBtn;
    case GAME_STATE::STATE_EQUIPMENT:
        return m_layout.zhuangbeiBtn;
    case GAME_STATE::STATE_ZHENRONG:
        return m_layout.goZhenrongBtn;
    case GAME_STATE::STATE_JIANGHULU:
        return m_layout.heroRewardBtn;
    // Serves STATE_JINGYUAN, but also any state not named above. A screen added to s_screens needs
    // its own case, or it shares this button.
    default:
        return m_layout.zhenqiBtn;
    }
}

void Growth::advise(GAME_STATE screen, std::string_view words)
{
    // Goes through the others too, which takes the pointer off the screen advised before.
    for (const GAME_STATE one : s_screens)
        pointAt(buttonOf(one), one == screen);
    m_layout.words.setText(common::wordsOf(words));
}

void Growth::mark(GAME_STATE screen, bool on)
{
    // A screen without a dot matches nothing here, and the call changes nothing.
    for (const auto& [dot, marked] : {std::pair{&m_layout.heroDot, GAME_STATE::STATE_XIAKE},
             {&m_layout.equipDot, GAME_STATE::STATE_EQUIPMENT},
             {&m_layout.lineUpDot, GAME_STATE::STATE_ZHENRONG}})
        if (marked == screen)
            dot->setVisible(on);
}

void Growth::dim(const std::function<bool(OPENCHECK_TYPE)>& isClosed)
{
    for (const auto& [button, feature] : {std::pair{&m_layout.heroRewardBtn, OPENCHECK_TYPE::QunxiaLu},
             {&m_layout.zhenqiBtn, OPENCHECK_TYPE::ZhenQi_XiTong}})
        button->setOpacity(isClosed(feature) ? 0.4f : 1);
}
