// Buys gold for money: one purchase at a time, from the order to the day the server has been paid. The server
// gives the gold; this only finds out that it has, and tells the player, whatever screen he sees by then.
//     m_game.get<IapMgr>().buyGold({.payitemId = "1_6", .productName = "5000元宝", .price = 500});
#pragma once

#include "engine/Signal.h"
#include "network/messages/pay.h"

#include <chrono>
#include <map>
#include <string>

class Game;
struct Failure;

// What can be bought, as the player is shown it.
struct RechargeTierEntry {
    std::string payitemId;  // The store's and the server's name for it.
    std::string productName;
    int price = 0;
    int basegold = 0;  // What is bought,
    int more = 0;  // and what comes on top.
    int usual = 0;  // The same for whoever has bought it before.
    bool isFirst = false;
    bool isMonthCard = false;
};

class IapMgr {
public:
    explicit IapMgr(Game&);

    void buyGold(const RechargeTierEntry&);
    bool mayCome(const std::string& payitemId) const;  // An order of it that nobody has called off is open.

    const Life& life() const { return m_life; }

private:
    struct Order {
        RechargeTierEntry entry;
        bool bringsGift = false;  // That of the first gold.
        bool awaited = true;  // Otherwise it is asked about once more, in case the store was mistaken.
        bool calledOff = false;
    };
    using Store = queryOrder::Store;

    void placed(const std::string& order, const RechargeTierEntry&);
    void heard(const std::string& event);
    void ended(Store, std::string_view words);
    void wait(std::chrono::seconds);
    void askAll();
    void ask(const std::string& order, Store, std::function<void()> then);
    void refused(const std::string& order, const Failure&);
    void paid(const std::string& order);
    void tell(const Order&);
    void learn(bool hadNoVip, int tries);
    void tellUnsure();

    Game& m_game;
    std::map<std::string, Order> m_orders;  // Those that nobody has called paid yet.
    std::string m_latest;  // What the store was asked to sell last,
    bool m_buying = false;  // and whether an answer is still awaited from it.
    int m_purchase = 0, m_wait = 0;  // Each has a number, by which its timers know that they are late.
    int m_questions = 0;
    Life m_life;
};
