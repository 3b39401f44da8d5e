// A piece of equipment has reached the next class of quenching. A touch closes it.
#pragma once

#include "network/messages/Records.h"
#include "network/messages/quench.h"
#include "utility/ShadeLayer.h"

#include "layouts/lianhualu/culian_levelup.h"

class QuenchClassUp final : public ShadeLayer {
public:
    QuenchClassUp(const EquipRecord&, const zhuangbeiculian::QuenchRecord& before);

private:
    void show(size_t row, std::string_view name, int64_t before, int64_t after);

    LianhualuCulianLevelupLayout m_layout{*this};
};
