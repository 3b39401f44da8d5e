/*
 * Shows rewards in rows of five and calls confirmFunc when the box closes. With burst(), a layer
 * with the light opens first, and the box comes over it when the animation reports a frame or the
 * player touches. Closing then runs backwards: the box confirms, which closes the light's layer,
 * and what the caller wanted to hear hangs on that layer.
 */
#include "game/popups/RewardMsgBox.h"

#include "constant/SfxName.h"
#include "data/Texts.h"
#include "engine/Log.h"
#include "utility/Effects.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

namespace {

// The light behind the box. It stays open below it, with a second animation added, until the box
// confirms.
class Burst final : public ShadeLayer {
public:
    Burst(Game& game, RewardMsgBox::Params box)
        : m_game(game)
        , m_box(std::move(box))
    {
        setTouchFunc([this] { open(); });
        play({.armaName = "xiakejinjie_qishou", .frameFunc = [this] { open(); }});
    }

private:
    void back() override { open(); }
    void open()
    {
        // A touch, the back key and the animation can each lead here; only the first opens the
        // box, as m_box is moved away.
        if (std::exchange(m_isOpen, true))
            return;
        play({.armaName = "xiakejinjie_xunhuan"});
        // With nothing to show, RewardMsgBox::open calls this at once, so the light doesn't stay
        // behind alone.
        m_box.confirmFunc = life().bind([this] { close(); });
        RewardMsgBox::open(m_game, std::move(m_box));
    }
    void play(ResMgr::Arma arma)
    {
        Figure& figure = add(ResMgr::createArma(std::move(arma)));
        figure.setPosition(size().width / 2, size().height / 2);
        figure.setScale(0.6f);
    }

    Game& m_game;
    RewardMsgBox::Params m_box;
    bool m_isOpen = false;
};

}

void RewardMsgBox::burst(Game& game, Params params)
{
    // Taken out before params is moved, since the order in which arguments are evaluated isn't
    // fixed. It also leaves confirmFunc free for Burst to set.
    auto closed = std::exchange(params.confirmFunc, {});
    openPopup(std::make_unique<Burst>(game, std::move(params)), std::move(closed));
}

void RewardMsgBox::open(Game& game, Params params)
{
    if (!params.cellDatas.empty())
        openPopup(std::make_unique<RewardMsgBox>(game, std::move(params)));
    else if (params.confirmFunc)
        params.confirmFunc();
}

// The rows are rounded up: 5 things give (5 + 4) / 5 = 1, 6 give 2. The frame's height depends on
// m_rows, and m_rows on m_params, so these have to stay declared in this order.
RewardMsgBox::RewardMsgBox(Game& game, Params params)
    : m_params(std::move(params))
    , m_rows((int(m_params.cellDatas.size()) + RewardItemGroup::most - 1) / RewardItemGroup::most)
    , m_frame(addFrame({563, m_rows > 1 ? 424.f : 304.f}))
    , m_layout(m_frame)
{
    m_layout.title.setText(common::wordsOf(m_params.title));
    m_layout.confirmBtn.onTap([this] { close(); });
    popUp(m_frame);
    ResMgr::playSfx(SFX_NAME::u_jianghulu);
    fillList(game);
}

std::span<const RewardEntry> RewardMsgBox::row(int index) const
{
    const std::span all(m_params.cellDatas);
    const size_t first = size_t(index) * RewardItemGroup::most;
    // The last row may be shorter: of 11 things, row 2 begins at 10 and holds min(5, 1) = 1. The
    // index must be below m_rows, or first could lie beyond the end.
    return all.subspan(first, std::min<size_t>(RewardItemGroup::most, all.size() - first));
}

void RewardMsgBox::fillList(Game& game)
{
    // A few things stand in the middle, many in columns.
    const auto [width, height] = RewardItem::cellSize;
    // Three things make a list 3 * 95 = 285 wide, which is then centred; from two rows on it is
    // always 475, so that a short last row keeps to the columns.
    const float rowWidth = width * (m_rows > 1 ? RewardItemGroup::most : m_params.cellDatas.size());
    auto& list = m_layout.listView.add<TableViewExt>(TableViewExt::Params{
        .size = {rowWidth, std::min(height * float(m_rows), m_layout.listView.size().height)},
        .direction = Scroll::Way::Down,
        .createFunc = [this, &game](int i) { return std::make_unique<RewardItemGroup>(game, row(i)); },
        .refreshFunc = [this](Node& cell, int i) { static_cast<RewardItemGroup&>(cell).refresh(row(i)); },
        .cellNum = m_rows,
        .cellSize = {rowWidth, height}});
    list.setAnchor(0.5f, 0.5f);
    list.setPosition(m_layout.listView.size().width / 2, m_layout.listView.size().height / 2);

    std::vector<Node*> seen;
    for (int i = 0; i < m_rows; i++)
        if (auto* group = static_cast<RewardItemGroup*>(list.cellAtIndex(i)))
            seen.insert(seen.end(), group->items().begin(), group->items().end());
    seen.push_back(&m_layout.confirmBtn);
    showOneByOne(*this, seen);
}

void RewardMsgBox::close()
{
    // Emptied before the call, so that closing twice confirms only once. The function runs before
    // the box itself closes.
    if (const auto confirmed = std::exchange(m_params.confirmFunc, {}))
        guarded(confirmed);
    ShadeLayer::close();
}
