/*
 * Opens the request box over a sample game; words count as heard at once.
 */
#include "engine/Sample.h"
#include "engine/Stage.h"
#include "game/SampleGame.h"
#include "game/popups/RequestBox.h"

static const Sample request("RequestBox", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    RequestBox::open(*Stage::get().scene(), [](const std::string&, const auto& heard) { heard(); });
});
