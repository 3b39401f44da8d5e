/*
 * Builds a question box around ready-made rows and routes its answers. The constructor stacks the
 * rows in a column, measures it, sizes the frame from that, binds the layout to the frame and only
 * then moves the column inside. Confirming runs confirmFunc or closes the box, while the cancel
 * button ends in refuse(). The close button and the Back key share back(), which falls through to
 * refuse() unless the caller gave a backFunc.
 */
#include "utility/MsgBoxEx.h"

#include "data/Texts.h"
#include "utility/Arrange.h"
#include "utility/Motion.h"

static std::unique_ptr<Row> columnOf(std::vector<MsgBoxEx::Row> rows)
{
    auto column = std::make_unique<Row>(true, 14);
    for (auto& row : rows)
        column->add(getArrangedNode(std::move(row)));
    return column;
}

// A box with one or two rows is as large as every question; more or longer ones widen it up to the screen's
// edges.
static Size sizeAround(Size rows)
{
    // Rows of 450 by 120 give a box of 550 by 330. Rows 600 wide would ask for 700 and get 616,
    // and layRows() then shrinks them to fit.
    return {std::clamp(rows.width + 100, 500.f, 616.f), std::max(300.f, rows.height + 210)};
}

// The order of the members matters: the rows must exist before the frame can be measured around
// them, and the layout needs the frame. resTable is moved out here, so m_params holds no rows
// afterwards.
MsgBoxEx::MsgBoxEx(Params params)
    : m_params(std::move(params))
    , m_rows(add(columnOf(std::move(m_params.resTable))))
    , m_frame(addFrame(sizeAround(m_rows.size())))
    , m_layout(m_frame)
{
    popUp(m_frame);
    layRows();
    for (Button* answer : {&m_layout.cancel_btn, &m_layout.confirm_btn})
        answer->setInterval(500ms);  // The box may stay open, and a double click is one answer.
    if (!m_params.cancelName.empty())
        m_layout.cancel_btn.setTitle(common::wordsOf(m_params.cancelName));
    if (!m_params.confirmName.empty())
        m_layout.confirm_btn.setTitle(common::wordsOf(m_params.confirmName));
    if (m_params.hasOneAnswer) {
        m_layout.confirm_btn.hide();
        m_layout.cancel_btn.setAnchor(0.5f, 0);
        m_layout.cancel_btn.setPosition(m_frame.size().width / 2, m_layout.cancel_btn.position().y);
    }
    m_layout.backBtn.setVisible(m_params.showClose);
    m_layout.backBtn.onTap([this] { back(); });
    m_layout.cancel_btn.onTap([this] { refuse(); });
    m_layout.confirm_btn.onTap([this] {
        if (m_params.confirmFunc)
            m_params.confirmFunc(*this);
        else
            close();
    });
}

void MsgBoxEx::layRows()
{
    // Both sizes are read before scaling. The column is only ever shrunk: 600 in a place 480 wide
    // gives 0.8, while a narrower one keeps scale 1.
    const Size place = m_layout.inner_node.size(), rows = m_rows.size();
    m_rows.setAnchor(0.5f, 0.5f);
    m_rows.setPosition(place.width / 2, place.height / 2);
    m_rows.setScale(rows.width > place.width ? place.width / rows.width : 1);
    // Until now the column was a direct child of the box. It is the same node that moves, so
    // m_rows stays valid.
    m_layout.inner_node.add(m_rows.take());
}

void MsgBoxEx::refuse()
{
    // Copied first, because closing may end the box and its members with it.
    const auto listener = m_params.closeListener;
    if (m_params.closeFunc)
        m_params.closeFunc(*this);
    else
        close();
    if (listener)
        listener();
}

void MsgBoxEx::back()
{
    // With a backFunc, refuse() is skipped, so neither closeFunc nor closeListener is called from
    // here.
    if (!m_params.backFunc)
        return refuse();
    m_params.backFunc(*this);
    close();
}
