/*
 * Fills the window of a points chest once, from its parameters: the title, the points needed, the
 * state of the button and the row of contents. The box sends nothing itself; a press on the button
 * closes it and then calls the opener's function. Its parameters are constant, so the cells can
 * keep reading from them by index.
 */
#include "game/popups/JifenRewordBox.h"

#include "data/Texts.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

void JifenRewordBox::open(Game& game, Params params)
{
    openPopup(std::make_unique<JifenRewordBox>(game, std::move(params)));
}

JifenRewordBox::JifenRewordBox(Game& game, Params params)
    : m_params(std::move(params))
{
    if (!m_params.titleDis.empty())
        m_layout.titleLabel.setText(common::wordsOf(m_params.titleDis));
    m_layout.scoreLabel.setText(std::to_string(m_params.num));
    m_layout.taken.setVisible(m_params.taken);
    m_layout.okBtn.setVisible(!m_params.taken);
    // Exactly enough will do: a chest of 50 opens at 50 points, not at 49.
    m_layout.okBtn.setEnabled(m_params.jifen >= m_params.num);
    m_layout.okBtn.onTap([this] {
        // Copied before closing, so that the call needs nothing of a box that may be gone by then.
        const auto confirmed = m_params.confirmFunc;
        close();
        if (confirmed)
            confirmed();
    });
    m_layout.closeBtn.onTap([this] { close(); });
    fillList(game);
    popUp(m_frame);
}

// A few things stand in the middle.
void JifenRewordBox::fillList(Game& game)
{
    // The list is as wide as its cells, up to the width of the place. With cells of 100 in a place
    // of 400, three things make a list of 300 in the middle, and six one of 400 that scrolls.
    const Size place = m_layout.listView.size(), cell = RewardItem::cellSize;
    auto& list = m_layout.listView.add<TableViewExt>(TableViewExt::Params{
        .size = {std::min(place.width, cell.width * float(m_params.cellDatas.size())), cell.height},
        .createFunc
        = [this, &game](int i) { return std::make_unique<RewardItem>(game, m_params.cellDatas[size_t(i)]); },
        .refreshFunc = [this](Node& item,
                           int i) { static_cast<RewardItem&>(item).refresh(m_params.cellDatas[size_t(i)]); },
        .cellNum = int(m_params.cellDatas.size()),
        .cellSize = cell});
    list.setAnchor(0.5f, 0.5f);
    list.setPosition(place.width / 2, place.height / 2);
}
