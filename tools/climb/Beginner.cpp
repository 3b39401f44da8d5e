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
#include "rules/HeroRules.h"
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
    if (m_way.tapsWhatShines && std::exchange(m_day, Days::today()) != Days::today()) {
        doMissions();
        play();
    }
}

void Beginner::play()
{
    constexpr int s_patience = 12;
    do {
        m_lessons.follow();
        if (m_way.tapsWhatShines)
            tapWhatShines();
    } while (m_lost < s_patience && fight());
}

// Then he is shown all that would help.
bool Beginner::isStuck() const
{
    return m_lostHere >= 3;
}

// The next stage, or the last one once more as long as the next field is closed.
bool Beginner::fight()
{
    const auto& stages = table<data_battle_battle>();
    const auto* stage = &stages[furthest()];
    if (table<data_field_field>()[stage->field].level > level())
        while (triesLeft(role(), *--stage) == 0) { }
    return held(role(), Money::stamina) >= stage->power && tryToWin(*stage);
}

bool Beginner::tryToWin(const data_battle_battle& stage)
{
    const bool isNew = bestGrade(role(), stage) == 0;
    if (isNew && begins)
        begins(stage);
    bool isWon = m_way.alwaysWins;
    if (isWon) {
        openStage(role(), stage.id);
        win(role(), stage, 1);
        count(role(), Deed::CampaignFight);
    } else {
        isWon = ask(sendNormalBattle{stage.id, 1}).record().isWon();
    }
    m_lost += !isWon;
    m_lostHere = isWon ? 0 : m_lostHere + 1;
    if (isNew && fought)
        fought(stage, isWon);
    return true;
}

// ---------- What has a red dot ----------

void Beginner::tapWhatShines()
{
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
    lineUp();
    while (const int pos = whoWaitsForSoul(isStuck() ? 1 : HeroRules::soulLevels))
        teach(pos);
    if (isStuck()) {
        advance();
        strengthen();
    }
    if (dots.eliteTries)
        while (fightElite(role().get<Dungeons>().climbed + 1))
            m_lessons.follow();
}

// A free place for a hero shows a plus, and whoever would be stronger with what lies in the bag has a dot.
void Beginner::lineUp()
{
    auto& team = role().get<Team>();
    while (team.heroes() < openPlaces(role(), OPENCHECK_TYPE::ZhenRong) && seat(team.heroes() + 1)) { }
    FormationReply told = ask(formation::list());
    const auto shines = [&told] {
        int pos = int(told.heroes.size());
        while (pos > 0 && !told.countBetter(pos))
            pos--;
        return pos;
    };
    while (const int pos = shines())
        told = ask(formation::quickEquip{pos, told.hero(pos)->resId});
}

// What the chests of the day are for, as far as it makes him older or stronger.
void Beginner::doMissions()
{
    for (int i = 0; i < 5 && (bind() || snatch()); i++)
        m_lessons.follow();
    for (int i = 0; i < 3 && fightInArena(); i++)
        m_lessons.follow();
    strengthen();
}

// The silver is spent on all that hangs on them.
void Beginner::strengthen()
{
    for (const Team::Place& place : role().get<Team>().places)
        for (const auto& [subpos, piece] : place.worn)
            if (subpos < Team::FirstBook)
                tryTo(sendEquipQianghuaRes{piece, 1});
}

// Each as far as his level, the pills and the silver go.
void Beginner::advance()
{
    if (openPlaces(role(), OPENCHECK_TYPE::XiaKe_JinJie))
        for (const Team::Place& place : role().get<Team>().places)
            while (tryTo(getJinJieRes{getJinJieRes::Step, place.hero})) { }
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
