// The leads of players as they stand on a podium: who is on the right looks to the left, at those beside him.
#pragma once

#include "engine/Pictures.h"
#include "utility/Things.h"

inline std::string podiumPicture(int card, int cls, bool isOnTheRight)
{
    const std::string picture = ResMgr::getLargeImage(ITEM_TYPE::xiake, card, cls);
    const std::string turned = "hero/podium/" + picture.substr(picture.rfind('/') + 1);
    return isOnTheRight && Pictures::exists(turned) ? turned : picture;
}
