// Three players stand ready for a duel; at night the best three of the week stand there.
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "data/data_biwu_jiangli_biwu_jiangli.h"
#include "game/Arena/TournamentPage.h"
#include "game/form/form.h"
#include "game/popups/RewardPreview.h"
#include "rules/TournamentRules.h"
#include "utility/CountBox.h"
#include "utility/Func.h"
#include "utility/Podium.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/arena/biwu_hero.h"
#include "layouts/arena/biwu_layer.h"

using namespace biwuSystem;
using common::getLanguageString;

namespace {

// The 20 is just what stands behind the slash in the tries; whether one may fight is judged by
// m_info.tries.
constexpr int s_triesADay = 20, s_pause = 10;  // In seconds, between two refreshes.

// One of the three who stand there. It shows a contender and hands him to the page when touched;
// what a touch means, a fight or a look at the line-up, the page decides.
class ContenderFigure final : public Node {
public:
    ContenderFigure(Node& place, float room, bool isOnTheRight, std::function<void(const Contender&)> touched)
        : m_isOnTheRight(isOnTheRight)
        , m_layout((setSize(place.size()), *this))
    {
        constexpr float largest = 1.32f;  // As wide as the screen's edge allows.
        Image& figure = m_layout.figure;
        // The figure grows until it reaches the room's upper end, but no further than the limit.
        // With a room of 400, a position of 40 and a height of 300 the scale is 1.2; a height of
        // 200 would give 1.8 and is held at 1.32.
        figure.setScale(std::min(largest, (room - figure.position().y) / figure.size().height));
        addPressListener(*this, [this, touched] { touched(m_contender); });
        m_layout.fightBtn.onTap([this, touched] { touched(m_contender); });
    }
    void refresh(const Contender& contender, bool isBest)
    {
        struct Look {
            std::string_view worth, worthColour, place, placeColour;
        };
        // By day the caption tells what a win is worth, at night which place was taken; the same
        // entry has both, each with its colour.
        constexpr std::array<Look, 3> s_looks{{{"@GetBit", "green", "@First", "gold"},
            {"@GetFair", "blue", "@Second", "blue"}, {"@GetExpert", "gold", "@Thirdly", "green"}}};
        m_contender = contender;
        // Quality 1 to 3 picks entry 0 to 2. The clamp keeps the index within the array: 0 counts
        // as 1, and 7 as 3.
        const Look& look = s_looks[size_t(std::clamp(contender.quality, 1, 3)) - 1];
        m_layout.caption.setPicture(
            "theme/tag_" + std::string(isBest ? look.placeColour : look.worthColour) + ".png");
        m_layout.captionLabel.setText(common::wordsOf(isBest ? look.place : look.worth));
        m_layout.figure.setPicture(podiumPicture(contender.leadId, contender.cls, m_isOnTheRight));
        m_layout.levelLabel.setText("LV." + std::to_string(contender.level));
        m_layout.nameLabel.setText(contender.name);
        m_layout.guildLabel.setVisible(!contender.guild.empty());
        m_layout.guildLabel.setText("【" + contender.guild + "】");
        // At night there is nobody to fight, but the figure itself can still be pressed.
        m_layout.fightBtn.setVisible(!isBest);
        m_layout.plate.setSize(196, m_layout.who.size().height - 3);
    }

private:
    const bool m_isOnTheRight;
    Contender m_contender;
    ArenaBiwuHeroLayout m_layout;
};

// Its whole state is the last BaseInfo, changed in places by a refresh or a purchase; the show
// methods then draw from it. Whether the day is over follows from that too.
class DuelPage final : public TournamentPage {
public:
    explicit DuelPage(const Place& place)
        : TournamentPage(place)
    {
        // The lower edge of the facts, up to which the figures may reach. If the facts stand at
        // 800 and are 150 high, that is 650, and a stand at 200 leaves a room of 450.
        const float top = m_layout.facts.position().y - m_layout.facts.size().height;
        for (size_t i = 0; i < m_figures.size(); i++) {
            Node& stand = *m_layout.hero[i];
            constexpr size_t s_right = 2;
            m_figures[i] = &stand.add<ContenderFigure>(stand, top - stand.position().y, i == s_right,
                [this](const Contender& contender) { choose(contender); });
        }
        m_layout.addBtn.onTap([this] { offerTries(); });
        m_layout.rewardBtn.onTap([this] { showRewards(); });
        m_layout.refreshBtn.onTap([this] { refresh(); });
        m_game.server.onReply<BaseInfo>(*this, [this](const BaseInfo& info) { show(info); });
        m_refresher.setQuestions(biwuSystem::getBaseInfo());
        // Endurance also changes without an answer to this page, so the label follows the notice
        // as well.
        observe(NoticeKey::CommonUpdate_Label_Naili, [this] { showEndurance(); });
    }

    // Stores the info before anything else, since isOver and the show methods called here read
    // m_info and not the argument.
    void show(const BaseInfo& info)
    {
        m_info = info;
        m_layout.parts.show();
        showEndurance();
        showTries();
        m_layout.scoreLabel.setText(std::to_string(info.score));
        // A rank of 0 stands for none and is put in words.
        m_layout.rankLabel.setText(
            info.rank ? std::to_string(info.rank) : std::string(common::wordsOf("@NotHave")));
        m_layout.refreshNode.setVisible(!isOver());
        showFigures();
        showPause();
    }

private:
    bool isOver() const { return !m_info.best.empty(); }  // For today.

