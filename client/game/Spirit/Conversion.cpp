/*
 * A popup with two separate dealings: ten gatherings for silver, of which the chosen stars are
 * kept, and the exchange of experience for orbs. Both check here what they can before they ask the
 * server, and tell a failure as a tip. Neither touches the experience shown; showExp() follows
 * when the spirit model says that it has changed.
 */
#include "game/Spirit/Conversion.h"

#include "data/Texts.h"
#include "game/Spirit/GatheredTip.h"
#include "game/owned/SpiritModel.h"
#include "network/messages/yuan.h"
#include "rules/GatheringRules.h"
#include "utility/CountBox.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/spirit/spirit_converts.h"

namespace {

constexpr int s_tenPlacesNeeded = 2300011, s_noneChosen = 2300014, s_tooLittleSilver = 1407;

class Conversion final : public ShadeLayer {
public:
    explicit Conversion(Game& game)
        : m_game(game)
        , m_frame(addFrame({616, 476}))
    {
        m_layout.costLabel.setText(std::to_string(GatheringRules::priceOfTen()));
        for (size_t i = 0; i < m_layout.chooseStarBtn.size(); i++)
            m_layout.chooseStarBtn[i]->onTap([this, i] { choose(i); });
        m_layout.start10Btn.onTap([this] { convert(); });
        m_layout.exptoItemBtn.onTap([this] { askHowMany(); });
        m_layout.closeBtn.onTap([this] { close(); });
        m_orbs.changed.connect(*this, [this] { showExp(); });
        showExp();
        popUp(m_frame);
    }

private:
    // The bar stands for the price of one orb and is held at full beyond it: 250 at a price of 100
    // would be 2.5 and is shown as 1. The button opens at exactly the price.
    void showExp()
    {
        const int exp = m_orbs.currConvertExp, price = GatheringRules::orbExp();
        m_layout.curExpLabel.setText(std::to_string(exp));
        m_layout.expBar.setPart(std::min(float(exp) / float(price), 1.f));
        m_layout.exptoItemBtn.setEnabled(exp >= price);
    }
    // Counted anew at each call, since orbs may come or go while the popup is open.
    int places() const { return m_orbs.room().slots - int(m_orbs.all().size()); }

    void choose(size_t choice)
    {
        m_choice = choice;
        for (size_t i = 0; i < m_layout.selectedFlag.size(); i++)
            m_layout.selectedFlag[i]->setVisible(i == choice);
    }
    void convert()
    {
        // The entries follow the order of the star buttons. Another button needs another entry
        // here, or at() throws for its index.
        static const std::array<std::string, 2> s_kept{"4,5", "5"};
        // Only the first reason that applies is told: the choice, then the room, then the silver.
        // Room for all ten is asked for, although some of them won't be kept.
        if (!m_choice)
            return ResMgr::showErr(s_noneChosen);
        if (places() < GatheringRules::tenTimes)
            return ResMgr::showErr(s_tenPlacesNeeded);
        if (m_game.player.m_silver < GatheringRules::priceOfTen())
            return ResMgr::showErr(s_tooLittleSilver);
        m_game.server.send(
            spirit::converts{s_kept.at(*m_choice)}, *this,
            [](const spirit::Converted& reply) { tellGathered(reply.orbs); },
            [](const Failure& failure) { failure.tip(); });
    }

    void askHowMany()
    {
        const int exp = m_orbs.currConvertExp;
        // Whole orbs only: 250 experience at a price of 100 would allow 2, and the remaining 50
        // stay.
        CountBox::open({.name = "@popcontentExptoItem",
                           .have = common::getLanguageString("@popcontentExpremain", exp),
                           .most = exp / GatheringRules::orbExp(),
                           .beyond = "@MaxExchange"},
            *this, [this](int count) { exchange(count); });
    }
    void exchange(int count)
    {
        // The box limits the count by experience alone, so room is checked here. No place at all
        // has a message of its own; with 3 places and a count of 5 he reads that 3 fit.
        if (places() <= 0)
            return show_tip_label("@zhenqislzd");
        if (places() < count)
            return show_tip_label("@OrbsFit", places());
        m_game.server.send(
            spirit::resolves{count}, *this,
            [](const spirit::OrbsBought& reply) { show_tip_label("@tipEXPtoIten1", reply.orbs.size()); },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    SpiritModel& m_orbs = m_game.get<SpiritModel>();
    // Empty until he taps a star, which differs from 0, the first choice.
    std::optional<size_t> m_choice;
    // Declared before the layout, which is built into this frame and needs the reference to be
    // set.
    Node& m_frame;
    SpiritSpiritConvertsLayout m_layout{m_frame};
};

}

void openConversion(Game& game)
{
    openPopup(std::make_unique<Conversion>(game));
}
