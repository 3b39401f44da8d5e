/*
 * Takes a purchase from the order through the store to the server's word that it was paid. buyGold
 * gets an order number, placed files it in m_orders and calls the store, and heard takes what the
 * store says. From then on the server is asked about the open orders until paid or refused removes
 * them or the questions run out. Callbacks are bound to m_life, and timers carry the number of
 * their purchase or wait, so that one overtaken by a newer does nothing.
 */
#include "game/shop/IapMgr.h"

#include "constant/BuildSwitches.h"
#include "constant/FeatureSwitches.h"
#include "constant/version.h"
#include "data/data_channelid.h"
#include "data/data_yueka_yueka.h"
#include "engine/Device.h"
#include "engine/Stage.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/OnTheWay.h"
#include "game/common.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/RechargeBoxes.h"
#include "network/PayPlatform.h"
#include "network/messages/iap.h"
#include "network/messages/usr.h"
#include "sdk/CSDKShell.h"
#include "sdk/SDKTkData.h"
#include "utility/LoadingLayer.h"
#include "utility/TipLabel.h"

namespace {

constexpr auto WAIT_CHECK_TIME = 25s;  // From what the store says to the first question.
constexpr auto WAIT_TIME = 5s;  // Between questions.
constexpr int REQ_COUNT = 5;  // After the first.
constexpr auto s_storesTime = 20s;  // In which the store answers, or the player goes on.

std::string channel()
{
    return CSDKShell::get().getRZChannelID();
}

Json report(const Game& game, const std::string& order, const char* amount, int price)
{
    // The amount goes out times 100, so 500 becomes 50000; it is widened first so that the product
    // can't overflow an int.
    return Json::object({{"account", game.player.m_uid}, {"orderId", order}, {amount, int64_t(price) * 100},
        {"currencyType", "CNY"}});
}

}

IapMgr::IapMgr(Game& game)
    : m_game(game)
{
}

void IapMgr::buyGold(const RechargeTierEntry& entry)
{
    if (!ENABLE_IAP_BUY)
        return show_tip_label("@HintPause");
    if (m_buying)
        return show_tip_label("@PayOneByOne");
    // Set before the order is even requested, so a second tap is turned away while the first is
    // still on its way.
    m_buying = true;
    m_purchase++;
    const Player& player = m_game.player;
    // Paired with waitOver in both the reply and the failure; a way out without it would leave the
    // wait standing.
    Voice::get().wait();
    PayPlatform::ask(
        common::getLoginUrl(),
        generateOrder{.acc = player.m_uid,
            .serverId = player.m_serverID,
            .payitem = entry.payitemId,
            .payway = CurrentPayWay,
            .pf = CSDKShell::get().getChannelID(),
            .chn_flag = player.chn_flag,
            .lac = player.m_loginName,
            .title = entry.productName,
            .money = std::to_string(entry.price)},
        m_life,
        [this, entry](const generateOrder::Reply& reply) {
            Voice::get().waitOver();
            placed(reply.order.token, entry);
        },
        [this](const Failure& failure) {
            Voice::get().waitOver();
            m_buying = false;
            failure.alert();
        },
        PayPlatform::Telling::Everything);
    CSDKShell::get().addEventCallBack(
        "payEvent", m_life.bind([this](const std::string& event) { heard(event); }));
}

bool IapMgr::mayCome(const std::string& payitemId) const
{
    return std::ranges::any_of(m_orders, [&](const auto& order) {
        return order.second.entry.payitemId == payitemId && !order.second.calledOff;
    });
}

void IapMgr::placed(const std::string& order, const RechargeTierEntry& entry)
{
    // The gift is promised when the order is placed, and remembered with it: only gold counts, and
    // only if none has been bought before.
    m_orders[order] = {entry, !m_game.player.m_isHasBuyGold && !entry.isMonthCard};
    // The store's events carry no order number, so heard takes them to mean this one.
    m_latest = order;
    SDKTKData::onPlaceOrder(report(m_game, order, "total", entry.price));
    // Merely a record: neither its answer nor its failure may hold up the purchase.
    PayPlatform::ask(
        common::getLoginUrl(),
        tdRequestLog{.accountId = m_game.player.m_uid,
            .gameServer = m_game.player.m_serverID,
            .orderId = order,
            .iapId = entry.productName,
            .currencyAmount = entry.price,
            .virtualCurrencyAmount = entry.price,
            .paymentType = channel()},
        m_life, [](const auto&) {}, [](const Failure&) {});
    SDKTKData::onPay(report(m_game, order, "amount", entry.price).set("payType", channel()));

    LoadingLayer::start(0s);
    // Only the purchase that started this timer may be released by it: if another has begun within
    // the 20 seconds, the numbers differ and its flag stays. The order itself remains in m_orders,
    // so a late success can still be followed up.
    Stage::get().overlay().after(s_storesTime, m_life.bind([this, purchase = m_purchase] {
        if (purchase == m_purchase && std::exchange(m_buying, false))
            show_tip_label("@PaySilent");  // Such a store keeps nobody from trying again.
    }));
    CSDKShell::get().payForCoins(Json::object({{"orderId", order},
        {"payDescription",
            std::to_string(m_game.player.m_serverID) + "##" + (entry.isMonthCard ? "1" : "0") + "##"
                + m_game.player.m_uid},
        {"coins", entry.price}, {"productId", entry.payitemId}, {"productName", entry.productName}}));
}

