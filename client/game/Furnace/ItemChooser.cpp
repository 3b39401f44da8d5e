/*
 * Shows the things of one kind in a list, lets the player mark up to a given number and hands the
 * marked ids to the caller's callback. The rows don't hold the marks: m_choice does, and toggle
 * changes it and reloads the rows, which draw themselves from it. A change of tab goes through
 * open, which drops marks of another kind. The OK button and, in some cases, going back leave
 * through end, which closes first and then reports.
 */
#include "game/Furnace/ItemChooser.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "game/BaseLayer.h"
#include "rules/BookRules.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/lianhualu/choose_item.h"

namespace {

class SplitItem final : public Node {
public:
    explicit SplitItem(std::function<void(ObjectId)> toggle)
    {
        m_layout.selectBtn.onTap([this, toggle] { toggle(m_id); });
    }
    // A row can be used again for another thing, so this must set, clear or hide whatever the
    // thing before has left behind. The button reads m_id at the time of the tap for the same
    // reason.
    void show(LIAN_HUA_TYEP kind, const FurnaceEntry& entry, bool chosen)
    {
        m_id = entry.id;
        const ITEM_TYPE type = thingOf(kind);
        m_layout.headIcon.refreshIcon(
            {.type = type, .id = entry.resId, .cls = entry.cls, .star = entry.star});
        m_layout.nameLabel.setText(ResMgr::getItemNameByType(type, entry.resId));
        m_layout.nameLabel.setColor(ResMgr::getNameColor(entry.star));
        m_layout.levelLabel.setText("LV." + std::to_string(entry.level));
        m_layout.grade.show(entry.star);
        m_layout.selectBtn.setSelected(chosen);
        const bool isItem = kind == LIAN_HUA_TYEP::EQUIP || kind == LIAN_HUA_TYEP::SKILL;
        m_layout.grade.setVisible(!isItem);
        m_layout.gradeBg.setVisible(isItem);
        m_layout.natureNode.setVisible(isItem);
        m_layout.flag.setVisible(kind != LIAN_HUA_TYEP::PET);
        isItem ? showItem(kind, entry) : showLiving(kind, entry);
    }

private:
    void showItem(LIAN_HUA_TYEP kind, const FurnaceEntry& entry)
    {
        const bool isBook = kind == LIAN_HUA_TYEP::SKILL;
        const data_item_item& item = table<data_item_item>().get(entry.resId);
        const int refined = isBook ? BookRules::refineLevel(entry.resId, entry.propsN) : 0;
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(entry.star) + ".png");
        m_layout.gradeLabel.setText(std::to_string(item.equip_level));
        m_layout.flag.setPicture(flagOf(kind, item.pos.value_or(0)));
        m_layout.clsLabel.setText(refined ? "+" + std::to_string(refined) : "");
        m_layout.zizhiLabel.setText("");

        const auto& attributes = isBook ? BASE_PROP_MAPPPING : EQUIP_BASE_PROP_MAPPPING;
        std::vector<std::string> lines;
        for (size_t i = 0; i < std::min(entry.base.size(), attributes.size()); i++)
            if (const int64_t value = entry.base[i])
                lines.push_back(ResMgr::getNatureName(attributes[i]) + "+"
                    + ResMgr::getNatureValue(attributes[i], double(value), isBook ? 2 : 0));
        // Cuts or pads to the number of labels: two lines on four labels become two texts and two
        // empty ones, which wipe what the row showed before.
        lines.resize(m_layout.nature.size());
        for (size_t i = 0; i < lines.size(); i++)
            m_layout.nature[i]->setText(lines[i]);
    }
    static std::string flagOf(LIAN_HUA_TYEP kind, int pos)
    {
        constexpr std::array pieces{
            "equip_helment_tab.png", "equip_weapon_tab.png", "equip_ear_tab.png", "equip_armour_tab.png"};
        constexpr int inner = 5, teachesInner = 101;
        if (kind == LIAN_HUA_TYEP::SKILL)
            return pos == inner || pos == teachesInner ? "item_board_ng.png" : "item_board_wg.png";
        // Places 1 to 4 map to the pictures in order, so 3 gives the ear tab; a missing place
        // arrives as 0 and is clamped to 1, anything above 4 to the last.
        return pieces[size_t(std::clamp(pos, 1, 4)) - 1];
    }
    void showLiving(LIAN_HUA_TYEP kind, const FurnaceEntry& entry)
    {
        m_layout.clsLabel.setText(entry.cls ? "+" + std::to_string(entry.cls) : "");
        int aptitude = 0;
        if (kind == LIAN_HUA_TYEP::PET) {
            aptitude = table<data_pet_pet>().get(entry.resId).arr_zizhi;
        } else {
            const data_card_card& card = ResMgr::getCardData(entry.resId);
            // A hero's aptitude depends on cls, which is the index here; a pet has a single one.
            aptitude = card.arr_zizhi[size_t(entry.cls)];
            m_layout.flag.setPicture(ResMgr::getJobImage(card.job));
        }
        m_layout.zizhiLabel.setText(common::getLanguageString("@zizhi", aptitude));
    }

