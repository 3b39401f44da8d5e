// Where lists and maps stood when the player left them. Forgotten at the next login.
#pragma once

#include "engine/Scroll.h"

#include <map>
#include <string>

class PageMemoModel {
public:
    void saveOffset(const std::string& page, const Scroll& view) { m_offsets[page] = view.offset(); }
    bool resetOffset(
        const std::string& page, Scroll& view) const  // False when there is nothing to go back to.
    {
        const auto found = m_offsets.find(page);
        if (found != m_offsets.end())
            view.setOffset(found->second);
        return found != m_offsets.end();
    }
    void clear(const std::string& page) { m_offsets.erase(page); }
    void Reset() { m_offsets.clear(); }

private:
    std::map<std::string, Vec2> m_offsets;
};
