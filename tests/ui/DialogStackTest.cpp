// The stack of dialogs: what lies where, and that every opening and closing comes to its end.
#include <deque>
#include <gtest/gtest.h>
#include <random>

#include "core/bus/NEventManager.h"
#include "engine/TestFolder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"
#include "tables/SetRows.h"
#include "ui/PackagedBundle.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"

namespace {

// Dialogs, callbacks and listeners all write into this one log, so a single string comparison
// checks their order as well. Each note ends with a space, hence the space at the end of the
// expected strings.
std::string seen;
void See(const std::string& what) { seen += what + " "; }
// Empties the log as it hands it over, so an expectation covers just what happened since the last
// call. A bare Seen() drops the notes of a test's preparations.
std::string Seen() { return std::exchange(seen, ""); }

// Notes what the stack tells it.
struct TestDialog : NGameDialogBase {
    DESCRIBED(TestDialog, NGameDialogBase)
public:
    void OnLoseTop() override { See(dialogName() + "-"); }
    // "+" marks a dialog that was pushed to the top, "^" one that is on top again because of a
    // change above it.
    void OnBecomeTop(bool fromPush) override { See(dialogName() + (fromPush ? "+" : "^")); }
    void OnBackKey() override { See(dialogName() + ".back"); }
    // The base goes first, so its part of the opening is done before "Broken" throws.
    void OnAppearFinished() override {
        NGameDialogBase::OnAppearFinished();
        if (dialogName() == "Broken") throw std::runtime_error("on purpose");
    }
    float OnPop(std::function<void()> callback) override {
        if (failsToClose) throw std::runtime_error("on purpose");
        return NGameDialogBase::OnPop(std::move(callback));
    }
    void OnFail() { throw std::runtime_error("on purpose"); }
    // Leaves "B" open on top and then fails, like an opener that breaks off before it has filled
    // its dialog.
    void OnFailToFill() {
        dialogManager()->PushDialog("B");
        OnFail();
    }
    // Read in OnPop, before the base has begun to close anything.
    bool failsToClose = false;
};
// Names the two handlers, so that click="OnFail" in a template can reach them.
DESCRIBE(TestDialog) {
    HANDLER(OnFail);
    HANDLER(OnFailToFill);
}

// "A" to "C" open in 0.5 s and close in 0.3 s, "Full" covers the screen, "Plain" has no clips, "Top" lies on the top
// layer, "Bare" dims nothing.
struct DialogStack : testing::Test {
    AssetFolder assets;
    // The files must be written before "Main" is instantiated and the first dialog is loaded. The
    // frame of 0 s lets the manager start up without moving any clip, and the log is emptied last
    // so that a test begins with nothing noted.
    DialogStack() {
        Screen::width = 1364, Screen::height = 768;
        assets.Write("Clips/open.xml", R"(<clip length="0.5"/>)");
        assets.Write("Clips/close.xml", R"(<clip length="0.3"/>)");
        const auto write = [&](const std::string& name, const std::string& flags, const std::string& clips) {
            // The flags and the clips are joined without a separator, so flags that aren't empty
            // have to end with a space. The Image gives the dialog something to touch, without
            // which Shown() would not list it.
            assets.Write("Dialogs/" + name + ".xml",
                         "<TestDialog fill=\"0,0,0,0\" " + flags + clips + "> <Image fill=\"0,0,0,0\"/> </TestDialog>");
        };
        const std::string clips = R"(openAnim="open" closeAnim="close")";
        for (const char* name : {"A", "B", "C"}) write(name, "", clips);
        write("Full", R"(_isFullScreen="yes" )", clips);
        write("Top", R"(_isTopUI="yes" )", clips);
        write("Bare", R"(_isIgnoreMask="yes" )", clips);
        write("Plain", "", "");
        // The dark mask and the touch blocker are both images outside of any dialog. Shown() tells
        // them apart by the name "blocker", so that name must stay as it is here.
        assets.Write("Main.xml", R"(<NUIManager name="UI"> <with.Canvas/>
            <Object field="contentTrans" fill="0,0,0,0"> <Image field="maskLayer" color="#000000"/> </Object>
            <Object field="topUITrans" fill="0,0,0,0"/> <Object field="loadingUITrans" fill="0,0,0,0"/>
            <Image field="transMaskLayer" name="blocker" fill="0,0,0,0"/> </NUIManager>)");
        Template::Instantiate("Main");
        ui = NUIManager::Instance();
        Loop::Frame(0);
        seen.clear();
    }

