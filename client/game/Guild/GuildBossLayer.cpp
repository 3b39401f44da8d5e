// A boss of the guild's dungeon seen closely, and who goes to fight him.
#include "data/data_ui_ui.h"
#include "data/data_union_fubenui_union_fubenui.h"
#include "game/Game.h"
#include "game/Guild/Got.h"
#include "game/Guild/GuildDungeon.h"
#include "game/Guild/GuildScene.h"
#include "game/form/form.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardItem.h"
#include "rules/HeroRules.h"
#include "rules/TableTexts.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_fuben_dynamic_item.h"
#include "layouts/guild/guild_fuben_info.h"

namespace {

using Boss = data_union_fuben_union_fuben;

// One line of the boss's fight log. The text comes from the table row for the kind of hit, with
// its slots filled.
class HitRow final : public Node {
public:
    void refresh(const GuildBossState::Hit& hit, const std::string& boss)
    {
        const auto* words = table<data_union_fubenui_union_fubenui>().find(hit.kind);
        // The old line goes before the kind is looked up, so a reused row whose kind has no text
        // ends up blank and doesn't keep the line of another hit.
        m_layout.content_tag.removeChildren();
        if (!words)
            return;
        // The second slot depends on the kind: a death names the boss, anything else gives the
        // damage, so a hit of 5000 puts in "5000".
        const std::string what = hit.kind == hit.Death ? boss : std::to_string(hit.damage);
        m_layout.content_tag
            .add(getRichText(readMarkup(numberedSlots(words->content), {hit.name, what}),
                m_layout.content_tag.size().width))
            .setPosition(0, 8);
    }

private:
    GuildGuildFubenDynamicItemLayout m_layout{*this};
};

// Shows one boss and leads through a fight: the enter button asks for the guild's fighters, the
// team is chosen from them, strike() sends it, and the boss is asked for again when the player
// comes back. What is on display is the last state given to show(), kept in m_seen.
class GuildBossLayer final : public ShadeLayer {
public:
    GuildBossLayer(Game& game, const Boss& boss, const GuildBossState& seen)
        : m_game(game)
        , m_boss(boss)
        , m_hits(addRows<HitRow>(m_layout.top_listView, 0,
              [this](HitRow& row, int i) { row.refresh(m_seen.hits[size_t(i)], m_boss.bossname); }))
    {
        m_layout.title_lbl.setText(boss.bossname);
        m_layout.tag_bossIcon.show(boss.bossicon, BossIcon::Gold);
        std::vector<RewardEntry> drops;
        for (size_t i = 0; i < boss.dropIds.size(); i++)
            drops.push_back({.type = ITEM_TYPE(boss.dropTypes[i]), .id = boss.dropIds[i]});
        m_layout.bottom_listView.add<RewardItemGroup>(game, m_layout.bottom_listView.size()).refresh(drops);
        m_layout.enterBtn.onTap([this] { choose(); });
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.returnBtn.onTap([this] { close(); });
        // Answers about the boss are shown here, whether look() or the refresher asked, which is
        // why look() passes an empty handler for success. The id is compared because an answer may
        // be about another boss.
        m_game.server.onReply<Guild::enterSingleCopy>(
            *this, [this](const GuildBossState& now, const Guild::enterSingleCopy& asked) {
                if (asked.id == m_boss.id)
                    show(now);
            });
        show(seen);
        popUp(m_window);
    }

protected:
    void onEnter() override
    {
        // The exchange clears the flag as it reads it, so one fight leads to one new look and
        // other returns to this layer ask nothing. The first entry asks nothing either, as the
        // constructor was handed a state.
        if (std::exchange(m_hasFought, false))
            after(0s, [this] { look(); });
    }

private:
    void show(const GuildBossState& seen)
    {
        // Stored before the list is reset below, because the rows read their hits from m_seen by
        // index. With the old state still in place, a longer new list would index past its end.
        m_seen = seen;
        m_refresher.askIn(OTHERS_ACT);
        m_layout.dead_icon.setVisible(!seen.isAlive);
        // The close and enter buttons exclude each other: a living boss can be entered, a dead one
        // just closed.
        m_layout.closeBtn.setVisible(!seen.isAlive);
        m_layout.enterBtn.setVisible(seen.isAlive);
        m_layout.attack_lbl.setText(std::to_string(seen.struck));
        m_layout.hurt_lbl.setText(std::to_string(seen.damage));
        showLife(m_layout, m_boss, seen.life);
        m_hits.resetListByNumChange(int(seen.hits.size()));
    }
    void look()
    {
        m_game.server.send(
            Guild::enterSingleCopy{m_boss.id}, *this, [](const GuildBossState&) {},
            [](const Failure& failure) { failure.tip(); });
    }

