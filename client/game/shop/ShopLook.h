// What the samples of the shop stand on.
#pragma once

#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"

#include "layouts/shop/shop.h"
#include "layouts/shop/shop_tabs.h"

// Draws the shop's frame without asking the server for anything. The samples put it on the stage
// themselves and fill its layout from outside, which is why both layouts are public.
class ShopLook : public BaseScene {
public:
    explicit ShopLook(int tab)
        : BaseScene(SampleGame::get(), {.bgImage = "ui/jpg_bg/zhaojiang_bg.jpg"})
    {
        m_game.currentState = GAME_STATE::STATE_SHOP;
        // The chosen tab is marked, but the handler is empty, so a tap opens no page.
        CtrlBtnGroupAsMenu(tabs.tab, {}, tab);
        tabs.chouka_notice_top.show();
        tabs.chouka_num_top.setText("1");
    }
    ShopShopTabsLayout tabs{subTop()};
    ShopShopLayout layout{content()};
};

// A popup that only shows its layout.
template <class Shown> struct ShopPopupLook : ShadeLayer {
    explicit ShopPopupLook(Size size)
        : layout(addFrame(size))
    {
    }
    Shown layout;
};
