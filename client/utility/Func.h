// Small functions that every screen uses.
#pragma once

#include "engine/Button.h"
#include "engine/Notices.h"
#include "engine/Stage.h"

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Times, given in seconds; less than none counts as none.
std::string format_time(int64_t seconds);  // 01:02:05
std::string format_time_to_min(int64_t seconds);  // 62:05
std::string format_time_unit(int64_t seconds);  // 01小时02分05秒
std::string GetSystemTime();  // The device's time of day: 21:35

// Counts down in a label, and calls once when it is over. A new countdown takes the place of the old one.
//     countDown(m_layout.time, reply.seconds, [this] { askAgain(); });
// It counts on while another screen is shown. What begins with 0 calls nothing.
void countDown(Label&, int64_t seconds, std::function<void()> over = {},
    std::function<std::string(int64_t left)> words = format_time);

// Sub-screens. pop_scene leaves the root where it is.
void push_scene(std::unique_ptr<Scene>);
void pop_scene();

// Buttons as tabs: the chosen one is drawn above the others and ignores touches. Positions count from 0.
//     CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) { showPage(tab); });
// The function hears taps alone, so the screen shows its first page itself. Called again, it chooses another
// tab.
void CtrlBtnGroupAsMenu(const std::vector<Button*>&, std::function<void(int)> chosen = {}, int first = 0);
template <size_t count>
void CtrlBtnGroupAsMenu(
    const std::array<Button*, count>& tabs, std::function<void(int)> chosen = {}, int first = 0)
{
    CtrlBtnGroupAsMenu(std::vector(tabs.begin(), tabs.end()), std::move(chosen), first);
}

void resetctrbtnimage(Button&, std::string_view picture);
void resetbtn(Button&, Node& newParent, int z);  // Stays where it is on the screen.

bool istesnaproj();
bool isCnChar(std::string_view text);
bool hasIllegalChar(std::string_view text);
