#include "game/huashan/Defenders.h"

#include "data/data_card_card.h"
#include "data/data_ui_ui.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "game/common.h"
#include "game/form/form.h"
#include "rules/HeroRules.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/huashan/huashan_form_layer.h"

namespace {

class Defenders final : public ShadeLayer {
public:
    Defenders(Game& game, const TowerState& state, int floor, std::function<void(const TowerFought&)> fought)
        : m_game(game)
        , m_state(state)
        , m_floor(floor)
        , m_fought(std::move(fought))
    {
        const TowerParty& party = m_state.parties[size_t(floor) - 1];
        m_layout.titleLabel.setText(common::getLanguageString("@TalkSwordLevel", floor));
        m_layout.enemyName.setText(party.name);
        m_layout.enemyName.setColor(ResMgr::getNameColor(party.heroes.empty() ? 3 : party.heroes[0].star));
        m_layout.combatLabel.setText(std::to_string(party.power));
        for (Node* slot : m_layout.slot)
            slot->hide();
        for (const TowerParty::Hero& hero : party.heroes)
            if (hero.pos >= 1 && hero.pos <= int(m_layout.slot.size()))
                show(hero, party.name);
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.enterBtn.onTap([this] { choose(); });
        popUp(m_window);
    }

private:
    void show(const TowerParty::Hero& hero, const std::string& party)
    {
        const auto i = size_t(hero.pos) - 1;
        const data_card_card& card = ResMgr::getCardData(hero.card);
        m_layout.slot[i]->show();
        m_layout.heroIcon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = hero.card, .cls = hero.cls});
        m_layout.jobIcon[i]->setPicture(ResMgr::getJobImage(card.job));
        m_layout.jobIcon[i]->setSize(27, 27);
        m_layout.lvLabel[i]->setText(std::to_string(hero.level));
        m_layout.nameLabel[i]->setText(HeroRules::isLead(hero.card) ? party : card.name);
        m_layout.nameLabel[i]->setColor(ResMgr::getNameColor(hero.star));
        m_layout.clsLabel[i]->setText(hero.cls > 0 ? "+" + std::to_string(hero.cls) : "");
    }

    void choose()
    {
        if (m_floor <= m_state.floor)
            return show_tip_label("@CurrentLevelFinished");
        constexpr int s_whoMayFight = 14;
        std::vector<TowerHero> heroes = m_state.heroes;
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
        Settings::set(towerMemo(m_game, chosenTeam), message.fmt);
        Settings::flush();
        m_game.server.send(
            message, *this,
            [this](const TowerFought& reply) {
                const auto fought = m_fought;
                leaveTeam();
                close();
                fought(reply);
            },
            [this](const Failure& failure) {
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
    Node& m_window{addFrame({584, 598})};
    HuashanHuashanFormLayerLayout m_layout{m_window};
};

}

void openDefenders(
    Game& game, const TowerState& state, int floor, std::function<void(const TowerFought&)> fought)
{
    openPopup(std::make_unique<Defenders>(game, state, floor, std::move(fought)));
}

std::string towerMemo(const Game& game, std::string_view what)
{
    return std::string(what) + game.player.m_uid + "_" + std::to_string(game.player.m_serverID);
}
