// What players have said, to everybody, to their guild and to friends. Of each conversation the last lines
// are kept.
#pragma once

#include "network/messages/chat.h"
#include "server/World.h"

struct Said {
    int64_t t = 0;  // In milliseconds since 1970. No two lines of a conversation have the same.
    int64_t from = 0;
    std::string name;
    int sex = 1;
    std::string guild;
    std::string text;

    void entries(auto& entry)
    {
        entry(t);
        entry(from);
        entry(name);
        entry(sex);
        entry(guild);
        entry(text);
    }
};
using Talk = std::vector<Said>;

const Talk& worldTalk(World&);
const Talk& guildTalk(World&, int guild);
const Talk& talkWith(Role&, int64_t other);

constexpr int TALK_LEVEL = 15;  // From which a player may speak.

void sayToAll(Role& speaker, const std::string& text);
void sayToGuild(Role& speaker, const std::string& text);
void sayTo(Role& other, Role& speaker, const std::string& text);
