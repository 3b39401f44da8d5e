/*
 * Parses JSON that a reply carries inside a string and reads it loosely into a hero or a battle
 * record, giving nothing on failure.
 */
#include "network/messages/finals.h"

template <class T> static std::optional<T> readWritten(std::string_view text)
{
    const auto json = Json::parse(text);
    Message::Fault fault;
    return json ? Message::read<T>(*json, Message::Reading::Loose, fault) : std::nullopt;
}

std::optional<ShownHero> cross::Bout::Fighter::shown() const
{
    return readWritten<ShownHero>(hero);
}

std::optional<BattleRecord> cross::crossBattleInfoShow::Reply::record() const
{
    return readWritten<BattleRecord>(written);
}
