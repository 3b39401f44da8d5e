/*
 * Lets the player choose his teams for the war, one to attack a foe and one to defend. The
 * attacking team is remembered in the local Settings and sent along with each fight; the defending
 * one is fetched from the server and saved there. Both entry functions load HeroModel first,
 * because the choice of heroes is read from it.
 */
#include "game/kuafu/WarTeams.h"

#include "data/Texts.h"
#include "engine/Settings.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/GameModel.h"
#include "game/form/form.h"
#include "game/kuafu/WarModel.h"
#include "game/owned/HeroModel.h"
#include "game/popups/TeamWindow.h"
#include "rules/WarCalendar.h"
#include "rules/WarRules.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

namespace {

// Leaves out heroes below the level that WarRules demands. Both pickers and the remembered team go
// through this list.
std::vector<TeamChoice::Hero> heroesForWar(Game& game)
{
    std::vector<TeamChoice::Hero> heroes;
    for (const HeroRecord& hero : game.get<HeroModel>().all())
        if (hero.level >= rules<WarRules>().heroLevel)
            heroes.push_back({hero.id, hero.resId, hero.star, hero.cls, hero.level});
    return heroes;
}

// The key holds player and server, so that several characters on one device keep separate teams:
// player "u7" on server 3 gets "kuafu_attack_form_u7_3". Another format would lose the teams
// already stored.
std::string memo(const Game& game)
{
    return "kuafu_attack_form_" + game.player.m_uid + "_" + std::to_string(game.player.m_serverID);
}

// Those of last time whom he still has, or else those of his line-up.
std::vector<TeamSlot> attackers(Game& game)
{
    const auto heroes = heroesForWar(game);
    // A text that can't be read counts as an empty team, which leads to the line-up below.
    auto team = readTeam(Settings::text(memo(game))).value_or(std::vector<TeamSlot>());
    // Also drops heroes who are below the level. The others keep their positions: if one of three
    // is gone, the team has two, and the line-up steps in only when nobody is left.
    std::erase_if(team,
        [&](const TeamSlot& slot) { return !std::ranges::count(heroes, slot.hero, &TeamChoice::Hero::id); });
    if (team.empty())
        for (const TeamChoice::Hero& hero : heroes)
            if (const int pos = game.get<HeroModel>().find(hero.id)->pos)
                team.push_back({hero.id, pos});
    return team;
}

// Shows a foe's team and offers two ways to attack: choose() lets the player pick a team first,
// go() takes the remembered one. Both end in fight(), which closes this window once the fight is
// settled or the foe is out of date.
class FoeWindow final : public TeamWindow {
public:
    FoeWindow(Game& game, const WarFoe& foe, std::function<void()> askAnew)
        : TeamWindow({.name = foe.player.name, .power = foe.player.power, .heroes = foe.player.heroes()})
        , m_game(game)
        , m_foe(foe)
        , m_askAnew(std::move(askAnew))
    {
        m_layout.leftBtn.setTitle(common::wordsOf("@PlayRotation"));
        m_layout.leftBtn.show();
        m_layout.leftBtn.onTap([this] { choose(); });
        m_layout.rightBtn.setTitle(common::wordsOf("@GoChallenge"));
        m_layout.rightBtn.show();
        m_layout.rightBtn.onTap([this] { go(); });
    }

private:
    void choose()
    {
        chooseTeam(m_game,
            {.heroes = heroesForWar(m_game),
                .team = attackers(m_game),
                .hint = common::getLanguageString("@kfs_shangzhenxianzhi", rules<WarRules>().heroLevel),
                .keepsLead = true,
                .chosen = life().bind([this](const std::vector<TeamSlot>& team) {
                    // Stored before the fight is asked for, so the choice is kept even if the
                    // fight is refused or fails.
                    Settings::set(memo(m_game), written(team));
                    Settings::flush();
                    fight(team, leaveTeam);
                })});
    }
    void go()
    {
        constexpr size_t s_all = 6;
        const std::vector<TeamSlot> team = attackers(m_game);
        if (team.empty())
            return show_tip_label("@HintSelectHero");
        const auto start = life().bind([this, team] { fight(team, [] {}); });
        // A team of five or fewer has to be confirmed, while six start at once.
        if (team.size() < s_all)
            return MsgBox::ask("@IsChallenge", start);
        start();
    }

