#include "game/kuafu/WarPage.h"

std::unique_ptr<WarPage> makeSchedule(const WarPage::Place& place)
{
    return std::make_unique<WarPage>(place);
}
