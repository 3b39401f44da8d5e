/*
 * Turns keys from the network code into words on the screen. An alert goes on the stage's overlay
 * instead of the scene.
 */
#include "utility/ScreenVoice.h"

#include "engine/Stage.h"
#include "game/common.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

void ScreenVoice::tip(std::string_view key)
{
    show_tip_label(common::getLanguageString(key));
}

void ScreenVoice::alert(Alert alert)
{
    // The title is only a stand-by: with a message present it isn't shown.
    const std::string& key = alert.message.empty() ? alert.title : alert.message;
    MsgBox::Params params{.content = common::getLanguageString(key),
        .midBtnName = common::getLanguageString(alert.button),
        .midBtnFunc = alert.pressed};
    params.leftBtnFunc = alert.pressed;  // Going back is the same answer.
    Stage::get().overlay().add<MsgBox>(std::move(params));
}
