#include "game/Friend/FriendModel.h"

#include "engine/Utf8.h"
#include "game/Chat/Chat.h"
#include "game/Game.h"
#include "game/GameModel.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include <algorithm>
#include <cmath>

namespace {

namespace Told {  // Rows of data_error_error.
enum : int {
    EnduranceFull = 3200002,
    OwnListFull = 3200004,
    OthersListFull = 3200005,
    NoNumber = 3200101,
    TooShort = 3200102,
    Parted = 3200104,
    Nobody = 3200105,
    GiftTaken = 3200106,
    NoRequests = 3200109,
    AllAccepted = 3200110,
    Rejected = 3200111,
    GiftSent = 3200112,
    GiftsTaken = 3200113,
    Accepted = 3200114,
    TooLong = 3200116,
    Blocked = 3200118,
    Unblocked = 3200119,
};
}

// One sum: whoever has something to say comes first, whoever is there ten levels before his own.
double worth(const friend_::Entry& entry, size_t place)
{
    const double before = 1000 - double(place + 1);
    return entry.isChat * 1e6 + entry.isOnline * 1e5 + std::max(entry.level, 1) * 1e4
        + double(entry.battlepoint) / 100 + before / 100;
}

bool isNumber(std::string text)
{
    text.erase(0, text.find_first_not_of(' '));
    text.erase(text.find_last_not_of(' ') + 1);
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    return !text.empty() && *end == 0 && std::isfinite(number);
}

}

FriendModel::FriendModel(Game& game)
    : m_game(game)
{
    hearActs();
}

const friend_::Entry* FriendModel::find(List list, std::string_view account) const
{
    const auto& all = this->list(list);
    const auto found = std::ranges::find(all, account, &Entry::account);
    return found == all.end() ? nullptr : &*found;
}

friend_::Entry* FriendModel::friendOf(std::string_view account)
{
    const auto found = std::ranges::find(at(Friends), account, &Entry::account);
    return found == at(Friends).end() ? nullptr : &*found;
}

int FriendModel::waiting(List list) const
{
    if (list == Friends)
        return int(std::ranges::count(m_lists[Friends], 1, &Entry::isChat));
    return list == Gifts || list == Requests ? int(m_lists[size_t(list)].size()) : 0;
}

// --- The lists ---

void FriendModel::set(const friend_::Lists& all)
{
    m_claimsLeft = all.claimsLeft;
    std::vector<Entry> others = std::move(at(Strangers));
    if (others.empty() && !m_search)
        others = all.strangers;
    m_lists = {{{}, all.friends, std::move(others), all.gifts, all.requests, all.black}};
    std::erase_if(at(Strangers), [this](const Entry& entry) { return find(Black, entry.account); });
    for (Entry& entry : at(Strangers))
        entry.isAdd = find(Friends, entry.account) != nullptr;
    for (const List list : {Friends, Strangers, Gifts, Requests, Black}) {
        sort(list);
        tellChange(list);
    }
}

void FriendModel::forgetOthers()
{
    endSearch();
    at(Strangers).clear();
}

void FriendModel::sort(List list)
{
    auto& all = at(list);
    if (list == Gifts) {
        std::ranges::stable_sort(all, {}, &Entry::time);
        return;
    }
    std::vector<std::pair<double, size_t>> order;
    for (size_t i = 0; i < all.size(); i++)
        order.emplace_back(-worth(all[i], i), i);
    std::ranges::sort(order);
    std::vector<Entry> sorted;
    for (const auto& [worth, place] : order)
        sorted.push_back(std::move(all[place]));
    all = std::move(sorted);
}

void FriendModel::put(List list, const Entry& entry)
{
    at(list).push_back(entry);
    sort(list);
    tellChange(list);
}

void FriendModel::remove(List list, std::string_view account)
{
    if (std::erase_if(at(list), [&](const Entry& entry) { return entry.account == account; }))
        tellChange(list);
}

// Home's mark goes out when nothing waits any more that he can see to now.
void FriendModel::tellChange(List list)
{
    auto& news = m_game.get<GameModel>();
    const bool mayTake = m_claimsLeft > 0 && m_game.player.m_energy < m_game.player.m_maxEnergy;
    if (!waiting(Friends) && !waiting(Requests) && !(waiting(Gifts) && mayTake)
        && std::exchange(news.friendActive, 0))
        news.refreshNotice();
    changed.emit(list);
}

// --- What has been done, wherever it was asked ---

