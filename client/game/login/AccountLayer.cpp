/*
 * Lets the player switch accounts by tapping a known one or typing a name, and then enter the
 * game. A tap logs in with that account and reads the list again while the window stays open; the
 * enter button takes the typed name, or the current account if the box is empty. The work itself
 * is done by the two functions in Login, which the owner supplies.
 */
#include "game/login/AccountLayer.h"

#include "data/Texts.h"
#include "game/common.h"
#include "utility/Motion.h"
#include "utility/MsgBox.h"
#include "utility/TableViewExt.h"

#include "layouts/login/account_row.h"

class AccountLayer::Row final : public Node {
public:
    explicit Row(std::function<void(const std::string& account)> chosen)
    {
        m_layout.button.onTap([this, chosen] { chosen(m_account); });
    }
    // A row is used again for other accounts, so everything that depends on the account is set
    // here, m_account included, which the tap reads. Without a role the account's name takes the
    // place of the server.
    void refresh(const Accounts::Known& known, bool isInUse)
    {
        m_account = known.account;
        m_layout.role.setText(known.role.empty() ? "还没有角色" : known.role);
        m_layout.server.setText(known.role.empty() ? known.account : known.server);
        m_layout.current.setVisible(isInUse);
    }

private:
    std::string m_account;
    LoginAccountRowLayout m_layout{*this};
};

// The members' order in the class matters: m_accounts is filled before the window's height is
// reckoned from its size, and m_layout exists before the list is put into it. The row at index 0
// is marked as the account in use.
AccountLayer::AccountLayer(Login login)
    : m_login(std::move(login))
    , m_window(addFrame({604, frameOfRows({604, 700}, 290, m_accounts.size(), 88).height}))
    , m_list(addRows<Row>(
          m_layout.listView, int(m_accounts.size()),
          [this](Row& row, int index) { row.refresh(m_accounts[size_t(index)], index == 0); },
          [this] { return std::make_unique<Row>([this](const std::string& account) { choose(account); }); }))
{
    popUp(m_window);
    m_layout.closeBtn.onTap([this] { close(); });
    m_layout.enterBtn.onTap([this] { pressEnter(); });
    m_layout.accountBox.focus();
}

// The account in use is not logged in again. The list is read anew only after the login has
// succeeded, and scrolled up to show the row now marked as in use.
void AccountLayer::choose(const std::string& account)
{
    if (account != Accounts::inUse())
        m_login.use(account, life().bind([this] {
            m_accounts = Accounts::all();
            m_list.reloadData();
            m_list.toTop();
        }));
}

void AccountLayer::pressEnter()
{
    const std::string typed = common::trim(m_layout.accountBox.text());
    // Only the first word counts: " ab cd " becomes "ab". Trimming comes first, or a leading space
    // would leave nothing.
    const std::string account = typed.substr(0, typed.find(' '));
    const auto enter = life().bind([this] {
        // Copied before close(), so that nothing of this layer is needed once it may be gone.
        const auto enter = m_login.enter;
        close();
        enter();
    });
    if (account.empty())
        return enter();
    // Enters after the login has succeeded; when it is refused, the window stays and he can type
    // again. An unknown name is asked about first, as a slip of the finger would otherwise make a
    // new account.
    const auto enterAs = life().bind([this, account, enter] { m_login.use(account, enter); });
    if (Accounts::isKnown(account))
        enterAs();
    else
        MsgBox::ask(common::getLanguageString("@NewAccountAsk", account), enterAs);
}
