// A thing on the screen. Parents own their children; what is started on a node ends with it.
#pragma once

#include "engine/Action.h"
#include "engine/Canvas.h"
#include "engine/Geometry.h"
#include "engine/Signal.h"
#include "engine/Touch.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What parents pass down to be drawn with.
struct Look {
    Transform place;  // From the node's own points, counted from its lower left corner, to device pixels.
    float opacity = 1;
    Color tint;

    bool operator==(const Look&) const = default;
    Color color(Color own = {}, float seen = 1) const
    {
        return (tint.white() ? own : own.times(tint)).faded(opacity * seen);
    }
};

struct TouchHandler {
    std::function<Touched(const Touch&)> began;
    std::function<void(const Touch&)> moved, ended;
    std::function<void()> cancelled;
};

class Node {
public:
    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // The tree. add<Label>("text") makes a child, add<MsgBox>({.content = "text"}) one that takes Params;
    // add(std::move(node)) puts one in.
    template <class T, class... Args> T& add(Args&&... args)
    {
        T* const added = new T(std::forward<Args>(args)...);
        insert(std::unique_ptr<Node>(added), 0);
        return *added;
    }
    template <class T> T& add(typename T::Params params)
    {
        T* const added = new T(std::move(params));
        insert(std::unique_ptr<Node>(added), 0);
        return *added;
    }
    template <class T> T& add(std::unique_ptr<T> child, int z = 0)
    {
        T& added = *child;
        insert(std::move(child), z);
        return added;
    }
    std::unique_ptr<Node>
    take();  // Out of its parent, alive: actions and timers go on once it is put in elsewhere.
    void
    remove();  // Gone at once for search, touch and callbacks; the memory waits for the end of the frame.
    void removeChildren();
    bool gone() const { return m_life.over(); }
    const Life& life() const { return m_life; }
    Node* parent() const { return m_parent; }
    bool running() const { return m_running; }  // In a scene that is on the stage.
    std::vector<Node*> children() const;  // In drawing order.

    void setName(std::string_view name) { m_name = name; }
    const std::string& name() const { return m_name; }
    void setTag(int tag) { m_tag = tag; }
    int tag() const { return m_tag; }
    Node* find(std::string_view name) const;  // In the whole subtree, nearest to the root first.
    Node* child(int tag) const;
    void setZ(int);
    int z() const { return m_z; }

    // Place: the anchor (a part of the size) stands at the position, counted from the parent's lower left
    // corner.
    void setPosition(Vec2);
    void setPosition(float x, float y) { setPosition({x, y}); }
    Vec2 position() const { return m_position; }
    void setAnchor(Vec2);
    void setAnchor(float x, float y) { setAnchor({x, y}); }
    Vec2 anchor() const { return m_anchor; }
    virtual void setSize(Size);
    void setSize(float width, float height) { setSize(Size{width, height}); }
    Size size() const { return m_size; }
    void setScale(float both) { setScale(both, both); }
    void setScale(float x, float y);
    float scaleX() const { return m_scale.x; }
    float scaleY() const { return m_scale.y; }
    void setRotation(float clockwiseDegrees);
    float rotation() const { return m_rotation; }

    // Looks, passed down to the whole subtree.
    void setOpacity(float);
    float opacity() const { return m_opacity; }
    void setTint(Color);
    Color tint() const { return m_tint; }
    void setVisible(bool);
    void show() { setVisible(true); }
    void hide() { setVisible(false); }
    bool visible() const { return m_visible; }
    bool seen() const;  // Visible, and so are all its parents.
    void setClipped(bool);  // Nothing of the subtree shows outside the node's own rectangle.
    bool clipped() const { return m_clipped; }

    Rect bounds() const;  // In the parent's points.
    virtual Transform toParent() const;
    Transform toScreen() const;  // Design points, whatever the window's size.
    Vec2 onScreen(Vec2 own) const { return toScreen() * own; }
    Vec2 fromScreen(Vec2 screen) const { return toScreen().inverse() * screen; }
    Rect screenBounds() const { return toScreen().around({0, 0, m_size.width, m_size.height}); }
    bool holds(Vec2 screen) const;

    // Actions and delays follow the speed of the subtree; timers count real time.
    int run(Action);
    void stop(int action);
    void stopActions();
    bool acting() const { return !m_actions.empty(); }
    int after(Seconds wait, std::function<void()> then)
    {
        return run(delay(wait).then(call(std::move(then))));
    }
    int every(
        Seconds interval, std::function<void()>);  // Catches up when frames are longer than the interval.
    void stopTimer(int);
    void setSpeed(float);
    float speed() const { return m_speed; }

