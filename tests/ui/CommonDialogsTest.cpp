/*
 * Opens the common dialogs with a few table rows and checks what they show and in which order they
 * report back. The actions made by Tell and the event listeners add words to one string, so a
 * single comparison covers both which calls came and their order. Wait lets clips and flights run
 * on, as several reports come only after them.
 */
#include "GameDialogs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "resources/StillToCome.h"
#include "tables/ItemTables.h"
#include "ui/common/NCommonEmptyDialog.h"
#include "ui/common/NCommonGetRewardDialog.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/common/NCommonPurchaseSuccessDialog.h"
#include "ui/dialogs/DialogEvents.h"

namespace {

struct CommonDialogs : GameDialogs {
    CommonDialogs() {
        // TYPE_PARAM leads from item 3 to furniture 30, whose title the pack dialog shows.
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "Icon/item/coin"}},
                         {{"ID", "2"}, {"TYPE", "unlimited_booster"}, {"ICON", "Icon/booster/bomb"}},
                         {{"ID", "3"}, {"TYPE", "furniture"}, {"ICON", "Icon/button/language"}, {"TYPE_PARAM", "30"}}});
        SetRows("furniture", {{{"ID", "30"}, {"TITLE", "A globe"}}});
    }
    std::function<void()> Tell(const char* text) {
        // Only the pointer is kept until the action runs, so the text should be a literal.
        return [this, text] { told += text; };
    }
    std::string told;
};

}  // namespace

TEST_F(CommonDialogs, AMessageWithAPictureTellsHowItWasLeft) {
    const auto show = [this] {
        NCommonMessageImageDialog::Show()->SetDoneAction(Tell("done ")).SetCloseAction(Tell("closed ")).SetTitle("");
        Wait(0.5);
    };
    show();
    EXPECT_FALSE(FindBelow(ui->GetTop()->sceneObject(), "bar")) << "without a title";
    // The bar must come and go with the title even when the title is set while the dialog is open.
    ui->GetTop().As<NCommonMessageImageDialog>()->SetTitle("Title").SetImage("Icon/item/energy", true, 2);
    EXPECT_TRUE(FindBelow(ui->GetTop()->sceneObject(), "bar"));
    Tap("go");
    Wait(0.5);
    // Leaving by the button calls the done action alone; the close action is for leaving by the
    // back key.
    EXPECT_EQ(told, "done ");
    show();
    PressBack();
    EXPECT_EQ(told, "done ") << "its clip still plays";
    Wait(0.5);
    EXPECT_EQ(told, "done closed ");
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(CommonDialogs, AnItemFliesWhenThePlayerHasSeenIt) {
    EXPECT_FALSE(NCommonGetRewardDialog::Show(ItemType::PET_COIN, 5, true, {})) << "there is no such item";
    const auto flights = NEventManager::Instance()->Listen<FlyUserResourceAnim>(
        [this](const auto& event) { told += Format("{0}x{1}", event.itemId, event.count); });
    // The item is found by its type, and the event carries the id of its row, hence 1x5.
    NCommonGetRewardDialog::Show(ItemType::COIN, 5, true, Tell("seen "));
    Wait(1);
    Tap("collect");
    Wait(0.5);
    // The caller's action comes before the flight.
    EXPECT_EQ(told, "seen 1x5");
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(CommonDialogs, TheMainScreenIsProtectedUntilTheEmptyDialogEnds) {
    ui->LoadTemplateToFront("Dialogs/Common_Prompt_Layer");
    const auto listener = NEventManager::Instance()->Listen<NGH_ProtectMainDialogFromInterrupting>(
        [this](const auto& event) { told += event.protecting ? "protected " : "free "; });
    const auto open = [this] { return ui->PushDialog<NCommonEmptyDialog>("Common_Empty_Dialog"); };
    open()->Init("Dialogs/None", ui->ContentLayer(), {}, Tell("flown "));  // it can't fly, and all goes on
    Wait(0.4);
    // Taking the text out empties it, so each of the three ways to end starts from nothing.
    EXPECT_EQ(std::exchange(told, ""), "protected flown free ");
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    open();
    Wait(0.1);
    // This dialog never got its Init and is cleared from outside, and the main screen must be
    // freed all the same.
    ui->ClearDialogs();
    Wait(0.1);
    EXPECT_EQ(std::exchange(told, ""), "protected free ");
    // A hidden dialog must still hear the event that closes it, or the main screen would stay
    // protected.
    open()->sceneObject().SetActive(false);  // covered by another
    NEventManager::Instance()->Send<CloseDialogEmpty>();
    Wait(0.4);
    EXPECT_EQ(told, "protected free ");
}

TEST_F(CommonDialogs, APackListsAllThatWasInIt) {
    const auto dialog = ui->PushDialog<NCommonPurchaseSuccessDialog>("Main_Purchase_Success_Fur_Dialog");
    const auto item = [](int id) { return NTableManager::GetItemByID(id); };
    dialog->Init({{item(1), 5}, {item(3), 1}, {item(2), 60}}, "Yours", Tell("closed "));
    std::string texts;
    for (const auto& text : FindBelow(dialog->sceneObject(), "rewards")->GetComponentsInChildren<Text>())
        texts += text->GetText() + ", ";
    // Furniture comes first, with its title and no count, though it was given second. The coins
    // follow as x5; the text for the booster is left open.
    EXPECT_TRUE(texts.starts_with("A globe, x5, ")) << texts;
    Wait(1);
    Tap("collect");
    EXPECT_EQ(told, "closed ");
}

TEST_F(CommonDialogs, APackMarksFurnitureThatIsStillDownloaded) {
    const auto item = NTableManager::GetItemByID(3);
    StillToCome({item->Icon});
    // The order of the two rounds matters: the first needs the record of what is still to come,
    // and the second clears it.
    for (const bool isComing : {true, false}) {
        if (!isComing) NResourceManagerEx::Instance().updateResourceRecord.Clear();
        const auto dialog = ui->PushDialog<NCommonPurchaseSuccessDialog>("Main_Purchase_Success_Fur_Dialog");
        dialog->Init({{item, 1}}, "", {});
        Wait(0.1);
        // Searches below the new dialog only, since the first round's dialog has not been closed.
        // The sign for the download and the picture itself are shown in turn, never together.
        EXPECT_EQ(static_cast<bool>(FindBelow(dialog->sceneObject(), "dowloadObj")), isComing);
        EXPECT_EQ(FindBelow(dialog->sceneObject(), "Image")->GetComponent<Image>()->IsEnabled(), !isComing);
    }
}
