// What is given for reaching levels.
#include "data/Texts.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/reward/GiftList.h"

namespace {

using namespace levelReward;

class LevelGifts final : public GiftList {
public:
    LevelGifts(Game& game, const Levels& levels)
        : GiftList(game, "@LevelReward")
    {
        // A list that comes later takes the same way through hear() as the first one, so the rows
        // are rebuilt from it in full.
        game.server.onReply<Levels>(*this, [this](const Levels& now) { hear(now); });
        hear(levels);
        startAtNext();
    }

private:
    void hear(const Levels& levels)
    {
        m_levels = levels;
        showLevels();
    }
    void showLevels()
    {
        std::vector<Gift> gifts;
        for (const Levels::Level& gift : m_levels.levels)
            gifts.push_back({gift.level, common::getLanguageString("@BetRewardReceive", gift.level),
                rewardEntries(gift.item), claimOf(gift.level, m_game.player.m_level, m_levels.taken)});
        show(std::move(gifts));
    }
    void take(int row) override
    {
        // The row is an index into m_levels.levels, because showLevels() makes one gift for each
        // entry in the same order. The level is copied now, since another list may replace
        // m_levels before the answer comes.
        const int level = m_levels.levels[size_t(row)].level;
        send(getReward{level}, row, [this, level] {
            m_levels.taken.push_back(level);
            showLevels();
            Player& player = m_game.player;
            player.m_dengjilibao = player.m_dengjilibao - 1;
            // Of ten levels, nine taken still leave this true, and the tenth makes it false.
            // EventIcons::showGifts() hides its icon by it.
            player.m_isSHowDengjiLibao = m_levels.taken.size() < m_levels.levels.size();
        });
    }

    Levels m_levels;
};

const RewardLayer<RewardLayerMgrType::levelReward> layer(
    [](Game& game, const Levels& levels) { return std::make_unique<LevelGifts>(game, levels); });

}
