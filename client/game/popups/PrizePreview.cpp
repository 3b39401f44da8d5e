/*
 * Shows prizes in a scrolling window, four to a row, and opens the information about one when it
 * is pressed. The layer owns the prizes, and its rows only look at their share of them through
 * spans. Two windows with different layouts share this code as template arguments: one for a list
 * the caller brings, one for a pool read from the table.
 */
#include "game/popups/PrizePreview.h"

#include "data/data_daojuku_daojuku.h"
#include "game/popups/ItemInformation.h"
#include "rules/LevelRewards.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/huodong/huodong_suijijiangli.h"
#include "layouts/huodong/huodong_suijijiangli_item.h"
#include "layouts/nbhuodong/wabao_gift_item.h"
#include "layouts/nbhuodong/wabao_gift_popup.h"

#include <span>

namespace {

constexpr size_t s_columns = 4;

template <class Layout> class PrizeRow final : public Node {
public:
    // Listeners are added once, while rows may be refreshed with other prizes. So they look up the
    // prize at the moment of the press instead of keeping it.
    explicit PrizeRow(Game& game)
    {
        for (size_t i = 0; i < s_columns; i++)
            addPressListener(
                *m_layout.thing[i], [this, &game, i] { ItemInformation::open(game, m_prizes[i]); });
    }
    // A last row with fewer than four prizes hides the places left over.
    void refresh(std::span<const RewardEntry> prizes)
    {
        m_prizes = prizes;
        for (size_t i = 0; i < s_columns; i++) {
            m_layout.thing[i]->setVisible(i < prizes.size());
            if (i < prizes.size())
                m_layout.thing[i]->refresh(prizes[i]);
        }
    }

private:
    // Points into the layer's vector, which must neither change nor go before the rows do.
    std::span<const RewardEntry> m_prizes;
    Layout m_layout{*this};
};

template <class Layout, class RowLayout> class PrizeLayer final : public ShadeLayer {
public:
    PrizeLayer(Game& game, std::vector<RewardEntry> prizes, Size size)
        : m_prizes(std::move(prizes))
        , m_frame(addFrame(size))
    {
        using Row = PrizeRow<RowLayout>;
        // Rounds up: five prizes give (5 + 3) / 4 = 2 rows, none give 0. The second row then
        // starts at 4 and takes min(4, 5 - 4) = 1, so the span never reaches past the end.
        addRows<Row>(
            m_layout.listView, int((m_prizes.size() + s_columns - 1) / s_columns),
            [this](Row& row, int index) {
                const std::span all(m_prizes);
                const size_t first = size_t(index) * s_columns;
                row.refresh(all.subspan(first, std::min(s_columns, all.size() - first)));
            },
            [&game] { return std::make_unique<Row>(game); });
        m_layout.closeBtn.onTap([this] { close(); });
        // Compiled only for a layout that has this button, so one class can serve layouts with and
        // without it.
        if constexpr (requires { m_layout.okBtn; })
            m_layout.okBtn.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    // Constant because the rows hold spans into it.
    const std::vector<RewardEntry> m_prizes;
    Node& m_frame;
    Layout m_layout{m_frame};
};

}

void openPrizes(Game& game, std::vector<RewardEntry> prizes)
{
    using Layer = PrizeLayer<HuodongHuodongSuijijiangliLayout, HuodongHuodongSuijijiangliItemLayout>;
    openPopup(std::make_unique<Layer>(game, std::move(prizes), Size{540, 604}));
}

// An unknown pool still opens the window, with an empty list.
void openPrizePool(Game& game, int pool)
{
    std::vector<RewardEntry> prizes;
    if (const auto* row = table<data_daojuku_daojuku>().find(pool))  // Else nobody knows what is in it.
        prizes = rewardEntries(rewardsOf(row->arr_type, row->arr_item, row->arr_num));
    using Layer = PrizeLayer<NbhuodongWabaoGiftPopupLayout, NbhuodongWabaoGiftItemLayout>;
    // Grows with the stage: at a height of 960 the window takes 860.
    openPopup(std::make_unique<Layer>(game, std::move(prizes), Size{620, Stage::get().size().height - 100}));
}
