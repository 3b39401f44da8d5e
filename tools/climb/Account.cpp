/*
 * Lets one made-up player act on a server that lives in the same object. The constructor registers
 * him and enters the game; after that the methods read his state straight from the role, but
 * change it only by the requests a client would send. Where a method has checked beforehand that
 * something is due, it uses ask(), which throws on a refusal; where a refusal is an ordinary
 * outcome, it uses tryTo() and returns false.
 */
#include "Account.h"

#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "data/data_field_field.h"
#include "data/data_item_item.h"
#include "network/messages/actbattle.h"
#include "network/messages/arena.h"
#include "network/messages/battle.h"
#include "network/messages/card.h"
#include "network/messages/fmt.h"
#include "network/messages/gift.h"
#include "network/messages/login.h"
#include "network/messages/snatch.h"
#include "network/messages/usr.h"
#include "rules/HeroRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

#include <set>

// The seed feeds the dice and also makes the account's name, so seed 7 plays as simulate__7. The
// requests build on each other: login, then registering, then entering the game, whose answer
// brings the key for the visit. The role is fetched last, and the other methods rely on that
// pointer.
Account::Account(uint32_t seed)
    : m_dice(seed)
    , m_world(m_database, m_settings, m_dice, 1)
    , m_visit{m_world, m_database, "simulate__" + std::to_string(seed), ""}
{
    const std::string secret = "a secret of his own";
    ask(login::login{.SessionId = secret, .acc = m_visit.account});
    ask(game::register_{.SessionId = secret, .uac = m_visit.account, .name = "燕归来"});
    m_visit.key = ask(game::loginGame{.SessionId = secret, .uac = m_visit.account}).serverKey;
    m_role = &m_visit.role();
}

int Account::level()
{
    return m_role->get<Profile>().level;
}

int Account::furthest()
{
    return m_role->get<Campaign>().furthest;
}

// Compares cards and not ids, so a second copy of a card that already stands in the line-up is
// passed over. When nobody is left, the id stays 0 and nothing is asked.
bool Account::seat(int pos)
{
    const Wearers wearers(*m_role);
    const auto& all = m_role->get<Heroes>().all;
    std::set<int> there;
    for (const auto& [id, hero] : all)
        if (wearers.of(id).pos)
            there.insert(hero.card);
    std::pair<std::array<int, 4>, ObjectId> best;  // As the client's list has them.
    // Pairs compare from the left: the card's value for the hero's class, then class, level, card
    // and last the id. So {12, 1, 30, 5} beats {12, 1, 20, 9}, because the level decides before
    // the card.
    for (const auto& [id, hero] : all)
        if (!there.contains(hero.card))
            best = std::max(best,
                {{table<data_card_card>()[hero.card].arr_zizhi[size_t(hero.cls)], hero.cls, hero.level,
                     hero.card},
                    id});
    return best.second && tryTo(formation::set(best.second, pos));
}

bool Account::waitsForSoul(int pos, int levels)
{
    const OwnHero& hero = own<Heroes>(*m_role, m_role->get<Team>().at(pos).hero);
    return HeroRules::isRaisedInLineUp(hero.card)
        && HeroRules::mayRise(table<data_card_card>()[hero.card].star[size_t(hero.cls)], hero.level, levels,
            level(), held(*m_role, Money::heroSoul), held(*m_role, Money::silver));
}

int Account::whoWaitsForSoul(int levels)
{
    auto& team = m_role->get<Team>();
    const auto levelOf = [&](int pos) { return own<Heroes>(*m_role, team.at(pos).hero).level; };
    int furthest = 0;
    // Only a strictly lower level replaces the one found, so the first place wins a tie: levels
    // 12, 9 and 9, if all may rise, give place 2.
    for (int pos = 1; pos <= team.heroes(); pos++)
        if (waitsForSoul(pos, levels) && (!furthest || levelOf(pos) < levelOf(furthest)))
            furthest = pos;
    return furthest;
}

