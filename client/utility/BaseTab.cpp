/*
 * Makes a strip of tabs from words or pictures and keeps one of them chosen. The constructor adds
 * the tabs, arranges them and chooses the first; taps go the same way through choose(), which asks
 * checkFunc, repaints the strip and tells the listener last. m_chosen is what choose() and
 * setTouchState() go by.
 */
#include "utility/BaseTab.h"

#include "constant/SfxName.h"
#include "data/Texts.h"
#include "utility/Effects.h"

static constexpr Color inShadow{100, 100, 100};

BaseTab::BaseTab(Params params)
    : Row(params.direction == Scroll::Way::Down, params.spaceInCells)
    , m_params(std::move(params))
{
    for (int i = 0; i < int(m_params.tabs.size()); i++)
        addTab(i);
    arrange();
    // Goes through checkFunc like a tap, so no tab is chosen if the first is refused. The listener
    // runs within the constructor and can't use the finished strip yet.
    choose(0);
}

void BaseTab::addTab(int number)
{
    const std::string& look = m_params.tabs[size_t(number)];
    PublicTabLayout& layout = m_tabs.emplace_back(*this);
    Button& tab = layout.tab;
    if (look.ends_with(".png")) {
        const auto& others = m_params.unSelImage;
        // If there are pictures for tabs that aren't chosen, there must be one for each tab.
        tab.setPicture(others.empty() ? look : others[size_t(number)]);
        tab.setPicture(look, Button::Look::Selected);
        tab.setSize(Pictures::get(look)->size);
        layout.place.setSize(tab.size());
    } else {
        tab.setTitle(common::wordsOf(look));
    }
    tab.setSound({});  // A refused tab is silent.
    // Keeps the number, not the layout, whose place in m_tabs can change as the vector grows.
    tab.onTap([this, number] { choose(number); });
}

void BaseTab::choose(int number)
{
    // A tap on the chosen tab ends here, without asking checkFunc, a sound or a call to the
    // listener.
    if (number == m_chosen || (m_params.checkFunc && !m_params.checkFunc(number)))
        return;
    // Set before the listener is told, so that a setTouchState() from there spares the new tab.
    m_chosen = number;
    for (size_t i = 0; i < m_tabs.size(); i++) {
        const bool chosen = int(i) == number;
        const bool onePicture = m_params.tabs[i].ends_with(".png") && m_params.unSelImage.empty();
        m_tabs[i].tab.setSelected(chosen);
        m_tabs[i].tab.setTint(onePicture && !chosen ? inShadow : Color{});
    }
    ResMgr::playSfx(SFX_NAME::u_yeqian);
    if (m_params.tabListener)
        m_params.tabListener(number);
}

void BaseTab::setNum(int number, int count)
{
    PublicTabLayout& tab = m_tabs[size_t(number)];
    tab.badge.setVisible(count > 0);
    tab.num.setText(std::to_string(count));
    // Comes after the text, whose width it needs: 8 wide gives 22, so the badge stays round at 26,
    // while 30 gives 44.
    tab.badge.setSize(std::max(26.f, tab.num.size().width + 14), 26);
    tab.badge.setPosition(tab.place.size().width + 6, tab.place.size().height - 5);
    tab.num.setPosition(tab.badge.size().width / 2, 13);
}

void BaseTab::setTouchState(bool on)
{
    for (size_t i = 0; i < m_tabs.size(); i++)
        if (int(i) != m_chosen)
            m_tabs[i].tab.setTouchable(on);
}
