// The book of the year: whose figures it tells, and how it turns its pages.
#include "events/framework/NActivityHelper.h"
#include "events/mini/review/NReviewLogic.h"
#include "network/ServerTest.h"
#include "runtime/LoginEvents.h"
#include "ui/GameDialogs.h"

namespace {

// Prepares the figures of the year with a server that the test can make fail or answer, while the
// second fixture has the dialogs and the finger for the book. The figures are asked for after
// login, kept in the user's data, and taken in only as long as the event runs. The book opens from
// a sample run over the main screen and shows one page at a time, which a swipe changes.
struct YearFigures : ServerTest {
    YearFigures() {
        StartLogic();
        LoadGameRows("event");
        StartLogic<NReviewLogic>();
        SetRunning(true);
    }
    // Changes the state without an event, so the logic has to look it up when it matters.
    static void SetRunning(bool is) {
        NActivityHelper::Instance().StateDict[24] = is ? NActivityState::Running : NActivityState::Expired;
    }
    NReviewData& year = user->ReviewData();
};

struct YearBook : GameDialogs {
    YearBook() {
        NTableManager::ReloadTables("Tables", 0);
        StartLogic<NReviewLogic>();
        ui->PushDialog("Main_Dialog");
        NGameRuntime::GetLogic<NReviewLogic>()->BeginSample();
        Send(ReviewEvents::NShowReviewDialog());
        Wait(3);
    }
    // The open page is the first active child, and its name stands for it; an empty string means
    // that none is active.
    std::string Page() const {
        const auto pages = FindBelow(ui->GetTop()->sceneObject(), "pages");
        for (int i = 0; i < pages->ChildCount(); ++i)
            if (pages->Child(i).IsActiveSelf()) return pages->Child(i).name;
        return "";
    }
    // To the right, and then the finger rests before it leaves.
    static void Swipe(float way) {
        Input::Down(0, {700, 300}), Frames(1, 0.02);
        // Four even steps: for a way of -200 the finger passes 650, 600 and 550 and arrives at
        // 500, with a frame after each.
        for (int i = 1; i <= 4; ++i) Input::Move(0, {700 + way * static_cast<float>(i) / 4, 300}), Frames(1, 0.02);
        // Three frames without movement take the speed out of the gesture, so the distance alone
        // has to turn the page.
        Input::Move(0, {700 + way, 300}), Frames(3, 0.02);
        Input::Up(0, {700 + way, 300});
        Wait(1.5);
    }
};

}  // namespace

TEST_F(YearFigures, AreAskedForWhileItRunsUntilTheyCome) {
    server.Tell("fail /get_user_statistics 500");
    Send(LoginFinished());
    Answers();
    EXPECT_FALSE(year.RemoteDataReady());
    server.Tell("good");
    server.Tell(R"(add get_user_statistics {"user_achievement":{"coin_gain":12345}})");
    // Six seconds pass without another login, so the logic must ask again by itself after the
    // failure.
    Frames(60, 0.1);
    Answers();
    EXPECT_EQ(year.TotalCoin(), 12345);

    year.ClearData();
    Send(LoginFinished());
    // The event ends between the question and the answer, and figures that arrive then must be
    // dropped.
    SetRunning(false);
    Answers();
    EXPECT_FALSE(year.RemoteDataReady()) << "they would stand in the next one";
}

TEST_F(YearFigures, ADateThatNobodyCanReadIsThatOfTheFirstLaunch) {
    UserAchievement figures;
    // Text that is no date must not end up as an empty one; the local data fills the gap. The
    // check asks for a plausible year, since the day of the first launch is not fixed here.
    figures.first_date = "long ago";
    year.InitRemoteData(figures);
    year.GetLocalIfNeeded();
    EXPECT_GE(year.FirstDate().Year(), 1970);
}

TEST_F(YearBook, TurnsItsPagesWithTheFinger) {
    EXPECT_EQ(Page(), "emblem");
    Swipe(200);
    EXPECT_EQ(Page(), "emblem") << "it is the first one";
    // Two swipes to the left lead over the keys to the calendar, so the one to the right below
    // lands on the page between them.
    Swipe(-200);
    Swipe(-200);
    EXPECT_EQ(Page(), "calendar");
    Swipe(200);
    EXPECT_EQ(Page(), "keys");
    PressBack();
    Wait(1);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Dialog");
}
