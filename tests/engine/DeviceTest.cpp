/*
 * Checks that the clock gives plausible values and that flushed settings outlive a restart, for
 * which ProcessState::Reset stands in.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"

TEST(Clock, RunsByItselfAndTellsTheBoot) {
    // Holds for milliseconds only; a count of seconds would be a thousand times smaller.
    EXPECT_GT(Clock::UtcMs(), 1'700'000'000'000);
    EXPECT_GT(Clock::UpTimeMs(), 0);
    EXPECT_FALSE(Clock::BootId().empty());
}

TEST(Settings, OutliveTheProcessOnceFlushed) {
    const DeviceFolder folder;
    ProcessState::Reset();
    Settings::Set("level", 12);
    Settings::Set("volume", 0.5f);
    Settings::Set("name", "Ä");
    Settings::Set("gone", 1);
    Settings::Delete("gone");
    Settings::Flush();
    // Set after the Flush, so the restart loses it and 12 is read back.
    Settings::Set("level", 13);

    ProcessState::Reset();
    EXPECT_EQ(Settings::GetInt("level"), 12);
    EXPECT_EQ(Settings::GetFloat("volume"), 0.5f);
    EXPECT_EQ(Settings::GetText("name"), "Ä");
    EXPECT_FALSE(Settings::Has("gone"));
    // A stored text is no number, so the given default is returned.
    EXPECT_EQ(Settings::GetInt("name", 7), 7);
    ProcessState::Reset();
}
