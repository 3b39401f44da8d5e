#include "game/Duobao/Duobao.h"

#include "game/popups/BaseEquipInfoLayer.h"

void openBookInfo(Game&, int book, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(book), std::move(closed));
}
