// The album of a player who has collected about half of what there is.
#include "data/data_tujian_tujian.h"
#include "engine/Sample.h"
#include "engine/Scroll.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/IconSprite.h"

#include "layouts/handbook/handbook_bg.h"
#include "layouts/handbook/handbook_cell.h"
#include "layouts/handbook/handbook_up_tab.h"

namespace {

// One entry drawn straight from its table row, with ownership made up by a formula instead of
// taken from a player. It leaves its two counts for the page to add up.
struct Entry : Node {
    explicit Entry(const data_tujian_tujian& row)
    {
        constexpr float pitch = 118, line = 150;
        // Rounds up to lines of five: 5 members take one line, 6 take two.
        const int count = int(row.arr_id.size()), lines = (count + 4) / 5;
        setSize(616, 78 + line * float(lines));
        HandbookHandbookCellLayout layout(*this);
        layout.star.show(row.star);
        for (int i = 0; i < count; i++) {
            // Below three stars everything is owned. Above that the id decides, the same way on
            // each run: ids ending in 1 give 7 % 5 = 2 and are owned, those ending in 2 give 14 %
            // 5 = 4 and are grey. Of five ids in a row, three are owned.
            const bool own = row.star < 3 || row.arr_id[size_t(i)] * 7 % 5 < 3;
            owned += own;
            auto& thing = layout.members.add<IconSprite>();
            thing.setSize(104, 148);
            thing.refresh({.type = row.mainTab == 1 ? ITEM_TYPE::xiake
                    : row.mainTab == 2              ? ITEM_TYPE::zhuangbei
                                                    : ITEM_TYPE::wuxue,
                .id = row.arr_id[size_t(i)],
                .isGray = !own});
            // The first line is the highest: with 6 members index 0 stands at height 150 and index
            // 5 at 0.
            thing.setPosition(7 + pitch * float(i % 5), line * float(lines - 1 - i / 5));
        }
        // Only now, after the loop, is owned final.
        layout.complete.setVisible(owned == count);
        layout.ownNum.setText(std::to_string(owned));
        layout.allNum.setText("/" + std::to_string(count));
        all = count;
    }
    int owned = 0, all = 0;
};

// A fixed picture of the album's screen for one main and one sub tab, both from 1. It fills the
// same layouts without a HandBookModel: the rows come from the table, and their entries supply the
// sums for the bar.
struct HandBook : BaseScene {
    HandBook(int mainTab, int subTab)
        : BaseScene(SampleGame::get(), {.bgImage = "ui_common/common_bg.png"})
    {
        // The empty callback means that a tap on a main tab changes no page.
        CtrlBtnGroupAsMenu(tabs.tab, {}, mainTab - 1);
        // Fixed figures for the main tabs, apart from what the page below adds up. The parts match
        // them: 128 / 213 is about 0.6, 46 / 60 about 0.77 and 21 / 62 about 0.34.
        const char* const sums[]{"128/213", "46/60", "21/62"};
        const float parts[]{0.6f, 0.77f, 0.34f};
        for (size_t i = 0; i < 3; i++) {
            tabs.num[i]->setText(sums[i]);
            tabs.bar[i]->setPart(parts[i]);
            layout.btns[i]->setVisible(int(i) == mainTab - 1);
        }
        (mainTab == 1 ? layout.tab_1[size_t(subTab - 1)] : layout.tab_2[size_t(subTab - 1)])
            ->setSelected(true);
        auto& scroll = layout.dark_bg.add<Scroll>(layout.dark_bg.size());
        auto all = std::make_unique<Row>(true, 4.f);
        int owned = 0, count = 0;
        for (const auto& row : table<data_tujian_tujian>())
            if (row.mainTab == mainTab && row.subTab == subTab) {
                // An entry counts its members while it is constructed, so both sums can be read at
                // once.
                const Entry& entry = all->add<Entry>(row);
                owned += entry.owned;
                count += entry.all;
            }
        layout.bar.setPart(float(owned) / float(count));
        layout.barLabel.setText(common::getLanguageString("@ProcessToFinish", owned, count));
        // Read before the move below, which empties the pointer.
        scroll.setContentSize(all->size());
        scroll.content().add(std::move(all));
        scroll.toTop();
    }

private:
    HandbookHandbookUpTabLayout tabs{subTop()};
    HandbookHandbookBgLayout layout{content()};
};

// Puts the scene on the stage directly, without a change of game state or a question to the
// server.
const Sample heroes("look: HandBook", [](Scene&) { Stage::get().replace(std::make_unique<HandBook>(1, 2)); });
const Sample weapons(
    "look: HandBook weapons", [](Scene&) { Stage::get().replace(std::make_unique<HandBook>(2, 1)); });

}
