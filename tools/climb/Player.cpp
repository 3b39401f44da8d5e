/*
 * Plays one account as a person might, visit by visit. On a new day visit collects what is due,
 * then it takes turns between fight and train until stamina and buns are used up, and late in the
 * day it walks his other roads. fight picks a stage, and tryToWin keeps losses in m_tries for this
 * visit and the power needed in m_needed for later ones. train turns the gains into a stronger
 * line-up, step by step. m_strengthened and m_spent keep account of silver, so that strengthen can
 * hold to its share.
 */
#include "Player.h"

#include "constant/OpenCheckType.h"
#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "data/data_field_field.h"
#include "data/data_item_item.h"
#include "data/data_jiban_jiban.h"
#include "network/messages/activity/inn.h"
#include "network/messages/battle.h"
#include "network/messages/card.h"
#include "network/messages/equip.h"
#include "network/messages/fmt.h"
#include "network/messages/furnace.h"
#include "network/messages/gift.h"
#include "network/messages/login.h"
#include "network/messages/shop.h"
#include "network/messages/usr.h"
#include "rules/Enemies.h"
#include "rules/EquipmentRules.h"
#include "rules/HeroRules.h"
#include "rules/RecruitRules.h"
#include "rules/Strength.h"
#include "rules/TalentRules.h"
#include "server/game/Days.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/battle/Winning.h"
#include "server/game/fight/Fight.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

#include <set>

namespace {

enum { RecruitToken = 4016, StaminaBun = 4007, BreakthroughPill = 4441 };
// Starts at 1 because card.job does. That leaves 0 free, which chooseTeam uses for any job.
enum Job { Attacker = 1, Defender, Supporter };

struct Joins {  // Heroes by the day on which they come by themselves.
    static constexpr auto section = "start";
    std::map<int, int> onDay;
    void fields(auto& field) { field("joins", onDay); }
};

const data_card_card& cardOf(const OwnHero& hero)
{
    return table<data_card_card>()[hero.card];
}

// Decides both who gets into the line-up and who is used up first in makeRoom.
int aptitude(const OwnHero& hero)
{
    return cardOf(hero).arr_zizhi[0];
}

int starOf(int item)
{
    return table<data_item_item>()[item].quality;
}

}

Player::Player(uint32_t seed, const Way& way)
    : Account(seed)
    , m_way(way)
{
}

int64_t Player::silver()
{
    return role().get<Purse>().silver;
}

std::vector<Fighter> Player::team()
{
    return fighters(lineUp(role()));
}

void Player::visit()
{
    if (m_day != Days::today()) {
        m_day = Days::today();
        m_today = {};
        // After ten days about 86 % is left: a stage that seemed to need 1000 then counts as 860
        // and moves forward in the order of fight.
        for (auto& [stage, power] : m_needed)
            power *= 0.985;  // What he hasn't tried for long seems worth another try.
        collect();
    }
    // Losses count for one visit, as the limit in fight is meant per visit.
    m_tries.clear();
    if (ask(nbHuodong::state()).open > 0)
        ask(nbHuodong::sleep());
    train();
    for (int fights = 0; held(role(), Money::stamina) >= 5 || held(role(), StaminaBun) > 0;) {
        // A fight needs 5 stamina. A bun is eaten only when less is left, so the loop ends when
        // both have run out.
        if (held(role(), Money::stamina) < 5)
            ask(useItem{.id = StaminaBun});
        const int before = level();
        fight();
        if (level() != before) {
            m_tries.clear();  // Now he may be strong enough.
            if (risen)
                risen();
        }
        // Training is due after each new level and after every sixth fight without one. fights
        // isn't counted up when the level has changed.
        if (level() != before || ++fights % 6 == 0)
            train();
    }
    const int64_t before = silver();
    if (Days::hour() >= 18)
        m_roads.walk(role(), m_way.campaignAlone);
    // What the roads cost is added, and what they bring is taken off, so silver in hand plus both
    // counters remains the sum he has had.
    m_spent += before - silver();
    train();
}

// ---------- What he gets ----------

