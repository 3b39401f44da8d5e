/*
 * Turns a kind of fight and an id into the rules of its stage. readKind chooses the table and the
 * row, read copies the columns, and battleStage then sets what depends on the kind alone, so a row
 * can't change the rounds or the skip button. whyNoSkip stands apart: it chooses the gate for a
 * kind and lets OpenCheck judge the player against it.
 */
#include "game/Battle/BattleStage.h"

#include "data/data_battle_battle.h"
#include "data/data_drama_battle_battle.h"
#include "data/data_huodong_huodong.h"
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "data/data_union_battle_union_battle.h"
#include "data/data_union_fuben_union_fuben.h"
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "game/OpenCheck.h"

namespace {

constexpr int robTheRich = 1;  // The activity dungeon in which only the damage counts.

// Tables differ in their columns. The requires tests are settled at compile time for each Row, so
// a table without arr_show or moveRate still compiles and leaves the defaults of BattleStage.
template <class Row> BattleStage read(int id)
{
    const Row& row = table<Row>().get(id);
    BattleStage stage{.ground = row.ccb_bg.empty() ? "jingjichang" : row.ccb_bg, .arise = row.arise};
    if (!row.bgm.empty())
        stage.music = row.bgm;
    // An empty list keeps the default of one Stand. Waves beyond the end of a list stand too, by
    // BattleStage::walk.
    if constexpr (requires { row.arr_show; })
        stage.walks = row.arr_show.empty() ? stage.walks : row.arr_show;
    // Written in thousandths: 250 scrolls by 0.25 of the ground's height.
    if constexpr (requires { row.moveRate; })
        stage.moveRate = float(row.moveRate) / 1000;
    return stage;
}

// The id counts only for the five kinds of dungeon whose tables are read by it. The other kinds
// have a fixed row, whatever id comes.
BattleStage readKind(FightType kind, int id)
{
    enum { Snatching = 1, Arena = 2, Tower = 3, WorldBoss = 5 };
    switch (kind) {
    case NORMAL_FUBEN:
        return read<data_battle_battle>(id);
    case JINGYING_FUBEN:
        return read<data_jingyingfuben_jingyingfuben>(id);
    case HUODONG_FUBEN:
        return read<data_huodongfuben_huodongfuben>(id);
    case ZHENSHEN_FUBEN:
        return read<data_zhenshenfuben_zhenshenfuben>(id);
    case GUILD_FUBEN:
        return read<data_union_fuben_union_fuben>(id);
    case GUILD_QLBOSS_FUBEN:
        return read<data_union_battle_union_battle>(1);
    case DRAMA_FUBEN:
        return read<data_drama_battle_battle>(1);
    case DUOBAO_FUBEN:
        return read<data_huodong_huodong>(Snatching);
    case LUNJIAN:
        return read<data_huodong_huodong>(Tower);
    case WORLDBOSS_FUBEN:
        return read<data_huodong_huodong>(WorldBoss);
    // These leave the switch and share the row of the arena below.
    case ARENA_FUBEN:
    case FRIEND_PK:
    case KUAFU_ZHAN:
        break;
    }
    return read<data_huodong_huodong>(Arena);
}

}

BattleStage battleStage(FightType kind, int id)
{
    BattleStage stage = readKind(kind, id);
    const bool isBoss = kind == WORLDBOSS_FUBEN || kind == GUILD_QLBOSS_FUBEN;
    // The kind must be asked too, as id 1 may also be a row of another table.
    const bool isRobbery = kind == HUODONG_FUBEN && id == robTheRich;
    stage.rounds = kind == GUILD_FUBEN || isRobbery ? 5 : 30;
    stage.isTold = kind == DRAMA_FUBEN;
    stage.hasCounter = !stage.isTold && !isRobbery;  // A robbery's own band tells the round.
    stage.hasSkip = kind != DRAMA_FUBEN && kind != FRIEND_PK;
    stage.hasMusic = !isBoss;  // The boss's hall has its own, which goes on.
    stage.showsFoes = !isBoss;
    stage.refills = kind == JINGYING_FUBEN || kind == HUODONG_FUBEN;
    return stage;
}

// isPassed counts only for NORMAL_FUBEN and LUNJIAN; the other gates are asked even after a
// victory.
std::optional<std::string> whyNoSkip(FightType kind, int id, bool isPassed, const PlayerRole& player)
{
    const auto gate = [&]() -> std::optional<OPENCHECK_TYPE> {
        switch (kind) {
        case NORMAL_FUBEN:
            return isPassed ? std::nullopt : std::optional(OPENCHECK_TYPE::Tiaoguo_NormalFuben);
        case LUNJIAN:
            return isPassed ? std::nullopt : std::optional(OPENCHECK_TYPE::Tiaoguo_HuashanLunjian);
        case HUODONG_FUBEN:
            return id == robTheRich ? std::nullopt : std::optional(OPENCHECK_TYPE::Tiaoguo_HuodongFuben);
        case JINGYING_FUBEN:
            return OPENCHECK_TYPE::Tiaoguo_JingyingFuben;
        case GUILD_FUBEN:
            return OPENCHECK_TYPE::Tiaoguo_guildFuben;
        case ZHENSHEN_FUBEN:
            return OPENCHECK_TYPE::Tiaoguo_ZhenShenFuben;
        default:
            // No gate means no reason against skipping. That DRAMA_FUBEN and FRIEND_PK offer no
            // skip is told by hasSkip, not here.
            return {};
        }
    }();
    if (!gate || ENABLE_CHEAT)
        return {};
    const auto answer = OpenCheck::getOpenLevelById(*gate, player);
    return answer.open ? std::nullopt : std::optional(answer.prompt);
}
