// How true qi is gathered: five masters, each better and dearer than the one before him.
#pragma once

namespace GatheringRules {

constexpr int tenTimes = 10;
constexpr int pill = 56;  // Calls a great master, as gold does.
constexpr int greatMaster = 4;  // Who comes when he is called.

int price(int master);  // In silver, for one orb.
int priceOfTen();  // Whoever gathers them.
int callingPrice();  // In gold.
int orbExp();  // What an orb is exchanged for.

}
