/*
 * Keeps the listeners of each name in the order they came and calls them one after the other. An
 * entry only watches its owner's life: once that is over, post() passes over it, and the next
 * observe() or forget() of that name drops it.
 */
#include "engine/Notices.h"

#include "engine/Log.h"
#include "engine/Signal.h"

#include <map>

namespace Notices {

namespace {

struct Observer {
    const void* owner;
    std::weak_ptr<const char> life;
    // Shared with the copy that post() goes through, so a listener that forgets itself isn't
    // destroyed in the middle of its call.
    std::shared_ptr<Listener> listener;
};

std::map<std::string, std::vector<Observer>, std::less<>> s_observers;

}

void observe(const void* owner, const Life& life, std::string_view name, Listener listener)
{
    forget(owner, name);
    s_observers[std::string(name)].push_back(
        {owner, life.watch(), std::make_shared<Listener>(std::move(listener))});
}

void forget(const void* owner, std::string_view name)
{
    if (const auto found = s_observers.find(name); found != s_observers.end())
        std::erase_if(
            found->second, [owner](const Observer& o) { return o.owner == owner || o.life.expired(); });
}

void post(std::string_view name, const NoticeValue& value)
{
    const auto found = s_observers.find(name);
    if (found == s_observers.end())
        return;
    // Observers may come and go meanwhile: those that were there at the start and still live are told.
    const std::vector<Observer> told = found->second;
    for (const Observer& observer : told)
        if (!observer.life.expired())
            guarded([&] { (*observer.listener)(value); });
}

}