    void showEndurance()
    {
        m_layout.enduranceLabel.setText(
            std::to_string(m_game.player.m_energy) + "/" + std::to_string(m_game.player.m_maxEnergy));
    }
    void showTries()
    {
        m_layout.timesLabel.setText(std::to_string(m_info.tries) + "/" + std::to_string(s_triesADay));
    }
    // Handles a list of any length: with two contenders the third figure is hidden, and with none
    // all are; whoever comes after the third isn't shown.
    void showFigures()
    {
        const auto& shown = isOver() ? m_info.best : m_info.offered;
        for (size_t i = 0; i < m_figures.size(); i++) {
            m_figures[i]->setVisible(i < shown.size());
            if (i < shown.size())
                m_figures[i]->refresh(shown[i], isOver());
        }
    }
    // The time left is kept with the player and not with the page, which is made anew whenever its
    // tab is opened. The selected look is no lock; refresh looks at the time itself.
    void showPause()  // It goes on while the player is elsewhere.
    {
        const int left = m_game.player._biwuCollTime;
        m_layout.refreshBtn.setSelected(left > 0);
        countDown(m_layout.refreshTime, left, [this] { m_layout.refreshBtn.setSelected(false); });
    }

    // The order counts: when the day is over a touch shows the line-up, even if no tries are left.
    // Otherwise a try is needed before the scene is told of the fight.
    void choose(const Contender& contender)
    {
        if (isOver())
            return openLineUp(m_game, contender.account);
        if (m_info.tries == 0)
            return show_tip_label("@DareNumberIsNull");
        m_fight({Challenge::Duel, contender.roleId, contender.name});
    }

    // Asks for three others. The pause begins with the answer, so a refresh that fails costs no
    // waiting, and of the info just the offered contenders are replaced.
    void refresh()
    {
        if (m_game.player._biwuCollTime > 0)
            return show_tip_label("@NextRefreshTime");
        m_game.server.send(
            getRefreshHero(), *this,
            [this](const Offered& reply) {
                m_info.offered = reply.offered;
                m_game.player._biwuCollTime = s_pause;
                showFigures();
                showPause();
            },
            [this](const Failure& failure) { failed(failure); });
    }

    // Nothing is sold once the day is over or when forSale has come down to 0; each case has its
    // own tip.
    void offerTries()
    {
        if (isOver())
            return show_tip_label("@NotBuy");
        if (m_info.forSale == 0)
            return show_tip_label("@NotEnough");
        // A function rather than finished values, so that each call reads m_info as it stands
        // then. The price is widened before it is multiplied: 3 tries at 20 cost 60, and large
        // products don't overflow an int.
        const auto offer = [this] {
            return CountBox::Params{
                .name = getLanguageString("@SelectBuyNumber", getLanguageString("@ContestNumber")),
                .have = getLanguageString("@ArenaTriesForSale", m_info.forSale),
                .most = m_info.forSale,
                .beyond = "@MaxBuyNumber",
                .cost = [price = m_info.price](int count) { return int64_t(price) * count; }};
        };
        CountBox::open(offer, *this, [this](int count) { buy(count); });
    }
    // The tries come from the answer, while the number for sale is counted down here: of 5 for
    // sale, 2 bought leave 3. Neither changes when the purchase fails.
    void buy(int count)
    {
        m_game.server.send(
            addChallengeTimes{count}, *this,
            [this, count](const TriesBought& reply) {
                m_info.tries = reply.tries;
                m_info.forSale -= count;
                showTries();
            },
            [this](const Failure& failure) { failed(failure); });
    }

    // Makes one row for each band of ranks, the best first, with the rewards for the player's
    // present level.
    void showRewards()
    {
        std::vector<const data_biwu_jiangli_biwu_jiangli*> bands;
        for (const auto& band : table<data_biwu_jiangli_biwu_jiangli>())
            bands.push_back(&band);
        std::ranges::sort(bands, {}, &data_biwu_jiangli_biwu_jiangli::min);
        RewardPreview preview{.title = "@RewardsPreview", .caption = "@SaturdayTxt"};
        for (const auto* band : bands) {
            std::string ranks = std::to_string(band->min);
            // A band from 4 to 10 reads "4~10" and one from 1 to 1 reads "1". A max of 0 means
            // that the band has no end: its min stands alone and the words for "and after" are
            // added.
            if (band->max > band->min)
                ranks += "~" + std::to_string(band->max);
            preview.rows.push_back(
                {getLanguageString("@Ranking2", ranks, band->max ? "" : getLanguageString("@After")),
                    rewardEntries(TournamentRules::rewards(*band, m_game.player.m_level))});
        }
        openRewardPreview(m_game, std::move(preview));
    }

    BaseInfo m_info;
    ArenaBiwuLayerLayout m_layout{*this};
    std::array<ContenderFigure*, 3> m_figures{};
};

}

std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place& place)
{
    return std::make_unique<DuelPage>(place);
}

// For the scene's first page, whose info was fetched before the scene opened: it is filled at
// once. The other makeDuels gives a page that has to be asked to fill itself.
std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place& place, const BaseInfo& first)
{
    auto page = std::make_unique<DuelPage>(place);
    page->show(first);
    return page;
}
