#include "game/popups/ItemList.h"

static TableViewExt::Params paramsOf(Game& game, float width, std::vector<RewardEntry> things)
{
    const auto all = std::make_shared<const std::vector<RewardEntry>>(std::move(things));
    return {.size = {width, ItemList::height},
        .createFunc = [&game, all](int i) { return std::make_unique<RewardItem>(game, (*all)[size_t(i)]); },
        .refreshFunc
        = [all](Node& cell, int i) { static_cast<RewardItem&>(cell).refresh((*all)[size_t(i)]); },
        .cellNum = int(all->size()),
        .cellSize = RewardItem::cellSize};
}

ItemList::ItemList(Game& game, float width, std::vector<RewardEntry> things)
    : TableViewExt(paramsOf(game, width, std::move(things)))
{
}