void Player::collect()
{
    Roads::earn(role(), m_way.income, m_way.campaignAlone);
    const auto& joins = rules<Joins>().onDay;
    // m_days counts the days on which he came, starting at 1. Who stays away meets his heroes
    // later.
    if (const auto hero = joins.find(++m_days); hero != joins.end())
        give(role(), {ITEM_TYPE::xiake, hero->second});
    // What the seventh class needs. Honour buys one in three weeks, renown one in six.
    constexpr int s_shops = 50, s_days = 14;
    // One in 21 days and one in 42 make three in 42, so one every 14 days: on days 14, 28 and so
    // on, from level 50.
    if (!m_way.campaignAlone && level() >= s_shops && m_days % s_days == 0)
        give(role(), {ITEM_TYPE::cailiao, BreakthroughPill});
}

void Player::recruit()
{
    if (!openPlaces(role(), OPENCHECK_TYPE::ZhaoMu_XiaKe))
        return;
    const auto clocks = ask(getPubStat()).clocks;
    // Tokens go first, then what the clocks allow, and gold last.
    while (held(role(), RecruitToken) > 0)
        ask(recrute{Recruiting::Token});
    if (clocks.small == 0)
        ask(recrute{Recruiting::Small});
    if (clocks.great == 0)
        ask(recrute{Recruiting::Great});
    while (held(role(), Money::gold) >= RecruitRules::price(Recruiting::Great, 10)) {
        // Ten heroes come at once, so those to spare are used up before each purchase.
        makeRoom();
        ask(recrute{Recruiting::Great, 10});
    }
}

// ---------- What he fights ----------

// A new stage if he can win it, else a missing star, else the furthest stage once more. False when he lost.
bool Player::fight()
{
    // Two visits a day allow 6 lost fights each, a single one allows 12. visits must be at least
    // 1.
    const int enough
        = 12 / m_way.visits;  // Lost fights until he has grown or rested: he has half an hour a day.
    const auto& stages = table<data_battle_battle>();
    const auto& next = stages[furthest()];
    const auto isOpen = [this](const data_battle_battle& stage) {
        return table<data_field_field>()[stage.field].level <= level();
    };
    const auto mayTry = [this](const data_battle_battle& stage, int grade) {
        constexpr int s_again = 3;  // Luck may help.
        const auto lost = m_tries.find({stage.id, grade});
        // Three losses at the same stage and grade close it until the next visit or level. A stage
        // without tries left is closed as well.
        return (lost == m_tries.end() || lost->second < s_again) && triesLeft(role(), stage) > 0;
    };
    int lost = 0;
    for (const auto& [stage, times] : m_tries)
        lost += times;
    if (lost < enough) {
        // Getting further comes before stars, as long as this stage hasn't been won and its field
        // is open at his level.
        if (bestGrade(role(), next) == 0 && isOpen(next) && mayTry(next, 1))
            return tryToWin(next, 1);
        // First what he hasn't tried, the easiest before the others: a grade is as much harder as a field.
        // Then what he has nearly won.
        constexpr int s_grade = 12;
        std::optional<std::pair<std::pair<double, int64_t>, const data_battle_battle*>> star;
        // Goes through the rows before next and looks at the grade after his best, if the stage
        // has one.
        for (const auto* stage = stages.begin(); stage < &next; stage++)
            if (const int grade = bestGrade(role(), *stage) + 1;
                grade <= stage->star && mayTry(*stage, grade)) {
                const auto lost = m_needed.find({stage->id, grade});
                // Compared from left to right: untried ones count as 0 and come first, then those
                // that need the least power. Among equals, stage 30 at grade 2 gives 30 + 24 = 54
                // and goes before stage 20 at grade 3 with 20 + 36 = 56.
                const std::pair hard{
                    lost == m_needed.end() ? 0 : lost->second, stage - stages.begin() + s_grade * grade};
                if (!star || hard < star->first)
                    star = {hard, stage};
            }
        if (star)
            return tryToWin(*star->second, bestGrade(role(), *star->second) + 1);
    }
    // Runs backwards: the comparison comes before the decrement, so the body sees the last row
    // first and the first row last.
    for (const data_battle_battle* stage = stages.end(); stage-- != stages.begin();)
        if (const int grade = bestGrade(role(), *stage); grade > 0 && triesLeft(role(), *stage) > 0) {
            // No fight is played here: a stage that he has won before counts as won again at his
            // best grade.
            won(*stage, grade);
            return true;
        }
    throw std::logic_error("there is nothing to fight for");
}

