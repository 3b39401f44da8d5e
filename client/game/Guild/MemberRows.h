// Members of the guild and those who want to be, as rows of lists and the window about one of them.
#pragma once

#include "engine/Node.h"
#include "network/messages/union/members.h"

#include "layouts/guild/guild_guildMember_normal_item.h"
#include "layouts/guild/guild_guildMember_verify_item.h"

class Game;

// In which members are listed: who is there, and among them oneself, then the officers, then by rank.
void arrange(std::vector<GuildMember>&, const std::string& ownAccount, int64_t now);

// All times are in seconds since 1970.
std::string seenWords(int64_t seen, int64_t now);  // 离线3天
std::string giftWords(const GuildMember&, int64_t now);  // 今日捐献：50元宝
std::string ageWords(int64_t applied, int64_t now);  // 2天前

class MemberRow final : public Node {
public:
    MemberRow(Game&, std::function<void(int64_t member)> manage);
    void refresh(const GuildMember&, int64_t now);

private:
    Game& m_game;
    int64_t m_id = 0;
    std::string m_account;
    GuildGuildGuildMemberNormalItemLayout m_layout{*this};
};

class ApplicantRow final : public Node {
public:
    ApplicantRow(Game&, std::function<void(int64_t applicant, bool accepted)> answer);
    void refresh(const GuildApplicant&, int64_t now);

private:
    int64_t m_id = 0;
    std::string m_account;
    GuildGuildGuildMemberVerifyItemLayout m_layout{*this};
};
