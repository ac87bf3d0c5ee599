#pragma once
#include <cstddef>
#include <cstdint>
#include <type_traits>

// Checked handles. A destroyed object reads as "none" from the moment of its destruction,
// although its memory stays until the end of the frame.

struct LifeKey
{
    uint32_t slot = 0;
    uint32_t generation = 0;
};

// Base of everything that a Ref can name.
class Living
{
public:
    Living();
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;
    virtual ~Living();

    LifeKey Key() const { return m_key; }
    bool IsAlive() const { return IsAlive(m_key); }

    static bool IsAlive(LifeKey key);
    // True until the memory is given back, also for what is destroyed but not yet removed.
    static bool IsInMemory(LifeKey key);

protected:
    // From here on every Ref reads as none.
    void EndLife();

private:
    LifeKey m_key;
};

template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(T* target) : m_target(target)
    {
        if (target)
            m_key = target->Key();
    }
    Ref(T& target) : Ref(&target) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
        Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get()))
    {
    }

    T* Get() const { return Living::IsAlive(m_key) ? m_target : nullptr; }
    // For teardown code only: also answers an object that is destroyed but still in memory.
    T* GetDying() const { return Living::IsInMemory(m_key) ? m_target : nullptr; }

    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }
    // True also when both are already destroyed: for lists that somebody leaves while being
    // destroyed.
    bool Names(const T* target) const { return target && GetDying() == target; }
    void Clear() { *this = Ref(); }

private:
    T* m_target = nullptr;
    LifeKey m_key;
};