    static void Wait(double seconds) {
        // Frames last 0.02 s, so Wait(0.6) runs 30 of them. Rounding keeps a product that lands
        // just below a whole number from losing a frame.
        for (int i = 0; i < std::lround(seconds * 50); ++i) Loop::Frame(0.02);
    }
    // Its clip is over.
    NUIManager::Dialog Open(const std::string& name) {
        // 0.6 s outlasts the opening clip of 0.5 s, so the dialog that is returned is at rest.
        const auto dialog = ui->PushDialog(name);
        Wait(0.6);
        return dialog;
    }
    // Goes by the images that can be touched, so a dialog that is switched off or hidden is
    // missing here even while it is still on the stack.
    std::string Shown() const {  // in their order on the screen, with the mask as "|"
        std::string names;
        for (const auto& image : Canvas::TouchableBelow(ui->sceneObject())) {
            const auto dialog = image->sceneObject().GetComponentInParent<NGameDialogBase>();
            names += dialog ? dialog->dialogName() + " " : image->sceneObject().name == "blocker" ? "# " : "| ";
        }
        return names;
    }
    // There are two masks of the same name while the dark moves from one place to another. The one
    // that fades out takes no touches and is passed over; without any other the result is 0.
    float MaskOpacity() const {  // of what can still be touched
        for (const auto& image : ui->ContentLayer()->GetComponentsInChildren<Image>())
            if (image->takesTouches && image->sceneObject().name == "maskLayer") return image->color.a;
        return 0;
    }
    template <class T>
    void Note(const char* name) {
        listeners.push_back(NEventManager::Instance()->Listen<T>([name](const T& event) {
            // Events that carry a dialogName are noted as "push:A", the others, such as
            // ClearDialog, by their label alone. The check is made at compile time, so one
            // template serves both kinds.
            if constexpr (requires { event.dialogName; })
                See(name + (":" + event.dialogName));
            else
                See(name);
        }));
    }
    void NoteAll() {
        Note<DialogPushBefore>("before");
        Note<DialogPush>("push");
        Note<DialogPushFinish>("pushed");
        Note<DialogPop>("pop");
        Note<DialogPopFinish>("popped");
        Note<ClearDialog>("clear");
    }

    Ref<NUIManager> ui;
    std::vector<std::shared_ptr<NEventListener>> listeners;
};

}  // namespace

TEST_F(DialogStack, TellsWhatHappensInOrder) {
    NoteAll();
    ui->PushDialog("A", [] { See("called"); });
    // OnBecomeTop runs between the two events, and the callback has to wait for the clip.
    EXPECT_EQ(Seen(), "before:A A+ push:A ");
    Wait(0.6);
    EXPECT_EQ(Seen(), "pushed:A called ");
    const auto b = Open("B");
    b->ClosedEvent.Add([] { See("closed"); });
    EXPECT_EQ(Seen(), "before:B A- B+ push:B pushed:B ");
    EXPECT_TRUE(ui->PopDialog(b, [] { See("called"); }));
    EXPECT_EQ(Seen(), "B- pop:B ");
    Wait(0.4);
    // "A" is told that it is on top when the clip of "B" has ended, not when the closing starts.
    // The caller's callback comes next, then the event, then the dialog's own ClosedEvent.
    EXPECT_EQ(Seen(), "A^ called popped:B closed ");
    // The reference turns false once its dialog has been destroyed.
    EXPECT_FALSE(b);
    ui->ClearDialogs();
    Wait(0.4);
    // Clearing sends one event for the whole stack, and neither "pop" nor OnLoseTop for the single
    // dialog.
    EXPECT_EQ(Seen(), "clear ");
}

