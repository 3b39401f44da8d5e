// Equipment has a number on its icon as long as fragments are enough for whole pieces.
#include "data/data_item_item.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"

static const RedDot dot([](Role& role, RedDots& dots) {
    int complete = 0;
    for (const auto& [id, count] : role.get<Bag>().counts) {
        const auto* item = table<data_item_item>().find(id);
        if (item && ITEM_TYPE(item->type) == ITEM_TYPE::zhuangbei_suipian && item->para1)
            complete += count >= item->para1->front();
    }
    dots.equipment = complete;
});
