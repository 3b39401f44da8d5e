// The button of a mission leads to a screen that opens by itself. Fights, the start and a single field have
// to be told more.
#include "constant/GameState.h"
#include "data/Check.h"

using namespace Tables;

// A list of what is allowed: a state that isn't named here counts as one that can't open alone. A
// new screen must be added before a mission may lead to it, or the rule below complains of that
// mission.
static bool opensAlone(int64_t screen)
{
    using enum GAME_STATE;
    // The number comes straight from a table and may match no state at all; default catches that
    // too.
    switch (GAME_STATE(screen)) {
    case STATE_MAIN_MENU:
    case STATE_ZHENRONG:
    case STATE_FUBEN:
    case STATE_HUODONG:
    case STATE_BEIBAO:
    case STATE_SHOP:
    case STATE_HEROS:
    case STATE_EQUIPMENT:
    case STATE_FRIENDS:
    case STATE_LIANHUALU:
    case STATE_JINGYUAN:
    case STATE_XIAKE:
    case STATE_JIANGHULU:
    case STATE_TIAOZHAN:
    case STATE_ARENA:
    case STATE_DUOBAO:
    case STATE_JINGCAI_HUODONG:
    case STATE_MAIL:
    case STATE_JINGMAI:
    case STATE_WORLD_BOSS_NORMAL:
    case STATE_HUASHAN:
    case STATE_HANDBOOK:
    case STATE_GUILD:
    case STATE_GUILD_DADIAN:
    case STATE_BIWU:
    case STATE_RANK_SCENE:
    case STATE_YABIAO_SCENE:
    case STATE_CULIAN_MAIN:
    case STATE_PET:
    case STATE_KUAFU_MAIN:
        return true;
    default:
        return false;
    }
}

static const Rule missions("data_missiondefine_missiondefine",
    [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
        // The cell itself is tested before its number, so a mission whose navigation is unset
        // passes.
        for (const Row& mission : sheet.rows)
            if (const Json& screen = mission["navigation"]; screen && !opensAlone(screen.integer()))
                complain(mission, "navigation", screen.write() + " is no screen that a button can open");
    });
