/*
 * Makes a scrolling layer come to rest on whole pages. A touch notes where the view stood, and its
 * end compares that with the pull to choose a neighbour or the same page. Every change goes
 * through toPageByIndex(), which keeps the page in range.
 */
#include "utility/PageScrollLayer.h"

int PageScrollLayer::lastPage() const
{
    // Rounded, so a small error in the sizes doesn't cost a page: 1499 in a view of 500 is still 3
    // pages, the last being 2. Empty content gives page 0.
    const float pages
        = way() == Way::Down ? contentSize().height / size().height : contentSize().width / size().width;
    return std::max(0, int(std::lround(pages)) - 1);
}

float PageScrollLayer::passed() const
{
    return way() == Way::Down ? (offset().y - leastOffset().y) / size().height : -offset().x / size().width;
}

void PageScrollLayer::toPageByIndex(int page, bool animated)
{
    m_page = std::clamp(page, 0, lastPage());
    const float before = float(m_page);
    setOffset(way() == Way::Down ? Vec2{0, leastOffset().y + before * size().height}
                                 : Vec2{-before * size().width, 0},
        animated);
}

Touched PageScrollLayer::touchBegan(const Touch& touch)
{
    m_passedBefore = passed();
    return CScrollLayer::touchBegan(touch);
}

// Pulled far enough, the next page comes; otherwise the same one comes back.
void PageScrollLayer::touchCancelled()
{
    CScrollLayer::touchCancelled();
    const float enough = way() == Way::Down ? 1 / 4.f : 1 / 3.f;
    const float pulled = (passed() - m_passedBefore) / enough;
    // The cast cuts towards zero. Downwards, a pull of 0.2 pages gives 0.8 and stays, 0.3 gives
    // 1.2 and turns one page. The clamp allows one page a touch.
    toPageByIndex(getCurrentPage() + int(std::clamp(pulled, -1.f, 1.f)));
}

bool PageScrollLayer::wheelTurned(Vec2, float notches)
{
    const int before = getCurrentPage();
    toPageByIndex(before + (notches < 0 ? 1 : -1));
    // False at either end, where the clamp left the page as it was.
    return getCurrentPage() != before;
}
