/*
 * Shows the windows before and after the robbing fight and the band over it. Confirming the rules
 * starts robTheRich, which passes damage and rounds to RobbingBand and ends in showRobbed. Both
 * ways out of that last window leave the battle.
 */
#include "game/challenge/Robbing.h"

#include "constant/SfxName.h"
#include "data/data_jiefujipin_jiefujipin.h"
#include "engine/Stage.h"
#include "game/Battle/Battle.h"
#include "game/challenge/Fights.h"
#include "rules/RobbingRules.h"
#include "utility/Effects.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/jiefujipin_result_layer.h"
#include "layouts/huodong/jiefujipin_rule_layer.h"

namespace {

class RobbingRulesLayer final : public ShadeLayer {
public:
    explicit RobbingRulesLayer(Game& game)
    {
        Node& window = addFrame({});
        HuodongJiefujipinRuleLayerLayout layout(window);
        // One index walks the labels along with the table, so the layout needs a damage and a
        // silver label for each tier. It moves on only after the silver is written.
        size_t bar = 0;
        for (const data_jiefujipin_jiefujipin& tier : table<data_jiefujipin_jiefujipin>()) {
            layout.damage[bar]->setText(std::to_string(tier.damage));
            layout.silver[bar++]->setText(std::to_string(tier.silver));
        }
        layout.closeBtn.onTap([this] { close(); });
        layout.confirm_btn.onTap([this, &game] {
            close();
            robTheRich(game);
        });
        popUp(window);
    }
};

class Robbed final : public ShadeLayer {
public:
    Robbed(int64_t damage, int64_t silver)
    {
        Node& window = addFrame({});
        HuodongJiefujipinResultLayerLayout layout(window);
        layout.damageNum.setText(std::to_string(damage));
        // The silver is shown as the caller gives it and isn't worked out from the damage, so it
        // is what the reply brought.
        layout.silverNum.setText(std::to_string(silver));
        layout.confirm_btn.onTap([] { leaveBattle(); });
        popUp(window);
        ResMgr::playSfx(SFX_NAME::u_shengli);
    }

private:
    // Merely closing the window would leave the player in a fight that is over.
    void back() override { leaveBattle(); }
};

}

void openRobbingRules(Game& game)
{
    openPopup(std::make_unique<RobbingRulesLayer>(game));
}

RobbingBand::RobbingBand()
{
    const Size screen = Stage::get().size();
    // Anchor and position use the same fractions, so the band touches the edge of the screen at
    // any size and doesn't reach beyond it.
    setAnchor(0.5f, 1);
    setPosition(screen.width / 2, screen.height);
}

void RobbingBand::showDamage(int64_t all)
{
    // all is the sum so far and not the last hit, so both labels are written anew from it.
    m_layout.damageLabel.setText(std::to_string(all));
    m_layout.silverLabel.setText(std::to_string(RobbingRules::silver(all)));
}

void RobbingBand::showRound(int number)
{
    m_layout.roundLabel.setText(std::to_string(number) + "/" + std::to_string(RobbingRules::rounds));
}

void showRobbed(int64_t damage, int64_t silver)
{
    openPopup(std::make_unique<Robbed>(damage, silver));
}
