/*
 * Shows a reward's state as a button that can be pressed, one that can't, or a stamp instead of
 * it.
 */
#include "utility/ClaimButton.h"

#include <algorithm>

static const LayoutWidget<ClaimButton> widget("ClaimButton");

Claim claimOf(int step, int reached, const std::vector<int>& taken)
{
    // Asked first, so a step beyond reached is Later even if taken lists it. With reached 3 and
    // taken {1, 2}, step 4 is Later, 3 Ready and 2 Taken.
    if (step > reached)
        return Claim::Later;
    return std::ranges::count(taken, step) ? Claim::Taken : Claim::Ready;
}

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
