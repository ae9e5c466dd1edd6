// Lessons: which step comes when, what they write down, and that nothing of them stays when they are cut off.
#include "engine/TestFolder.h"
#include "engine/ui/Image.h"
#include "home/main/MainEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/IntroEvents.h"
#include "home/story/IntroTargets.h"
#include "home/story/NIntroBase.h"
#include "home/story/NIntroDialog.h"
#include "home/story/NIntroLogic.h"
#include "home/story/NIntroMask.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/GameEvents.h"
#include "ui/GameDialogs.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/widgets/NSelectableUnit.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/TableReload.h"

namespace {

constexpr const char* buy = "intro_first_sofa_buy_master";
constexpr int sofa = 101;

// Starts NIntroLogic over the dialog Gallery, which stays on top unless a test opens another. The
// record gets the name of a step when it begins and the name of its lesson when that ends, so "x_2
// x " reads: the second step came, and the lesson is over.
struct Lessons : GameDialogs {
    Lessons() {
        NTableManager::ReloadTables("Tables", 0);
        StartLogic<NIntroLogic>();
        logic = NGameRuntime::GetLogic<NIntroLogic>();
        ui->PushDialog("Gallery");
        Note<FteStepStart>([](const auto& event) { return event.intro->stepName; });
        Note<FteEnd>([](const auto& event) { return event.fteId; });
    }
    // With isMask the tap lands on the mask instead of the target. The step is named by the test,
    // so no real button is needed.
    void Click(const std::string& step, bool isMask = false) {
        Send(IntroClickTarget::Create(std::vector{step}, isMask));
    }
    static bool IsShown() { return NIntroManager::Instance()->IsIntroRunning; }

    Ref<NIntroLogic> logic;
};

}  // namespace

TEST_F(Lessons, StepsComeInTheirOrderAndAreWrittenDown) {
    Send(FteTriggerNextOne::Create(buy));
    EXPECT_EQ(Seen(), "intro_first_sofa_buy_master_1 ");
    Send(MainDecorationSelectOpened::Create(sofa));
    EXPECT_EQ(Seen(), "") << "one lesson at a time";
    // The step was announced in small letters. Names of steps are compared without regard to case,
    // here and in IsStepFinished below.
    Click("Intro_First_Sofa_Buy_Master_1");
    EXPECT_TRUE(IsShown()) << "nothing can be tapped between the two";
    EXPECT_TRUE(logic->IsStepFinished("INTRO_first_sofa_buy_master_1"));
    Click("intro_first_sofa_buy_master_2");
    EXPECT_EQ(Seen(), "intro_first_sofa_buy_master_2 intro_first_sofa_buy_master ");
    EXPECT_TRUE(user->IsFTEPassed(IntroGroup::IntroFirstSofaBuyMaster));
    Send(FteTriggerNextOne::Create(buy));
    EXPECT_EQ(Seen(), "") << "it is over";
}

TEST_F(Lessons, WhoeverCameHomeWithoutASofaIsLedThereAgain) {
    Send(StoryEnterHomeNotTriggered());
    Wait(0.1);
    // Three notes from one event: the step of the trigger lesson begins, that lesson ends without
    // a tap, and the one that it leads to starts by itself.
    EXPECT_EQ(Seen(),
              "intro_first_sofa_buy_master_trigger_1 intro_first_sofa_buy_master_trigger "
              "intro_first_sofa_buy_master_1 ");
}

TEST_F(Lessons, NobodyIsLedIntoALessonThatHeKnows) {
    const TestFolder folder;
    files::MakeFolder(folder.path + "/Templates/Intro");
    files::Write(folder.path + "/Templates/Intro/intro_open_brand_trigger.xml",
                 R"(<Object> <with.NIntroBase stepName="way" StartTrigger="HomeAnimDone"
                    nextFteName="intro_open_brand"/> </Object>)");
    Assets::UseGame({folder.path});
    Send(UserDataLoaded());
    // The same event is sent twice, and between the two the lesson named in nextFteName is marked
    // as passed. The step that leads to it must then not begin either.
    for (const char* seen : {"way intro_open_brand_trigger ", ""}) {
        Send(NGH_AllMainDialogUiElementAnimationCompleted());
        Wait(0.1);
        EXPECT_EQ(Seen(), seen);
        user->SetFTEPassed(IntroGroup::IntroOpenBrand);
    }
}

