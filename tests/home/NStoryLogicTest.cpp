// Stories: when they begin, what answers lead to, and what is left when they are cut off.
#include <gmock/gmock.h>

#include "analytics/PlayerRecords.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/device/Settings.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NStoryDialogBase.h"
#include "home/story/NStoryLogic.h"
#include "home/story/NStoryMailLogic.h"
#include "home/story/NStoryRole.h"
#include "home/story/StoryEvents.h"
#include "tables/StoryTables.h"
#include "ui/GameDialogs.h"
#include "ui/dialogs/DialogEvents.h"
#include "userdata/queries/Items.h"

namespace {

// Sets up a small web of stories over an open Gallery dialog. Starts, ends and entries without a
// story are noted as words, and Seen() hands them out in order and empties the list, so a test
// reads "hello " first and "end yes " later.
struct Stories : GameDialogs {
    Stories() {
        NTableManager::ReloadTables("Tables", 0);
        const std::string gem = NumberText(NGameTableTools::GetItemIdOfType(ItemType::GEM));
        // Of these, hello has the lowest ORDER and no condition, so it comes first on entering.
        // Next, after_no wants answer 2 to hello and grown wants level 9. A next event of type 1
        // leads to the story it names and type 4 gives the item it names. The stories round and
        // about name each other, and step 99 of about has no row below.
        SetRows("story",
                {{{"ID", "hello"},
                  {"ORDER", "1"},
                  {"TRIGGER", "1"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "11"},
                  {"DIALOG_2", "12"}},
                 {{"ID", "yes"},
                  {"ORDER", "2"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "4"},
                  {"NEXT_EVENT_PARAM_1", gem}},
                 {{"ID", "gift"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "4"},
                  {"NEXT_EVENT_PARAM_1", gem},
                  {"NEXT_EVENT_TYPE_2", "3"}},
                 {{"ID", "after_no"},
                  {"ORDER", "3"},
                  {"TRIGGER", "1"},
                  {"PRE_STORY_ID", "hello"},
                  {"PRE_STORY_OPTION", "2"},
                  {"DIALOG_1", "11"}},
                 {{"ID", "grown"},
                  {"ORDER", "4"},
                  {"TRIGGER", "1"},
                  {"LEVEL", "9"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "11"}},
                 {{"ID", "before_grown"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "1"},
                  {"NEXT_EVENT_PARAM_1", "grown"}},
                 {{"ID", "generous"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "1"},
                  {"NEXT_EVENT_PARAM_1", "before_grown"},
                  {"NEXT_EVENT_TYPE_2", "4"},
                  {"NEXT_EVENT_PARAM_2", gem}},
                 {{"ID", "second_room"}, {"TRIGGER", "7"}, {"TRIGGER_PARA", "2"}, {"ROOM_ID", "2"}, {"DIALOG_1", "11"}},
                 {{"ID", "letter"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "3"},
                  {"NEXT_EVENT_PARAM_1", "Main_Name_Change_Dialog"}},
                 {{"ID", "round"},
                  {"ORDER", "5"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "11"},
                  {"NEXT_EVENT_TYPE_1", "1"},
                  {"NEXT_EVENT_PARAM_1", "about"}},
                 {{"ID", "about"},
                  {"ORDER", "6"},
                  {"SKIP_TYPE", "1"},
                  {"DIALOG_1", "99"},
                  {"NEXT_EVENT_TYPE_1", "1"},
                  {"NEXT_EVENT_PARAM_1", "round"}}});
        // Step 12 ends hello with two answers: the first leads on to the story yes, the second to
        // none. AUTO_OPTION picks the first when the story is skipped, which is how a skipped
        // hello still brings the gem of yes.
        SetRows("story_content", {{{"ID", "11"}, {"CONTENT", "Hello!"}},
                                  {{"ID", "12"},
                                   {"TYPE", "2"},
                                   {"CONTENT", "Well?"},
                                   {"AUTO_OPTION", "1"},
                                   {"OPTION_1", "Yes"},
                                   {"OPTION_TYPE_1", "1"},
                                   {"OPTION_PARAM_1", "yes"},
                                   {"OPTION_2", "No"},
                                   {"OPTION_TYPE_2", "3"}}});
        // The logic starts once its rows are set. The Gallery pushed after it stays at the bottom,
        // so a dialog depth of 0 later means that no story lies over it.
        StartLogic<NStoryLogic>();
        logic = NGameRuntime::GetLogic<NStoryLogic>();
        ui->PushDialog("Gallery");
        Note<StoryStart>([](const auto& event) { return event.storyId; });
        Note<StoryEnd>([](const auto&) { return "end"; });
        Note<StoryEnterHomeNotTriggered>([](const auto&) { return "nothing"; });
    }
    // Entering the home makes the logic look for a story that is due. It notes "nothing" when none
    // fits, so a test can tell a refusal from silence.
    void Enter() {
        Send(PopDialogEvents::PopCondition::Create(PopCondition::enter_home));
        Wait(1);
    }
    // Words are typed, and a tap then goes on.
    void Read() { Wait(1), Tap("tap"), Wait(1); }

