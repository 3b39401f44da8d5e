#include "game/Drama/Drama.h"

void runDramaBefSub(Game&, int, std::function<void()> then)
{
    then();
}

void runDramaBefNpc(Game&, int, std::function<void()> then)
{
    then();
}
