#include "utility/IconSprite.h"

#include "engine/Label.h"
#include "engine/Layout.h"
#include "utility/RewardEntry.h"

static const LayoutWidget<IconSprite> widget("IconSprite");

constexpr float s_nameHeight = 48;  // Two lines.

IconSprite::IconSprite()
    : m_icon(add<Icon>())
    , m_name(add<Label>("", textStyle("quiet")))
{
    m_name.setAlign(Across::Middle, Upright::Top);
    setSize({Icon::side, Icon::side + s_nameHeight});
}

IconSprite::IconSprite(const Icon::Look& look)
    : IconSprite()
{
    refresh(look);
}

IconSprite::IconSprite(const RewardEntry& entry)
    : IconSprite()
{
    refresh(entry);
}

void IconSprite::setSize(Size size)
{
    Node::setSize(size);
    const float side = std::min(size.width, size.height - s_nameHeight);
    m_icon.setSize(side, side);
    m_icon.setPosition((size.width - side) / 2, size.height - side);
    m_name.setSize(size.width, s_nameHeight - 2);
    m_name.setPosition(0, size.height - side - s_nameHeight);
}

void IconSprite::refresh(const Icon::Look& look)
{
    m_icon.refreshIcon(look);
    nameIt(ResMgr::getItemNameByType(look.type, look.id), look);
}

void IconSprite::refresh(const RewardEntry& entry)
{
    m_icon.refreshIcon(entry);
    nameIt(entry.shownName(), {.type = entry.type, .id = entry.id});
}

void IconSprite::nameIt(std::string_view name, const Icon::Look& look)
{
    const int star = look.star.value_or(ResMgr::getItemStar(look.type, look.id, look.cls));
    m_name.setText(name);
    m_name.setColor(ResMgr::getNameColor(look.isGray ? 1 : star));
}

void IconSprite::showName(bool shown)
{
    m_name.setVisible(shown);
}
