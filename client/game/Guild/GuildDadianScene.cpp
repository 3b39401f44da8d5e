// The guild's hall: how it stands, what one can give today, and who has given.
#include "data/Texts.h"
#include "data/data_union_juanxian_union_juanxian.h"
#include "game/GameStateManager.h"
#include "game/Guild/Raise.h"
#include "utility/Amount.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/guild/guild_dadian_contribute_item.h"
#include "layouts/guild/guild_dadian_dynamic_item.h"
#include "layouts/guild/guild_dadian_layer.h"

namespace {

using common::getLanguageString;
using Gift = data_union_juanxian_union_juanxian;

// One gift on offer, with its cost and its two gains. The card knows nothing of whether the gift
// can be made: it hands the gift to the function it was given, and the scene does the checks.
class GiftCard final : public Node {
public:
    GiftCard(const Gift& gift, std::function<void(const Gift&)> give)
    {
        const std::string picture = std::to_string(gift.id) + ".png";
        const bool isSilver = gift.type == 1;
        m_layout.coin_icon.setPicture("guild_dd_coin_icon_" + picture);
        m_layout.title_icon.setPicture("guild_dd_title_icon_" + picture);
        m_layout.line[0]->setText(getLanguageString("@Consume") + std::to_string(gift.number) + " "
            + getLanguageString(isSilver ? "@SilverLabel" : "@Goldlabel"));
        m_layout.line[0]->setColor(isSilver ? Color(159, 232, 242) : Color(255, 224, 110));
        m_layout.line[1]->setText(getLanguageString("@Increase") + std::to_string(gift.addmoney)
            + getLanguageString("@Guildfinancing"));
        m_layout.line[2]->setText(getLanguageString("@Increase") + std::to_string(gift.requirements)
            + getLanguageString("@PersonalTR"));
        // The gift is captured by reference, so it must outlive the card; the scene passes rows of
        // the data table. The function is copied, since the parameter ends with the constructor.
        m_layout.contribute_btn.onTap([&gift, give] { give(gift); });
    }
    void allow(bool may) { m_layout.contribute_btn.setEnabled(may); }

private:
    GuildGuildDadianContributeItemLayout m_layout{*this};
};

class GivenRow final : public Node {
public:
    void refresh(const GuildGift& gift)
    {
        m_layout.name_lbl.setText(gift.name);
        m_layout.money_lbl.setText(shownAmount(gift.funds));
    }

private:
    GuildGuildDadianDynamicItemLayout m_layout{*this};
};

// Shows the hall from two sources: the guild's own data through showGuild(), and the state of
// giving through show(). The opening state, later replies, a gift just made and a raised building
// all pass through show(), which keeps m_hall and the display in step.
class GuildDadianScene final : public GuildScene {
public:
    GuildDadianScene(Game& game, const GuildHall& hall)
        : GuildScene(game)
        , m_guild(game.get<GuildMgr>())
        , m_rows(addRows<GivenRow>(m_layout.dynamic_node, 0,
              [this](GivenRow& row, int i) { row.refresh(m_hall.gifts[size_t(i)]); }))
    {
        // One card for each row of the gift table. The number of cards so far serves as the index,
        // so it must be read before the push_back: with cards 188 wide the third stands at 2 * 192
        // = 384.
        for (const Gift& gift : table<Gift>()) {
            auto& card = m_layout.contribute_node.add<GiftCard>(gift, [this](const Gift& one) { give(one); });
            card.setPosition(float(m_cards.size()) * (card.size().width + 4), 0);
            m_cards.push_back(&card);
        }
        m_layout.tag_close.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD); });
        m_layout.levelup_btn.onTap([this] { raise(); });
        m_guild.changed.connect(*this, [this] { showGuild(); });
        // Takes hall replies that nobody else in this scene handles, such as those to the
        // refresher's question, and shows them like the first.
        m_game.server.onReply<GuildHall>(*this, [this](const GuildHall& reply) { show(reply); });
        showGuild();
        show(hall);
    }

