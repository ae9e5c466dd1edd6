// What the player sees of a timed event, told by the example: the dialog with which a run begins, and its button.
#include "engine/scene/Transform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/example/NLemonadeLogic.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/framework/NEventButtonOTA.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogButtonLogic.h"
#include "home/main/NMainDialogEventButtonLayout.h"
#include "home/main/PopEvents.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NResourceUpdater.h"
#include "ui/GameDialogs.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/UserDataEvents.h"

namespace {

// A button whose art is reported as not ready, so it can be watched while the art downloads. The
// bundle name is a plain static that a test may change between two runs; it outlives the test, so
// whoever changes it must put it back.
class NLemonadeArtButton : public NEventButtonOTA {
    DESCRIBED(NLemonadeArtButton, NEventButtonOTA)
public:
    static inline const char* bundle = "lemonade";

private:
    std::string ActivityTag() const override { return NLemonadeLogic::TAG; }
    std::string BundleName() const override { return bundle; }
    bool IsBundleReady() const override { return false; }
    bool ShouldShowButton() const override { return true; }
};

// A main screen with a lemonade run going on and its button looked up but not yet shown. Tables,
// logics and listeners have to stand before Main_Dialog is pushed, since the dialog builds its
// buttons from them.
struct LemonadeScreen : GameDialogs {
    LemonadeScreen() {
        SetClock("2024-03-01 06:00:00");  // a Friday
        std::vector<Row> rows;
        for (const char* icon : {"Button-2", "Button-3", "Button-4", "Button-5"}) {  // come at the third level
            // Adding 7 skips "Button-", so "Button-2" gives the ID "2"; the lemonade row below
            // takes "1". Each icon gets its own copy of the layout, as a button is loaded by its
            // icon's name.
            rows.push_back({{"ID", icon + 7}, {"TYPE", "other"}, {"ICON", icon}, {"IS_WORK", "1"}, {"LEVEL", "3"}});
            files::MakeFolder(others.path + "/Nodes");
            files::Copy("tests/events/example/Nodes/Button-lemonade-art.xml",
                        Format("{0}/Nodes/{1}.xml", others.path, icon));
        }
        rows.push_back({{"ID", "1"},
                        {"TYPE", "lemonade"},
                        {"ICON", "Button-lemonade"},
                        {"IS_WORK", "1"},
                        {"EVENT_TYPE", "2"},
                        {"EVENT_PARAM", "7"},
                        {"START_DAY", "1"},
                        {"END_DAY", "7"}});
        Assets::UseGame({"tests/events/example", others.path});
        NTableManager::ReloadTables("Tables", 0);
        SetRows("event", rows);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        for (const ClassInfo* logic : {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(),
                                       &NLemonadeLogic::StaticClass(), &NMainDialogButtonLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        // The notes run together in the order of the events, each followed by a space. Seen()
        // hands them over and empties the record, so a bare call to it drops what came before.
        Note<EventButtonShowUpStarted>([](const auto&) { return "starts"; });
        Note<EventButtonShowUpCompleted>([](const auto&) { return "completed"; });
        Note<NGH_ProtectMainDialogFromInterrupting>([](const auto& event) { return event.protecting ? "on" : "off"; });
        ui->PushDialog("Main_Dialog");
        Wait(0.7);
        button = NGameRuntime::GetLogic<NMainDialogButtonLogic>()->FindButtonByName("Button-lemonade");
    }
    // Asks as the main screen does for its popups. The logic answers while Send runs, which is why
    // a local can be captured by reference; without an answer, or with a null dialog, the result
    // is false.
    bool TryPop() {
        bool isShown = false;
        Send(TryPopDialog{.eventType = NLemonadeLogic::endPopup, .trigger = [&](auto dialog) { isShown = !!dialog; }});
        return isShown;
    }
    // Opens the start dialog and leaves it by its own button, which is what makes the event known
    // to the player. The waits let the dialog finish coming and going before the next tap.
    void MeetTheEvent() {
        Stand().PushDialog("Lemonade_Start_Dialog");  // as its story does
        Wait(0.7);
        Tap("go");
        Wait(0.7);
    }
    static NLemonadeLogic& Stand() { return *NGameRuntime::GetLogic<NLemonadeLogic>(); }

    const TestFolder others;
    Ref<SceneObject> button;
};

DESCRIBE(NLemonadeArtButton) {}

}  // namespace

TEST_F(LemonadeScreen, TheButtonComesInOnceThePlayerKnowsWhatItIs) {
    ASSERT_TRUE(button);
    Send(NotifyButtonShowUp());
    EXPECT_FALSE(button->IsActiveSelf());
    MeetTheEvent();
    // Knowing the event is not enough: the button comes in with the next NotifyButtonShowUp, not
    // by itself.
    EXPECT_FALSE(button->IsActiveSelf());
    Seen();
    Send(NotifyButtonShowUp());
    EXPECT_TRUE(button->IsActiveInHierarchy());
    // Three waits of 0.7 seconds have passed, about 2 of the 47 hours that were left at the start.
    // Friday 06:00 plus 47 hours is Sunday 05:00, so END_DAY 7 names the day on which the run
    // ends, not a last full day.
    EXPECT_EQ(FindBelow(*button, "time")->GetComponentInChildren<Text>()->GetText(), "46:59:58");
    Wait(1);
    EXPECT_EQ(Seen(), "starts on completed off ");
    Tap(button->name);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Lemonade_Start_Dialog");
}

TEST_F(LemonadeScreen, TheButtonStaysUntilWhatTheRunOwesWasTaken) {
    SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "10"}}});
    MeetTheEvent();
    Send(NotifyButtonShowUp());
    Wait(1);
    Stand().EventData()->AddCup();
    EXPECT_FALSE(TryPop()) << "it still runs";
    // A run is not settled before the servers have answered, so their tables come first, here with
    // an empty calendar.
    Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client": []})")));
    // It is Sunday 06:00 now, an hour past the end, and the one cup is still unpaid. That keeps
    // the button and makes the popup answer with the end dialog.
    Clock::Advance(86400 * 2);  // Sunday
    Wait(2);
    EXPECT_TRUE(button->IsActiveInHierarchy());
    EXPECT_TRUE(TryPop());
    Wait(0.7);
    // Leaving by the back key pays nothing, so the run is still owed and the button leads to the
    // same end dialog again.
    PressBack();
    Wait(0.7);
    Tap(button->name);
    Wait(0.7);
    Tap("collect");
    Wait(0.7);
    // One cup gives one chest 7 with 10 coins. Once that is paid nothing is owed, and the button
    // goes.
    EXPECT_EQ(user->GetCoins(), 10);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    EXPECT_FALSE(button->IsActiveSelf());
}

