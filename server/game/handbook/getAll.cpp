/*
 * Replies with the heroes, equipment and books that a role's album holds.
 */
#include "network/messages/handbook.h"
#include "server/game/owned/Owned.h"

namespace {

Collected getAll(Role& role, const getHandBook&)
{
    const Album& album = role.get<Album>();
    return {album.heroes, album.equipment, album.books};
}

const Handler handler(getAll);

}
