/*
 * Shows one popup in two forms, a question with two choices or a notice with a number of players.
 * Both public constructors first run the private one, which wires the closing buttons and pops the
 * window up, and then hide the part of the layout that belongs to the other form.
 */
#include "game/kuafu/SignUpBox.h"

#include "data/Texts.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/kuafu/kuafu_apply_msgBox.h"

namespace {

class SignUpBox final : public ShadeLayer {
public:
    SignUpBox(std::function<void()> signUp, std::function<void()> arrange)
        : SignUpBox()
    {
        m_layout.knockout_node.hide();
        m_layout.setting_btn.onTap([this, arrange = std::move(arrange)] { answer(arrange); });
        m_layout.confirm_btn.onTap([this, signUp = std::move(signUp)] { answer(signUp); });
    }
    explicit SignUpBox(int players)
        : SignUpBox()
    {
        m_layout.apply_node.hide();
        m_layout.content3.setText(common::getLanguageString("@kuafuApplyTip3", players));
        m_layout.content4.setText(common::getLanguageString("@kuafuApplyTip4"));
        m_layout.content5.setText(common::getLanguageString("@kuafuApplyTip5"));
    }

private:
    SignUpBox()
    {
        m_layout.backBtn.onTap([this] { close(); });
        m_layout.knowBtn.onTap([this] { close(); });
        popUp(m_window);
    }
    void answer(const std::function<void()>& chosen)
    {
        // The button that was tapped belongs to this box and holds the function, so a copy is
        // taken that no longer depends on the box once close() has run.
        const auto then = chosen;
        close();
        then();
    }

    Node& m_window{addFrame({540, 330})};
    KuafuKuafuApplyMsgBoxLayout m_layout{m_window};
};

}

void askToSignUp(std::function<void()> signUp, std::function<void()> arrange)
{
    openPopup(std::make_unique<SignUpBox>(std::move(signUp), std::move(arrange)));
}

void tellSignedUp(int players)
{
    openPopup(std::make_unique<SignUpBox>(players));
}
