/*
 * Tests who hears an event, in which order, and what a change to the list does while the event is
 * being raised. Each handler adds the name of its object, its own number and the value to one
 * shared string, which Raise() hands out and empties. A test can also plant one action that runs
 * inside the first handler called.
 */
#include "engine/core/Recorder.h"

namespace
{
struct Listener : Component
{
    static inline std::string heard;
    static inline std::function<void()> during;

    void First(int value) { Hear("1", value); }
    void Second(int value) { Hear("2", value); }
    void Hear(const char* who, int value)
    {
        heard += Object().name + who + ":" + std::to_string(value) + " ";
        // The action is taken out before it runs. Otherwise a raise inside it would start it again
        // without end.
        if (during)
            std::exchange(during, nullptr)();
    }
};

struct EventTest : CoreTest
{
    EventTest() { Listener::heard.clear(); }
    static Listener& Listen(const char* name) { return SceneObject::Create(name).Add<Listener>(); }
    std::string Raise(int value)
    {
        event.Raise(value);
        return std::exchange(Listener::heard, "");
    }
    Event<int> event;
};
}

TEST_F(EventTest, InOrderOfSubscriptionAndAsOftenAsSubscribed)
{
    Listener& a = Listen("a");
    event.Subscribe(&a, &Listener::First);
    event.Subscribe(&a, &Listener::Second);
    event.Subscribe(&a, &Listener::First);
    EXPECT_EQ(Raise(7), "a1:7 a2:7 a1:7 ");
    event.Unsubscribe(&a, &Listener::First);
    EXPECT_EQ(Raise(7), "a1:7 a2:7 ") << "the last of two equal handlers goes first";
    event.Unsubscribe(&a, &Listener::First);
    event.Unsubscribe(&a, &Listener::First); // one too many does no harm
    EXPECT_EQ(Raise(7), "a2:7 ");
}

TEST_F(EventTest, WhatHappensDuringARaiseCountsFromTheNextOne)
{
    Listener &a = Listen("a"), &b = Listen("b"), &c = Listen("c");
    event.Subscribe(&a, &Listener::First);
    event.Subscribe(&b, &Listener::First);
    Listener::during = [&] {
        event.Unsubscribe(&b, &Listener::First);
        event.Subscribe(&c, &Listener::First);
        event.Raise(2); // a raise within the raise sees the new list
    };
    // The outer raise keeps the list it began with: b still hears 1 although it has unsubscribed,
    // and c does not. The inner raise goes to a and c.
    EXPECT_EQ(Raise(1), "a1:1 a1:2 c1:2 b1:1 ");
}

TEST_F(EventTest, TheDestroyedHearNothing)
{
    Listener &a = Listen("a"), &b = Listen("b");
    event.Subscribe(&a, &Listener::First);
    event.Subscribe(&b, &Listener::First);
    // Unlike one that has unsubscribed, a destroyed listener is skipped even in the raise that is
    // already running.
    Listener::during = [&] { b.Object().Destroy(); };
    EXPECT_EQ(Raise(1), "a1:1 ");
    a.Object().Destroy();
    EXPECT_FALSE(event.HasHandlers());
    // The frame gives the objects back, so the next raise would reach freed memory if a handler
    // were still kept.
    Loop::Frame(0.1);
    EXPECT_EQ(Raise(2), "");
}
