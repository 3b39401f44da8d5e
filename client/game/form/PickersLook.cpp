// Heroes, pets, equipment, books and orbs to choose from for the line-up.
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/equip/equip_item.h"
#include "layouts/formation/formation_equip_sub_top.h"
#include "layouts/formation/formation_hero_item.h"
#include "layouts/formation/formation_hero_sub_top.h"
#include "layouts/formation/formation_skill_sub_top.h"
#include "layouts/public/window_content_scene.h"

namespace {

// A hero or a pet with ready values instead of a record from a store. type decides which tables
// are read; wearer may be left out of the braces and is then empty, for nobody.
struct Someone {
    ITEM_TYPE type;
    int id, cls, level;
    std::string wearer = {};
};

class SomeoneRow final : public Node {
public:
    // Sets visibility as well as text, so a row can pass from one entry to another without
    // leftovers.
    void refresh(const Someone& who)
    {
        const bool pet = who.type == ITEM_TYPE::chongwu;
        const int star = ResMgr::getItemStar(who.type, who.id, who.cls);
        m_layout.headIcon.refreshIcon({.type = who.type, .id = who.id, .cls = who.cls});
        m_layout.jobIcon.setVisible(!pet);
        if (!pet)
            m_layout.jobIcon.setPicture(ResMgr::getJobImage(ResMgr::getCardData(who.id).job));
        m_layout.heroName.setText(ResMgr::getItemNameByType(who.type, who.id));
        m_layout.heroName.setColor(ResMgr::getNameColor(star));
        m_layout.clsLabel.setVisible(who.cls > 0);
        m_layout.clsLabel.setText("+" + std::to_string(who.cls));
        m_layout.lvLabel.setText("LV." + std::to_string(who.level));
        // A hero's aptitudes are listed by cls, so the sample with cls 5 reads the sixth; a pet
        // has one number whatever its cls.
        const int zizhi
            = pet ? table<data_pet_pet>()[who.id].arr_zizhi : ResMgr::getCardData(who.id).arr_zizhi[who.cls];
        m_layout.quality.setText(common::getLanguageString("@Aptitudes", zizhi));
        m_layout.stars.show(star);
        m_layout.equipAt.setVisible(!who.wearer.empty());
        m_layout.equipAt.setText(common::getLanguageString("@zhuangbeiyu") + who.wearer);
    }

private:
    FormationFormationHeroItemLayout m_layout{*this};
};

// A piece of equipment or a book. natures are finished texts, of which three at most are shown.
struct Piece {
    ITEM_TYPE type;
    int id, level, refined;
    std::vector<std::string> natures;
    std::string wearer = {};
};

class PieceRow final : public Node {
public:
    void refresh(const Piece& piece)
    {
        const data_item_item& item = table<data_item_item>()[piece.id];
        m_layout.headIcon.refreshIcon({.type = piece.type, .id = piece.id});
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        const bool book = piece.type == ITEM_TYPE::wuxue;
        // Equipment keeps its badge, with the equip_level in it; a book has one from refinement 1
        // on. So book 5109 shows 2, and 5163 with 0 hides it.
        m_layout.gradeBg.setVisible(!book || piece.refined > 0);
        m_layout.gradeLabel.setText(std::to_string(book ? piece.refined : item.equip_level));
        m_layout.nameLabel.setText(item.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(item.quality));
        m_layout.refineLabel.setVisible(piece.refined > 0);
        m_layout.refineLabel.setText("+" + std::to_string(piece.refined));
        m_layout.lvLabel.setText("LV." + std::to_string(piece.level));
        // The same test guards the index: piece 1303 has two texts, so the third label is hidden
        // and natures[2] isn't read.
        for (size_t i = 0; i < 3; i++) {
            m_layout.nature[i]->setVisible(i < piece.natures.size());
            if (i < piece.natures.size())
                m_layout.nature[i]->setText(piece.natures[i]);
        }
        m_layout.equipAt.setVisible(!piece.wearer.empty());
        m_layout.equipAt.setText(common::getLanguageString("@EquipAt", piece.wearer));
    }

private:
    EquipEquipItemLayout m_layout{*this};
};

// Top is the layout of the heading. Row has to offer a refresh() that takes an Entry, which ties
// SomeoneRow to Someone and PieceRow to Piece.
template <class Top, class Row, class Entry> class Picker final : public BaseScene {
public:
    Picker(Game& game, std::vector<Entry> entries, std::string_view title = {})
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_entries(std::move(entries))
    {
        // Without a title the heading keeps the text of its own layout.
        if (!title.empty())
            m_top.title.setText(common::getLanguageString(title));
        addRows<Row>(m_layout.listView, int(m_entries.size()),
            [this](Row& row, int index) { row.refresh(m_entries[size_t(index)]); });
    }

private:
    std::vector<Entry> m_entries;
    Top m_top{subTop()};
    PublicWindowContentSceneLayout m_layout{content()};
};

// The scene gets its own copy of the entries, so the braced lists of the samples may end with the
// call. Entry has to be named by the caller, as it can't be deduced from braces.
template <class Top, class Row, class Entry>
void open(const std::vector<Entry>& entries, std::string_view title = {})
{
    Stage::get().replace(std::make_unique<Picker<Top, Row, Entry>>(SampleGame::get(), entries, title));
}

// With cls from 0 to 5, rows appear both with and without the "+" label.
const Sample heroes("look: formation_hero_item", [](Scene&) {
    constexpr auto hero = ITEM_TYPE::xiake;
    open<FormationFormationHeroSubTopLayout, SomeoneRow, Someone>(
        {{hero, 101, 5, 42}, {hero, 153, 4, 42}, {hero, 168, 2, 40}, {hero, 163, 1, 36}, {hero, 201, 3, 35},
            {hero, 216, 0, 28}, {hero, 401, 0, 12}, {hero, 501, 0, 1}, {hero, 455, 0, 1}});
});
// Shares the heading layout of the heroes and so passes a title of its own. Two pets have a wearer
// and two have none.
const Sample pets("look: formation_hero_item pets", [](Scene&) {
    constexpr auto pet = ITEM_TYPE::chongwu;
    open<FormationFormationHeroSubTopLayout, SomeoneRow, Someone>(
        {{pet, 10001, 2, 36, "燕归来"}, {pet, 10003, 1, 30, "风雪夜归人提灯过断桥少年"}, {pet, 10018, 0, 24},
            {pet, 10006, 0, 1}},
        "@SelectPet");
});
// Entries with three, two and one natures, so labels drop out from the end; refined is 0
// throughout, which hides the refine label.
const Sample equipment("look: equip_item", [](Scene&) {
    constexpr auto piece = ITEM_TYPE::zhuangbei;
    open<FormationFormationEquipSubTopLayout, PieceRow, Piece>(
        {{piece, 1415, 40, 0, {"攻击+980", "暴击+4%", "命中+3%"}, "燕归来"},
            {piece, 1303, 36, 0, {"攻击+742", "暴击+2%"}, "风雪夜归人提灯过断桥少年"},
            {piece, 1411, 22, 0, {"攻击+516"}}, {piece, 1207, 10, 0, {"攻击+203"}},
            {piece, 1203, 0, 0, {"攻击+96"}}, {piece, 1307, 0, 0, {"攻击+130"}}});
});
// Refinements of 2 and 1 show the badge and the "+"; the three books with 0 hide both.
const Sample books("look: equip_item books", [](Scene&) {
    constexpr auto book = ITEM_TYPE::wuxue;
    open<FormationFormationSkillSubTopLayout, PieceRow, Piece>(
        {{book, 5109, 18, 2, {"生命+12.50%"}, "燕归来"}, {book, 5025, 12, 1, {"生命+8.00%"}, "濮阳千帐"},
            {book, 5163, 0, 0, {"生命+5.00%"}}, {book, 5012, 0, 0, {"生命+3.00%"}},
            {book, 5004, 0, 0, {"生命+2.00%"}}});
});

}
