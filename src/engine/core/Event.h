#pragma once
#include "engine/core/Ref.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

// A list of handlers that is called at once, in the order of subscription. Receivers are held
// weakly: a destroyed one is skipped. The same handler may stand in the list more than once;
// one removal takes the last of them.
template <class... Args>
class Event
{
public:
    template <class Receiver>
    using Operation = void (Receiver::*)(Args...);
    using Function = void (*)(Args...);

    template <class Receiver, class Owner>
    requires std::is_base_of_v<Owner, Receiver>
    void Subscribe(Receiver* receiver, void (Owner::*operation)(Args...))
    {
        Add({receiver, static_cast<Operation<Living>>(operation), nullptr, nullptr});
    }
    void Subscribe(Function function) { Add({{}, nullptr, function, nullptr}); }
    // A closure that is called as long as its owner lives; UnsubscribeAll ends it earlier.
    void Subscribe(Living* owner, std::function<void(Args...)> closure)
    {
        Add({owner, nullptr, nullptr, std::make_shared<const std::function<void(Args...)>>(std::move(closure))});
    }

    template <class Receiver, class Owner>
    requires std::is_base_of_v<Owner, Receiver>
    void Unsubscribe(Receiver* receiver, void (Owner::*operation)(Args...))
    {
        Remove({receiver, static_cast<Operation<Living>>(operation), nullptr, nullptr});
    }
    void Unsubscribe(Function function) { Remove({{}, nullptr, function, nullptr}); }
    void UnsubscribeAll(const Living* receiver)
    {
        auto list = std::make_shared<HandlerList>();
        if (m_handlers)
            for (const Handler& handler : *m_handlers)
                if (handler.function || handler.receiver.GetDying() != receiver)
                    list->push_back(handler);
        m_handlers = std::move(list);
    }

    // Calls everyone who was subscribed when the raise began.
    void Raise(Args... args) const
    {
        // Subscribing and unsubscribing replace the list, so this one stays whole.
        const std::shared_ptr<const HandlerList> handlers = m_handlers;
        if (!handlers)
            return;
        for (const Handler& handler : *handlers)
        {
            if (handler.function)
                handler.function(args...);
            else if (Living* receiver = handler.receiver.Get())
            {
                if (handler.closure)
                    (*handler.closure)(args...);
                else
                    (receiver->*handler.operation)(args...);
            }
        }
    }
    void operator()(Args... args) const { Raise(args...); }

    bool HasHandlers() const
    {
        if (m_handlers)
            for (const Handler& handler : *m_handlers)
                if (handler.function || handler.receiver)
                    return true;
        return false;
    }
    void Clear() { m_handlers.reset(); }

private:
    struct Handler
    {
        Ref<Living> receiver;
        Operation<Living> operation = nullptr;
        Function function = nullptr;
        std::shared_ptr<const std::function<void(Args...)>> closure;

        bool Same(const Handler& other) const
        {
            return function == other.function && operation == other.operation && closure == other.closure
                && receiver.GetDying() == other.receiver.GetDying();
        }
    };
    using HandlerList = std::vector<Handler>;

    void Add(Handler handler)
    {
        auto list = std::make_shared<HandlerList>();
        if (m_handlers)
        {
            list->reserve(m_handlers->size() + 1);
            // Those that died meanwhile leave the list here, so it cannot grow for ever.
            for (const Handler& old : *m_handlers)
                if (old.function || old.receiver)
                    list->push_back(old);
        }
        list->push_back(handler);
        m_handlers = std::move(list);
    }

    void Remove(const Handler& handler)
    {
        if (!m_handlers)
            return;
        for (size_t i = m_handlers->size(); i-- > 0;)
            if ((*m_handlers)[i].Same(handler))
            {
                auto list = std::make_shared<HandlerList>(*m_handlers);
                list->erase(list->begin() + static_cast<std::ptrdiff_t>(i));
                m_handlers = std::move(list);
                return;
            }
    }

    std::shared_ptr<const HandlerList> m_handlers;
};

// Subscribed as long as it lives: for one-shot answers and for waits inside routines.
template <class Receiver, class... Args>
class [[nodiscard]] ScopedSubscription
{
public:
    ScopedSubscription(Event<Args...>& event, Receiver* receiver, void (Receiver::*operation)(Args...))
        : m_event(event), m_receiver(receiver), m_operation(operation)
    {
        m_event.Subscribe(receiver, operation);
    }
    ScopedSubscription(const ScopedSubscription&) = delete;
    ~ScopedSubscription()
    {
        if (Receiver* receiver = m_receiver.GetDying())
            m_event.Unsubscribe(receiver, m_operation);
    }

private:
    Event<Args...>& m_event;
    Ref<Receiver> m_receiver;
    void (Receiver::*m_operation)(Args...);
};
