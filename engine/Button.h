// A button with a picture and a title for each of its states.
#pragma once

#include "engine/Image.h"
#include "engine/Label.h"

class Button : public Node {
public:
    enum class Look { Normal, Pressed, Disabled, Selected };

    explicit Button(std::string_view picture = {}, std::string_view title = {});

    void onTap(std::function<void()>);  // Released inside.
    // The finger goes down. For what is held alone: a list that is scrolled from here on would press it.
    void onPress(std::function<void()>);

    void enable() { setEnabled(true); }
    void disable() { setEnabled(false); }
    void setEnabled(bool);
    bool enabled() const { return m_enabled; }
    void setSelected(bool);  // The chosen tab: another look, still touchable.
    bool selected() const { return m_selected; }

    void setPicture(std::string_view, Look = Look::Normal);  // States without one show the normal picture.
    void setTitle(std::string_view wordsOrKey);
    void setTitle(std::string_view, Look);
    void setTitleColor(Color, Look);
    Label& title() { return m_title; }
    void setTitleOffset(Vec2);
    void setSize(Size) override;
    using Node::setSize;

    void setSound(std::string_view name) { m_sound = name; }  // Empty: silent.
    void setInterval(Seconds interval) { m_interval = interval; }  // Taps that follow sooner are ignored.
    Signal<> used;  // Before it does what it is for.
    static void playSoundsWith(std::function<void(const std::string& name)>);

    std::string readable() const override { return m_title.text(); }
    bool takes(Vec2 touch) const override;  // Also on a word that stands below the picture.
    Touched touchBegan(const Touch&) override;
    void touchMoved(const Touch&) override;
    void touchEnded(const Touch&) override;
    void touchCancelled() override;

private:
    void showState();
    bool hit(const Touch&) const;
    bool tooSoon();
    void act(const std::function<void()>&);

    Image& m_picture;
    Label& m_title;
    std::array<std::string, 4> m_pictures;
    std::array<std::optional<std::string>, 4> m_titles;
    std::array<std::optional<Color>, 4> m_colors;
    std::function<void()> m_tapped, m_pressedDown;
    std::string m_sound = "u_queding";
    Vec2 m_titleOffset;
    Seconds m_interval = 200ms;
    double m_last = -1000;
    bool m_enabled = true, m_selected = false, m_down = false, m_taking = false;
};
