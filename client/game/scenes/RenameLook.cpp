/*
 * Registers two samples of one popup over home: as the layout brings it, to type a name, and as it
 * asks whether the player is sure of the name.
 */
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "utility/ShadeLayer.h"

#include "layouts/formation/changename_popup.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

struct RenameLook final : ShadeLayer {
protected:
    FormationChangenamePopupLayout m_layout{addFrame({520, 320})};
};

struct SureLook final : ShadeLayer {
    SureLook()
    {
        // The list's type is written out because bare braces can't deduce one from pointers to
        // different classes. The two loops swap the parts for typing with those for confirming.
        for (Node* node : std::initializer_list<Node*>{&m_layout.edit_node, &m_layout.mThetitle})
            node->hide();
        for (Node* node : std::initializer_list<Node*>{&m_layout.mPrompt, &m_layout.mThetext})
            node->show();
        m_layout.mNickname.setText("青灯照夜行");
    }

private:
    FormationChangenamePopupLayout m_layout{addFrame({520, 320})};
};

const Sample rename_("look: another name", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<RenameLook>();
});
const Sample sure("look: another name, sure", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<SureLook>();
});

}
