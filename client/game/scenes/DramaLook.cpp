// Lines of the story over the ground of a fight.
#include "data/data_drama_drama.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "utility/ShadeLayer.h"

#include "layouts/drama/drama_layer.h"

namespace {

class DramaLook final : public ShadeLayer {
public:
    // A row without an opacity gets a shade of 170.
    explicit DramaLook(const data_drama_drama& row)
        : ShadeLayer(Color(0, 0, 0, uint8_t(row.opacity.value_or(170))))
    {
        m_layout.cur_large.setPicture("hero/large/" + row.cur_large + ".png");
        m_layout.cur_large.setMirrored(row.cur_over == 1);
        // Position 3 puts the speaker on the right, any other on the left. At a width of 640 that
        // is x = 512 or 128.
        const float x = size().width * (row.cur_pos == 3 ? 0.8f : 0.2f);
        m_layout.cur_large.setPosition(x, m_layout.cur_large.position().y);
        // The name follows the speaker to the same side and keeps its own height on the screen.
        m_layout.chat_name.setPosition(x, m_layout.chat_name.position().y);
        m_layout.cur_name.setText(row.cur_name);
        m_layout.intro.setText(row.intro);
    }

private:
    DramaDramaLayerLayout m_layout{*this};
};

// Builds the ground first and adds the lines after it, so that they lie over it. The number is the
// key of a row in the drama table, not a place in it.
void speak(Scene& scene, std::string_view ground, int line)
{
    Node& road = scene.add<Node>();
    Layout(road, ground);
    road.setPosition(scene.size().width / 2, -2880);  // Its end.
    scene.add<DramaLook>(table<data_drama_drama>()[line]);
}

const Sample prologue(
    "look: the prologue speaks", [](Scene& scene) { speak(scene, "battle_bg/kunlunxueshan_normal", 11); });
const Sample story(
    "look: the story speaks", [](Scene& scene) { speak(scene, "battle_bg/world14_snow", 140711); });

}