TEST_F(DialogStack, WithoutClipsCallsBackAtOnce) {
    ui->PushDialog("Plain", [] { See("opened"); });
    // No frame runs between the push and this check, so the callback must have come from within
    // PushDialog.
    EXPECT_EQ(Seen(), "Plain+ opened ");
    ui->PopDialog("Plain", [] { See("closed"); });
    EXPECT_EQ(Seen(), "Plain- closed ");
}

TEST_F(DialogStack, RefusesWhatIsMissingOrNotOpen) {
    Open("A");
    Seen();
    const LogCapture log;
    EXPECT_FALSE(ui->PushDialog("Nowhere"));
    EXPECT_TRUE(log.Has("can't find the ui prefab:Nowhere"));
    EXPECT_FALSE(ui->PushDialogIfNotExist("A"));
    // A name that isn't open drops the callback, while the null dialog in the next call runs it at
    // once. Both calls return false.
    EXPECT_FALSE(ui->PopDialog("B", [] { See("never"); }));
    EXPECT_FALSE(ui->PopDialog(NUIManager::Dialog(), [] { See("at once"); }));
    EXPECT_EQ(Seen(), "at once ");
    EXPECT_EQ(ui->DumpUIStack(), "A\n");
}

TEST_F(DialogStack, DimsWhatLiesBelowTheTopmostThatWantsIt) {
    Open("A");
    EXPECT_EQ(Shown(), "A ");
    ui->PushDialog("B");
    Wait(0.1);
    // The fade takes about 0.2 s: after 0.1 s the mask is near half of its final 0.7, and the
    // tolerance leaves room for a frame or two.
    EXPECT_NEAR(MaskOpacity(), 0.35f, 0.08f);
    Wait(0.5);
    EXPECT_FLOAT_EQ(MaskOpacity(), 0.7f);
    Open("Bare");
    // "Bare" wants no mask, so the mask stays below "B", the topmost one that does.
    EXPECT_EQ(Shown(), "A | B Bare ");
    ui->FindDialogByName("Bare")->SetIgnoreMask(false);
    // Changing the flag on an open dialog moves the mask at once, without a push or a frame.
    EXPECT_EQ(Shown(), "A B | Bare ");
    ui->PopDialog("Bare");
    ui->PopDialog("B");
    Wait(0.1);
    // Only "A" will remain and needs no mask, so the fading starts with the closing and does not
    // wait for the clips of 0.3 s.
    EXPECT_LT(MaskOpacity(), 0.6f);
    Wait(0.3);
    EXPECT_EQ(Shown(), "A ");
    // At once for one without a clip, also after it has faded out.
    ui->PushDialog("Plain");
    EXPECT_FLOAT_EQ(MaskOpacity(), 0.7f);
}

// The dark moves from below one dialog to below the next, and what lies below both does not flicker.
TEST_F(DialogStack, StaysAsDarkBelowBoth) {
    for (const char* name : {"A", "B"}) Open(name);
    ui->PushDialog("C");
    // 12 frames make 0.24 s, enough to span the whole change of masks.
    for (int i = 0; i < 12; ++i) {
        Loop::Frame(0.02);
        float light = 1;
        for (const auto& image : ui->ContentLayer()->GetComponentsInChildren<Image>())
            if (image->sceneObject().name == "maskLayer") light *= 1 - image->color.a;
        // Each mask lets 1 - a of the light through, and both together must let through 1 - 0.7 =
        // 0.3. With one at 0.4 the other has to be at 0.5, as 0.6 * 0.5 = 0.3. Two plain fades
        // that cross at 0.35 would give 0.65 * 0.65 = 0.42, a visible flash.
        EXPECT_NEAR(light, 0.3f, 0.001f);
    }
}

// One that opens while another closes finds the mask on its way out.
TEST_F(DialogStack, StaysDimmedWhenTheNextFollows) {
    Open("A");
    Open("B");
    ui->PopDialog("B");
    // The closing clip has 0.1 s left here, while the mask has had the time of a whole fade.
    Wait(0.2);
    ui->PushDialog("C");
    Wait(0.6);
    EXPECT_FLOAT_EQ(MaskOpacity(), 0.7f);
    EXPECT_EQ(Shown(), "A | C ");
}