// As the action does it, but without its record for the client.
bool Player::tryToWin(const data_battle_battle& stage, int grade)
{
    enum { Lent = 2 };
    auto own = team();
    // Until he has won such a stage for the first time, the stage itself sets the team, and of his
    // own only the first fighter goes in.
    if (stage.sbattle == Lent && !bestGrade(role(), stage))
        own = scriptedTeam(stage, own[0]);
    const BattleRecord record = usualFight(own, enemies(stage.npc1, grade), dice());
    const bool isWon = record.isWon();
    if (fought)
        fought(stage, grade, record);
    if (isWon) {
        grade == 1 ? m_today.stages++ : m_today.stars++;
        won(stage, grade);
    } else {
        m_today.lost++;
        // Both notes go by stage and grade: this one closes the stage for the visit, m_needed
        // ranks it for later.
        m_tries[{stage.id, grade}]++;
        double left = 0, full = 0;
        // The first event holds the foes' full life. What is left at the end is measured against
        // it.
        for (const auto& foe : record.events[0].init.foes)
            full += double(foe.fullLife);
        for (const auto& [slot, life] : record.foeLives)
            left += double(life);
        constexpr double s_short = 0.25;  // Of his power, when all foes stand unharmed.
        // With half of the foes' life left, he is taken to need 1 + 0.25 / 2 = 1.125 times his
        // present power; with all of it left, 1.25 times.
        m_needed[{stage.id, grade}] = double(powerOf(own)) * (1 + s_short * left / full);
    }
    return isWon;
}

void Player::won(const data_battle_battle& stage, int grade)
{
    // Room is made before the reward comes, so that the pieces don't pile up over a long row of
    // fights.
    if (role().get<Equipments>().all.size() > 50)
        makeRoom();
    openStage(role(), stage.id, grade);
    win(role(), stage, grade);
}

// ---------- What he makes of it ----------

void Player::train()
{
    // Income comes first, then the choice of who stands where, then the spending. Gear is put on
    // after the team is settled, because its worth depends on the wearer, and strengthened last,
    // so that silver goes into what is worn now.
    takeBoxes();
    takeLevelGifts();
    recruit();
    combinePieces();
    makeRoom();
    chooseTeam();
    arrange();
    wear();
    advance();
    teach();
    strengthen();
}

void Player::melt(std::string kind, ObjectId id)
{
    // Kind "1" is used for heroes and "2" for gear. Silver that comes back is taken off what was
    // strengthened, which lets strengthen spend it again.
    const int64_t before = silver();
    ask(split::refine{std::move(kind), {id}});
    m_strengthened -= silver() - before;
}

