/*
 * Opens the fights of the challenge dungeons. Each of the four hands openBattle a description:
 * what is fought, how a wave is asked for and what is shown at the end. askFor supplies the asking
 * part around a shared Waves, which sends the same message again with another wave number. Once no
 * wave is left or a request has failed, askAfterFight is called, and a failure also leaves the
 * battle. meetTrueBody alone starts with a wave that has already been answered.
 */
#include "game/challenge/Fights.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/challenge/Robbing.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/ShengjiLayer.h"
#include "network/messages/battle.h"
#include "rules/CampaignRules.h"
#include "rules/RobbingRules.h"

namespace {

// A refusal doesn't say which bags are full. The campaign knows.
void makeRoom(Game& game)
{
    // The field is asked for only because its reply carries fullBags. The request belongs to game
    // and not to the fight, which is already being left when this runs.
    game.server.send(
        getSubLevelList{CampaignRules::fieldOf(CampaignRules::firstStage)}, game,
        [&game](const FieldReply& field) {
            if (!field.fullBags.empty())
                LackBagSpaceLayer::open(game, field.fullBags);
        },
        [](const Failure& failure) { failure.tip(); });
}

// Asks for one wave after the other, for as long as the fight is there.
template <class M> class Waves {
public:
    using Reply = typename M::Reply;
    Waves(Game& game, M message)
        : m_game(game)
        , m_message(std::move(message))
    {
    }
    // Waves is no Node, so it keeps a Life of its own to be the owner of its requests.
    const Life& life() const { return m_life; }

    void ask(int wave, std::function<void(const Reply&)> play)
    {
        // Only npc differs from wave to wave; the rest of the message stays as askFor was given
        // it.
        m_message.npc = wave;
        m_game.server.send(
            m_message, *this,
            [this, play](const Reply& reply) {
                // No request follows the last wave, so askAfterFight is due here, before that wave
                // is played.
                if (!reply.nextWave())
                    askAfterFight(m_game);
                play(reply);
            },
            [this](const Failure& failure) {
                constexpr int s_bagsFull = 800005;
                askAfterFight(m_game);
                leaveBattle();
                failure.tip();
                if (failure.code == s_bagsFull)
                    makeRoom(m_game);
            });
    }

private:
    Game& m_game;
    M m_message;
    Life m_life;
};

template <class M> auto askFor(Game& game, M message)
{
    // Copies of the returned function share this one Waves. It goes with the last copy, and its
    // Life with it.
    const auto waves = std::make_shared<Waves<M>>(game, std::move(message));
    return [waves](int wave, auto play) { waves->ask(wave, std::move(play)); };
}

}

void climbElite(Game& game, int step)
{
    // before is taken while the battle is being opened, so that the result can compare the player
    // with what he was before the rewards.
    openBattle<EliteFought>(game,
        {.kind = JINGYING_FUBEN,
            .id = step,
            .ask = askFor(game, elitePve{.id = step}),
            .ended = [&game, step, before = Progress(game.player)](const EliteFought& reply) {
                showResult(game,
                    {.won = reply.record().isWon(),
                        .name = table<data_jingyingfuben_jingyingfuben>()[step].name,
                        .things = reply.things,
                        .coins = reply.coins,
                        .before = before});
                // A reply without a level counts as 0 and opens nothing. If he began at 30 and the
                // reply says 31, the layer is opened with 30 and 31, after the result.
                if (const int level = reply.level.value_or(0); level > before.level)
                    ShengjiLayer::open(game, before.level, level);
            }});
}

void fightActivity(Game& game, const ActivityFight& fight)
{
    const auto& row = table<data_huodongfuben_huodongfuben>()[fight.activity];
    // The 1 in npc is only a start value, because Waves sets it before each request.
    const actPve message{
        .aid = fight.activity, .sysId = row.sys_id, .npc = 1, .npcLv = fight.difficulty, .fmt = fight.team};
    // The caller's fight may be gone when the battle ends, so difficulty is copied. row belongs to
    // the table and is held by reference.
    openBattle<DungeonFought>(game,
        {.kind = HUODONG_FUBEN,
            .id = fight.activity,
            .ask = askFor(game, message),
            .ended = [&game, &row, difficulty = fight.difficulty, before = Progress(game.player)](
                         const DungeonFought& reply) {
                showResult(game,
                    {.won = reply.record().isWon(),
                        .name = row.name,
                        .difficulty = difficulty,
                        .things = reply.things,
                        .coins = reply.coins,
                        .before = before,
                        .power = reply.power});
            }});
}

void robTheRich(Game& game)
{
    auto band = std::make_unique<RobbingBand>();
    // The callbacks need the band before the scene owns it. Moving the unique_ptr later doesn't
    // move the band itself, so this reference holds for as long as the scene keeps it.
    RobbingBand& shown = *band;
    openBattle<DungeonFought>(game,
        {.kind = HUODONG_FUBEN,
            .id = RobbingRules::dungeon,
            .ask = askFor(game, HuoDongBattle(RobbingRules::dungeon, 1)),
            .damaged = [&shown](int64_t all) { shown.showDamage(all); },
            .round = [&shown](int number) { shown.showRound(number); },
            .ended =
                [&game](const DungeonFought& reply) {
                    // The silver is the first entry of coins; a reply without coins shows 0.
                    showRobbed(reply.damage, reply.coins.empty() ? 0 : reply.coins[0].num);
                }});
    Stage::get().scene()->add(std::move(band), 1);
}

void meetTrueBody(Game& game, const challengeFuben::rbPveBattle& asked, const DungeonFought& first)
{
    // The first reply doesn't pass through Waves::ask, so a fight of a single wave has to be
    // noticed here.
    if (!first.nextWave())
        askAfterFight(game);
    const auto next = askFor(game, asked);
    openBattle<DungeonFought>(game,
        {.kind = ZHENSHEN_FUBEN,
            .id = asked.id,
            .ask =
                [next, first](int wave, auto play) {
                    // Wave 1 plays the reply that is already there, since asking again would send
                    // the fight a second time. From wave 2 on the server is asked. first is copied
                    // into the closure because waves are asked for after this function has
                    // returned.
                    if (wave == 1)
                        play(first);
                    else
                        next(wave, std::move(play));
                },
            .ended =
                [&game, id = asked.id, before = Progress(game.player)](const DungeonFought& reply) {
                    showResult(game,
                        {.won = reply.record().isWon(),
                            .name = table<data_zhenshenfuben_zhenshenfuben>()[id].name,
                            .things = reply.things,
                            .coins = reply.coins,
                            .before = before,
                            .power = reply.power});
                }});
}
