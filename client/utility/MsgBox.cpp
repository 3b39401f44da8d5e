#include "utility/MsgBox.h"

#include "engine/Log.h"
#include "game/common.h"

MsgBox::MsgBox(Params params)
    : m_params(std::move(params))
    , m_frame(
          addFrame(m_params.size == Size{} ? Size{size().width * 0.9f, size().height * 0.5f} : m_params.size))
    , m_layout(m_frame)
{
    m_layout.content.setText(m_params.content);
    m_layout.backBtn.setVisible(m_params.showClose);
    m_layout.backBtn.onPress([this] { back(); });
    if (m_params.leftBtnName.empty() && m_params.midBtnName.empty() && m_params.rightBtnName.empty())
        m_params.midBtnName = common::getLanguageString("@queding");
    bind(m_layout.leftBtn, m_params.leftBtnName, m_params.leftBtnFunc);
    bind(m_layout.midBtn, m_params.midBtnName, m_params.midBtnFunc);
    bind(m_layout.rightBtn, m_params.rightBtnName, m_params.rightBtnFunc);
    m_frame.setScale(0.6f);
    m_frame.run(scaleTo(1, 100ms));
}

void MsgBox::bind(Button& button, const std::string& name, const std::function<void()>& call)
{
    button.setVisible(!name.empty());
    button.setTitle(name);
    button.onTap([this, call] { answer(call); });
}

// The box closes whatever its answer does, even when that has closed it already or fails.
void MsgBox::answer(const std::function<void()>& call)
{
    if (call)
        guarded(call);
    remove();
}

void MsgBox::back()
{
    answer(m_params.directclose ? nullptr : m_params.leftBtnFunc);
}
