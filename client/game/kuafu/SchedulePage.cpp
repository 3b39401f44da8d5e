// The stages of the finals, the present one lit, and what can be done in them.
#include "data/data_kuafuzhanconfig_kuafuzhanconfig.h"
#include "game/kuafu/Finals.h"
#include "game/kuafu/SignUpBox.h"
#include "game/kuafu/WarPage.h"
#include "game/kuafu/WarTeams.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/final_schedule_layer.h"

namespace {

// follow() lights the present stage, while the buttons ask m_war for the stage when they are
// tapped, so a page left open still acts by the current one.
class SchedulePage final : public WarPage {
public:
    explicit SchedulePage(const Place& place)
        : WarPage(place)
    {
        m_layout.title_label.setText(seasonTitle(m_war.season()));
        m_layout.setting_btn.onTap([this] { arrange(); });
        m_layout.race_btn.onTap([this] { showTree(); });
        m_layout.reward_btn.onTap([this] { showWarRewards(m_game, {2, 3}, "@ViewRewardText2"); });
    }
    void follow(WarStage stage) override
    {
        Label* const moments[]{&m_layout.moment_name0, &m_layout.moment_name1, &m_layout.moment_name2,
            &m_layout.moment_name3, &m_layout.moment_name4, &m_layout.moment_name5, &m_layout.moment_name6,
            &m_layout.moment_name7, &m_layout.moment_name8, &m_layout.moment_name9};
        // Counts the labels filled, not the rows read, so rows that are skipped leave no gap.
        size_t next = 0;
        for (const auto& row : table<data_kuafuzhanconfig_kuafuzhanconfig>()) {
            // Rows beyond the ten labels are passed over, as there is no place to write them.
            if (row.onthetab != 1 || next == std::size(moments))
                continue;
            const bool isNow = WarStage(row.id) == stage;
            moments[next]->setText(row.lang);
            moments[next]->setColor(Color::hex(isNow ? 0xff2600 : 0x703300));
            m_layout.now[next++]->setVisible(isNow);
        }
    }

private:
    // Runs in up to two passes: if it isn't known yet whether the player has signed up, it asks
    // and is called again by the answer. After that the stage decides between the line-up and a
    // tip.
    void arrange()
    {
        // hasSignedUp has three states: empty for unknown, false and true. Only the empty one
        // leads to a question.
        if (!m_war.hasSignedUp)
            return askWhetherSignedUp();
        if (!*m_war.hasSignedUp)
            return show_tip_label("@kuafuNotHaveRace");
        const WarStage now = m_war.stage();
        // The line-up can be changed during the sign-up and in the stages that take bets.
        if (now == WarStage::SignUp || FinalsRules::betsOn(now))
            return arrangeDefence(m_game, *this);
        show_tip_label(now == WarStage::Show ? "@kuafuFinishRace" : "@canNotSettingFormTip");
    }
    void askWhetherSignedUp()
    {
        m_game.server.send(
            cross::isSignedUp(), *this,
            [this](const cross::SignedUp& reply) {
                // Has to be stored before arrange() runs again, or that would find it empty and
                // ask without end.
                m_war.hasSignedUp = reply.isIn;
                arrange();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    // Relies on the order of the stages: before the knockout there is only a tip, after it the
    // tree, and during it the number of those who signed up.
    void showTree()
    {
        const WarStage now = m_war.stage();
        if (now < WarStage::Knockout)
            return show_tip_label("@kuafuRaceNotStart");
        if (now > WarStage::Knockout)
            return openFinals(m_game);
        m_game.server.send(
            cross::crossReportSize(), *this,
            [](const cross::crossReportSize::Reply& reply) { tellSignedUp(reply.signedUp); },
            [](const Failure& failure) { failure.tip(); });
    }

    KuafuFinalScheduleLayerLayout m_layout{*this};
};

}

std::unique_ptr<WarPage> makeSchedule(const WarPage::Place& place)
{
    return std::make_unique<SchedulePage>(place);
}
