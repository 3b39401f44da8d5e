// What every VIP level grants, from the player's own level on.
#include "data/Texts.h"
#include "data/data_viplevel_viplevel.h"
#include "data/data_viplimit_viplimit.h"
#include "engine/Bar.h"
#include "engine/Stage.h"
#include "game/shop/shop.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/shop/shop_vipDesInfo_item.h"
#include "layouts/shop/shop_vipDesInfo_layer.h"
#include "layouts/shop/shop_vipDesInfo_line.h"

namespace {

constexpr float s_gap = 4;

// Level 0 has row 1 in this table, so the lookup is shifted by one: level 6 reads row 7.
const data_viplimit_viplimit& rowOfLevel(int level)
{
    return table<data_viplimit_viplimit>()[level + 1];
}

// A level with its privileges, as high as they make it.
class LevelRow final : public Node {
public:
    // A fixed part of 74 plus 29 for each privilege, so a level with three of them is 74 + 87 =
    // 161 high. Rows, cells and the opening offset all rely on this one sum.
    static float height(int level) { return 74 + 29 * float(rowOfLevel(level).limit.size()); }

    LevelRow(float width, int level, int own)
    {
        setSize(width, height(level));
        ShopShopVipDesInfoItemLayout layout(*this);
        layout.levelLabel.setText(std::to_string(level));
        layout.nowTag.setVisible(level == own);
        for (const std::string& limit : rowOfLevel(level).limit) {
            Node& line = layout.limits.add<Node>();
            ShopShopVipDesInfoLineLayout text(line);
            text.limitLabel.setText(limit);
            line.setSize(text.root().size());
        }
    }
};

class ChongzhiVipDesInfoLayer final : public ShadeLayer {
public:
    explicit ChongzhiVipDesInfoLayer(const RechargeList::Vip& vip)
        : m_frame(addFrame(Stage::get().size()))
        , m_layout(m_frame)
    {
        m_layout.vip_curLevel_lbl.setText(std::to_string(vip.level));
        // Experience at or past the limit fills the bar, which also keeps a limit of 0 from
        // becoming a divisor; 6840 of 10000 gives 0.684.
        const bool rises = vip.curExp < vip.curExpLimit;
        m_layout.vip_exp_lbl.setText(rises
                ? std::to_string(vip.curExp) + "/" + std::to_string(vip.curExpLimit)
                : common::wordsOf("@LevelMax"));
        m_layout.addBar.setPart(rises ? float(vip.curExp) / float(vip.curExpLimit) : 1);
        m_layout.tag_close.onTap([this] { close(); });
        list(vip.level);
        popUp(m_frame);
    }

private:
    void list(int own)
    {
        const Size place = m_layout.bottom_node.size();
        const auto make = [place, own](int level) {
            auto cell = std::make_unique<Node>();
            cell->setSize(place.width, LevelRow::height(level));
            cell->add<LevelRow>(place.width, level, own);
            return cell;
        };
        // A reused cell may come from a level with more or fewer lines, so its row is built anew
        // and the cell resized.
        const auto refill = [place, own](Node& cell, int level) {
            cell.removeChildren();
            cell.setSize(place.width, LevelRow::height(level));
            cell.add<LevelRow>(place.width, level, own);
        };
        auto& list = m_layout.bottom_node.add<TableViewExt>(TableViewExt::Params{.size = place,
            .direction = Scroll::Way::Down,
            .createFunc = make,
            .refreshFunc = refill,
            .cellNum
            = int(std::ranges::count(table<data_viplevel_viplevel>(), 1, &data_viplevel_viplevel::open)),
            .gap = s_gap,
            .cellSizeFunc = [place](int level) {
                return Size{place.width, LevelRow::height(level)};
            }});
        // Adds up the rows above the player's own level, gaps included: at level 2, with rows of
        // 103 and 132, that is 107 + 136 = 243. The number of cells bounds the loop, as the own
        // level may lie beyond those listed.
        float above = 0;
        for (int level = 0; level < std::min(own, list.getCellNum()); level++)
            above += LevelRow::height(level) + s_gap;
        // Counted from the least offset, this brings the own level to the upper edge; the cap at 0
        // holds the list at its end when too little follows.
        list.setOffset({0, std::min(list.leastOffset().y + above, 0.f)});
    }

    Node& m_frame;
    ShopShopVipDesInfoLayerLayout m_layout;
};

}

void openPrivileges(const RechargeList::Vip& vip, std::function<void()> closed)
{
    // The layer reads the VIP data while it is built and keeps no reference to it, so the caller
    // may replace its own copy while the page is open.
    openPopup(std::make_unique<ChongzhiVipDesInfoLayer>(vip), std::move(closed));
}