TEST_F(Lessons, WhoeverHasNotSeenHisSecondRoomIsLedThere) {
    user->SetLevel(12);
    Send(StoryEnterHomeNotTriggered());
    Wait(0.1);
    EXPECT_EQ(Seen(), "") << "it is locked";
    user->ownedHouses().currentHouse();
    user->ownedHouses().forceUnlockRoom(2, false, false);
    Send(StoryEnterHomeNotTriggered());
    Wait(0.1);
    EXPECT_EQ(Seen(), "intro_sixth_change_room_before_1 intro_sixth_change_room_1 ");
    // Loading a save cuts the running lesson off without writing it down as passed, so at the next
    // entry it begins from its first step again.
    Send(UserDataLoaded());
    Send(StoryEnterHomeNotTriggered());
    Wait(0.1);
    EXPECT_EQ(Seen(), "intro_sixth_change_room_before_1 intro_sixth_change_room_1 ") << "he has left again";
}

TEST_F(Lessons, BiscuitsRoomIsFurnishedOnceItCanBePaid) {
    constexpr int petRoom = 301, floor = 30103;
    user->SetLevel(5);
    NOwnedHousesData& houses = user->ownedHouses();
    houses.forceUnlockRoom(petRoom, false, false);
    houses.setCurrentRoom(NTableManager::GetRoomByID(petRoom));
    const auto enter = [this] {
        Send(StoryEnterHomeNotTriggered());
        Wait(0.1);
        return Seen();
    };
    EXPECT_EQ(enter(), "");
    Wallet::Add(ItemType::PET_COIN, 50, "");
    EXPECT_EQ(enter(), "intro_pet_room_first_floor_set_1 ");
    Click("intro_pet_room_first_floor_set_1");
    EXPECT_EQ(Seen(), "intro_pet_room_first_floor_set ");
    // The tap ended the lesson but furnished nothing in this test, so the bowls have to wait.
    // decorate and decorateWith below do by hand what the floor still needs.
    EXPECT_EQ(enter(), "") << "first the floor";
    houses.GetFurGroupDataById(floor)->decorate("");
    houses.GetFurGroupDataById(floor)->decorateWith(1, false, "");
    EXPECT_EQ(enter(), "intro_pet_room_first_bowls_set_1 ");
}

TEST_F(Lessons, ALevelLeavesNothingOfALessonBehind) {
    // Keeps the mask of the last event, so the check below sees what is allowed after the level
    // has begun, not during the step.
    NEraseActionType allowed{};
    NEventManager::Instance()->Listen<EraseSetActionAllowed>([&](const auto& event) { allowed = event.mask; });
    Note<FteStepEnd>([](const auto&) { return "end"; });
    Send(FteTriggerNextOne::Create(buy));
    Send(EraseStartGame());
    // The step reports its end, but the name of the lesson does not follow: it was cut off, not
    // finished, and so it can start from step 1 after GameToHome.
    EXPECT_EQ(Seen(), "intro_first_sofa_buy_master_1 end ");
    EXPECT_FALSE(IsShown() || logic->IsIntroRunning());
    EXPECT_FALSE(ui->CreateIntroMaskLayer()->IsActiveSelf());
    EXPECT_EQ(NIntroManager::Instance()->CurrentRunningGroupValue, IntroGroup::None);
    EXPECT_EQ(allowed, NEraseActionType::ALL);
    EXPECT_FALSE(user->IsFTEPassed(IntroGroup::IntroFirstSofaBuyMaster));
    Send(GameToHome());
    Send(FteTriggerNextOne::Create(buy));
    EXPECT_EQ(Seen(), "intro_first_sofa_buy_master_1 ");
    // The tap closes step 1, so the level begins while no step is open. The group has to be given
    // up in that gap, too.
    Click("intro_first_sofa_buy_master_1");
    Send(EraseStartGame());
    EXPECT_EQ(NIntroManager::Instance()->CurrentRunningGroupValue, IntroGroup::None) << "it was between two steps";
}