    ObjectId m_id = 0;
    LianhualuChooseItemLayout m_layout{*this};
};

}

ItemChooser::ItemChooser(Game& game, Params params, Chosen done)
    : ShadeLayer({0, 0, 0, 0})
    , m_params(std::move(params))
    , m_done(std::move(done))
    , m_choice(m_params.chosen)
    , m_frame(
          add<BaseLayer>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png", .ownBottom = true}))
    , m_tabs(m_frame.subTop())
    , m_layout(m_frame.content())
    , m_bar(m_frame.bottom())
    , m_list(addRows<SplitItem>(
          m_layout.listView, 0,
          [this](SplitItem& row, int index) {
              const FurnaceEntry& entry = shown()[size_t(index)];
              row.show(m_choice.kind, entry, std::ranges::count(m_choice.ids, entry.id));
          },
          [this] {
              // The button knows its thing by id, while toggle wants the place in the list shown,
              // so it is looked up here; a tap on the row brings the place itself.
              return std::make_unique<SplitItem>([this](ObjectId id) {
                  toggle(int(std::ranges::find(shown(), id, &FurnaceEntry::id) - shown().begin()));
              });
          }))
{
    CtrlBtnGroupAsMenu(
        m_tabs.tab,
        [this](int tab) {
            // m_params.chosen is what back goes by. It is emptied when a tab is tapped, so going
            // back then reports an empty choice of that tab's kind.
            m_params.chosen = {LIAN_HUA_TYEP(tab + 1), {}};
            open(LIAN_HUA_TYEP(tab + 1));
        },
        int(m_choice.kind) - 1);
    for (size_t i = 0; i < m_tabs.tab.size(); i++)
        m_tabs.tab[i]->setVisible(m_params.things.contains(LIAN_HUA_TYEP(i + 1)));
    m_list.tapped.connect(*this, [this](Node&, int index) { toggle(index); });
    m_bar.limitLabel.setText("/" + std::to_string(m_params.most));
    m_bar.returnBtn.onTap([this] { back(); });
    m_bar.okBtn.onTap([this] { end(m_choice); });

    // Brings what is already chosen to the top without otherwise changing the order, before open
    // loads the rows.
    std::ranges::stable_partition(m_params.things.at(m_choice.kind),
        [this](const FurnaceEntry& entry) { return std::ranges::count(m_choice.ids, entry.id) > 0; });
    open(m_choice.kind);
    fadeUp(m_frame);
}

void ItemChooser::open(LIAN_HUA_TYEP kind)
{
    // Must precede shown, which goes by this kind. The kind has to be among m_params.things, or
    // at() throws; the tabs of missing kinds are hidden.
    if (kind != m_choice.kind)
        m_choice = {kind, {}};
    m_layout.emptyLabel.setVisible(shown().empty());
    m_layout.emptyLabel.setText(common::wordsOf(m_params.empty));
    m_list.resetCellNum(int(shown().size()), false);
    m_list.reloadData();
    showCount();
}

void ItemChooser::toggle(int index)
{
    const ObjectId id = shown()[size_t(index)].id;
    // A non-zero count means the id was chosen and is now taken out. Otherwise, with one allowed,
    // the new thing replaces the old; with four allowed, a fifth gets the tip and the choice
    // stays.
    if (!std::erase(m_choice.ids, id)) {
        if (m_params.most == 1)
            m_choice.ids.clear();
        if (m_choice.ids.size() >= m_params.most)
            return show_tip_label("@zuiduoxz", int(m_params.most));
        m_choice.ids.push_back(id);
    }
    m_list.reloadData();
    showCount();
}

void ItemChooser::showCount()
{
    m_bar.numLabel.setText(std::to_string(m_choice.ids.size()));
}

// With something still in m_params.chosen the popup just closes, and marks made in m_choice are
// dropped without a word to the caller.
void ItemChooser::back()
{
    // Whoever has looked at another kind has emptied the furnace.
    m_params.chosen.ids.empty() ? end(m_params.chosen) : close();
}

void ItemChooser::end(const Choice& choice)
{
    // Copies, because choice refers to a member and close may end this object's life; the callback
    // runs after it, when the popup is already closed.
    const Chosen done = m_done;
    const Choice chosen = choice;
    close();
    done(chosen);
}
