// A line of a talk: who speaks, and a bubble with his words. The player's own stand on the right.
#pragma once

#include "engine/Node.h"
#include "network/messages/chat.h"

class ChatItem final : public Node {
public:
    // A touch on another's name says whose it is.
    ChatItem(const chat::Line&, bool isOwn, const std::function<void()>& named);

    static Size sizeOf(const chat::Line&);
};
