// Tabs beside or below each other, of which one is chosen. Each can bear a red number. Tabs count from 0.
//     add<BaseTab>({.tabs = {"侠客", "残魂"}, .tabListener = [this](int tab) { showPage(tab); }});
#pragma once

#include "engine/Row.h"

#include "layouts/public/tab.h"

class BaseTab : public Row {
public:
    struct Params {
        std::vector<std::string> tabs;  // Words, or names of pictures.
        std::vector<std::string>
            unSelImage;  // Pictures of tabs that aren't chosen. Without them they are dark.
        std::function<void(int tab)> tabListener;  // Told of the first tab while the strip is made.
        Scroll::Way direction = Scroll::Way::Across;
        float spaceInCells = 6;
        std::function<bool(int tab)> checkFunc;  // Whether it may be chosen.
    };
    explicit BaseTab(Params);

    void setNum(int tab, int count);  // None at 0.
    void setTouchState(bool);  // Of the tabs that aren't chosen.

private:
    void addTab(int tab);
    void choose(int tab);

    Params m_params;
    std::vector<PublicTabLayout> m_tabs;
    int m_chosen = -1;
};
