/*
 * Checks that a dialog hidden by others comes back once no open dialog hides it any more. The
 * fixture fills the conflict table before it adds the logic component, then opens Mail, which lies
 * under whatever a test pushes.
 */
#include "GameDialogs.h"
#include "ui/dialogs/NDialogConflictLogic.h"

namespace {

// "Shop" hides "Mail" and "News", "Gift" hides "Mail".
struct Conflicts : GameDialogs {
    Conflicts() {
        for (const char* name : {"Shop", "Gift", "Mail", "News"})
            assets.Write(Format("Dialogs/{0}.xml", name), "<NGameDialogBase/>");
        SetRows("conflict_dialogs",
                {{{"ID", "Shop"}, {"DIALOGS_CLOSE", "Mail;News"}}, {{"ID", "Gift"}, {"DIALOGS_CLOSE", "Mail"}}});
        SceneObject::Create("conflicts").AddComponent<NDialogConflictLogic>();
        ui->PushDialog("Mail");
    }
    bool IsMailShown() const { return ui->FindDialogByName("Mail")->IsActiveAndEnabled(); }
    const AssetFolder assets;
};

}  // namespace

TEST_F(Conflicts, ADialogComesBackWhenNobodyHidesIt) {
    ui->PushDialog("Shop");
    EXPECT_FALSE(IsMailShown());
    // Shop and Gift both name Mail now, so closing Shop alone must not bring it back.
    ui->PushDialog("Gift");
    ui->PopDialog("Shop");
    EXPECT_FALSE(IsMailShown()) << "the other one still hides it";
    ui->PopDialog("Gift");
    EXPECT_TRUE(IsMailShown());
}

TEST_F(Conflicts, ItAlsoComesBackWhenTheStackIsCleared) {
    ui->PushDialog("Shop");
    ui->ClearDialogsTillLevel(1);
    EXPECT_TRUE(IsMailShown());
    ui->PushDialog("Shop");
    ui->ClearDialogsExcept({"Mail"});
    Wait(0.1);
    EXPECT_TRUE(IsMailShown());
    ui->PushDialog("Shop");
    ui->ClearDialogs();
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(Conflicts, OneThatClosesAtOnceHidesNothing) {
    // The listener pops each dialog from within its own push event. A dialog gone that early must
    // not leave Mail hidden with nobody to bring it back.
    const auto listener =
        NEventManager::Instance()->Listen<DialogPush>([this](const auto& event) { ui->PopDialog(event.dialog); });
    ui->PushDialog("Shop");
    EXPECT_TRUE(IsMailShown());
}
