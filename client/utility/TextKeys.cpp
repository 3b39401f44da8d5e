// The texts of "@OK" and its like, for the engine's own layouts and buttons.
#include "engine/TextKeys.h"

#include "data/Texts.h"

static const bool s_reads = (TextKeys::readWith(common::wordsOf), true);
