/*
 * Opens the game's message dialog, taps its buttons or presses back, and checks which number the
 * callback gets and whether the dialog closes. The tests share answer, which the callbacks write
 * and which Ask() sets to 9, a value no button gives. Waits matter throughout, since a message
 * ignores taps until it has been open for a moment and stays on the stack while it closes.
 */
#include "GameDialogs.h"
#include "engine/ui/Text.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/widgets/FadingGroup.h"

namespace {

struct Messages : GameDialogs {
    // Open and at rest.
    Ref<NCommonMessageDialog> Ask(bool isTwoButton = true, bool showClose = true) {
        const auto dialog = NCommonMessageDialog::Show(
            isTwoButton, showClose, [this](int i) { answer = i; }, false);
        Wait(0.6);
        // Set after the wait, so it also wipes out what an earlier message has left.
        answer = 9;
        return dialog;
    }
    int answer = 9;
};

}  // namespace

TEST_F(Messages, TellWhichButtonWasPressedAndClose) {
    for (const auto& [button, expected] : {std::pair{"buttonRightLabel", 0}, {"buttonLeftLabel", 1}, {"close", -1}}) {
        Ask();
        Tap(button);
        EXPECT_EQ(answer, expected) << button;
        Wait(0.5);
        EXPECT_EQ(ui->GetDialogDepth(), 0) << button;
    }
}

// A double tap answers once, and the second tap does not fall through to what lies below.
TEST_F(Messages, AreAnsweredOnce) {
    Ask();
    // The lower message would write its button's number here and spoil the count if a tap reached
    // it.
    answer = 0;
    const auto counting = NCommonMessageDialog::Show(false, [this](int) { ++answer; });
    Wait(0.6);
    const Vector2 at = WorldToPixels(
        Camera::MainView(),
        FindBelow(counting->sceneObject(), "buttonOne,buttonOneLabel")->FindRect()->WorldBounds().Center());
    // Four taps in eight frames, 0.16 s in all, at a place worked out beforehand, since the button
    // may move or vanish after the first.
    for (int i = 0; i < 4; ++i) Input::Down(0, at), Frames(1, 0.02), Input::Up(0, at), Frames(1, 0.02);
    EXPECT_EQ(answer, 1);
    EXPECT_EQ(ui->GetDialogDepth(), 1);
}

// Nor does the second tap of one that has opened a question.
TEST_F(Messages, AreSeenBeforeTheyAreAnswered) {
    NCommonMessageDialog::Show(true, [this](int i) { answer = i; });
    // A tap 0.2 s after the opening is ignored. The next one comes after about 0.44 s and counts.
    Wait(0.2);
    Tap("buttonRightLabel");
    EXPECT_EQ(answer, 9);
    Wait(0.2);
    Tap("buttonRightLabel");
    EXPECT_EQ(answer, 0);
}

// What stands in the window goes with it, what lies around it fades by itself.
TEST_F(Messages, LeaveWithAllThatIsInTheWindow) {
    SceneObject& dialog = Ask()->sceneObject();
    // The page lies inside the window and keeps its alpha of 1, while the counter beside the
    // window has to fade on its own.
    const auto& page = SceneObject::Create("page", FindBelow(dialog, "window").Get()).AddComponent<FadingGroup>();
    const auto& counter = SceneObject::Create("counter", &dialog).AddComponent<FadingGroup>();
    Wait(0.3);
    PressBack();
    Frames(2, 0.02);
    EXPECT_EQ(page.alpha, 1);
    EXPECT_LT(counter.alpha, 1);
}

TEST_F(Messages, FollowTheBackKeyAsTheCallerWants) {
    Ask(false, false);
    PressBack();
    EXPECT_EQ(answer, -1) << "also without a button that closes it";
    Wait(0.5);
    Ask()->DisableBackKey();
    PressBack();
    // Still 9, so the key has neither answered nor closed the message, and the tap below finds it
    // open.
    EXPECT_EQ(answer, 9);
    ui->GetTop().As<NCommonMessageDialog>()->autoCloseWhenConfirm = false;
    Tap("buttonRightLabel");
    Wait(0.5);
    EXPECT_EQ(answer, 0);
    // With autoCloseWhenConfirm off the button answers but leaves the message on the stack.
    EXPECT_EQ(ui->GetDialogDepth(), 1);
}

TEST_F(Messages, CloseAlsoWhenTheirCallerFails) {
    NCommonMessageDialog::Show(false, [](int) { throw std::runtime_error("on purpose"); });
    Wait(0.6);
    Tap("buttonOne,buttonOneLabel");
    Wait(0.5);
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(Messages, GrowWithTheirWords) {
    const auto dialog = Ask();
    const auto height = [&] { return dialog->sceneObject().Find("window")->FindRect()->Size().y; };
    dialog->messageLabel->SetText("short");
    const float low = height();
    dialog->messageLabel->SetText("many words that take more than one line, and then even more than two of them");
    EXPECT_GT(height(), low + 30);
}
