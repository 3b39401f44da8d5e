/*
 * Draws the hero picker from made-up heroes, without asking a server. heroes() makes the list, and
 * Picker shows it twice: the chosen ones in a strip and the whole list in rows of five.
 * openPicker() puts a new Picker on the stage, and the samples at the end call it with different
 * counts and with or without wounds. The chosen heroes are the first ones of the list, and both
 * views rely on that.
 */
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/BaseSceneExt.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/IconObj.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/huashan/huashan_bottom.h"
#include "layouts/huashan/huashan_choose_item.h"
#include "layouts/huashan/huashan_choose_scene.h"
#include "layouts/huashan/huashan_tiaozhan.h"
#include "layouts/huashan/huashan_top.h"

namespace {

// The result holds at most 28 heroes, the first of them fixed. The first chosen ones are marked as
// being in battle.
std::vector<IconObj::Hero> heroes(int chosen, bool hurt)
{
    std::vector<IconObj::Hero> all{{.id = 1, .cls = 3, .level = 42}};
    // Takes a third of the ids from 101 to 499 until the list is full. The level is read from the
    // size before the hero is added, so it falls from 41 for the first card to 15 for the last.
    // Card 103 passes, as 103 % 3 is 1, and gets cls 3.
    for (const data_card_card& card : table<data_card_card>())
        if (card.id > 100 && card.id < 500 && card.id % 3 == 1 && all.size() < 28)
            all.push_back({.id = card.id, .cls = card.id % 4, .level = int(42 - all.size())});
    for (size_t i = 0; i < all.size(); i++) {
        // Life drops by 300 with each index: 9800, 9500, down to 1700 at index 27. Index 6 has
        // none left, to show a fallen hero.
        if (hurt)
            all[i].hp = IconObj::Life{i == 6 ? 0 : 9800. - double(i) * 300, 9800};
        if (int(i) < chosen)
            all[i].state = IconObj::State::InBattle;
    }
    return all;
}

// One row of the grid. Its icons are made once, and refresh() fills them with the heroes that
// begin at an index.
class HeroRow final : public Node {
public:
    explicit HeroRow(Game& game)
    {
        for (Node* place : m_layout.headIcon)
            m_icons.push_back(&place->add<IconObj>(game));
    }
    void refresh(const std::vector<IconObj::Hero>& all, size_t from)
    {
        for (size_t i = 0; i < m_icons.size(); i++) {
            m_icons[i]->setPosition(55, 65);
            // Past the end of the list an icon is hidden and not filled, as there is no hero to
            // read. With 28 heroes the row that begins at 25 shows three.
            m_icons[i]->setVisible(from + i < all.size());
            if (from + i < all.size())
                m_icons[i]->refresh(all[from + i]);
        }
    }

private:
    HuashanHuashanChooseItemLayout m_layout{*this};
    std::vector<IconObj*> m_icons;
};

struct Picker final : BaseSceneExt {
    Picker(Game& game, int chosen, bool hurt)
        : BaseSceneExt(game)
        , m_heroes(heroes(chosen, hurt))
    {
        auto& ground = add<Image>("ui_common/common_bg.png");
        ground.cover({size().width, size().height - getTopHeight()});
        CtrlBtnGroupAsMenu({&m_layout.tab1, &m_layout.tab2, &m_layout.tab3, &m_layout.tab4});
        m_layout.numLabel.setText(std::to_string(chosen));
        m_layout.emptyLabel.setVisible(!chosen);
        m_layout.content_msg_lbl.setText("20级以上的侠客可以上场");
        // Makes one cell for each chosen hero, so chosen must not exceed the length of m_heroes.
        auto& strip = m_layout.selectListView.add<TableViewExt>(
            TableViewExt::Params{.size = m_layout.selectListView.size(),
                .createFunc =
                    [this](int index) {
                        auto cell = std::make_unique<Node>();
                        cell->setSize(114, 140);
                        // A copy, because the strip shows the hero as ready while the grid keeps
                        // showing the same one as in battle.
                        IconObj::Hero hero = m_heroes[size_t(index)];
                        hero.state = IconObj::State::Ready;
                        cell->add<IconObj>(m_game, hero).setPosition(57, 75);
                        return cell;
                    },
                .refreshFunc = [](Node&, int) {},
                .cellNum = chosen,
                .cellSize = {114, 140}});
        strip.toTop();
        Node& place = m_layout.scrollListView;
        Node& area = place.add<Node>();
        area.setSize(place.size().width, place.size().height - 45);
        area.setPosition(0, 0);
        // Adding 4 before dividing rounds up: 28 heroes give 32 / 5 = 6 rows, and row 5 begins at
        // hero 25.
        addRows<HeroRow>(
            area, int(m_heroes.size() + 4) / 5,
            [this](HeroRow& row, int index) { row.refresh(m_heroes, size_t(index) * 5); },
            [&game] { return std::make_unique<HeroRow>(game); });
    }

    // The strip and the rows read this through the scene, so it must stay as long as they do.
    std::vector<IconObj::Hero> m_heroes;
    HuashanHuashanTopLayout m_bar{top()};
    HuashanHuashanBottomLayout m_buttons{bottom()};
    HuashanHuashanChooseSceneLayout m_layout{content()};
};

void openPicker(int chosen, bool hurt)
{
    Game& game = SampleGame::get();
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Picker>(game, chosen, hurt));
}

// Shows the look of the dialog alone; its buttons are given nothing to do.
class FewerHeroes final : public ShadeLayer {
public:
    FewerHeroes()
    {
        Node& window = addFrame({});
        const HuashanHuashanTiaozhanLayout layout(window);
        popUp(window);
    }
};

const Sample picker("look: team", [](Scene&) { openPicker(4, false); });
// Six chosen take indexes 0 to 5, so the fallen hero at index 6 is the first one left out.
const Sample tower("look: team of the tower", [](Scene&) { openPicker(6, true); });
const Sample nobody("look: team, nobody yet", [](Scene&) { openPicker(0, false); });
const Sample fewer("look: fewer heroes", [](Scene&) {
    // The picker comes first, since the dialog is to lie over it.
    openPicker(4, false);
    openPopup(std::make_unique<FewerHeroes>());
});

}
