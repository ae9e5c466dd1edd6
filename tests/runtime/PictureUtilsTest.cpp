/*
 * Checks how pictures, avatars, frames and room art get from a path or an address onto an Image.
 * Pictures writes small files and table rows; WebPictures adds an HTTP server in a thread of its
 * own, whose answers are told apart by their width. A request passes from the server through
 * decoding in the background to a frame that shows it, and Answers walks through these steps so
 * that a test can look at a settled picture.
 */
#include <gtest/gtest.h>
#include <httplib.h>
#include <thread>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Image.h"
#include "engine/web/WebRequest.h"
#include "resources/StillToCome.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "tables/SetRows.h"
#include "userdata/NUserData.h"

using namespace GameUtils;

namespace {

// Pictures of 10 x 10 and templates below Icon/avatars/prefabs; the server's pictures are as wide as their name says.
struct Pictures : testing::Test {
    AssetFolder folder;
    Image& image = SceneObject::Create("image").AddComponent<Image>();

    Pictures() {
        folder.Write("Icon/cat.png", Pixels(10, 10).ToPng());
        // One name begins with the other, so a search that compares just a part of a child's name
        // would mix them up.
        for (const char* name : {"dog3", "dog39"})
            folder.Write(std::string("Icon/avatars/prefabs/") + name + ".xml", "<Object size=\"150,150\"/>");
        SetRows("player_avatar", {{{"ID", "1"}, {"TYPE", "normal"}, {"IS_OBTAINED", "1"}, {"ICON", "Icon/cat"}},
                                  {{"ID", "2"}, {"TYPE", "facebook"}, {"IS_OBTAINED", "1"}, {"ICON", "Icon/cat"}},
                                  {{"ID", "3"}, {"TYPE", "festival"}, {"ICON", "Icon/missing"}},
                                  {{"ID", "4"}, {"TYPE", "festival"}, {"ICON", "Icon/avatars/prefabs/dog3"}}});
        NGameRuntime::Instance()->CreateUserData();
    }
    std::string Children() const {
        std::string names;
        for (int i = 0; i < image.sceneObject().ChildCount(); ++i) names += image.sceneObject().Child(i).name + " ";
        return names;
    }
};

struct WebPictures : Pictures {
    httplib::Server server;
    std::thread thread;
    std::string base;
    // Atomic because the test sets it while the server's thread reads it in the handler.
    std::atomic<bool> isSlow = false;

