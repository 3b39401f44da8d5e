// The words that go with a request for somebody's friendship, or to a guild:
//     RequestBox::open(*this, [this](const std::string& words) { apply(words); });
// It closes with the answer. The owner hears nothing when he is gone.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/friend/friend_apply_box.h"

class RequestBox final : public ShadeLayer {
public:
    using Sent = std::function<void(const std::string& words)>;
    static void open(const Node& owner, Sent);
    explicit RequestBox(Sent);

private:
    void confirm();

    const Sent m_sent;
    Node& m_frame;
    FriendFriendApplyBoxLayout m_layout;
};