// The frame in which the next one is made may take long, and the screen must not flash meanwhile.
TEST_F(DialogStack, StaysDimmedThroughASlowFrameBetweenTwo) {
    for (const char* name : {"A", "B"}) Open(name);
    ui->PopDialog("B");
    // One frame of 1 s is longer than both the closing clip and the fade. The mask must still be
    // at full strength one short frame after the next push, rather than start again from 0.
    Loop::Frame(1);
    ui->PushDialog("C");
    Loop::Frame(0.02);
    EXPECT_FLOAT_EQ(MaskOpacity(), 0.7f);
}

TEST_F(DialogStack, SwitchesOffWhatAFullScreenOneCovers) {
    Open("A");
    ui->PushDialog("B");
    // "B" is still in its opening clip when "Full" arrives, so covering has to work for dialogs in
    // motion as well.
    Wait(0.3);
    ui->PushDialog("Full");
    Wait(0.3);
    EXPECT_EQ(Shown(), "A B | Full ") << "it can still be seen through";
    Wait(0.3);
    // "Full" has finished its clip of 0.5 s, so "A" and "B" are switched off. The mask below it
    // stays.
    EXPECT_EQ(Shown(), "| Full ");
    ui->PopDialog("Full");
    // What was covered is back as soon as the closing begins, since "Full" no longer hides it
    // during its clip. The mask has returned to below "B", and the blocker lies over everything.
    EXPECT_EQ(Shown(), "A | B Full # ");
}

TEST_F(DialogStack, ClipsBelowAFullScreenOneGoOnWhereTheyWere) {
    // The scale grows by 1 per second, so it can be read as the number of seconds the clip has
    // played.
    assets.Write("Clips/slide.xml", R"(<clip length="10"> <curve of="scale" keys="linear 0:0 10:10"/> </clip>)");
    const auto dialog = Open("A");
    SceneObject& sign = SceneObject::Create("sign", &dialog->sceneObject());
    auto& clips = sign.AddComponent<ClipPlayer>();
    clips.AddClip("slide", Clip::Load("slide"));
    clips.Play("slide");
    Open("Full");
    ASSERT_FALSE(sign.IsActiveInHierarchy());
    // The clip stands at about 0.5 here, having run until "Full" had opened.
    const float scale = sign.transform().LocalScale().x;
    Wait(2);
    ui->PopDialog("Full");
    Wait(1);
    // Just the second after the pop counts. Had the clip run on while covered, the scale would
    // have grown by about 3; had it started anew, it would stand at 1 instead of about 1.5.
    EXPECT_NEAR(sign.transform().LocalScale().x, scale + 1, 0.1f);
}

// While one closes, a second tap must not reach it or what lies below, whatever its layer is.
TEST_F(DialogStack, TakesNoTouchesWhileOneCloses) {
    Open("A");
    // "B" lies on the content layer and "Top" on the layer above it, and the blocker has to cover
    // both.
    for (const char* name : {"B", "Top"}) {
        Open(name);
        EXPECT_EQ(Canvas::HitAny({600, 300})->sceneObject().GetComponentInParent<NGameDialogBase>()->dialogName(),
                  name);
        ui->PopDialog(name);
        EXPECT_EQ(Canvas::HitAny({600, 300})->sceneObject().name, "blocker");
    }
    Wait(0.4);
    EXPECT_EQ(Shown(), "A ");
}

TEST_F(DialogStack, BlocksTouchesUntilTheLastHasClosed) {
    for (const char* name : {"A", "B", "C"}) Open(name);
    ui->PopDialog("B");
    Wait(0.2);
    ui->PopDialog("C");
    Wait(0.2);
    // 0.4 s after its pop "B" is gone, but "C" was popped 0.2 s later and has 0.1 s to go, so the
    // end of the first clip must not lift the blocker.
    EXPECT_EQ(Shown(), "A C # ");
    Wait(0.2);
    EXPECT_EQ(Shown(), "A ");
}