// The best by aptitude, with one who stands in front and one who heals. Whoever goes leaves his training.
void Player::chooseTeam()
{
    auto& heroes = role().get<Heroes>().all;
    // Shows the line-up as it was before the changes below. pos is 0 for those who stand nowhere.
    const Wearers before(role());
    std::vector<std::pair<ObjectId, OwnHero>> all;
    for (const auto& [id, hero] : heroes)
        if (!HeroRules::isLead(hero.card))
            all.emplace_back(id, hero);
    std::ranges::sort(all, std::greater(), [&](const auto& one) {
        // Among equal aptitude, whoever stands there already stays, then the higher level counts,
        // then the smaller id. An equal newcomer therefore pushes nobody out.
        return std::tuple(aptitude(one.second), before.of(one.first).pos > 0, one.second.level, -one.first);
    });
    // Stable, so the order from above still holds among heroes with the same number of stars.
    if (m_way.weakest)
        std::ranges::stable_sort(all, {}, [](const auto& one) { return cardOf(one.second).star[0]; });
    // One less for the lead, who isn't in the list: six open places leave five to fill.
    const size_t places = size_t(openPlaces(role(), OPENCHECK_TYPE::ZhenRong)) - 1;
    std::vector<ObjectId> chosen;
    std::set<int> cards;
    const auto choose = [&](int job, size_t most) {
        // most limits the whole choice, not the job: a defender up to 1, then supporters up to 2,
        // so without a defender two supporters may come in. The insert stands last, so that a card
        // is claimed by a hero who fits; it also keeps out a second copy and those already chosen.
        for (const auto& [id, hero] : all)
            if (chosen.size() < most && (!job || cardOf(hero).job == job) && cards.insert(hero.card).second)
                chosen.push_back(id);
    };
    if (places >= 2) {
        choose(Defender, 1);
        choose(Supporter, 2);
    }
    choose(0, places);

    auto& team = role().get<Team>();
    for (const ObjectId id : chosen) {
        if (before.of(id).pos)
            continue;
        // Place 1 belongs to the lead, so the search starts at 2.
        int pos = 2;  // Of one whom he replaces, or behind all.
        while (pos <= team.heroes() && std::ranges::count(chosen, team.at(pos).hero))
            pos++;
        // Remembered before the request, which puts the new hero in this place.
        const ObjectId old = pos <= team.heroes() ? team.at(pos).hero : 0;
        ask(formation::set(id, pos));
        // An untrained hero would give back no training, so he stays and may serve as food later.
        if (old && (heroes.at(old).level > 1 || heroes.at(old).cls > 0) && cardOf(heroes.at(old)).refining)
            melt("1", old);
    }
}

// Defenders in front, supporters behind.
void Player::arrange()
{
    const auto& team = role().get<Team>();
    std::vector<std::pair<int, ObjectId>> order;
    for (int pos = 1; pos <= team.heroes(); pos++) {
        const ObjectId id = team.places[size_t(pos - 1)].hero;
        const int job = cardOf(own<Heroes>(role(), id)).job;
        order.emplace_back(job == Defender ? 0 : job == Attacker ? 1 : 2, id);
    }
    // Stable, so heroes with the same job keep their order and aren't moved about at each
    // training.
    std::ranges::stable_sort(order, {}, [](const auto& one) { return one.first; });
    constexpr std::array s_boards{2, 1, 3, 5, 4, 6};
    for (size_t i = 0; i < order.size(); i++)
        if (const Wearer stands = Wearers(role()).of(order[i].second); stands.board != s_boards[i])
            ask(formation::set(order[i].second, s_boards[i]));
}

// More stars before more levels: the furnace gives back most of what went into the old piece.
void Player::wear()
{
    auto& team = role().get<Team>();
    auto& pieces = role().get<Equipments>().all;
    for (int pos = 1; pos <= team.heroes(); pos++)
        for (int subpos = Team::FirstEquipment; subpos < Team::FirstBook; subpos++) {
            const auto& card = cardOf(own<Heroes>(role(), team.at(pos).hero));
            const auto worth = [&](int item) {
                const auto likes = [item](int fate) {
                    const auto& row = table<data_jiban_jiban>()[fate];
                    return row.type == 2 && std::ranges::count(row.cond1, item) > 0;
                };
                // Stars count double, and a bond of this hero with the piece adds 1. A fitting
                // piece of 4 stars is worth 9: more than another of 4 with 8, less than one of 5
                // with 10.
                return 2 * starOf(item) + std::ranges::any_of(card.fate1, likes);
            };
            // Made anew for each slot, because the request for the last one may have taken a piece
            // that was free.
            const Wearers wearers(role());
            const auto worn = team.at(pos).worn.find(subpos);
            const ObjectId old = worn == team.at(pos).worn.end() ? 0 : worn->second;
            // An empty slot starts at 0. Since only a higher worth replaces, equal pieces aren't
            // swapped back and forth.
            int most = old ? worth(pieces.at(old).item) : 0;
            ObjectId best = 0;
            for (const auto& [id, piece] : pieces)
                if (table<data_item_item>()[piece.item].pos == subpos && !wearers.of(id).pos
                    && worth(piece.item) > most) {
                    most = worth(piece.item);
                    best = id;
                }
            if (!best)
                continue;
            ask(formation::putOnEquip(pos, subpos, best));
            // Melted after the change, when nobody wears it any more. A piece without levels stays
            // for makeRoom to sell.
            if (old && pieces.at(old).level > 0)
                melt("2", old);
        }
}

