/*
 * Shows the party that holds one floor and sends the player's own team against it. A tap on the
 * button goes through choose(), which refuses a beaten floor or opens the team chooser; the slots
 * chosen there come back to fight(). That stores them, sends the message and hands the reply to
 * the callback given at opening. The stored team is what the chooser starts from next time, under
 * a setting name made by towerMemo().
 */
#include "game/huashan/Defenders.h"

#include "data/Texts.h"
#include "data/data_ui_ui.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "game/form/form.h"
#include "game/popups/TeamWindow.h"
#include "utility/TipLabel.h"

namespace {

TeamWindow::Team teamOf(const TowerState& state, int floor)
{
    // Floors count from 1 and the list from 0, so floor 7 reads parties[6]. The caller must pass a
    // floor that has a party; 0 would wrap to a huge index.
    const TowerParty& party = state.parties[size_t(floor) - 1];
    TeamWindow::Team team{common::getLanguageString("@TalkSwordLevel", floor), party.name, party.power};
    for (const TowerParty::Hero& hero : party.heroes)
        team.heroes.push_back({hero.card, hero.cls, hero.level, hero.star, hero.pos});
    return team;
}

class Defenders final : public TeamWindow {
public:
    Defenders(Game& game, const TowerState& state, int floor, std::function<void(const TowerFought&)> fought)
        : TeamWindow(teamOf(state, floor))
        , m_game(game)
        , m_state(state)
        , m_floor(floor)
        , m_fought(std::move(fought))
    {
        m_layout.enterBtn.show();
        m_layout.enterBtn.onTap([this] { choose(); });
    }

private:
    void choose()
    {
        // With floor 6 reached, 6 is refused and 7 goes on. The window itself still opens for a
        // beaten floor, so its party can be looked at.
        if (m_floor <= m_state.floor)
            return show_tip_label("@CurrentLevelFinished");
        constexpr int s_whoMayFight = 14;
        std::vector<TowerHero> heroes = m_state.heroes;
        // Compared by star, then cls, then level: star 5 at level 1 comes before star 4 at level
        // 60. Equal heroes keep the order they had in the state.
        std::ranges::stable_sort(heroes, std::greater(),
            [](const TowerHero& hero) { return std::tuple(hero.star, hero.cls, hero.level); });
        TeamChoice choice{
            .team = readTeam(Settings::text(towerMemo(m_game, chosenTeam))).value_or(std::vector<TeamSlot>()),
            .hint = table<data_ui_ui>()[s_whoMayFight].content,
            .chosen = life().bind([this](const std::vector<TeamSlot>& team) { fight(team); })};
        for (const TowerHero& hero : heroes)
            choice.heroes.push_back(
                {hero.id, hero.card, hero.star, hero.cls, hero.level, hero.life, hero.fullLife});
        chooseTeam(m_game, std::move(choice));
    }

    void fight(const std::vector<TeamSlot>& team)
    {
        const huashan::fight message{m_floor, written(team)};
        // Stored before the request goes out, so the choice is remembered even when sending fails.
        Settings::set(towerMemo(m_game, chosenTeam), message.fmt);
        Settings::flush();
        m_game.server.send(
            message, *this,
            [this](const TowerFought& reply) {
                // Copied first, because close() may end this window and its members with it; after
                // that only the local copy is used.
                const auto fought = m_fought;
                leaveTeam();
                close();
                fought(reply);
            },
            [this](const Failure& failure) {
                // Any failure but Lost leaves the window open, so the player can try again from
                // here.
                failure.tip();
                if (failure.why == Failure::Lost) {  // It may have been fought: the tower shows it.
                    leaveTeam();
                    close();
                }
            });
    }

    Game& m_game;
    const TowerState m_state;
    const int m_floor;
    const std::function<void(const TowerFought&)> m_fought;
};

}

void openDefenders(
    Game& game, const TowerState& state, int floor, std::function<void(const TowerFought&)> fought)
{
    openPopup(std::make_unique<Defenders>(game, state, floor, std::move(fought)));
}

// The parts are joined as what + uid + "_" + server, so two roles on one device keep separate
// settings.
std::string towerMemo(const Game& game, std::string_view what)
{
    return std::string(what) + game.player.m_uid + "_" + std::to_string(game.player.m_serverID);
}
