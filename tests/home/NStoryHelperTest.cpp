/*
 * Loads two pictures, of which the photo table lists only Story/sun, then takes the asset folders
 * away. The listed one can still be loaded at once and in its full size, until the resource record
 * names a bundle that brings it anew.
 */
#include "engine/TestFolder.h"
#include "engine/draw/Pixels.h"
#include "engine/scene/Background.h"
#include "home/story/NStoryHelper.h"
#include "resources/NResourceManagerEx.h"
#include "tables/SetRows.h"

TEST(StoryPictures, PhotosStayOnTheDevice) {
    const AssetFolder assets;
    const DeviceFolder device;
    SetRows("photo", {{{"ID", "2"}, {"RESOURCE", "Story/sun"}}});
    Ref<Sprite> seen;
    for (const char* path : {"Story/sun", "Story/moon"}) {
        assets.Write(std::string(path) + ".png", Pixels(8, 4).ToPng());
        EXPECT_FALSE(NStoryHelper::LoadStoryImage(path));
        seen = {};
        NStoryHelper::LoadStoryImageAsync(path, [&](Ref<Sprite> picture) { seen = picture; });
        // The picture comes through background work and then a frame, so both are run a few times
        // before the callback's result is looked at.
        for (int i = 0; i < 3; ++i) Background::Wait(), Loop::Frame(0.02);
        EXPECT_TRUE(seen);
    }
    Assets::SetFolders({});
    EXPECT_FALSE(NStoryHelper::LoadStoryImage("Story/moon")) << "no photo";
    const auto kept = NStoryHelper::LoadStoryImage("Story/sun");
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->size, Vector2(8, 4));
    const NAssetBundleInfo update("house_1", NLoadType::LoadFromFile, 9, std::string(32, 'a'), true, 607);
    NResourceManagerEx::Instance().resourceRecord.SetBundle(update, {"Story/sun.png"});
    EXPECT_FALSE(NStoryHelper::LoadStoryImage("Story/sun")) << "an update has brought another picture";
}
