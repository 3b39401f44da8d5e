// A store without money, for whoever plays on a server of his own: it asks what shall become of a payment,
// and then tells that server itself, as real stores do. Clients of other servers have none.
//     TrialStore store([&server](const auto& order, auto later) { return server.pay(order, later); });
#pragma once

#include <chrono>
#include <functional>
#include <string>

class TrialStore {
public:
    // False when the server knows no such order.
    using TellServer = std::function<bool(const std::string& order, std::chrono::seconds later)>;
    explicit TrialStore(TellServer);
    ~TrialStore();
    TrialStore(const TrialStore&) = delete;
    TrialStore& operator=(const TrialStore&) = delete;
};
