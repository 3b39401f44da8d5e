// The stage of the heroes who can be drawn for a few days.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "utility/Motion.h"

#include "layouts/nbhuodong/limit_hero_chest.h"
#include "layouts/nbhuodong/limit_hero_layer.h"
#include "layouts/nbhuodong/limit_hero_rank.h"

namespace {

using common::getLanguageString;

// Fills the limited hero layout with made-up numbers, so that its states can be looked at without
// a server. The two samples at the end call show(), which builds a HubPage, sets the hero, the
// luck, the chests, the ranks and the reward lines from its few parameters, and hands the finished
// scene to the stage. RankLine and addReward make the lines of the two lists.
struct RankLine final : Node {
    void refresh(int index)
    {
        static const char* names[]{"沈青崖", "顾长河", "燕归来", "叶红绫", "柳疏影", "江晚照", "白鹤翁",
            "岳沉舟", "闻人拙", "曲无声"};
        // Names repeat after ten lines. Index 0 reads as place 1 with 12450 points, index 9 as
        // place 10 with 4620.
        layout.name.setText(std::to_string(index + 1) + "." + names[index % 10]);
        layout.score.setText(std::to_string(12450 - index * 870));
    }
    NbhuodongLimitHeroRankLayout layout{*this};
};

// Builds one line from separate labels, since each word has its own colour. The order of the calls
// to word() is the order of reading; heroes may be empty when the prize is told by more.
void addReward(Row& lines, std::string band, const std::vector<int>& heroes, std::string more = {})
{
    Row& line = lines.add<Row>();
    const auto word = [&](const std::string& text, Color color) {
        TextStyle look = textStyle("dim");
        look.size = 19;
        auto& label = line.add<Label>(text, look);
        label.setColor(color);
    };
    word(getLanguageString("@Rank"), {255, 211, 92});
    word(band, {201, 255, 176});
    word(getLanguageString("@kehuode"), {255, 244, 214});
    for (size_t i = 0; i < heroes.size(); i++)
        word((i ? "," : "") + ResMgr::getCardData(heroes[i]).name,
            ResMgr::getNameColor(ResMgr::getCardData(heroes[i]).star[0], ResMgr::Ground::Dark));
    if (!more.empty())
        word(more, ResMgr::getNameColor(5, ResMgr::Ground::Dark));
}

// Here count is a number of draws worth 10 points each, and place is the hero's position among
// three, which decides the arrows.
void show(int hero, int luck, bool free, int place, int count)
{
    auto scene = std::make_unique<HubPage<NbhuodongLimitHeroLayerLayout>>(11);
    auto& layout = scene->layout;
    layout.hero_ttf.setText(getLanguageString("@ActivityTime", "05月01日", "05月07日"));
    layout.rest_time_ttf.setText("125:13:45");

    const data_card_card& card = ResMgr::getCardData(hero);
    const Size screen = Stage::get().size();
    Node& stand = layout.limit_bg.add<Node>();
    stand.setPosition(screen.width / 2, 295);
    // Scales by how much wider the screen is than 640 by 1136. That shape gives 0.85, while 768 by
    // 1024 gives about 0.64, so the figure shrinks as the screen gets relatively lower.
    stand.setScale(0.85f * (640.f / 1136) / (screen.width / screen.height));
    auto& figure = stand.add<Image>(ResMgr::getLargeImage(ITEM_TYPE::xiake, hero));
    // Anchored at the middle of the feet, so that figures of different heights stand on the same
    // spot.
    figure.setAnchor(0.5f, 0);
    breathe(figure);
    layout.cur_hero_name.setText(card.name);
    layout.cur_hero_name.setColor(ResMgr::getNameColor(card.star[0], ResMgr::Ground::Dark));
    layout.star_node.show(card.star[0]);
    layout.left_arrow.setVisible(place > 0);
    layout.right_arrow.setVisible(place < 2);

    layout.luck_bg.setPart(float(luck) / 100);
    layout.luckLabel.setText(std::to_string(luck) + "/100");
    // The number of draws left is fixed at 5 and doesn't follow from luck; full luck switches to
    // the other text.
    layout.drawLeftLabel.setText(
        luck < 100 ? getLanguageString("@DrawCardForHero", 5) : getLanguageString("@DrawCardForHero2"));
    if (luck >= 100)
        layout.luckFull.add(ResMgr::createArma({.armaName = "xianshihaojie_xingyunzhiman"}));
    layout.goldLight.add(ResMgr::createArma({.armaName = "xianshihaojie_yuanbaochouqu"}));
    layout.freeLabel.setText(free ? getLanguageString("@DrawCardFree") : "11:52:08");
    layout.freeDot.setVisible(free);
    layout.goldCostLabel.setText("280");
    layout.rank.setText(count > 20 ? "3" : getLanguageString("@Over1000Persons"));
    layout.score.setText(std::to_string(count * 10));
    layout.yuanbao.setText("12860");

    const int needs[]{100, 200, 300, 400, 500};
    const float width = layout.progressNode.size().width;
    // The full bar is 50 draws, or 500 points: 24 draws fill 0.48 of it.
    layout.progressNode.setPart(float(count) / 50);
    for (int i = 0; i < 5; i++) {
        auto& place = layout.progressNode.add<Node>();
        NbhuodongLimitHeroChestLayout chest(place);
        place.setAnchor(0.5f, 0);
        // Uses the same scale as the bar: the chest for 300 points stands at 0.6 of the width,
        // less 10.
        place.setPosition(width / 50 * float(needs[i]) / 10 - 10, -9);
        chest.score.setText(std::to_string(needs[i]));
        // A chest out of reach keeps the layout's own picture. With 24 draws, or 240 points, the
        // first two pass: one is shown as taken, the next as open with a glow.
        if (count * 10 < needs[i])
            continue;
        chest.box.setPicture(i == 0 ? "submap_box_end_3.png" : "submap_box_open_3.png");
        if (i)
            chest.glow.add(ResMgr::createArma({.armaName = "fubenjiangli_shanguang"}));
    }
    addRows<RankLine>(layout.table_bg, 10, [](RankLine& line, int index) { line.refresh(index); });
    addReward(layout.rewardLines, " " + getLanguageString("@DI") + "1", {155});
    addReward(layout.rewardLines, " 2-3", {639, 457});
    addReward(layout.rewardLines, " 4-20", {408, 451});
    addReward(layout.rewardLines, " 21-50", {}, "1" + getLanguageString("@FiveStarHero"));
    Stage::get().replace(std::move(scene));
}

// Shows the first hero, with a right arrow alone, a free draw, unfilled luck and two reached
// chests.
const Sample first("look: game, limited hero", [](Scene&) { show(155, 64, false, 0, 24); });
// Shows the middle hero with both arrows, full luck with its effect, and 30 points, which reach no
// chest and give the text for far ranks.
const Sample lucky("look: game, limited hero, luck is full", [](Scene&) { show(639, 100, true, 1, 3); });

}
