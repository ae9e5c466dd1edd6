#include <gtest/gtest.h>
#include <thread>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/DesktopSdk.h"
#include "engine/device/Device.h"
#include "engine/scene/Loop.h"

namespace {

struct AdListener : NativeListener {
    // The class and the method names are plain strings that the SDK matches at run time, so a
    // misspelled one would still compile.
    AdListener() : NativeListener("com.mivo.ad.AdListener") {
        Method("onAdOpened", &AdListener::onAdOpened);
        Method("onAdOpenFailed", &AdListener::onAdOpenFailed);
        Method("onAdClosed", &AdListener::onAdClosed);
    }
    // A NativeText may be null, which is written out as "null" here to keep it apart from an empty
    // text.
    void onAdOpened(const NativeText& slot, const NativeText&) { heard += "opened " + slot.value_or("null") + ", "; }
    void onAdOpenFailed(NativeText, NativeText) { heard += "failed, "; }
    void onAdClosed(NativeText, const NativeText& custom, bool isRewarded) {
        heard += "closed " + custom.value_or("null") + (isRewarded ? " rewarded" : "");
        thread = std::this_thread::get_id();
    }
    std::string heard;
    std::thread::id thread;
};
struct BannerListener : NativeListener {
    BannerListener() : NativeListener("com.mivo.ad.AdBannerListener") {
        Method("onAdHeightChanged", &BannerListener::onAdHeightChanged);
    }
    void onAdHeightChanged(int) {}
};
// Names the same class as BannerListener but registers no method, which makes setupAdListeners
// refuse it.
struct HalfListener : NativeListener {
    HalfListener() : NativeListener("com.mivo.ad.AdBannerListener") {}
};

struct PauseProbe : Component {
    DESCRIBED(PauseProbe, Component)
public:
    std::string seen;
    void OnPause(bool isPaused) override { seen += isPaused ? "paused " : "resumed "; }
};
DESCRIBE(PauseProbe) {}

struct Phone : testing::Test {
    // The cases read sdk.calls, so recording is switched on before each of them.
    Phone() { sdk.isRecording = true; }
    ~Phone() override { Loop::Reset(); }
    DesktopSdk& sdk = DesktopSdk::Get();
};

}  // namespace

TEST_F(Phone, TypesAndNamesOfCallsAreBinding) {
    const NativeClass ads("com.mivo.ad.wrapper.AdWrapper");
    ads.Call("showBanner", 5);
    ads.Call("setAdTypeEnabled", "rewardedVideo", true);
    EXPECT_TRUE(ads.Call<bool>("isAdTypeEnabled", "rewardedVideo"));
    EXPECT_FALSE(ads.Call<bool>("isAdTypeEnabled", "banner"));
    // Calls are recorded with the last part of the class name and the arguments as text.
    EXPECT_EQ(sdk.calls[0], "AdWrapper.showBanner(5)");
    // Nothing is converted: a long long does not pass for an int, swapped arguments do not match,
    // and a wrong result type is refused as well.
    EXPECT_THROW(ads.Call("showBanner", 5LL), NativeError);
    EXPECT_THROW(ads.Call("setAdTypeEnabled", true, "rewardedVideo"), NativeError);
    EXPECT_THROW(ads.Call<int>("hasInterstitial", "slot"), NativeError);
    EXPECT_THROW(NativeClass("com.mivo.Missing"), NativeError);
    const auto half = std::make_shared<HalfListener>();
    EXPECT_THROW(ads.Call("setupAdListeners", std::make_shared<AdListener>(), std::make_shared<AdListener>(), half),
                 NativeError);

    sdk.SetAnswer("AdWrapper.hasRewardedVideo", false);
    EXPECT_FALSE(ads.Call<bool>("hasRewardedVideo", "slot"));
    const NativeClass tracking("com.mivo.tracking.wrapper.TKWrapper");
    // An empty NativeText stands for a null answer and comes back as nullopt, not as an empty
    // text.
    sdk.SetAnswer("TKWrapper.getAdjustId", NativeText());
    EXPECT_EQ(tracking.Call<NativeText>("getAdjustId"), std::nullopt);
}

TEST_F(Phone, VideosPauseTheGameAndAnswerOnAnotherThread) {
    const NativeClass ads("com.mivo.ad.wrapper.AdWrapper");
    const auto listener = std::make_shared<AdListener>();
    // The listener in second place is the one that hears about rewarded videos.
    ads.Call("setupAdListeners", std::make_shared<AdListener>(), listener, std::make_shared<BannerListener>());
    auto& probe = SceneObject::Create("probe").AddComponent<PauseProbe>();
    ads.Call("showRewardedVideo", "chest", nullptr);
    EXPECT_EQ(sdk.calls.back(), "AdWrapper.showRewardedVideo(chest, null)");
    // Nothing is answered within the call itself; the answers need the frames below.
    EXPECT_EQ(listener->heard, "");
    Loop::Frames(5);
    EXPECT_EQ(listener->heard, "opened chest, closed null rewarded");
    EXPECT_NE(listener->thread, std::this_thread::get_id());
    EXPECT_EQ(probe.seen, "paused resumed ");
}

TEST_F(Phone, TellsWhatTheDeviceIs) {
    const NativeClass utils("com.mivosdk.core.Utils");
    const auto ask = [&](const char* method) { return utils.Call<NativeText>(method).value(); };
    EXPECT_EQ(utils.Call<NativeText>("getUDID", "abcdefghij"), "abcdefghij");
    // The first id given is kept, and a later one is ignored.
    EXPECT_EQ(utils.Call<NativeText>("getUDID", "other"), "abcdefghij");
    Device::Facts().language = "zh";
    // The country decides between the two forms of Chinese: CN gives "zhs", TW gives "zh".
    Device::Facts().country = "CN";
    EXPECT_EQ(ask("getLanguage"), "zhs");
    Device::Facts().country = "TW";
    EXPECT_EQ(ask("getLanguage"), "zh");
    EXPECT_GT(utils.Call<long long>("getTotalMemory"), 100);
    EXPECT_GT(utils.Call<long long>("getFileSystemFreeSize"), 0);
    // A value set in Facts takes the place of the measured one.
    Device::Facts().freeKilobytes = 12;
    EXPECT_EQ(utils.Call<long long>("getFileSystemFreeSize"), 12);
    utils.Call("setClipboard", "user 7");
    EXPECT_EQ(Device::Clipboard(), "user 7");
}

TEST_F(Phone, OpensOnlyWebPagesAndMails) {
    LogCapture log;
    EXPECT_FALSE(Device::OpenLink("file:///etc/passwd"));
    // Has no web or mail scheme and would read as an option if it were passed to a command.
    EXPECT_FALSE(Device::OpenLink("--help"));
    EXPECT_FALSE(Device::OpenFile("/no/such/file"));
    EXPECT_TRUE(Device::OpenFile("/tmp"));
    EXPECT_TRUE(Device::OpenLink("https://example.com/rules?user=7"));
    EXPECT_TRUE(log.Has("opens https://example.com/rules"));
    // The part after the question mark is opened but kept out of the log.
    EXPECT_FALSE(log.Has("user=7"));
    NativeClass("com.mivosdk.core.Utils").Call("sendEmail", "Hi there", "a b", "help@example.com");
    EXPECT_TRUE(log.Has("opens mailto:help@example.com"));
    // Escaping works on bytes, so the one letter at the end, two bytes in UTF-8, becomes two
    // escapes.
    EXPECT_EQ(UrlEscaped("Hi there&\xC3\xA4"), "Hi%20there%26%C3%A4");
}
