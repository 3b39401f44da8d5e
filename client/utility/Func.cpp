/*
 * Formats durations, runs countdowns in labels and does the stage and button chores that screens
 * share. The one value kept between calls is s_leapt, the seconds added by leapAhead; running
 * countdowns read it on each tick, so one leap shortens them together. Tabs keep their state in
 * the buttons: the chosen one is the disabled one.
 */
#include "utility/Func.h"

#include "constant/version.h"
#include "engine/Clock.h"
#include "engine/Date.h"
#include "engine/Device.h"
#include "utility/Leap.h"

#include <cmath>
#include <cstdio>
#include <stdexcept>

template <class... Numbers> static std::string printed(const char* form, Numbers... numbers)
{
    char text[64];
    std::snprintf(text, sizeof text, form, numbers...);
    return text;
}

std::string format_time(int64_t seconds)
{
    const long long t = std::max<int64_t>(0, seconds);
    return printed("%02lld:%02lld:%02lld", t / 3600, t % 3600 / 60, t % 60);
}

std::string format_time_to_min(int64_t seconds)
{
    const long long t = std::max<int64_t>(0, seconds);
    return printed("%02lld:%02lld", t / 60, t % 60);
}

std::string format_time_unit(int64_t seconds)
{
    const long long t = std::max<int64_t>(0, seconds);
    return printed("%02lld小时%02lld分%02lld秒", t / 3600, t % 3600 / 60, t % 60);
}

static double s_leapt = 0;

void leapAhead(double seconds)
{
    s_leapt += seconds;
}

void countDown(
    Label& label, int64_t seconds, std::function<void()> over, std::function<std::string(int64_t left)> words)
{
    constexpr std::string_view name = "countDown";
    // The clock is a named child of the label. The old one goes before the check for 0, or it
    // would go on writing over the final text.
    if (Node* before = label.find(name))
        before->remove();
    label.setText(words(std::max<int64_t>(0, seconds)));
    if (seconds <= 0)
        return;
    Node& clock = label.add<Node>();
    clock.setName(name);
    // The end includes earlier leaps, so they don't shorten a countdown begun later: 10 seconds
    // after a leap of 100 end at now + 110, and each tick takes the 100 off again.
    clock.every(1s, [&label, &clock, over, words, end = Clock::steady() + s_leapt + double(seconds)] {
        // Rounded, since ticks may come a little late: 8.98 left still reads 9.
        const int64_t left = std::max<int64_t>(0, std::llround(end - Clock::steady() - s_leapt));
        label.setText(words(left));
        if (left > 0)
            return;
        clock.remove();
        if (over)
            over();
    });
}

std::string GetSystemTime()
{
    return Date::written(Clock::seconds(), "%H:%M");
}

void push_scene(std::unique_ptr<Scene> scene)
{
    if (!scene)
        throw std::logic_error("Scene is nil");
    Stage::get().push(std::move(scene));
}

void pop_scene()
{
    if (Stage::get().depth() > 1)
        Stage::get().pop();
}

static void chooseTab(const std::vector<Button*>& buttons, size_t chosen)
{
    for (size_t i = 0; i < buttons.size(); i++)
        buttons[i]->setEnabled(i != chosen);
}

void CtrlBtnGroupAsMenu(const std::vector<Button*>& buttons, std::function<void(int)> chosen, int first)
{
    for (size_t i = 0; i < buttons.size(); i++)
        buttons[i]->onTap([buttons, chosen, i] {
            // The callback may close the screen and its buttons with it. So the watch is taken
            // first, and the group is touched afterwards only if the tapped button still lives.
            const auto life = buttons[i]->life().watch();
            if (chosen)
                chosen(int(i));
            if (!life.expired())
                chooseTab(buttons, i);
        });
    chooseTab(buttons, size_t(first));
}

void resetctrbtnimage(Button& button, std::string_view picture)
{
    for (const auto look : {Button::Look::Normal, Button::Look::Pressed, Button::Look::Disabled})
        button.setPicture(picture, look);
}

void resetbtn(Button& button, Node& newParent, int z)
{
    const Vec2 middle = button.screenBounds().middle();
    auto taken = button.take();
    const Vec2 anchor = button.anchor();
    const Vec2 inParent = newParent.fromScreen(middle);
    // The position belongs to the anchor, not the middle: with anchor 0, width 100 and scale 1 it
    // lies 50 left of the middle.
    button.setPosition(inParent.x + (anchor.x - 0.5f) * button.size().width * button.scaleX(),
        inParent.y + (anchor.y - 0.5f) * button.size().height * button.scaleY());
    newParent.add(std::move(taken), z);
    button.enable();
}

bool istesnaproj()
{
    return Device::platform() == "android" && TargetPlatForm == "brel";
}

bool isCnChar(std::string_view text)
{
    // Bytes beyond ASCII count, so an é in UTF-8 passes too. Without the cast a signed char would
    // never exceed 127.
    return std::any_of(text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) > 127; });
}

bool hasIllegalChar(std::string_view)
{
    return false;  // No character is forbidden by itself; whole words are (checkSensitiveWord).
}