// They may arrive at any time after the start.
TEST_F(Lessons, NewTablesLeaveTheLessonOfALevelAlone) {
    user->SetLevel(9);
    Send(GroupTableReloaded());
    const auto open = [](const char* dialog) {
        Send(DialogPush::Create(dialog));
        Send(DialogPushFinish::Create(dialog));
    };
    open("Game_Start_Dialog");
    EXPECT_EQ(Seen(), "intro_booster_rockets_1 ");
    Send(GroupTableReloaded());
    EXPECT_TRUE(IsShown());
    Click("intro_booster_rockets_1");
    Click("intro_booster_rockets_2");
    // Two spaces at the end: the second belongs to an FteEnd whose fteId is empty. What he has
    // learnt is looked up by booster in m3UserData.
    EXPECT_EQ(Seen(), "intro_booster_rockets_2  ");
    EXPECT_TRUE(user->m3UserData().IsBoosterIntroFinishedByThisVersion("pre_line_erase"));
    open("Game_Start_Dialog");
    EXPECT_EQ(Seen(), "") << "he knows them";
}

TEST_F(Lessons, AStepBeginsWhereAllThatItAsksIsTrue) {
    user->SetLevel(5);
    user->SetStoryPassed("new_mail", 2, false);
    user->ownedHouses().currentHouse();
    user->battlePassData().Open(20231114, 1, 1, true);
    user->battlePassData().SetScore(150);
    // Each line holds the attributes of a step and whether ShouldExec lets it begin for the player
    // set up above, asked with one event, the end of "intro_b". One match in a list is enough,
    // without regard to case: "intro_a,Intro_B" holds, "intro_a" alone does not. At level 5
    // reachedLevel 5 holds and 6 does not. With a score of 150 the limit 2 fails and 3 holds.
    // intro_first_sofa_buy counts as passed although the test does not mark it.
    const std::pair<const char*, bool> cases[] = {
        {R"(StartTrigger="GroupFinished" param="intro_a,Intro_B")", true},
        {R"(StartTrigger="GroupFinished" param="intro_a")", false},
        {R"(StartTrigger="HomeAnimDone")", false},
        {R"(progressLevel="4")", false},
        {R"(reachedLevel="5")", true},
        {R"(reachedLevel="6")", false},
        {R"(passedStory="new_friend,new_mail")", true},
        {R"(passedStory="new_friend")", false},
        {R"(passedStory="new_mail" passedStoryOption="1")", false},
        {R"(notPassedStory="new_mail")", false},
        {R"(ftePassedOr="intro_open_pet_room,intro_first_sofa_buy")", true},
        {R"(fteNotPassed="intro_first_sofa_buy")", false},
        {R"(inRoom="1" topDialogName="Gallery" furnGroupNotDecorated="101")", true},
        {R"(notInRoom="1")", false},
        {R"(roomUnlocked="2")", false},
        {R"(topDialogName="Main_Dialog")", false},
        {R"(furnGroupUnlockedAndDecorated="101")", false},
        {R"(furnNotDecorated="101")", false},
        {R"(inNormalMasterEliteM3="yes")", false},
        {R"(inChallengeM3="yes")", false},
        {R"(festivalGuide="yes")", false},
        {R"(festivalButtonOpened="yes")", false},
        {R"(runningEventTag="tournament")", false},
        {R"(execWhenButtonVisible="tournament")", false},
        {R"(battlePassStartOpened="yes")", false},
        {R"(battlePassLevelIsLessEqualThan="yes" battlePassLevelPara="2")", false},
        {R"(battlePassLevelIsLessEqualThan="yes" battlePassLevelPara="3")", true},
        {R"(battlePassMode="Quest")", false},
        {R"(mapNodeId="1")", true},
        {R"(mapNodeId="1" mapNodeCheckFinish="yes")", false},
    };
    const TestFolder folder;
    // The attributes hold quotes and spaces, so their hash serves as the file name. It comes out
    // the same when the file is written and when it is instantiated.
    const auto name = [](const auto& one) { return Format("step_{0}", std::hash<std::string_view>()(one.first)); };
    for (const auto& one : cases)
        files::Write(folder.path + "/" + name(one) + ".xml",
                     Format(R"(<Object> <with.NIntroBase stepName="step" {0}/> </Object>)", one.first));
    Assets::UseGame({folder.path});
    const auto event = IntroTrigger::Create(NIntroManager::Trigger::GroupFinished, "intro_b");
    for (const auto& one : cases)
        EXPECT_EQ(Template::Instantiate(name(one))->GetComponent<NIntroBase>()->ShouldExec(event), one.second)
            << one.first;
}

