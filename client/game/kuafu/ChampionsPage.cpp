// The three best of a season on their stands.
#include "data/Texts.h"
#include "game/kuafu/Toast.h"
#include "game/kuafu/WarPage.h"
#include "utility/Podium.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/retrospection_layer.h"

namespace {

// Keeps the champions the server tells of in a map by season and rank, and shows one season at a
// time on three stands. A reply rebuilds the map in show(), the arrows move the chosen season in
// turn(), and both end in showSeason(), which draws title, buttons and stands from that state.
// While no season is chosen, the page follows the latest one known. The two functions at the end
// make the same page with or without arrows.
class ChampionsPage final : public WarPage {
public:
    // Decides only whether the arrows may appear; the question and the reply are the same for
    // both.
    enum class Seasons { All, Latest };
    ChampionsPage(const Place& place, Seasons seasons)
        : WarPage(place)
        , m_which(seasons)
    {
        // The stands grow or shrink to the height left between the two margins, but not beyond
        // 1.08. With a page 800 high the room is 624: stands of 600 get 1.04, while stands of 500
        // would get 1.248 and are held at 1.08.
        constexpr float s_below = 94, s_above = 82, s_most = 1.08f;
        m_layout.champions.setScale(
            std::min(s_most, (size().height - s_below - s_above) / m_layout.champions.size().height));
        m_layout.left_btn.onTap([this] { turn(-1); });
        m_layout.right_btn.onTap([this] { turn(1); });
        m_layout.toast_btn.onTap([this] { toast(); });
        m_refresher.setQuestions(cross::crossHeroHistory());
        m_game.server.onReply<cross::crossHeroHistory::Reply>(
            *this, [this](const cross::crossHeroHistory::Reply& reply) { show(reply); });
        // With the map still empty this hides arrows, toast button and stands, but it also shows
        // notYet and sets a title for season 1. So the two hide() calls have to come after it.
        showSeason();
        m_layout.title_label.hide();  // Nobody knows yet which season there is, nor whether anybody has won.
        m_layout.notYet.hide();
    }
    void ask() override
    {
        // Without a choice season() falls back to the latest, so asking anew also leaves an old
        // season the player had turned to.
        m_chosen.reset();
        WarPage::ask();
    }

private:
    void show(const cross::crossHeroHistory::Reply& reply)
    {
        m_reply = reply;
        // Built anew, so a season missing from the reply disappears. If two entries share season
        // and rank, the later one stays.
        m_seasons.clear();
        for (const cross::Champion& champion : reply.champions)
            m_seasons[champion.season][champion.rank] = champion;
        m_layout.title_label.show();
        showSeason();
    }
    int season() const { return m_chosen.value_or(latest()); }
    // The map is sorted by season, so its last key is the latest. An empty map counts as season 1,
    // which gives the title a number.
    int latest() const { return m_seasons.empty() ? 1 : m_seasons.rbegin()->first; }
    int first() const { return m_seasons.empty() ? 1 : m_seasons.begin()->first; }

    void turn(int by)
    {
        // Gaps are skipped in the direction of the turn: with seasons 3, 5 and 6 known and 5
        // shown, turning by -1 passes 4 and stops at 3.
        int next = season() + by;
        while (next >= first() && next <= latest() && !m_seasons.contains(next))
            next += by;  // Nobody was there to see who has won.
        // Reached with an unknown season when the walk has left the range at either end or the map
        // is empty; the choice then stays as it was.
        if (!m_seasons.contains(next))
            return;
        m_chosen = next;
        showSeason();
    }
    void showSeason()
    {
        const auto found = m_seasons.find(season());
        const bool isKnown = found != m_seasons.end();
        m_layout.title_label.setText(seasonTitle(season()));
        m_layout.left_btn.setVisible(isKnown && m_which == Seasons::All && season() > first());
        m_layout.right_btn.setVisible(isKnown && m_which == Seasons::All && season() < latest());
        m_layout.toast_btn.setVisible(isKnown);
        // Older seasons can be looked at but not toasted; with nothing chosen season() equals
        // latest() and the button is enabled.
        m_layout.toast_btn.setEnabled(season() == latest());
        m_layout.champions.setVisible(isKnown);
        m_layout.notYet.setVisible(!isKnown);
        // isKnown in the condition keeps `found` from being read when it is the map's end.
        for (size_t i = 0; isKnown && i < m_layout.champion.size(); i++) {
            // Ranks count from 1 and stands from 0, so stand 0 takes rank 1. A rank nobody holds,
            // or a champion without a hero to show, leaves its stand hidden.
            const auto champion = found->second.find(int(i) + 1);
            const auto hero
                = champion == found->second.end() ? std::optional<ShownHero>() : champion->second.shown();
            m_layout.champion[i]->setVisible(hero.has_value());
            if (hero)
                showChampion(i, champion->second, *hero);
        }
    }
    void showChampion(size_t i, const cross::Champion& champion, const ShownHero& hero)
    {
        constexpr size_t s_right = 2;
        m_layout.hero[i]->setPicture(podiumPicture(hero.resId, hero.cls, i == s_right));
        m_layout.name[i]->setText(champion.name);
        m_layout.server[i]->setText(champion.serverName);
        m_layout.gang[i]->setText("[" + champion.guild + "]");
        // Without a guild the label would read "[]", so it is hidden.
        m_layout.gang[i]->setVisible(!champion.guild.empty());
    }

    void toast()
    {
        if (!m_reply.mayToast)
            return show_tip_label("@kfs_jingjiucishu");
        // The box reports what was spent, and the page corrects its own copy of the reply without
        // asking again: 7 cups less 2 leave 5, and the next tap only gives the tip.
        openToast(m_game, m_reply.cups, life().bind([this](int spent) {
            m_reply.mayToast = false;
            m_reply.cups -= spent;
        }));
    }

    const Seasons m_which;
    cross::crossHeroHistory::Reply m_reply;
    std::map<int, std::map<int, cross::Champion>> m_seasons;  // By season and rank.
    std::optional<int> m_chosen;  // Else the latest, whichever that is by now.
    KuafuRetrospectionLayerLayout m_layout{*this};
};

}

std::unique_ptr<WarPage> makePastChampions(const WarPage::Place& place)
{
    return std::make_unique<ChampionsPage>(place, ChampionsPage::Seasons::All);
}

std::unique_ptr<WarPage> makeChampions(const WarPage::Place& place)
{
    return std::make_unique<ChampionsPage>(place, ChampionsPage::Seasons::Latest);
}
