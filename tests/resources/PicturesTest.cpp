/*
 * Loads pictures, dialogs and texts by path and checks who owns what comes back. Sprites found by
 * path are shared and outlive the image that shows them, whereas those made from bytes are
 * destroyed on release. Of the converters, one finds the picture for an image by its path and
 * festival, and the others swap the textures of a skeleton. Tests write their files to an asset
 * folder first and run frames where answers come later.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Image.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/pictures/NRawImageConverter.h"
#include "resources/pictures/NRawSpineConverter.h"

namespace {

struct Pictures : testing::Test {
    AssetFolder folder;
    const std::string png = Pixels(8, 4).ToPng();
    Image& image = SceneObject::Create("image").AddComponent<Image>();

    Pictures() {
        folder.Write("Photo/one.png", png);
        folder.Write("Dialogs/Tip.xml", "<Image/>");
        folder.Write("Levels/1.txt", "level");
    }
};

}  // namespace

TEST_F(Pictures, EverythingIsFoundByPathNowOrLater) {
    // Sprites are shared, and upper or lower case does not matter in their path; a dialog is built
    // anew at each call.
    EXPECT_EQ(NResourceManager::CreateSync<Sprite>("photo/one"), NResourceManager::CreateSync<Sprite>("Photo/one"));
    EXPECT_NE(NResourceManager::CreateSync<SceneObject>("Dialogs/Tip"),
              NResourceManager::CreateSync<SceneObject>("Dialogs/Tip"));
    EXPECT_EQ(NResourceManager::CreateSync<std::string>("Levels/1"), "level");
    LogCapture log;
    EXPECT_FALSE(NResourceManager::CreateSync<SceneObject>("Dialogs/None"));
    EXPECT_FALSE(NResourceManager::CreateSync<Texture>("") || NResourceManager::CreateSync<AudioClip>("none"));
    EXPECT_TRUE(log.lines.empty());

    std::string answers;
    const auto answer = [&](const Ref<Sprite>& sprite) { answers += sprite ? "sprite " : "none "; };
    NResourceManager::CreateAsync<Sprite>("Photo/one", answer);
    NResourceManager::CreateAsync<Sprite>("Photo/two", answer);
    NResourceManager::CreateAsync<Sprite>("", answer);
    EXPECT_EQ(answers, "none ");
    while (answers.size() < 17) Loop::Frame(0.001);
    // Twice "none " and one "sprite " make 5 + 5 + 7 = 17 characters, where the loop stops. The
    // empty name was answered within its call, and the missing picture comes before the one that
    // exists, though asked for later.
    EXPECT_EQ(answers, "none none sprite ");
    EXPECT_TRUE(log.Has("LoadAsset fail assetName:Photo/two"));
}

TEST_F(Pictures, OnlyWhatWasMadeFromBytesIsReleased) {
    const auto shared = NResourceManagerEx::LoadImageOrRaw("Photo/one", {1, 1, 1, 1});
    const auto own = NResourceManagerEx::LoadImageFromBytes(png);
    EXPECT_TRUE(shared->IsSliced());
    image.SetSprite(own);
    image.SetOverrideSprite(shared);
    // This destroys own and empties the image's sprite but leaves the override, which is still
    // shown. The second call finds nothing left to release and answers false.
    EXPECT_TRUE(NResourceManagerEx::DestroyRawImageTexture(image));
    EXPECT_FALSE(own || image.GetSprite());
    EXPECT_EQ(image.ShownSprite(), shared);
    EXPECT_FALSE(NResourceManagerEx::DestroyRawImageTexture(image));

    auto& renderer = image.sceneObject().AddComponent<SpriteRenderer>();
    renderer.sprite = shared;
    NResourceManagerEx::DestroyRawSpriteTexture(renderer);
    EXPECT_TRUE(shared && !renderer.sprite);
    EXPECT_FALSE(NResourceManagerEx::LoadImageFromBytes("no picture"));
}

TEST_F(Pictures, TheCacheLoadsAgainWhatWasReleased) {
    const auto own = NResourceManagerEx::LoadImageFromBytes(png);
    NResourceManagerEx::CacheSprite("Photo/one", own);
    // The first sprite kept under a path stays, so this one is ignored. Once the texture of own is
    // released, the same path is loaded from its file.
    NResourceManagerEx::CacheSprite("Photo/one", &Sprite::White());
    EXPECT_EQ(NResourceManagerEx::GetOrCreateImageOrRawSpriteFromCache("Photo/one"), own);
    NResourceManagerEx::ReleaseTex(own->texture);
    EXPECT_EQ(NResourceManagerEx::GetOrCreateImageOrRawSpriteFromCache("Photo/one"), Sprite::Find("Photo/one"));
    EXPECT_FALSE(NResourceManagerEx::GetOrCreateImageOrRawSpriteFromCache("none"));
}

TEST_F(Pictures, ARawPictureIsFoundWhereverPlayersHaveIt) {
    // Each file gets its own width, so the width shown tells which folder was used; 0 stands for
    // no picture.
    const auto has = [&](const char* file, int width) { folder.Write(file, Pixels(width, 2).ToPng()); };
    has("RawImage/sun.png", 3);
    has("Event/juice/UI/sun.png", 4);
    has("Festival/winter/UI/sun.png", 5);
    has("Brand/UI/flag.png", 6);
    has("Story/house1/keys.png", 7);
    has("Rooms/room3/icon/bed_icon.png", 8);
    has("Shop/cart.png", 9);
    // The festival moves sun.png from RawImage to its own folder, while flag.png has no copy under
    // winter and comes from Brand. bed.png is found as bed_icon.png, and cart.png by its plain
    // path even with a festival set.
    struct {
        const char *path, *festival;
        int width;
    } const cases[] = {
        {"Assets/Textures/sun.png", "", 3},
        {"Assets/Textures/sun.png", "juice", 4},
        {"Assets/Textures/sun.png", "winter", 5},
        {"Assets/Textures/flag.png", "winter", 6},
        {"Assets/Resources/Story/house1/keys.png", "", 7},
        {"Assets/Resources/Rooms/room3/icon/bed.png", "", 8},
        {"Assets/Resources/Shop/cart.png", "winter", 9},
        {"Assets/Textures/moon.png", "winter", 0},
    };
    int tries = 0;
    for (const auto& [path, festival, width] : cases) {
        auto& object = SceneObject::Create("picture");
        auto& shownBy = object.AddComponent<Image>();
        object.AddComponent<NRawImageFestivalTag>().festivalId = festival;
        auto& converter = object.AddComponent<NRawImageConverter>();
        converter.ImageLoadedEvent.Add([&] { ++tries; });
        converter.originalPath = path;
        // Tag and path have to be set before this call, and the sprite is read right after it,
        // with no frame between.
        converter.ForceAssign();
        const auto shown = shownBy.GetSprite();
        EXPECT_EQ(shown ? shown->texture->Size().x : 0, width) << path << " " << festival;
        converter.ReleaseTex();
        EXPECT_FALSE(shownBy.GetSprite());
    }
    EXPECT_EQ(tries, static_cast<int>(std::size(cases))) << "also when there is none";
}

TEST_F(Pictures, AFigureTakesOtherPicturesAlone) {
    for (const char* name : {"cat/head", "cat/body", "Pet/head", "Pet/body"})
        folder.Write(name + std::string(".png"), png);
    folder.Write(
        "Skeletons/cat.json",
        R"({"pictures": "cat/", "bones": {"root": {}}, "slots": {"head": {"on": "root"}, "body": {"on": "root"}}})");
    const auto look = [](const SkeletonPlayer& figure) {
        std::string names;
        for (const auto& material : figure.GetSkeleton()->materials)
            names += material->GetTexture("_MainTex")->name + " ";
        return names;
    };
    LogCapture log;
    const auto dress = [&]<class Figure, class Converter>(std::vector<std::string> pictures) {
        auto& object = SceneObject::Create("cat");
        // The object stays inactive until skeleton and RawTextures are set, so the converter finds
        // both when it wakes. The textures are read right after that.
        object.SetActive(false);
        auto& figure = object.AddComponent<Figure>();
        figure.SetSkeleton(Skeleton::Load("cat"));
        object.AddComponent<Converter>().RawTextures = std::move(pictures);
        object.SetActive(true);
        return look(figure);
    };
    const std::vector<std::string> others{"Pet/head", "Pet/body"};
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's arguments.
    EXPECT_EQ((dress.operator()<SkeletonRenderer, NRawSpineConverter>(others)), "Pet/head Pet/body ");
    EXPECT_EQ((dress.operator()<SkeletonImage, NRawGraphicSpineConverter>(others)), "Pet/head Pet/body ");
    EXPECT_FALSE(log.Has("Texture count"));
    // One picture for two materials changes neither, not even the head. That the cat's own
    // pictures are seen here also shows that the figures before did not alter what Skeleton::Load
    // gives.
    EXPECT_EQ((dress.operator()<SkeletonRenderer, NRawSpineConverter>({"Pet/head"})), "cat/head cat/body ");
    EXPECT_TRUE(log.Has("Texture count != spine material count!"));
}
