// The top lists of the server, and the box about one of the players.
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "engine/Image.h"
#include "game/Arena/ArenaLook.h"
#include "game/BaseSceneExt.h"
#include "utility/TableViewExt.h"

#include "layouts/nbhuodong/nbhuodong_icon.h"
#include "layouts/nbhuodong/nbhuodong_top.h"
#include "layouts/public/bottom_frame.h"
#include "layouts/rankList/rank_detail_box.h"
#include "layouts/rankList/rank_list_bg.h"
#include "layouts/rankList/rank_scene_cell.h"

namespace {

// The order is that of the icons, the own values and the labels in RankList, which compare their
// index with the kind. Change one and the others have to follow.
enum Kind { Level, Power, Campaign, Arena };

// A row filled from the sample rivals by its index alone; the kind decides whether power or
// campaign progress is seen.
class Ranked final : public Node {
public:
    void refresh(int index, Kind kind)
    {
        // The last two rows jump to the ranks 26 and 100, so that numbers of two and three digits
        // are seen too. Index 4 gives rank 5 and rival 2; index 7 gives rank 26 and rival 0 once
        // more. An index above 8 would read past the end of places.
        const int places[]{0, 1, 3, 4, 2, 5, 6, 0, 1}, rank = index == 7 ? 26 : index == 8 ? 100 : index + 1;
        const Rival& whose = rivals[size_t(places[index])];
        // From the fourth rank on the rows share one background: rank 3 takes picture 3, rank 26
        // takes picture 4.
        m_layout.itemBg.setPicture("arena_itemBg_" + std::to_string(std::min(rank, 4)) + ".png");
        // The medal pictures are numbered one higher than the ranks: rank 1 takes mark 2 and rank
        // 3 takes mark 4. The others get a plain plate with the number on it.
        m_layout.medal.setPicture(
            rank < 4 ? "wj_extra_mark_" + std::to_string(rank + 1) + ".png" : "guild_cbg_markBg_4.png");
        m_layout.number.setVisible(rank > 3);
        m_layout.number.setText(std::to_string(rank));
        // Longer numbers get smaller type to fit the plate: 7 is set in 42, 26 in 32 and 100 in
        // 26.
        m_layout.number.setFontSize(rank < 10 ? 42 : rank < 100 ? 32 : 26);
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = whose.heroes[0]});
        m_layout.nameLabel.setText(whose.name);
        // Rank 1 asks for name colour 4, rank 2 for 3 and rank 3 for 2.
        if (rank < 4)
            m_layout.nameLabel.setColor(ResMgr::getNameColor(5 - rank));
        // Comes after setText, because the width to be fitted is that of the name just set.
        fit(m_layout.nameLabel, 236);
        m_layout.levelLabel.setText(std::to_string(whose.level));
        m_layout.guildLabel.setVisible(!whose.guild.empty());
        m_layout.guildLabel.setText("[" + whose.guild + "]");
        m_layout.powerLabel.setText(std::to_string(whose.power));
        m_layout.powerNode.setVisible(kind != Campaign);
        m_layout.stageNode.setVisible(kind == Campaign);
        m_layout.starsLabel.setText(std::to_string(860 - index * 37));
        // Walks through five stages and begins again: index 0 gives 130508, index 4 gives 130108,
        // index 5 gives 130508 anew. These ids have to exist in the table.
        const auto& stage = table<data_battle_battle>()[130508 - index % 5 * 100];
        m_layout.stageLabel.setText(
            table<data_field_field>()[stage.field].name + std::to_string(stage.id % 100));
    }

private:
    RankListRankSceneCellLayout m_layout{*this};
};

struct RankList final : BaseSceneExt {
    explicit RankList(Kind kind)
        : BaseSceneExt(gameOfRivals())
    {
        auto ground = std::make_unique<Image>("ui_common/common_bg.png");
        ground->cover(size());
        add(std::move(ground), -1);
        const char* icons[]{"lvl", "battle", "jianghu", "arena"};
        const Size band = m_top.headList.size();
        for (int i = 0; i < 4; i++) {
            auto& place = m_top.headList.add<Node>();
            NbhuodongNbhuodongIconLayout cell(place);
            // Each icon is centred in its quarter of the band: in a band 400 wide, the icon with i
            // = 1 has its middle at 150, and half its width is taken off to get its left edge.
            place.setPosition(band.width * (float(i) + 0.5f) / 4 - place.size().width / 2, 0);
            cell.icon.setPicture(std::string(icons[i]) + "_rank_icon.png");
            cell.highlight.setVisible(i == kind);
        }
        const std::string values[]{"42", "186520", "412", "3420"};
        for (size_t i = 0; i < 4; i++) {
            // The four own panels are all filled, but the one of the chosen kind alone is visible.
            m_layout.own[i]->setVisible(int(i) == kind);
            m_layout.rankLabel[i]->setText(
                kind == Arena ? "128" : common::getLanguageString("@OverRank2000"));
            m_layout.valueLabel[i]->setText(values[i]);
        }
        // Nine rows, as many as Ranked::refresh has places for.
        addRows<Ranked>(m_layout.listView, 9, [kind](Ranked& row, int index) { row.refresh(index, kind); });
    }

private:
    NbhuodongNbhuodongTopLayout m_top{top()};
    PublicBottomFrameLayout m_bottom{bottom()};
    RankListRankListBgLayout m_layout{content()};
};

const Sample levels(
    "look: top lists", [](Scene&) { Stage::get().replace(std::make_unique<RankList>(Level)); });
const Sample stages(
    "look: top lists, campaign", [](Scene&) { Stage::get().replace(std::make_unique<RankList>(Campaign)); });
const Sample arena(
    "look: top lists, arena", [](Scene&) { Stage::get().replace(std::make_unique<RankList>(Arena)); });

// The list is put on the stage first, so that the box opens over it. The box is filled by hand
// from a rival here, without a RankListEntry.
const Sample player("look: top lists, a player", [](Scene&) {
    Stage::get().replace(std::make_unique<RankList>(Power));
    auto shown = std::make_unique<PopupLook<RankListRankDetailBoxLayout>>(Size{500, 300});
    const Rival& whose = rivals[0];
    shown->layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = whose.heroes[0]});
    shown->layout.nameLabel.setText(whose.name);
    shown->layout.levelLabel.setText(std::to_string(whose.level));
    shown->layout.powerLabel.setText(std::to_string(whose.power));
    openPopup(std::move(shown));
});

}