private:
    // Centres a page of fixed size and scales it down where the content area is lower than 774, so
    // the layout keeps its proportions. A higher area leaves the scale at 1.
    Node& middle()
    {
        constexpr Size s_size{640, 774};
        Node &place = content(), &page = place.add(std::make_unique<Node>());
        page.setSize(s_size);
        page.setAnchor(0.5f, 0.5f);
        page.setPosition(place.size().width / 2, place.size().height / 2);
        page.setScale(std::min(1.f, place.size().height / s_size.height));
        return page;
    }

    void showGuild() { showBuilding(m_layout, m_guild, GUILD_BUILD_TYPE::dadian); }
    void show(const GuildHall& hall)
    {
        // Kept before the rows are reset, because they read their gifts from m_hall by index.
        m_hall = hall;
        m_refresher.askIn(OTHERS_ACT);
        m_layout.count_lbl.setText(std::to_string(hall.given) + "/" + std::to_string(hall.members));
        // One gift a day is the rule for the whole set: having made one disables the buttons of
        // all cards.
        for (GiftCard* card : m_cards)
            card->allow(hall.hasGiven == 0);
        m_layout.empty_lbl.setVisible(hall.gifts.empty());
        m_rows.resetListByNumChange(int(hall.gifts.size()));
        m_rows.reloadData();
    }

    // Checks what is known here and then sends the gift. The order decides which message a player
    // sees when several things stand in the way: his VIP level, then the hall's quota, then his
    // purse.
    void give(const Gift& gift)
    {
        enum : int { TooLittleSilver = 2900022, TooLittleGold = 2900023, Enough = 2900081, Thanks = 2900084 };
        if (m_game.player.m_vip < gift.nedvip)
            return show_tip_label(getLanguageString("@GuildVIPRequire") + std::to_string(gift.nedvip)
                + getLanguageString("@GuildVIPRequireLV"));
        // The quota is one gift per member, so 40 given with 40 members is full.
        if (m_hall.given >= m_hall.members)
            return ResMgr::showErr(Enough);
        // The type chooses the purse: 1 is compared with silver, 2 with gold. Having exactly the
        // price is enough.
        if (gift.type == 1 && m_game.player.m_silver < gift.number)
            return ResMgr::showErr(TooLittleSilver);
        if (gift.type == 2 && m_game.player.m_gold < gift.number)
            return ResMgr::showErr(TooLittleGold);
        m_game.server.send(
            Guild::unionDonate{m_guild.guild().id, gift.id}, *this,
            [this, &gift](const GuildDonation&) {
                // Despite its name, showErr() also brings the thanks for a gift that succeeded.
                ResMgr::showErr(Thanks);
                // The reply's content isn't used; the new state is worked out from the last one.
                // On a copy, the count goes up by one, say from 12 to 13, the player is marked as
                // having given and his gift goes to the head of the log, then show() puts it all
                // up at once.
                GuildHall hall = m_hall;
                hall.given++;
                hall.hasGiven = 1;
                hall.gifts.insert(hall.gifts.begin(),
                    {m_game.player.m_name, gift.number, gift.requirements, gift.addmoney});
                show(hall);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void raise()
    {
        raiseBuilding<Guild::enterMainBuilding>(
            m_game, GUILD_BUILD_TYPE::dadian, *this, [this](const BuildingRaised& raised) {
                GuildHall hall = m_hall;
                // The reply may come without a number of members, and then the present one stays.
                hall.members = raised.members.value_or(hall.members);
                show(hall);
            });
    }

    GuildMgr& m_guild;
    GuildHall m_hall;
    // Not owned: the cards belong to contribute_node and are remembered here so that show() can
    // switch their buttons.
    std::vector<GiftCard*> m_cards;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::enterMainBuilding())};
    // Must come before m_rows, whose initialiser adds the list to a node of this layout.
    GuildGuildDadianLayerLayout m_layout{middle()};
    TableViewExt& m_rows;
};

// The scene is made once two steps have passed, entering the guild and then the answer about the
// hall, so it has a full state to show from the beginning. The change is captured by reference in
// both steps and has to live until the answer comes.
const StateScreen hall(GAME_STATE::STATE_GUILD_DADIAN, [](StateChange& change) {
    enterGuild(change, [&change] {
        change.ask(Guild::enterMainBuilding(), [&change](const GuildHall& reply) {
            change.show(std::make_unique<GuildDadianScene>(change.game, reply));
        });
    });
});

}