void IapMgr::heard(const std::string& event)
{
    if (event == "SDKMESDKCOM_PAY_SUCCESS") {
        m_buying = false;
        LoadingLayer::start();
        // Comes before the question, as it marks the open orders as awaited and starts the 25
        // seconds; the question below goes out at once.
        wait(WAIT_CHECK_TIME);
        // The answer to the report tells already whether the server has heard of it, too.
        ask(m_latest, Store::Paid, [this] {
            // If the answer was clear, paid or refused has taken the order out and spoken already.
            if (m_orders.contains(m_latest))
                tellUnsure();
        });
    } else if (event == "SDKMESDKCOM_PAY_WAITCHECK") {
        m_buying = false;
        wait(WAIT_CHECK_TIME);
        tellUnsure();
    } else if (event == "SDKMESDKCOM_PAY_CANCEL") {
        ended(Store::Cancelled, "@PayCancelled");
    } else if (event == "SDKMESDKCOM_PAY_FAILED") {
        ended(Store::Failed, "@PayFailed");
    }
}

void IapMgr::ended(Store how, std::string_view words)
{
    m_buying = false;
    LoadingLayer::release();
    // The order stays on file though it was called off, since the store may be mistaken: if the
    // server says it was paid after all, paid still finds it.
    if (const auto order = m_orders.find(m_latest); order != m_orders.end()) {
        order->second.awaited = false;
        order->second.calledOff = true;
    }
    ask(m_latest, how, [] {});
    show_tip_label(words);
}

void IapMgr::tellUnsure()
{
    LoadingLayer::release();
    show_tip_label("@PayUnsure");
}

void IapMgr::wait(std::chrono::seconds time)
{
    // This length marks a new word from the store, so the count of questions starts over. Orders
    // called off stay unawaited: they get one question in the next round and are then dropped.
    if (time == WAIT_CHECK_TIME) {
        m_questions = 0;
        for (auto& [id, order] : m_orders)  // Whichever the store speaks of.
            order.awaited = !order.calledOff;
    }
    // Each wait takes a new number, which makes any earlier timer void; two rounds of questions
    // never run side by side from here.
    Stage::get().overlay().after(time, m_life.bind([this, wait = ++m_wait] {
        if (wait == m_wait)
            askAll();
    }));
}

// Stores don't say which payment they speak of, so all that are open are asked about.
void IapMgr::askAll()
{
    // Shared by the answers of this round. Each takes one off, and only the last goes on to decide
    // what happens next.
    const auto left = std::make_shared<size_t>(m_orders.size());
    const auto answered = [this, left, wait = m_wait] {
        if (--*left > 0 || wait != m_wait)
            return;
        std::erase_if(m_orders, [](const auto& order) { return !order.second.awaited; });
        if (m_orders.empty())
            return;
        // Counted after each round: 0 to 4 lead to another wait, 5 doesn't. That makes six rounds,
        // the first after 25 seconds and the others 5 seconds after the answers before them.
        if (m_questions++ < REQ_COUNT)
            return this->wait(WAIT_TIME);
        for (auto& [id, order] : m_orders)
            order.awaited = false;
        tellUnsure();
    };
    // Goes over a copy, because paid and refused take orders out of m_orders, and an answer
    // arriving within the loop would upset it.
    for (const auto& [id, order] : std::map(m_orders))
        ask(id, Store::Silent, answered);
}