    void choose()
    {
        enum : int { NoStrikes = 2900089, NotNow = 2900094 };
        // Tested on the last state seen, so a player without strikes left gets his message without
        // a request.
        if (m_seen.attacks < 1)
            return ResMgr::showErr(NoStrikes);
        m_game.server.send(
            Guild::chooseCard{m_boss.sys_id}, *this,
            [this](const GuildFighters& fighters) {
                // A refusal arrives as a successful reply with isRefused set, not as a Failure, so
                // it has to be tested here before the heroes are used.
                if (fighters.isRefused)
                    return ResMgr::showErr(NotNow);
                choose(fighters);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    // Opens the choice of a team. The callbacks handed over go through life().bind or call keep(),
    // which does the same for its own, since the choice works on while this layer lies beneath it.
    void choose(const GuildFighters& fighters)
    {
        constexpr int s_whoMayFight = 12;
        TeamChoice choice{.heroes = heroesOf(fighters),
            .hint = table<data_ui_ui>()[s_whoMayFight].content,
            .keepsLead = m_boss.lead_role == 1,
            .keep = [this](Refresher& refresher, const auto& show) { keep(refresher, show); },
            .chosen = life().bind([this](const std::vector<TeamSlot>& team) { strike(team); })};
        // Where the boss demands the lead, he is put in the team from the start, at the position
        // the server gave for him. For other bosses mustGo() is false and the team starts empty.
        for (const GuildFighters::Hero& hero : fighters.heroes)
            if (mustGo(hero))
                choice.team.push_back({hero.id, hero.pos});
        chooseTeam(m_game, std::move(choice));
    }
    bool mustGo(const GuildFighters::Hero& hero) const
    {
        return m_boss.lead_role == 1 && HeroRules::isLead(hero.resId);
    }
    // Turns the server's fighters into the form the team choice takes, sorted. A lead who must go
    // is passed as not having fought: with hasFought true and mustGo() true the flag becomes
    // false, so it doesn't bar the one hero the boss requires.
    std::vector<TeamChoice::Hero> heroesOf(const GuildFighters& fighters) const
    {
        std::vector<TeamChoice::Hero> heroes;
        for (const GuildFighters::Hero& hero : fighters.heroes)
            heroes.push_back({.id = hero.id,
                .resId = hero.resId,
                .star = hero.star,
                .cls = hero.cls,
                .level = hero.level,
                .hasFought = hero.hasFought && !mustGo(hero)});
        sortFighters(heroes);
        return heroes;
    }
    // At midnight all may go again, and on Monday the boss may be closed.
    void keep(Refresher& refresher, const std::function<void(std::vector<TeamChoice::Hero>)>& show)
    {
        refresher.setQuestions(Guild::enterSingleCopy{m_boss.id});
        // A new answer replaces the heroes on show. A refused one is skipped, which leaves the
        // former list standing.
        refresher.keep(Guild::chooseCard{m_boss.sys_id}, life().bind([this, show](const GuildFighters& now) {
            if (!now.isRefused)
                show(heroesOf(now));
        }));
        // When the refresher's question fails, both the team choice and this layer close, the
        // choice first because it was opened from here.
        refresher.refused = life().bind([this](const Failure& failure) {
            leaveTeam();
            failure.tip();
            close();
        });
    }

    void strike(const std::vector<TeamSlot>& team)
    {
        m_game.server.send(
            Guild::unionFBfight{m_boss.id, m_boss.sys_id, written(team)}, *this,
            [this](const GuildStrike& strike) {
                // With full bags the fight is not treated as held: the flag stays unset and the
                // team choice stays open, so the player can make room and send the same team
                // again.
                if (!strike.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, strike.fullBags);
                // Set before the team choice is left, so that onEnter() finds it and asks for the
                // boss's new state.
                m_hasFought = true;
                leaveTeam();
                // If the boss is already slain there is no fight to watch, so a tip takes its
                // place and the player's things are not asked for.
                if (strike.isSlain)
                    return show_tip_label("@GuildBossIsSlain");
                takeIn(m_game);
                watchStrike(m_game, m_boss, strike);
            },
            [this](const Failure& failure) {
                failure.tip();
                // A failure that isn't Lost leaves the team choice open for another try. Lost
                // means the outcome is unknown.
                if (failure.why != Failure::Lost)
                    return;
                takeIn(m_game);  // They may have fought, and then their day is over.
                leaveTeam();
            });
    }

    Game& m_game;
    // A reference, not a copy: the boss handed to openGuildBoss() must outlive this layer.
    const Boss& m_boss;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::enterSingleCopy{m_boss.id})};
    GuildBossState m_seen;
    bool m_hasFought = false;
    Node& m_window{addFrame({})};
    GuildGuildFubenInfoLayout m_layout{m_window};
    // Declared last because its initialiser adds the rows to a list inside m_layout. It starts
    // with no rows, and show() sets their number.
    TableViewExt& m_hits;
};

}

void openGuildBoss(Game& game, const Boss& boss, const GuildBossState& seen, std::function<void()> closed)
{
    openPopup(std::make_unique<GuildBossLayer>(game, boss, seen), std::move(closed));
}
