// The road as a player sees it, and his own cart on it.
#include "engine/Clock.h"
#include "network/messages/detainDart.h"
#include "rules/EscortRules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/detainDart/Carts.h"
#include "server/game/fight/Versus.h"
#include "server/game/fmt/Places.h"

#include <charconv>
#include <unordered_map>

namespace {

using namespace yaBiaoSystem;
using EscortRules::value;

enum : int {  // Rows of data_error_error.
    NoEscortsLeft = 3400006,
    HasArrived = 3400007,
    NoRobberiesLeft = 3400008,
    LooksAgainLater = 3400009,
    HasTheBest = 3400010,
};

// Each handler here goes through this first, so nothing is read or changed for a player to whom
// the feature isn't open yet.
Escorts& enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::YABIAO);
    return role.get<Escorts>();
}

// Text that doesn't begin with a number gives 0.
int64_t roleOf(const std::string& text)
{
    int64_t id = 0;
    std::from_chars(text.data(), text.data() + text.size(), id);
    return id;
}

// --- The others ---

CartEntry tell(const Person& owner, const Cart& cart)
{
    // The key is the time of arrival. The client sends it back to inspect or rob, and cartNamed
    // compares it.
    return {cart.quality, owner.name, cart.level, owner.id, cart.left(), cart.key()};
}

// Keeps the order of the owners and leaves out those whose carts have arrived meanwhile, so the
// list may be shorter than what was asked for.
std::vector<CartEntry> carts(Role& viewer, const std::vector<int64_t>& owners)
{
    std::unordered_map<int64_t, Person> known;
    for (Person& person : people(viewer))
        known[person.id] = std::move(person);
    std::vector<CartEntry> carts;
    for (const int64_t owner : owners)
        if (const Cart* cart = Carts::underway(viewer.world, owner))
            carts.push_back(tell(known[owner], *cart));
    return carts;
}

// Where carts are, in seconds from the gate. Each takes one of four lanes, and with its words so much room on
// it; beside the player's own cart, which goes in the middle, two of them are left.
class Road {
public:
    // The own cart is never among m_carts; it counts only through its place, by the narrower road
    // beside it.
    Road(double own)
        : m_own(own)
    {
    }

    // Tries the place on a copy and keeps it only when the rules hold for all carts. Too many are
    // five within one room, or three within one room that are all beside the own cart. Were room
    // 10 and the own cart at 50, then 45, 48 and 52 would be refused, as 52 - 45 is 7 and both
    // ends are beside it; the same three around 80 would pass.
    bool take(double place)  // False when it has no room there.
    {
        std::vector<double> carts = m_carts;
        // The check below compares carts by index, and fill cuts the road from one to the next, so
        // they have to stay sorted.
        carts.insert(std::ranges::upper_bound(carts, place), place);
        for (size_t i = 0; i < carts.size(); i++)
            for (const size_t lanes : {2, 4})
                if (i + lanes < carts.size() && carts[i + lanes] - carts[i] < EscortRules::room
                    && (lanes == 4 || (isBesideOwn(carts[i]) && isBesideOwn(carts[i + lanes]))))
                    return false;
        m_carts = std::move(carts);
        return true;
    }

