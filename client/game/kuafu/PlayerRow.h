// A player of the war: to challenge, to look at, or to take revenge on.
#pragma once

#include "engine/Node.h"
#include "network/messages/cross.h"

#include "layouts/kuafu/xuanba_item_cell.h"

class WarPlayerRow final : public Node {
public:
    enum class For { Challenge, Ranking, Revenge };
    WarPlayerRow(For, std::function<void(const cross::Player&)> act);

    void refresh(const cross::Player&, bool isOwn = false);
    void tellOutcome(std::string_view how);  // In place of the button; empty: he can still be fought.

private:
    Button& button() const;

    const For m_for;
    cross::Player m_player;
    KuafuXuanbaItemCellLayout m_layout{*this};
};
