#include "game/kuafu/WarPage.h"

std::unique_ptr<WarPage> makeSignUp(const WarPage::Place& place)
{
    return std::make_unique<WarPage>(place);
}