TEST_F(LemonadeScreen, SamplesOfItsDialogsStayOpenWhenNoRunGoesOn) {
    // A row of type 0 takes its runs from the calendar, and there is none in it, so the run of the
    // fixture is gone. The three seconds give the dialog time to close itself if it would.
    SetRows("event", {{{"ID", "2"}, {"TYPE", "lemonade"}, {"EVENT_TYPE", "0"}}});
    DialogSample::Open("Lemonade_Start_Dialog");
    Wait(3);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Lemonade_Start_Dialog");
}

TEST_F(LemonadeScreen, NobodyWaitsForAButtonThatIsHidden) {
    MeetTheEvent();
    Seen();
    Send(NotifyButtonShowUp());
    // Hidden in the middle of its entrance, the button must report the end at once, with no frame
    // in between; otherwise the main dialog would stay protected and whoever waits for "completed"
    // would hang.
    button->SetActive(false);
    EXPECT_EQ(Seen(), "starts on completed off ");

    button->SetActive(true);
    const auto afterLevel = [this] {
        // The first callback says that the button keeps the main screen waiting for its animation,
        // the second that it is done. Both write into the same record as the notes.
        Send(AfterLevelAnimation::Create([this] { seen += "holds "; }, [this] { seen += "goes on "; }));
    };
    afterLevel();
    EXPECT_EQ(Seen(), "") << "there is nothing new";
    Stand().EventData()->AddCup();
    // The dialog covers the main screen, so the new cup is not played and holds nobody up. It
    // stays unseen, which is why the same request holds once the dialog is gone.
    ui->PushDialog("Lemonade_Start_Dialog");
    afterLevel();
    EXPECT_EQ(Seen(), "") << "nobody would see it";
    Wait(0.7);
    Tap("go");
    Wait(0.7);
    afterLevel();
    EXPECT_EQ(Seen(), "holds ");
    button->SetActive(false);
    EXPECT_EQ(Seen(), "goes on ");
}

