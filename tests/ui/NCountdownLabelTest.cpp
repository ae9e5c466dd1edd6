/*
 * Runs a countdown label on hand-made frames: it asks one callback for the seconds left, shows
 * them as minutes and seconds, and calls the other at the end.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/ui/Text.h"
#include "ui/NCountdownLabel.h"

TEST(NCountdownLabel, CountsDownAndTellsTheEnd) {
    const AssetFolder folder;
    folder.Write("label.xml", R"(<NCountdownLabel><Text field="CountdownLabel"/></NCountdownLabel>)");
    const auto object = Template::Instantiate("label");
    const auto text = object->GetComponentInChildren<Text>();

    int left = 61, ends = 0;
    object->GetComponent<NCountdownLabel>()->Init([&] { return left; }, [&] { ++ends; });
    EXPECT_EQ(text->GetText(), "01:01");
    left = 1;
    Loop::Frames(12, 0.1);
    EXPECT_EQ(text->GetText(), "00:01");
    left = 0;
    // 4 s pass after the end, so a label that told it on each update would count more than one.
    Loop::Frames(40, 0.1);
    EXPECT_EQ(text->GetText(), "TID_CODE_BEGINNER_EVENT_END");
    EXPECT_EQ(ends, 1);

    object->GetComponent<NCountdownLabel>()->Init([&] { return left; }, [&] { ++ends; });  // over from the start
    Loop::Frames(20, 0.1);
    EXPECT_EQ(ends, 2);

    left = 9;
    object->GetComponent<NCountdownLabel>()->Init([&] { return --left; }, {});
    object->DestroyNow();
    Loop::Frames(40, 0.1);
    // Init has asked once, from 9 to 8. After the destruction nobody may ask again, as the
    // callback refers to a local variable.
    EXPECT_EQ(left, 8);
}
