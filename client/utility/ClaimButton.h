// The button that takes a reward, and the stamp in its place when that is done. Layouts hold it:
//     claim rewardBtn at right-14,middle anchor 1,0.5
//     m_layout.rewardBtn.show(taken ? Claim::Taken : reached ? Claim::Ready : Claim::Later);
#pragma once

#include "engine/Node.h"

#include "layouts/public/claim_button.h"

enum class Claim { Later, Ready, Taken };

// Of rewards for days or levels, which are reached one after the other.
Claim claimOf(int step, int reached, const std::vector<int>& taken);

class ClaimButton : public Node {
public:
    ClaimButton();

    void show(Claim);
    void onTap(std::function<void()> take) { m_layout.takeBtn.onTap(std::move(take)); }

    void setSize(Size) override;
    using Node::setSize;

private:
    PublicClaimButtonLayout m_layout{*this};
};
