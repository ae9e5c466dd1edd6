/*
 * Tests masks that cut the images tagged with their id, wherever those stand in the scene, both
 * when drawing and when looking for what is hit. A frame has to pass before a new or changed mask
 * takes effect.
 */
#include "engine/ui/Interface.h"
#include "ui/widgets/UIMaskableTag.h"

namespace {

struct MaskTags : Interface {
    UIMaskableTag& Tagged(const char* name, Rect at) {
        auto& tag = Make<Image>(name, at).sceneObject().AddComponent<UIMaskableTag>();
        tag.SetId(2);
        return tag;
    }
    // Draws the canvas into a list of its own and counts the batches with a mask. A negative index
    // means none.
    int Masked() {
        DrawList list;
        list.Begin({});
        canvas.Draw(list);
        return static_cast<int>(std::ranges::count_if(list.batches, [](const auto& batch) { return batch.mask >= 0; }));
    }
};

}  // namespace

TEST_F(MaskTags, AMaskCutsItsGroupWhereverItIs) {
    auto& left = Tagged("left", {-100, 0, 100, 100});
    Tagged("right", {100, 0, 100, 100});
    EXPECT_TRUE(UIMaskableTag::NeedRefresh(2));
    auto& mask = Make<TagMask>("mask", {50, 0, 100, 100});
    mask.id = 2;
    Loop::Frame(0.02);
    EXPECT_FALSE(UIMaskableTag::NeedRefresh(2));
    EXPECT_EQ(Masked(), 1) << "one batch for the whole group";
    // Rects are given by their centre: the mask covers x from 0 to 100 and the right image 50 to
    // 150, so 90 lies in both and 120 only in the image.
    EXPECT_EQ(HitName({90, 0}), "right");
    EXPECT_EQ(HitName({120, 0}), "");

    left.SetId(5);
    EXPECT_TRUE(left.IsRegister());
    EXPECT_EQ(HitName({-100, 0}), "left");
    mask.id = 5;
    Loop::Frame(0.02);
    EXPECT_EQ(HitName({-100, 0}), "");
    mask.sceneObject().Destroy();
    Loop::Frame(0.02);
    EXPECT_EQ(HitName({-100, 0}) + HitName({120, 0}), "leftright");
}
