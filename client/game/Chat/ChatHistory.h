// What was said in a channel, as this device remembers it: the last lines, each once and in order of time.
#pragma once

#include "game/GameConst.h"
#include "network/messages/chat.h"

#include <filesystem>
#include <string>
#include <vector>

struct Player;

struct Channel {
    CHAT_TYPE type = CHAT_TYPE::world;
    std::string with = {};  // A friend's account, or the guild's number.

    auto operator<=>(const Channel&) const = default;
};

class ChatHistory {
public:
    ChatHistory(const Player&, const Channel&);
    ChatHistory(std::filesystem::path file, int server);

    const std::vector<chat::Line>& lines() const { return m_lines; }
    std::vector<chat::Line> add(const std::vector<chat::Line>& told);  // Returns those that are new.
    void forget();
    void forget(std::string_view speaker);

private:
    void save();

    std::filesystem::path m_file;
    int m_server;
    std::vector<chat::Line> m_lines;
};