// An end that never came would leave its listeners waiting, and the player before a dialog that refuses to close.
TEST_F(DialogStack, EndsEachClipOnce) {
    // Attaches a note to each of the three ends: the callback of the push, AppearEvent and
    // ClosedEvent. The final Seen() discards what the push itself has noted, so these ends are
    // what the checks below begin with.
    const auto open = [&](const char* name) {
        const auto dialog = ui->PushDialog(name, [] { See("opened"); });
        dialog->AppearEvent.Add([] { See("appeared"); });
        dialog->ClosedEvent.Add([] { See("closed"); });
        Seen();
        return dialog;
    };
    open("A");
    ui->PushDialog("Full");
    ui->FindDialogByName("A")->sceneObject().SetActive(false);  // covered in the middle of its clip
    Wait(0.6);
    // An inactive object can't play its clip to the end, yet both notes of the opening arrive, and
    // once.
    EXPECT_EQ(Seen(), "A- Full+ opened appeared ");
    ui->PopDialog("Full");
    Wait(0.6);
    Seen();

    const auto closedAtOnce = open("B");
    ui->PopDialog(closedAtOnce);
    // Closing in the middle of the opening first brings the opening to its end, so the opener
    // hears of it before the dialog loses the top.
    EXPECT_EQ(Seen(), "opened appeared B- ");
    Wait(0.6);
    EXPECT_EQ(Seen(), "A^ closed ");

    open("C")->sceneObject().Destroy();  // by somebody who does not know the stack
    Wait(0.02);
    // One frame is enough for the stack to notice the loss, and it still gives every note that a
    // normal closing would.
    EXPECT_EQ(Seen(), "opened appeared C- A^ closed ");
    EXPECT_EQ(Shown(), "A ");

    open("B");
    ui->ClearDialogs();
    ui->ContentLayer()->SetActive(false);  // hidden while it closes
    Wait(0.02);
    // "A" has carried its listener since the start of the test, hence "closed" twice: once for "A"
    // and once for "B". The clips can't run on a hidden layer, so the closing must end without
    // them.
    EXPECT_EQ(Seen(), "opened appeared closed closed ");
    ui->ContentLayer()->SetActive(true);
    EXPECT_EQ(Shown(), "");
}

TEST_F(DialogStack, ThrowsOutWhatFailsToClose) {
    Open("A");
    Open("B").As<TestDialog>()->failsToClose = true;
    Seen();
    const LogCapture log;
    ui->PopDialog("B", [] { See("closed"); });
    Wait(0.02);
    // The exception stays inside PopDialog, and the caller's callback runs as if the closing had
    // worked.
    EXPECT_EQ(Seen(), "B- A^ closed ");
    EXPECT_EQ(Shown(), "A ");
}

// Its player could not get out otherwise. The lowest one is the screen itself.
TEST_F(DialogStack, ClosesWhatHasBrokenButtons) {
    assets.Write("Dialogs/Broken.xml", R"(<TestDialog> <Button click="OnFail"/> </TestDialog>)");
    // The first "Broken" is the lowest dialog and stays, so the depth is 1. The second makes it 2,
    // its failing button closes it, and the depth is 1 again. Both also throw in OnAppearFinished,
    // which must not keep PushDialog from returning them.
    for (const int expected : {1, 1}) {
        ui->PushDialog("Broken")->sceneObject().GetComponentInChildren<Button>()->Click();
        EXPECT_EQ(ui->GetDialogDepth(), expected);
    }
}

TEST_F(DialogStack, ClosesWhatItsOpenerCouldNotFill) {
    assets.Write("Dialogs/Opener.xml", R"(<TestDialog> <Button click="OnFailToFill"/> </TestDialog>)");
    Open("A");
    const auto opener = Open("Opener");
    opener->sceneObject().GetComponentInChildren<Button>()->Click();
    // The failing button belongs to the opener, but the dialog it has just pushed is the one to
    // go.
    EXPECT_TRUE(ui->IsDialogShow(opener));
    EXPECT_FALSE(ui->FindDialogByName("B"));
}