    // `leavePicker` leaves the picker when the team came from there, and does nothing when it came
    // from go(). It is called just on the paths that close this window too; during a pause or
    // after an ordinary failure both stay, and the player can try again.
    void fight(const std::vector<TeamSlot>& team, const std::function<void()>& leavePicker)
    {
        // Asks stage() and not isStill() first, because isStill() emits the signal at once, and
        // the picker has to be left before that.
        if (auto& war = m_game.get<WarModel>(); war.stage() != WarStage::Selection) {
            leavePicker();
            war.isStill(WarStage::Selection);  // The screen below tells it, and is made anew.
            return close();
        }
        if (WarCalendar::isPause(std::time_t(m_game.get<GameModel>().getServerTimeInSec())))
            return show_tip_label("@kuafuChallengeTip1");
        m_game.server.send(
            cross::crossPvp{written(team), m_foe.why, m_foe.sign, m_foe.player.account, m_foe.player.server},
            *this,
            [this, leavePicker](const cross::crossPvp::Reply& reply) {
                leavePicker();
                watch(reply);
                close();
            },
            [this, leavePicker](const Failure& failure) {
                failure.tip();
                const bool isLost = failure.why == Failure::Lost;  // Then it may have been fought.
                // Two failures end the attempt. After a lost connection the result is unknown, and
                // askAfterFight() takes over; after ListChanged the caller asks for new foes.
                if (!isLost && failure.code != cross::ListChanged)
                    return;
                leavePicker();
                isLost ? askAfterFight(m_game) : m_askAnew();
                close();
            });
    }
    void watch(const cross::crossPvp::Reply& reply)
    {
        openVersus(m_game,
            {.fought = reply.versus(),
                .own = {m_game.player.m_name, reply.power},
                .foe = {m_foe.player.name, m_foe.player.power},
                .money = {Coins::Silver},
                .points = reply.points,
                .replay = KUAFU_ZHAN,
                .leave =
                    [askAnew = m_askAnew] {
                        // The lambda owns a copy of the function, as this window closes right
                        // after watch() while the battle goes on.
                        leaveBattle();
                        askAnew();
                    }},
            KUAFU_ZHAN);
    }

    Game& m_game;
    const WarFoe m_foe;
    const std::function<void()> m_askAnew;
};

// The picker is left only after the server has confirmed the team. After a failure it stays open
// with what the player has arranged.
void saveDefence(Game& game, const Node& owner, const std::vector<TeamSlot>& team)
{
    game.server.send(
        cross::saveTeam{written(team)}, owner,
        [](const cross::saveTeam::Reply&) {
            leaveTeam();
            show_tip_label(
                common::getLanguageString("@PlayRotation") + common::getLanguageString("@SuccessLabel"));
        },
        [](const Failure& failure) { failure.tip(); });
}

}

// Foe and function are captured by value, because loading may end after the caller's own are gone.
void openWarFoe(Game& game, const WarFoe& foe, std::function<void()> askAnew)
{
    openLoaded<HeroModel>(
        game, [&game, foe, askAnew] { return std::make_unique<FoeWindow>(game, foe, askAnew); }, {});
}

// Works in steps: load the heroes, fetch the present defence, open the picker with it, save the
// choice. `owner` is held by reference all the way, so each step is either handed it or bound to
// its life.
void arrangeDefence(Game& game, const Node& owner)
{
    load<HeroModel>(game, owner, [&game, &owner] {
        game.server.send(
            cross::getTeam(), owner,
            [&game, &owner](const cross::getTeam::Reply& reply) {
                chooseTeam(game,
                    {.heroes = heroesForWar(game),
                        .team = reply.team(),
                        .hint = common::getLanguageString("@kfs_xuanzexiake"),
                        .keepsLead = true,
                        .purpose = TeamChoice::For::Later,
                        .chosen = owner.life().bind([&game, &owner](const std::vector<TeamSlot>& team) {
                            saveDefence(game, owner, team);
                        })});
            },
            [](const Failure& failure) { failure.tip(); });
    });
}
