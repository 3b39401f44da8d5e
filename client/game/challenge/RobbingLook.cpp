/*
 * Draws the robbing screens with fixed figures, without a Game or a server. Three samples are
 * registered: the fight with its band, the result over that same fight, and the rules over a
 * sample from elsewhere.
 */
#include "data/data_jiefujipin_jiefujipin.h"
#include "engine/Sample.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/jiefujipin.h"
#include "layouts/huodong/jiefujipin_result_layer.h"
#include "layouts/huodong/jiefujipin_rule_layer.h"

namespace {

void showFight(Scene& scene)
{
    const Size size = scene.size();
    auto& far = scene.add<Image>("battle_bg/world12_night_far.jpg");
    far.cover(size);
    const auto fighter = [&](int64_t id, float x, float y) {
        auto& card = scene.add<Icon>(Icon::Look{.type = ITEM_TYPE::xiake, .id = id});
        card.setSize(140, 140);
        card.setAnchor(0.5f, 0.5f);
        card.setPosition(size.width * x, size.height * y);
    };
    const int64_t team[]{1, 101, 102, 201, 301, 401};
    // Three stand in a row: i % 3 gives x 0.2, 0.5 or 0.8, and y is 0.3 for the first three and
    // 0.11 for the rest. So i = 4 stands at 0.5 and 0.11.
    for (int i = 0; i < 6; i++)
        fighter(team[i], 0.2f + 0.3f * float(i % 3), i < 3 ? 0.3f : 0.11f);
    fighter(112, 0.5f, 0.66f);
    Node& place = scene.add<Node>();
    place.setAnchor(0.5f, 0.5f);
    place.setPosition(size.width / 2, size.height / 2);
    HuodongJiefujipinLayout hud(place);
    hud.damageLabel.setText("1286400");
    hud.silverLabel.setText("342500");
    hud.roundLabel.setText("4/5");
}

class Result final : public ShadeLayer {
public:
    Result()
    {
        Node& window = addFrame({});
        HuodongJiefujipinResultLayerLayout layout(window);
        // These are the figures of showFight, so that the window agrees with the band behind it.
        layout.damageNum.setText("1286400");
        layout.silverNum.setText("342500");
        popUp(window);
    }
};

class Rules final : public ShadeLayer {
public:
    Rules()
    {
        Node& window = addFrame({});
        HuodongJiefujipinRuleLayerLayout layout(window);
        // The tiers come from the real table, so the sample follows its changes and needs a pair
        // of labels for each row.
        size_t i = 0;
        for (const data_jiefujipin_jiefujipin& tier : table<data_jiefujipin_jiefujipin>()) {
            layout.damage[i]->setText(std::to_string(tier.damage));
            layout.silver[i++]->setText(std::to_string(tier.silver));
        }
        popUp(window);
    }
};

const Sample running("look: robbing", showFight);
const Sample result("look: robbed", [](Scene& scene) {
    showFight(scene);
    openPopup(std::make_unique<Result>());
});
const Sample rules("look: rules of robbing", [](Scene& scene) {
    // Looked up only when the sample is drawn: the order in which files build their static objects
    // isn't fixed, so the other sample might not be there yet at start. It must be registered
    // under exactly this name.
    Sample::all().at("look: activities")(scene);
    openPopup(std::make_unique<Rules>());
});

}
