#include "utility/MsgBoxEx.h"

#include "utility/Arrange.h"
#include "utility/Motion.h"

MsgBoxEx::MsgBoxEx(Params params)
    : m_params(std::move(params))
    , m_frame(addFrame(m_params.size))
    , m_layout(m_frame)
{
    popUp(m_frame);
    layRows();
    m_layout.backBtn.setVisible(m_params.showClose);
    m_layout.backBtn.onTap([this] { back(); });
    m_layout.cancel_btn.onTap([this] { refuse(); });
    m_layout.confirm_btn.onTap([this] {
        if (m_params.confirmFunc)
            m_params.confirmFunc(*this);
        else
            remove();
    });
}

void MsgBoxEx::layRows()
{
    // Where the rows' base lines stand, as parts of the height.
    static const std::vector<std::vector<float>> s_shares{
        {0.5f}, {0.6f, 0.4f}, {0.7f, 0.45f, 0.2f}, {0.7f, 0.5f, 0.3f, 0.1f}};
    const size_t count = std::min(m_params.resTable.size(), s_shares.size());
    const Size inner = m_layout.inner_node.size();
    for (size_t i = 0; i < count; i++) {
        auto row = getArrangedNode(std::move(m_params.resTable[i]));
        row->setPosition((inner.width - row->rowWidth) / 2, s_shares[count - 1][i] * inner.height);
        m_layout.inner_node.add(std::move(row));
    }
    m_params.resTable.clear();
}

void MsgBoxEx::refuse()
{
    const auto listener = m_params.closeListener;
    if (m_params.closeFunc)
        m_params.closeFunc(*this);
    else
        remove();
    if (listener)
        listener();
}

void MsgBoxEx::back()
{
    if (!m_params.backFunc)
        return refuse();
    m_params.backFunc(*this);
    remove();
}
