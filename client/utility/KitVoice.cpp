#include "utility/KitVoice.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "engine/Stage.h"
#include "utility/LoadingLayer.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

void KitVoice::tip(std::string_view key)
{
    show_tip_label(key);
}

void KitVoice::alert(Alert alert)
{
    const std::string& key = alert.message.empty() ? alert.title : alert.message;
    MsgBox::Params params{.content = key, .midBtnName = alert.button, .midBtnFunc = alert.pressed};
    params.leftBtnFunc = alert.pressed;  // Going back is the same answer.
    Stage::get().overlay().add<MsgBox>(std::move(params));
}

void KitVoice::wait()
{
    m_waits++;
    LoadingLayer::start();
}

void KitVoice::waitOver()
{
    m_waits = std::max(0, m_waits - 1);
    if (m_waits == 0)
        LoadingLayer::hide();
}

void KitVoice::release()
{
    m_waits = 0;
    LoadingLayer::hide();
    ResMgr::removeMaskLayer();
    ResMgr::removeBefLayer();
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
}
