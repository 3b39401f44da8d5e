// The album of all heroes, equipment and books: those that the player has ever had in colour, the rest grey.
#include "data/Texts.h"
#include "engine/Row.h"
#include "engine/Scroll.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/handbook/HandBookModel.h"
#include "game/popups/ItemInformation.h"
#include "utility/Func.h"
#include "utility/IconSprite.h"
#include "utility/TouchListener.h"

#include "layouts/handbook/handbook_bg.h"
#include "layouts/handbook/handbook_cell.h"
#include "layouts/handbook/handbook_up_tab.h"

namespace {

// Tabs count from 1 in the table, so the type of main tab 1 is at index 0.
constexpr ITEM_TYPE s_types[]{ITEM_TYPE::xiake, ITEM_TYPE::zhuangbei, ITEM_TYPE::wuxue};  // By main tab.

// One entry of the album: its stars, its count and an icon for each member, five to a line.
// Everything is laid out once in the constructor, and a tap on an icon opens the information on
// that thing.
class HandBookCell final : public Node {
public:
    HandBookCell(
        Game& game, const AlbumEntry& entry, bool alone)  // The page's bar counts one that stands alone.
    {
        constexpr int across = 5;
        constexpr float pitch = 118, line = 150;
        // Rounds up to whole lines: 7 members give (7 + 4) / 5 = 2, and so a height of 78 + 2 *
        // 150 = 378.
        const int count = int(entry.isExist.size()), lines = (count + across - 1) / across;
        setSize(616, 78 + line * float(lines));
        const HandbookHandbookCellLayout layout(*this);
        layout.star.show(entry.row->star);
        layout.ownNum.setText(std::to_string(entry.exNum));
        layout.allNum.setText("/" + std::to_string(count));
        layout.count.setVisible(!alone);
        layout.complete.setVisible(entry.exNum == count);
        for (int i = 0; i < count; i++) {
            const ITEM_TYPE type = s_types[size_t(entry.row->mainTab) - 1];
            const int id = entry.row->arr_id[size_t(i)];
            auto& thing = layout.members.add<IconSprite>();
            thing.setSize(104, 148);
            thing.refresh({.type = type, .id = id, .isGray = !entry.isExist[size_t(i)]});
            // Lines are placed from the bottom, so the first one gets the greatest height. Of 7
            // members, index 0 goes to (7, 150) and index 6 to (125, 0).
            thing.setPosition(7 + pitch * float(i % across), line * float(lines - 1 - i / across));
            addPressListener(
                thing, [&game, type, id] { ItemInformation::open(game, {.type = type, .id = id}); });
        }
    }
};

// The album's screen. The model is built once from what the server sent and doesn't change, so the
// totals on the main tabs are written once, while show() refreshes the bar for the sub tab and
// switches between pages that are kept.
class HandBook final : public BaseScene {
public:
    HandBook(Game& game, const Collected& owned)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_model(owned)
        , m_subTabs{{{m_layout.tab_1.begin(), m_layout.tab_1.end()},
              {m_layout.tab_2.begin(), m_layout.tab_2.end()}, {m_layout.tab_3.begin(), m_layout.tab_3.end()}}}
    {
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_MAIN_MENU); });
        // The loop index counts from 0 and the model's tabs from 1, hence i + 1 here and in the
        // methods below.
        for (int i = 0; i < int(m_subTabs.size()); i++) {
            const AlbumCount sum = m_model.getMainTabNum(i + 1);
            m_tabs.bar[size_t(i)]->setPart(sum.part());
            m_tabs.num[size_t(i)]->setText(std::to_string(sum.owned) + "/" + std::to_string(sum.all));
            CtrlBtnGroupAsMenu(m_subTabs[size_t(i)], [this, i](int subTab) { show(i, subTab); });
        }
        // Returning to a main tab brings back the sub tab that was last open there.
        CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) { show(tab, m_chosen[size_t(tab)]); });
        show(0, 0);
    }

private:
    // Takes both tabs from 0. It remembers the choice, shows that main tab's row of buttons,
    // updates the progress and leaves just one page visible.
    void show(int tab, int subTab)
    {
        m_chosen[size_t(tab)] = subTab;
        for (size_t i = 0; i < m_layout.btns.size(); i++)
            m_layout.btns[i]->setVisible(int(i) == tab);
        const AlbumCount sum = m_model.getSubTabNum(tab + 1, subTab + 1);
        m_layout.bar.setPart(sum.part());
        m_layout.barLabel.setText(common::getLanguageString("@ProcessToFinish", sum.owned, sum.all));

        // A reference into the map: a pair seen for the first time gets a null pointer, and
        // storing the new page through it fills the map itself.
        Scroll*& page = m_pages[{tab, subTab}];
        if (!page)
            page = &makePage(tab, subTab);
        for (const auto& [place, each] : m_pages)
            each->setVisible(each == page);
    }
    // Builds the scrolling page of one sub tab with a cell for each entry. The layout's background
    // holds the page, and m_pages only points to it.
    Scroll& makePage(int tab, int subTab)
    {
        auto& page = m_layout.dark_bg.add<Scroll>(m_layout.dark_bg.size());
        auto entries = std::make_unique<Row>(true, 4.f);
        // These point into m_model, which stays unchanged. An entry that is alone on its page
        // hides its own count.
        const auto groups = m_model.getSubData(tab + 1, subTab + 1);
        for (const AlbumEntry* entry : groups)
            entries->add<HandBookCell>(m_game, *entry, groups.size() == 1);
        // The size has to be read before the next line moves the entries away.
        page.setContentSize(entries->size());
        page.content().add(std::move(entries));
        page.toTop();
        return page;
    }

    const HandBookModel m_model;
    HandbookHandbookUpTabLayout m_tabs{subTop()};
    HandbookHandbookBgLayout m_layout{content()};
    // Filled from m_layout's buttons in the constructor, so it must stay declared after m_layout:
    // members are initialised in the order of declaration.
    const std::array<std::vector<Button*>, 3> m_subTabs;
    // The open sub tab of each main tab, from 0.
    std::array<int, 3> m_chosen{};
    std::map<std::pair<int, int>, Scroll*> m_pages;  // Each is made when it is first seen.
};

// The screen is made only when the answer arrives, since the model needs the collected ids from
// the start.
const StateScreen album(GAME_STATE::STATE_HANDBOOK, [](StateChange& change) {
    change.ask(getHandBook(),
        [&change](const Collected& owned) { change.show(std::make_unique<HandBook>(change.game, owned)); });
});

}