// Who comes into another list, or leaves one, is shown there as the server knows him.
void FriendModel::hearActs()
{
    using namespace friend_;
    auto& server = m_game.server;
    server.onReply<Lists>(*this, [this](const Lists& all) { set(all); });
    server.onReply<removeFriend>(*this, [this](const auto&, const removeFriend& asked) {
        remove(Friends, asked.account);
        askAnew();
    });
    server.onReply<applyFriend>(*this, [this](const auto& reply, const applyFriend& asked) {
        if (reply.result == 1)
            remove(Strangers, asked.account);
    });
    server.onReply<acceptFriend>(*this, [this](const auto& reply, const acceptFriend& asked) {
        if (const Entry* known = find(Requests, asked.account)) {
            Entry entry = *known;
            entry.isSendNaili = reply.isSendNaili;
            entry.surplusCnt = reply.surplusCnt;
            remove(Requests, asked.account);
            put(Friends, entry);
        }
        askAnew();
    });
    server.onReply<rejectFriend>(
        *this, [this](const auto&, const rejectFriend& asked) { remove(Requests, asked.account); });
    server.onReply<friend_::acceptAll>(*this, [this](const auto& reply, const auto&) {
        at(Friends) = reply.friends;
        at(Requests) = reply.requests;
        tellChange(Friends);
        tellChange(Requests);
        askAnew();
    });
    server.onReply<friend_::rejectAll>(*this, [this](const auto&, const auto&) {
        at(Requests).clear();
        tellChange(Requests);
    });
    server.onReply<sendNaili>(*this, [this](const auto& reply, const sendNaili& asked) {
        if (Entry* const known = friendOf(asked.account))
            known->isSendNaili = reply.result;
        tellChange(Friends);
    });
    server.onReply<getNaili>(*this, [this](const auto& reply, const getNaili& asked) {
        m_game.player.m_energy += reply.nailiNum;
        m_claimsLeft = std::max(0, m_claimsLeft - 1);
        // He may have sent one each day.
        if (const auto gift = std::ranges::find(at(Gifts), asked.account, &Entry::account);
            gift != at(Gifts).end())
            at(Gifts).erase(gift);
        tellChange(Gifts);
    });
    server.onReply<getNailiAll>(*this, [this](const auto& reply, const auto&) {
        m_game.player.m_energy += reply.nailiNum;
        m_claimsLeft = reply.claimsLeft;
        at(Gifts) = reply.gifts;
        at(Friends) = reply.friends;
        tellChange(Gifts);
        tellChange(Friends);
    });
    server.onReply<pkWithFriend>(*this, [this](const auto&, const pkWithFriend& asked) {
        if (Entry* const known = friendOf(asked.facc))
            known->surplusCnt = std::max(0, known->surplusCnt - 1);
        tellChange(Friends);
    });
    server.onReply<pullBack>(*this, [this](const pullBack::Reply& reply, const pullBack& asked) {
        using Was = pullBack::Reply::Was;
        if (reply.result != 1)
            return;
        const bool isBlocked = asked.type == 1;
        if (isBlocked)
            forgetSpeaker(m_game.player, asked.facc);
        for (const List from : isBlocked ? std::vector{Friends, Strangers, Requests} : std::vector{Black})
            if (const Entry* known = find(from, asked.facc)) {
                const Entry entry = *known;
                remove(from, asked.facc);
                if (isBlocked && !find(Black, asked.facc))
                    put(Black, entry);
                else if (!isBlocked && reply.status != Was::Stranger)
                    put(reply.status == Was::Friend ? Friends : Requests, entry);
            }
        askAnew();
    });
}

// --- What the player does ---

template <class M> void FriendModel::ask(M message, int done)
{
    m_game.server.send(
        std::move(message), *this, [done](const auto&) { ResMgr::showErr(done); },
        [](const Failure& failure) { failure.tip(); });
}

void FriendModel::poll()
{
    if (std::exchange(m_polling, true))
        return;
    m_game.server.poll(
        friend_::updateChatList(), *this,
        [this, reads = m_reads](const friend_::updateChatList::Reply& reply) {
            m_polling = false;
            if (reads == m_reads)
                hear(reply);
        },
        [this](const Failure&) { m_polling = false; });
}

void FriendModel::hear(const friend_::updateChatList::Reply& reply)
{
    for (const auto& news : reply.friends)
        if (Entry* const known = friendOf(news.account)) {
            known->isChat = news.isChat;
            known->isOnline = news.isOnline;
            known->offlineDays = news.offlineDays;
        }
    sort(Friends);
    tellChange(Friends);
    if (isOutdatedBy(reply))
        askAnew();
}

void FriendModel::askAnew()
{
    m_game.server.poll(
        friend_::getFriendList(), *this, [](const friend_::Lists&) {}, [](const Failure&) {});
}

