// The finals of the war as a tree, at the second round's bets and after the last match.
#include "engine/Sample.h"
#include "game/kuafu/WarLook.h"
#include "utility/Motion.h"

#include "layouts/kuafu/kuafu_competition_layer.h"
#include "layouts/kuafu/kuafu_competition_player.h"

namespace {

using common::getLanguageString;

struct Finalist {
    std::string name, server;
    int power, won;  // Rounds, of four.
};
// The order is that of the tree: entries 0 and 1 meet first, then 2 and 3, and so on. The counts
// of won rounds must fit it, with one of each pair going on: 0 beats 3 in the second round, 4 in
// the third and 10 in the last.
const std::array<Finalist, 16> finalists{{{"沈青崖", "青石渡", 301200, 4}, {"白小满", "听雨楼", 279330, 0},
    {"陆拾遗", "望潮门", 288420, 0}, {"顾长河", "望潮门", 293870, 1}, {"江晚照", "听雨楼", 299040, 2},
    {"温不语", "青石渡", 271260, 0}, {"守着渡口等雨停的人", "老槐树下石桥", 286100, 1},
    {"燕归来", "青石渡", 286520, 0}, {"柳三更", "归雁堂", 281100, 0}, {"叶知秋", "听雨楼", 290050, 1},
    {"方寸", "望潮门", 296210, 3}, {"石敢当", "青石渡", 275660, 0}, {"苏晓渡", "归雁堂", 284330, 0},
    {"宋归舟", "听雨楼", 291780, 2}, {"韩松", "望潮门", 289940, 1}, {"杜若水", "归雁堂", 278450, 0}}};

// Draws the tree as it stands after the given number of rounds, from the one table of final
// results. Later results must therefore be held back, which show() does for the lines.
struct Bracket final : Node {
    Bracket(Scene& scene, int rounds)  // How many have been fought.
    {
        setSize(scene.size());
        m_layout = std::make_unique<KuafuKuafuCompetitionLayerLayout>(*this);
        m_layout->title_label.setText(getLanguageString("@KuafuTitle", "一二"));
        CtrlBtnGroupAsMenu({&m_layout->MasterHero_btn, &m_layout->NameDynamic_btn});
        for (size_t i = 0; i < finalists.size(); i++) {
            const Finalist& who = finalists[i];
            const KuafuKuafuCompetitionPlayerLayout box(*m_layout->player[i]);
            box.server_label.setText(who.server);
            box.name_label.setText(who.name);
            box.power_label.setText(std::to_string(who.power));
            // Whoever has won fewer rounds than were fought is out and turns grey. After one round
            // that is half of them, after four all but the champion.
            if (who.won < rounds) {
                box.box.setPicture("ui/ui_9Sprite/ui_sh_bg_30.png");
                for (Label* text : {&box.server_label, &box.name_label, &box.power_label})
                    text->setColor(Color::hex(0x7f7f7f));
            }
        }
        show(1, m_layout->race_line_1, m_layout->race_btn_1, rounds);
        show(2, m_layout->race_line_2, m_layout->race_btn_2, rounds);
        show(3, m_layout->race_line_3, m_layout->race_btn_3, rounds);
        // The last match has a single button, wrapped in an array so that show() can loop over it
        // as well.
        show(4, m_layout->race_line_4, std::array{&m_layout->race_btn_4_1}, rounds);
        m_layout->champion.setVisible(rounds == 4);
        m_layout->state_label.setVisible(rounds < 4);
        m_layout->state_label.setText(getLanguageString("@raceType1", 8, 4) + getLanguageString("@Bet"));
        m_layout->champion_name.setText(finalists[0].name);
        m_layout->champion_server.setText("[" + finalists[0].server + "]");
        m_layout->champion_icon.refreshIcon({.type = ITEM_TYPE::xiake, .id = 103, .cls = 5});
        if (rounds == 4)
            m_layout->play("crown");
    }

private:
    void show(int round, const auto& lines, const auto& buttons, int rounds)
    {
        // After one round the pairs of rounds 1 and 2 are known; the buttons of 3 and 4 stay
        // disabled and their lines unlit.
        const bool known = round <= rounds + 1;  // Who meets whom.
        std::vector<int> won;
        // Keeps those who reached this round, 16, 8, 4 or 2 of them, still in the order of the
        // tree. A round must not have more lines than that. Wins are capped at the rounds fought,
        // so that a coming match does not give away its winner.
        for (const Finalist& who : finalists)
            if (who.won >= round - 1)
                won.push_back(std::min(who.won, rounds));
        for (size_t i = 0; i < lines.size(); i++) {
            // Flipping the lowest bit gives the opponent: 0 and 1, 2 and 3. In a fought round the
            // winner's line alone is lit; before a known match both have equal capped wins, so
            // both are lit.
            const bool lit = known && won[i] >= won[i ^ 1];
            lines[i]->setPicture(round < 4
                    ? lit ? "kuafu_competition_ui_03.png" : "kuafu_competition_ui_04.png"
                    : lit ? "kuafu_competition_ui_06.png"
                          : "kuafu_competition_ui_05.png");
        }
        for (Button* button : buttons) {
            button->setEnabled(known);
            if (round <= rounds)
                button->setPicture("kuafu_competition_ui_02.png");
        }
    }
    std::unique_ptr<KuafuKuafuCompetitionLayerLayout> m_layout;
};

// The popups over the finals find this sample by its name, so the two must change together.
const Sample bets("look: war, bracket", [](Scene& scene) { scene.add<Bracket>(scene, 1); });
const Sample over("look: war, bracket over", [](Scene& scene) { scene.add<Bracket>(scene, 4); });

}