TEST_F(DialogStack, ClosesFromWhereItsOpeningStands) {
    assets.Write("Clips/comes.xml",
                 R"(<clip length="1"> <curve path="window" of="x" keys="linear 0:0 0.2:100"/> </clip>)");
    // This clip starts at 100 and stays there until 0.2 s, so played from an unfinished opening it
    // would make the window jump. It has no length of its own and ends with its last key at 0.3 s.
    assets.Write("Clips/goes.xml", R"(<clip> <curve path="window" of="x" keys="linear 0:100 0.2:100 0.3:0"/> </clip>)");
    assets.Write("Dialogs/Slides.xml",
                 R"(<TestDialog openAnim="comes" closeAnim="goes"> <Image name="window"/> </TestDialog>)");
    // The window is closed halfway through its movement (0.1 s of 0.2 s, so at 50), at its place
    // while the clip of 1 s still runs, and after the clip's end.
    for (const auto& [seconds, place] : {std::pair(0.1, 50), {0.3, 100}, {1.2, 100}}) {
        const auto dialog = ui->PushDialog("Slides");
        Wait(seconds);
        const auto window = dialog->sceneObject().Find("window");
        EXPECT_NEAR(window->transform().LocalPosition().x, place, 0.1f);
        ui->PopDialog(dialog);
        EXPECT_NEAR(window->transform().LocalPosition().x, place, 0.1f) << seconds;
        Wait(0.28);
        // At 0.28 s the curve has covered 80 % of the way from 100 to 0 and stands at 20 at most.
        // At 0.32 s, after the next wait, the clip is over and the dialog destroyed.
        EXPECT_LT(window->transform().LocalPosition().x, 25) << seconds;
        Wait(0.04);
        EXPECT_FALSE(dialog);
    }
}

// Hidden for a while, it stays on the stack, and neither takes touches nor counts as closed.
TEST_F(DialogStack, KeepsHiddenOnesHidden) {
    Open("A");
    const auto b = Open("B");
    b->ClosedEvent.Add([] { See("closed"); });
    Seen();
    b->Disappear([] { See("hidden"); }, false);
    Wait(0.4);
    EXPECT_EQ(Seen(), "hidden ");
    // Uncovering switches the dialogs below on again, and "B" must not come back with them.
    Open("Full");
    ui->PopDialog("Full");
    Wait(0.4);
    EXPECT_EQ(Shown(), "A ");
    b->Appear([] { See("back"); });
    EXPECT_EQ(Shown(), "A | B ");
    b->Disappear({}, false);
    Wait(0.1);
    // The end of the clip that was broken off must not hide the dialog afterwards.
    b->Appear({});  // in the middle of its clip
    Wait(0.6);
    EXPECT_EQ(Shown(), "A | B ");
    ui->PopDialog(b);
    Wait(0.4);
    // Notes of "Full" and of coming back stand before it; what matters is that ClosedEvent comes
    // with the pop and not with the hiding.
    EXPECT_TRUE(Seen().ends_with("closed "));
}

// Whatever happens to dialogs in whatever order and in the middle of whatever clip, each opens and closes once, and in
// the end the screen is free.
TEST_F(DialogStack, ComesToRestAfterAnything) {
    constexpr const char* names[] = {"A", "B", "C", "Full", "Top", "Bare", "Plain"};
    struct Life {
        NUIManager::Dialog dialog;
        int opened = 0, closed = 0;
    };
    // The fixed seed makes each run go through the same rounds, so a failure can be repeated.
    std::mt19937 random(7);
    const auto any = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    for (int round = 0; round < 200; ++round) {
        // The callbacks keep references to their Life. A deque leaves its elements in place when
        // it grows at the end, where a vector would move them.
        std::deque<Life> lives;
        std::string story;
        for (int step = 0; step < 12; ++step) {
            const int deed = any(10);
            // May be null, as the dialog picked may have been closed long ago. PopDialog gets it
            // even so, the other deeds skip it.
            const auto dialog =
                lives.empty() ? NUIManager::Dialog() : lives[any(static_cast<int>(lives.size()))].dialog;
            story += Format("{0}{1} ", deed, dialog ? dialog->dialogName() : "-");
            if (deed < 4) {
                Life& life = lives.emplace_back();
                life.dialog = ui->PushDialog(names[any(7)], [&life] { ++life.opened; });
                life.dialog->ClosedEvent.Add([&life] { ++life.closed; });
            } else if (deed == 4 && dialog) {
                dialog->CloseDialog();
            } else if (deed == 5) {
                ui->PopDialog(dialog);
            } else if (deed == 6 && dialog) {
                dialog->Disappear({}, false);
            } else if (deed == 7 && dialog) {
                dialog->Appear({});
            } else if (deed == 8 && dialog) {
                dialog->sceneObject().Destroy();
            } else if (deed == 9) {
                ui->ClearDialogsTillLevel(any(3));
            }
            // Waits 0 to 0.42 s in steps of 0.06 s, so the next deed may fall into the same frame,
            // into a clip or after it.
            Wait(0.06 * any(8));
        }
        ui->ClearDialogs();
        // Longer than any clip here. The callbacks refer to lives, so all of them must have run
        // before the round ends.
        Wait(1);
        EXPECT_EQ(Shown(), "") << story;
        EXPECT_EQ(ui->ContentLayer()->ChildCount(), 2) << story;  // the masks
        for (const Life& life : lives) {
            EXPECT_EQ(life.opened, 1) << story;
            EXPECT_EQ(life.closed, 1) << story;
            EXPECT_FALSE(life.dialog) << story;
        }
        if (HasFailure()) break;
    }
}