// Others have sent something, asked, accepted or parted.
bool FriendModel::isOutdatedBy(const friend_::updateChatList::Reply& reply) const
{
    const auto differs = [this](List list, std::optional<int> count) {
        return count && *count != int(this->list(list).size());
    };
    return differs(Friends, int(reply.friends.size())) || differs(Gifts, reply.gifts)
        || differs(Requests, reply.requests) || std::ranges::any_of(reply.friends, [this](const auto& news) {
               return !find(Friends, news.account);
           });
}

void FriendModel::read(const std::string& account)
{
    m_reads++;
    if (Entry* const known = friendOf(account))
        known->isChat = 0;
    tellChange(Friends);
}

void FriendModel::sendGift(const std::string& account)
{
    ask(friend_::sendNaili{account}, Told::GiftSent);
}

void FriendModel::takeGift(const std::string& account)
{
    if (m_game.player.m_energy >= m_game.player.m_maxEnergy)
        return ResMgr::showErr(Told::EnduranceFull);
    ask(friend_::getNaili{account}, Told::GiftTaken);
}

void FriendModel::takeGifts()
{
    m_game.server.send(
        friend_::getNailiAll(), *this,
        [this](const friend_::getNailiAll::Reply& reply) {
            if (reply.gifts.empty())
                ResMgr::showErr(Told::GiftsTaken);
            else
                show_tip_label(m_claimsLeft ? "@GiftsWaitFull" : "@GiftsWaitToday", reply.gifts.size());
        },
        [](const Failure& failure) { failure.tip(); });
}

void FriendModel::part(const std::string& account)
{
    ask(friend_::removeFriend{account}, Told::Parted);
}

void FriendModel::block(const std::string& account)
{
    askToBlock({.type = 1, .facc = account}, Told::Blocked);
}

void FriendModel::unblock(const std::string& account)
{
    askToBlock({.type = 0, .facc = account}, Told::Unblocked);
}

void FriendModel::askToBlock(friend_::pullBack message, int done)
{
    m_game.server.send(
        std::move(message), *this,
        [done](const friend_::pullBack::Reply& reply) {
            if (reply.result == 1)
                ResMgr::showErr(done);
        },
        [](const Failure& failure) { failure.tip(); });
}

void FriendModel::accept(const std::string& account)
{
    ask(friend_::acceptFriend{account}, Told::Accepted);
}

void FriendModel::reject(const std::string& account)
{
    ask(friend_::rejectFriend{account}, Told::Rejected);
}

void FriendModel::acceptAll()
{
    using Reply = friend_::acceptAll::Reply;
    if (list(Requests).empty())
        return ResMgr::showErr(Told::NoRequests);
    m_game.server.send(
        friend_::acceptAll(), *this,
        [](const Reply& reply) {
            ResMgr::showErr(reply.full == Reply::Full::Player ? Told::OwnListFull
                    : reply.full == Reply::Full::Others       ? Told::OthersListFull
                                                              : Told::AllAccepted);
        },
        [](const Failure& failure) { failure.tip(); });
}

void FriendModel::rejectAll()
{
    if (list(Requests).empty())
        return ResMgr::showErr(Told::NoRequests);
    ask(friend_::rejectAll(), Told::Rejected);
}

// --- Finding others ---

void FriendModel::search(Search by, const std::string& text)
{
    constexpr size_t s_shortest = 2, s_longest = 7;
    const size_t length = Utf8::count(text);
    if (length < s_shortest || length > s_longest)
        return ResMgr::showErr(length < s_shortest ? Told::TooShort : Told::TooLong);
    if (by == Search::ById && !isNumber(text))
        return ResMgr::showErr(Told::NoNumber);
    m_search = {.type = int(by), .searchNum = s_shownAtOnce, .content = text};
    askSearch();
}

void FriendModel::showOthers()
{
    if (m_search)
        return askSearch();
    m_game.server.send(
        friend_::recommendList{.num = s_shownAtOnce}, *this,
        [this](const auto& reply) {
            at(Strangers) = reply.strangers;
            tellChange(Strangers);
            found.emit();
        },
        [](const Failure& failure) { failure.tip(); });
}

void FriendModel::askSearch()
{
    m_game.server.send(
        *m_search, *this,
        [this](const friend_::searchFriend::Reply& reply) {
            if (m_search)
                m_search->flag = reply.flag;
            at(Strangers) = reply.found;
            for (Entry& entry : at(Strangers))
                entry.isAdd = find(Friends, entry.account) != nullptr;
            if (reply.found.empty())
                ResMgr::showErr(Told::Nobody);
            tellChange(Strangers);
            found.emit();
        },
        [](const Failure& failure) { failure.tip(); });
}