    Ref<NStoryLogic> logic;
};

}  // namespace

// Follows hello through its answer into yes, whose end gives one gem. The later entries show that
// the answer is remembered and decides what may follow.
TEST_F(Stories, AnAnswerLeadsToTheNextOne) {
    const long long gems = user->GetGems();
    Enter();
    EXPECT_EQ(Seen(), "hello ");
    Read();
    EXPECT_EQ(logic->CurrentStepId(), 12);
    Wait(1);
    Tap("tap"), Wait(1);
    EXPECT_EQ(logic->CurrentStepId(), 12) << "a tap beside the answers is none";
    Tap("first"), Wait(1);
    EXPECT_EQ(Seen(), "end yes ");
    // The number of the answer is kept with the passed story. PRE_STORY_OPTION is compared with
    // it, so 1 here keeps after_no from beginning.
    EXPECT_EQ(user->GetPassedStoryOptionId("hello"), 1);
    Read();
    EXPECT_EQ(Seen(), "end ");
    EXPECT_EQ(user->GetGems(), gems + 1) << "its present";
    Enter();
    EXPECT_EQ(Seen(), "nothing ") << "one needs the other answer, one a higher level";
    // Writing answer 2 over the old one is enough to make after_no due, while grown still waits
    // for its level.
    user->SetStoryPassed("hello", 2, false);
    Enter();
    EXPECT_EQ(Seen(), "after_no ");
}

// The 60 letters get 32 frames of 0.1 seconds, 3.2 seconds in all. If a frame brought just one
// letter, 28 would be missing, and the single tap would complete the line instead of ending the
// story. Typing therefore has to go by time.
TEST_F(Stories, WordsAreThereInTimeHoweverFewFramesThereAre) {
    SetRows("story_content", {{{"ID", "11"}, {"CONTENT", std::string(60, 'a')}}});
    Send(TriggerStoryByStoryID::Create("yes", [](bool) {}));
    Frames(32, 0.1);  // the automatic play would go on soon
    Tap("tap"), Wait(1);
    EXPECT_FALSE(logic->HasStoryRunning()) << "a tap on unfinished words only shows the rest";
}

// Coming back starts the waiting time of the line anew. Without that, the two waits of 2.8 seconds
// would add up to 5.6 and the story would be over. As it is, it ends between 2.8 and 3.2 seconds
// after the return.
TEST_F(Stories, WhoComesBackFromACallFindsTheLineThatHeLeft) {
    Settings::Set(NStoryDialogBase::KEY_AUTOPLAYING, 1);
    SetRows("story_content", {{{"ID", "11"}, {"CONTENT", "Hello!"}, {"AUTO_PLAY_TIME", "2"}}});
    Send(TriggerStoryByStoryID::Create("yes", [](bool) {}));
    Wait(2.8);
    Loop::Pause(true);
    Loop::Pause(false);
    Wait(2.8);
    EXPECT_TRUE(logic->HasStoryRunning()) << "he has time to read it";
    Wait(0.4);
    EXPECT_FALSE(logic->HasStoryRunning());
}

TEST_F(Stories, APictureComesOverTheOneBefore) {
    // These steps have no words, so nothing has to be typed and one tap goes straight to the next
    // picture.
    const auto step = [](const char* id, const char* picture) {
        return Row{{"ID", id}, {"UI_BG_TYPE", "common"}, {"UI_BG_RES", picture}};
    };
    SetRows("story_content", {step("11", "Story/house1/keys"), step("12", "Story/house1/moving_day")});
    Send(TriggerStoryByStoryID::Create("hello", [](bool) {}));
    // Lists the visible pictures in the order of the scene, where later ones are drawn above.
    // Those faded out entirely are left out, so a single number means that the change is over.
    const auto seen = [&] {
        std::string pictures;
        for (const auto& group : ui->GetTop()->sceneObject().GetComponentsInChildren<CanvasGroup>())
            if (group->sceneObject().name == "picture" && group->alpha > 0) pictures += Format("{0:F1} ", group->alpha);
        return pictures;
    };
    Wait(1);
    EXPECT_EQ(seen(), "1.0 ");
    Tap("tap");
    EXPECT_EQ(logic->CurrentStepId(), 12);
    // The old picture stays at full strength while the new one fades in over it. Were both to
    // fade, the room would shine through halfway.
    Wait(0.04);
    EXPECT_EQ(seen(), "1.0 0.5 ") << "the new one lies above";
    Wait(0.3);
    EXPECT_EQ(seen(), "1.0 ");
}

