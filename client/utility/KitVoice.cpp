/*
 * Passes what network code reports on to tips, message boxes and the waiting layer, which counts
 * the requests, so each wait() needs its waitOver().
 */
#include "utility/KitVoice.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "engine/Stage.h"
#include "utility/LoadingLayer.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

KitVoice::~KitVoice()
{
    LoadingLayer::hide();  // Nobody tells any more when a request has ended.
}

void KitVoice::tip(std::string_view key)
{
    show_tip_label(key);
}

void KitVoice::alert(Alert alert)
{
    // An alert without a message shows its title instead.
    const std::string& key = alert.message.empty() ? alert.title : alert.message;
    MsgBox::Params params{.content = key, .midBtnName = alert.button, .midBtnFunc = alert.pressed};
    params.leftBtnFunc = alert.pressed;  // Going back is the same answer.
    Stage::get().overlay().add<MsgBox>(std::move(params));
}

void KitVoice::wait()
{
    LoadingLayer::hold();
}

void KitVoice::waitOver()
{
    LoadingLayer::letGo();
}

bool KitVoice::waits() const
{
    return LoadingLayer::shown();
}

void KitVoice::release()
{
    // This depends on the count of requests, while the two masks below go in any case.
    LoadingLayer::release();
    ResMgr::removeMaskLayer();
    ResMgr::removeBefLayer();
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
}
