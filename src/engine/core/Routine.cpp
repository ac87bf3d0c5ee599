/*
 * Runs coroutines in steps between their waits. Start does the first step at once and lists the
 * run if it goes on; a Wait stores in the run when it is due; StepAll and StepEndOfFrame resume
 * those that are due. A run that is stopped during its own step or condition is just marked and is
 * ended afterwards.
 */
#include "engine/core/Routine.h"

#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/time/Time.h"

#include <vector>

namespace
{
std::vector<std::shared_ptr<RoutineRun>> s_running;
int s_endOfFrameCount = 0;

// Frame lengths are 32-bit numbers: ten frames of a tenth may sum to a little under one second.
constexpr double timeTolerance = 1e-4;

template <class Step>
void ForEachRunning(Step step)
{
    // Those started meanwhile have done their first step already.
    const size_t count = s_running.size();
    // The copy keeps the run in memory during its step, and a step may start a routine, which can
    // move the list's storage.
    for (size_t i = 0; i < count; ++i)
        step(std::shared_ptr<RoutineRun>(s_running[i]));
    std::erase_if(s_running, [](const auto& run) { return !run->IsRunning(); });
}
}

void Wait::await_suspend(Routine::Handle handle)
{
    RoutineRun& run = *handle.promise().run;
    run.m_current = handle;
    // A wait of 1 second begun at 5 is due from 5.9999.
    run.m_until = (kind == Kind::Scaled ? Time::Running() : Time::UnscaledRunning()) + seconds - timeTolerance;
    run.m_frame = kind == Kind::EndOfFrame ? s_endOfFrameCount : Time::FrameCount();
    run.m_wait = std::move(*this);
}

bool RoutineHandle::IsRunning() const
{
    const auto run = m_run.lock();
    return run && run->IsRunning();
}

void RoutineHandle::Stop()
{
    if (const auto run = m_run.lock())
        run->Stop();
}

RoutineRun::RoutineRun(Routine routine, Component& owner) : m_routine(std::move(routine)), m_owner(owner)
{
    m_current = m_routine.m_handle;
    m_current.promise().run = this;
}

void RoutineRun::Start(const std::shared_ptr<RoutineRun>& run)
{
    run->Step();
    if (run->IsRunning())
        s_running.push_back(run);
}

void RoutineRun::StepAll()
{
    ForEachRunning([](const std::shared_ptr<RoutineRun>& run) {
        if (run->m_wait.kind != Wait::Kind::EndOfFrame && run->IsDue())
            run->Step();
    });
}

void RoutineRun::StepEndOfFrame()
{
    // Raised before the walk: a wait noted at 4 during the frame is due now at 5, while one begun
    // in this walk notes 5 and waits for the next.
    ++s_endOfFrameCount;
    ForEachRunning([](const std::shared_ptr<RoutineRun>& run) {
        if (run->m_wait.kind == Wait::Kind::EndOfFrame && run->IsDue())
            run->Step();
    });
}

size_t RoutineRun::Count()
{
    return s_running.size();
}

bool RoutineRun::IsDue()
{
    if (m_ended || m_stepping || !m_owner)
        return false;
    if (m_wait.kind == Wait::Kind::EndOfFrame)
        return s_endOfFrameCount > m_frame;
    // A routine that has suspended rests at least until the next frame, even for 0 seconds.
    if (Time::FrameCount() <= m_frame)
        return false;
    switch (m_wait.kind)
    {
    case Wait::Kind::Scaled: return Time::Running() >= m_until;
    case Wait::Kind::Real: return Time::UnscaledRunning() >= m_until;
    case Wait::Kind::Condition: return AskCondition();
    default: return true;
    }
}

bool RoutineRun::AskCondition()
{
    // Counts as a step, because the condition itself may end the routine.
    m_stepping = true;
    const bool holds = m_wait.condition();
    m_stepping = false;
    // Stop merely marked the run, since End clears the condition that was still executing.
    if (m_ended)
        End();
    return holds && !m_ended;
}

void RoutineRun::Step()
{
    m_stepping = true;
    m_current.resume();
    m_stepping = false;
    // A coroutine must be suspended when its frame is destroyed, so Stop left this to Step.
    if (m_ended)
        End(); // stopped by its own step
    else if (m_routine.m_handle.done())
    {
        if (const std::exception_ptr failure = m_routine.m_handle.promise().failure)
            try
            {
                std::rethrow_exception(failure);
            }
            catch (const std::exception& error)
            {
                Log::Error("a routine ended by an error: {}", error.what());
            }
        End();
    }
}

void RoutineRun::Stop()
{
    m_ended = true;
    if (!m_stepping)
        End();
}

void RoutineRun::End()
{
    m_ended = true;
    // Frees what the condition captured, even if the run itself is still held by the running list.
    m_wait.condition = nullptr;
    // Gives the frame back, and with it every guard the routine holds.
    const Routine ending = std::move(m_routine);
}
