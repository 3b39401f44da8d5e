// The empty court before the finals, and the way in.
#include "data/Texts.h"
#include "game/kuafu/SignUpBox.h"
#include "game/kuafu/WarPage.h"
#include "game/kuafu/WarTeams.h"
#include "network/messages/finals.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/retrospection_layer.h"

namespace {

// Turns the server's answer about signing up into the one button of the page. The button stays
// hidden until show() has run, since both its title and what press() does depend on that answer.
class SignUpPage final : public WarPage {
public:
    explicit SignUpPage(const Place& place)
        : WarPage(place)
    {
        m_layout.title_label.setText(seasonTitle(m_war.season()));
        for (Node* later : std::initializer_list<Node*>{
                 &m_layout.champions, &m_layout.left_btn, &m_layout.right_btn, &m_layout.toast_btn})
            later->hide();
        m_layout.toast_btn.onTap([this] { press(); });
        m_game.server.onReply<cross::SignedUp>(
            *this, [this](const cross::SignedUp& reply) { show(reply.isIn); });
        m_refresher.setQuestions(cross::isSignedUp());
    }

private:
    void show(bool isIn)
    {
        m_war.hasSignedUp = isIn;
        m_layout.toast_btn.setTitle(common::getLanguageString(isIn ? "@PlayRotation" : "@baoming"));
        m_layout.toast_btn.show();
    }
    void press()
    {
        // The page may still be open when its stage is over. isStill() then emits wentOn, so
        // nothing more has to be said here.
        if (!m_war.isStill(WarStage::SignUp))
            return;
        const auto arrange = life().bind([this] { arrangeDefence(m_game, *this); });
        // An unknown answer counts as not signed up, so the player gets the question and not the
        // line-up.
        if (m_war.hasSignedUp.value_or(false))
            return arrange();
        askToSignUp(life().bind([this] { signUp(); }), arrange);
    }
    void signUp()
    {
        // Checked again, because the stage may have ended while the box was open. The reply below
        // only shows a tip; the title and hasSignedUp are set by show().
        if (!m_war.isStill(WarStage::SignUp))
            return;
        m_game.server.send(
            cross::crossApply(), *this,
            [](const cross::SignedUp& reply) {
                show_tip_label(common::getLanguageString("@baoming")
                    + common::getLanguageString(reply.isIn ? "@SuccessLabel" : "@FailedLabel"));
            },
            [](const Failure& failure) { failure.tip(); });
    }

    KuafuRetrospectionLayerLayout m_layout{*this};
};

}

std::unique_ptr<WarPage> makeSignUp(const WarPage::Place& place)
{
    return std::make_unique<SignUpPage>(place);
}