TEST_F(Lessons, NobodyIsStuckInAStepWhoseTargetIsMissing) {
    Send(FteTriggerNextOne::Create(buy));
    // Three taps beside the missing target are borne, the fourth lets him go. The lesson then
    // counts as passed and will not catch him again.
    for (int i = 0; i < 3; ++i) Click("intro_first_sofa_buy_master_1", true);
    EXPECT_TRUE(IsShown());
    Click("intro_first_sofa_buy_master_1", true);
    EXPECT_FALSE(IsShown());
    EXPECT_TRUE(user->IsFTEPassed(IntroGroup::IntroFirstSofaBuyMaster));
    Send(MainDecorationSelectOpened::Create(sofa));
    EXPECT_FALSE(IsShown()) << "a window lies over the panel";
    ui->PushDialog("Main_Dialog");
    const auto place = user->ownedHouses().GetFurGroupDataById(sofa);
    place->unlock(false);
    place->decorate("coin");
    Send(MainDecorationSelectOpened::Create(sofa));
    EXPECT_TRUE(IsShown()) << "the next lesson comes all the same";
    // Four taps at step 1 and four at step 5 end the lesson. Nothing between the two has to be
    // tapped.
    for (const char* step : {"intro_first_sofa_set_master_1", "intro_first_sofa_set_master_5"})
        for (int i = 0; i < 4; ++i) Click(step, true);
    EXPECT_FALSE(IsShown()) << "what was to be lit up is missing, too";
}

TEST_F(Lessons, NobodyIsStuckInAStepWhoseTargetCantBeReached) {
    const std::string step = "intro_first_sofa_buy_master_1";
    SceneObject& target = SceneObject::Create("target", &ui->GetTop()->sceneObject());
    target.MakeRect().SetSize({200, 100});
    target.AddComponent<Image>();
    target.AddComponent<NIntroHighlight>().bindIntroSteps = {step};
    target.AddComponent<NIntroTargetButton>().bindIntroSteps = {step};
    // Starts the lesson afresh, makes sure that four taps free nobody while the target can be
    // reached, then spoils the target. One more tap is enough after that, where a lesson without a
    // target took four from its start.
    const auto isFreeAfter = [&](const std::function<void()>& change) {
        Send(UserDataLoaded());
        Send(FteTriggerNextOne::Create(buy));
        Wait(1);
        for (int i = 0; i < 4; ++i) Click(step, true);
        EXPECT_TRUE(IsShown());
        change();
        Wait(1);
        Click(step, true);
        return !IsShown();
    };
    EXPECT_TRUE(isFreeAfter([&] { ui->PushDialog("Main_Android_Quit_Dialog"); }));
    ui->ClearDialogsTillLevel(1);
    // Being let go marked the lesson as passed, and a passed lesson does not start. Without this
    // line the second round would not show it.
    user->RemovePassedFTE(static_cast<int>(IntroGroup::IntroFirstSofaBuyMaster));
    EXPECT_TRUE(isFreeAfter([&] { target.SetActive(false); }));
}

