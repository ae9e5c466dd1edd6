/*
 * Packs a few small assets into one bundle and checks what comes back when it is read, damaged,
 * laid over the asset folder or opened beside the main thread. The fixture builds the packed
 * string; the cases wrap it in a file or in bytes and open it. Content::Open then puts the bundle
 * in front of the folder's files, and Content::Close uncovers them again. Picture widths tell the
 * two sources apart, since the same name has another size in each.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/animation/Clip.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Content.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "engine/sound/AudioClip.h"
#include "engine/template/Template.h"
#include "engine/ui/Text.h"

namespace {

struct Bundles : testing::Test {
    AssetFolder folder;
    const std::string text = std::string(500, 'a') + "end";

    // Describes an atlas with a single picture, Icon/Coin, that covers the whole square texture.
    // Doubled braces come out as single ones, so only {0} and {1} are filled in.
    static std::string Atlas(const char* texture, int size) {
        return Format(
            R"({{"textures": ["{0}"], "pictures": {{"Icon/Coin": {{"texture": 0, "rect": [0, 0, {1}, {1}]}}}}}})",
            texture, size);
    }
    std::string Packed() const {
        return Bundle::Pack({{"Photo/One.png", Pixels(5, 5).ToPng()},
                             {"Atlas/room_0.png", Pixels(9, 9).ToPng()},
                             {"Atlas/room.json", Atlas("room_0.png", 9)},
                             {"Clips/wave.xml", "<clip length=\"2\"/>"},
                             {"Dialogs/Room.xml", "<Text style=\"big\"/>"},
                             {"Styles/room.xml", "<styles><style name=\"big\" fontSize=\"77\"/></styles>"},
                             {"Tables/long.txt", text}});
    }
};

}  // namespace

TEST_F(Bundles, GiveBackWhatWasPacked) {
    // Six bytes stand before the bundle, and the 6 given to Open skips them.
    folder.Write("pack", "before" + Packed());
    const auto bundle = Bundle::Open(folder.path + "/pack", 6);
    ASSERT_TRUE(bundle);
    // The file is gone before the first Read, so reading may not depend on the path any more.
    files::Remove(folder.path + "/pack");
    EXPECT_EQ(bundle->Read("Tables/long.txt")->View(), text);
    EXPECT_FALSE(bundle->Read("Tables/none.txt"));
    EXPECT_LT(Packed().size(), 1500) << "texts are deflated";
    // The two atlas files are not listed; the picture they hold is named instead.
    EXPECT_EQ(bundle->AssetNames(), (std::vector<std::string>{"Icon/Coin.png", "Clips/wave.xml", "Dialogs/Room.xml",
                                                              "Photo/One.png", "Styles/room.xml", "Tables/long.txt"}));
}

TEST_F(Bundles, DamagedOnesAreRefused) {
    const std::string whole = Packed(), list = R"({"a.txt":[0,9,9]})";
    // Builds a bundle by hand: four letters, the index length in four bytes with the lowest first,
    // the index, then the content. Only the first of these bytes is filled, so an index given here
    // must stay short, like the 17 characters of list.
    const auto with = [](std::string index, std::string content) {
        return "DWB1" + std::string{static_cast<char>(index.size()), 0, 0, 0} + index + content;
    };
    LogCapture log;
    EXPECT_TRUE(Bundle::Open("good", FileBytes(with(list, "123456789"))));
    EXPECT_TRUE(log.lines.empty());
    // An index entry reads as offset, stored length and full length. So [0,9,9] needs nine bytes
    // of content and is refused with eight. Also refused are a negative offset, a missing third
    // number, a huge full length, and three stored bytes for a full length of two.
    for (const std::string& bad :
         {std::string(), whole.substr(0, 7), whole.substr(0, 50), whole.substr(0, whole.size() - 1), "X" + whole,
          with(list, "12345678"), with("[]", ""), with("{", ""), with(R"({"a":[-1,2,2]})", "12"),
          with(R"({"a":[1,2]})", "123"), with(R"({"a":[0,2,1000000000]})", "12"), with(R"({"a":[0,3,2]})", "123")}) {
        log.lines.clear();
        EXPECT_FALSE(Bundle::Open("bad", FileBytes(bad))) << bad;
        EXPECT_TRUE(log.Has("bad is no whole bundle"));
    }
    // Two stored bytes that claim to become 20 get past Open. Only Read finds that they do not
    // unpack to that, logs it and returns null.
    EXPECT_FALSE(Bundle::Open("bad", FileBytes(with(R"({"a":[0,2,20]})", "12")))->Read("a"));
    EXPECT_TRUE(log.Has("bad is damaged"));
    EXPECT_FALSE(Bundle::Open(folder.path + "/none"));
}

TEST_F(Bundles, AnOpenOneHidesWhatLiesBelow) {
    folder.Write("Photo/One.png", Pixels(8, 4).ToPng());
    folder.Write("Atlas/walls_0.png", Pixels(4, 4).ToPng());
    folder.Write("Atlas/walls.json", Atlas("walls_0.png", 4));
    const auto width = [](const char* path) { return Sprite::Load(path).size.x; };
    const Ref<Sprite> old = &Sprite::Load("Photo/One");
    EXPECT_EQ(width("Icon/coin"), 4);
    // Both names are asked for while nothing has them. They must be found once the bundle is open,
    // so a miss may not be remembered beyond that.
    EXPECT_FALSE(Clip::Load("wave") || Template::Exists("Dialogs/Room"));

    const auto bundle = Bundle::Open("room", FileBytes(Packed()));
    Content::Open(bundle);
    EXPECT_EQ(width("photo/one") + width("icon/coin"), 5 + 9);
    EXPECT_EQ(old->size.x, 8) << "what is shown stays";
    EXPECT_EQ(Clip::Load("wave")->length, 2);
    // The 77 comes from the style "big", so the dialog and the styles both have to be taken from
    // the bundle.
    EXPECT_EQ(Template::Instantiate("Dialogs/Room")->GetComponent<Text>()->GetFontSize(), 77);

    const Ref<Sprite> photo = &Sprite::Load("Photo/One"), coin = &Sprite::Load("Icon/Coin");
    // With false, sprites already handed out live on at 5 and 9 wide, while new loads find the
    // folder's 8 and 4.
    Content::Close(bundle, false);
    EXPECT_EQ(width("Photo/One") + width("Icon/Coin"), 8 + 4);
    EXPECT_EQ(photo->size.x + coin->size.x, 5 + 9);
    EXPECT_FALSE(Template::Exists("Dialogs/Room"));

    Loop::Reset();
    Content::Open(bundle);
    EXPECT_EQ(width("Icon/Coin"), 9) << "also when it came before the first picture";
    const Ref<Sprite> photo2 = &Sprite::Load("Photo/One"), coin2 = &Sprite::Load("Icon/Coin");
    // With true, the bundle's sprites end at once, which empties the Refs to them.
    Content::Close(bundle, true);
    EXPECT_FALSE(photo2 || coin2);
    EXPECT_EQ(width("Photo/One"), 8);
}

TEST_F(Bundles, WorkBesideTheMainThreadAnswersInALaterFrame) {
    folder.Write("pack", Packed());
    std::shared_ptr<const Bundle> bundle;
    // The second function gets the result inside a later Loop::Frame. Hence bundle is still null
    // right after this call, however quickly the work is done, and frames must run until it is
    // set.
    Background::Run([path = folder.path + "/pack"] { return Bundle::Open(path); }, [&](auto made) { bundle = made; });
    EXPECT_FALSE(bundle);
    while (!bundle) Loop::Frame(0.001);
    Content::Open(bundle);
    bool isReady = false;
    Texture::Prepare(Texture::Load("Photo/One"), [&] { isReady = true; });
    while (!isReady) Loop::Frame(0.001);
    Content::FreeUnused();
    EXPECT_EQ(Texture::Load("Photo/One")->OpacityAt({0, 0}), 0) << "it is decoded again";

    Background::Run([] { return 1; }, [](int) { ADD_FAILURE() << "it belongs to a run that has ended"; });
    // Reset comes before any frame that could deliver the answer; the frame after it gives a
    // leftover answer the chance to show itself.
    Loop::Reset();
    Loop::Frame(0.001);
}