    // Hears a notice for as long as the node lives; one listener a name. An empty function stops it.
    void observe(std::string_view notice, std::function<void()>);

    // What a player can read here; tests and the tour find nodes by it.
    virtual std::string readable() const { return {}; }

    // Touches reach nodes that ask for them, where they are seen, and once they are there: what only just
    // shows, fades in or grows into its place takes a touch and does nothing with it.
    void setTouchable(bool on) { m_touchable = on; }
    bool touchable() const { return m_touchable; }
    virtual bool takes(Vec2 touch) const { return holds(touch); }  // One that begins there, on the screen.
    // Also touches that something in it has claimed, so that a list scrolls under its buttons.
    void setHearsAll(bool on) { m_hearsAll = on; }
    void beginAnew();  // It shows something else from now on, which a finger on its way wasn't meant for.
    virtual Touched touchBegan(const Touch&);
    virtual void touchMoved(const Touch&);
    virtual void touchEnded(const Touch&);
    virtual void touchCancelled();
    void setTouchHandler(TouchHandler);  // For plain nodes; makes them touchable.
    void stealTouch();  // From whoever has it: they are told that it was cancelled.

    virtual bool wheelTurned(Vec2 /*at*/, float /*notches*/) { return false; }
    virtual bool keyPressed(Key) { return false; }  // Topmost first.

    // For the stage.
    void advance(float seconds, float realSeconds);
    void paint(Canvas&, const Look& parent);
    void enter();
    void exit();
    template <class Visit> void eachChild(Visit visit) const
    {
        for (size_t i = 0; i < m_children.size(); i++)
            if (m_children[i])
                visit(*m_children[i]);
    }

protected:
    virtual void childChanged() { }  // One came, went, or takes another room.
    virtual void onEnter() { }
    virtual void onExit() { }
    virtual void update(float /*seconds*/) { }  // Each frame, after setUpdating(true).
    virtual void draw(Canvas&, const Look&) { }
    virtual void paintInside(
        Canvas&, const Look&);  // The children with a negative z, itself, the other children.
    void setUpdating(bool);
    static void changed() { s_changed = true; }  // Something will look different in the next frame.
    void resized();  // The parent may have to arrange its children anew.

private:
    friend class Stage;
    struct Running {
        int id;
        std::unique_ptr<Action::Step> step;
    };
    struct Timer {
        int id;
        float interval, waited;
        std::function<void()> call;
    };

    void insert(std::unique_ptr<Node>, int z);
    void comeToLight();
    void seenMore(float before, float after);
    double thereSince() const;
    std::unique_ptr<Node> detach();
    void endLives();
    void sortChildren();
    void tidyChildren();
    void setBusy(int difference);
    void countBusy();
    bool busy() const { return m_ownBusy || m_busyChildren; }
    void runActions(float seconds);
    void runTimers(float realSeconds);

    static inline bool s_changed = true;
    static inline double s_time = 0;  // Of the stage: what a frame does happens at one moment.
    Node* m_parent = nullptr;
    std::vector<std::unique_ptr<Node>>
        m_children;  // A slot is empty while its node was removed during a walk.
    std::vector<Running> m_actions;
    std::vector<Timer> m_timers;
    std::shared_ptr<const TouchHandler> m_handler;
    Life m_life;
    std::string m_name;
    Vec2 m_position, m_anchor, m_scale{1, 1};
    Size m_size;
    float m_rotation = 0, m_sin = 0, m_cos = 1;
    float m_opacity = 1, m_speed = 1;
    Color m_tint;
    int m_z = 0, m_tag = 0, m_nextId = 1;
    int m_busyChildren = 0, m_walks = 0;
    double m_there = 0, m_left = -1;  // When it can be touched, and when it was last taken away.
    bool m_ownBusy = false, m_updating = false;
    bool m_visible = true, m_clipped = false, m_running = false, m_touchable = false, m_hearsAll = false;
    bool m_unsorted = false, m_holes = false;
};

// Here, because a call for each node that is drawn takes longer than the sums.
inline Transform Node::toParent() const
{
    const float a = m_cos * m_scale.x, b = -m_sin * m_scale.x, c = m_sin * m_scale.y, d = m_cos * m_scale.y;
    const float ax = m_anchor.x * m_size.width, ay = m_anchor.y * m_size.height;
    return {a, b, c, d, m_position.x - a * ax - c * ay, m_position.y - b * ax - d * ay};
}
