// Where the player's own hand left lists and maps. Forgotten at the next login.
#pragma once

#include "engine/Scroll.h"

#include <map>
#include <string>

class PageMemoModel {
public:
    // The view stands where he left this page, now or once it is filled, and what he does to it is
    // remembered. False when he has never moved it: then it stands where the screen has put it.
    bool keep(const std::string& page, Scroll& view)
    {
        view.movedByHand.clear();  // It may have shown another page before.
        view.movedByHand.connect([this, page, &view] { m_left[page] = view.scrolledAway(); });
        const auto found = m_left.find(page);
        if (found != m_left.end())
            view.setScrolledAway(found->second);
        return found != m_left.end();
    }
    void clear(const std::string& page) { m_left.erase(page); }
    void Reset() { m_left.clear(); }

private:
    std::map<std::string, Vec2> m_left;  // What was scrolled away.
};
