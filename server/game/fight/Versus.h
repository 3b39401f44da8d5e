// A fight against another player as his features have it: it takes endurance, and brings money and one of
// several cards. Numbers stand in content/world/rules/versus.json.
//
//     const Duel fought = duel(role, foe);
//     ArenaFought reply{versus(role, fought, VersusKind::Arena)};
#pragma once

#include "network/messages/VersusReply.h"
#include "server/game/fight/Duel.h"

enum class VersusKind { Arena, Tournament, Snatch, Escort, War };  // The last takes no endurance.

// Refuses without the endurance, so it may be called last. Made-up players fight for nothing. With a prize of
// the feature's own, that lies under the player's card in place of one by chance; it is given here too.
VersusReply versus(Role& attacker, const Duel&, VersusKind, std::optional<RewardTriple> prize = {});

FightersTold tellFighters(Role& attacker, Role& defender);
