/*
 * Shows how a fight ended, as a popup with one sheet for victory and one for defeat; head() fills
 * the part both share. Victory counts up the coins, moves the experience bar from the progress
 * before the fight to the present one and lets the rewards appear one by one, while defeat offers
 * ways to grow stronger. On both sheets the confirm button hands control back through the result's
 * leave(). showVictory() and offerGrowth() work on nodes handed to them and don't need the popup.
 */
#include "game/Battle/BattleResult.h"

#include "constant/Coin.h"
#include "constant/SfxName.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/LevelBar.h"
#include "game/OpenCheck.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "game/popups/RewardItem.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"

#include "layouts/battle/battle_win.h"
#include "layouts/battle/lost.h"

namespace {

constexpr int s_inRow = 4;

int rowsFor(size_t things)
{
    // Rounds up: 4 things fill one row, 5 need two, and 0 need none.
    return (int(things) + s_inRow - 1) / s_inRow;
}

float sheetHeight(int rows)
{
    return rows ? 740 + 110 * float(rows) : 680;
}

// By the difficulty of a fight.
std::string difficultyPicture(int difficulty)
{
    // Difficulties count from 1, so 1 gives bw_easy.png. Beyond 7, at() throws.
    constexpr std::array s_names{"easy", "normal", "hard", "emeng", "lianyu", "shishi", "chuanshuo"};
    return "bw_" + std::string(s_names.at(size_t(difficulty - 1))) + ".png";
}

// Runs up to its value in so many equal steps.
void countUp(Label& label, int64_t value)
{
    constexpr int s_steps = 30;
    label.setText("0");
    label.run(over(500ms, [&label, value](Node&, float part) {
        // Whole division leaves a remainder, which the last step adds: 1000 climbs by 33 to 957
        // and then jumps to 1000. A value below 30 stays at 0 until the end.
        const int step = int(part * s_steps);
        label.setText(std::to_string(step < s_steps ? value / s_steps * step : value));
    }));
}

}

void showVictory(Node& place)
{
    const auto play = [&place](std::string_view name) {
        Figure& figure = place.add(ResMgr::createArma({.armaName = std::string(name), .isRetain = true}));
        figure.setPosition(place.size().width / 2, place.size().height);
    };
    if (ResMgr::isHighEndDevice())
        play("zhandoushengli");
    play("zhandoushengli_zi");
}

void offerGrowth(Game& game, Growth& growth)
{
    const auto advise = [&game, &growth] {
        const auto& help = game.get<HelpModel>();
        for (const GAME_STATE screen :
            {GAME_STATE::STATE_XIAKE, GAME_STATE::STATE_EQUIPMENT, GAME_STATE::STATE_ZHENRONG})
            growth.mark(screen, help.waitsIn(screen));
        if (game.get<MapModel>().isStuck()) {
            const auto [screen, words] = adviceFor(help.next().what);
            growth.advise(screen, words);
        }
    };
    // Once now and again at each change, so the marks keep up while the screen is open.
    advise();
    game.get<HelpModel>().changed.connect(growth, advise);
    growth.onChoose([&game](GAME_STATE screen) { ChangeState(game, screen); });
    growth.dim(
        [&game](OPENCHECK_TYPE feature) { return !OpenCheck::getOpenLevelById(feature, game.player).open; });
}

void showResult(Game& game, FightResult result)
{
    openPopup(std::make_unique<BattleResult>(game, std::move(result)));
}

// Reads the player as of now, so the progress kept as before has to be made before the fight's
// rewards are booked.
Progress::Progress(const Player& player)
    : level(player.m_level)
    , part(LevelBar(player).part)
{
}

BattleResult::BattleResult(Game& game, FightResult result)
    : m_game(game)
    , m_result(std::move(result))
{
    ResMgr::playSfx(m_result.won ? SFX_NAME::u_shengli : SFX_NAME::u_shibai);
    m_result.won ? showWin() : showLoss();
}

