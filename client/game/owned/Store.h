// One kind of the player's things: all of them, in the order in which every screen lists them. There is one
// store of each kind. Screens look into it, keep ids and no records, and draw anew when it says so:
//
//     load<HeroModel, EquipModel>(m_game, *this, [this] { show(); });
//     m_game.get<HeroModel>().changed.connect(*this, [this] { show(); });
//
// A store hears the replies of its own actions and takes over what they tell. Where a reply doesn't tell what
// came or went, outdate() has the list loaded anew before its next use. After a lost answer it is asked for
// anew by itself.
#pragma once

#include "engine/Stage.h"
#include "game/Game.h"
#include "network/messages/packet.h"
#include "utility/ShadeLayer.h"

#include <set>

class BaseStore {
public:
    template <class List>
    BaseStore(Game& game, List list)  // The question that tells all of it.
        : m_game(game)
        , m_request([this, list](Answered answered, Failed failed) {
            m_game.server.poll(
                list, *this, [answered](const auto&) { answered(); }, std::move(failed));
        })
    {
        game.server.keepTrue(std::move(list), *this);
    }
    virtual ~BaseStore() = default;

    Signal<> changed;

    bool isFresh() const { return m_fresh; }
    void outdate() { m_fresh = false, m_asked = 0; }
    using Ended = std::function<void(const Failure*)>;  // Nothing when there is an answer.
    void ask(Ended);
    const Life& life() const { return m_life; }

protected:
    Game& m_game;

private:
    using Answered = std::function<void()>;
    using Failed = std::function<void(const Failure&)>;

    const std::function<void(Answered, Failed)> m_request;
    bool m_fresh = false;
    int m_asked = 0;  // The latest question since something came or went.
    int m_questions = 0;
    Life m_life;
};

// Asks for those of the stores that aren't fresh. Touches are held off meanwhile; the player is told when it
// fails, and the screen stays as it is unless it says what then.
void load(std::vector<BaseStore*>, std::function<void()> ready, std::function<void()> failed);
template <class... Stores, class Owner>
void load(
    Game& game, const Owner& owner, std::function<void()> ready, std::function<void()> failed = [] {})
{
    load({&game.get<Stores>()...}, owner.life().bind(std::move(ready)), owner.life().bind(std::move(failed)));
}

// Also those that are fresh: what a player gets anywhere is known to the server alone.
template <class... Stores, class Owner>
void loadAnew(
    Game& game, const Owner& owner, std::function<void()> ready, std::function<void()> failed = [] {})
{
    (game.get<Stores>().outdate(), ...);
    load<Stores...>(game, owner, std::move(ready), std::move(failed));
}

// For doors: opens what `make` gives over the running scene, once the stores are loaded. When there is
// nothing to open, it ends at once.
template <class... Stores, class Make>
void openLoaded(Game& game, Make make, const std::function<void()>& closed)
{
    load<Stores...>(
        game, *Stage::get().scene(), [make, closed] { openPopup(make(), closed); },
        [closed] { openPopup(nullptr, closed); });
}

template <class List> class Store : public BaseStore {
public:
    using Reply = typename List::Reply;
    using Record = typename decltype(Reply::things)::value_type;

    struct Room {
        int held = 0, room = 0;  // Slots in use, of so many.
        int cost = -1,
            size = 0;  // The next extension: its price in gold, -1 for none; the slots that it adds.
    };

    // What is worth more stands before what is worth less, then the lower id.
    Store(Game& game, double (*worth)(const Record&))
        : BaseStore(game, List())
        , m_worth(worth)
    {
        game.server.onReply<Reply>(*this, [this](const Reply& reply) {
            m_room = BagRoom(reply);
            take(reply);
            set(reply.things);
        });
        game.server.onReply<extendBag>(*this, [this](const BagExtended& bag, const extendBag& asked) {
            if (asked.type.integer() != List().t.integer())
                return;
            m_room = BagRoom(bag);
            changed.emit();
        });
    }

    const std::vector<Record>& all() const { return m_all; }
    const BagRoom& room() const { return m_room; }
    const Record* find(ObjectId id) const  // Nothing for an unknown one.
    {
        const auto found = std::ranges::find(m_all, id, &Record::id);
        return found == m_all.end() ? nullptr : &*found;
    }
    const Record& get(ObjectId id) const  // One that has gone meanwhile is shown as nothing.
    {
        static const Record s_gone{};
        const Record* found = find(id);
        return found ? *found : s_gone;
    }
    template <class Wanted> std::vector<ObjectId> idsOf(Wanted wanted) const
    {
        std::vector<ObjectId> ids;
        for (const Record& record : m_all)
            if (wanted(record))
                ids.push_back(record.id);
        return ids;
    }

    // For whoever hears a reply that tells of single things.
    void set(std::vector<Record> all)
    {
        m_all = std::move(all);
        arrange();
        changed.emit();
    }
    void put(const Record& record)  // A new one, or one that was changed.
    {
        if (const auto old = std::ranges::find(m_all, record.id, &Record::id); old != m_all.end())
            *old = record;
        else
            m_all.push_back(record);
        arrange();
        changed.emit();
    }
    template <class Change> void change(ObjectId id, Change change)
    {
        if (const auto found = std::ranges::find(m_all, id, &Record::id); found != m_all.end()) {
            change(*found);
            arrange();
            changed.emit();
        }
    }
    template <class Change> void changeAll(Change change)  // Whoever calls it says when all stores agree.
    {
        for (Record& record : m_all)
            change(record);
        arrange();
    }
    void remove(const std::vector<ObjectId>& ids)
    {
        const std::set<ObjectId> gone(ids.begin(), ids.end());
        std::erase_if(m_all, [&](const Record& record) { return gone.contains(record.id); });
        changed.emit();
    }

private:
    virtual void take(const Reply&) { }  // What it tells besides, before anybody looks.
    void arrange()
    {
        std::vector<std::pair<double, size_t>> order;
        for (size_t i = 0; i < m_all.size(); i++)
            order.emplace_back(-m_worth(m_all[i]), i);
        std::ranges::sort(
            order, {}, [this](const auto& one) { return std::pair(one.first, m_all[one.second].id); });
        std::vector<Record> all;
        all.reserve(order.size());
        for (const auto& [worth, place] : order)
            all.push_back(std::move(m_all[place]));
        m_all = std::move(all);
    }

    double (*m_worth)(const Record&);
    std::vector<Record> m_all;
    BagRoom m_room;
};
