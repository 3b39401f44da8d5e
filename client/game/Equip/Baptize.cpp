// Baptizing: the player has a piece's further values rolled, looks at what came, and takes it or rolls again.
#include "data/Texts.h"
#include "data/data_baptize_baptize.h"
#include "data/data_item_item.h"
#include "game/Equip/Equip.h"
#include "game/Game.h"
#include "game/owned/EquipModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/equip.h"
#include "rules/BaptizeRules.h"
#include "utility/Func.h"
#include "utility/LargeCard.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"

#include "layouts/equip/equip_xilian_scene.h"

namespace {

// The window keeps no copy of the rolled values: what it shows comes from the state it was opened
// with or from a later reply, and showValues is the one place that draws them.
class FormEquipXiLianLayer final : public ShadeLayer {
public:
    FormEquipXiLianLayer(Game& game, ObjectId piece, const BaptizeState& first)
        : m_game(game)
        , m_id(piece)
    {
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.onceBtn.onTap([this] { roll(1); });
        m_layout.tenBtn.onTap([this] { roll(s_manyTimes); });
        m_layout.replaceBtn.onTap([this] { accept(); });
        // The group counts its buttons from 0 while the table's rows start at 1. Only the price
        // for ten follows the chosen mode, because the prices for one roll stand there for all
        // three modes at once.
        CtrlBtnGroupAsMenu(m_layout.mode, [this](int mode) {
            m_mode = mode + 1;
            showCosts(m_mode, s_manyTimes, m_layout.tenCost, m_layout.tenCoin, m_layout.tenPrice);
        });
        showCosts(1, 1, m_layout.cost1, m_layout.coin1, m_layout.price1);
        showCosts(2, 1, m_layout.cost2, m_layout.coin2, m_layout.price2);
        showCosts(3, 1, m_layout.cost3, m_layout.coin3, m_layout.price3);
        showCosts(m_mode, s_manyTimes, m_layout.tenCost, m_layout.tenCoin, m_layout.tenPrice);

        // Any later state that arrives while the window is open redraws the stones and the values,
        // not only the one it was opened with.
        game.server.onReply<BaptizeState>(*this, [this](const BaptizeState& state) { show(state); });
        // The piece can vanish from the model while the window is open. The window then closes,
        // since showValue needs the piece's record for its limits.
        m_pieces.changed.connect(*this, [this] {
            if (!m_pieces.find(m_id))
                close();
        });
        showPiece();
        show(first);
        popUp(m_frame);
    }

private:
    void showPiece()
    {
        const EquipRecord& piece = m_pieces.get(m_id);
        showName(m_layout.nameLabel, {.type = ITEM_TYPE::zhuangbei, .id = piece.resId});
        m_layout.picture.show(ITEM_TYPE::zhuangbei, piece.resId);
        m_layout.grade.show(piece.star);
        m_layout.levelLabel.setText("LV." + std::to_string(piece.level));
    }
    // Fills the places from the left with the costs that aren't zero, then hides those left over.
    // Costs of {3000, 0, 1} for ten rolls put 30000 silver in place 0 and 10 stones in place 1.
    // There must be at least as many places as costs that aren't zero.
    static void showCosts(int mode, int times, const auto& places, const auto& coins, const auto& prices)
    {
        constexpr std::array pictures{"icon_lv_silver.png", "icon_gold.png", "icon_xilianshi.png"};
        const auto& costs = table<data_baptize_baptize>()[mode].arr_silver;
        size_t slot = 0;
        for (size_t i = 0; i < pictures.size(); i++)
            if (costs[i]) {
                coins[slot]->setPicture(pictures[i]);
                // A mode with fewer costs may have hidden this place before, so it has to be shown
                // again.
                places[slot]->show();
                prices[slot++]->setText(std::to_string(costs[i] * times));
            }
        for (; slot < places.size(); slot++)
            places[slot]->hide();
    }

