#pragma once
#include "engine/core/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

// Resumable routines: work that spans frames, owned by a component and ended with it.
//
//     Routine Greeter::Greet(Ref<Villager> who)
//     {
//         const InputLock lock;             // given back however the routine ends
//         co_await Seconds(2.0f);
//         if (who)                          // pointers do not survive a co_await
//             who->Play("wave");
//     }
//     ...
//     StartRoutine(Greet(villager));
//
// Parameters are taken by value or as Ref: a reference would outlive what it names.

class Component;
class RoutineRun;

class [[nodiscard]] Routine
{
public:
    struct promise_type
    {
        RoutineRun* run = nullptr;
        std::coroutine_handle<promise_type> caller;
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept
        {
            struct ToCaller
            {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> self) noexcept
                {
                    const auto caller = self.promise().caller;
                    return caller ? std::coroutine_handle<>(caller) : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return ToCaller{};
        }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Routine()
    {
        if (m_handle)
            m_handle.destroy();
    }

    // co_await of a routine runs it as a part of the waiting one.
    bool await_ready() const { return !m_handle || m_handle.done(); }
    Handle await_suspend(Handle caller)
    {
        m_handle.promise().caller = caller;
        m_handle.promise().run = caller.promise().run;
        return m_handle;
    }
    void await_resume()
    {
        if (m_handle && m_handle.promise().failure)
            std::rethrow_exception(m_handle.promise().failure);
    }

private:
    friend class RoutineRun;
    explicit Routine(Handle handle) : m_handle(handle) {}
    Handle m_handle;
};

// What a suspended routine waits for.
struct Wait
{
    enum class Kind
    {
        NextFrame,
        EndOfFrame, // after drawing
        Scaled,
        Real,
        Condition
    };
    Kind kind = Kind::NextFrame;
    double seconds = 0;
    std::function<bool()> condition;

    bool await_ready() const { return kind == Kind::Condition && condition(); }
    void await_suspend(Routine::Handle handle);
    void await_resume() const {}
};

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame}; }
// Over on the first frame whose time has reached it; never before the next frame.
inline Wait Seconds(double seconds) { return {Wait::Kind::Scaled, seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::Real, seconds}; }
// Goes on at once when the condition holds already; else it is asked once a frame.
template <class Condition>
Wait Until(Condition&& condition)
{
    // GCC destroys a temporary closure within a co_await twice.
    static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
        "a condition that holds objects needs a name before the co_await");
    return {Wait::Kind::Condition, 0, condition};
}

// Names a started routine; harmless after its end.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<RoutineRun> run) : m_run(std::move(run)) {}
    bool IsRunning() const;
    // The step under way still finishes.
    void Stop();

private:
    std::weak_ptr<RoutineRun> m_run;
};

// One started routine. The frame loop steps them; nobody else needs this class.
class RoutineRun
{
public:
    RoutineRun(Routine routine, Component& owner);

    static void Start(const std::shared_ptr<RoutineRun>& run);
    static void StepAll();
    static void StepEndOfFrame();
    static size_t Count();

    bool IsRunning() const { return !m_ended; }
    void Stop();

private:
    friend struct Wait;
    bool IsDue();
    bool AskCondition();
    void Step();
    void End();

    Routine m_routine;
    Ref<Component> m_owner;
    Routine::Handle m_current;
    Wait m_wait;
    double m_until = 0;
    int m_frame = 0;
    bool m_stepping = false;
    bool m_ended = false;
};
