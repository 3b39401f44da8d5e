// The lines of a talk, the newest below. It follows them only while the player looks at its end, and forgets
// the oldest.
#pragma once

#include "game/Game.h"
#include "network/messages/chat.h"
#include "utility/TableViewExt.h"

#include <vector>

class ChatView {
public:
    ChatView(Game&, Node& place);

    void show(std::vector<chat::Line>);
    void add(const chat::Line&);  // Where its time puts it.

    // What the player has just said stands below everything, until the server tells it back with its time.
    // What nobody else heard is never told back, and stands behind what was told last.
    void addOwn(const std::string& text, bool isHeard = true);
    bool settle(const chat::Line&);  // False when it isn't shown yet.

private:
    void fill(Node& row, int index);
    void insert(const chat::Line&);
    bool isAtEnd() const { return m_list.offset().y >= m_list.mostOffset().y - 1; }
    bool isOwn(const chat::Line& line) const { return m_game.player.checkIsSelfByAcc(line.account); }

    Game& m_game;
    std::vector<chat::Line> m_lines;
    TableViewExt& m_list;
};
