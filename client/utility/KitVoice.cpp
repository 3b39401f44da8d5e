#include "utility/KitVoice.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "game/common.h"
#include "utility/LoadingLayer.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

#include "engine/Stage.h"

void KitVoice::tip(std::string_view key)
{
    show_tip_label(common::getLanguageString(key));
}

void KitVoice::alert(Alert alert)
{
    Stage::get().overlay().add<MsgBox>(MsgBox::Params{
        .content = common::getLanguageString(alert.message.empty() ? alert.title : alert.message),
        .midBtnName = common::getLanguageString(alert.button),
        .midBtnFunc = std::move(alert.pressed),
    });
}

void KitVoice::wait()
{
    LoadingLayer::start();
}

void KitVoice::waitOver()
{
    LoadingLayer::hide();
}

void KitVoice::release()
{
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
    Notices::post(NoticeKey::REMOVE_MASKLAYER);
    Notices::post(NoticeKey::REV_BEF_TUTO_MASK);
}
