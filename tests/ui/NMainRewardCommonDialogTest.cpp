/*
 * Follows rewards through the dialog: the player owns them as soon as they are granted, while a
 * FlyUserResourceAnim is sent for each tile when the dialog closes. The fixture fills the item and
 * chest tables and notes what flies and from where. Chest 7 holds one furniture_group, 50 coins
 * and 4 gems, and the expected numbers follow from that.
 */
#include "GameDialogs.h"
#include "engine/ui/Layout.h"
#include "ui/ResourceEvents.h"
#include "ui/rewards/NMainRewardCommonDialog.h"

namespace {

struct Rewards : GameDialogs {
    Rewards() {
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "Icon/item/coin"}},
                         {{"ID", "2"}, {"TYPE", "gem"}, {"ICON", "Icon/item/gem"}},
                         {{"ID", "3"}, {"TYPE", "furniture_group"}, {"ICON", "Icon/item/coin"}}});
        SetRows("chest", {{{"ID", "7"},
                           {"ICON_ANIMATION", "chest_wood"},
                           {"TITLE", "for you"},
                           {"ITEM_ID_1", "3"},
                           {"NUM_1", "1"},
                           {"ITEM_ID_2", "1"},
                           {"NUM_2", "50"},
                           {"ITEM_ID_3", "2"},
                           {"NUM_3", "4"}}});
        flights = NEventManager::Instance()->Listen<FlyUserResourceAnim>([this](const auto& event) {
            flown += Format("{0}x{1} ", event.itemId, event.count);
            places.push_back(event.fromPos);
        });
    }
    Ref<NMainRewardCommonDialog> Open() { return ui->PushDialog<NMainRewardCommonDialog>("Main_Reward_Common_Dialog"); }

    // Flights in the order they were sent, each with a blank behind it: 50 of item 1 and 4 of item
    // 2 give "1x50 2x4 ".
    std::string flown;
    std::vector<Vector3> places;
    std::shared_ptr<NEventListener> flights;
};

}  // namespace

TEST_F(Rewards, AreThePlayersAtOnceAndFlyWhenItCloses) {
    auto rewards = NChestUtils::GenerateChestItems(7);
    NChestUtils::Grant(rewards, "test");
    EXPECT_EQ(user->GetCoins(), 50);
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), {});
    Wait(0.5);
    PressBack();
    EXPECT_EQ(ui->GetDialogDepth(), 1) << "while it opens";
    Wait(2);
    ASSERT_EQ(dialog->ItemObjects().size(), 2u) << "sets of furniture have no tile";
    // Read while the dialog is open, to compare with the start of the flight once it has closed.
    const Vector3 coins = dialog->ItemObjects()[0]->transform().Position();
    Tap("collect");
    Wait(0.5);
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    EXPECT_EQ(flown, "1x50 2x4 ");
    EXPECT_EQ(places[0], coins);
}

TEST_F(Rewards, OfSeveralChestsAreAddedUp) {
    const auto dialog = Open();
    // The same chest twice gives 4 + 4 = 8 gems. Equal items are added up in one tile, so there
    // are still two tiles.
    dialog->Init({7, 7}, "", {}, "raw", "", true);
    EXPECT_EQ(dialog->ItemObjects().size(), 2u);
    dialog->ClaimReward("test", false, false, "");
    EXPECT_EQ(user->GetGems(), 8);
    Wait(1.1);  // without a chest it takes less time
    PressBack();
    Wait(0.5);
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    EXPECT_EQ(flown, "");
}

TEST_F(Rewards, StandInTwoRowsWhenTheyAreMany) {
    NMainRewardCommonDialog::Rewards rewards;
    for (int i = 0; i < 7; ++i) rewards.push_back({NTableManager::GetItemByID(1), 1});
    const auto dialog = Open();
    dialog->Init(rewards, "", {}, "", "", false);
    const auto at = [&](int tile) { return dialog->ItemObjects()[tile]->transform().Position(); };
    EXPECT_EQ(at(0).y, at(3).y);
    // Tiles 0 to 3 share the first row and tile 4 begins the second. The rows lie (192.4 + 14) *
    // 0.75 = 154.8 apart, with y growing upwards.
    EXPECT_NEAR(at(0).y - at(4).y, (192.4f + 14) * 0.75f, 0.1f);
}

// Whatever went wrong when it was filled, the player gets out.
TEST_F(Rewards, ThatAreMissingLeaveADialogThatCloses) {
    // There is no chest 99, and the second dialog gets no Init at all. One is left by its button,
    // the other by Back.
    Open()->Init(99, {});
    Wait(2);
    Tap("collect");
    Wait(0.5);
    Open();
    Wait(2);
    PressBack();
    Wait(0.5);
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}