bool Account::teach(int pos)
{
    return bool(tryTo(getXiaHunQianghuaRes{
        getXiaHunQianghuaRes::Raise, m_role->get<Team>().at(pos).hero, HeroRules::soulLevels}));
}

bool Account::fightInArena()
{
    const auto list = tryTo(getArenaData());
    if (!list)
        return false;
    // A smaller rank is a higher place. At rank 50, with 20, 35, 48 and 60 in the list, he picks
    // 48. At the top nobody is found, and the result is false without a fight.
    const ArenaPlayer* foe = nullptr;
    for (const ArenaPlayer& player : list->players)  // The next one above him.
        if (player.rank < list->rank && (!foe || player.rank > foe->rank))
            foe = &player;
    return foe && tryTo(sendCheckRankList{foe->account, foe->rank}) && tryTo(ArenaBattle{foe->rank});
}

bool Account::fightElite(int step)
{
    // The first request names no wave. As long as the answer tells of a next one, the same step is
    // asked again with it, and only the last record decides. A refusal on the way leaves nothing,
    // which counts as not won.
    auto fought = tryTo(elitePve{.id = step});
    while (fought && fought->nextWave())
        fought = tryTo(elitePve{.id = step, .npc = fought->nextWave()});
    return fought && fought->record().isWon();
}

bool Account::snatch()
{
    const auto books = tryTo(Duobao::getNeiWaiGongList());
    if (!books || books->inner.empty())
        return false;
    const auto& pages = books->inner.front().pages;
    // The second number of a page is how many he has, so this finds the first page he has none of.
    // With all pages there, snatching is pointless and bind() is the next step.
    const auto missing = std::ranges::find(pages, 0, [](const auto& page) { return page.second; });
    if (missing == pages.end())
        return false;
    const auto who = tryTo(Duobao::getSnatchList{std::to_string(missing->first)});
    if (!who || who->holders.empty())
        return false;
    const auto fought = tryTo(Duobao::snatch{missing->first, who->holders.front()});
    // True tells that a fight took place, not that he got the page.
    return fought && fought->status == Duobao::Snatched::Fought;
}

bool Account::bind()
{
    const auto books = tryTo(Duobao::getNeiWaiGongList());
    if (!books || books->inner.empty())
        return false;
    const auto bound = tryTo(Duobao::synth{books->inner.front().id});
    return bound && bound->count > 0;
}

void Account::takeLevelGifts()
{
    const auto gifts = ask(levelReward::getInfo());
    for (const auto& gift : gifts.levels)
        if (gift.level <= level() && std::ranges::count(gifts.taken, gift.level) == 0)
            ask(levelReward::getReward{gift.level});
}

void Account::takeBoxes()
{
    if (boxesReady(*m_role) == 0)
        return;
    const int furthest = CampaignRules::fieldOf(this->furthest());
    // Fields beyond the furthest are skipped and don't end the loop, so the order of the table
    // doesn't matter.
    for (const data_field_field& field : table<data_field_field>())
        for (int box = 1; field.id <= furthest && box <= int(CampaignRules::boxes(field).size()); box++)
            if (boxState(*m_role, field, box) == FieldState::Ready)
                ask(getBattleReward{field.id, box});
}

void Account::combinePieces()
{
    // A copy, because combining changes the bag while the loop still runs over its counts.
    const std::map<int, int> counts = m_role->get<Bag>().counts;
    for (const auto& [id, count] : counts) {
        const auto& item = table<data_item_item>()[id];
        const bool isHero = ITEM_TYPE(item.type) == ITEM_TYPE::canhun;
        // The first number of para1 is how many pieces go into one request. With 25 pieces and 10
        // for each, he asks twice and keeps 5.
        if ((isHero && item.quality >= 4) || ITEM_TYPE(item.type) == ITEM_TYPE::zhuangbei_suipian)
            for (int left = count; left >= (*item.para1)[0]; left -= (*item.para1)[0])
                ask(combine{id, (*item.para1)[0]});
    }
}
