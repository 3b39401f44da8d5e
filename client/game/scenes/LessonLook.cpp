// A lesson on home: an arrow at the button, and the guide who says why.
#include "data/data_tutorial_tutorial.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"

#include "layouts/mainmenu/navigtion.h"
#include "layouts/mainmenu/tuto_layer.h"
#include "layouts/mainmenu/tuto_left.h"
#include "layouts/mainmenu/tuto_right.h"

// The lesson is laid over the whole of home, so this has to be called before the lesson is added.
Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

// Talk is the layout of the guide's speech, from the left or from the right, and must have a node
// "words".
template <class Talk> class LessonLook final : public Node {
public:
    LessonLook(Vec2 button, Vec2 place, int step)
    {
        m_layout.arrow.setPosition(button);
        // Nothing asks this layout for its parts later, so a local variable will do.
        MainmenuNavigtionLayout arrow(m_layout.arrow);
        m_layout.arrow.setAnchor(0.5f, 0.5f);
        m_layout.guide.setPosition(place);
        // The words come from the tutorial's own table; step is the key of the row.
        m_talk.words.setText(table<data_tutorial_tutorial>()[step].intro);
    }

private:
    // Declared before m_talk, which is built into its guide node.
    MainmenuTutoLayerLayout m_layout{*this};
    Talk m_talk{m_layout.guide};
};

const Sample left("look: a lesson", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<LessonLook<MainmenuTutoLeftLayout>>(Vec2{160, 55}, Vec2{128, 420}, 4);
});
const Sample right("look: a lesson, from the right", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<LessonLook<MainmenuTutoRightLayout>>(Vec2{267, 55}, Vec2{512, 420}, 1);
});

}
