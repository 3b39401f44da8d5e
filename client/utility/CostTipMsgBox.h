// Asks before gold is spent: "花费 50 开启5个新格子？", with a coin before the price.
//     CostTipMsgBox::open(50, "开启5个新格子？", *this, [this] { extend(); });
// It closes with the answer, whatever becomes of it. The owner hears nothing when he is gone.
// What time alone may settle is asked only as long as it holds:
//     CostTipMsgBox::openWhile([this] { return m_wait > 0; }, 20, "不等了？", *this, [this] { end(); });
#pragma once

#include "utility/MsgBoxEx.h"

class CostTipMsgBox final : public MsgBoxEx {
public:
    using Listener = std::function<void()>;
    static void open(
        int64_t cost, std::string_view tip, const Node& owner, Listener agreed, Listener refused = [] {});

    static void openWhile(
        std::function<bool()> holds, int64_t cost, std::string_view tip, const Node& owner, Listener agreed);

    CostTipMsgBox(int64_t cost, std::string_view tip, Listener agreed, Listener refused);
};
