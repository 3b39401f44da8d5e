// What fights bring besides things: rows of data_item_item.
#pragma once

enum Coin { Silver = 2, Experience = 6, HeroSoul = 7 };
