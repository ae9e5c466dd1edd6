// Pictures and texts that are fetched from the web once.
#include <thread>

#include "engine/TestFolder.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/web/Network.h"
#include "resources/web/NImageManager.h"
#include "resources/web/NTextManager.h"
#include "server/GameServer.h"

namespace {

// Lets the picture and text managers ask a local GameServer for files that the constructor writes
// into a folder. A test hands an address from At to a manager, runs frames through Until because a
// fetched answer arrives in a later frame, and then looks at an Image or at the string that the
// callbacks extend. TakeQuestions tells how many requests reached the server, which shows what was
// answered from an earlier fetch.
struct WebContent : testing::Test {
    WebContent() {
        Network::SetReachability(NetworkReachability::LocalNetwork);
        server.Tell("content " + content.path);
        files::Write(content.path + "/wide.png", Pixels(8, 2).ToPng());
        files::Write(content.path + "/high.png", Pixels(2, 8).ToPng());
        files::Write(content.path + "/news", "Hello");
        files::Write(content.path + "/page.png", "<html>");
    }
    std::string At(std::string_view file) const { return server.address + "/content/" + std::string(file); }
    template <class Condition>
    static void Until(Condition isOver) {
        // Gives up after 3000 frames, at least three seconds of sleep, so a lost answer can't hang
        // the run. ASSERT_LT leaves just this function; the caller goes on to its own
        // expectations.
        for (int frame = 0; !isOver(); ++frame) {
            ASSERT_LT(frame, 3000);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Loop::Frame(0.01);
        }
    }
    static Image& NewImage() { return SceneObject::Create("image").AddComponent<Image>(); }
    static float WidthOf(const Image& image) {
        return image.GetOverrideSprite() ? image.GetOverrideSprite()->texture->Size().x : 0;
    }

    AssetFolder assets;
    DeviceFolder device;
    const TestFolder content;
    GameServer server;
};

}  // namespace

TEST_F(WebContent, APictureIsFetchedOnceAndTheLastQuestionCounts) {
    auto& images = *NImageManager::Instance();
    Image &first = NewImage(), &second = NewImage(), &third = NewImage();
    images.GetImage(&first, At("wide.png"));
    images.GetImage(&second, " " + At("wide.png") + " ");
    images.GetImage(&third, At("wide.png"));
    // The same image asks again before the first answer is shown, so it must end with the width 2
    // of high.png and not with 8.
    images.GetImage(&third, At("high.png"));
    Until([&] { return WidthOf(first) > 0 && WidthOf(third) > 0; });
    EXPECT_EQ(WidthOf(first), 8);
    EXPECT_EQ(WidthOf(second), 8);
    EXPECT_EQ(WidthOf(third), 2);
    // Four questions name two different files; the blanks around the second address don't make it
    // another one.
    EXPECT_EQ(server.TakeQuestions().size(), 2u);
    EXPECT_TRUE(images.GetImagePathIfDownloaded(At("wide.png")));
    images.GetImage(&first, "");
    EXPECT_EQ(WidthOf(first), 0);

    std::string answers;
    for (const char* file : {"page.png", "none.png", "high.png"})
        images.DownloadImage(At(file), [&](bool isHere) { answers += isHere ? "yes " : "no "; });
    // The "yes" belongs to high.png, the last to be asked: it is on the device already and answers
    // inside the call, while the other two wait for the server.
    Until([&] { return answers == "yes no no "; });
    EXPECT_FALSE(images.GetImagePathIfDownloaded(At("page.png"))) << "it is no picture";
}

TEST_F(WebContent, ATextIsBuiltInOrKeptOrFetched) {
    assets.Write("rules.txt", "built in");
    std::string answers;
    const auto ask = [&](const std::string& address) {
        NTextManager::Instance()->GetText(address, [&](const auto& text) { answers += text.value_or("none") + " "; });
    };
    // The built-in rules.txt answers for rules.html, so the ending doesn't count. This and the
    // empty address answer within the call, without a frame.
    ask(At("rules.html"));
    ask("");
    EXPECT_EQ(answers, "built in none ");
    ask(At("missing"));
    Until([&] { return answers.ends_with("none none "); });
    ask(At("news"));
    Until([&] { return answers.ends_with("Hello "); });
    Network::SetReachability(NetworkReachability::None);
    ask(At("news"));
    EXPECT_TRUE(answers.ends_with("Hello Hello "));
}