TEST_F(DialogStack, PassesTheBackKeyDown) {
    for (const char* name : {"A", "B", "C"}) Open(name);
    ui->GetTop()->SetPassBackButtonEvent(true);
    Seen();
    ui->OnBackKey();
    // "C" passes the key on, "B" keeps it, and "A" hears nothing.
    EXPECT_EQ(Seen(), "C.back B.back ");
}

TEST_F(DialogStack, ClearsToADepthOrByName) {
    NoteAll();
    for (const char* name : {"A", "B", "C", "B"}) Open(name);
    Seen();
    ui->ClearDialogsTillLevel(9);
    // Nothing closes, as four dialogs are fewer than nine, but the top one is told again and the
    // event is sent.
    EXPECT_EQ(Seen(), "B^ clear ");
    ui->ClearDialogsExcept({"A", "C"});
    EXPECT_EQ(ui->DumpUIStack(), "C\nA\n");
    ui->ForceDialogTop("A");
    EXPECT_EQ(ui->DumpUIStack(), "A\nC\n");
    ui->ClearDialogsTillLevel(1);
    Wait(0.4);
    EXPECT_EQ(Shown(), "C ");
    // "C" is told after each of the two clearings, as it is on top after both. Clearing by name
    // sends no event, and "A" gets no note when it is forced to the top.
    EXPECT_EQ(Seen(), "C^ C^ clear ");
}

TEST_F(DialogStack, InsertsBelowAnOpenOne) {
    Open("A");
    const auto b = Open("B");
    ui->InsertDialogBelow(b, "C");
    Wait(0.6);
    EXPECT_EQ(Shown(), "A C | B ");
    // GetUnder counts down from the top, so 1 is the dialog right below it.
    EXPECT_EQ(ui->GetUnder(1)->dialogName(), "C");
}

// --- Layers and templates -------------------------------------------------------------------------------------------

TEST_F(DialogStack, FindsTemplatesOfEventsAndFestivals) {
    SetRows("event", {{{"ID", "1"}, {"RES_NAME", "juice"}}, {{"ID", "2"}, {"RES_NAME", "cake"}}});
    const std::string markup = "<TestDialog/>";
    assets.Write("Event/cake/Dialogs/Shop.xml", markup);
    assets.Write("Event/juice/Dialogs/A.xml", R"(<TestDialog name="juice" _isFullScreen="yes"/>)");
    assets.Write("Festival/egg/Dialogs/Egg.xml", markup);
    // Without a name the templates of the events in the table are searched too, and "Shop" turns
    // up in that of "cake". With "juice" given, the search keeps to that one. A plain "A" wins
    // over the event's, and a festival's template needs its name.
    EXPECT_TRUE(ui->LoadDialog("Shop"));
    EXPECT_FALSE(ui->LoadDialog("Shop", false, "juice"));
    EXPECT_FALSE(ui->LoadDialog("A")->isFullScreen());
    EXPECT_TRUE(ui->LoadDialog("A", false, "juice")->isFullScreen());
    EXPECT_FALSE(ui->LoadDialog("Egg"));
    EXPECT_TRUE(ui->LoadDialog("Egg", false, "egg"));
}

