/*
 * Builds a popup for a newly opened feature: words from its data row, a picture chosen by
 * pictureOf, and either a confirm or a go button. showNews waits for the next frame and then
 * checks that the screen is still in front. If the rise in level hasn't been seen, the level popup
 * comes first and leads back to showNews. Otherwise the record is reset and showNext chains the
 * popups, each one's confirmFunc opening the next with a shorter list.
 */
#include "game/OpenLayer.h"

#include "constant/Looks.h"
#include "constant/SfxName.h"
#include "data/data_open_open.h"
#include "game/GameStateManager.h"
#include "game/OnTheWay.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/Tutorial.h"
#include "game/popups/ShengjiLayer.h"
#include "utility/Arrange.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"

namespace {

// Of those that came later, too.
std::string_view pictureOf(OPENCHECK_TYPE feature)
{
    // A leading # matters beyond the path: showIcon takes such a picture for a button and the
    // others for places.
    switch (feature) {
    case OPENCHECK_TYPE::ShilianZhan_FuBen:
        return "#bl_fuben_up.png";
    case OPENCHECK_TYPE::Guild:
        return "#home/guild.png";
    case OPENCHECK_TYPE::YABIAO:
        return "ui/ui_huodong/ui_huodong_yabiao.jpg";
    case OPENCHECK_TYPE::ZHUANGBEICULIAN:
    case OPENCHECK_TYPE::QIANGHUADASHI:
        return "#bl_zhenrong_up.png";
    case OPENCHECK_TYPE::ZhenShen_FuBen:
        return "#b3_tiaozhan.png";
    case OPENCHECK_TYPE::KuaFuZhan:
        return "ui/ui_huodong/ui_huodong_kuafu.jpg";
    case OPENCHECK_TYPE::Zhenqi_ZhuanHuan:
        return "#b2_jingyuan.png";
    default:
        // The value itself is the index, so a feature without a case above needs an entry in the
        // table. An empty entry hides the icon.
        return OPENCHECK_ICON_NAME[int(feature)];
    }
}

}

OpenLayer::OpenLayer(Game& game, Params params)
    : m_game(game)
    , m_params(std::move(params))
    , m_window(addFrame({}))
    , m_layout(m_window)
{
    popUp(m_window);
    ResMgr::removeMaskLayer();
    ResMgr::playSfx(SFX_NAME::u_queding);
    // Exactly one of the two buttons is visible, and back() relies on that to choose between
    // confirm() and go().
    m_layout.confirmBtn.setVisible(!m_params.guided);
    m_layout.confirmBtn.onTap([this] { confirm(); });
    m_layout.goBtn.setVisible(m_params.guided);
    m_layout.goBtn.onTap([this] { go(); });
    showWords();
    showIcon();
}

void OpenLayer::showWords()
{
    const data_open_open* row = OpenCheck::find(m_params.systemId);
    if (!row)
        return;
    m_layout.lbl_node_1.setVisible(row->prama_num == 1);
    m_layout.lbl_node_4.setVisible(row->prama_num == 4);
    m_layout.lbl_1_1.setText(row->prama1.value_or(""));
    // Four words at most, so lbl_4 must not hold more labels than that. A missing word becomes an
    // empty text.
    const std::optional<std::string> words[]{row->prama1, row->prama2, row->prama3, row->prama4};
    for (size_t i = 0; i < m_layout.lbl_4.size(); i++)
        m_layout.lbl_4[i]->setText(words[i].value_or(""));
    alignNodesOneByOneCenterX(&m_layout.lbl_node_4, m_layout.lbl_4[1], m_layout.lbl_4[2]);
}

void OpenLayer::showIcon()
{
    const std::string_view icon = pictureOf(m_params.systemId);
    m_layout.icon.setVisible(!icon.empty());
    if (icon.empty())
        return;
    const bool isPlace = icon.front() != '#';  // Else a button.
    const float scale = isPlace ? 0.6f : 1.3f;
    m_layout.icon.setPicture(icon);
    m_layout.icon.setScale(scale);
    m_layout.frame.setVisible(isPlace);
    // The frame follows the scaled picture with a small margin: a place of 200 by 100 is drawn at
    // 120 by 60 and framed at 126 by 66.
    m_layout.frame.setSize(
        m_layout.icon.size().width * scale * 1.05f, m_layout.icon.size().height * scale * 1.1f);
}

void OpenLayer::confirm()
{
    // Copied first, because m_params belongs to this layer and may go with it in remove().
    const auto then = m_params.confirmFunc;
    remove();
    if (then)
        then();
}

void OpenLayer::go()
{
    // The default captures the game and not this, since it runs after the layer has been removed.
    const auto then = m_params.goFunc ? m_params.goFunc
                                      : [&game = m_game] { ChangeState(game, GAME_STATE::STATE_MAIN_MENU); };
    remove();
    then();
}

// To the lesson of the new level, which begins on another screen.
static bool isLedAway(Game& game)
{
    const TutoMgr::Step* step = game.get<TutoMgr>().due();
    return step && !guidedNode(step->btn);
}

static void showNext(Game& game, Node& screen, std::vector<OPENCHECK_TYPE> features)
{
    if (features.empty())
        return;
    const OPENCHECK_TYPE first = features.front();
    features.erase(features.begin());
    // Read before the move below empties the list. From A, B, C the first popup shows A and its
    // callback holds B, C. Only the last may be guided: go() doesn't run confirmFunc, so the rest
    // would be lost.
    const bool isLast = features.empty();
    const auto next = [&game, &screen, features = std::move(features)] { showNext(game, screen, features); };
    screen.add(
        std::make_unique<OpenLayer>(game,
            OpenLayer::Params{.systemId = first, .confirmFunc = next, .guided = isLast && isLedAway(game)}),
        BOX_ZORDER::MAX);
}

// The fight that brought the level couldn't: its answer was lost, or the client ended before.
static void showRise(Game& game, Node& screen, int before, int now)
{
    auto& guide = game.get<TutoMgr>();
    guide.resume(guide.plot());  // Its lesson begins here, and not in a fight's result.
    ShengjiLayer::open(
        game, before, now, screen.life().bind([&game, &screen] { OpenLayer::showNews(game, screen); }));
}

// Whoever has just gone into a fight sees that one already, though its scene comes with the next frame.
static bool isInFront(const Node& screen)
{
    // A screen that has been replaced can still be alive, but its topmost parent is no longer the
    // stage's scene.
    const Node* root = &screen;
    while (root->parent())
        root = root->parent();
    return root == Stage::get().scene();
}

void OpenLayer::showNews(Game& game, Node& screen)
{
    // Whoever goes elsewhere from a fight passes the screen below it, and is told where he stays.
    screen.after(0s, [&game, &screen] {
        // A copy, so the levels are still there after the reset below. The early return leaves the
        // record alone, and a later call can still tell the news.
        const auto news = game.player.m_levelUpAry;
        if (isOnTheWay(game) || !isInFront(screen) || !news.isLevelUp)
            return;
        if (news.unseenFrom)
            return showRise(game, screen, news.unseenFrom, news.curLevel);
        game.player.updateLevelUpData({});
        showNext(
            game, screen, OpenCheck::checkIsOpenNewFuncByLevel(news.beforeLevel, news.curLevel, game.player));
    });
}
