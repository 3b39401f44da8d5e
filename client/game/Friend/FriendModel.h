// The player's people, as the server told them last. What he does with them is asked here, and whoever shows
// a list draws it anew when it has changed:
//
//     friends.changed.connect(*this, [this](FriendModel::List list) { show(list); });
//     friends.sendGift(account);
#pragma once

#include "engine/Signal.h"
#include "network/messages/friend.h"

#include <array>

class Game;

class FriendModel {
public:
    enum List { Friends = 1, Strangers, Gifts, Requests, Black };
    using Entry = friend_::Entry;

    explicit FriendModel(Game&);

    const std::vector<Entry>& list(List list) const { return m_lists[size_t(list)]; }
    const Entry* find(List, std::string_view account) const;
    int waiting(List) const;  // What the list's badge says.
    int claimsLeft() const { return m_claimsLeft; }  // Gifts that he may still take today.
    Signal<List> changed;
    Signal<> found;  // Others than before stand among the strangers.

    void poll();  // Who is there, and who has said something.
    void read(const std::string& account);  // What a friend has said.

    void sendGift(const std::string& account);
    void takeGift(const std::string& account);
    void takeGifts();
    void part(const std::string& account);
    void block(const std::string& account);
    void unblock(const std::string& account);

    void accept(const std::string& account);
    void reject(const std::string& account);
    void acceptAll();
    void rejectAll();

    enum class Search { ById, ByName };
    void search(Search, const std::string& text);
    void showOthers();  // The next found ones, or others whom he might like to know.
    void endSearch() { m_search.reset(); }
    void forgetOthers();  // The next lists bring new ones; until then those that are shown stay.

    const Life& life() const { return m_life; }

private:
    Entry* friendOf(std::string_view account);
    std::vector<Entry>& at(List list) { return m_lists[size_t(list)]; }
    void set(const friend_::Lists&);
    void put(List, const Entry&);
    void sort(List);
    void tellChange(List);
    void remove(List, std::string_view account);
    void hearActs();
    void hear(const friend_::updateChatList::Reply&);
    bool isOutdatedBy(const friend_::updateChatList::Reply&) const;
    void askAnew();
    void askSearch();
    void askToBlock(friend_::pullBack, int done);
    template <class M> void ask(M message, int done);

    static constexpr int s_shownAtOnce = 6;  // Of those whom he doesn't know.

    Game& m_game;
    std::array<std::vector<Entry>, 6> m_lists;
    int m_claimsLeft = 0;
    bool m_polling = false;
    int m_reads = 0;  // What is told of a time before the player has read it is old.
    std::optional<friend_::searchFriend> m_search;
    Life m_life;
};
