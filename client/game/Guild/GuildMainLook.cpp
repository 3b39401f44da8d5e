/*
 * Builds the guild's land from its layout alone, scrolled to the top, and makes it the current
 * scene; no Game is needed.
 */
#include "game/Guild/GuildLook.h"

#include "layouts/guild/guild_main_scene.h"

namespace {

struct LandLook final : GuildLook {
    LandLook()
        : GuildLook({"guild/guild_top_frame_main", "guild/guild_bottom_frame_main", 152, ""})
    {
        layout.build_scroll.setContentSize(layout.tag_scroll_bg.size());
        layout.build_scroll.toTop();
    }
    GuildGuildMainSceneLayout layout{content()};
};

}

void showGuildLand()
{
    Stage::get().replace(std::make_unique<LandLook>());
}
