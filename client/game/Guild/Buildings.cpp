// What the guild's buildings tell of the guild.
#include "data/data_union_juanxian_union_juanxian.h"
#include "game/Guild/GuildMgr.h"
#include "network/messages/union/dragon.h"
#include "network/messages/union/dungeon.h"
#include "network/messages/union/welfare.h"

// Subscribes the guild manager to the answers of the guild's buildings by reply type. Each handler
// edits OwnGuild inside change(), and most copy totals from the answer, so hearing the same answer
// again does no harm.
void GuildMgr::hearBuildings()
{
    RequestHelper& server = m_game.server;
    server.onReply<GuildHall>(*this, [this](const GuildHall& hall) {
        change([&](OwnGuild& guild) {
            guild.level = hall.level;
            guild.room = hall.members;
            guild.funds = hall.funds;
        });
    });
    // Here the answer itself goes unread: the table row of the gift that was asked for says what
    // to add. This handler adds instead of overwriting, so it must run once per gift. The first
    // gift, for example, takes funds from 40'000 to 40'200.
    server.onReply<Guild::unionDonate>(*this, [this](const GuildDonation&, const Guild::unionDonate& asked) {
        const auto& gift = table<data_union_juanxian_union_juanxian>()[asked.donatetype];
        change([&](OwnGuild& guild) {
            guild.funds += gift.addmoney;
            guild.contribution += gift.requirements;
        });
    });
    server.onReply<GuildWorkshop>(*this, [this](const GuildWorkshop& workshop) {
        change([&](OwnGuild& guild) {
            guild.workshop = workshop.level;
            guild.funds = workshop.funds;
        });
    });
    server.onReply<GuildShop>(*this, [this](const GuildShop& shop) {
        change([&](OwnGuild& guild) {
            guild.shop = shop.level;
            guild.funds = shop.funds;
            guild.contribution = shop.contribution;
            // The job comes only with some answers. Without it the known one stays, since a
            // default would take an officer's rights from him on his screens.
            guild.job = shop.job.value_or(guild.job);
        });
    });
    server.onReply<GuildDungeon>(*this, [this](const GuildDungeon& dungeon) {
        change([&](OwnGuild& guild) {
            guild.dungeon = dungeon.level;
            guild.funds = dungeon.funds;
            guild.job = dungeon.job.value_or(guild.job);
        });
    });
    server.onReply<GuildPurchase>(*this, [this](const GuildPurchase& purchase) {
        change([&](OwnGuild& guild) {
            // A purchase answer may come without a contribution; then the last known value is kept
            // instead of falling to zero.
            guild.contribution = purchase.contribution.value_or(guild.contribution);
        });
    });
    server.onReply<GuildWelfareList>(*this, [this](const GuildWelfareList& welfare) {
        change([&](OwnGuild& guild) {
            guild.funds = welfare.funds;
            guild.contribution = welfare.contribution;
            guild.job = welfare.job.value_or(guild.job);
        });
    });
    server.onReply<GuildWelfareTaken>(*this, [this](const GuildWelfareTaken& taken) {
        change(
            [&](OwnGuild& guild) { guild.contribution = taken.contribution.value_or(guild.contribution); });
    });
    server.onReply<GuildDragonHall>(*this, [this](const GuildDragonHall& hall) {
        change([&](OwnGuild& guild) {
            guild.dragonHall = hall.level;
            guild.funds = hall.funds;
            guild.job = hall.job.value_or(guild.job);
        });
    });
    server.onReply<GuildDragonCalled>(*this, [this](const GuildDragonCalled& called) {
        // The answer carries what is left after the call was paid, so nothing is subtracted here.
        change([&](OwnGuild& guild) { guild.funds = called.funds; });
    });
    server.onReply<GuildFeastOpened>(*this, [this](const GuildFeastOpened& feast) {
        change([&](OwnGuild& guild) { guild.funds = feast.funds; });
    });
}
