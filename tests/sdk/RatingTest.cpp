// The question for a rating, which comes after won levels.
#include "engine/device/Settings.h"
#include "runtime/NGameConfig.h"
#include "sdk/NRatingLogic.h"
#include "sdk/SocialEvents.h"
#include "ui/GameDialogs.h"

namespace {

struct Rating : GameDialogs {
    static constexpr int day = 86'400;
    Rating() {
        SetRows("game_config", {{{"ID", "1"},
                                 {"FIRST_RATE_LEVEL", "28"},
                                 {"RATE_US_CD", std::to_string(14 * day)},
                                 {"RATE_SUCCESS_CD", std::to_string(180 * day)}}});
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        user->SetLevel(28);
        StartLogic<NRatingLogic>();
    }
    // After a won level: the dialog that asks, or "none".
    std::string Win() {
        // Emptied first, so that an outcome of the last win isn't taken for this one. It is a
        // member because "asked" may be added long after Win has returned, when the player has
        // answered.
        ends = "";
        Send(TryRateIt::Create([this] { ends += "asked"; }, [this] { ends += "none"; }));
        return ui->GetTop() ? ui->GetTop()->dialogName() : ends;
    }
    void Answer(const char* button) {
        // Without this pause the button would be tapped while the dialog is still on its way in.
        Wait(0.5);  // it comes in
        Tap(button);
        Wait(1);
    }
    std::string ends;
};

}  // namespace

TEST_F(Rating, WhoRefusesIsAskedAgainLater) {
    user->SetLevel(27);
    EXPECT_EQ(Win(), "none");
    user->SetLevel(28);
    EXPECT_EQ(Win(), "Main_Rate_A_Dialog");
    Answer("no");
    EXPECT_EQ(ends, "asked");
    EXPECT_EQ(Win(), "none");
    // One minute short of RATE_US_CD it is still too early; the next 60 seconds complete the 14
    // days.
    Clock::Advance(14 * day - 60);
    EXPECT_EQ(Win(), "none");
    Clock::Advance(60);
    EXPECT_EQ(Win(), "Main_Rate_A_Dialog");
}

TEST_F(Rating, WhoLikesTheGameIsAskedForStarsAndThenLeftInPeace) {
    EXPECT_EQ(Win(), "Main_Rate_A_Dialog");
    Answer("yes");
    // The caller must wait on: after "yes" comes a second dialog, and only its answer ends the
    // question.
    EXPECT_EQ(ends, "");
    ASSERT_EQ(ui->GetTop()->dialogName(), "Main_Rate_C_Dialog");
    Answer("rate");
    EXPECT_EQ(ends, "asked");
    EXPECT_EQ(Settings::GetInt("nrl.rated.version"), NGameConfig::BuildNumber);
    // Longer than both pauses, 14 and 180 days, so only the stored build number can be what keeps
    // the question away.
    Clock::Advance(400 * day);
    EXPECT_EQ(Win(), "none") << "he has rated this build";
}
