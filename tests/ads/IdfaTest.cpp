// The question whether ads may know the player, on phones that ask it.
#include "ads/NAdIdfaLogic.h"
#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "home/main/PopEvents.h"
#include "tables/SetRows.h"
#include "ui/GameDialogs.h"

namespace {

using Status = MivoTrackingWrapper::Status;

// Replaces the phone's tracking question with a fake whose answer and status each test chooses.
// Asking stores the answer as the new status, so later checks agree with it, and opening the
// settings just sets a flag. The fake's functions point into this object, so the destructor has to
// remove them before the next test.
struct Tracking : GameDialogs {
    Tracking() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(30);
        NGameRuntime::Instance()->SetHasLoggedIn(true);  // else it could be under review
        MivoTrackingWrapper::question = {.status = [this] { return status; },
                                         .ask = [this](auto onAnswer) { onAnswer(status = answer); },
                                         .openSettings = [this] { isInSettings = true; }};
        StartLogic<NAdLogic>();
        logic = &StartLogic<NAdIdfaLogic>();
        NAdLogic::GetRvType(RvType::gem).IncreaseCount();
        Wait(1.1);
    }
    ~Tracking() override { MivoTrackingWrapper::question = {}; }

    Status status = Status::NotDetermined, answer = Status::Denied;
    bool isInSettings = false;
    Ref<NAdIdfaLogic> logic;
};

}  // namespace

TEST_F(Tracking, EarnsAPresentOnceBehindAds) {
    answer = Status::Authorized;
    const int gems = user->GetGems();
    // Counts how often the pop-up queue was allowed to go on.
    int wentOn = 0;
    const auto pop = [&] {
        Send(TryPopDialog{.eventType = PopEvent::idfa_request, .trigger = [&](auto) { ++wentOn; }, .holdQuene = [] {}});
    };
    pop();
    EXPECT_EQ(wentOn, 1) << "no ad came";
    // After three closed ads the question comes up and holds the queue, so the count stays at 1
    // until the player answers.
    for (int i = 0; i < 3; ++i) NAdIdfaLogic::OnInterstitialClosed();
    pop();
    EXPECT_EQ(wentOn, 1) << "what pops up next waits for his answer";
    Wait(1);
    Tap("next");
    Wait(1);
    EXPECT_EQ(wentOn, 2);
    EXPECT_EQ(user->GetGems(), gems + 20);
    // The question is answered by now: another ad lets the queue go on at once and brings no
    // second present.
    NAdIdfaLogic::OnInterstitialClosed();
    pop();
    EXPECT_EQ(wentOn, 3);
    EXPECT_EQ(user->GetGems(), gems + 20);
}

TEST_F(Tracking, GoesThroughTheSettingsOnceHisPhoneHasAsked) {
    // A phone that was already refused doesn't ask again, so the way leads through the settings.
    status = Status::Denied;
    int answers = 0;
    bool isShown = false;
    const auto watch = [&] {
        NAdIdfaLogic::TryRvShow(RvType::gem, [&](bool isShow) { ++answers, isShown = isShow; });
        Wait(1);
    };
    watch();
    Tap("next");
    Wait(1);
    Tap("settings");
    Wait(1);
    EXPECT_TRUE(isInSettings);
    EXPECT_EQ(answers, 0);
    // Leaving for the settings and coming back; only the return calls the waiting callback. The
    // status is still Denied, yet the video may play.
    logic->OnPause(true);
    logic->OnPause(false);
    EXPECT_EQ(answers, 1) << "he is back";
    EXPECT_TRUE(isShown) << "the video plays either way";
    watch();
    // Removes the dialog without a tap, and the callback must still come.
    ui->ClearDialogs();
    Wait(1);
    EXPECT_EQ(answers, 2) << "whoever waits goes on, whatever becomes of the question";
}
