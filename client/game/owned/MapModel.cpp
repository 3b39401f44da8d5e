/*
 * Holds campaign progress as the server told it and carries it forward after each fight, so that
 * screens needn't ask again. Replies fill the maps of fields and stars; won() then applies the
 * same changes locally, in the order stars, boxes, defeats, next stage. Fields that were not
 * loaded are left out of this and come with their own reply. Defeats are the one part that
 * outlives the session: they are written to Settings under a key for this player and server.
 */
#include "game/owned/MapModel.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "engine/Clock.h"
#include "engine/Date.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "game/GameModel.h"
#include "rules/CampaignRules.h"

#include <cmath>
#include <sstream>

static std::string defeatsMemo(const Player& player)
{
    return "defeats_" + player.m_uid + "_" + std::to_string(player.m_serverID);
}

MapModel::MapModel(Game& game)
    : m_game(game)
{
    // The order of the four numbers must match keepDefeats(). From an empty text nothing is read,
    // and the fields keep their defaults.
    std::istringstream(Settings::text(defeatsMemo(game.player))) >> m_defeats.stage >> m_defeats.times
        >> m_defeats.power >> m_defeats.older;
    game.server.onReply<getLevelList>(
        *this, [this](const WorldReply& reply, const getLevelList& asked) { hear(reply, asked); });
    game.server.onReply<getSubLevelList>(
        *this, [this](const FieldReply& reply, const getSubLevelList& asked) {
            // The day is stored with the reply, since the tries left in it count for that day
            // only.
            m_fields.insert_or_assign(asked.id, Day{reply, today()});
            setSweepWait(reply.state.secWait);
            sweepPrice = reply.state.cdClrCnt;
            fullBags = reply.fullBags;
            changed.emit();
        });
    game.server.onReply<getBattleReward>(
        *this, [this](const BoxTaken& reply, const getBattleReward& asked) { hear(reply, asked); });
}

int MapModel::newestWon() const
{
    return level ? CampaignRules::before(level) : 0;
}

int MapModel::newestOpen() const
{
    const auto& fields = table<data_field_field>();
    int field = subMap;
    // Steps back through the preceding fields until one allows his level. With 1201 as the
    // furthest field, a player of level 17 ends up in world 11, while one of level 20 stays at
    // 1201. If no field is left, the result is 0.
    while (field && fields.get(field).level > m_game.player.m_level)
        field = fields.get(field).prefield.value_or(0);
    return field;
}

bool MapModel::isTooYoung() const
{
    return newestOpen() < subMap;
}

const std::map<int, int>* MapModel::stars(int world) const
{
    const auto found = m_stars.find(world);
    return found == m_stars.end() ? nullptr : &found->second;
}

// By the server's clock, which may show another day than this device's.
int MapModel::today() const
{
    return Date::day(std::time_t(m_game.get<GameModel>().getServerTimeInSec()));
}

const FieldReply* MapModel::field(int id)
{
    const auto found = m_fields.find(id);
    if (found == m_fields.end())
        return nullptr;
    auto& [field, day] = found->second;
    if (std::exchange(day, today()) != day)
        for (auto& [stage, state] : field.stages) {
            const auto& row = table<data_battle_battle>().get(stage);
            // Only the tries are filled up from the table; the stars he has won stay.
            state.cnt = row.number;
            state.max = std::min(row.lianzhan, row.number);
        }
    return &field;
}

StageState MapModel::stage(int id)
{
    const FieldReply* known = field(CampaignRules::fieldOf(id));
    // The empty iterator only stands in for an unknown field. It is never compared, because !known
    // is tested first.
    const auto found = known ? known->stages.find(id) : std::map<int, StageState>::const_iterator();
    return !known || found == known->stages.end() ? StageState() : found->second;
}

bool MapModel::isExhausted(int id)
{
    // A field that wasn't loaded counts as not exhausted, so the field is checked before the
    // stage.
    return field(CampaignRules::fieldOf(id)) && stage(id).cnt == 0;
}

bool MapModel::hasBox(int place) const
{
    // Fields have four digits and worlds two, so one number serves for both: 1101 matches itself,
    // 11 matches it through the division by 100.
    return std::ranges::any_of(m_fieldsWithBox, [place](const auto& field) {
        return field.second && (field.first == place || field.first / 100 == place);
    });
}

void MapModel::lookAhead()
{
    // The handlers are empty because the listener set up in the constructor stores the reply. A
    // failure is passed over: nobody is waiting for this.
    m_game.server.poll(
        getLevelList(), *this, [](const WorldReply&) {}, [](const Failure&) {});
}

int MapModel::sweepWait() const
{
    // Rounded up, so that 0.2 seconds left still show as 1, and 0 means that the wait is over.
    return int(std::ceil(std::max(0., m_sweepFrom - Clock::steady())));
}

