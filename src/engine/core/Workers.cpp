/*
 * Runs tasks on a crew of threads that starts empty and grows while work waits. Ordinary and later
 * tasks have a queue each under one lock; a later task is taken when no ordinary one waits, and
 * one at a time. At the end of the program running tasks finish and queued ones are dropped.
 */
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

    void AddLater(std::function<void()> task)
    {
        {
            const std::lock_guard lock(m_lock);
            m_later.push_back(std::move(task));
            if (m_threads.empty())
                m_threads.emplace_back([this] { Work(); });
        }
        m_wake.notify_one();
    }

private:
    bool HasLater() const { return !m_later.empty() && !m_isAtLater; }

    void Work()
    {
        std::unique_lock lock(m_lock);
        while (true)
        {
            ++m_idle;
            const auto isWanted = [this] { return m_closing || !m_tasks.empty() || HasLater(); };
            // Only when the whole crew is idle for a second is memory given back. The lock is open
            // meanwhile, so Add need not wait for it.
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
            // The wait ended without closing, so if no ordinary task is there, m_later has one and
            // front() is valid.
            const bool isLater = m_tasks.empty();
            std::deque<std::function<void()>>& tasks = isLater ? m_later : m_tasks;
            std::function<void()> task = std::move(tasks.front());
            tasks.pop_front();
            m_isAtLater |= isLater;
            lock.unlock();
            task();
            // What the task captured is destroyed while the lock is open; a destructor that adds
            // work would otherwise block here.
            task = {};
            lock.lock();
            if (isLater)
                m_isAtLater = false;
        }
    }

    std::mutex m_lock;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_tasks, m_later;
    bool m_isAtLater = false;
    std::vector<std::thread> m_threads;
    size_t m_idle = 0;
    bool m_closing = false;
};

Crew& All()
{
    static Crew crew;
    return crew;
}
}

void Workers::Add(std::function<void()> task)
{
    All().Add(std::move(task));
}

void Workers::RunLater(std::function<void()> work)
{
    All().AddLater(std::move(work));
}
