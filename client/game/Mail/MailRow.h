// A letter, and at the end of a list the row that fetches older ones.
#pragma once

#include "engine/Node.h"
#include "network/messages/mail.h"

#include "layouts/mail/mail_battle_item.h"

class Game;
struct data_mail_mail;

const data_mail_mail* templateOf(const Mail::Entry&);  // Nothing when this client doesn't know the letter.

class MailRow final : public Node {
public:
    explicit MailRow(Game&);

    void refresh(const Mail::Entry&);
    void refreshAsMore();

private:
    void go();
    void write(const Mail::Entry&, const data_mail_mail&);

    Game& m_game;
    int m_way = 0;  // Where its button leads, as the template numbers it.
    MailMailBattleItemLayout m_layout{*this};
};
