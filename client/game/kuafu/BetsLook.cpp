// What opens over the finals: a bet, all bets, the bouts to see again; and the toast to the champions.
#include "engine/Sample.h"
#include "game/kuafu/WarLook.h"
#include "utility/ClaimButton.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

#include "layouts/kuafu/comp_retro_Msgbox.h"
#include "layouts/kuafu/comp_retro_item.h"
#include "layouts/kuafu/detain_Msgbox.h"
#include "layouts/kuafu/my_detain_item.h"
#include "layouts/kuafu/mydetain_Msgbox.h"
#include "layouts/kuafu/toast_msgBox.h"

namespace {

using common::getLanguageString;

const std::string grounds = "ui/ui_9Sprite/ui_sh_bg_", victory = "ui/ui_CommonResouces/ui_victory.png",
                  defeat = "ui/ui_CommonResouces/ui_defeated.png",
                  complete = "ui/ui_CommonResouces/ui_complete.png",
                  notStarted = "ui/ui_CommonResouces/ui_not_start.png";

// Fills both sides of a row from neighbouring sample players, beginning at first; the index wraps
// round at the end of warPlayers. With won at 2, the left side gets the defeat mark and ground 29,
// the right side the victory mark and ground 4. With 0 the marks are hidden and both grounds are
// 25.
void showPlayers(const auto& layout, int first, int won)  // won: 1 or 2, 0: not yet.
{
    for (int side = 0; side < 2; side++) {
        const size_t i = size_t(side);
        const WarPlayer& player = warPlayers[size_t(first + side) % warPlayers.size()];
        layout.icon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = player.team[0], .cls = 2});
        layout.name[i]->setText(player.name);
        layout.server[i]->setText(player.server);
        layout.mark[i]->setVisible(won);
        layout.mark[i]->setPicture(won == side + 1 ? victory : defeat);
        layout.bg[i]->setPicture(grounds + std::to_string(!won ? 25 : won == side + 1 ? 4 : 29) + ".png");
    }
}

// A made-up fought bout, whose round, winner and number all follow from the row's index.
struct Bout final : Node {
    void refresh(int index)
    {
        const int of[]{1, 2, 4, 8, 8, 8};
        const int round = of[index];
        // Rows 0 and 3 go to the second player, the others to the first, so that both outcomes can
        // be seen.
        showPlayers(m_layout, index, index % 3 ? 1 : 2);
        // Row 1 has round 2 and takes "@raceType2"; row 2 has round 4 and takes "@raceType1" with
        // 8 and 4. The last three rows share a round and count down as bouts 3, 2 and 1.
        m_layout.round_label.setText(getLanguageString("@MasterHero")
            + (round > 2 ? getLanguageString("@raceType1", round * 2, round)
                         : getLanguageString(round == 2 ? "@raceType2" : "@raceType3"))
            + " " + getLanguageString("@TheCTime", index < 3 ? 1 : 6 - index));
    }
    KuafuCompRetroItemLayout m_layout{*this};
};

struct Bouts final : ShadeLayer {
    Bouts()
    {
        Node& window = addFrame(size());
        const KuafuCompRetroMsgboxLayout layout(window);
        layout.title_label.setText(getLanguageString("@MyComp"));
        addRows<Bout>(layout.listView, 6, [](Bout& row, int index) { row.refresh(index); });
        popUp(window);
    }
};

