/*
 * Shows a thing in a window that grows with its description. The frame is measured from the text
 * before the layout is put into it.
 */
#include "game/popups/ItemBox.h"

#include "utility/Motion.h"
#include "utility/RewardEntry.h"

static constexpr float textWidth = 300;

// Measures with the width that the label gets later; if the two differed, the text wouldn't fit
// its frame. A text up to 78 high gets the least height of 222, one of 200 gets 344.
static Size sizeFor(const RewardEntry& thing)
{
    Label text(thing.shownDescribe(), textStyle("body"));
    text.setWrapWidth(textWidth);
    return {500, std::max(222.f, text.size().height + 144)};
}

ItemBox::ItemBox(const RewardEntry& thing)
    : m_frame(addFrame(sizeFor(thing)))
    , m_layout(m_frame)
{
    m_layout.itemIcon.refreshIcon(Icon::Look{.type = thing.type, .id = thing.id});
    showName(m_layout.itemNameLbl, thing);
    m_layout.itemDesLbl.setWrapWidth(textWidth);
    m_layout.itemDesLbl.setText(thing.shownDescribe());
    m_layout.closeBtn.onTap([this] { close(); });
    popUp(m_frame);
}