void IapMgr::ask(const std::string& order, Store said, std::function<void()> then)
{
    // Whatever the answer, then runs last: askAll needs it from each order to count down, and
    // heard needs m_orders to be up to date by that time. A failure that isn't news leaves the
    // order open for the next question.
    PayPlatform::ask(
        common::getLoginUrl(), queryOrder{order, said}, m_life,
        [this, order, then](const queryOrder::Reply& reply) {
            if (reply.status == queryOrder::Reply::Paid)
                paid(order);
            then();
        },
        [this, order, then](const Failure& failure) {
            if (failure.isNews())
                refused(order, failure);
            then();
        });
}

void IapMgr::refused(const std::string& order, const Failure& failure)
{
    if (channel() == settings<data_channelid>().CHANNELID.IOS_91)
        return;  // There it only means "not yet".
    // An earlier answer may have removed it; then the player has been told and isn't told twice.
    if (m_orders.erase(order) == 0)
        return;
    LoadingLayer::release();
    failure.alert();
}

void IapMgr::paid(const std::string& id)
{
    // Taken out before anything else happens, so a second answer about the same order finds
    // nothing and the purchase is announced once.
    const auto found = m_orders.extract(id);
    if (!found)
        return;
    const Order& order = found.mapped();
    const RechargeTierEntry& entry = order.entry;
    for (auto& [other, open] : m_orders) {  // What comes once came with this one, if it was promised with it.
        open.bringsGift = open.bringsGift && !order.bringsGift;
        // Two orders of one tier may both have been placed as the first. Once one is paid, the
        // other is shown with the usual extra: with more at 500 and usual at 50, it now says 50.
        if (entry.isFirst && open.entry.payitemId == entry.payitemId
            && std::exchange(open.entry.isFirst, false))
            open.entry.more = open.entry.usual;
    }
    SDKTKData::onOrderPaySucc(report(m_game, id, "amount", entry.price).set("payType", "1"));
    if (Device::platform() == "ios")
        CSDKShell::get().submitExtData({.isPaySuc = true});
    else if (TargetPlatForm == settings<data_channelid>().PLATFORMS.TW)
        CSDKShell::get().purchase(entry.price);

    LoadingLayer::release();
    // A month card doesn't use up the gift of the first gold, just as placed doesn't promise it
    // one.
    if (!entry.isMonthCard)
        m_game.player.m_isHasBuyGold = true;
    // The level is compared before the new one is fetched, or the step from 0 could no longer be
    // noticed.
    learn(m_game.player.m_vip == 0, REQ_COUNT);
    tell(order);
}

// Where he finds time to read it, and it stays until he has.
void IapMgr::tell(const Order& order)
{
    if (isFighting() || isOnTheWay(m_game)) {
        // Looks again every second. The order is captured by value, since the caller's copy is
        // gone by then.
        Stage::get().overlay().after(1s, m_life.bind([this, order] { tell(order); }));
        return;
    }
    RechargeTierEntry shown = order.entry;
    shown.isMonthCard &= m_game.player.isAppOpen("appstore");  // To a store's examiner it's plain gold.
    // The popup may outlive this object, so the function checks the watch before it touches
    // m_game.
    openPopup(std::make_unique<ChongzhiBuyEndMsgbox>(shown),
        [this, alive = m_life.watch(), gift = order.bringsGift] {
            const auto& first = table<data_yueka_yueka>()[1];
            std::vector<RewardEntry> things;
            for (size_t i = 0; i < first.arr_item.size(); i++)
                things.push_back(
                    {.type = ITEM_TYPE(first.arr_type[i]), .id = first.arr_item[i], .num = first.arr_num[i]});
            if (gift && !alive.expired())
                RewardMsgBox::open(m_game, {.title = "@FirstGiftCame", .cellDatas = std::move(things)});
        });
}

// How much gold there is now, and what has been bought: an old list would promise a first purchase again.
void IapMgr::learn(bool hadNoVip, int tries)
{
    m_game.server.poll(
        GameIap::main{.payway = CurrentPayWay}, *this,
        [this, hadNoVip](const RechargeList& list) {
            // Reported when the level goes from 0 to exactly 1; a purchase that leads straight to
            // 2 reports nothing.
            if (hadNoVip && list.vipData.level == 1)
                SDKTKData::onCustEvent(5);
            m_game.server.poll(  // Gifts come with silver.
                getBaseInfo(), *this, [](const PlayerInfo&) {}, [](const Failure&) {});
        },
        [this, hadNoVip, tries](const Failure&) {
            // Starting from 5, this makes up to five more attempts 5 seconds apart, and then it
            // gives up silently.
            if (tries > 0)
                Stage::get().overlay().after(
                    WAIT_TIME, m_life.bind([this, hadNoVip, tries] { learn(hadNoVip, tries - 1); }));
        });
}
