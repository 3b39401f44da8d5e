/*
 * Loads stores from the server and keeps track of whether what they hold is current. load() asks
 * the stale ones together and calls back once, after the last has answered or failed.
 */
#include "game/owned/Store.h"

void BaseStore::ask(Ended ended)
{
    const int question = m_asked = ++m_questions;
    m_request(
        [this, question, ended] {
            // outdate() sets m_asked to 0. If question 1 is still on its way then and question 2
            // follows, answer 1 leaves the store stale and answer 2 makes it fresh.
            m_fresh = m_fresh || question == m_asked;
            ended(nullptr);
        },
        [ended](const Failure& failure) { ended(&failure); });
}

void load(std::vector<BaseStore*> stores, std::function<void()> ready, std::function<void()> failed)
{
    std::erase_if(stores, [](const BaseStore* store) { return store->isFresh(); });
    if (stores.empty())
        return ready();
    struct Batch {
        size_t waiting;
        std::optional<Failure> failure = {};
    };
    // The count is complete before the first question, so an early answer can't end the batch.
    const auto batch = std::make_shared<Batch>(Batch{stores.size()});
    Voice::get().wait();
    for (BaseStore* store : stores)
        store->ask([batch, ready, failed](const Failure* failure) {
            if (failure)
                batch->failure = *failure;
            if (--batch->waiting > 0)
                return;
            Voice::get().waitOver();
            if (!batch->failure)
                return ready();
            Voice::get().release();
            if (batch->failure->why == Failure::Refused)
                batch->failure->tip();
            else
                Voice::get().tip("@wangluoyc");
            failed();
        });
}
