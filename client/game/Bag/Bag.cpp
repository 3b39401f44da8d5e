#include "game/Bag/Bag.h"

#include "game/popups/ItemBox.h"
#include "utility/RewardEntry.h"

void openGiftChoice(Game&, int gift, std::function<void()> closed)
{
    openPopup(std::make_unique<ItemBox>(RewardEntry{.id = gift}), std::move(closed));
}
