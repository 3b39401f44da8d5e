// A field on the map of its world: its picture, how many stars it has brought, and whether it is open.
#pragma once

#include "engine/Figure.h"

#include "layouts/fuben/big_map_field.h"

#include <functional>

class MapModel;
struct data_field_field;

class FieldButton final : public Node {
public:
    // Without a function it is a part of the picture.
    explicit FieldButton(const data_field_field&, std::function<void()> enter = {});

    // Now he goes on there. An arrow tells so, unless he is led elsewhere first.
    void refresh(const MapModel&, int now, bool isLedThere = true);
    int id() const;

private:
    void mark(bool isPointedAt, bool isClosed, bool isNew);
    void clearClouds();

    const data_field_field& m_row;
    const bool m_alive;
    FubenBigMapFieldLayout m_layout{*this};
};
