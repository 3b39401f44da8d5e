// A grid whose children pop in, row after row.
#pragma once

#include "engine/Node.h"

#include <memory>
#include <vector>

class TableLayout : public Node {
public:
    TableLayout(float width, float height, int rowNum);  // rowNum: how many stand in a row.

    void addChildEx(std::unique_ptr<Node>);
    const std::vector<Node*>& getNodes() const { return m_nodes; }

private:
    int m_rowNum;
    Node& m_holder;
    std::vector<Node*> m_nodes;
    float m_rows = 0;  // The height of the rows so far, with their gaps.
};
