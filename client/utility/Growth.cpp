#include "utility/Growth.h"

static const LayoutWidget<Growth> widget("Growth");

void Growth::onChoose(const std::function<void(GAME_STATE)>& go)
{
    for (const auto& [button, screen] : {std::pair{&m_layout.wujiangBtn, GAME_STATE::STATE_XIAKE},
             {&m_layout.zhuangbeiBtn, GAME_STATE::STATE_EQUIPMENT},
             {&m_layout.goZhenrongBtn, GAME_STATE::STATE_ZHENRONG},
             {&m_layout.heroRewardBtn, GAME_STATE::STATE_JIANGHULU},
             {&m_layout.zhenqiBtn, GAME_STATE::STATE_JINGYUAN}})
        button->onTap([go, screen] { go(screen); });
}

void Growth::dim(const std::function<bool(OPENCHECK_TYPE)>& isClosed)
{
    for (const auto& [button, feature] : {std::pair{&m_layout.heroRewardBtn, OPENCHECK_TYPE::QunxiaLu},
             {&m_layout.zhenqiBtn, OPENCHECK_TYPE::ZhenQi_XiTong}})
        button->setOpacity(isClosed(feature) ? 0.4f : 1);
}
