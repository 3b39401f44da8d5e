/*
 * Keeps the lines of one talk in a JSON file, loaded when the history is built and written back
 * after changes. New lines are merged with the kept ones, sorted by time and cut to the configured
 * number. The file name carries account and channel, and forgetSpeaker finds the files again by
 * that pattern, so the two must change together.
 */
#include "game/Chat/ChatHistory.h"

#include "data/data_config_config.h"
#include "engine/SaveFile.h"
#include "game/Chat/Chat.h"
#include "game/Player.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

namespace {

// Accounts come from servers, and may hold what leads out of the folder.
std::string inFileName(std::string_view id)
{
    std::string name;
    for (const char c : id)
        if (std::isalnum(uint8_t(c)) || c == '_' || c == '-') {
            name += c;
        } else {
            // Room for the percent sign, two digits and the closing zero. A slash becomes %2F; the
            // percent sign is coded too, so different ids never share a name.
            char code[4];
            std::snprintf(code, sizeof code, "%%%02X", unsigned(uint8_t(c)));
            name += code;
        }
    return name;
}

std::string fileOf(const std::string& account, const Channel& channel)
{
    // One file for all accounts on the device.
    if (channel.type == CHAT_TYPE::world)
        return "chatData.json";
    return inFileName(account) + "_chatWith_" + inFileName(channel.with)
        + (channel.type == CHAT_TYPE::guild ? "_guildData.json" : "_Data.json");
}

}

ChatHistory::ChatHistory(const Player& player, const Channel& channel)
    : ChatHistory(Files::writableFolder() / fileOf(player.m_uid, channel), player.m_serverID)
{
}

ChatHistory::ChatHistory(std::filesystem::path file, int server)
    : m_file(std::move(file))
    , m_server(server)
{
    // A missing or unreadable file simply leaves the history empty.
    const Json kept = Json::parse(Files::readFile(m_file).value_or("")).value_or(Json());
    Message::Fault fault;
    Message::Readable<chat::Line> lines;
    // A line without a server counts as one of this server. A single line from another one
    // discards the whole file's content.
    const auto isFromElsewhere
        = [this](const chat::Line& line) { return line.serverID.value_or(m_server) != m_server; };
    if (Message::read(kept, lines, Message::Reading::Loose, fault)
        && std::ranges::none_of(lines, isFromElsewhere))
        m_lines = std::move(lines);
}

std::vector<chat::Line> ChatHistory::add(const std::vector<chat::Line>& told)
{
    std::vector<chat::Line> fresh;
    for (chat::Line line : told) {
        line.serverID = m_server;
        // Same time and same text make the same line; the newer version replaces it and is not
        // reported as fresh.
        const auto same = [&](const chat::Line& kept) { return kept.t == line.t && kept.msg == line.msg; };
        if (const auto kept = std::ranges::find_if(m_lines, same); kept != m_lines.end()) {
            *kept = line;
        } else {
            fresh.push_back(line);
            m_lines.push_back(line);
        }
    }
    if (told.empty())
        return fresh;
    // Stable, so lines of the same time keep the order in which they came.
    std::ranges::stable_sort(m_lines, {}, &chat::Line::t);
    std::ranges::stable_sort(fresh, {}, &chat::Line::t);
    // The oldest go first: 105 lines with a limit of 100 lose the first five.
    if (const auto most = size_t(table<data_config_config>()[1].max_chat_num); m_lines.size() > most)
        m_lines.erase(m_lines.begin(), m_lines.end() - std::ptrdiff_t(most));
    save();
    return fresh;
}

void ChatHistory::forget()
{
    m_lines.clear();
    save();
}

void ChatHistory::forget(std::string_view speaker)
{
    if (std::erase_if(m_lines, [&](const chat::Line& line) { return line.account == speaker; }))
        save();
}

void forgetSpeaker(const Player& player, const std::string& account)
{
    // With the error code a missing folder gives an empty loop instead of an exception.
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(Files::writableFolder(), none)) {
        const std::string name = file.path().filename().string();
        // Private talks end in _Data.json and are left alone.
        if (name == "chatData.json"
            || (name.starts_with(inFileName(player.m_uid) + "_chatWith_")
                && name.ends_with("_guildData.json")))
            ChatHistory(file.path(), player.m_serverID).forget(account);
    }
}

void ChatHistory::save()
{
    writeSaved(m_file, Message::write(m_lines).write());
}