void Player::strengthen()
{
    if (!openPlaces(role(), OPENCHECK_TYPE::ZhuangBei_QiangHua))
        return;
    // Of all that he had; the rest goes other ways, if he goes them.
    const double share = level() < 16 || m_way.campaignAlone ? 0.9 : 0.58;
    while (true) {
        OwnEquipment* weakest = nullptr;
        ObjectId id = 0;
        // Finds the lowest level among all that is worn, books aside, so the pieces grow evenly.
        for (const Team::Place& place : role().get<Team>().places)
            for (const auto& [subpos, worn] : place.worn)
                if (subpos < Team::FirstBook)
                    if (auto& piece = own<Equipments>(role(), worn);
                        !weakest || piece.level < weakest->level) {
                        weakest = &piece;
                        id = worn;
                    }
        // When even the weakest is at the limit, so are the others.
        if (!weakest || weakest->level >= EquipmentRules::levelLimit(level()))
            return;
        const int64_t price = EquipmentRules::stepSilver(weakest->item, weakest->level);
        // The sum of all silver he has had. With 4000 in hand, 5000 strengthened and 1000 spent it
        // is 10000; at a share of 0.58 a step for 700 fits under 5800, one for 900 doesn't.
        const double earned = double(silver() + m_strengthened + m_spent);
        if (price > silver() || double(m_strengthened + price) > earned * share)
            return;
        ask(sendEquipQianghuaRes{id});
        m_strengthened += price;
    }
}

// Hero souls for the lowest, talents where there are points.
void Player::teach()
{
    const int64_t before = silver();
    auto& team = role().get<Team>();
    // The lead isn't taught with soul, so this needs somebody behind him.
    while (team.heroes() > 1) {
        ObjectId lowest = 0;
        for (int pos = 2; pos <= team.heroes(); pos++)
            if (const ObjectId id = team.at(pos).hero;
                !lowest || own<Heroes>(role(), id).level < own<Heroes>(role(), lowest).level)
                lowest = id;
        const OwnHero& hero = own<Heroes>(role(), lowest);
        // What is missing up to the next level, given what he has learned so far.
        const int64_t soul
            = HeroRules::soulNeeded(cardOf(hero).star[size_t(hero.cls)], {hero.level, hero.exp});
        // If the lowest has reached the player's level, all have. Soul and silver must both
        // suffice.
        if (hero.level >= level() || soul > held(role(), Money::heroSoul)
            || HeroRules::silverFor(soul) > silver())
            break;
        ask(getXiaHunQianghuaRes{.op = getXiaHunQianghuaRes::Raise, .id = lowest});
    }
    if (openPlaces(role(), OPENCHECK_TYPE::ShenTong))
        for (int pos = 1; pos <= team.heroes(); pos++) {
            const ObjectId id = team.at(pos).hero;
            const OwnHero& hero = own<Heroes>(role(), id);
            const auto& talents = cardOf(hero).talent;
            for (int i = 0; i < int(talents.size()); i++)
                while (i < int(hero.talents.size()) && hero.talents[size_t(i)] > 0
                    && TalentRules::isOpen(talents[size_t(i)], hero.talents[size_t(i)] + 1, hero.cls)
                    && TalentRules::stepCost(talents[size_t(i)], hero.talents[size_t(i)])
                        <= TalentRules::pointsLeft(grown(role(), hero)))
                    ask(hero::shentongUpgrade{id, i});
        }
    m_spent += before - silver();
}

