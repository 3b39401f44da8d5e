// The rewards that the server keeps for the player, taken one by one or all at once.
#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "engine/Notices.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/popups/RewardMsgBox.h"
#include "game/reward/RewardCenterCell.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/reward/reward_center_bg.h"

#include <set>

namespace {

// m_records is the list as the server last sent it, and m_taken marks those of its ids that were
// taken since. Taking a reward only adds a mark, so its row stays, shown as taken, until the next
// list comes.
class RewardCenterLayer final : public ShadeLayer {
public:
    RewardCenterLayer(Game& game, const rewardCenter::Waiting& waiting)
        : m_game(game)
        , m_list(addRows<RewardCenterCell>(
              m_layout.listView, 0,
              [this](RewardCenterCell& row, int index) {
                  const auto& record = m_records[size_t(index)];
                  row.refresh(record, m_taken.contains(record.id));
              },
              [this] {
                  return std::make_unique<RewardCenterCell>(m_game, [this](int record) { take(record); });
              }))
    {
        // The handlers and the list's functions use members, and the first fill comes last, when
        // all of them are in place.
        m_layout.tag_close.onTap([this] { close(); });
        m_layout.collect_all_btn.onTap([this] { takeAll(); });
        // Also after an answer was lost and nobody knows what has been taken.
        m_game.server.onReply<rewardCenter::Waiting>(
            *this, [this](const rewardCenter::Waiting& reply) { show(reply); });
        show(waiting);
    }

private:
    void show(const rewardCenter::Waiting& waiting)
    {
        m_records = waiting.records;
        // A new list holds what still waits, so marks made against the old one must not be counted
        // against it.
        m_taken.clear();
        m_list.resetListByNumChange(int(m_records.size()));
        m_list.reloadData();
        count();
    }
    void count()
    {
        // The difference cannot fall below zero, as the marks are ids out of m_records. With three
        // records and one mark it is 2.
        const int left = int(m_records.size() - m_taken.size());
        m_layout.reward_count_label.setText(common::getLanguageString("@CurrentRewardNum", left));
        m_layout.collect_all_btn.setEnabled(left > 0);
        // The player's number is set before the notice goes out, because EventIcons reads it when
        // it hears the notice.
        m_game.player.setRewardcenterNum(left);
        Notices::post(NoticeKey::MainMenuScene_RewardCenter);
    }
    void take(int record)
    {
        ask({rewardCenter::getReward::One, std::to_string(record)}, [this, record](const auto&) {
            m_taken.insert(record);
            m_list.reloadData();
            count();
        });
    }
    void takeAll()
    {
        ask({rewardCenter::getReward::All, ""}, [this](const std::vector<RewardTriple>& things) {
            // Everything shown is marked, so count() comes to 0 and the icon at home is told
            // before the popup closes.
            for (const auto& record : m_records)
                m_taken.insert(record.id);
            count();
            // Kept in a local so that no member is needed after close().
            Game& game = m_game;
            close();
            RewardMsgBox::open(game, things);
        });
    }
    // Sends a claim for one reward or for all. The given function runs only if no bag was full.
    // Otherwise the player is led to make room, no mark is set, and the same claim can be tried
    // again.
    void ask(
        const rewardCenter::getReward& message, std::function<void(const std::vector<RewardTriple>&)> taken)
    {
        m_game.server.send(
            message, *this,
            [this, taken](const rewardCenter::Fetched& reply) {
                if (reply.fullBags.empty())
                    taken(reply.rewards);
                else
                    LackBagSpaceLayer::open(m_game, reply.fullBags);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    std::vector<rewardCenter::Waiting::Record> m_records;
    std::set<int> m_taken;  // Of these.
    RewardRewardCenterBgLayout m_layout{*this};
    // Declared last because it is built from m_layout, and its functions read m_records and
    // m_taken.
    TableViewExt& m_list;
};

const RewardLayer<RewardLayerMgrType::rewardCenter> centre(
    [](Game& game, const rewardCenter::Waiting& waiting) {
        return std::make_unique<RewardCenterLayer>(game, waiting);
    });

}
