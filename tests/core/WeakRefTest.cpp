/*
 * Checks weak handles that are counted per object and per owner name. Handles do not keep an
 * object alive, and they give null once it is gone or the table is cleared.
 */
#include <gtest/gtest.h>

#include "core/records/WeakRef.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

TEST(WeakRef, CountsHandlesByOwner) {
    MyObject object;
    WeakRef first, second;
    first.SetObject("A", &object);
    second.SetObject("A", &object);
    {
        WeakRef third;
        // A copy takes over the owner's name too, so "A" rises to 3; leaving the block gives that
        // count back.
        third.Copy(first);
        EXPECT_EQ(WeakRef::GetRefCount(&object), 3);
        EXPECT_EQ(WeakRef::GetItem(first.ObjID())->owners.Get("A"), 3);
        EXPECT_EQ(third.GetObject(), &object);
    }
    // Copying a handle onto itself must not change its count.
    first.Copy(first);
    first.Clear();
    EXPECT_EQ(WeakRef::GetRefCount(&object), 1);
    WeakRef::ClearAll();
    // After ClearAll the handle still answers IsAlive with true, although its object can no longer
    // be reached.
    EXPECT_TRUE(second.IsAlive());
    EXPECT_FALSE(second.GetObject());
    EXPECT_EQ(WeakRef::GetRefCount(&object), 0);
}

TEST(WeakRef, LogsWhoHoldsSceneObjects) {
    WeakRefEngine ref;
    ref.SetObject("a dialog", &SceneObject::Create("coin"));
    LogCapture log;
    WeakRefEngine::DebugObjectReferents();
    EXPECT_TRUE(log.Has("{{{{{{{{{{{{{{{{ WeakRefEngine Begin Referents"));
    EXPECT_TRUE(log.Has("Count: 1, Type: SceneObject, name: coin"));
    EXPECT_TRUE(log.Has("========: Ref by a dialog, Count: 1"));
    // Destroys the scene's objects while ref still points at one of them.
    Loop::Reset();
    EXPECT_FALSE(ref.GetObject());
}
