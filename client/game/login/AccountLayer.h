// The player goes on with another account: one that was used on this machine, or whichever he types.
#pragma once

#include "game/Accounts.h"
#include "utility/ShadeLayer.h"

#include "layouts/login/accounts.h"

class TableViewExt;

class AccountLayer final : public ShadeLayer {
public:
    using Then = std::function<void()>;
    struct Login {
        std::function<void(const std::string& account, Then)> use;  // Then isn't called when it is refused.
        std::function<void()> enter;
    };
    explicit AccountLayer(Login);

private:
    class Row;
    void choose(const std::string& account);
    void pressEnter();

    const Login m_login;
    std::vector<Accounts::Known> m_accounts = Accounts::all();
    Node& m_window;
    LoginAccountsLayout m_layout{m_window};
    TableViewExt& m_list;
};
