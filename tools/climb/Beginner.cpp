/*
 * Plays somebody's visits to the game. Each visit goes round in a loop of lessons, rewards and
 * upgrades where his way includes them, and one campaign fight, until a fight can't be paid for or
 * he has lost too often. Every result goes into m_defeats, which in turn decides whether the next
 * fight is for the next stage or an earlier one, and whether grow() treats him as stuck. The
 * lessons start their fights through the same fight(), so those count as well. Whoever watches him
 * sets begins and fought before the first visit.
 */
#include "Beginner.h"

#include "constant/Activities.h"
#include "constant/OpenCheckType.h"
#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "data/data_field_field.h"
#include "network/messages/battle.h"
#include "network/messages/card.h"
#include "network/messages/equip.h"
#include "network/messages/fmt.h"
#include "network/messages/gift.h"
#include "network/messages/logingift.h"
#include "network/messages/mission.h"
#include "network/messages/revelry.h"
#include "network/messages/shop.h"
#include "network/messages/usr.h"
#include "rules/CampaignRules.h"
#include "rules/HelpRules.h"
#include "rules/Strength.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/battle/Campaign.h"
#include "server/game/battle/Winning.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

Beginner::Beginner(uint32_t seed, const Way& way)
    : Account(seed)
    , m_way(way)
{
}

std::vector<Fighter> Beginner::team()
{
    return fighters(::lineUp(role()));
}

void Beginner::visit()
{
    m_lost = 0;
    play();
    // The exchange notes today and compares it with the day noted before, so the missions are done
    // on the first visit of a day only. The second play() uses what they brought. Defeats aren't
    // reset in between: after twelve in the first round, the second only follows lessons and taps,
    // without a fight of its own.
    if (m_way.tapsWhatShines && std::exchange(m_day, Days::today()) != Days::today()) {
        doMissions();
        play();
    }
}

void Beginner::play()
{
    constexpr int s_patience = 12;
    // Lessons and upgrades come before each fight, and once even when there is no stamina left.
    do {
        m_lessons.follow();
        if (m_way.tapsWhatShines)
            tapWhatShines();
    } while (m_lost < s_patience && fight());
}

int Beginner::stageToGrowIn()
{
    const auto& stages = table<data_battle_battle>();
    const int next = furthest();
    // He turns back for either of two reasons: the field of the next stage asks for a higher
    // level, or his present power is judged too weak after earlier defeats. Stages without tries
    // left today are ruled out as places to grow in.
    const bool isTooYoung = table<data_field_field>()[stages[next].field].level > level();
    if (!isTooYoung && !m_defeats.isTooWeak(next, powerOf(team())))
        return 0;
    return m_defeats.stageToGrowIn(next, [&](int stage) { return triesLeft(role(), stages[stage]) == 0; });
}

bool Beginner::fight()
{
    // Both are read before the fight, since a win can move furthest() on, and the defeats must be
    // booked against the stage that was next at the time.
    const int next = furthest(), older = stageToGrowIn();
    const auto& stage = table<data_battle_battle>()[older ? older : next];
    if (held(role(), Money::stamina) < stage.power)
        return false;
    const bool isWon = tryToWin(stage);
    m_lost += !isWon;
    if (isWon)
        m_defeats.won(stage.id, next);
    else
        m_defeats.lost(stage.id, powerOf(team()), older);
    if (fought)
        fought(stage, isWon);
    // True means that he fought, even if he lost. What ends a losing streak is the count in
    // m_lost, which play() checks.
    return true;
}

bool Beginner::tryToWin(const data_battle_battle& stage)
{
    // Told before the fight, so a listener sees the team as it comes to the stage. Stages that
    // already have a grade are left out.
    if (begins && bestGrade(role(), stage) == 0)
        begins(stage);
    if (!m_way.alwaysWins)
        return ask(sendNormalBattle{stage.id, 1}).record().isWon();
    // Here no fight is reckoned and no request is sent: the win and the deed are entered on the
    // role directly.
    openStage(role(), stage.id);
    win(role(), stage, 1);
    count(role(), Deed::CampaignFight);
    return true;
}

// ---------- What has a red dot ----------

void Beginner::tapWhatShines()
{
    // The dots are read once. Gifts come first and growing after them, so that what was just taken
    // can be spent at once.
    const RedDots dots = ask(getBaseInfo()).dots;
    if (dots.freeDraws)
        recruit();
    if (dots.signIn || dots.openingGift.count || dots.rewardCentre.count)
        takeGifts();
    if (dots.levelGift.count)
        takeLevelGifts();
    if (dots.growthRoad)
        takeMissions();
    if (dots.openingCarnival.count)
        takeCarnival();
    if (dots.starBoxes)
        takeBoxes();
    if (dots.equipment.value_or(0) || dots.heroes.value_or(0))
        combinePieces();
    while (grow()) { }
    if (dots.eliteTries)
        while (fightElite(role().get<Dungeons>().climbed + 1))
            m_lessons.follow();
}