void BattleResult::showWin()
{
    const int rows = rowsFor(m_result.things.size());
    Node& frame = addFrame({640, sheetHeight(rows)});
    constexpr float s_aboveTitle = 76;
    frame.setPosition(size().width / 2,  // Lower where the title would leave the screen.
        std::min(size().height * 0.58f, size().height + s_aboveTitle - frame.size().height / 2));
    BattleBattleWinLayout it(frame);
    head(it);
    showVictory(it.tag_title_anim);

    const Player& player = m_game.player;
    it.tag_lv.setText(std::to_string(player.m_level));
    const auto showCoin = [this](Coin coin, Node& caption, Label& number) {
        const auto won = std::ranges::find(m_result.coins, int(coin), &RewardTriple::id);
        caption.setVisible(won != m_result.coins.end());  // Not all dungeons pay in all of them.
        if (caption.visible())
            countUp(number, won->num);
    };
    showCoin(Coins::Silver, it.AcquireSilverCoin, it.tag_silver);
    showCoin(Coins::HeroSoul, it.AcquireSoulMan, it.tag_xiahun);
    showCoin(Coins::Experience, it.AcquireExperience, it.tag_exp);

    const Progress now(player);
    Bar& bar = it.bw_exp_gray;
    it.expNumber.setText(LevelBar(player).text);
    bar.setPart(m_result.before.part);
    if (now.level > m_result.before.level) {
        // The 100 ms are shared out by distance. From 0.7 to 0.2 of the next level, first is 0.3
        // and all is 0.5, so the bar fills in 60 ms, drops to 0 and takes 40 ms more. Several
        // levels gained at once look like one. The 0.01 prevents a division by 0.
        const float first = 1 - m_result.before.part, all = std::max(0.01f, first + now.part);
        bar.setPart(1, 100ms * first / all);
        bar.after(100ms * first / all, [&bar, now, all] {
            bar.setPart(0);
            bar.setPart(now.part, 100ms * now.part / all);
        });
    } else {
        bar.setPart(now.part, 100ms);
    }

    it.rewardBox.setVisible(rows > 0);
    it.rewardBox.setSize(450, 40 + 114 * float(rows));
    std::vector<Node*> appearing;
    for (const RewardEntry& thing : rewardEntries(m_result.things)) {
        // Taken before the node is added, so it counts from 0. The sixth thing has place 5, hence
        // column 1 and row 1: x is 172.9, and y in a box 268 high is 76.
        const auto place = int(appearing.size());
        Node& item = *appearing.emplace_back(&it.rewardBox.add<RewardItem>(m_game, thing));
        item.setAnchor(0.5f, 0.5f);
        item.setPosition(68.4f + 104.5f * float(place % s_inRow),
            it.rewardBox.size().height - 76 - 116 * float(place / s_inRow));
    }
    it.confirmBtn.onTap([this] { m_result.leave(); });
    // Last in the list, so that it appears after the rewards.
    appearing.push_back(&it.confirmBtn);
    showOneByOne(*this, appearing);
    after(0s, screenReady);  // Before the button can be pressed.
}

void BattleResult::showLoss()
{
    BattleLostLayout it(addFrame(size()));
    head(it);
    offerGrowth(m_game, it.growth);
    it.confirmBtn.onTap([this] { m_result.leave(); });
}

// A template, as the two layouts are different types that share these names. If the result brings
// no power, the player's present one is shown.
void BattleResult::head(auto& layout) const
{
    layout.tag_level_name.setText(m_result.name);
    layout.tag_zhanli.setText(std::to_string(m_result.power.value_or(m_game.player.m_battlepoint)));
    layout.tag_star_title.setVisible(m_result.difficulty > 0);
    // Difficulty 0 means that the fight has none, and its picture would ask for index -1.
    if (m_result.difficulty > 0)
        layout.tag_star_title.setPicture(difficultyPicture(m_result.difficulty));
    layout.starNode.show(m_result.stars, m_result.mostStars);
}