void MapModel::setSweepWait(int seconds)
{
    m_sweepFrom = Clock::steady() + seconds;
}

void MapModel::won(int id, int grade, int times)
{
    const auto& row = table<data_battle_battle>().get(id);
    if (const auto known = m_fields.find(row.field); known != m_fields.end()) {
        FieldReply& field = known->second.field;
        StageState& stage = field.stages[id];
        // Only an improvement counts: grade 2 after one star adds 1, and a poorer win adds
        // nothing.
        const int more = std::max(0, grade - stage.star);
        stage.star += more;
        stage.cnt = std::max(0, stage.cnt - times);
        stage.max = std::min(row.lianzhan, stage.cnt);
        field.state.stars += more;
        if (const auto world = m_stars.find(row.field / 100); world != m_stars.end())
            world->second[row.field] = field.state.stars;
        // Needs the new sum of stars, so it comes after the stars were added.
        openBoxes(row.field, field.state);
    }
    // Must come before goOn(), while level is still the stage that was fought for.
    if (m_defeats.won(id, level))
        keepDefeats();
    if (id == level)
        goOn();
    changed.emit();
}

void MapModel::lost(int id)
{
    // stageToGrowIn() is worked out before this defeat is counted, so Defeats learns where he was
    // meant to grow when he lost.
    m_defeats.lost(id, m_game.player.m_battlepoint, stageToGrowIn());
    keepDefeats();
    changed.emit();
}

bool MapModel::isTooWeak() const
{
    return m_defeats.isTooWeak(level, m_game.player.m_battlepoint);
}

int MapModel::stageToGrowIn()
{
    // Stages without tries left are reported to the rule through isExhausted().
    return isTooYoung() || isTooWeak()
        ? m_defeats.stageToGrowIn(level, [this](int stage) { return isExhausted(stage); })
        : 0;
}

void MapModel::keepDefeats() const
{
    const std::string memo = defeatsMemo(m_game.player);
    // Without defeats there is nothing to remember, and the old memo must not come back at the
    // next start.
    if (!m_defeats.times)
        return Settings::remove(memo);
    std::ostringstream words;
    words << m_defeats.stage << " " << m_defeats.times << " " << m_defeats.power << " " << m_defeats.older;
    Settings::set(memo, words.str());
}

// The furthest stage was won.
void MapModel::goOn()
{
    const int next = CampaignRules::after(level);
    // After the very last stage there is no next one, and level stays where it is.
    if (!next)
        return;
    level = next;
    const auto& row = table<data_battle_battle>().get(next);
    if (const auto known = m_fields.find(row.field); known != m_fields.end())
        known->second.field.stages[next] = {.cnt = row.number, .max = row.lianzhan, .star = 0};
    if (std::exchange(subMap, row.field) != row.field)
        newField = subMap;
    if (const int world = CampaignRules::worldOf(next); std::exchange(bigMap, world) != world) {
        newWorld = world;
        // Drops the player's own choice, so that shownWorld() follows his progress again.
        m_chosen = 0;
        lookAhead();
    }
}

void MapModel::openBoxes(int field, FieldState& state)
{
    const auto boxes = CampaignRules::boxes(table<data_field_field>().get(field));
    // The table and the reply may differ in their number of boxes; only those in both are looked
    // at. A box already taken isn't Locked and so isn't opened again.
    for (size_t i = 0; i < std::min(boxes.size(), state.box.size()); i++)
        if (state.box[i] == FieldState::Locked && state.stars >= boxes[i].stars) {
            state.box[i] = FieldState::Ready;
            m_fieldsWithBox[field] = 1;
            m_game.player.m_JiangHuBoxNum = m_game.player.m_JiangHuBoxNum + 1;
        }
}

void MapModel::hear(const WorldReply& reply, const getLevelList& asked)
{
    bigMap = reply.world, subMap = reply.field, level = reply.stage;
    // A question without a world is answered for the furthest one, so the stars are filed under
    // that.
    m_stars[asked.id.value_or(reply.world)] = reply.stars;
    m_fieldsWithBox = reply.fieldsWithBox;
    changed.emit();
}

void MapModel::hear(const BoxTaken& reply, const getBattleReward& asked)
{
    if (const auto known = m_fields.find(asked.id); known != m_fields.end()) {
        auto& boxes = known->second.field.state.box;
        // Boxes are counted from 1 in the question and from 0 here.
        boxes.at(size_t(asked.t - 1)) = FieldState::Taken;
        // Once no box is ready, the field is dropped, so that hasBox() stops reporting it.
        if (!std::ranges::count(boxes, int(FieldState::Ready)))
            m_fieldsWithBox.erase(asked.id);
    }
    m_game.player.m_JiangHuBoxNum = reply.boxesLeft;
    changed.emit();
}
