#include "game/popups/StarBox.h"

#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/hero/hero_quick_select.h"

namespace {

class StarBox final : public ShadeLayer {
public:
    explicit StarBox(std::function<void(const std::set<int>& stars)> chosen)
        : m_frame(addFrame({480, 440}))
        , m_layout(m_frame)
    {
        for (size_t i = 0; i < m_layout.star.size(); i++) {
            m_layout.grade[i]->show(int(i) + 1);
            m_layout.star[i]->onTap([star = m_layout.star[i]] { star->setSelected(!star->selected()); });
        }
        m_layout.allBtn.onTap([this] {
            for (Button* star : m_layout.star)
                star->setSelected(true);
        });
        m_layout.confirmBtn.onTap([this, chosen] {
            std::set<int> stars;
            for (size_t i = 0; i < m_layout.star.size(); i++)
                if (m_layout.star[i]->selected())
                    stars.insert(int(i) + 1);
            close();
            chosen(stars);
        });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    Node& m_frame;
    HeroHeroQuickSelectLayout m_layout;
};

}

void openStarBox(const Node& owner, std::function<void(const std::set<int>& stars)> chosen)
{
    openPopup(std::make_unique<StarBox>(owner.life().bind(std::move(chosen))));
}
