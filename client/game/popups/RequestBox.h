// The words that go with a request for somebody's friendship:
//     RequestBox::open(*this, [this](const std::string& words, auto heard) { apply(words, heard); });
// It closes when they are heard; refused, they can be written anew. The owner hears nothing when he is gone.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/friend/friend_apply_box.h"

class RequestBox final : public ShadeLayer {
public:
    using Sent = std::function<void(const std::string& words, std::function<void()> heard)>;
    static void open(const Node& owner, Sent);
    explicit RequestBox(Sent);

private:
    void confirm();

    const Sent m_sent;
    Node& m_frame;
    FriendFriendApplyBoxLayout m_layout;
};