TEST_F(Stories, TheRoomStaysDarkUntilNoMoreStoryFollows) {
    // Gathers the veils that can be seen at all. Comparing the whole list also shows that a second
    // veil isn't left behind when one story follows another.
    const auto dark = [&] {
        std::vector<float> seen;
        for (const auto& group : ui->ContentLayer()->GetComponentsInChildren<CanvasGroup>())
            if (group->sceneObject().name == "veil" && group->alpha > 0) seen.push_back(group->alpha);
        return seen;
    };
    using testing::AllOf, testing::ElementsAre, testing::Gt, testing::IsEmpty, testing::Lt;
    Enter();
    // The first answer ends hello and begins yes within the same tap, so the veil must not start
    // to lift between them.
    Read(), Wait(1), Tap("first");
    EXPECT_EQ(Seen(), "hello end yes ");
    EXPECT_THAT(dark(), ElementsAre(1)) << "another begins at once";
    // Nothing follows yes, so now the veil fades. It is caught halfway after 0.16 seconds and has
    // to be gone 0.3 seconds later.
    Wait(1), Tap("tap"), Wait(0.16);
    EXPECT_FALSE(logic->HasStoryRunning());
    EXPECT_THAT(dark(), ElementsAre(AllOf(Gt(0.1f), Lt(0.9f))));
    Wait(0.3);
    EXPECT_THAT(dark(), IsEmpty());
}

// A story counts as passed when it is played to its end, not when it is cut off. Both ways of
// cutting it off, by event and by losing its dialog, must leave it due.
TEST_F(Stories, WhatIsCutOffBeginsAgain) {
    Enter();
    Read();
    Send(StoryEndCurrentStory());
    EXPECT_FALSE(user->IsStoryPassed("hello"));
    Wait(1);
    EXPECT_EQ(ui->GetDialogDepth(), 0) << "its step is gone";
    Enter();
    EXPECT_EQ(Seen(), "hello end hello ");
    // It starts from its first step, although it was cut off at step 12.
    EXPECT_EQ(logic->CurrentStepId(), 11);
    // Here no event tells the logic to stop. The story whose dialog is gone must still be closed,
    // or it would count as running and block the next start.
    ui->ClearDialogs();  // the home is made anew below it
    Enter();
    EXPECT_EQ(Seen(), "end hello ");
}

// The story letter has no trigger of its own, yet it returns on entering as long as the name
// dialog was left without a name.
TEST_F(Stories, WhoLeavesWithoutANameIsAskedAgain) {
    // With hello passed by its first answer, none of the other stories is due on entering, so a
    // repeated letter can come only from the missing name.
    user->SetStoryPassed("hello", 1, false);
    Send(TriggerStoryByStoryID::Create("letter", [](bool) {}));
    Wait(1), Read();
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Name_Change_Dialog");
    ui->ClearDialogs();
    Enter(), Read();
    EXPECT_EQ(Seen(), "letter end letter end ");
    // Once a name is confirmed the repetition stops, and entering finds nothing.
    ui->GetTop()->sceneObject().GetComponentInChildren<InputField>()->SetText("Mira");
    Tap("ok"), Wait(1);
    Enter();
    EXPECT_EQ(Seen(), "nothing ");
}

// The story of room 2 is asked for when the room is unlocked but waits until its blueprint dialog
// has closed. The push of the main dialog, which comes first, must not set it off.
TEST_F(Stories, ARoomIsShownBehindItsPlans) {
    user->SetStoryPassed("hello", 1, false);
    const auto room = NTableManager::GetRoomByID(2);
    user->ownedHouses().currentHouse();
    user->ownedHouses().forceUnlockRoom(2, false, false);
    Send(NewRoomUnlocked::Create(user->ownedHouses().getUnlockedRoom(room)));
    user->ownedHouses().setCurrentRoom(room);
    Send(DialogPush::Create("Main_Dialog"));
    EXPECT_EQ(Seen(), "");
    Send(DialogPopFinish::Create("Main_Blueprint_Dialog"));
    EXPECT_EQ(Seen(), "second_room ");
}

// Each record carries the story, its moment and the number of its rewards. The gem stands second
// among the events of generous, after the next story, but has to be in the end record before that
// story begins with a count of 0.
TEST_F(Stories, ARecordTellsWhatItsStoryGave) {
    Seen();
    Note<NGB_SendStoryBi>(
        [](const auto& event) { return Format("{0}:{1}:{2}", event.storyId, event.step, event.storyReward.Count()); });
    Send(TriggerStoryByStoryID::Create("generous", [](bool) {}));
    Wait(1), Read();
    EXPECT_EQ(Seen(), "generous generous:start:0 end generous:end:1 before_grown before_grown:start:0 ");
}

