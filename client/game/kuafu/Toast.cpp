#include "game/kuafu/Toast.h"

void openToast(Game&, int, std::function<void(int spent)>)
{
}
