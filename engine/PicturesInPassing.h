// Frames that a player sees for a moment alone.
#pragma once

#include <functional>

namespace Pictures {
// Paints without waiting for a picture that is there in another size, which is drawn in its place. True when
// some came late so: it shall be painted again.
bool inPassing(const std::function<void()>& paint);
}
