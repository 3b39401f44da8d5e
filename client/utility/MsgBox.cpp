#include "utility/MsgBox.h"

#include "engine/Stage.h"
#include "game/common.h"

static Node& frameOf(Node& box, Size size)
{
    const Size stage = Stage::get().size();
    Node& frame = box.add<Node>();
    frame.setSize(size == Size{} ? Size{stage.width * 0.9f, stage.height * 0.5f} : size);
    frame.setAnchor(0.5f, 0.5f);
    frame.setPosition(stage.width / 2, stage.height / 2);
    return frame;
}

MsgBox::MsgBox(Params params)
    : m_params(std::move(params))
    , m_frame(frameOf(*this, m_params.size))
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

// The box closes whatever its answer does, even when that has closed it already.
void MsgBox::answer(const std::function<void()>& call)
{
    if (call)
        call();
    remove();
}

void MsgBox::back()
{
    answer(m_params.directclose ? nullptr : m_params.leftBtnFunc);
}