// A made-up bet in one of four states chosen by the index. The stake lies on the first player in
// row 0 and on the second in the others.
struct Bet final : Node {
    void refresh(int index)  // Not fought, to claim, lost, claimed.
    {
        // Row 0 has no winner yet. Rows 1 and 3 are won by the second player, who was bet on, and
        // row 2 by the first, so that bet is lost.
        showPlayers(m_layout, index * 2, index ? index % 2 + 1 : 0);
        m_layout.round_label.setText(getLanguageString("@MasterHero")
            + (index ? getLanguageString("@raceType1", index > 1 ? 16 : 8, index > 1 ? 8 : 4)
                     : getLanguageString("@raceType2")));
        const size_t side = index ? 1 : 0;
        m_layout.bet[side]->show();
        m_layout.bet[1 - side]->hide();
        m_layout.state.setPicture(index ? complete : notStarted);
        m_layout.set_label.setText("100000" + getLanguageString("@SilverLabel"));
        // The odd rows are the won ones: they bring 200000, twice the stake, and show the button,
        // ready in row 1 and taken in row 3.
        m_layout.get_label.setText((index % 2 ? "200000" : "0") + getLanguageString("@SilverLabel"));
        m_layout.reward_btn.setVisible(index % 2);
        m_layout.reward_btn.show(index == 1 ? Claim::Ready : Claim::Taken);
    }
    KuafuMyDetainItemLayout m_layout{*this};
};

struct Bets final : ShadeLayer {
    Bets()
    {
        Node& window = addFrame(size());
        const KuafuMydetainMsgboxLayout layout(window);
        layout.title_label.setText(getLanguageString("@MyBet"));
        addRows<Bet>(layout.listView, 4, [](Bet& row, int index) { row.refresh(index); });
        popUp(window);
    }
};

// Has the look of the bet box with fixed players and stake; its buttons are given no handlers
// here.
struct BetBox final : ShadeLayer {
    BetBox()
    {
        Node& window = addFrame({580, 520});
        const KuafuDetainMsgboxLayout layout(window);
        for (size_t i = 0; i < 2; i++) {
            // Takes sample players 0 and 4, so warPlayers needs at least five entries.
            const WarPlayer& player = warPlayers[i * 4];
            layout.icon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = 1, .cls = 5});
            layout.name[i]->setText(player.name);
            if (layout.name[i]->size().width > 214)
                layout.name[i]->setSize(214, 30);
            layout.server[i]->setText(player.server);
            layout.power[i]->setText(std::to_string(player.power));
        }
        layout.stake_label.setText("100000");
        popUp(window);
    }
};

struct Toast final : ShadeLayer {
    Toast()
    {
        Node& window = addFrame({580, 388});
        const KuafuToastMsgBoxLayout layout(window);
        for (size_t i = 0; i < 2; i++) {
            // Owning 7 covers the first need of 1 and falls short of the second of 10, which shows
            // the count once in green and once in red.
            const int needed = i ? 10 : 1, owned = 7;
            layout.icon[i]->refresh(Icon::Look{.type = ITEM_TYPE::lipin, .id = 4904});
            layout.have[i]->setText(std::to_string(owned));
            layout.have[i]->setColor(Color::hex(owned >= needed ? 0x3ad149 : 0xff0000));
            layout.need[i]->setText("/" + std::to_string(needed));
        }
        popUp(window);
    }
};

// Fills the scene with another sample and lays the popup over it. The popup comes in as an
// argument, so its constructor has already run before the scene below is built.
void openOver(Scene& scene, const std::string& below, std::unique_ptr<ShadeLayer> popup)
{
    // The name must match that of a registered sample exactly. It is looked up when the look is
    // opened, by which time the samples of other sources are registered too.
    Sample::all().at(below)(scene);
    openPopup(std::move(popup));
}

const Sample bet("look: war, bet",
    [](Scene& scene) { openOver(scene, "look: war, bracket", std::make_unique<BetBox>()); });
const Sample bets(
    "look: war, bets", [](Scene& scene) { openOver(scene, "look: war, bracket", std::make_unique<Bets>()); });
const Sample bouts("look: war, bouts",
    [](Scene& scene) { openOver(scene, "look: war, bracket", std::make_unique<Bouts>()); });
const Sample toast("look: war, toast",
    [](Scene& scene) { openOver(scene, "look: war, champions", std::make_unique<Toast>()); });

}
