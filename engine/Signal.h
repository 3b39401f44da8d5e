// Something that happened, for whoever wants to know. A listener that is bound to a node ends with it.
#pragma once

#include "engine/Log.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Tells callbacks whether the thing they belong to is still there.
class Life {
public:
    Life() = default;
    Life(const Life&) = delete;
    Life& operator=(const Life&) = delete;

    std::weak_ptr<const char> watch() const
    {
        if (!m_token && !m_over)
            m_token = std::make_shared<const char>();
        return m_token;
    }
    // A function that does nothing any more once the thing is gone.
    template <class Call> auto bind(Call call) const
    {
        return [life = watch(), call = std::move(call)](auto&&... args) {
            if (!life.expired())
                call(std::forward<decltype(args)>(args)...);
        };
    }
    bool over() const { return m_over; }
    void end() { m_over = true, m_token.reset(); }

private:
    mutable std::shared_ptr<const char> m_token;
    bool m_over = false;
};

template <class... Args> class Signal {
public:
    using Listener = std::function<void(Args...)>;

    void connect(Listener listener) { m_list->entries.push_back({{}, false, std::move(listener)}); }

    // Owner: a node, or whatever else has a life().
    template <class Owner> void connect(const Owner& owner, Listener listener)
    {
        m_list->entries.push_back({owner.life().watch(), true, std::move(listener)});
    }
    void emit(Args... args) const
    {
        // The emitter itself may end while its listeners run, and listeners may connect more.
        const auto list = m_list;
        list->depth++;
        for (size_t i = 0, n = list->entries.size(); i < n; i++) {
            if (list->entries[i].bound && list->entries[i].owner.expired())
                continue;
            const Listener call = list->entries[i].call;
            guarded([&] { call(args...); });  // The others hear of it in any case.
        }
        if (--list->depth == 0)
            std::erase_if(list->entries, [](const Entry& e) { return e.bound && e.owner.expired(); });
    }
    bool heard() const { return !m_list->entries.empty(); }
    void clear() { m_list = std::make_shared<List>(); }

private:
    struct Entry {
        std::weak_ptr<const char> owner;
        bool bound;
        Listener call;
    };
    struct List {
        std::vector<Entry> entries;
        int depth = 0;
    };
    std::shared_ptr<List> m_list = std::make_shared<List>();
};
