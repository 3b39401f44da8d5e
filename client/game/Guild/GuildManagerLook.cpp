// What each role manages, and the boxes behind it.
#include "data/data_ui_ui.h"
#include "game/Guild/GuildLook.h"

#include "layouts/guild/guild_build_levelup_msgBox.h"
#include "layouts/guild/guild_manager_assistant.h"
#include "layouts/guild/guild_manager_leader.h"
#include "layouts/guild/guild_manager_normal.h"
#include "layouts/guild/guild_modify_msgBox.h"
#include "layouts/guild/guild_normal_msgBox.h"

namespace {

// Shown has to be named by the caller, since it can't be deduced from a lambda passed as
// std::function. The land replaces the scene first, and the popup then opens over it. An empty
// fill leaves the layout as it was loaded.
template <class Shown> void overLand(Size size, const std::function<void(Shown&)>& fill = {})
{
    showGuildLand();
    auto popup = std::make_unique<PopupLook<Shown>>(size);
    // The layout is reached through the popup, so it must be filled before the pointer is moved
    // away.
    if (fill)
        fill(popup->layout);
    openPopup(std::move(popup));
}

// The sizes of these three samples repeat what lookFor() gives each office: 494, 392 and 290. A
// change there has to be made here too.
const Sample leader("look: guild, managing", [](Scene&) {
    overLand<GuildGuildManagerLeaderLayout>({560, 494}, [](auto& layout) { layout.apply_notice.show(); });
});
const Sample assistant("look: guild, managing as vice leader", [](Scene&) {
    overLand<GuildGuildManagerAssistantLayout>({560, 392});
});
const Sample elder("look: guild, managing as elder", [](Scene&) {
    overLand<GuildGuildManagerNormalLayout>({560, 290});
});

const Sample notice("look: guild notice", [](Scene&) {
    overLand<GuildGuildModifyMsgBoxLayout>({600, 320}, [](auto& layout) {
        layout.titleLabel.setText(getLanguageString("@GuildBroader"));
        layout.limit_lbl.setText(getLanguageString("@GuildTextLimit", 50));
        layout.editBox.setText("欢迎大家一起建造帮派");
    });
});

// Row 5 is the text that GuildMainScene::askToLead() asks with.
const Sample nominate("look: guild question", [](Scene&) {
    overLand<GuildGuildNormalMsgBoxLayout>(
        {540, 340}, [](auto& layout) { layout.msg_lbl.setText(table<data_ui_ui>()[5].content); });
});
// Row 6 is what follows a successful nomination. It needs no choice, so the single button replaces
// the pair.
const Sample nominated("look: guild answer", [](Scene&) {
    overLand<GuildGuildNormalMsgBoxLayout>({540, 340}, [](auto& layout) {
        layout.msg_lbl.setText(table<data_ui_ui>()[6].content);
        layout.confirmBtn.hide();
        layout.cancelBtn.hide();
        layout.single_confirmBtn.show();
    });
});

const Sample raise("look: guild building raised", [](Scene&) {
    overLand<GuildGuildBuildLevelupMsgBoxLayout>({520, 320}, [](auto& layout) {
        layout.need_coin_lbl.setText("60000");
        layout.msg_lbl.setText(getLanguageString("@GuildCenter") + getLanguageString("@Hint_Upgrade"));
        layout.level_lbl.setText("6");
    });
});

}
