/*
 * Checks that a list of listeners copes with additions, removals and dead owners between and
 * during calls.
 */
#include <gtest/gtest.h>

#include "engine/base/ClassInfo.h"
#include "engine/base/Listeners.h"

TEST(Listeners, MayChangeWhileTheyAreCalled) {
    Listeners<int> changed;
    std::string calls;
    int second = 0;
    // Removes the second listener before its turn, so "b" is never written. The one added during
    // the call with 1 is first called with 2.
    changed.Add([&](int value) {
        calls += "a" + std::to_string(value) + " ";
        changed.Remove(second);
        if (value == 1) changed.Add([&](int later) { calls += "c" + std::to_string(later) + " "; });
    });
    second = changed.Add([&](int) { calls += "b "; });
    changed(1);
    EXPECT_EQ(calls, "a1 ");
    changed(2);
    EXPECT_EQ(calls, "a1 a2 c2 ");
}

TEST(Listeners, ForgetThoseWhoseOwnerIsGone) {
    Listeners<> changed;
    auto owner = std::make_unique<Object>();
    changed.Add(Bind(owner.get(), [] {}));
    changed();
    EXPECT_FALSE(changed.IsEmpty());
    owner.reset();
    // The entry of the dead owner is dropped by this call, and IsEmpty is asked only afterwards.
    changed();
    EXPECT_TRUE(changed.IsEmpty());
}