    WebPictures() {
        // The number in the address is the width, so /6 answers with a picture of 6 x 4. Number 0
        // sends plain words under the type of a picture, and 5 is held back as long as isSlow is
        // set.
        server.Get(R"(/(\d+))", [this](const httplib::Request& request, httplib::Response& response) {
            const int width = std::stoi(request.matches[1]);
            while (width == 5 && isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            response.set_content(width ? Pixels(width, 4).ToPng() : "no picture", "image/png");
        });
        // With one request per connection the server closes each after its answer, and no idle one
        // is left to wait for at the end.
        server.set_keep_alive_max_count(1);
        base = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1")) + "/";
        // The port is bound before the thread starts, so base is already valid. Waiting until the
        // server runs keeps a test from asking, or the destructor from stopping it, too early.
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~WebPictures() override {
        // This comes first: a handler that still holds back number 5 would go on waiting, and the
        // join below would not return.
        isSlow = false;
        Loop::Reset();
        server.stop();
        thread.join();
    }
    float ShownWidth() const {
        const auto shown = image.GetOverrideSprite();
        return shown ? shown->size.x : 0;
    }
    static void Answers(int count) {
        for (; count > 0; --count) {
            // One round takes an answer, hands it on in a frame, waits for the decoding and lets a
            // second frame use the result. The count must match the answers that are due, or the
            // wait runs out its time.
            WebRequest::WaitForAnswer(5);
            Loop::Frame(0.01);
            Background::Wait();  // it is decoded
            Loop::Frame(0.01);
        }
        Loop::Frame(0.01);
    }
    void Ask(int width) { OverrideSpriteByURL(&image, &image, base + std::to_string(width), true); }
};

}  // namespace

TEST_F(WebPictures, OnlyTheLatestRequestShows) {
    // Number 5 is asked first but answered last. When it finally arrives, the newer 6 must stay.
    isSlow = true;
    Ask(5);
    Ask(6);
    Answers(1);
    EXPECT_EQ(ShownWidth(), 6);
    isSlow = false;
    Answers(1);
    EXPECT_EQ(ShownWidth(), 6);

    // 7 has to be fetched while 6 is shown at once, so the answer for 7 is late although nothing
    // held it back.
    Ask(7);
    Ask(6);  // known already
    EXPECT_EQ(ShownWidth(), 6);
    Answers(1);
    EXPECT_EQ(ShownWidth(), 6);

    // Fetched without an image to show it; the question that follows is then answered within the
    // call.
    image.StartRoutine(DownLoadSpriteByURL(base + "8"));
    Answers(1);
    Ask(8);
    EXPECT_EQ(ShownWidth(), 8);
}

TEST_F(WebPictures, WhatIsNoPictureChangesNothing) {
    LogCapture log;
    // The flag false means a picture of the game and not an address, and it shows without the
    // first argument.
    OverrideSpriteByURL({}, &image, "Icon/cat", false);
    EXPECT_EQ(ShownWidth(), 10);
    Ask(0);
    Answers(1);
    // Neither this address, an empty one nor a call that lacks one of its two objects may start a
    // request. The short wait proves it by getting no answer, and the cat with its width of 10
    // stays.
    OverrideSpriteByURL(&image, &image, "file:///etc/hostname", true);
    OverrideSpriteByURL(&image, &image, "", true);
    OverrideSpriteByURL({}, &image, base + "5", true);
    OverrideSpriteByURL(&image, {}, base + "5", true);
    EXPECT_FALSE(WebRequest::WaitForAnswer(0.01));
    EXPECT_EQ(ShownWidth(), 10);
}

TEST_F(Pictures, AvatarsAreTemplatesOrPictures) {
    const std::string folder = "Icon/avatars/prefabs/";
    // A template becomes a child object, and the image itself is switched off so that it doesn't
    // show behind it.
    EXPECT_TRUE(ShowAvatarFunc(folder + "dog39", image));
    EXPECT_FALSE(image.IsEnabled());
    EXPECT_TRUE(ShowAvatarFunc(folder + "dog3", image));  // though its name is a part of the other
    EXPECT_TRUE(ShowAvatarFunc(folder + "dog3", image));
    // A frame passes before the children are listed, and then one is left of the three templates
    // that were shown.
    Loop::Frame(0.1);
    EXPECT_EQ(Children(), "avatarPrefabdog3 ");
    EXPECT_FALSE(ShowAvatarFunc(folder + "none", image));
    // A plain picture does the opposite: it switches the image on again and removes the template.
    EXPECT_TRUE(ShowAvatarFunc("Icon/cat", image));
    EXPECT_TRUE(image.IsEnabled());
    EXPECT_EQ(Children(), "");

    StillToCome({"Icon/missing"});
    LogCapture log;
    EXPECT_TRUE(ShowAvatar("Icon/missing", image));  // the usual one, until it is there
    EXPECT_EQ(image.GetSprite()->size.x, 10);
    EXPECT_FALSE(ShowAvatar("Icon/other", image));
    EXPECT_TRUE(log.Has("Cannot Find 'PlayerAvatar' Entry with Icon = Icon/other!"));
}

TEST_F(Pictures, PlayersHaveANumberOrAnAddress) {
    // "4" is the ID of a row whose ICON is the template dog3.
    SetAvatarImage(image, "4", false);
    EXPECT_EQ(Children(), "avatarPrefabdog3 ");
    SetAvatarImage(image, "Icon/cat", false);  // another player in the same place
    EXPECT_EQ(Children(), "");
    EXPECT_TRUE(image.IsEnabled() && image.GetOverrideSprite());
    SetAvatarImage(image, "", true);
    EXPECT_FALSE(image.GetOverrideSprite());
    SetRows("avatar_frame", {{{"ID", "1"}, {"ICON", "Icon/avatars/prefabs/dog39"}}});
    ShowBrandLogoFrame(image, 1);
    // No row has the ID 2, so the frame of the first call stays.
    ShowBrandLogoFrame(image, 2);
    EXPECT_EQ(Children(), "framePrefabdog39 ");
}

TEST(PicturePaths, OfRawRoomArtTellTheirKind) {
    const auto path = [](const char* original, bool ignoreSfx = false) {
        return GetRoomRawImgPathByOriginalPath(original, ignoreSfx);
    };
    // The folders up to Resources and the ending are cut off, and the name of the art folder is
    // appended unless ignoreSfx is set.
    EXPECT_EQ(path("Assets/Resources/Rooms/room3/art_res/sofa.png"), "Rooms/room3/art_res/sofa_art_res");
    EXPECT_EQ(path("Assets/Resources/Rooms/room3/art_res/sofa.png", true), "Rooms/room3/art_res/sofa");
    // Just the last ending goes: "icon.v2.png" keeps its "icon.v2".
    EXPECT_EQ(path("Rooms/fur_light_res/icon.v2.png"), "Rooms/fur_light_res/icon.v2_fur_light_res");
    EXPECT_EQ(path("Rooms/wall"), "Rooms/wall");
    EXPECT_EQ(path(""), "");
}
