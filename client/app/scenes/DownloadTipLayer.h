// Says that a resource update is ready; the player goes on when he has read it.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/public/update_tip.h"

class DownloadTipLayer : public ShadeLayer {
public:
    DownloadTipLayer(int64_t bytes, std::function<void()> accepted);

protected:
    void back() override { }  // Without the update there is no way on.

private:
    PublicUpdateTipLayout m_layout{*this};
};

// "4KB", "3.00M"
std::string sizeText(int64_t bytes);
