// The fight against a boss whom many strike at once: the world's dragon, or one that a guild has called. Who
// has such a boss says how the server is asked, and what stands behind the buttons:
//
//     change.show(bossScene(change.game, {.kind = GUILD_QLBOSS_FUBEN, .picture = "boss/qinglong.png", ...},
//         first));
#pragma once

#include "engine/Stage.h"
#include "game/GameConst.h"
#include "network/RequestHelper.h"
#include "network/messages/bossbattle.h"
#include "utility/RewardEntry.h"

#include <functional>
#include <memory>

class Game;
class Refresher;

struct BossHall {
    template <class Reply>
    using Ask = std::function<void(const Node& asker, std::function<void(const Reply&)> answered,
        std::function<void(const Failure&)> failed)>;

    FightType kind = WORLDBOSS_FUBEN;
    std::string picture;

    // Each state that arrives, whoever has asked for it: also after an action whose answer was lost.
    std::function<void(const Node& owner, std::function<void(const BossState&)>)> hear;
    Ask<BossState> look;  // Unseen, as the result; the player waits for what he does.
    Ask<BossResult> result;
    Ask<BossStrike> strike;
    std::function<void(int use, const Node& asker, std::function<void(const BossPaid&)>,
        std::function<void(const Failure&)>)>
        pay;

    std::function<void()> showRanking;
    std::function<void(int bossLevel)> showRewards;
    std::function<void(const BossResult&)> showEnd;
    std::function<void()> leave;
};
std::unique_ptr<Scene> bossScene(Game&, BossHall, const BossState& first);

// Who has done how much damage. What is missing to ten ranks stands there as nobody.
//     openBossRanking(game, note,
//         [](Refresher& refresher, const auto& show) { refresher.keep(worldBoss::rank(), show); });
void openBossRanking(Game&, const std::string& note,
    const std::function<void(Refresher&, std::function<void(const BossRanking&)> show)>& keep);

struct BossTier {
    int id = 0;  // From 1, who strikes last; it decides how the row looks.
    std::string title;
    std::vector<RewardEntry> rewards;
};
void openBossRewards(std::vector<BossTier>);

// How it has ended, and what the player has of it.
struct BossEnd {
    std::string_view slain;  // Behind the name of who struck last.
    std::string_view gone;  // When the boss went by himself.
};
void showBossEnd(const BossResult&, BossEnd words, std::function<void()> leave);

void floatAsBossDoes(Node& figure);
