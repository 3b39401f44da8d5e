// A list over the whole screen from which a player chooses what he feeds to a hero, a book or a pet:
//
//     FoodPicker::open(m_game, {.title = "@SelectHero1", .foods = foods(), .chosen = m_chosen}, *this,
//         [this](const std::vector<ObjectId>& chosen) { ... });
#pragma once

#include "constant/Things.h"
#include "network/messages/Ids.h"
#include "utility/ShadeLayer.h"

#include "layouts/public/food_list.h"
#include "layouts/skill/skill_select_bottom.h"
#include "layouts/skill/skill_select_top.h"

#include <limits>

class BaseLayer;
class Game;
class TableViewExt;

struct Food {
    ObjectId id = 0;
    ITEM_TYPE type = ITEM_TYPE::xiake;
    int resId = 0;
    int level = 0;
    int64_t exp = 0;  // What it brings.
    bool isAutomatic = false;  // The automatic choice may take it; what is dear, the player chooses himself.
    std::string about = {};  // What it would do otherwise.
};
int64_t expOf(const std::vector<Food>&, const std::vector<ObjectId>& chosen);
void tellEnough(int64_t room);  // No more can be chosen: it is at its top, or what is chosen leads there.

class FoodPicker final : public ShadeLayer {
public:
    struct Params {
        std::string title;
        std::vector<Food> foods;
        std::vector<ObjectId> chosen = {};
        size_t most = 5;
        int64_t room = std::numeric_limits<int64_t>::max();  // Once they bring as much, there is enough.
        bool backKeeps = true;  // Otherwise going back leaves the choice as it was.
    };
    using Chosen = std::function<void(const std::vector<ObjectId>&)>;  // In the order of choosing.

    static void open(Game&, Params, const Node& owner, Chosen);
    FoodPicker(Game&, Params, Chosen);

protected:
    void back() override;

private:
    void toggle(int index);
    void showNumbers();
    void end(const std::vector<ObjectId>&);

    const Params m_params;
    const Chosen m_done;
    std::vector<ObjectId> m_chosen;
    BaseLayer& m_frame;
    SkillSkillSelectTopLayout m_top;
    SkillSkillSelectBottomLayout m_bottom;
    PublicFoodListLayout m_layout;
    TableViewExt& m_list;
};
