// What fights bring besides things: rows of data_item_item.
#pragma once

namespace Coins {

enum Coin : int { Silver = 2, Prestige = 5, Experience = 6, HeroSoul = 7, Honour = 13 };

}

using Coins::Coin;
