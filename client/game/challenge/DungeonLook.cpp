/*
 * Draws the dungeon popup and its list of drops as samples, with fixed numbers and rows from the
 * data table in place of a server's replies. Each sample first runs the one for the activities as
 * its background and then opens a popup on top. The popups fill the same layouts as the game does,
 * but most of their buttons have no handler here.
 */
#include "data/data_huodongfuben_huodongfuben.h"
#include "engine/Sample.h"
#include "game/common.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/challenge/challengeFuben_item.h"
#include "layouts/challenge/challengeFuben_layer.h"
#include "layouts/challenge/challengeFuben_reward_item.h"
#include "layouts/challenge/challengeFuben_reward_layer.h"

namespace {

using Dungeon = data_huodongfuben_huodongfuben;

// Takes the full width but at most 960 in height: a stage of 640 x 1136 gives 640 x 960.
Size tallWindow()
{
    const Size screen = Stage::get().size();
    return {screen.width, std::min(screen.height, 960.f)};
}

class DifficultyRow final : public Node {
public:
    // Here i counts from 0 and goes straight into the table's arrays. The level alone decides
    // whether the row is open.
    void refresh(const Dungeon& dungeon, size_t i, int level)
    {
        const bool open = level >= dungeon.arr_prebattle[i];
        const std::string key = dungeon.arr_diff_bg[i];
        m_layout.itemBg.setPicture("cfb_item_bg_" + (open ? key : "gray") + ".png");
        m_layout.itemBg.setSize(568, 116);
        m_layout.titleIcon.setPicture("cfb_item_title_" + key + ".png");
        m_layout.titleIcon.setGrey(!open);
        m_layout.nameLabel.setText(dungeon.arr_diff_name[i]);
        const int need = dungeon.arr_prebattle[i];
        m_layout.levelLabel.setText(
            open ? "Lv." + std::to_string(need) : common::getLanguageString("@Open", need));
        m_layout.powerLabel.setText(std::to_string(dungeon.arr_fight[i]));
        m_layout.fightBtn.setEnabled(open);
    }

private:
    ChallengeChallengeFubenItemLayout m_layout{*this};
};

class DungeonPopup final : public ShadeLayer {
public:
    // Needs a row of the table that has both a title and a description, as the two are optional
    // there and are read without a substitute.
    DungeonPopup(const Dungeon& dungeon, size_t heroes)
    {
        Node& window = addFrame(tallWindow());
        ChallengeChallengeFubenLayerLayout layout(window);
        layout.nameLabel.setText(common::getLanguageString("@Dare", *dungeon.title));
        layout.descLabel.setText(*dungeon.description);
        layout.powerLabel.setText("186520");
        layout.leftNum.setText("2");
        const int64_t team[]{1, 101, 102, 201, 301, 401};
        // The team is fixed at six; heroes says how many of them are shown. With 4, icons 0 to 3
        // are visible and the last two are filled but hidden.
        for (size_t i = 0; i < 6; i++) {
            layout.heroIcon[i]->setVisible(i < heroes);
            layout.heroIcon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = team[i], .cls = 2});
        }
        addRows<DifficultyRow>(layout.listView, dungeon.diff_cnt,
            [&dungeon](DifficultyRow& row, int index) { row.refresh(dungeon, size_t(index), 52); });
        popUp(window);
    }
};

class DropRow final : public Node {
public:
    void refresh(const Dungeon& dungeon, size_t difficulty)
    {
        m_layout.titleLabel.setText(dungeon.arr_diff[difficulty]);
        const std::vector<int>&ids = dungeon.dropid[difficulty], &types = dungeon.droptype[difficulty];
        for (size_t i = 0; i < m_layout.icon.size(); i++) {
            m_layout.icon[i]->setVisible(i < ids.size());
            // Hidden icons are skipped, because ids and types have no entry for them.
            if (i < ids.size())
                m_layout.icon[i]->refresh(RewardEntry{.type = ITEM_TYPE(types[i]), .id = ids[i]});
        }
    }

private:
    ChallengeChallengeFubenRewardItemLayout m_layout{*this};
};

class DropsPopup final : public ShadeLayer {
public:
    explicit DropsPopup(const Dungeon& dungeon)
    {
        Node& window = addFrame(tallWindow());
        ChallengeChallengeFubenRewardLayerLayout layout(window);
        addRows<DropRow>(layout.listView, dungeon.diff_cnt,
            [&dungeon](DropRow& row, int index) { row.refresh(dungeon, size_t(index)); });
        popUp(window);
    }
};

const Sample dungeon("look: dungeon", [](Scene& scene) {
    // The other sample is looked up when this one is run, not when it is registered. Samples are
    // static objects of different files, and the order in which those are constructed isn't fixed.
    Sample::all().at("look: activities")(scene);
    openPopup(std::make_unique<DungeonPopup>(table<Dungeon>()[2], 6));
});
const Sample drops("look: dungeon drops", [](Scene& scene) {
    Sample::all().at("look: activities")(scene);
    openPopup(std::make_unique<DropsPopup>(table<Dungeon>()[3]));
});

}
