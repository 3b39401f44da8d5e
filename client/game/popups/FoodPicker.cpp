/*
 * Lets the player pick food from a list, limited by number and by experience. Taps on a row or on
 * its icon end in toggle(), which changes the picker's own m_chosen and brings the row and the
 * totals up to date. Confirming and going back both leave through end(), which hands the caller a
 * list of ids. FeedingLayer's automatic choice uses expOf() and tellEnough() too, so both count
 * alike.
 */
#include "game/popups/FoodPicker.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "game/BaseLayer.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/public/food_row.h"

namespace {

class FoodRow final : public Node {
public:
    explicit FoodRow(std::function<void(ObjectId)> toggle)
    {
        // Reads m_id at the moment of the tap, so the icon answers for the food that show() put in
        // this row last.
        m_layout.selIcon.onTap([this, toggle] { toggle(m_id); });
    }
    void show(const Food& food, bool chosen)
    {
        m_id = food.id;
        const RewardEntry thing{.type = food.type, .id = food.resId};
        m_layout.headIcon.refreshIcon(thing);
        showName(m_layout.nameLabel, thing);
        m_layout.jobIcon.setVisible(food.type == ITEM_TYPE::xiake);
        if (m_layout.jobIcon.visible())
            m_layout.jobIcon.setPicture(ResMgr::getJobImage(ResMgr::getCardData(food.resId).job));
        m_layout.lvLabel.setText("LV." + std::to_string(food.level));
        m_layout.aboutLabel.setText(food.about);
        m_layout.star.show(ResMgr::getItemStar(food.type, food.resId));
        m_layout.expNum.setText("+" + std::to_string(food.exp));
        m_layout.selIcon.setSelected(chosen);
    }

private:
    ObjectId m_id = 0;
    PublicFoodRowLayout m_layout{*this};
};

}

// Goes through the foods, not the ids: an id without food adds nothing, and one that is chosen
// twice counts once.
int64_t expOf(const std::vector<Food>& foods, const std::vector<ObjectId>& chosen)
{
    int64_t exp = 0;
    for (const Food& food : foods)
        if (std::ranges::count(chosen, food.id))
            exp += food.exp;
    return exp;
}

void tellEnough(int64_t room)
{
    // With room left, it is the chosen food that suffices; with 0 or less, there is nothing to
    // grow into.
    show_tip_label(room > 0 ? "@FoodIsEnough" : "@GuildLvMax");
}

void FoodPicker::open(Game& game, Params params, const Node& owner, Chosen chosen)
{
    // The callback is bound to the owner's life, since it works on the owner.
    openPopup(std::make_unique<FoodPicker>(game, std::move(params), owner.life().bind(std::move(chosen))));
}

// m_chosen is filled from m_params, because params has already been moved from.
FoodPicker::FoodPicker(Game& game, Params params, Chosen done)
    : ShadeLayer({0, 0, 0, 0})
    , m_params(std::move(params))
    , m_done(std::move(done))
    , m_chosen(m_params.chosen)
    , m_frame(add<BaseLayer>(
          game, BaseLayer::Params{.bgImage = "ui/jpg_bg/list_bg.png", .ownTop = true, .ownBottom = true}))
    , m_top(m_frame.top())
    , m_bottom(m_frame.bottom())
    , m_layout(m_frame.content())
    , m_list(addRows<FoodRow>(
          m_layout.listView, int(m_params.foods.size()),
          [this](FoodRow& row, int index) {
              const Food& food = m_params.foods[size_t(index)];
              row.show(food, std::ranges::count(m_chosen, food.id));
          },
          [this] {
              return std::make_unique<FoodRow>([this](ObjectId id) {
                  // The icon knows an id but toggle() wants an index. The ids shown come from
                  // m_params.foods, so the search finds them.
                  toggle(int(std::ranges::find(m_params.foods, id, &Food::id) - m_params.foods.begin()));
              });
          }))
{
    m_top.title.setText(common::wordsOf(m_params.title));
    m_top.backBtn.onTap([this] { back(); });
    m_bottom.confirmBtn.onTap([this] { end(m_chosen); });
    m_bottom.choseName.setText(common::getLanguageString("@SelectHero"));
    m_layout.emptyLabel.setVisible(m_params.foods.empty());
    m_list.tapped.connect(*this, [this](Node&, int index) { toggle(index); });
    showNumbers();
    fadeUp(m_frame);
}

void FoodPicker::toggle(int index)
{
    const Food& food = m_params.foods[size_t(index)];
    // Erasing nothing means that the food wasn't chosen yet. Both limits are checked only on
    // adding, so food can be taken out at any time.
    if (!std::erase(m_chosen, food.id)) {
        if (m_chosen.size() >= m_params.most)
            return show_tip_label("@EnhanceLevelMax");
        // Looks at the sum before this food: with room for 500 and 450 chosen, one of 300 still
        // goes in, and at 750 the next is refused.
        if (expOf(m_params.foods, m_chosen) >= m_params.room)
            return tellEnough(m_params.room);
        m_chosen.push_back(food.id);
    }
    m_list.reloadCell(index);
    showNumbers();
}

void FoodPicker::showNumbers()
{
    m_bottom.selectedLabel.setText(std::to_string(m_chosen.size()));
    m_bottom.expNumLabel.setText(std::to_string(expOf(m_params.foods, m_chosen)));
}

void FoodPicker::back()
{
    // Even without backKeeps the callback runs, with the choice the picker was opened with.
    end(m_params.backKeeps ? m_chosen : m_params.chosen);
}

void FoodPicker::end(const std::vector<ObjectId>& chosen)
{
    // `chosen` refers to a member, and close() may end the picker's life, so the callback and the
    // ids are copied first.
    const Chosen done = m_done;
    const std::vector<ObjectId> ids = chosen;
    close();
    done(ids);
}