// What has a red dot in the line-up, and more for who is stuck.
bool Beginner::grow()
{
    // Asked again at every step, because the step before has changed the line-up or the purse.
    const FormationReply told = ask(formation::list());
    const NextHelp next = HelpRules::next(told,
        {.level = level(),
            .silver = held(role(), Money::silver),
            .souls = held(role(), Money::heroSoul),
            .held
            = [this](
                  const RewardTriple& thing) { return isCounted(thing.type) ? held(role(), thing.id) : 0; },
            .mayAdvance = openPlaces(role(), OPENCHECK_TYPE::XiaKe_JinJie) > 0,
            .mayStrengthen = openPlaces(role(), OPENCHECK_TYPE::ZhuangBei_QiangHua) > 0,
            .isStuck = m_defeats.isStuck()});
    // Each case returns whether the request went through. Were a refusal reported as true, the
    // loop in tapWhatShines() would get the same advice again and never end.
    switch (next.what) {
    case Helps::FreePlace:
        return seat(next.pos);
    case Helps::Souls:
        return teach(next.pos);
    case Helps::Equipment:
        return bool(tryTo(formation::quickEquip{next.pos, told.hero(next.pos)->resId}));
    case Helps::NextClass:
        return bool(tryTo(getJinJieRes{getJinJieRes::Step, next.id}));
    case Helps::Silver:
        return strengthen();
    case Helps::Nothing:
    case Helps::Unknown:
        break;
    }
    return false;
}

// What the chests of the day are for, as far as it makes him older or stronger.
void Beginner::doMissions()
{
    // Binding is tried first, so a complete book is made up before another page is sought. A round
    // in which neither works ends the loop.
    for (int i = 0; i < 5 && (bind() || snatch()); i++)
        m_lessons.follow();
    for (int i = 0; i < 3 && fightInArena(); i++)
        m_lessons.follow();
    strengthen();
}

// The silver is spent on all that hangs on them.
bool Beginner::strengthen()
{
    bool isAnyStronger = false;
    for (const Team::Place& place : role().get<Team>().places)
        for (const auto& [subpos, piece] : place.worn)
            if (subpos < Team::FirstBook)
                isAnyStronger |= bool(tryTo(sendEquipQianghuaRes{piece, 1}));
    // One success among all pieces is enough for true, so grow() comes back for another round
    // until every piece is refused.
    return isAnyStronger;
}

void Beginner::recruit()
{
    const auto clocks = ask(getPubStat()).clocks;
    if (clocks.small == 0)
        ask(recrute{Recruiting::Small});
    if (clocks.great == 0)
        ask(recrute{Recruiting::Great});
}

void Beginner::takeGifts()
{
    if (const auto days = ask(dailyLoginReward::getInfo()); !days.signedToday)
        ask(dailyLoginReward::getReward{days.today});
    const auto opening = ask(kaifuReward::getInfo());
    // Days he missed are made up for: on day 3 with only day 1 taken, he asks for 2 and 3.
    for (const auto& gift : opening.days)
        if (gift.day <= opening.today && !std::ranges::count(opening.taken, gift.day))
            ask(kaifuReward::getReward{gift.day});
    if (!ask(rewardCenter::getInfo()).records.empty())
        ask(rewardCenter::getReward{.which = rewardCenter::getReward::All});
}

void Beginner::takeMissions()
{
    using dialyTask::MissionRecord;
    constexpr int s_chests = 5;
    for (const MissionRecord& mission : ask(dialyTask::getTaskList()).missions)
        if (mission.status == MissionRecord::Reached)
            tryTo(dialyTask::getTaskGift{mission.id});
    // The chests are simply tried after the missions, and a refusal of one that isn't due has no
    // effect.
    for (int chest = 1; chest <= s_chests; chest++)
        tryTo(dialyTask::getGift{chest});
}

void Beginner::takeCarnival()
{
    using namespace kaifukuanghuan;
    constexpr int s_kind = int(KUANGHUAN_TYPE::KAIFU);
    const Carnival carnival = ask(kaifukuanghuan::getBaseInfo{s_kind});
    for (const Carnival::Mission& mission : carnival.missions)
        for (int day = 1; mission.status == Carnival::Mission::Reached && day <= carnival.day; day++)
            for (const int option : {0, 1})  // Some let him choose.
                tryTo(getItem{option, day, mission.id, s_kind});
}