    // As many as find room before that place, far from the others and from each other.
    std::vector<double> fill(Dice& dice, size_t count, double until)
    {
        struct Stretch {
            double begin, length;
            int parts = 1;
            double room() const { return length / parts; }
        };
        // Free stretches between the carts, measured by room and not by seconds, so that the
        // narrow part beside the own cart gets fewer newcomers.
        std::vector<Stretch> stretches;
        double begin = roomUntil(0);
        const auto add = [&](double end) {
            stretches.push_back({begin, end - begin});
            begin = end;
        };
        // Only carts strictly between the gate and the end cut the road.
        for (const double cart : m_carts)
            if (cart > 0 && cart < until)
                add(roomUntil(cart));
        add(roomUntil(until));
        // Each newcomer goes where a part is longest just now. With stretches of 100 and 40 and
        // three newcomers, the first is cut to 50s, then to 33s, then the second to 20s: two
        // newcomers there and one here.
        for (size_t i = 0; i < count; i++)
            std::ranges::max_element(stretches, {}, &Stretch::room)->parts++;
        // A stretch of n parts has n - 1 cuts inside, and each newcomer stands at a cut, moved by
        // up to a fifth of a part. Three parts of 30 give places near 30 and 60, at least 18
        // apart. The place goes back to seconds before take has the last word, so there may be
        // fewer places than were asked for.
        std::vector<double> places;
        for (const Stretch& stretch : stretches)
            for (int part = 1; part < stretch.parts; part++)
                if (const double place
                    = placeAt(stretch.begin + stretch.room() * (part + dice.between(-0.2, 0.2)));
                    take(place))
                    places.push_back(place);
        return places;
    }

private:
    bool isBesideOwn(double place) const { return std::abs(place - m_own) < EscortRules::room; }
    // The way as it would be if all of it had four lanes, and back.
    double roomUntil(double place) const
    {
        // Seconds within one room of the own cart count half, as two of four lanes are free there.
        // Were room 10 and the own cart at 100, 90 would stay 90, 100 become 95 and 110 become
        // 100.
        return place - std::clamp(place - m_own + EscortRules::room, 0., 2 * EscortRules::room) / 2;
    }
    // The inverse of roomUntil; the two must change together. In the same example 95 gives 100
    // again, and 100 gives 110.
    double placeAt(double room) const
    {
        return room + std::clamp(room - m_own + EscortRules::room, 0., EscortRules::room);
    }

    const double m_own;
    std::vector<double> m_carts;
};

enum class Those { Stay, Leave };  // Whom he sees already.

// Shows him others whom he doesn't see yet. Who is made up and has no cart on the road has sent one by now.
std::vector<int64_t> meet(Role& role, int count, double farthest, Those those = Those::Stay)
{
    // The index that is drawn, plus one, is the quality, so made-up owners send carts of quality 1
    // to 4.
    static constexpr std::array s_weights{4., 3., 2., 1.};  // By quality.
    auto& met = role.get<Escorts>().met;
    std::vector<Person> strangers = people(role);
    // Real players stay only with a cart on the road. Made-up ones stay without one too, since a
    // cart can be sent for them below.
    std::erase_if(strangers, [&](const Person& person) {
        return std::ranges::count(met, person.id)
            || (!person.madeUp && !Carts::underway(role.world, person.id));
    });
    // Only after the strangers are sorted out: those he leaves now are still excluded, so he
    // doesn't get the same ones again at once.
    if (those == Those::Leave)
        met.clear();

    // A place is the time since the start. Of a way of 1800 seconds with 300 left, 1500 are behind
    // the cart.
    const double takes = value(EscortRules::Minutes) * 60;
    const auto placeOf = [takes](const Cart& cart) { return takes - double(cart.left()); };
    const Cart* own = Carts::underway(role.world, role.id);
    Road road(own ? placeOf(*own) : 0);  // Where his next one begins.
    for (const int64_t owner : met)
        if (const Cart* cart = Carts::underway(role.world, owner))
            road.take(placeOf(*cart));

    // Carts already on the road can't be moved, so they are placed first and dropped when there is
    // no room. The idle ones wait, as their carts can be put wherever a gap is left.
    std::vector<int64_t> owners;
    std::vector<Person> idle;
    for (Person& person : opponents(role, std::move(strangers), count, 0.6, 1.3)) {
        const Cart* cart = Carts::underway(role.world, person.id);
        if (!cart)
            idle.push_back(std::move(person));
        else if (road.take(placeOf(*cart)))
            owners.push_back(person.id);
    }
    Dice& dice = role.world.dice;
    for (const double place : road.fill(dice, idle.size(), farthest * takes)) {
        // Drawn at random, or strength would follow the place on the road. There are never more
        // places than idle people, so one is left to draw from.
        const auto person = idle.begin() + dice.below(int(idle.size()));  // They come by their strength.
        Carts::send(role.world, person->id, person->level, int(dice.oneOf(s_weights)) + 1, int64_t(place));
        owners.push_back(person->id);
        idle.erase(person);
    }
    // What is returned are only the new ones; met has the old ones as well.
    met.insert(met.end(), owners.begin(), owners.end());
    return owners;
}

// How far new carts may have come when they appear. Of 1800 seconds the second would be 36.
constexpr double s_anywhere = 0.95, s_atTheGate = 0.02;  // Parts of the way.

