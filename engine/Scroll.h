// A window on something larger, moved by the finger or the wheel.
#pragma once

#include "engine/Node.h"

class Scroll : public Node {
public:
    enum class Way { Across, Down, Both };

    explicit Scroll(Size view = {}, Way = Way::Down);

    Node& content() { return m_content; }
    void setSize(Size view) override;
    void setContentSize(Size);  // What stood at the upper left corner stays there.
    Size contentSize() const { return m_content.size(); }
    void setWay(Way);
    Way way() const { return m_way; }

    // Where the content's lower left corner stands in the view: the top of a tall content shows at
    // leastOffset().y.
    Vec2 offset() const { return m_content.position(); }
    void setOffset(Vec2, bool animated = false);
    Vec2 leastOffset() const;
    Vec2 mostOffset() const;
    void toTop(bool animated = false) { setOffset({mostOffset().x, leastOffset().y}, animated); }

    // How much of the content is out of sight beyond the left and the upper edge. It stays when the content
    // is filled anew, as far as there is enough of it, also when it was empty meanwhile.
    Vec2 scrolledAway() const;
    void setScrolledAway(Vec2);

    void reveal(const Rect& part, bool animated = true);  // Of the content; moves only as far as needed.

    void setBounce(bool on) { m_bounce = on; }
    void setEnabled(bool on) { setTouchable(on); }
    bool moving() const { return m_dragging || m_gliding; }

    Signal<> scrolled;
    Signal<> movedByHand;  // By the finger or the wheel, and while it glides on.

    Touched touchBegan(const Touch&) override;
    void touchMoved(const Touch&) override;
    void touchEnded(const Touch&) override;
    void touchCancelled() override;
    bool wheelTurned(Vec2 at, float notches) override;

protected:
    void update(float seconds) override;
    virtual void moved() { }  // The offset has changed.

private:
    void put(Vec2 offset);
    void glide(bool);
    void approach(float seconds);
    void glideOn(float seconds);
    void stay(Vec2 away);
    bool isEmpty() const;
    Vec2 offsetFor(Vec2 away) const;
    Vec2 inside(Vec2 offset) const;
    Vec2 along(Vec2) const;

    Node& m_content;
    Way m_way;
    Vec2 m_speed;
    Vec2 m_away;  // What will be scrolled away: at the end of a movement, or once there is something again.
    double m_lastMove = 0;
    bool m_bounce = true, m_dragging = false, m_gliding = false, m_targeted = false, m_byHand = false;
};
