// The stage: scenes one above the other, the pointer, and the turn of every frame.
#pragma once

#include "engine/Node.h"
#include "engine/Screen.h"

#include <functional>
#include <memory>
#include <vector>

class Scene : public Node {
public:
    Scene();  // As large as the stage.
    virtual void onShown() { }  // The transition that brought it has ended.
};

class Stage {
public:
    explicit Stage(const Screen::Options& = {});
    ~Stage();
    static Stage& get();
    static bool exists();

    Screen& screen() { return m_screen; }
    Size size() const { return m_screen.designSize(); }

    // Scene changes apply at the end of the frame, in the order in which they were asked for.
    void replace(std::unique_ptr<Scene>, Seconds fade = {});
    void push(std::unique_ptr<Scene>);
    void pop();
    void popToRoot();
    Scene* scene() const;  // The one on top; where changes wait, the one that will be.
    size_t depth() const;
    Node& overlay() { return *m_overlay; }  // Above every scene: alerts of the device layer.

    // Runs fn on the stage's thread, in turn with touches and frames. Safe from any thread.
    static void post(std::function<void()> fn);

    int loop();  // Until quit(); returns the exit code.
    void quit(int code = 0) { m_quit = true, m_code = code; }
    void frame(Seconds);  // One turn without waiting: events, time, scene changes. For tests and tools.
    void setSpeed(float speed) { m_speed = speed; }  // Of all that moves; timers count real time.
    void refresh();  // Paints for the player, when something has changed.
    void paint();
    void renew();  // After the graphics card has forgotten all pictures.
    Bitmap picture();  // What the player sees now.

    // The pointer, in design points.
    void press(Vec2);
    void drag(Vec2);
    void release(Vec2);
    void cancelTouch();
    void wheel(Vec2, float notches);
    void key(Key, bool shift = false);
    void steal(Node&);
    bool touching() const { return m_touching; }
    bool reaches(Vec2);  // A touch there would count: what lies there isn't just appearing.

    // The edit box that has the keyboard, if any.
    void focus(class TextTarget*);
    class TextTarget* focused() const { return m_focus; }

    Signal<> background, foreground;
    Signal<> resized;
    Signal<Key> keyLeft;  // A key that nobody took.

    void bury(std::unique_ptr<Node>);

private:
    struct Change {
        enum Kind { Replace, Push, Pop, PopToRoot } kind;
        std::unique_ptr<Scene> scene;
        Seconds fade{};
    };
    struct Listener {
        Node* node;
        std::weak_ptr<const char> life;
    };

    void applyChanges();
    void swap(std::unique_ptr<Scene> next, Seconds fade);
    void endLeaving();
    void endFade();
    void handleEvents();
    void sleep(bool asleep);
    void runPosted();
    void turn(float seconds);
    double meant(Vec2 at) const;
    void missTaker();
    void letGo();
    void moveTouch(Vec2);
    bool hears(const Node&) const;  // Follows the touch.
    void tellTouch(void (Node::*what)(const Touch&));
    template <class Wanted> std::vector<Listener> topmostFirst(Wanted);

    Screen m_screen;
    std::vector<std::unique_ptr<Scene>> m_scenes;
    std::unique_ptr<Scene> m_leaving;  // The scene that fades out.
    std::unique_ptr<Node> m_curtain;
    float m_faded = 0, m_fadeLength = 0, m_speed = 1;
    std::vector<Change> m_changes;
    std::unique_ptr<Node> m_overlay;
    std::vector<std::unique_ptr<Node>> m_graves;
    std::vector<Listener> m_touched;
    Touch m_touch;
    Listener m_taker{};  // Of the last touch that counted.
    // When the last touch began and ended, what it was meant for, and when its taker was missed.
    double m_pressed = 0, m_released = -1000, m_meant = 0, m_missed = 0;
    class TextTarget* m_focus = nullptr;
    bool m_touching = false, m_asleep = false, m_quit = false;
    int m_code = 0;
};

// What takes typed text: an edit box.
class TextTarget {
public:
    virtual ~TextTarget();
    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view /*text*/, int /*cursor*/) {
    }  // An input method's unfinished text.
    virtual bool editKey(Key, bool shift) = 0;
    virtual void pressed(Vec2 /*at*/) {
    }  // A touch begins somewhere; whoever it is for hears of it afterwards.
    virtual void focusLost() { }
};
