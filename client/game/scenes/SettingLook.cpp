// The settings, and what they open: a gift code, a partner's gifts.
#include "data/data_daojuku_daojuku.h"
#include "data/data_message_message.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "utility/IconSprite.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/cdkey_msg_box.h"
#include "layouts/mainmenu/setting_jiedaibao.h"
#include "layouts/mainmenu/setting_layer.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

// Shows the dubbing switch turned off; SettingLayer shows the open button while a setting is on
// and the close button while it is off.
struct SettingLook final : ShadeLayer {
    SettingLook()
    {
        m_layout.dubbing_bg_open_btn.hide();
        m_layout.dubbing_bg_close_btn.show();
    }

private:
    MainmenuSettingLayerLayout m_layout{addFrame({560, 604})};
};

// In a review of the store a row is hidden, and the others spread.
struct ReviewLook final : ShadeLayer {
    // The heights are those that SettingLayer::placeRows() gets for four rows: 510 / 4 is 127 in
    // whole numbers, so above the first row at 30 they stand at 157, 284 and 411.
    ReviewLook()
    {
        m_layout.baseNode2.hide();
        m_layout.baseNode4.setPosition(30, 30 + 127);
        m_layout.baseNode5.setPosition(30, 30 + 2 * 127);
        m_layout.baseNode6.setPosition(30, 30 + 3 * 127);
    }

private:
    MainmenuSettingLayerLayout m_layout{addFrame({560, 604})};
};

// The popup as its layout brings it, before a code is typed.
struct GiftCodeLook final : ShadeLayer {
private:
    HuodongCdkeyMsgBoxLayout m_layout{addFrame({520, 320})};
};

struct PromotionLook final : ShadeLayer {
    PromotionLook()
    {
        m_layout.descLabel.setText(table<data_message_message>()[33].text);
        // Known only once the text is set, as it depends on how the words wrap. The scroll view,
        // the text's view and the content's position all follow from it.
        const float height = m_layout.descLabel.size().height;
        m_layout.scrollView.setContentSize({520, height});
        m_layout.scrollView.toTop();
        m_layout.descView.setSize(520, height);
        m_layout.contentView.setPosition(260, height);
        const auto& gifts = table<data_daojuku_daojuku>()[11];
        // arr_item and arr_num run in parallel, so one index gives a thing and its amount. The
        // icons stand 118 apart, at 0, 118, 236 and so on.
        for (size_t i = 0; i < gifts.arr_item.size(); i++) {
            auto& thing = m_layout.rewardInfoNode.add<IconSprite>();
            thing.setPosition(float(i) * 118, 0);
            thing.refresh(RewardEntry{.id = gifts.arr_item[i], .num = gifts.arr_num[i]});
        }
    }

private:
    MainmenuSettingJiedaibaoLayout m_layout{addFrame({600, 524})};
};

// Each instance is a plain function that can be handed to Sample. Home goes into the scene first,
// so that the layer is added after it.
template <class Layer> void overHome(Scene& scene)
{
    showHomeLook(scene);
    scene.add<Layer>();
}

const Sample settings_("look: settings", overHome<SettingLook>);
const Sample review("look: settings, fewer", overHome<ReviewLook>);
const Sample giftCode("look: a gift code", overHome<GiftCodeLook>);
const Sample promotion("look: a partner's gifts", overHome<PromotionLook>);

}
