/*
 * Checks that a picture counts as used when a text names it or a pattern with an open part could.
 */
#include <gmock/gmock.h>

#include "UnusedPictures.h"

TEST(UnusedPictures, AreThoseThatNoTextNamesAndNoneLeavesOpen) {
    UnusedPictures pictures({"Icon/apple", "Icon/pear", "Icon/help/hat", "Icon/streak/balloon_3",
                             "Interface/ok_pressed", "Element/jewels", "Event/race/car_red", "Event/race/plate"});
    pictures.Read(R"(<Image sprite="Icon/apple"/> <Image sprite="Event/{race}/car_{color}"/>)");
    pictures.Read(R"(Sprite::Find("Icon/help/" + icon), Format("Icon/streak/balloon_{0}", day), name + "_pressed")");
    // Being made by a recipe is no use, but being laid over another picture is.
    pictures.ReadRecipes("Icon/pear  oval 5\n  over (Element/jewels) at 3 4\n");
    EXPECT_THAT(pictures.Find(), testing::ElementsAre("Event/race/plate", "Icon/pear"));
}
