/*
 * A popup in which grades of stars are switched on and off and then handed over together as a set.
 * Each change of the selection calls pointOn(), which moves the ring of light to the next advised
 * step. Confirming closes the box and passes the set on; the closer passes on nothing.
 */
#include "game/popups/StarBox.h"

#include "utility/Attention.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/hero/hero_quick_select.h"

namespace {

class StarBox final : public ShadeLayer {
public:
    StarBox(std::function<void(const std::set<int>& stars)> chosen, std::set<int> advised)
        : m_advised(std::move(advised))
        , m_frame(addFrame({480, 440}))
        , m_layout(m_frame)
    {
        for (size_t i = 0; i < m_layout.star.size(); i++) {
            m_layout.grade[i]->show(int(i) + 1);
            // The button is captured by value, as i is gone by the time of the tap.
            m_layout.star[i]->onTap([this, star = m_layout.star[i]] {
                star->setSelected(!star->selected());
                pointOn();
            });
        }
        m_layout.allBtn.onTap([this] {
            for (Button* star : m_layout.star)
                star->setSelected(true);
            pointOn();
        });
        m_layout.confirmBtn.onTap([this, chosen] {
            // Indices start at 0 and stars at 1. With nothing selected, an empty set is still
            // handed over.
            std::set<int> stars;
            for (size_t i = 0; i < m_layout.star.size(); i++)
                if (m_layout.star[i]->selected())
                    stars.insert(int(i) + 1);
            close();
            chosen(stars);
        });
        m_layout.closeBtn.onTap([this] { close(); });
        pointOn();
        popUp(m_frame);
    }

private:
    void pointOn()  // The fewest stars first, then on.
    {
        const Node* next = m_advised.empty() ? nullptr : &m_layout.confirmBtn;
        // Going down from the highest, the last match is the lowest advised star not yet selected.
        // With 1 and 3 advised, the ring goes to 1, then to 3, then to the confirm button. Without
        // advice next stays null and nothing is pointed at.
        for (size_t i = m_layout.star.size(); i-- > 0;)
            if (m_advised.contains(int(i) + 1) && !m_layout.star[i]->selected())
                next = m_layout.star[i];
        for (Button* star : m_layout.star)
            pointAt(*star, star == next);
        pointAt(m_layout.confirmBtn, &m_layout.confirmBtn == next);
    }

    const std::set<int> m_advised;
    Node& m_frame;
    HeroHeroQuickSelectLayout m_layout;
};

}

void openStarBox(
    const Node& owner, std::function<void(const std::set<int>& stars)> chosen, std::set<int> advised)
{
    // The answer is bound to the life of the owner, who asked for it, and not to that of this box.
    openPopup(std::make_unique<StarBox>(owner.life().bind(std::move(chosen)), std::move(advised)));
}
