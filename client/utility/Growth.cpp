#include "utility/Growth.h"

#include "data/Texts.h"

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

void Growth::advise(std::string_view words)
{
    m_layout.words.setText(common::wordsOf(words));
}

void Growth::mark(GAME_STATE screen)
{
    for (const auto& [dot, marked] : {std::pair{&m_layout.heroDot, GAME_STATE::STATE_XIAKE},
             {&m_layout.equipDot, GAME_STATE::STATE_EQUIPMENT},
             {&m_layout.lineUpDot, GAME_STATE::STATE_ZHENRONG}})
        if (marked == screen)
            dot->show();
}

void Growth::dim(const std::function<bool(OPENCHECK_TYPE)>& isClosed)
{
    for (const auto& [button, feature] : {std::pair{&m_layout.heroRewardBtn, OPENCHECK_TYPE::QunxiaLu},
             {&m_layout.zhenqiBtn, OPENCHECK_TYPE::ZhenQi_XiTong}})
        button->setOpacity(isClosed(feature) ? 0.4f : 1);
}
