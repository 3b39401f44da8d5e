/*
 * Turns table rows into fighters, either one card alone or a whole line-up. The line-up starts
 * from the plain cards, then sets level and boss marks and scales the four base attributes by
 * grade.
 */
#include "rules/Enemies.h"

#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "data/data_npc_npc.h"

Fighter enemyOf(int id, int place)
{
    const data_card_card& card = ResMgr::getCardData(id);
    Fighter enemy{.card = id,
        .star = card.star[0],
        .place = place,
        .rage = card.anger[0],
        .skill = card.skill[0],
        .angerSkill = card.angerSkill[0]};
    // Relies on the four base attributes having consecutive numbers from Life on, in the order of
    // the card's base values.
    for (int i = 0; i < 4; i++)
        enemy.attributes[Fighter::Life + i] = card.base[size_t(i)];
    enemy.life = enemy[Fighter::Life];
    return enemy;
}

std::vector<Fighter> enemies(int id, int grade)
{
    const data_npc_npc& lineUp = table<data_npc_npc>()[id];
    const auto& [life, attack, defence] = [&] {  // In thousandths of what their cards say.
        // A grade below 1 counts as the first, one beyond the table as the last.
        const auto& strength = lineUp.strength[std::clamp(grade, 1, int(lineUp.strength.size())) - 1];
        return std::array{strength[0], strength[1], strength[2]};
    }();

    std::vector<Fighter> enemies;
    const std::array cards{lineUp.npc1, lineUp.npc2, lineUp.npc3, lineUp.npc4, lineUp.npc5, lineUp.npc6};
    for (int place = 1; place <= int(cards.size()); place++) {
        const int id = cards[size_t(place - 1)].value_or(0);
        // An empty place is skipped but still counted, so the fighters keep their places: with
        // only 1, 3 and 5 filled, the third fighter stands at 5.
        if (!id)
            continue;
        Fighter& enemy = enemies.emplace_back(enemyOf(id, place));
        enemy.level = int(lineUp.level);
        const auto boss = std::ranges::find(lineUp.pos, place) - lineUp.pos.begin();
        if (boss < std::ssize(lineUp.pos)) {
            enemy.isBoss = true;
            // Positions and scales run in parallel, so the boss's index in one finds his scale in
            // the other.
            enemy.scale = lineUp.scale[boss];
        }
        const std::array shares{life, attack, defence, defence};
        // A base of 500 with a share of 1300 becomes 650. Both defences use the same share.
        for (size_t i = 0; i < shares.size(); i++)
            enemy.attributes[Fighter::Life + int(i)] = enemy[Fighter::Life + int(i)] * shares[i] / 1000;
        // Set again, because enemyOf filled it with the life before scaling.
        enemy.life = enemy[Fighter::Life];
    }
    return enemies;
}