TEST_F(Stories, SkippingGivesWhatTheStoriesWouldHaveGiven) {
    const long long gems = user->GetGems();
    Enter();
    Tap("skip"), Wait(1);
    // Two ends follow one start: yes is passed and paid along with hello without ever being shown.
    // Its gem then appears in the reward dialog.
    EXPECT_EQ(Seen(), "hello end end ");
    EXPECT_TRUE(user->IsStoryPassed("yes"));
    EXPECT_EQ(user->GetGems(), gems + 1);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Common_Get_Reward_Dialog");
    // Skipping runs on into the next story only if that one's conditions hold. Level 9 isn't
    // reached, so grown stays open for later.
    Send(TriggerStoryByStoryID::Create("before_grown", [](bool) {}));
    Tap("skip"), Wait(1);
    EXPECT_FALSE(user->IsStoryPassed("grown")) << "it comes at its level";
}

// The gem is booked when the story ends, while the dialog that follows waits until
// TriggerDialogItemLater() asks for it. Its true means that one was waiting.
TEST_F(Stories, APresentIsShownAfterwards) {
    const long long gems = user->GetGems();
    Send(TriggerStoryByStoryID::Create("gift", [](bool) {}));
    Wait(1), Read();
    EXPECT_EQ(user->GetGems(), gems + 1);
    EXPECT_TRUE(logic->TriggerDialogItemLater());
    Wait(2);
    EXPECT_TRUE(ui->FindDialogByName("Main_Furniture_Guide_Dialog"));
}

TEST_F(Stories, BadOnesEnd) {
    Send(TriggerStoryByStoryID::Create("round", [](bool hasBegun) { EXPECT_TRUE(hasBegun); }));
    // The skip goes from round to about, whose next event is round again. It has to stop there
    // rather than circle for ever.
    Tap("skip"), Wait(1);  // they lead to each other
    EXPECT_TRUE(user->IsStoryPassed("about"));
    // A passed story would not show what a missing step does, so about is made new first.
    user->ResetStory("about");
    Send(TriggerStoryByStoryID::Create("about", [](bool) {}));  // its step does not exist
    EXPECT_FALSE(logic->HasStoryRunning());
    // The callback tells whether a story has begun, and an unknown id has to answer with false.
    Send(TriggerStoryByStoryID::Create("none", [](bool hasBegun) { EXPECT_FALSE(hasBegun); }));
    // The story hello is still due at this point, so only the block can keep it from beginning.
    Send(BlockStory());
    Enter();
    EXPECT_FALSE(logic->HasStoryRunning());
}

// A role goes from open to idle by itself, but after close it doesn't.
TEST_F(Stories, PeopleComeAndStayGone) {
    auto& person = *Template::Instantiate("Character/poppy", &ui->GetTop()->sceneObject());
    const auto skeleton = person.GetComponentInChildren<SkeletonPlayer>();
    auto& role = person.AddComponent<NStoryRole>();
    role.PlayOpenAnimation();
    EXPECT_EQ(skeleton->Animation(), "open");
    Wait(2);
    EXPECT_EQ(skeleton->Animation(), "idle");
    // A count instead of a flag, since the idle call after closing must not run the callback a
    // second time.
    int gone = 0;
    role.PlayCloseAnimation();
    role.ExecuteAfterCloseAnimation([&] { ++gone; });
    Wait(2);
    EXPECT_EQ(skeleton->Animation(), "close");
    role.PlayIdleAnimation("idle"), Wait(5);
    EXPECT_EQ(gone, 1);
}

TEST_F(Stories, ALetterBringsItsPresentOnce) {
    const std::string gem = NumberText(NGameTableTools::GetItemIdOfType(ItemType::GEM));
    SetRows("story_mail", {{{"ID", "late"}, {"LEVEL", "9"}, {"REWARD_ITEM", gem}, {"REWARD_ITEM_NUM", "3"}},
                           {{"ID", "first"}, {"LEVEL", "1"}, {"REWARD_ITEM", gem}, {"REWARD_ITEM_NUM", "3"}}});
    StartLogic<NStoryMailLogic>();
    const long long gems = user->GetGems();
    // The first round opens the letter for level 1 and books its 3 gems. The second finds none, as
    // that letter is used up and the other needs level 9, so the sum stays at 3 instead of growing
    // to 6.
    for (const bool isDue : {true, false}) {
        Ref<NGameDialogBase> opened;
        Send(TryPopDialog{.eventType = PopEvent::story_mail, .trigger = [&](auto dialog) { opened = dialog; }});
        EXPECT_EQ(static_cast<bool>(opened), isDue);
        if (opened) Wait(1), opened->OnClose(), Wait(3);
        EXPECT_EQ(user->GetGems(), gems + 3);
    }
}