TEST_F(DialogStack, OpensTheBundleOfATemplate) {
    const PackagedBundle bundle("pet", "Pet/Ota/Dialogs/Cat.xml", "<TestDialog/>");
    const auto result = std::make_shared<RoutineRetWrapper<NUIManager::Dialog>>();
    const LogCapture log;
    // Pushing at once can't wait for a bundle to open. PushDialogAsync can, and puts the dialog
    // into result->ret when it is there.
    EXPECT_FALSE(ui->PushDialog("Cat"));
    ui->StartRoutine(ui->PushDialogAsync("Cat", result));
    while (!result->ret) Loop::Frame(0.02);
    EXPECT_EQ(ui->GetTop(), result->ret);
}

TEST_F(DialogStack, PutsEachOnItsLayer) {
    const auto layerOf = [&](const NUIManager::Dialog& dialog) { return dialog->sceneObject().Parent()->name; };
    assets.Write("Dialogs/Common_Message_text_Dialog.xml", R"(<TestDialog/>)");
    assets.Write("Dialogs/Main_Login_Dialog.xml", R"(<TestDialog _isTopUI="yes"/>)");
    EXPECT_EQ(layerOf(ui->LoadDialog("A")), "contentTrans");
    EXPECT_EQ(layerOf(ui->LoadDialog("A", true)), "topUITrans");
    EXPECT_EQ(layerOf(ui->LoadDialog("Top")), "topUITrans");
    EXPECT_EQ(layerOf(ui->LoadDialog("Common_Message_text_Dialog")), "contentTrans");
    // For these two names the top layer is the loading layer instead, whether asked for by the
    // argument or by _isTopUI in the template.
    EXPECT_EQ(layerOf(ui->LoadDialog("Common_Message_text_Dialog", true)), "loadingUITrans");
    EXPECT_EQ(layerOf(ui->LoadDialog("Main_Login_Dialog")), "loadingUITrans");
}

TEST_F(DialogStack, PrefersTheTemplateForTheScreensShape) {
    assets.Write("Dialogs/A_square.xml", R"(<TestDialog _isFullScreen="yes"/>)");
    assets.Write("Square.xml", R"(<NUIManager> <_uiResoutions>
        <item type="DEFAULT" minAspectRatio="1.5" maxAspectRatio="9"/>
        <item type="SQUARE" minAspectRatio="0" maxAspectRatio="1.5" suffix="_square"/> </_uiResoutions> </NUIManager>)");
    // 1024 / 768 is 1.33 and falls between 0 and 1.5, 1364 / 768 is 1.78 and falls between 1.5 and
    // 9.
    for (const auto& [width, type] : {std::pair{1024, UIResolutionType::SQUARE}, {1364, UIResolutionType::DEFAULT}}) {
        Screen::width = width;
        ui->sceneObject().DestroyNow();
        ui = Template::Instantiate("Square")->GetComponent<NUIManager>();
        EXPECT_EQ(ui->LoadDialog("A")->resolutionType(), type);
        // There is no "B_square", so the plain template is taken on either screen.
        EXPECT_EQ(ui->LoadDialog("B")->resolutionType(), UIResolutionType::DEFAULT);
    }
}

TEST_F(DialogStack, KeepsOffWhatTheDeviceCovers) {
    Screen::unsafe = {100, 0, 0, 0};  // a notch on the left
    Loop::Frame(0.02);
    EXPECT_EQ(ui->safeArea().x, 100);
    const auto* content = ui->ContentLayer()->FindRect();
    EXPECT_EQ(content->OffsetMin().x, 100);
    // The left notch is kept clear on the right as well, so the content stays centred.
    EXPECT_EQ(content->OffsetMax().x, -100);
    // The mask has to darken the strips beside the content too: 1364 for the screen and 1 more on
    // each side, although the content is just 1164 wide.
    EXPECT_EQ(ui->ContentLayer()->Find("maskLayer")->FindRect()->Size().x, 1366);
    // The screen is shared by all tests, so the notch must not outlive this one.
    Screen::unsafe = {};
}
