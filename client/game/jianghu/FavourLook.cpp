// The favour register: gifts for heroes, all heroes of it, and its goals.
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_mingjiang_mingjiang.h"
#include "data/data_star_star.h"
#include "data/data_starachieve_starachieve.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/richtext/richText.h"

#include "layouts/jianghulu/jianghulu_chengjiu_item.h"
#include "layouts/jianghulu/jianghulu_chengjiu_top.h"
#include "layouts/jianghulu/jianghulu_gift_item.h"
#include "layouts/jianghulu/jianghulu_prop_item.h"
#include "layouts/jianghulu/jianghulu_scene.h"
#include "layouts/jianghulu/jianghulu_xiake_item.h"
#include "layouts/jianghulu/jianghulu_xiake_scene.h"
#include "layouts/jianghulu/jianghulu_xiake_top.h"

namespace {

using common::getLanguageString;

// Shows a present without any bag behind it: seven items and seven counts are paired by place, and
// index % 7 keeps both reads inside the arrays. Index 2, for example, gives item 4903, held 128
// times, with its price from the item table after the plus.
struct Gift final : Node {
    void show(int index)
    {
        const int ids[]{4901, 4902, 4903, 4904, 4905, 4906, 4907}, held[]{12, 8, 128, 1, 24, 6, 3};
        const int id = ids[index % 7];
        m_layout.iconSprite.refreshIcon({.id = id});
        m_layout.countLabel.setText(std::to_string(held[index % 7]));
        m_layout.valueLabel.setText("+" + std::to_string(table<data_item_item>()[id].price));
    }
    JianghuluJianghuluGiftItemLayout m_layout{*this};
};

struct Gain final : Node {
    void show(const data_star_star& gains, size_t index, int level)
    {
        // index counts from 0 and level from 1, so at level 4 the rows 0 to 3 are reached and row
        // 4, labelled 5, is not.
        const bool reached = int(index) < level;
        m_layout.propBg.setPicture(index % 2 ? "jianghulu_prop_0.png" : "jianghulu_prop_1.png");
        m_layout.loveIcon.setPicture(reached ? "jianghulu_love.png" : "jianghulu_love_1.png");
        m_layout.needHeartLabel.setText(std::to_string(index + 1));
        m_layout.nameLabel.setText(ResMgr::getNatureName(gains.arr_nature[index]));
        m_layout.valueLabel.setText("+" + std::to_string(gains.arr_num[index]));
        for (Label* label : {&m_layout.needHeartLabel, &m_layout.valueLabel})
            label->setColor(reached ? Color(147, 45, 40) : Color(59, 29, 1));
    }
    JianghuluJianghuluPropItemLayout m_layout{*this};
};

// Draws the page of one hero from the tables and made-up progress, with no register behind it and
// no handlers on its buttons. gains shows the panel slid open; gifts chooses between the list of
// presents and the node for an empty one.
struct Register final : BaseScene {
    Register(Game& game, int hero, int level, bool gains, bool gifts)
        : BaseScene(game, {.bgImage = "ui_common/jianghulu_bg.jpg", .isOther = true})
    {
        m_layout.imageSprite.setPicture(ResMgr::getLargeImage(ITEM_TYPE::xiake, hero));
        // A height of 469 gives a scale of 1, since (469 - 37) / 432 = 1. Below 361 it stays at
        // 0.75, and from about 642 on at 1.4.
        m_layout.imageSprite.setScale(std::clamp((m_layout.touchNode.size().height - 37) / 432, 0.75f, 1.4f));
        m_layout.heroNameLabel.setText(ResMgr::getCardData(hero).name);
        m_layout.lvLabel.setText(std::to_string(level));
        // The need is read from the row after the hero's level, so level 10 reads row 11, and a
        // row must exist there. A third of it, rounded down, is shown as gained to match the bar:
        // 33/100 for a need of 100.
        const int needed = table<data_mingjiang_mingjiang>()[level + 1].arr_exp[1];
        m_layout.expLabel.setText(std::to_string(needed / 3) + "/" + std::to_string(needed));
        m_layout.barBg.setPart(1.f / 3);
        Node& chance = m_layout.FavorAndRiskNode;
        auto text = getRichText(getLanguageString("@FavorAndRisk", "11.11"), chance.size().width);
        // Must come before the move into chance, after which text can no longer be used.
        text->setPosition(0, chance.size().height - text->offset());
        chance.add(std::move(text));
        // Stays null for a hero without a row, and then no gains are added to the list. The
        // pointer leads into the table and is copied into the row callback, so the table must
        // outlive the scene.
        const data_star_star* row = nullptr;
        for (const data_star_star& all : table<data_star_star>())
            if (all.card == hero)
                row = &all;
        if (row)
            addRows<Gain>(m_layout.propertyListView, int(row->arr_nature.size()),
                [row, level](Gain& cell, int index) { cell.show(*row, size_t(index), level); })
                .toTop();
        // Shows the panel already open by moving it left by 0.8 of its width, 240 for a width of
        // 300.
        if (gains) {
            m_layout.propNode.setPosition(
                m_layout.propNode.position() - Vec2{m_layout.propNode.size().width * 0.8f, 0});
            m_layout.popBtn.setPicture("jianghulu_sq_2.png");
        }
        m_layout.emptyNode.setVisible(!gifts);
        if (!gifts)
            return;
        m_layout.giftScrollView.add<TableViewExt>(TableViewExt::Params{.size = m_layout.giftScrollView.size(),
            .createFunc =
                [](int index) {
                    auto cell = std::make_unique<Gift>();
                    cell->show(index);
                    return cell;
                },
            .refreshFunc = [](Node& cell, int index) { static_cast<Gift&>(cell).show(index); },
            .cellNum = 7,
            .cellSize = {114, 146}});
    }
    JianghuluJianghuluSceneLayout m_layout{content()};
};

struct HeroRow final : Node {
    void show(int index, int count)
    {
        constexpr std::array heroes{101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 112, 151, 152, 153,
            154, 155, 156, 157, 158, 159, 160};
        // Row 4 covers the places 20 to 24. With a count of 22 the first two are shown and the
        // other three hidden, yet all five are filled, so the remainder is needed to keep place 22
        // and beyond inside the array of 22 heroes.
        for (int i = 0; i < 5; i++) {
            const size_t place = size_t(index * 5 + i);
            m_layout.headIcon[size_t(i)]->setVisible(int(place) < count);
            const int hero = heroes[place % heroes.size()];
            m_layout.iconSprite[size_t(i)]->refreshIcon({.type = ITEM_TYPE::xiake, .id = hero});
            // Spreads the levels over 0 to 30 in a way that is the same on each run: place 0 gets
            // 30, place 1 gets 67 % 31 = 5.
            m_layout.loveLabel[size_t(i)]->setText(std::to_string((37 * place + 30) % 31));
            showName(*m_layout.heroNameLabel[size_t(i)], {.type = ITEM_TYPE::xiake, .id = hero});
        }
    }
    JianghuluJianghuluXiakeItemLayout m_layout{*this};
};

struct Heroes final : BaseScene {
    explicit Heroes(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        CtrlBtnGroupAsMenu({&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3});
        m_layout.allLoveLabel.setText("342");
        // 22 heroes in rows of five need 5 rows, the last holding two.
        addRows<HeroRow>(m_layout.scrollListView, 5, [](HeroRow& row, int index) { row.show(index, 22); });
    }
    JianghuluJianghuluXiakeTopLayout m_tabs{subTop()};
    JianghuluJianghuluXiakeSceneLayout m_layout{content()};
};

struct Goal final : Node {
    void show(const data_starachieve_starachieve& goal, int favour)
    {
        const bool reached = favour >= goal.good;
        // An unreached goal gets the frame of quality 1, whatever its own quality is.
        const std::string quality = std::to_string(reached ? goal.quality : 1);
        m_layout.iconBg.setPicture("icon_frame_bg_" + quality + ".png");
        m_layout.iconBoard.setPicture("icon_frame_board_" + quality + ".png");
        m_layout.loveIcon.setPicture(reached ? "jianghulu_love.png" : "jianghulu_love_1.png");
        m_layout.nameLabel.setText(goal.name);
        m_layout.targetLabel.setText(goal.condition);
        m_layout.tagetNumLabel.setText(std::to_string(goal.good));
        m_layout.effectLabel.setText(goal.effect);
        m_layout.item_1.setVisible(reached);
        m_layout.item_2.setVisible(!reached);
        m_layout.barBg.setPart(float(favour) / float(goal.good));
        m_layout.expLabel.setText(std::to_string(favour) + "/" + std::to_string(goal.good));
    }
    JianghuluJianghuluChengjiuItemLayout m_layout{*this};
};

struct Goals final : BaseScene {
    explicit Goals(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        m_layout.allLoveLabel.setText("70");
        // Goals are looked up from 1, so the 15 rows read goals 1 to 15, each against the same 70
        // that stands in the label.
        addRows<Goal>(m_layout.scrollListView, 15,
            [](Goal& row, int index) { row.show(table<data_starachieve_starachieve>()[index + 1], 70); });
    }
    JianghuluJianghuluChengjiuTopLayout m_top{subTop()};
    JianghuluJianghuluXiakeSceneLayout m_layout{content()};
};

// Strength and energy are set before the page is made, so that they are in place for whatever it
// draws of the player.
void open(int hero, int level, bool gains, bool gifts = true)
{
    Game& game = SampleGame::get();
    game.player.m_strength = 86;
    game.player.m_energy = 24;
    Stage::get().replace(std::make_unique<Register>(game, hero, level, gains, gifts));
}

const Sample favour("look: favour", [](Scene&) { open(102, 10, false); });
const Sample gains("look: favour, its gains", [](Scene&) { open(105, 4, true); });
const Sample without("look: favour, no gifts", [](Scene&) { open(101, 30, false, false); });
const Sample heroes("look: favour, heroes",
    [](Scene&) { Stage::get().replace(std::make_unique<Heroes>(SampleGame::get())); });
const Sample goals(
    "look: favour, goals", [](Scene&) { Stage::get().replace(std::make_unique<Goals>(SampleGame::get())); });

}
