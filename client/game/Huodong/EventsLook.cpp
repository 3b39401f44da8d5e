/*
 * Shows the list of events as a picture of the screen only. Each row takes its image from the
 * event table, and nothing answers a tap, while the player's strength, energy and state are set by
 * hand.
 */
#include "data/data_huodong_huodong.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/TableViewExt.h"

#include "layouts/huodong/ccb_huodong_item.h"

namespace {

struct Board final : Node {
    void show(const data_huodong_huodong& event)
    {
        m_layout.tag_huodong_item.setPicture("ui/ui_huodong/" + event.icon + ".jpg");
    }
    HuodongCcbHuodongItemLayout m_layout{*this};
};

struct Events final : BaseScene {
    explicit Events(Game& game)
        : BaseScene(game, {.bgImage = "ui/ui_huodong/ui_huodong_bg.jpg", .isOther = true})
    {
        auto& place = content().add<Node>();
        place.setSize(content().size().width, content().size().height - 6);
        // Rows are counted from 0, so the seven of them ask the table for 1 to 7.
        addRows<Board>(
            place, 7, [](Board& board, int index) { board.show(table<data_huodong_huodong>()[index + 1]); });
    }
};

const Sample events("look: events", [](Scene&) {
    Game& game = SampleGame::get();
    // Set before the scene is made, so that it finds these values while it is being built.
    game.player.m_strength = 86;
    game.player.m_energy = 24;
    game.currentState = GAME_STATE::STATE_HUODONG;
    Stage::get().replace(std::make_unique<Events>(game));
});

}
