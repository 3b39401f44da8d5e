// A list over the whole screen from which the player chooses what goes into the furnace. Each kind has a tab;
// what is chosen is of one kind.
#pragma once

#include "network/messages/furnace.h"
#include "utility/ShadeLayer.h"

#include "layouts/lianhualu/lianhualu_bottom_frame.h"
#include "layouts/lianhualu/lianhualu_item_tab_view.h"
#include "layouts/public/food_list.h"

class BaseLayer;
class Game;
class TableViewExt;

// What lies in the furnace, or shall.
struct Choice {
    LIAN_HUA_TYEP kind = LIAN_HUA_TYEP::HERO;
    std::vector<ObjectId> ids;
};

class ItemChooser final : public ShadeLayer {
public:
    struct Params {
        std::map<LIAN_HUA_TYEP, std::vector<FurnaceEntry>> things;  // Kinds that aren't here have no tab.
        size_t most = 4;
        Choice chosen;
        std::string empty;  // The key of what is said of a kind without things.
    };
    using Chosen = std::function<void(const Choice&)>;  // Not called when it stays as it was.

    ItemChooser(Game&, Params, Chosen);

protected:
    void back() override;

private:
    void open(LIAN_HUA_TYEP);
    void toggle(int index);
    void showCount();
    void end(const Choice&);

    const std::vector<FurnaceEntry>& shown() const { return m_params.things.at(m_choice.kind); }

    Params m_params;
    const Chosen m_done;
    Choice m_choice;
    BaseLayer& m_frame;
    LianhualuLianhualuItemTabViewLayout m_tabs;
    PublicFoodListLayout m_layout;
    LianhualuLianhualuBottomFrameLayout m_bar;
    TableViewExt& m_list;
};
