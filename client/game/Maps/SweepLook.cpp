/*
 * Registers four samples that open popups with fixed values, so that their look can be judged
 * without a server's answer. Each draws the field's sample as its ground and then lays one popup
 * over it. Only the sweep results need real layout work, stacking rows of unequal height in a
 * scrolling list; the others fill in labels or put together lines of text.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/common.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/RewardEntry.h"
#include "utility/Words.h"

#include "layouts/battle/liangzhan_msgbox.h"
#include "layouts/battle/lianzhan_item_bottom.h"
#include "layouts/battle/lianzhan_item_top.h"
#include "layouts/battle/lianzhan_layer.h"
#include "layouts/fuben/tili_msgBox.h"

namespace {

void openGround(Scene& scene)
{
    // The ground is looked up when a sample runs, not while the static objects are built, so the
    // order in which files register their samples does not matter. at throws if the name is
    // missing.
    Sample::all().at("look: field")(scene);
}

class Results final : public ShadeLayer {
public:
    Results()
    {
        Node& window = addFrame({616, Stage::get().size().height - 190});
        BattleLianzhanLayerLayout layout(window);
        layout.titleLabel.setText("6-焚档小吏");
        // The fights cover the cases of the rows: two things, none, four that need a second row,
        // and a single one.
        const std::vector<std::vector<Icon::Look>> fights{{{.id = 4012, .iconNum = 2}, {.id = 4016}}, {},
            {{.id = 4012, .iconNum = 3}, {.id = 2401}, {.type = ITEM_TYPE::canhun, .id = 404, .iconNum = 12},
                {.id = 4016}},
            {{.id = 4016}}};
        float height = 0;
        std::vector<Node*> rows;
        const auto append = [&](auto made, float overlap) {
            Node& row = layout.listView.content().add(std::move(made));
            // The total height is not known yet, so rows are stacked downward from 0 and lifted
            // together afterwards. Rows of 100 and 80 stand at -100 and -180; lifted by 180 they
            // stand at 80 and 0, the first on top.
            row.setPosition(0, -height - row.size().height);
            height += row.size().height - overlap;
            rows.push_back(&row);
        };
        const char* const words[]{"@OneTxt", "@TwoTxt", "@ThreeTxt", "@FourTxt"};
        for (size_t i = 0; i < fights.size(); i++) {
            // A fight without things hides the lower part of its head, so the next row moves up 34
            // into that space.
            append(head(words[i], !fights[i].empty()), fights[i].empty() ? 34 : 0);
            // Three things fit in a row: four give one row from 0 and a second from 3 with a
            // single thing.
            for (size_t from = 0; from < fights[i].size(); from += 3)
                append(things(fights[i], from), 0);
        }
        layout.listView.setContentSize({552, height});
        for (Node* row : rows)
            row->setPosition(0, row->position().y + height);
        layout.listView.toTop();
        popUp(window);
    }

private:
    static std::unique_ptr<Node> head(std::string_view word, bool more)
    {
        auto row = std::make_unique<Node>();
        BattleLianzhanItemTopLayout layout(*row);
        layout.numLabel.setText(common::wordsOf("@DI") + common::wordsOf(word) + common::wordsOf("@Next"));
        layout.levelLabel.setText("LV 42");
        layout.expBar.setPart(0.62f);
        layout.expNum.setText("50");
        layout.silverNum.setText("1788");
        layout.xiahunNum.setText("3336");
        layout.moreNode.setVisible(more);
        return row;
    }

    static std::unique_ptr<Node> things(const std::vector<Icon::Look>& all, size_t from)
    {
        auto row = std::make_unique<Node>();
        BattleLianzhanItemBottomLayout layout(*row);
        // The third slot goes only if the whole fight brought exactly two things. The count is not
        // that of the row, so the rest of four still shows three slots.
        layout.slot[2]->setVisible(all.size() != 2);
        for (size_t i = 0; i < 3; i++) {
            const bool there = from + i < all.size();
            layout.reward[i]->setVisible(there);
            layout.num[i]->setVisible(there);
            if (!there)
                continue;
            Icon::Look thing = all[from + i];
            // The exchange moves the number from the icon to the label, so it is not drawn twice:
            // 2 leaves the icon with 0 and the label with 2. A number of 0 is written as 1.
            layout.num[i]->setText(std::to_string(std::max(1, std::exchange(thing.iconNum, 0))));
            // A plain daoju takes its real type from the item table. Other types, such as the
            // canhun above, keep theirs and are not looked up there.
            if (thing.type == ITEM_TYPE::daoju)
                thing.type = ITEM_TYPE(table<data_item_item>()[int(thing.id)].type);
            layout.reward[i]->refresh(thing);
        }
        return row;
    }
};

class ClearBox final : public ShadeLayer {
public:
    ClearBox()
    {
        Node& window = addFrame({});
        BattleLiangzhanMsgboxLayout layout(window);
        layout.needGold.setText("20");
        popUp(window);
    }
};

class StaminaBox final : public ShadeLayer {
public:
    StaminaBox()
    {
        Node& window = addFrame({});
        FubenTiliMsgBoxLayout layout(window);
        const RewardEntry item{.id = 4007};
        layout.itemIcon.refreshIcon(item);
        showName(layout.nameLabel, item);
        layout.tiliNum.setText("25");
        layout.haveNum.setText("3");
        layout.priceNum.setText("50");
        popUp(window);
    }
};

const Sample results("look: sweep", [](Scene& scene) {
    openGround(scene);
    openPopup(std::make_unique<Results>());
});
const Sample clearBox("look: clear the wait", [](Scene& scene) {
    openGround(scene);
    openPopup(std::make_unique<ClearBox>());
});
const Sample stamina("look: stamina", [](Scene& scene) {
    openGround(scene);
    openPopup(std::make_unique<StaminaBox>());
});

const Sample tries("look: more tries", [](Scene& scene) {
    openGround(scene);
    const std::string unit = common::wordsOf("@GuildShopItemUnit");
    auto token = std::make_unique<Icon>(Icon::Look{.id = 4029});
    token->setSize(44, 44);
    // The line is put together in reading order: the gold price, then the token's count, its icon
    // and the number owned. The row owns its nodes, so the icon is moved in and must not be used
    // afterwards.
    MsgBoxEx::Row price = rowOf<std::unique_ptr<Node>>(words("@Cost"),
        words(common::getLanguageString("@Gold", 50), "accent"), words("@orConsume"),
        words("1" + unit, "good"));
    price.push_back(std::move(token));
    price.push_back(words(common::wordsOf("@CurrentOwn") + "3" + unit + ")", "good"));
    openPopup(std::make_unique<MsgBoxEx>(
        MsgBoxEx::Params{.resTable = rowOf(std::move(price), rowOf(words("@CurrentStageResetTime")))}));
});

}
