/*
 * Shows the feeding screen with made-up food and growth worked out by HeroRules. preview() and
 * feed() answer at once, so a choice leads straight to show() and a meal to showFed(). Only m_now
 * changes from meal to meal; foods() builds the same nine each time.
 */
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/owned/HeroModel.h"
#include "game/popups/FeedingLayer.h"
#include "rules/HeroRules.h"

namespace {

// A hero who needs no server: what he eats comes back.
class Glutton final : public FeedingLayer {
public:
    explicit Glutton(Game& game)
        : FeedingLayer(game, game.get<HeroModel>(),
            {.choose = "@SelectHero1", .full = "@HeroQuantityMax", .nobody = "@NoFood"})
    {
        showWho(ITEM_TYPE::xiake, s_card, 6);
        // Has to wait for this constructor: while the base is being built, foods() and preview()
        // are still pure virtual and m_now isn't set.
        refresh();
    }

private:
    std::vector<Food> foods() const override
    {
        std::vector<Food> foods;
        for (const int card : {801, 804, 702, 703, 709, 601, 603, 620, 403}) {
            // Levels run 1, 4, 7 and so on up to 25 for the ninth. The automatic choice may take
            // all but card 403.
            const int level = int(foods.size()) * 3 + 1;
            foods.push_back({.id = card,
                .resId = card,
                .level = level,
                .exp = HeroRules::foodExp(card, 3, {level, 0}),
                .isAutomatic = card > 600});
        }
        return foods;
    }
    void preview(const std::vector<ObjectId>& chosen) override { show(growthBy(expOf(foods(), chosen))); }
    void feed(const std::vector<ObjectId>& chosen) override
    {
        // m_now must be set first, because growthBy(0) starts from it and so describes the hero
        // after the meal.
        m_now = growthBy(expOf(foods(), chosen)).then;
        showFed(growthBy(0));
    }
    Growth growthBy(int64_t exp) const
    {
        const Experience then = HeroRules::fed(5, m_now, exp, 60);
        // A fixed text that appears only if the food brings a new level.
        const std::string gain = then.level > m_now.level ? "+225" : "";
        return {.now = m_now,
            .then = then,
            .limit = HeroRules::stepExp(5, m_now.level),
            .values = {{"@Life", "12480", gain}, {"@Attack", "3210", gain}, {"@ThingDefense", "1840", gain},
                {"@LawDefense", "1560", gain}},
            .silver = HeroRules::silverFor(exp)};
    }

    static constexpr int s_card = 103;
    Experience m_now{38, 460};
};

const Sample feeding("Feeding", [](Scene&) { openPopup(std::make_unique<Glutton>(SampleGame::get())); });

}
