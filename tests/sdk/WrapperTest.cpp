// What the game never asks of the phone's SDK, but could. DesktopSdk refuses a call that the SDK doesn't know.
#include <gtest/gtest.h>

#include "engine/device/DesktopSdk.h"
#include "engine/scene/Loop.h"
#include "sdk/MivoAdWrapper.h"
#include "sdk/MivoCoreWrapper.h"
#include "sdk/MivoSocialWrapper.h"
#include "sdk/MivoTrackingWrapper.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NotificationPlan.h"

// Most of these calls return nothing to compare; they pass when DesktopSdk lets them through.
TEST(Wrappers, TheSdkKnowsTheirCalls) {
    MivoCoreWrapper::ShowUserConsentPrompt();
    MivoCoreWrapper::ShowInAppReviews();
    MivoCoreWrapper::ShowDebugView();
    MivoAdWrapper::ShowBanner();
    MivoAdWrapper::ShowBanner(5);
    MivoAdWrapper::HideBanner();
    MivoAdWrapper::ShowDebugView();
    // One check does for two heights: unless one is negative, their sum is 0 only when both are.
    EXPECT_EQ(MivoAdWrapper::GetBannerHeightInPixels() + MivoAdWrapper::GetPredefinedBannerHeightInPixels(), 0);
    EXPECT_TRUE(MivoAdWrapper::HasInterstitial("login"));
    MivoTrackingWrapper::TrackEventOnlyOnce("first", "{}");
    MivoTrackingWrapper::TrackStandardPurchase(0.99f, "USD", "{}");
    MivoTrackingWrapper::TrackStandardTutorialBegin("", "{}");
    MivoTrackingWrapper::TrackStandardUnlockAchievement("", "{}");
    EXPECT_EQ(MivoCoreWrapper::GetSDKVersion(), "desktop");
    MivoSocialWrapper::ShareToPlatform(MivoSocialWrapper::SharePlatform_Twitter, "words", "share.jpg", {});
    MivoSocialWrapper::ShowDebugView();
    EXPECT_FALSE(MivoSocialWrapper::IsInstall(MivoSocialWrapper::SharePlatform_All));
    EXPECT_FALSE(MivoSocialWrapper::IsSupport(MivoSocialWrapper::SharePlatform_All));
    EXPECT_EQ(MivoSocialWrapper::GetUserID(MivoSocialWrapper::LoginPlatformType_MIVO_Facebook), "");
    EXPECT_FALSE(NPlatformUtils::HasNavBar() || NPlatformUtils::IsFbMessengerInstalled());
    // The address depends on the machine, so only its characters are checked: npos means that
    // there is none but digits, dots and question marks.
    EXPECT_EQ(NPlatformUtils::GetIpAddress().find_first_not_of("0123456789.?"), std::string::npos);
    NPlatformUtils::ScheduleNotifications({{.id = 1, .seconds = 60, .title = "a", .text = "b", .intervalSeconds = 30}});
    Loop::Reset();
}

TEST(Wrappers, ConsentAndPagesAnswer) {
    std::string heard;
    // Both callbacks append to one string, so it shows their order too: "asked" comes first,
    // although its callback is passed second.
    MivoCoreWrapper::ShowUserConsentPromptWithCallback(
        [&] { heard += "accepted "; }, [&](bool isPrompted) { heard += isPrompted ? "asked " : "no "; });
    Loop::Frames(3);
    EXPECT_EQ(heard, "asked accepted ");

    NativeValue listener;
    DesktopSdk& sdk = DesktopSdk::Get();
    // Keeps the listener instead of answering, so the test decides when the page replies.
    sdk.On("CoreWrapper.showHTMLDialog", [&](auto& values) { listener = values[2]; });
    sdk.isRecording = true;
    const auto page = MivoCoreWrapper::ShowHTMLDialogWithBundlePath("terms.html", [&](const auto& key, auto& result) {
        heard = key;
        result.DismissView();
    });
    // The page has no object of the phone's yet, so this sends nothing and the one recorded call
    // is the opening.
    page->DismissView();
    EXPECT_EQ(sdk.calls.size(), 1) << "nothing stands there yet";
    // The reply brings the key and the object of the page, which is what DismissView needs.
    DesktopSdk::CallLater(listener, "onHTMLResult", {NativeText("agree"), NativeObject{"page"}});
    Loop::Frames(2);
    EXPECT_EQ(heard, "agree");
    EXPECT_EQ(page->GetKey(), "agree");
    // The dismissal inside the callback went through, with the object from the reply as its
    // argument.
    EXPECT_EQ(sdk.calls.back(), "CoreWrapper.finishActivity(page)");
    Loop::Reset();
}
