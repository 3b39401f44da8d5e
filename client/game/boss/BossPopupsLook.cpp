/*
 * Opens the boss popups with sample content, so that each can be looked at without a fight being
 * fought. A sample first runs the one called "look: world boss" on the present scene and then
 * opens its popup over what that leaves. The two lists share one way of working: a window is
 * added, addRows makes the rows, and a row's refresh fills it by index. The ranking reads a fixed
 * array, the reward lists read tiers built from the data tables, and the other popups carry fixed
 * texts.
 */
#include "data/data_boss_boss.h"
#include "data/data_boss_qinglong_boss_qinglong.h"
#include "data/data_ui_ui.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/huodong/worldBoss_challenge_laye2.h"
#include "layouts/huodong/worldBoss_challenge_layer.h"
#include "layouts/huodong/worldBoss_extraReward_item.h"
#include "layouts/huodong/worldBoss_extraReward_layer.h"
#include "layouts/huodong/worldBoss_rank_item.h"
#include "layouts/huodong/worldBoss_rank_layer.h"
#include "layouts/huodong/worldBoss_result_layer.h"

namespace {

// The full width, with the height capped at 960: a screen of 640 by 1136 gives 640 by 960, one of
// 640 by 900 is taken whole.
Size tallWindow()
{
    const Size screen = Stage::get().size();
    return {screen.width, std::min(screen.height, 960.f)};
}

// The size is read before the picture changes and set again after it, so the image keeps its
// laid-out size whatever picture it gets.
void dress(Image& image, const std::string& picture)
{
    const Size size = image.size();
    image.setPicture(picture);
    image.setSize(size);
}

// Rank 0 is the one who killed the boss, level 0 marks a place that nobody holds, and an empty
// guild means none.
struct Fighter {
    int rank;
    const char* name;
    int level, hurt;
    const char* guild;
};
// The rows reach each branch of refresh: the killer, ranks 1 to 3 with looks of their own, the
// look shared from 4 on, a fighter without a guild, empty places, and rank 15, which lies past the
// last mark.
const Fighter fighters[]{{0, "江晚照", 58, 0, "听涛阁"}, {1, "沈青崖", 61, 986400000, "听涛阁"},
    {2, "江上渔火不眠", 60, 864200000, "青云帮"}, {3, "顾长河", 57, 790040000, ""},
    {4, "燕归来", 42, 128640000, "青云帮"}, {5, "叶红绫", 41, 98640000, "青云帮"}, {6, "无", 0, 0, ""},
    {7, "无", 0, 0, ""}, {8, "无", 0, 0, ""}, {15, "无", 0, 0, ""}};

class RankRow final : public Node {
public:
    void refresh(const Fighter& fighter)
    {
        const bool killed = fighter.rank == 0;
        // The killer takes look 5, ranks 1 to 3 their own, and the rest look 4, so rank 15 gets
        // sh_bg_4.png.
        const std::string look = std::to_string(killed ? 5 : std::min(fighter.rank, 4));
        dress(m_layout.itemBg, "sh_bg_" + look + ".png");
        // The killer's name background is number 6, although his other backgrounds use 5.
        dress(m_layout.nameBg, killed ? "sh_name_bg_6.png" : "sh_name_bg_" + look + ".png");
        dress(m_layout.lvBg, "sh_lv_bg_" + look + ".png");
        // Marks go by rank and not by look: the killer has sh_mark_0.png, and ranks past 10 share
        // sh_mark_10.png.
        dress(m_layout.rankMark, "sh_mark_" + std::to_string(std::min(fighter.rank, 10)) + ".png");
        m_layout.nameLabel.setText(fighter.name);
        m_layout.lvLabel.setText("LV." + std::to_string(fighter.level));
        m_layout.guildLabel.setText(*fighter.guild ? "[" + std::string(fighter.guild) + "]" : "");
        m_layout.hurtLabel.setText(std::to_string(fighter.hurt));
        m_layout.hurtNode.setVisible(!killed);
        m_layout.killMark.setVisible(killed);
        m_layout.zhenrongBtn.setEnabled(fighter.level > 0);
    }

private:
    HuodongWorldBossRankItemLayout m_layout{*this};
};

class Ranking final : public ShadeLayer {
public:
    Ranking()
    {
        Node& window = addFrame(tallWindow());
        HuodongWorldBossRankLayerLayout layout(window);
        layout.msgLabel.setText(table<data_ui_ui>()[1].content);
        // The callback needs no capture, since fighters has static lifetime.
        addRows<RankRow>(layout.listView, int(std::size(fighters)),
            [](RankRow& row, int index) { row.refresh(fighters[index]); });
        popUp(window);
    }
};

struct Tier {
    int id;
    std::string title;
    std::vector<RewardEntry> rewards;
};

class TierRow final : public Node {
public:
    void refresh(const Tier& tier)
    {
        // Tier 1 takes look 5 and tiers 2 to 5 take looks 1 to 4. Ids past 5 count as 5, so id 7
        // gets look 4 and mark 5. An id must be at least 1, or the index falls before the array.
        const int looks[]{5, 1, 2, 3, 4}, id = std::min(tier.id, 5);
        const std::string look = std::to_string(looks[id - 1]);
        dress(m_layout.itemBg, "sh_bg_" + look + ".png");
        dress(m_layout.markIcon, "wj_extra_mark_" + std::to_string(id) + ".png");
        dress(m_layout.titleBg, "wj_extra_titleBg_" + look + ".png");
        m_layout.titleLabel.setText(tier.title);
        // Slots without a reward are hidden, and rewards beyond the number of slots are not shown.
        for (size_t i = 0; i < m_layout.reward.size(); i++) {
            m_layout.reward[i]->setVisible(i < tier.rewards.size());
            if (i < tier.rewards.size())
                m_layout.reward[i]->refresh(tier.rewards[i]);
        }
    }

private:
    HuodongWorldBossExtraRewardItemLayout m_layout{*this};
};

class Tiers final : public ShadeLayer {
public:
    explicit Tiers(const std::vector<Tier>& tiers)
    {
        Node& window = addFrame(tallWindow());
        HuodongWorldBossExtraRewardLayerLayout layout(window);
        // The list is captured by copy, because the parameter is a reference that may end before a
        // row is filled.
        addRows<TierRow>(layout.listView, int(tiers.size()),
            [tiers](TierRow& row, int index) { row.refresh(tiers[size_t(index)]); });
        popUp(window);
    }
};

std::vector<Tier> tiersOfWorld()
{
    std::vector<Tier> tiers;
    // The first reward's number is multiplied by 42 and the second is taken as it stands: a num of
    // 100 in both gives 4200 and 100.
    for (const data_boss_boss& row : table<data_boss_boss>())
        tiers.push_back({row.id, row.title,
            {{.type = ITEM_TYPE(row.type[0]), .id = row.itemid[0], .num = row.num[0] * 42},
                {.type = ITEM_TYPE(row.type[1]), .id = row.itemid[1], .num = row.num[1]}}});
    return tiers;
}

std::vector<Tier> tiersOfGuild()
{
    std::vector<Tier> tiers;
    for (const data_boss_qinglong_boss_qinglong& row : table<data_boss_qinglong_boss_qinglong>()) {
        tiers.push_back({row.id, row.title, {}});
        // Three rewards a row, each a fixed part plus ten times the ratio: fix 500 and ratio 20
        // give 700.
        for (size_t i = 0; i < 3; i++)
            tiers.back().rewards.push_back(
                {.type = ITEM_TYPE(row.type[i]), .id = row.itemid[i], .num = row.fix[i] + row.ratio[i] * 10});
    }
    return tiers;
}

class Gone final : public ShadeLayer {
public:
    Gone()
    {
        Node& window = addFrame({});
        HuodongWorldBossResultLayerLayout layout(window);
        layout.stateLabel.setText("江晚照" + common::wordsOf("@jishaleys"));
        layout.hurtLabel.setText("128640000");
        layout.rankLabel.setText("第128名");
        layout.silverLabel.setText("92400");
        layout.prestigeLabel.setText("550");
        popUp(window);
    }
};

class Attack final : public ShadeLayer {
public:
    Attack()
    {
        Node& window = addFrame({});
        HuodongWorldBossChallengeLayerLayout layout(window);
        layout.hurtLabel.setText("1286400");
        layout.prestigeLabel.setText("120");
        popUp(window);
    }
};

class AttackWithThing final : public ShadeLayer {
public:
    AttackWithThing()
    {
        Node& window = addFrame({});
        HuodongWorldBossChallengeLaye2Layout layout(window);
        layout.hurtLabel.setText("1286400");
        layout.prestigeLabel.setText("120");
        layout.countLabel.setText("×2");
        // The number here and the text of countLabel are set apart from each other, so change them
        // together.
        layout.rewardNode.add<RewardItem>(SampleGame::get(), RewardEntry{.id = 4012, .num = 2});
        popUp(window);
    }
};

// The sample below is looked up when this one is run and not when it is registered, so the order
// in which the files' statics are built doesn't matter.
template <class Popup> void over(const char* screen, auto... params)
{
    Sample::all().at(screen)(*Stage::get().scene());
    openPopup(std::make_unique<Popup>(params...));
}

const Sample ranking("look: boss ranking", [](Scene&) { over<Ranking>("look: world boss"); });
// The tiers are built inside the callback, so the tables are read when the sample is run and not
// during static initialization.
const Sample tiers("look: boss rewards", [](Scene&) { over<Tiers>("look: world boss", tiersOfWorld()); });
const Sample guildTiers(
    "look: boss rewards, guild", [](Scene&) { over<Tiers>("look: world boss", tiersOfGuild()); });
const Sample gone("look: world boss gone", [](Scene&) { over<Gone>("look: world boss"); });
const Sample attack("look: boss attack", [](Scene&) { over<Attack>("look: world boss"); });
const Sample attackThing(
    "look: boss attack, thing", [](Scene&) { over<AttackWithThing>("look: world boss"); });

}
