/*
 * Registers a sample that lays the player's window over home, filled with fixed values, so its
 * looks can be judged without asking a server.
 */
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/playerinfo.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

struct PlayerInfoLook final : ShadeLayer {
    PlayerInfoLook()
    {
        m_layout.player_name.setText("燕归来");
        m_layout.player_id.setText("(ID:100287)");
        m_layout.tag_vip.setText("6");
        m_layout.tag_lv.setText("42");
        m_layout.text_gold.setText("12860");
        m_layout.text_silver.setText("986400");
        m_layout.text_xiahun.setText("123456789");
        m_layout.text_hunyu.setText("3420");
        m_layout.text_lingyu.setText("75");
        m_layout.text_shangzhen.setText("5/6");
        m_layout.tag_tili.setText("86/120");
        m_layout.tag_naili.setText("30/30");
        m_layout.tilihuifu_time.setText("00:04:12");
        // The two times fit 86/120 at six minutes a point: 34 points are missing, the first comes
        // in 4:12, and 33 more take 3:18:00, which makes 3:22:12.
        m_layout.tilihuiman_time.setText("03:22:12");
    }

private:
    MainmenuPlayerinfoLayout m_layout{addFrame({616, 604})};
};

const Sample info("look: who the player is", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<PlayerInfoLook>();
});

}
