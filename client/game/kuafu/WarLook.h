// The war of the servers in a stage of its season, for samples.
#pragma once

#include "data/data_kuafuzhanconfig_kuafuzhanconfig.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/kuafu/kuafu_up_tab.h"

struct WarPlayer {
    std::string name, server, guild;
    int level = 42, points = 0, rank = 0, power = 0;
    std::vector<int> team;
};
// Made to try the layouts: ranks 1 to 3 and then 36 to 40, with points falling as the ranks go
// down, some players without a guild, one with long names, and teams of two to four.
inline const std::vector<WarPlayer> warPlayers{
    {"沈青崖", "青石渡", "听涛阁", 58, 2860, 1, 301200, {103, 112, 403, 155}},
    {"顾长河", "望潮门", "", 55, 2790, 2, 293870, {105, 152, 601}},
    {"江晚照", "听雨楼", "青云帮", 54, 2655, 3, 279040, {101, 405, 452, 707}},
    {"燕归来", "青石渡", "青云帮", 42, 1280, 36, 186520, {1, 103, 402, 155}},
    {"守着渡口等雨停的人", "老槐树下石桥", "风雨同舟一家人", 42, 1265, 37, 186100, {102, 104, 106, 108}},
    {"白小满", "听雨楼", "", 41, 1240, 38, 179330, {110, 204}},
    {"陆拾遗", "望潮门", "归雁堂", 41, 1225, 39, 178420, {112, 403, 601, 152}},
    {"温不语", "青石渡", "", 40, 1190, 40, 171260, {405, 452, 101, 707}},
};

// Builds the frame of the war's scene from a bare stage number, without WarModel or a question to
// the server. A sample adds its own content to it.
struct WarLook : BaseScene {
    explicit WarLook(int stage, int chosen = 0)
        : BaseScene(SampleGame::get(), {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        m_game.player.m_strength = 86;
        m_game.player.m_energy = 24;
        // Stage 1 has four tabs, stage 2 and those from 12 on have three, the others two: stage 5
        // gets the schedule and the shop. Titles and order repeat tabsOf() in WarScene.cpp, so a
        // change there has to be made here too.
        const std::vector<std::string> names = stage == 1 ? std::vector<std::string>{"@kfs_xuanbasai",
                                                   "@kfs_paihangbang", "@kfs_duihuan", "@kfs_wangjiehuigu"}
            : stage == 2 ? std::vector<std::string>{"@kfs_baoming", "@kfs_juesaisaicheng", "@kfs_duihuan"}
            : stage < 12
            ? std::vector<std::string>{"@kfs_juesaisaicheng", "@kfs_duihuan"}
            : std::vector<std::string>{"@kfs_wulinyinghao", "@kfs_juesaisaicheng", "@kfs_duihuan"};
        const std::array<Button*, 4> all{&tabs.tab1, &tabs.tab2, &tabs.tab3, &tabs.tab4};
        for (size_t i = 0; i < all.size(); i++) {
            all[i]->setVisible(i < names.size());
            if (i < names.size())
                all[i]->setTitle(common::wordsOf(names[i]));
        }
        // No handler is given, so tapping a tab opens no page; `chosen` just says which one starts
        // as selected.
        CtrlBtnGroupAsMenu(all, {}, chosen);
        tabs.kuafu_state_title.setText(table<data_kuafuzhanconfig_kuafuzhanconfig>()[stage].lang);
    }

    KuafuKuafuUpTabLayout tabs{subTop()};
};
