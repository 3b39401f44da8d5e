/*
 * Keeps each account with its sealed secret. open() adds an account that isn't there yet and
 * leaves a known one to check().
 */
#include "server/login/Accounts.h"

#include "server/Handler.h"
#include "server/Secrets.h"

namespace login {

void open(Visit& visit, std::string_view account, std::string_view secret)
{
    // The first letter may be read only once the name is known not to be empty.
    if (account.empty() || secret.empty() || account[0] == Role::madeUpMark)
        refuse(Error::WrongSecret);
    if (visit.database.run("SELECT 1 FROM accounts WHERE account = ?", {account}).empty())
        visit.database.run("INSERT INTO accounts VALUES (?, ?)", {account, Secrets::seal(secret)});
    else
        check(visit, account, secret);
}

void check(Visit& visit, std::string_view account, std::string_view secret)
{
    const auto found = visit.database.run("SELECT secret FROM accounts WHERE account = ?", {account});
    // Both cases give the same error, so the answer doesn't tell whether the account exists.
    if (found.empty() || !Secrets::fits(secret, found[0][0].text()))
        refuse(Error::WrongSecret);
}

}
