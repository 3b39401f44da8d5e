/*
 * Builds a message box sized to its text and turns a tap into an answer. The params are put into
 * words first, because the frame is measured from them and the layout goes into the frame; the
 * order of the members keeps it so. Buttons and back() both lead to answer(), which runs the
 * callback, if there is one, and closes the box.
 */
#include "utility/MsgBox.h"

#include "data/Texts.h"
#include "engine/Log.h"
#include "engine/Stage.h"

static MsgBox::Params inWords(MsgBox::Params params)
{
    for (std::string* text : {&params.content, &params.leftBtnName, &params.midBtnName, &params.rightBtnName})
        *text = common::wordsOf(*text);
    return params;
}

static Size sizeFor(const MsgBox::Params& params)
{
    // The text wraps 80 narrower than the box. A text 100 high gives a height of 340, one 40 high
    // stays at the least, 300, and the screen's height less 100 is the limit.
    const float width = std::max(500.f, params.size.width), highest = Stage::get().size().height - 100;
    Label text(params.content, textStyle("question"));
    text.setWrapWidth(width - 80);
    return {width, std::min(highest, std::max({300.f, params.size.height, text.size().height + 240}))};
}

MsgBox::MsgBox(Params params)
    : m_params(inWords(std::move(params)))
    , m_frame(addFrame(sizeFor(m_params)))
    , m_layout(m_frame)
{
    m_layout.content.setText(m_params.content);
    m_layout.backBtn.setVisible(m_params.showClose);
    m_layout.backBtn.onTap([this] { back(); });
    // Without any name there would be no answer button at all. The one put in here runs
    // midBtnFunc.
    if (m_params.leftBtnName.empty() && m_params.midBtnName.empty() && m_params.rightBtnName.empty())
        m_params.midBtnName = common::getLanguageString("@queding");
    bind(m_layout.leftBtn, m_params.leftBtnName, m_params.leftBtnFunc);
    bind(m_layout.midBtn, m_params.midBtnName, m_params.midBtnFunc);
    bind(m_layout.rightBtn, m_params.rightBtnName, m_params.rightBtnFunc);
    // Three buttons of 128 with two gaps of 14 take 412, which fits into the narrowest box of 500.
    if (!m_params.leftBtnName.empty() && !m_params.midBtnName.empty() && !m_params.rightBtnName.empty()) {
        for (Button* button : {&m_layout.leftBtn, &m_layout.midBtn, &m_layout.rightBtn})
            button->setSize(128, 64);
        m_layout.buttons.setGap(14);
    }
    m_frame.setScale(0.6f);
    m_frame.run(scaleTo(1, 100ms));
}

void MsgBox::ask(std::string question, std::function<void()> confirmed)
{
    openPopup(std::make_unique<MsgBox>(Params{.content = std::move(question),
        .leftBtnName = "@Cancel",
        .rightBtnName = "@Confirm",
        .rightBtnFunc = std::move(confirmed)}));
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
    close();
}

void MsgBox::back()
{
    answer(m_params.directclose ? nullptr : m_params.leftBtnFunc);
}