// It counts as passed already.
TEST_F(Lessons, ALessonThatIsCutOffAfterItWasSavedBringsNoOtherBack) {
    const auto lessons = NIntroManager::Instance();
    lessons->FinishGroup(IntroGroup::IntroFirstSofaSetMaster);
    Send(FteTriggerNextOne::Create(buy));
    // Saved ahead, the lesson still does not answer as finished while it runs; it does once
    // EraseStartGame has cut it off. The other one, finished before, must keep answering true
    // meanwhile.
    lessons->SetSaveBeforeFinish(IntroGroup::IntroFirstSofaBuyMaster);
    EXPECT_FALSE(NIntroManager::IsGroupFinished(IntroGroup::IntroFirstSofaBuyMaster));
    EXPECT_TRUE(NIntroManager::IsGroupFinished(IntroGroup::IntroFirstSofaSetMaster));
    Send(EraseStartGame());
    EXPECT_TRUE(NIntroManager::IsGroupFinished(IntroGroup::IntroFirstSofaBuyMaster));
}

// A story that begins between two steps must not keep the first one running.
TEST_F(Lessons, AStepThatEndsDuringAStoryIsOver) {
    Send(FteTriggerNextOne::Create(buy));
    bool isTold = true;
    // Answers with the name of a story, or with an empty text for none. isTold is caught by
    // reference, so setting it to false later ends the story for the logic.
    NEventManager::Instance()->Listen<IsThereStoryRunning>(
        [&](const auto& event) { event.callback(isTold ? "new_player_1" : ""); });
    Click("intro_first_sofa_buy_master_1");
    EXPECT_FALSE(logic->IsIntroRunning());
    Send(MainDecorationSelectOpened::Create(sofa));
    EXPECT_FALSE(IsShown());
    isTold = false;
    Send(MainDecorationSelectOpened::Create(sofa));
    EXPECT_TRUE(IsShown());
}

TEST_F(Lessons, NobodySeesOneOverTheLoadingPage) {
    const auto layer = ui->CreateIntroMaskLayer();
    Send(ScreenFadeState::Create(true));
    Send(FteTriggerNextOne::Create(buy));
    // Two things are told apart: the lesson runs as soon as it is called, while its layer waits
    // for the end of the fade. No second trigger is needed then.
    EXPECT_TRUE(IsShown()) << "nothing else pops up meanwhile";
    EXPECT_FALSE(layer->IsActiveSelf());
    Send(ScreenFadeState::Create(false));
    EXPECT_TRUE(layer->IsActiveSelf());
}

TEST_F(Lessons, AScreenMayTellLaterWhatAStepIsAbout) {
    const std::vector<std::string> step{"Intro_First_Sofa_Buy_Master_1"};
    const auto screen = ui->GetTop();
    // Sent before the step has begun, so it has to be kept until then. The touchable area below
    // arrives while the step runs and takes effect at once.
    Send(IntroUpdateHighlight::Create(step, screen->rectTransfrom()));
    Send(FteTriggerNextOne::Create(buy));
    const NIntroMask& mask = ui->CreateIntroMaskLayer()->GetComponent<NIntroDialog>()->Mask();
    EXPECT_EQ(mask.MaskArea, screen->rectTransfrom());
    EXPECT_FALSE(mask.TouchableArea);
    Send(IntroUpdateTouchable::Create(step, screen->rectTransfrom()));
    EXPECT_EQ(mask.TouchableArea, screen->rectTransfrom());

    auto& area = screen->sceneObject().AddComponent<NSelectableUnit>();
    auto& button = screen->sceneObject().AddComponent<NIntroTargetButtonDelay>();
    button.bindIntroSteps = step;
    button.delay = 0.5f;
    Wait(0.1);
    Seen();
    // The tap starts the delay of 0.5 seconds: nothing comes at once, and step 2 is there after
    // 0.6.
    area.OnPointerClick({});
    EXPECT_EQ(Seen(), "") << "it shows something first";
    Wait(0.6);
    EXPECT_EQ(Seen(), "intro_first_sofa_buy_master_2 ");
}