// The cheapest class first.
void Player::advance()
{
    if (!openPlaces(role(), OPENCHECK_TYPE::XiaKe_JinJie))
        return;
    const int64_t before = silver();
    while (true) {
        ObjectId cheapest = 0;
        int64_t price = 0;
        for (const Team::Place& place : role().get<Team>().places) {
            const OwnHero& hero = own<Heroes>(role(), place.hero);
            // Yields nothing when there is no further class. A class that asks for other heroes is
            // passed over, since he would have to give them up.
            const auto needs = HeroRules::nextClass(hero.card, hero.cls);
            if (needs && needs->level <= grown(role(), hero).level && (!cheapest || needs->silver < price)
                && std::ranges::all_of(needs->things, [&](const RewardTriple& thing) {
                       return thing.type != ITEM_TYPE::xiake && held(role(), thing.id) >= thing.num;
                   })) {
                cheapest = place.hero;
                price = needs->silver;
            }
        }
        // The rest cost at least as much, so there is no need to look further.
        if (!cheapest || price > silver())
            break;
        ask(getJinJieRes{getJinJieRes::Step, cheapest});
    }
    m_spent += before - silver();
}

// Heroes of few stars teach others, and what nobody wears is sold.
void Player::makeRoom()
{
    const Wearers wearers(role());
    std::vector<ObjectId> pieces, food;
    for (const auto& [id, piece] : role().get<Equipments>().all)
        if (!wearers.of(id).pos)
            pieces.push_back(id);
    if (pieces.size() > 25) {
        std::ranges::sort(pieces, {}, [&](ObjectId id) { return starOf(own<Equipments>(role(), id).item); });
        // Sells the 15 with the fewest stars, so at least 11 unworn pieces stay.
        pieces.resize(15);
        const int64_t before = silver();
        ask(sendSellEquipRes{joined(pieces)});
        // Half of the proceeds goes back to the budget for strengthening: 3000 earned lowers 10000
        // to 8500. The smaller value is taken, so that the counter doesn't fall below 0.
        m_strengthened -= std::min(m_strengthened, silver() - before) / 2;
    }
    for (const auto& [id, hero] : role().get<Heroes>().all)
        if (!wearers.of(id).pos && cardOf(hero).lysis && !HeroRules::isLead(hero.card))
            food.push_back(id);
    // The lowest aptitude comes first, since both loops below take from the front.
    std::ranges::sort(food, {}, [&](ObjectId id) { return aptitude(own<Heroes>(role(), id)); });
    auto& team = role().get<Team>();
    // Five at a time go to the lowest in the line-up: 23 become 18, 13 and then 8. The lead is
    // left out.
    while (food.size() > 12 && team.heroes() > 1) {
        ObjectId lowest = team.at(2).hero;
        for (int pos = 3; pos <= team.heroes(); pos++)
            if (own<Heroes>(role(), team.at(pos).hero).level < own<Heroes>(role(), lowest).level)
                lowest = team.at(pos).hero;
        if (own<Heroes>(role(), lowest).level >= level())
            break;
        // The pupil comes first in the list, as the request wants it.
        std::vector<ObjectId> ids{lowest};
        ids.insert(ids.end(), food.begin(), food.begin() + 5);
        const int64_t before = silver();
        // Look tells the price without using anybody up. If it is too high, the heroes are kept.
        if (ask(getCardQianghuaRes{getCardQianghuaRes::Look, joined(ids)}).hero.cost > before)
            break;
        ask(getCardQianghuaRes{getCardQianghuaRes::Feed, joined(ids)});
        m_spent += before - silver();
        food.erase(food.begin(), food.begin() + 5);
    }
    // The furnace takes only cards that can be refined; the others stay with him.
    std::erase_if(food, [this](ObjectId id) { return !cardOf(own<Heroes>(role(), id)).refining; });
    constexpr size_t s_kept = 30;
    constexpr int s_atOnce = 4;
    // Steps of four until at most 30 are left: 35 become 31 and then 27.
    for (; food.size() > s_kept; food.erase(food.begin(), food.begin() + s_atOnce))
        ask(split::refine{"1", {food.begin(), food.begin() + s_atOnce}});
}
