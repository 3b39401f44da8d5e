#include "game/GameStateManager.h"

#include "engine/Log.h"
#include "engine/Unique.h"
#include "game/OpenCheck.h"
#include "utility/TipLabel.h"

namespace {

// What must be open for a player before he may go somewhere; one of two where a screen is named twice.
const std::pair<GAME_STATE, OPENCHECK_TYPE> s_gates[]{
    {GAME_STATE::STATE_ZHENRONG, OPENCHECK_TYPE::ZhenRong_XiTong},
    {GAME_STATE::STATE_SHOP, OPENCHECK_TYPE::ZhaoMu_XiaKe},
    {GAME_STATE::STATE_LIANHUALU, OPENCHECK_TYPE::LianJuaLu},
    {GAME_STATE::STATE_JINGYUAN, OPENCHECK_TYPE::ZhenQi_XiTong},
    {GAME_STATE::STATE_JIANGHULU, OPENCHECK_TYPE::QunxiaLu},
    {GAME_STATE::STATE_TIAOZHAN, OPENCHECK_TYPE::JiYing_FuBen},
    {GAME_STATE::STATE_TIAOZHAN, OPENCHECK_TYPE::HuoDong_FuBen},
    {GAME_STATE::STATE_ARENA, OPENCHECK_TYPE::JingJiChang},
    {GAME_STATE::STATE_DUOBAO, OPENCHECK_TYPE::DuoBao},
    {GAME_STATE::STATE_MAIL, OPENCHECK_TYPE::Mail},
    {GAME_STATE::STATE_JINGMAI, OPENCHECK_TYPE::JingMai},
    {GAME_STATE::STATE_HUASHAN, OPENCHECK_TYPE::HuashanLunjian},
    {GAME_STATE::STATE_GUILD, OPENCHECK_TYPE::Guild},
    {GAME_STATE::STATE_BIWU, OPENCHECK_TYPE::BiWu},
    {GAME_STATE::STATE_YABIAO_SCENE, OPENCHECK_TYPE::YABIAO},
    {GAME_STATE::STATE_PET, OPENCHECK_TYPE::ChongWu},
    {GAME_STATE::STATE_KUAFU_MAIN, OPENCHECK_TYPE::KuaFuZhan},
};

// What a player is told who may not go there yet.
std::optional<std::string> refusal(GAME_STATE state, const Player& player)
{
    std::optional<std::string> prompt;
    for (const auto& [gated, feature] : s_gates) {
        if (gated != state)
            continue;
        const auto answer = OpenCheck::getOpenLevelById(feature, player);
        if (answer.open)
            return {};
        prompt = prompt.value_or(answer.prompt);
    }
    return prompt;
}

std::map<GAME_STATE, StateScreen::Open>& screens()
{
    static std::map<GAME_STATE, StateScreen::Open> s_screens;
    return s_screens;
}

struct LatestChange {
    std::unique_ptr<StateChange> change;
};

// What the main menu has opened on its own scene.
void closeSubmenus()
{
    Scene* scene = Stage::get().scene();
    for (int tag = MAIN_MENU_SUBMENU::XIAKE; scene && tag <= MAIN_MENU_SUBMENU::SHOP; tag++)
        while (Node* popup = scene->child(tag))
            popup->remove();
}

void change(Game& game, GAME_STATE next, std::any message)
{
    Stage::get().popToRoot();
    if (const auto prompt = refusal(next, game.player))
        return show_tip_label(*prompt);
    const auto screen = screens().find(next);
    if (screen == screens().end()) {
        logLine("no screen for state " + std::to_string(int(next)));
        return show_tip_label("@HintPause");
    }
    auto& latest = game.get<LatestChange>().change;
    const GAME_STATE before = latest ? latest->before() : game.currentState;
    latest = std::make_unique<StateChange>(game, before, std::move(message));
    game.currentState = next;
    try {
        screen->second(*latest);
    } catch (...) {
        latest->stay();
        throw;
    }
}

}

StateScreen::StateScreen(GAME_STATE state, Open open)
{
    addUnique(screens(), state, open, "screens of the state");
}

void ChangeState(Game& game, GAME_STATE next, std::any message)
{
    if (next != game.currentState)
        change(game, next, std::move(message));
    else if (next == GAME_STATE::STATE_MAIN_MENU)
        closeSubmenus();
}

void setState(Game& game, GAME_STATE state, std::any message)
{
    change(game, state, std::move(message));
}

void StateChange::show(std::unique_ptr<Scene> scene)
{
    m_life.end();
    Stage::get().replace(std::move(scene));
}

void StateChange::stay()
{
    if (m_life.over())
        return;
    m_life.end();
    game.currentState = m_before;
}
