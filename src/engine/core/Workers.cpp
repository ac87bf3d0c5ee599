#include "engine/core/Workers.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <malloc.h>
#include <mutex>
#include <thread>
#include <vector>

namespace
{
class Crew
{
public:
    ~Crew()
    {
        {
            const std::lock_guard lock(m_lock);
            m_closing = true;
        }
        m_wake.notify_all();
        for (std::thread& thread : m_threads)
            thread.join();
    }

    void Add(std::function<void()> task)
    {
        {
            const std::lock_guard lock(m_lock);
            m_tasks.push_back(std::move(task));
            // A thread more as long as work waits: a game that never needs them starts none.
            if (m_tasks.size() > m_idle && m_threads.size() < std::clamp(std::thread::hardware_concurrency(), 2u, 8u) - 1)
                m_threads.emplace_back([this] { Work(); });
        }
        m_wake.notify_one();
    }

private:
    void Work()
    {
        std::unique_lock lock(m_lock);
        while (true)
        {
            ++m_idle;
            const auto isWanted = [this] { return m_closing || !m_tasks.empty(); };
            if (m_idle == m_threads.size() && !m_wake.wait_for(lock, std::chrono::seconds(1), isWanted))
            {
                // Each thread has kept what its heaviest task needed.
                lock.unlock();
                malloc_trim(0);
                lock.lock();
            }
            m_wake.wait(lock, isWanted);
            --m_idle;
            if (m_closing)
                return;
            const std::function<void()> task = std::move(m_tasks.front());
            m_tasks.pop_front();
            lock.unlock();
            task();
            lock.lock();
        }
    }

    std::mutex m_lock;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_tasks;
    std::vector<std::thread> m_threads;
    size_t m_idle = 0;
    bool m_closing = false;
};
}

void Workers::Add(std::function<void()> task)
{
    static Crew crew;
    crew.Add(std::move(task));
}
