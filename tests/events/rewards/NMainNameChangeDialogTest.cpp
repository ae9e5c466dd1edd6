/*
 * Tests the dialog in which a player changes his name: its price, the names it refuses, the
 * shortening of long names and its use within a story. Open pushes the dialog in its usual mode;
 * Enter types a name and taps a button. The results are read from the user data, the number of
 * tips and the depth of open dialogs.
 */
#include "core/text/GivenNames.h"
#include "engine/ui/InputField.h"
#include "events/rewards/profile/NMainNameChangeDialog.h"
#include "home/story/StoryEvents.h"
#include "ui/GameDialogs.h"
#include "ui/PromptEvents.h"

struct NameChange : GameDialogs {
    NameChange() {
        SetRows("game_config", {{{"ID", "1"}, {"RENAME_PRICE", "50"}}});
        user->SetUserName("Anna");
        NEventManager::Instance()->Listen<PromptShowTip>([this](const auto&) { ++tips; });
    }
    Ref<NMainNameChangeDialog> Open() {
        const auto dialog = ui->PushDialog<NMainNameChangeDialog>("Main_Name_Change_Dialog");
        dialog->Init(ChangeNameMode::UserNmae);
        return dialog;
    }
    void Enter(std::string_view name, std::string_view button = "ok") {
        Wait(0.5);
        ui->GetTop()->sceneObject().GetComponentInChildren<InputField>()->SetText(name);
        Tap(button);
        Wait(0.5);
    }
    int tips = 0;
};

TEST_F(NameChange, TheFirstNewNameIsFreeAndLaterOnesCostGems) {
    Open();
    Enter("Mira");
    EXPECT_EQ(user->GetUserName(), "Mira");
    user->ModifyGems(60, false);
    for (const char* name : {"Mia", "Tom"}) {
        // 60 gems pay the 50 for Mia and leave 10, too few for Tom, so both rounds end with Mia
        // and 10 gems.
        Open();
        Enter(name, "buy");
        EXPECT_EQ(user->GetUserName(), "Mia") << "the second one can't be paid";
        EXPECT_EQ(user->GetGems(), 10);
    }
    EXPECT_EQ(user->nameChangedTimes(), 2);
}

TEST_F(NameChange, NamesThatCantBeAreRefused) {
    Open();
    for (const char* name : {"   ", "a/b", "No. 7 #", "end."}) {
        tips = 0;
        Enter(name);
        EXPECT_EQ(tips, 1) << name;
        EXPECT_EQ(ui->GetDialogDepth(), 1) << name;
    }
    // An empty name closes the dialog without a change; in the story below it leaves the dialog
    // open.
    Enter("");
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    EXPECT_EQ(user->GetUserName(), "Anna");

    const struct {
        const char *typed, *kept;
    } cases[] = {{"Mi😀r❤️a 1️⃣", "Mira 1"},
                 {"一二三四五六七八九", "一二三四五六七八"},
                 {"fifteen letters", "fifteen letters"}};
    // Readable drops the emoji but keeps the digit of the keycap. The limit of 15 takes 15 Latin
    // characters but eight Chinese ones, so it isn't a plain count of characters.
    for (const auto& [typed, kept] : cases) EXPECT_EQ(NMainNameChangeDialog::LimitStringLen(Readable(typed), 15), kept);
}

TEST_F(NameChange, AStoryWaitsForTheName) {
    Note<EndChangeNameFte>([](const auto&) { return "end"; });
    user->UserChangedName("Mia");  // the next one is free only here
    ui->PushDialog("Main_Name_Change_Dialog")->InitForFTE("1");
    Wait(0.5);
    PressBack();
    Enter("");
    EXPECT_EQ(ui->GetDialogDepth(), 1);
    EXPECT_EQ(Seen(), "");
    Enter("Mira");
    EXPECT_EQ(user->GetUserName(), "Mira");
    // The name given for the story doesn't raise the count, which stays at the 1 of Mia.
    EXPECT_EQ(user->nameChangedTimes(), 1);
    EXPECT_EQ(Seen(), "end ");
}
