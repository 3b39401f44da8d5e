// The guild's hall, before and after one has given.
#include "data/data_union_juanxian_union_juanxian.h"
#include "game/Guild/GuildLook.h"

#include "layouts/guild/guild_dadian_contribute_item.h"
#include "layouts/guild/guild_dadian_dynamic_item.h"
#include "layouts/guild/guild_dadian_layer.h"

namespace {

// One gift a member can make. The pictures are found by the gift's id, so id 2 takes
// guild_dd_coin_icon_2.png, and the lines tell the cost, what the guild gains and what the giver
// gains.
struct GiftCell final : Node {
    GiftCell(const data_union_juanxian_union_juanxian& gift, bool given)
    {
        const std::string id = std::to_string(gift.id) + ".png";
        // Type 1 is paid in silver and any other type is shown as gold; this picks both the word
        // and the colour of the first line.
        const bool silver = gift.type == 1;
        m_layout.coin_icon.setPicture("guild_dd_coin_icon_" + id);
        m_layout.title_icon.setPicture("guild_dd_title_icon_" + id);
        m_layout.line[0]->setText(getLanguageString("@Consume") + std::to_string(gift.number) + " "
            + getLanguageString(silver ? "@SilverLabel" : "@Goldlabel"));
        m_layout.line[0]->setColor(silver ? Color(159, 232, 242) : Color(255, 224, 110));
        m_layout.line[1]->setText(getLanguageString("@Increase") + std::to_string(gift.addmoney)
            + getLanguageString("@Guildfinancing"));
        m_layout.line[2]->setText(getLanguageString("@Increase") + std::to_string(gift.requirements)
            + getLanguageString("@PersonalTR"));
        m_layout.contribute_btn.setEnabled(!given);
    }
    GuildGuildDadianContributeItemLayout m_layout{*this};
};

struct GivenRow final : Node {
    void refresh(const std::string& name, int funds)
    {
        m_layout.name_lbl.setText(name);
        m_layout.money_lbl.setText(std::to_string(funds));
    }
    GuildGuildDadianDynamicItemLayout m_layout{*this};
};

// The hall in two independent respects: manages picks the bottom bar, the level and whether the
// upgrade button is there, given picks the count, the state of the gift buttons and the length of
// the log.
struct HallLook final : GuildLook {
    HallLook(bool manages, bool given)
        : GuildLook({.bottom = manages ? "guild/guild_bottom_frame" : "guild/guild_bottom_frame_normal"})
    {
        layout.level_lbl.setText(manages ? "LV.5" : "LV.15");
        layout.gold_lbl.setText("86200");
        layout.cost_lbl.setText(manages ? "60000" : getLanguageString("@GuildUpgradeMax"));
        layout.count_lbl.setText(given ? "13/40" : "12/40");
        layout.levelup_btn.setVisible(manages);
        // The ids start at 1 but the places at 0, so the three cells stand at x 0, 192 and 384.
        for (int id = 1; id <= 3; id++) {
            auto& cell = layout.contribute_node.add<GiftCell>(
                table<data_union_juanxian_union_juanxian>()[id], given);
            cell.setPosition(float(id - 1) * 192, 0);
        }
        const std::vector<std::pair<std::string, int>> log{{"燕归来", 1000}, {"顾长河", 2000},
            {"一蓑烟雨任平生", 1000}, {"江晚照", 200}, {"何不归", 200}, {"叶知秋", 200}};
        // The first entry stands for the gift just made. Before giving it is skipped, which leaves
        // five rows beginning with the second entry; after giving there are six, in step with the
        // count going from 12 to 13.
        const int first = given ? 0 : 1;
        // The log is copied into the function, so rows can still be filled after this constructor
        // has ended and its local list is gone.
        addRows<GivenRow>(
            layout.dynamic_node, int(log.size()) - first, [log, first](GivenRow& row, int index) {
                row.refresh(log[size_t(index + first)].first, log[size_t(index + first)].second);
            });
    }

private:
    // Makes a page of 640 by 774 in the centre of the content area. It shrinks to fit a lower area
    // but isn't enlarged: a height of 700 gives a scale of about 0.9, a height of 900 gives 1.
    Node& middle()
    {
        Node& place = content();
        Node& shown = place.add(std::make_unique<Node>());
        shown.setSize(640, 774);
        shown.setAnchor(0.5f, 0.5f);
        shown.setPosition(place.size().width / 2, place.size().height / 2);
        shown.setScale(std::min(1.f, place.size().height / 774));
        return shown;
    }
    // Built through middle(), which needs content() from the base class; the base is complete by
    // the time members are initialised.
    GuildGuildDadianLayerLayout layout{middle()};
};

const Sample hall(
    "look: guild hall", [](Scene&) { Stage::get().replace(std::make_unique<HallLook>(true, false)); });
const Sample given(
    "look: guild hall, given", [](Scene&) { Stage::get().replace(std::make_unique<HallLook>(false, true)); });

}
