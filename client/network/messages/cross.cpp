/*
 * Turns line-ups and teams into the JSON texts that the war's replies carry, and reads them and a
 * champion's hero back.
 */
#include "network/messages/cross.h"

cross::showTeam::Reply cross::showTeam::Reply::of(OthersFormation formation)
{
    Json list = Json::list();
    list.add("");  // What refuses elsewhere.
    const Json fields = Message::write(formation);
    // Needs field names without a gap: three fields are read as "1", "2" and "3" and land at those
    // indexes, behind the filler.
    for (size_t i = 1; i <= fields.size(); i++)
        list.add(fields[std::to_string(i)]);
    return {list.write()};
}

std::optional<OthersFormation> cross::showTeam::Reply::lineUp() const
{
    const auto list = Json::parse(info);
    if (!list)
        return {};
    // Each index becomes a name again, so entry 1 is field "1".
    Json fields = Json::object();
    for (size_t i = 0; i < list->size(); i++)
        fields.set(std::to_string(i), (*list)[i]);
    Message::Fault fault;
    return Message::read<OthersFormation>(fields, Message::Reading::Loose, fault);
}

cross::getTeam::Reply cross::getTeam::Reply::of(const std::vector<TeamSlot>& team)
{
    std::vector<Place> places;
    for (const TeamSlot& slot : team)
        places.push_back({slot.hero, slot.pos});
    return {writtenList(places)};
}

// Text that can't be read gives an empty team, just as an empty list does.
std::vector<TeamSlot> cross::getTeam::Reply::team() const
{
    std::vector<TeamSlot> team;
    for (const Place& place : readList<Place>(info))
        team.push_back({place.hero, place.pos});
    return team;
}

std::optional<ShownHero> cross::Champion::shown() const
{
    const auto json = Json::parse(hero);
    Message::Fault fault;
    return json ? Message::read<ShownHero>(*json, Message::Reading::Loose, fault) : std::nullopt;
}
