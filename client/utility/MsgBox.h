// Asks the player something: a text and up to three buttons. The caller adds it to its screen.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/public/window_msgBox.h"

class MsgBox : public ShadeLayer {
public:
    struct Params {
        Size size;  // Unless set, 500 x 300. Long texts get more.
        std::string content;
        std::string leftBtnName, midBtnName, rightBtnName;  // A button without a name isn't there.
        std::function<void()> leftBtnFunc, midBtnFunc, rightBtnFunc;
        bool showClose = false;
        bool directclose = false;  // The close button only closes; otherwise it counts as the left answer.
    };
    explicit MsgBox(Params);
    static void ask(std::string question, std::function<void()> confirmed);  // Confirm or cancel.

protected:
    void back() override;

private:
    void bind(Button&, const std::string& name, const std::function<void()>&);
    void answer(const std::function<void()>&);

    Params m_params;
    Node& m_frame;
    PublicWindowMsgBoxLayout m_layout;
};
