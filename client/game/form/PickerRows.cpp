/*
 * Draws the rows that a picker lists, with three classes behind five makers: one for heroes and
 * pets, one for equipment and books, one around an OrbItem. The maker fixes what kind of thing a
 * row draws for its whole life, while show() may be called again with another id. So show() has to
 * overwrite or clear what depends on the candidate, and the button looks up the current id at the
 * moment of the tap. Records are fetched from the stores by id at each show().
 */
#include "game/form/PickerRows.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "game/popups/OrbItem.h"
#include "rules/BookRules.h"
#include "utility/Icon.h"
#include "utility/Things.h"

#include "layouts/equip/equip_item.h"
#include "layouts/formation/formation_hero_item.h"

namespace {

// "攻击+980"
std::string gain(int nature, double value, int decimals = 0)
{
    // Equipment takes the default of 0 decimals, books ask for 2.
    return ResMgr::getNatureName(nature) + "+" + ResMgr::getNatureValue(nature, value, decimals);
}

// A hero or a pet.
class SomeoneRow final : public PickerRow {
public:
    SomeoneRow(Game& game, bool isPet, Taken taken)
        : m_game(game)
        , m_isPet(isPet)
    {
        // Set once, as a row doesn't change between hero and pet.
        m_layout.jobIcon.setVisible(!isPet);
        m_layout.equipAt.setVisible(isPet);
        m_layout.chooseBtn.onTap([this, taken = std::move(taken)] { taken(m_id); });
    }
    void show(ObjectId id) override
    {
        m_id = id;
        m_isPet ? showPet(m_game.get<PetModel>().get(id)) : showHero(m_game.get<HeroModel>().get(id));
    }
    Button& button() override { return m_layout.chooseBtn; }

private:
    void showHero(const HeroRecord& hero)
    {
        const data_card_card& card = ResMgr::getCardData(hero.resId);
        m_layout.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        showRecord(ITEM_TYPE::xiake, hero, card.name);
        m_layout.stars.show(hero.star);
        // The aptitudes of a card are indexed by cls, so cls must lie within the list; a pet has a
        // single number instead.
        showAptitude(card.arr_zizhi[size_t(hero.cls)]);
    }
    void showPet(const PetRecord& pet)
    {
        const data_pet_pet& kind = table<data_pet_pet>().get(pet.resId);
        showRecord(ITEM_TYPE::chongwu, pet, kind.name);
        // Stars and aptitude come from the pet's table, while a hero brings his own star in the
        // record.
        m_layout.stars.show(kind.star);
        showAptitude(kind.arr_zizhi);
        // The empty text wipes the wearer of the pet that this row showed before.
        m_layout.equipAt.setText(
            pet.cid ? common::getLanguageString("@zhuangbeiyu") + m_game.player.getHeroName(pet.cid) : "");
    }
    // Takes either record, as both have resId, cls, star and level. A cls of 0 leaves its label
    // empty, 2 gives "+2".
    void showRecord(ITEM_TYPE type, const auto& record, const std::string& name)
    {
        m_layout.headIcon.refreshIcon(Icon::Look{.type = type, .id = record.resId, .cls = record.cls});
        m_layout.heroName.setText(name);
        m_layout.heroName.setColor(ResMgr::getNameColor(record.star));
        m_layout.lvLabel.setText("LV." + std::to_string(record.level));
        m_layout.clsLabel.setText(record.cls > 0 ? "+" + std::to_string(record.cls) : "");
    }
    void showAptitude(int aptitude)
    {
        m_layout.quality.setText(common::getLanguageString("@Aptitudes", aptitude));
    }

