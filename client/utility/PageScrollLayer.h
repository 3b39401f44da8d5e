// Pages of cells, of which one is seen at a time. Pages count from 0.
#pragma once

#include "utility/CScrollLayer.h"

class PageScrollLayer : public CScrollLayer {
public:
    using CScrollLayer::CScrollLayer;  // With a page's size.

    int getCurrentPage() const { return std::min(m_page, lastPage()); }  // The last one may have gone.
    void toPageByIndex(int page, bool animated = true);

    Touched touchBegan(const Touch&) override;
    void touchCancelled() override;
    bool wheelTurned(Vec2 at, float notches) override;

private:
    int lastPage() const;
    float passed() const;  // How many pages lie before the view; between two pages it isn't whole.

    int m_page = 0;
    float m_passedBefore = 0;  // When the touch began.
};
