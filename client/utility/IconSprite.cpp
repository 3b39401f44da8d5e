/*
 * Draws a thing's icon with room for two lines of name below it. Each refresh() ends in show(),
 * which sets the icon, keeps the whole name in m_text and picks its colour. breakName() works from
 * m_text and not from the label, so it can run again whenever the name or the size changes.
 */
#include "utility/IconSprite.h"

#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/TextLines.h"
#include "utility/RewardEntry.h"

static const LayoutWidget<IconSprite> widget("IconSprite");

constexpr float s_nameHeight = 48;  // Two lines.

IconSprite::IconSprite()
    : m_icon(add<Icon>())
    , m_name(add<Label>("", textStyle("quiet")))
{
    m_icon.setAnchor(0.5f, 0.5f);
    m_name.setAlign(Across::Middle, Upright::Top);
    setSize({Icon::side, Icon::side + s_nameHeight});
}

IconSprite::IconSprite(const Icon::Look& look)
    : IconSprite()
{
    refresh(look);
}

void IconSprite::setSize(Size size)
{
    Node::setSize(size);
    // Icon and name must both fit: 76 x 124 gives an icon of 76, while 76 x 100 leaves only 52. It
    // stands against the upper edge, the name right below.
    const float side = std::min(size.width, size.height - s_nameHeight);
    m_icon.setSize(side, side);
    m_icon.setPosition(size.width / 2, size.height - side / 2);
    m_name.setSize(size.width, s_nameHeight);
    m_name.setPosition(0, size.height - side - s_nameHeight);
    breakName();
}

void IconSprite::refresh(const Icon::Look& look)
{
    show(look, ResMgr::getItemNameByType(look.type, look.id));
}

void IconSprite::show(const Icon::Look& look, const std::string& name)
{
    m_icon.refreshIcon(look);
    m_text = name;
    breakName();
    const int star = look.star.value_or(ResMgr::getItemStar(look.type, look.id, look.cls));
    m_name.setColor(ResMgr::getNameColor(look.isGray ? 1 : star));
}

// Where one line isn't enough, both are about as long, and the word for a piece stays whole.
void IconSprite::breakName()
{
    m_name.setText(m_text);
    if (m_name.textSize().height < s_nameHeight * 0.6f)
        return;
    size_t middle = Utf8::first(m_text, Utf8::count(m_text) / 2).size();
    // The last piece in this list that the name contains wins over the middle. A break at 0 would
    // leave the first line empty.
    for (const std::string_view piece : {"残魂", "碎片", "残片", "残页", "真身"})
        if (const size_t at = m_text.rfind(piece); at != m_text.npos && at > 0)
            middle = at;
    size_t before = Utf8::before(m_text, middle), after = middle;
    if (mayBreak(Utf8::next(m_text, before), Utf8::next(m_text, after)))
        m_name.setText(m_text.substr(0, middle) + "\n" + m_text.substr(middle));
    // Where the halves need more than two lines, the unbroken text goes back in.
    if (m_name.textSize().height > s_nameHeight)
        m_name.setText(m_text);
}

void IconSprite::showName(bool shown)
{
    m_name.setVisible(shown);
}
