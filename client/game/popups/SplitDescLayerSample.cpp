/*
 * Shows the help window with a text from the table and with a single line.
 */
#include "engine/Sample.h"
#include "game/popups/SplitDescLayer.h"

namespace {

const Sample longer("SplitDescLayer", [](Scene&) { SplitDescLayer::open(HelpText::Melting); });
const Sample shorter("SplitDescLayer, short", [](Scene&) { SplitDescLayer::open("每天零点重新开始。"); });

}