    // Whatever was rolled before, and not taken, still waits.
    void show(const BaptizeState& state)
    {
        m_layout.stoneLabel.setText(std::to_string(state.stones));
        // A state has no flag for a waiting roll, so one change other than zero stands for it. The
        // reply to a roll passes true instead, and so counts as rolled even if all its changes are
        // zero.
        showValues(state, std::ranges::any_of(state.found, [](int64_t change) { return change != 0; }));
    }
    void showValues(const BaptizeValues& values, bool rolled)
    {
        m_layout.newCaption.setVisible(rolled);
        m_layout.replaceBtn.setVisible(rolled);
        for (size_t i = 0; i < m_layout.stat.size(); i++) {
            m_layout.stat[i]->setVisible(i < values.count());
            if (i < values.count())
                showValue(i, values, rolled);
        }
    }
    void showValue(size_t i, const BaptizeValues& values, bool rolled)
    {
        const EquipRecord& piece = m_pieces.get(m_id);
        const int attribute = values.attributes[i];
        const int64_t kept = values.kept[i], found = values.found[i];
        const int64_t most = BaptizeRules::most(piece.resId, attribute, piece.level);
        // Puts a plus before positive values only; zero gets no sign.
        const auto written = [attribute](int64_t value) {
            return (value > 0 ? "+" : "") + ResMgr::getNatureValue(attribute, double(value));
        };
        m_layout.statName[i]->setText(ResMgr::getNatureName(attribute) + "：");
        m_layout.baseValue[i]->setText("+" + ResMgr::getNatureValue(attribute, double(values.base[i])));
        // Zero is the one case that needs its plus from here: 135 gives "(+135", 0 gives "(+0",
        // and a negative value follows the bare bracket.
        m_layout.keptValue[i]->setText((kept ? "(" : "(+") + written(kept));
        // A limit of zero would mean dividing by zero, so the bar is then left empty.
        m_layout.progress[i]->setPart(most ? float(kept) / float(most) : 0);
        // Without a roll this place shows the highest value the attribute can reach at the piece's
        // level.
        m_layout.newValue[i]->setText(rolled
                ? written(found)
                : common::getLanguageString("@Max", ResMgr::getNatureValue(attribute, double(most))));
        m_layout.newValue[i]->setColor(textStyle(rolled && found < 0 ? "accent" : "good").color);
        // A change of zero gets no arrow, so the picture chosen next matters only for gains and
        // losses.
        m_layout.newArrow[i]->setVisible(rolled && found);
        m_layout.newArrow[i]->setPicture(found < 0 ? "equip_down_arrow.png" : "equip_up_arrow.png");
    }

    // Both buttons roll in the mode chosen last. The reply brings the stones that are left, so the
    // label is right at once, while the item model is marked outdated because its own count no
    // longer holds.
    void roll(int times)
    {
        m_game.server.send(
            sendEquipXiLianRes{m_id, m_mode, times}, *this,
            [this](const BaptizeRolled& reply) {
                m_game.get<ItemModel>().outdate();  // The stones.
                m_layout.stoneLabel.setText(std::to_string(reply.stones));
                showValues(reply, true);
            },
            [this](const Failure& failure) {
                failure.tip();
                m_game.get<ItemModel>().outdate();
            });
    }
    void accept()
    {
        m_game.server.send(
            sendTiHuanEquipRes{m_id}, *this,
            [this](const BaptizeAccepted& reply) { showValues(reply, false); },
            [](const Failure& failure) { failure.tip(); });
    }

    static constexpr int s_manyTimes = 10;

    Game& m_game;
    const ObjectId m_id;
    // Built from m_game, as m_layout is from m_frame, so the order of these declarations must
    // stay.
    EquipModel& m_pieces = m_game.get<EquipModel>();
    int m_mode = 1;  // A row of data_baptize_baptize.
    Node& m_frame = addFrame({616, 716});
    EquipEquipXilianSceneLayout m_layout{m_frame};
};

}

// Loads the equipment, makes sure the piece is there, asks the server for its state, and opens the
// window only with that answer. The callback closed is also called when the piece is missing or
// the request fails, so a caller can rely on it without a window having appeared. A scene must be
// on the stage.
void openBaptize(Game& game, ObjectId piece, std::function<void()> closed)
{
    const Node& below = *Stage::get().scene();
    const auto end = [closed] {
        if (closed)
            closed();
    };
    // The lambdas run after this function has returned, so they hold piece and end as copies; game
    // is held by reference and must live on.
    const auto open = [&game, piece, end](const BaptizeState& first) {
        openPopup(std::make_unique<FormEquipXiLianLayer>(game, piece, first), end);
    };
    load<EquipModel>(
        game, below,
        [&game, &below, piece, open, end] {
            if (!game.get<EquipModel>().find(piece))
                return end();
            game.server.send(sendEquipXiLianPropRes{piece}, below, open, [end](const Failure& failure) {
                failure.tip();
                end();
            });
        },
        end);
}
