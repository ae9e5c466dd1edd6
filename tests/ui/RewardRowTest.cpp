/*
 * Tests a row of reward tiles inside a dialog in its two uses: rewards that are shown first and
 * granted later, and payouts the player already has. In both the tiles fly once, when Fly is
 * called or else when the dialog closes.
 */
#include "GameDialogs.h"
#include "ui/ResourceEvents.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"

namespace {

struct ARewardRow : GameDialogs {
    ARewardRow() {
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "Icon/item/coin"}},
                         {{"ID", "2"}, {"TYPE", "gem"}, {"ICON", "Icon/item/gem"}},
                         {{"ID", "3"}, {"TYPE", "furniture_group"}, {"ICON", "Icon/item/coin"}}});
        // The furniture_group stands between coins and gems on purpose: it gets no tile and no
        // flight, and the two around it must keep their order.
        SetRows("chest", {{{"ID", "7"},
                           {"ITEM_ID_1", "1"},
                           {"NUM_1", "50"},
                           {"ITEM_ID_2", "3"},
                           {"NUM_2", "1"},
                           {"ITEM_ID_3", "2"},
                           {"NUM_3", "4"}}});
        flights = NEventManager::Instance()->Listen<FlyUserResourceAnim>(
            [this](const auto& event) { flown += Format("{0}x{1} ", event.itemId, event.count); });
        dialog = ui->PushDialog("Main_Version_Update_Dialog");
        row = dialog->sceneObject().GetComponentInChildren<RewardRow>(true);
        Wait(1);
    }
    Ref<NGameDialogBase> dialog;
    Ref<RewardRow> row;
    std::string flown;
    std::shared_ptr<NEventListener> flights;
};

}  // namespace

TEST_F(ARewardRow, ShowsWhatThereIsToWinAndGrantsItOnce) {
    row->Show(NChestUtils::GenerateChestItems(7));
    EXPECT_EQ(row->Tiles().size(), 2u) << "places in rooms have no tile";
    EXPECT_EQ(user->GetCoins(), 0);
    row->Grant("test");
    // The second call must add nothing, or there would be 100 coins and 8 gems.
    row->Grant("test");
    EXPECT_EQ(user->GetCoins(), 50);
    EXPECT_EQ(user->GetGems(), 4);
    ui->PopDialog(dialog);
    Wait(1);
    EXPECT_EQ(flown, "1x50 2x4 ");
}

TEST_F(ARewardRow, ShowsWhatThePlayerHasGot) {
    // Item 99 is skipped, so the third payout, 3 gems, becomes the tile with index 1.
    row->Show(std::vector{Payout::Grant(1, 5, "test"), Payout::Grant(99, 1, "test"), Payout::Grant(2, 3, "test")});
    ASSERT_EQ(row->Tiles().size(), 2u) << "there is no item 99";
    EXPECT_EQ(row->Tiles()[1]->ItemNum, 3);
    // Sends both flights while the dialog is open, so that closing it has nothing left to send.
    row->Fly();
    Wait(1);
    EXPECT_EQ(flown, "1x5 2x3 ");
    ui->PopDialog(dialog);
    Wait(1);
    EXPECT_EQ(flown, "1x5 2x3 ") << "only once";
}
