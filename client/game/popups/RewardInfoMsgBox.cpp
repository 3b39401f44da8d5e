/*
 * Lists bought things in a box whose height follows their number. The counts are multiplied first,
 * then the frame is sized, then the rows are filled from m_things, which stays unchanged while the
 * box lives.
 */
#include "game/popups/RewardInfoMsgBox.h"

#include "constant/SfxName.h"
#include "engine/Stage.h"
#include "utility/Effects.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

static std::vector<RewardEntry> times(int num, std::vector<RewardEntry> things)
{
    for (RewardEntry& thing : things)
        thing = thing.times(num);
    return things;
}

// As high as its rows, but the screen below it stays in sight.
static Size sizeFor(size_t rows)
{
    // Three rows give 160 + 411 = 571. On a screen 960 high the rows get at most 960 - 260 - 160 =
    // 540, so four (548) make the box 700 high and have to scroll.
    constexpr float row = 137, around = 160, leftFree = 260;
    return {563, around + std::min(row * float(rows), Stage::get().size().height - leftFree - around)};
}

void RewardInfoMsgBox::open(Game& game, Params params)
{
    if (!params.cellDatas.empty())
        openPopup(std::make_unique<RewardInfoMsgBox>(game, std::move(params)));
}

// The frame's size needs m_things, which therefore has to stay declared before m_frame.
RewardInfoMsgBox::RewardInfoMsgBox(Game& game, Params params)
    : m_things(times(params.num, std::move(params.cellDatas)))
    , m_frame(addFrame(sizeFor(m_things.size())))
    , m_layout(m_frame)
{
    for (Button* button : {&m_layout.confirmBtn, &m_layout.closeBtn})
        button->onTap([this] { close(); });
    addRows<RewardInfoCell>(
        m_layout.listView, int(m_things.size()),
        [this](RewardInfoCell& cell, int i) { cell.refresh(m_things[size_t(i)]); },
        [&game] { return std::make_unique<RewardInfoCell>(game); });
    popUp(m_frame);
    ResMgr::playSfx(SFX_NAME::u_jianghulu);
}