    Game& m_game;
    const bool m_isPet;
    ObjectId m_id = 0;
    FormationFormationHeroItemLayout m_layout{*this};
};

// A piece of equipment or a book.
class PieceRow final : public PickerRow {
public:
    PieceRow(Game& game, bool isBook, Taken taken)
        : m_game(game)
        , m_isBook(isBook)
    {
        m_layout.chooseBtn.onTap([this, taken = std::move(taken)] { taken(m_id); });
    }
    void show(ObjectId id) override
    {
        m_id = id;
        m_isBook ? showBook(m_game.get<BookModel>().get(id))
                 : showEquipment(m_game.get<EquipModel>().get(id));
    }
    Button& button() override { return m_layout.chooseBtn; }

private:
    void showEquipment(const EquipRecord& piece)
    {
        showRecord(ITEM_TYPE::zhuangbei, piece);
        m_layout.refineLabel.setText("");
        // Zeros are skipped, so the gains close up while i still finds the right nature: {0, 120,
        // 0, 30} gives two texts, with the natures at 1 and 3 of the mapping.
        std::vector<std::string> gains;
        for (size_t i = 0; i < piece.base.size(); i++)
            if (piece.base[i])
                gains.push_back(gain(EQUIP_BASE_PROP_MAPPPING[i], double(piece.base[i])));
        showGains(std::move(gains));
    }
    void showBook(const BookRecord& book)
    {
        // showRecord() comes first, since it writes the item's equip_level into gradeLabel, which
        // the refine level must then replace. At level 0 the badge is hidden and the refine label
        // empty.
        showRecord(ITEM_TYPE::wuxue, book);
        const int refined = BookRules::refineLevel(book.resId, book.propsN);
        m_layout.gradeBg.setVisible(refined > 0);
        m_layout.gradeLabel.setText(std::to_string(refined));
        m_layout.refineLabel.setText(refined ? "+" + std::to_string(refined) : "");
        std::vector<std::string> gains;
        for (size_t i = 0; i < book.baseRate.size(); i++)
            if (book.baseRate[i])
                gains.push_back(gain(BASE_PROP_MAPPPING[i], book.baseRate[i], 2));
        showGains(std::move(gains));
    }
    void showRecord(ITEM_TYPE type, const auto& record)
    {
        const data_item_item& item = table<data_item_item>().get(record.resId);
        m_layout.headIcon.refreshIcon(Icon::Look{.type = type, .id = record.resId});
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        m_layout.gradeLabel.setText(std::to_string(item.equip_level));
        m_layout.nameLabel.setText(item.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(item.quality));
        m_layout.lvLabel.setText("LV." + std::to_string(record.level));
        m_layout.equipAt.setText(
            record.cid ? common::getLanguageString("@EquipAt", m_game.player.getHeroName(record.cid)) : "");
    }
    void showGains(std::vector<std::string> gains)
    {
        // Pads with empty texts, or cuts, to the number of labels. Two gains on three labels
        // become two and an empty one, which clears the third gain of an earlier candidate.
        gains.resize(m_layout.nature.size());
        for (size_t i = 0; i < gains.size(); i++)
            m_layout.nature[i]->setText(gains[i]);
    }

    Game& m_game;
    const bool m_isBook;
    ObjectId m_id = 0;
    EquipEquipItemLayout m_layout{*this};
};

// Leaves the drawing to an OrbItem, borrows its button and size, and asks it for the orb at the
// tap instead of keeping an id.
class OrbRow final : public PickerRow {
public:
    OrbRow(Game& game, Taken taken)
        : m_orbs(game.get<SpiritModel>())
        , m_item(add<OrbItem>(game))
    {
        setSize(m_item.size());
        button().setTitle("@Equit1");
        button().onTap([this, taken = std::move(taken)] { taken(m_item.orb().id); });
    }
    void show(ObjectId id) override { m_item.refresh(m_orbs.get(id)); }
    Button& button() override { return m_item.button(); }

private:
    const SpiritModel& m_orbs;
    OrbItem& m_item;
};

}

// The makers share one signature because Picker::makeRow() picks them from an array by kind. The
// flag is false here for a hero and true below for a pet.
std::unique_ptr<PickerRow> makeHeroRow(Game& game, Taken taken)
{
    return std::make_unique<SomeoneRow>(game, false, std::move(taken));
}

std::unique_ptr<PickerRow> makePetRow(Game& game, Taken taken)
{
    return std::make_unique<SomeoneRow>(game, true, std::move(taken));
}

std::unique_ptr<PickerRow> makeEquipmentRow(Game& game, Taken taken)
{
    return std::make_unique<PieceRow>(game, false, std::move(taken));
}

std::unique_ptr<PickerRow> makeBookRow(Game& game, Taken taken)
{
    return std::make_unique<PieceRow>(game, true, std::move(taken));
}

std::unique_ptr<PickerRow> makeOrbRow(Game& game, Taken taken)
{
    return std::make_unique<OrbRow>(game, std::move(taken));
}
