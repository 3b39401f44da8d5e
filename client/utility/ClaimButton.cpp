#include "utility/ClaimButton.h"

static const LayoutWidget<ClaimButton> widget("ClaimButton");

ClaimButton::ClaimButton()
{
    show(Claim::Later);
}

void ClaimButton::show(Claim claim)
{
    m_layout.takeBtn.setVisible(claim != Claim::Taken);
    m_layout.takeBtn.setEnabled(claim == Claim::Ready);
    m_layout.taken.setVisible(claim == Claim::Taken);
}

void ClaimButton::setSize(Size size)
{
    Node::setSize(size);
    m_layout.takeBtn.setSize(size);
    m_layout.taken.setPosition(size.width / 2, size.height / 2);
}
