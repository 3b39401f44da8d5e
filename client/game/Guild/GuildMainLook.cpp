// The guild's land as those see it who manage something, and as members do whose leader is away.
#include "game/Guild/GuildLook.h"

#include "layouts/guild/guild_main_scene.h"

namespace {

enum class Leader { Here, Away, Wanted };

struct LandLook final : GuildLook {
    explicit LandLook(Leader leader)
        : GuildLook({"guild/guild_top_frame_main",
            leader == Leader::Here ? "guild/guild_bottom_frame_main" : "guild/guild_bottom_frame_main_normal",
            152, ""})
    {
        for (const auto& [label, text] : {std::pair{"guild_name_lbl", "青云帮"}, {"guild_level_lbl", "5"},
                 {"guild_num_lbl_1", "32"}, {"guild_num_lbl_2", "/40"}, {"guild_power_lbl", "1203440"},
                 {"guild_gold_lbl", "86200"}, {"guild_contribute_lbl", "1260"}})
            dynamic_cast<Label&>(*top.find(label)).setText(text);
        if (Node* dot = bottom.find("apply_notice"))
            dot->show();
        layout.build_scroll.setContentSize(layout.tag_scroll_bg.size());
        layout.build_scroll.setBounce(false);
        layout.build_scroll.toTop();
        layout.dadian_level.setText("LV.5");
        layout.zuofang_level.setText("LV.4");
        layout.shop_level.setText("LV.4");
        layout.qinglong_level.setText("LV.3");
        layout.fuben_level.setText("LV.2");
        layout.modify_btn.setVisible(leader == Leader::Here);
        layout.guild_note_lbl.setText(leader == Leader::Here
                ? "欢迎大家一起建造帮派，今晚八点青龙堂见！"
                : "今晚八点青龙堂见，来不了的提前说一声。大殿还差两千资金就能升级，大家记得捐献，别让柴火断了"
                  "。");
        layout.top_msg_node.setVisible(leader != Leader::Here);
        layout.tag_top_hasMsg.setVisible(leader == Leader::Away);
        layout.tag_top_noMsg.setVisible(leader == Leader::Wanted);
        layout.top_msg[0]->setText("沈青崖,江晚照,顾长河,...");
        layout.left_time_lbl.setText("18:22:07");
    }
    GuildGuildMainSceneLayout layout{content()};
};

}

void showGuildLand()
{
    Stage::get().replace(std::make_unique<LandLook>(Leader::Here));
}

namespace {

const Sample land("look: guild", [](Scene&) { showGuildLand(); });
const Sample away("look: guild, its leader away",
    [](Scene&) { Stage::get().replace(std::make_unique<LandLook>(Leader::Away)); });
const Sample wanted("look: guild, a leader wanted",
    [](Scene&) { Stage::get().replace(std::make_unique<LandLook>(Leader::Wanted)); });

}
