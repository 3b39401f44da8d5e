/*
 * Builds a question about a price from rows of widgets and hands it to MsgBoxEx with two wrapped
 * answers. The wrapping closes the box before the listener is called, and the static functions
 * bind the listeners to the owner's life. openWhile() also watches a condition, on a timer of the
 * box itself.
 */
#include "utility/CostTipMsgBox.h"

#include "data/Texts.h"
#include "engine/Label.h"
#include "engine/Row.h"

#include "layouts/public/cost_tip_msg.h"

namespace {

constexpr float s_widest = 500;

// One line; what is bought gets its own when it is long.
std::vector<MsgBoxEx::Row> lines(int64_t cost, std::string_view tip)
{
    auto line = std::make_unique<Row>();
    const PublicCostTipMsgLayout layout(*line);
    layout.cost.setText(std::to_string(cost));
    layout.tip.setText(common::wordsOf(tip));
    // The price keeps row 0. A tip that makes the line wider than 500 is taken out of it and
    // wrapped in a row of its own, after the width has been measured with both.
    std::vector<MsgBoxEx::Row> rows(1);
    if (line->size().width > s_widest) {
        layout.tip.setAlign(Across::Middle);
        layout.tip.setWrapWidth(s_widest);
        rows.emplace_back().push_back(layout.tip.take());
    }
    rows[0].push_back(std::move(line));
    return rows;
}

MsgBoxEx::Answer closing(CostTipMsgBox::Listener listener)
{
    return [listener = std::move(listener)](MsgBoxEx& box) {
        // Closed first, so the box goes even if the listener throws.
        box.close();
        listener();
    };
}

}

void CostTipMsgBox::open(
    int64_t cost, std::string_view tip, const Node& owner, Listener agreed, Listener refused)
{
    openPopup(std::make_unique<CostTipMsgBox>(
        cost, tip, owner.life().bind(std::move(agreed)), owner.life().bind(std::move(refused))));
}

void CostTipMsgBox::openWhile(
    std::function<bool()> holds, int64_t cost, std::string_view tip, const Node& owner, Listener agreed)
{
    // This copies holds, as the timer below takes the original. It is asked once more at the
    // answer because the last look may be up to 100 ms old.
    const auto pay = [holds, agreed = std::move(agreed)] {
        if (holds())
            agreed();
    };
    auto box = std::make_unique<CostTipMsgBox>(cost, tip, owner.life().bind(pay), Listener([] {}));
    box->every(100ms, [&box = *box, life = owner.life().watch(), holds = std::move(holds)] {
        // The order matters: holds may use the owner, so it isn't called once he is gone.
        if (life.expired() || !holds())
            box.close();
    });
    openPopup(std::move(box));
}

CostTipMsgBox::CostTipMsgBox(int64_t cost, std::string_view tip, Listener agreed, Listener refused)
    : MsgBoxEx({.resTable = lines(cost, tip),
        .confirmFunc = closing(std::move(agreed)),
        .closeFunc = closing(std::move(refused)),
        .showClose = true})
{
}