// Frees the places of arrived carts first, so that newcomers can fill them. Never below 0, even if
// he sees more than the rules allow now.
int forgetArrived(Role& role)  // How many others he could see besides.
{
    auto& met = role.get<Escorts>().met;
    std::erase_if(met, [&](int64_t owner) { return !Carts::underway(role.world, owner); });
    return std::max(0, value(EscortRules::MostCarts) - int(met.size()));
}

int pause(const Escorts& escorts)
{
    return int(escorts.lookedAt.left(value(EscortRules::Pause)));
}

// Looking at the road also unloads a cart that has arrived and fills up the others he sees, so it
// changes his state and isn't a mere query.
RoadState look(Role& role, const yaBiaoSystem::getBaseInfo&)
{
    Escorts& escorts = enter(role);
    RoadState road{.minutes = value(EscortRules::Minutes), .pause = pause(escorts)};
    if (const Cart* own = Carts::of(role.world, role.id)) {
        if (own->left() > 0) {
            road.state = RoadState::Underway;
            road.own = tell(personOf(role), *own);
        } else {
            road.state = RoadState::Arrived;
            road.rewards = Carts::unload(role);
            // Kept because the cart is gone now: hurry and claim, when they come later and find
            // none, answer from this.
            escorts.unloaded = {Since::now(), road.rewards};
        }
    }
    meet(role, forgetArrived(role), s_anywhere);
    road.others = carts(role, escorts.met);
    return road;
}

// Swaps all the others for new ones. The pause begins only when the look is granted, so a refused
// try doesn't prolong it.
CartList lookForOthers(Role& role, const refreshAllEnemy&)
{
    Escorts& escorts = enter(role);
    if (pause(escorts) > 0)
        refuse(LooksAgainLater);
    escorts.lookedAt = Since::now();
    return carts(role, meet(role, value(EscortRules::MostCarts), s_anywhere, Those::Leave));
}

// Adds one cart at most, and none while he sees as many as he may. Only the new one is in the
// answer.
CartList replace(Role& role, const refreshSigleEnemy&)
{
    enter(role);
    return carts(role, meet(role, std::min(1, forgetArrived(role)), s_atTheGate));
}

// --- The own cart ---

CartChoice choose(Role& role, const carSelectState&)
{
    // Marks today as shown. Rolling and starting answer OtherDay without it, so a choice left open
    // overnight can't use up the new day's numbers.
    Escorts& escorts = enter(role);
    escorts.choseOn.renew();
    const auto& today = *escorts.today;
    return {.escorts = std::max(0, value(EscortRules::Escorts) - today.sent),
        .robberies = std::max(0, value(EscortRules::Robberies) - today.robberies),
        .rolls = today.rolls,
        .quality = today.quality,
        .bonus = Carts::isBonusTime() ? 0 : 1};
}

// The first roll of a day is free, and each later one is paid before it counts. The chances go by
// the number of rolls, from FreeRoll on up to LastRoll, which serves for all after it.
int roll(Role& role, Escorts::Today& today)
{
    if (today.rolls > 0)
        pay(role, {.id = Money::gold, .num = value(EscortRules::RollPrice)});
    const auto chances
        = EscortRules::Setting(std::min<int>(EscortRules::FreeRoll + today.rolls++, EscortRules::LastRoll));
    const auto& weights = EscortRules::values(chances);
    return int(role.world.dice.oneOf(std::vector<double>(weights.begin(), weights.end()))) + 1;
}

CartRolled rollOrCall(Role& role, const callNBCar& message)
{
    Escorts& escorts = enter(role);
    if (!escorts.choseOn.isNow())
        return {.day = OtherDay};
    auto& today = *escorts.today;
    // Refused before any payment, since nothing better can be had.
    if (today.quality == EscortRules::best)
        refuse(HasTheBest);
    // A roll replaces the quality, even by a lower one.
    if (message.tag == callNBCar::Roll) {
        today.quality = roll(role, today);
    } else if (message.tag == callNBCar::Best) {
        pay(role, {.id = Money::gold, .num = value(EscortRules::BestPrice)});
        today.quality = EscortRules::best;
    } else {
        refuse(Error::BadMessage);
    }
    return {.quality = today.quality, .rolls = today.rolls, .gold = held(role, Money::gold)};
}

