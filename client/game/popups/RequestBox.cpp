/*
 * Hands the words the player has edited to the owner's callback, and closes when that calls back.
 */
#include "game/popups/RequestBox.h"

#include "data/Texts.h"
#include "engine/Utf8.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"

void RequestBox::open(const Node& owner, Sent sent)
{
    openPopup(std::make_unique<RequestBox>(owner.life().bind(std::move(sent))));
}

RequestBox::RequestBox(Sent sent)
    : m_sent(std::move(sent))
    , m_frame(addFrame({560, 280}))
    , m_layout(m_frame)
{
    m_layout.edit.setText(common::wordsOf("@ContentTxt"));
    m_layout.confirm_btn.onTap([this] { confirm(); });
    for (Button* refuse : {&m_layout.cancel_btn, &m_layout.backBtn})
        refuse->onTap([this] { close(); });
    popUp(m_frame);
}

void RequestBox::confirm()
{
    constexpr size_t s_shortest = 2;  // The box takes no more than forty.
    constexpr int s_tooShort = 3200102;
    const std::string& words = m_layout.edit.text();
    // Characters count here, not bytes: "嗨" has three bytes but is one character, so it is refused
    // and the box stays open.
    if (Utf8::count(words) < s_shortest)
        return ResMgr::showErr(s_tooShort);
    // Bound to the box's life, as the answer may come after the player has cancelled.
    m_sent(words, life().bind([this] { close(); }));
}
