// Everything that a layout can hold, for the classes made from layouts.
#pragma once

#include "engine/Bar.h"
#include "engine/Button.h"
#include "engine/EditBox.h"
#include "engine/Figure.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Row.h"
#include "engine/Scroll.h"
