/*
 * Pins down the order in which components are woken, started, updated and destroyed. The recorders
 * write each callback into one list, and the tests compare the whole list, so one call too many
 * fails as surely as a missing one. Actions planted in a callback change objects in the middle of
 * that work, where the order is easiest to break. Take() empties the list, so each comparison
 * covers only what came since the last one.
 */
#include "engine/core/Recorder.h"

struct LifeCycle : CoreTest
{
};

TEST_F(LifeCycle, AllWakeInFileOrderThenStartThenUpdate)
{
    files["scenes/Village"] = R"({"objects":[
        {"name":"a","components":[{"type":"Recorder"}],"children":[{"name":"b","components":[{"type":"Recorder"}]}]},
        {"name":"off","active":false,"components":[{"type":"Recorder"}]},
        {"name":"c","components":[{"type":"Recorder","enabled":false}]}]})";
    ASSERT_TRUE(Scenes::Load("Village", Scenes::Mode::Single));
    // The object that is off does not wake at all. A component that is merely disabled does wake,
    // but it is not enabled and gets no frames.
    EXPECT_EQ(Recorder::Take(), "a.Awake a.OnEnable b.Awake b.OnEnable c.Awake");
    Loop::Frame(0.1);
    // Each phase goes through all objects before the next begins, so b has started before a is
    // updated.
    EXPECT_EQ(Recorder::Take(), "a.Start b.Start a.Update b.Update a.LateUpdate b.LateUpdate");
}

TEST_F(LifeCycle, TurningOnWakesInsideTheCallAndNests)
{
    SceneObject& outer = SceneObject::Create("outer");
    SceneObject& inner = SceneObject::Create("inner");
    outer.SetActive(false);
    inner.SetActive(false);
    outer.Add<Recorder>();
    inner.Add<Recorder>();
    EXPECT_EQ(Recorder::Take(), "");
    Recorder::then["outer.Awake"] = [&] { inner.SetActive(true); };
    outer.SetActive(true);
    // The inner object runs through both of its callbacks while the outer one is still inside
    // Awake, and so comes before the outer OnEnable.
    EXPECT_EQ(Recorder::Take(), "outer.Awake inner.Awake inner.OnEnable outer.OnEnable");

    // Awake comes once in a life, OnEnable each time; Start waits for an active frame.
    inner.SetActive(false);
    Loop::Frame(0.1);
    inner.SetActive(true);
    EXPECT_EQ(Recorder::Take(), "inner.OnDisable outer.Start outer.Update outer.LateUpdate inner.OnEnable");
    Loop::Frame(0.1);
    // The inner object was off during the last frame, so its Start comes only now, yet still ahead
    // of every Update of this frame.
    EXPECT_EQ(Recorder::Take(), "inner.Start outer.Update inner.Update outer.LateUpdate inner.LateUpdate");
}

TEST_F(LifeCycle, AnObjectThatTurnsItselfOffWhileItWakesIsNeverEnabled)
{
    SceneObject& object = SceneObject::Create("shy");
    Recorder::then["shy.Awake"] = [&] { object.SetActive(false); };
    object.Add<Recorder>();
    Loop::Frame(0.1);
    // As it was never enabled, there is no OnDisable either, and neither Start nor Update follows.
    EXPECT_EQ(Recorder::Take(), "shy.Awake");
}

TEST_F(LifeCycle, TheDestroyedReadsAsNoneAtOnceAndLeavesAtTheEndOfTheFrame)
{
    Recorder& parent = Make("parent");
    const Ref<Recorder> child = Make("child", &parent.Object());
    const Ref<SceneObject> object = child->Object();
    Loop::Frame(0.1);
    Recorder::Take();
    // The parent is updated first, so the child is destroyed before its own turn and gets no
    // Update in this frame. The checks run inside the callback because the memory must still be
    // there at that moment.
    Recorder::then["parent.Update"] = [&] {
        child->Object().Destroy();
        EXPECT_FALSE(child);
        EXPECT_FALSE(object);
        EXPECT_FALSE(Scenes::FindObject("child"));
        EXPECT_EQ(FindAll<Recorder>().size(), 1u);
        EXPECT_TRUE(child.GetDying()) << "the memory went too early";
    };
    Loop::Frame(0.1);
    EXPECT_EQ(Recorder::Take(), "parent.Update parent.LateUpdate child.OnDisable child.OnDestroy");
    // After the frame even the raw pointer is gone.
    EXPECT_FALSE(child.GetDying());
}

TEST_F(LifeCycle, OneComponentCanGoAlone)
{
    SceneObject& object = SceneObject::Create("object");
    Recorder& first = object.Add<Recorder>();
    const Ref<Recorder> second = object.Add<Recorder>();
    Recorder::Take();
    first.Destroy();
    // The first of the two is passed over at once, although it is freed only at the end of the
    // frame.
    EXPECT_EQ(object.Get<Recorder>(), second.Get());
    Loop::Frame(0.1);
    // The frame callbacks belong to the second recorder, the last two to the first, which was
    // destroyed before it could start.
    EXPECT_EQ(Recorder::Take(), "object.Start object.Update object.LateUpdate object.OnDisable object.OnDestroy");
    second->Destroy();
    object.Destroy(); // both ways in one frame
    Loop::Frame(0.1);
    // Destroying the component and then its object must still give each callback once.
    EXPECT_EQ(Recorder::Take(), "object.OnDisable object.OnDestroy");
}

TEST_F(LifeCycle, WhatIsOffGetsNoFramesAndIsNotFound)
{
    Recorder& off = Make("off");
    off.Object().SetActive(false);
    Recorder::Take();
    Loop::Frame(0.1);
    EXPECT_EQ(Recorder::Take(), "");
    // Asking the object itself finds the component even while it is off; the search over all
    // scenes does not.
    EXPECT_TRUE(off.Object().Get<Recorder>());
    EXPECT_EQ(FindFirst<Recorder>(), nullptr);
}

TEST_F(LifeCycle, MessagesGoToEveryComponentThatKnowsThem)
{
    SceneObject& object = SceneObject::Create("object");
    Recorder& first = object.Add<Recorder>();
    object.Add<Recorder>();
    Recorder::Take();
    EXPECT_TRUE(object.SendMessage("Ping"));
    EXPECT_TRUE(object.SendMessage("Add", 3));
    EXPECT_FALSE(object.SendMessage("Dance"));
    // Both recorders got the ping. Add leaves no note, so its effect is read from the number.
    EXPECT_EQ(Recorder::Take(), "object.Ping object.Ping");
    EXPECT_EQ(first.number, 3);
}
