/*
 * Draws the tower as it looks for a given floor and chest, from fixed values and without a server.
 * open() prepares the sample player and puts a new Tower on the stage; its constructor sets a
 * marker and a chest picture on each floor, then the arrow and the height of the view. Nothing
 * changes after that, so another situation means another Tower.
 */
#include "data/data_card_card.h"
#include "data/data_lunjian_lunjian.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Effects.h"
#include "utility/Things.h"

#include "layouts/huashan/huashan_hero_pos.h"
#include "layouts/huashan/huashan_scene.h"

namespace {

// One card for each of the 15 floors, lowest first; floor n takes entry n - 1.
constexpr int64_t defenders[]{31312, 105, 407, 31313, 203, 301, 158, 112, 452, 206, 107, 401, 310, 110, 101};

class Marker final : public Node {
public:
    enum class Who { Waiting, Beaten, Self };
    Marker(int floor, int64_t card, Who who)
    {
        const bool self = who == Who::Self;
        m_layout.hero.setPicture(ResMgr::getMidImage(card, self ? 3 : 0));
        m_layout.hero.setSize(112, 126);
        m_layout.hero.setGrey(who == Who::Beaten);
        // The flag belongs to those who hold a floor and the name plate to the player, so just one
        // of them is seen.
        m_layout.flag.setVisible(!self);
        m_layout.nameFlag.setVisible(self);
        m_layout.indexLabel.setText(std::to_string(floor) + common::getLanguageString("@Ceng"));
        m_layout.nameLabel.setText("燕归来");
        m_layout.nameLabel.setColor(ResMgr::getNameColor(5, ResMgr::Ground::Dark));
        if (who == Who::Beaten) {
            m_layout.flag.setPicture("huashan_board_0.png");
            m_layout.flag.setSize(104, 37);
        }
    }

private:
    HuashanHuashanHeroPosLayout m_layout{*this};
};

struct Tower final : BaseScene {
    Tower(Game& game, int floor, bool opened)
        : BaseScene(game, {})
    {
        for (int n = 1; n <= 15; n++) {
            // A chest counts as taken below the player's floor, and on it once opened. At floor 6
            // with its chest closed, 1 to 5 get picture 1, floor 6 gets picture 2 and 7 to 15 get
            // picture 3.
            const bool past = n < floor || (n == floor && opened);
            place(n).add<Marker>(n, n == floor ? 2 : defenders[n - 1],
                n == floor      ? Marker::Who::Self
                    : n < floor ? Marker::Who::Beaten
                                : Marker::Who::Waiting);
            m_layout.box[size_t(n - 1)]->setPicture("huashan_box_"
                + std::to_string(table<data_lunjian_lunjian>()[n].chest)
                + (past              ? "_1.png"
                        : n == floor ? "_2.png"
                                     : "_3.png"));
        }
        // The loop begins at 1, so at floor 0 it has not placed the player anywhere yet.
        if (!floor)
            place(0).add<Marker>(0, 2, Marker::Who::Self);
        // A waiting chest glows and takes the arrow. Otherwise the arrow goes to the next floor,
        // and with the last chest opened there is none.
        if (floor && !opened) {
            Node& chest = *m_layout.box[size_t(floor - 1)];
            auto& glow
                = chest.add(ResMgr::createArma({.armaName = "fubenjiangli_shanguang", .isRetain = true}));
            glow.setPosition(chest.size().width / 2, chest.size().height / 2);
            point(chest);
        } else if (floor < 15) {
            point(place(floor + 1));
        }
        const float lowest = content().size().height - m_layout.tower.size().height;
        // Brings the player's floor to 140 above the bottom, but moves the tower no further than
        // where its top meets the top of the view. With a view of 900 and a tower of 2000 the
        // limit is -1100: a floor at 600 gives -460, one at 1500 would give -1360 and stops at
        // -1100.
        m_layout.tower.setPosition(0, std::max(lowest, 140 - place(floor).position().y));
        m_layout.cloudNode.add(ResMgr::createArma({.armaName = "lunjian_yunceng", .isRetain = true}));
        m_layout.floorLabel.setText(common::getLanguageString("@CurrentLevel", floor));
        m_layout.resetNum.setText("2");
    }

private:
    // Floor 0 is the start, which has its own node; pos begins with floor 1.
    Node& place(int floor) { return floor ? *m_layout.pos[size_t(floor - 1)] : m_layout.start; }
    static void point(Node& at)
    {
        auto& arrow = at.add<Image>("huashan_arrow.png");
        arrow.setAnchor(0.5f, 0);
        arrow.setScale(0.7f);
        arrow.setPosition(at.size().width / 2, at.size().height + 6);
    }

    HuashanHuashanSceneLayout m_layout{content()};
};

void open(int floor, bool opened)
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Tower>(game, floor, opened));
}

const Sample foot("look: tower", [](Scene&) { open(0, false); });
const Sample chest("look: tower, a chest", [](Scene&) { open(6, false); });
// Floor 10 with its chest taken, so the arrow points at floor 11.
const Sample dusk("look: tower, further up", [](Scene&) { open(10, true); });
const Sample summit("look: tower, the summit", [](Scene&) { open(15, false); });

}
