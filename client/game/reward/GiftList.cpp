/*
 * The common part of the gift lists: it shows rows, finds the one to start with and deals with the
 * answer to a taken gift. A tap goes from the row to the derived list's take(), which can use
 * send(); the reply comes back to answered(). Rows hold no gifts of their own but are refreshed
 * from m_gifts by index.
 */
#include "game/reward/GiftList.h"

#include "data/Texts.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "utility/Guide.h"
#include "utility/Motion.h"

#include "layouts/reward/daily_login_item.h"

#include <algorithm>

namespace {

class GiftRow final : public Node {
public:
    GiftRow(Game& game, std::function<void(int row)> take, std::string_view guide)
        : m_guide(guide)
        , m_things(m_layout.rewards.add<RewardItemGroup>(
              game, Size{RewardItem::cellSize.width * RewardItemGroup::most, m_layout.rewards.size().height}))
    {
        // The row number is read at the tap and not captured, since refresh() can give the same
        // row another gift.
        m_layout.rewardBtn.onTap([this, take] { take(m_row); });
    }
    void refresh(const Gift& gift, int row)
    {
        m_row = row;
        m_layout.index.setText(gift.title);
        m_layout.ready.setVisible(gift.state == Claim::Ready);
        m_layout.rewardBtn.show(gift.state);
        m_things.refresh(gift.things);
        // Set on each refresh, so that a row which carried the guide for a ready gift loses it
        // when it shows another.
        guided(*m_layout.rewardBtn.find("takeBtn"), gift.state == Claim::Ready ? m_guide : "");
    }

private:
    const std::string_view m_guide;
    int m_row = 0;
    RewardDailyLoginItemLayout m_layout{*this};
    RewardItemGroup& m_things;
};

}

// The rows keep keys.take as a view, so its characters must outlive the list.
GiftList::GiftList(Game& game, std::string_view title, Guided keys)
    : m_game(game)
    , m_list(addRows<GiftRow>(
          m_layout.listView, 0, [this](GiftRow& row, int i) { row.refresh(m_gifts[size_t(i)], i); },
          [this, keys] {
              return std::make_unique<GiftRow>(
                  m_game, [this](int row) { take(row); }, keys.take);
          }))
{
    m_layout.titleLabel.setText(common::wordsOf(title));
    m_layout.tag_close.onTap([this] { close(); });
    guided(m_layout.tag_close, keys.close);
    popUp(m_layout.window);
}

void GiftList::show(std::vector<Gift> gifts)
{
    // The gifts must be in place before the list is reset and reloaded, because refreshing a row
    // reads them.
    m_gifts = std::move(gifts);
    m_list.resetListByNumChange(int(m_gifts.size()));
    m_list.reloadData();
}

void GiftList::startAt(int row)
{
    m_list.showFromTop(row);
    screenReady();
}

void GiftList::startAtNext()
{
    // Ready gifts come first, the lowest step ahead; then the first in the list that is for later;
    // then the rest. With step 1 taken, 2 ready and 3 for later, it starts at row 1. Among equals
    // the first wins, so a list with everything taken starts at row 0, as does an empty one.
    const auto next = std::ranges::min_element(m_gifts, {}, [](const Gift& gift) {
        return gift.state == Claim::Ready ? std::pair(0, gift.step)
            : gift.state == Claim::Later  ? std::pair(1, 0)
                                          : std::pair(2, 0);
    });
    startAt(int(next - m_gifts.begin()));
}

void GiftList::answered(
    const GiftReply& reply, const std::vector<RewardEntry>& things, const std::function<void()>& taken)
{
    if (!reply.fullBags.empty())  // Others of the list may fit all the same.
        return LackBagSpaceLayer::open(m_game, reply.fullBags);
    // Runs once the bags are known to have had room, and before the reward is shown. With a full
    // bag it doesn't run, so the gift isn't marked as taken.
    taken();
    RewardMsgBox::open(m_game, {.cellDatas = things, .confirmFunc = screenReady});
}
