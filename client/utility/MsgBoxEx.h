// Asks for a decision about up to four centred rows of ready-made nodes: words, icons, prices. The box is as
// large as they need.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/public/window_msgBoxEx.h"

class MsgBoxEx : public ShadeLayer {
public:
    using Row = std::vector<std::unique_ptr<Node>>;
    using Answer = std::function<void(MsgBoxEx&)>;
    struct Params {
        std::vector<Row> resTable;
        std::string cancelName, confirmName;  // In place of the usual words.
        Answer confirmFunc;  // Closing is its business.
        Answer closeFunc;  // In place of closing.
        std::function<void()> closeListener;  // After every refusal.
        Answer backFunc;  // The close button, in place of a refusal.
        bool showClose = false;
        bool hasOneAnswer = false;  // The refusal alone: there is nothing to confirm.
    };
    explicit MsgBoxEx(Params);

protected:
    void back() override;

private:
    void layRows();
    void refuse();

    Params m_params;
    Node& m_rows;
    Node& m_frame;
    PublicWindowMsgBoxExLayout m_layout;
};
