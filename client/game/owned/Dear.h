// What nobody sells without being asked: what has five stars, or was trained.
#pragma once

#include "network/messages/Records.h"

constexpr int dearStars = 5;

inline bool isDear(const HeroRecord& hero)
{
    return hero.star >= dearStars || hero.level > 1 || hero.cls > 0;
}
inline bool isDear(const PetRecord& pet)
{
    return pet.star >= dearStars || pet.level > 1 || pet.cls > 0;
}
inline bool isDear(const EquipRecord& piece)
{
    return piece.star >= dearStars || piece.level > 0 || !piece.props.empty();
}
inline bool isDear(const BookRecord& book)
{
    return book.star >= dearStars || book.level > 0 || book.propsN > 0;
}