TEST_F(LemonadeScreen, AButtonForWhichThereIsNoRoomIsFoldedAwayOnceItHasBeenSeen) {
    // At level 3 the four other buttons come too and take up the room. The new one is still shown
    // first and folded away only after its entrance.
    user->SetLevel(3);
    MeetTheEvent();
    Seen();
    Send(NotifyButtonShowUp());
    Wait(0.1);
    EXPECT_TRUE(button->IsActiveInHierarchy());
    EXPECT_EQ(Seen(), "starts on ");
    Wait(2);
    EXPECT_FALSE(button->IsActiveInHierarchy());
    EXPECT_EQ(Seen(), "completed off ");
}

TEST_F(LemonadeScreen, TheButtonShowsHowFarItsArtHasCome) {
    const auto download = ui->LoadNode("Button-lemonade-art");
    Wait(0.1);
    // Reports a step of a download and returns how full the bar is, or -1 if there is no bar. The
    // bar is looked up anew each time because it goes away when the art is done.
    const auto shows = [&](NTaskStatus status, float progress, const char* bundle = "lemonade") {
        NResourceManagerEx::Instance().ResourceUpdateChange(
            NUpdateInfo{.name = bundle, .Status = status, .Progress = progress}, "");
        const auto bar = FindBelow(*download, "download");
        return bar ? bar->Child(0).GetComponent<Image>()->fillAmount : -1;
    };
    // News of another bundle leaves the bar at 0, and an error takes it back from 0.5 to 0.
    EXPECT_EQ(shows(NTaskStatus::Doing, 0.5f, "other"), 0);
    EXPECT_EQ(shows(NTaskStatus::Doing, 0.5f), 0.5f);
    EXPECT_EQ(shows(NTaskStatus::Error, 0.5f), 0);
    EXPECT_FALSE(FindBelow(*download, "time_node"));
    EXPECT_EQ(shows(NTaskStatus::Done, 1), -1);
    EXPECT_TRUE(FindBelow(*download, "time_node"));
    // The bar is gone since the first art was done. Changing the name alone does not bring it
    // back; the button looks at its bundle again when the event reports that it is open.
    NLemonadeArtButton::bundle = "ice_tea";
    EXPECT_EQ(shows(NTaskStatus::Start, 0, "lemonade"), -1);
    Send(EventBase::UpdateState::Create(EventState::Open, NLemonadeLogic::TAG));
    EXPECT_EQ(shows(NTaskStatus::Doing, 0.1f, "ice_tea"), 0.1f) << "the next run has art of its own";
    NLemonadeArtButton::bundle = "lemonade";
}

TEST_F(LemonadeScreen, OtherButtonsGlideAsideForANewOne) {
    MeetTheEvent();
    Send(NotifyButtonShowUp());
    Wait(1.5);
    const auto layout = button->Parent()->GetComponent<NMainDialogEventButtonLayout>();
    const auto height = [this] { return button->transform().LocalPosition().y; };
    const float first = height();
    layout->SetAutoLayout(false);
    // The copy goes in first and pushes the button down one place, 116 in all. After 0.1 seconds
    // it must be on its way, more than 10 but less than 100 lower; turning automatic layout on
    // puts it at its goal.
    Template::Copy(*button, button->Parent().Get()).SetSiblingIndex(0);
    Wait(0.1);
    EXPECT_LT(height(), first - 10);
    EXPECT_GT(height(), first - 100);
    layout->SetAutoLayout(true);
    Wait(0.1);
    EXPECT_FLOAT_EQ(height(), first - 116);
}
