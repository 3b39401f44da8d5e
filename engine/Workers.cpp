/*
 * Runs work on a few threads that share one queue. Each thread takes the oldest piece, runs it
 * without the lock and comes back for more. The pool is made at the first run() and ends with the
 * program, which then waits for pieces already begun.
 */
#include "engine/Workers.h"

#include <SDL.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Workers {

namespace {

class Pool {
public:
    Pool()
    {
        // The library may answer 0 when it doesn't know, which makes 2; 16 cores make 8.
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 8u);
        for (unsigned i = 0; i < count; i++)
            m_threads.emplace_back([this] { work(); });
    }
    ~Pool()
    {
        {
            // Under the lock, so that no thread misses it between its check and its sleep.
            const std::lock_guard lock(m_mutex);
            m_over = true;
        }
        m_wake.notify_all();
        for (auto& thread : m_threads)
            thread.join();
    }
    void add(std::function<void()> work)
    {
        {
            const std::lock_guard lock(m_mutex);
            m_waiting.push_back(std::move(work));
        }
        m_wake.notify_one();
    }

private:
    void work()
    {
        std::unique_lock lock(m_mutex);
        while (true) {
            m_wake.wait(lock, [this] { return m_over || !m_waiting.empty(); });
            // Looked at before the queue: at the end, work not yet begun is dropped.
            if (m_over)
                break;
            const auto next = std::move(m_waiting.front());
            m_waiting.pop_front();
            // Other threads can fetch meanwhile, and work may call run() itself without locking
            // up.
            lock.unlock();
            next();
            lock.lock();
        }
        lock.unlock();
        SDL_TLSCleanup();  // Decoding a picture may have left an error text.
    }

    std::mutex m_mutex;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_waiting;
    std::vector<std::thread> m_threads;
    bool m_over = false;
};

}

void run(std::function<void()> work)
{
    static Pool pool;
    pool.add(std::move(work));
}

}