CartSent start(Role& role, const beginRun&)
{
    Escorts& escorts = enter(role);
    if (!escorts.choseOn.isNow())
        return {.day = OtherDay};
    // A cart that has arrived but isn't unloaded counts too; sending another would otherwise
    // endanger its load.
    if (Carts::of(role.world, role.id))
        refuse(Error::Outdated);
    auto& today = *escorts.today;
    if (today.sent >= value(EscortRules::Escorts))
        refuse(NoEscortsLeft);
    today.sent++;
    // The quality is used up by this cart: 3 goes out as 3 and leaves 0, and 0, when he hasn't
    // rolled, goes out as 1. The count of rolls stays, so a second cart has no free roll that day.
    const int quality = std::max(1, std::exchange(today.quality, 0));
    // What the last cart brought must not be told again as the load of this one.
    escorts.unloaded = {};
    const Cart& cart = Carts::send(role.world, role.id, role.get<Profile>().level, quality);
    count(role, Deed::Escort);
    return {.result = CartSent::Sent, .key = cart.key()};
}

Rewards hurry(Role& role, const beginRunWithSpeedUp&)
{
    Escorts& escorts = enter(role);
    const Cart* own = Carts::of(role.world, role.id);
    if (!own)
        return escorts.unloaded.tellAgain(HasArrived);
    // If it has arrived in the meantime, he gets the load without paying.
    if (own->left() > 0)
        pay(role, {.id = Money::gold, .num = value(EscortRules::HurryPrice)});
    return Carts::unload(role);
}

Rewards claim(Role& role, const getRewords&)
{
    Escorts& escorts = enter(role);
    const Cart* own = Carts::of(role.world, role.id);
    if (!own)
        return escorts.unloaded.tellAgain(HasArrived);
    if (own->left() > 0)
        refuse(Error::Outdated);
    return Carts::unload(role);
}

// --- Robbing ---

const Cart* cartNamed(Role& role, int64_t owner, const std::string& key)
{
    // An owner may have sent another cart since the list was shown. The key differs then, and the
    // old entry counts as ended.
    const Cart* cart = Carts::underway(role.world, owner);
    return cart && cart->key() == key ? cart : nullptr;
}

CartDetail inspect(Role& role, const getCarInfo& message)
{
    enter(role);
    Role& owner = otherOf(role, roleOf(message.roleID));
    const Cart* cart = cartNamed(role, owner.id, message.dartkey);
    if (!cart)
        return {.state = cartHasEnded};
    const Person person = personOf(owner);
    return {.cart = CartDetail::Cart{person.name, cart->level, person.power, shownHeroes(owner),
                cart->quality, cart->load(), cart->robbed},
        .guild = guildName(role.world, person.guild)};
}

CartRobbery rob(Role& role, const forceGetCar& message)
{
    Escorts& escorts = enter(role);
    Role& owner = otherOf(role, roleOf(message.otherID));
    if (owner.id == role.id)
        refuse(Error::BadMessage);
    CartRobbery reply;
    // A cart that has ended or was robbed too often is told by a reply, before the day's count is
    // touched, so it costs him no robbery.
    const Cart* cart = cartNamed(role, owner.id, message.dartkey);
    if (!cart) {
        reply.state = cartHasEnded;
        return reply;
    }
    if (!cart->canBeRobbed()) {
        reply.status = CartRobbery::RobbedOften;
        return reply;
    }
    auto& today = *escorts.today;
    if (today.robberies >= value(EscortRules::Robberies))
        refuse(NoRobberiesLeft);
    // Counted whatever the outcome of the fight.
    today.robberies++;
    const Carts::Robbery done = Carts::rob(role, owner);
    static_cast<VersusReply&>(reply) = versus(role, done.fought, VersusKind::Escort);
    give(role, done.loot);
    // The loot goes in front of whatever coins the reply of the fight has already.
    reply.coins.insert(reply.coins.begin(), done.loot.begin(), done.loot.end());
    reply.status = CartRobbery::Fought;
    // Read last, so that they include what the fight and the loot have changed.
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    return reply;
}

const Handler looking(look);
const Handler others(lookForOthers);
const Handler replacing(replace);
const Handler choosing(choose);
const Handler rolling(rollOrCall);
const Handler starting(start);
const Handler hurrying(hurry);
const Handler claiming(claim);
const Handler inspecting(inspect);
const Handler robbing(rob);

}
