// Decoration mode, and the beauty of rooms.
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/HomeTest.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainFurnitureRateRewardChest.h"

// Walks through decoration mode by its buttons, as a player does, and reads the results from the
// labels on the top dialog.
struct DecorationMode : HomeTest {
    // Looks for the part first and for the label inside it, so that equal names elsewhere don't
    // count. A missing part, label or text gives "nothing", which a test may expect as well.
    std::string Says(std::string_view part, std::string_view name) const {
        const auto root = FindBelow(ui->GetTop()->sceneObject(), part);
        const auto label = root ? FindBelow(*root, name) : nullptr;
        const auto text = label ? label->GetComponentInChildren<Text>() : nullptr;
        return text ? text->GetText() : "nothing";
    }
    void Enter() {
        Wait(1);
        Tap("decorate");
        Wait(1);
    }
};

TEST_F(DecorationMode, TellsHowFarTheRoomIs) {
    Furnish(3);
    Enter();
    ASSERT_TRUE(logic->RoomView()->IsDecorationMode());
    EXPECT_EQ(Says("progress", "count"), "3/8");
    const auto panel = FindBelow(ui->GetTop()->sceneObject(), "progress");
    const auto chests = panel->GetComponentsInChildren<NMainFurnitureRateRewardChest>();
    ASSERT_EQ(chests.size(), 1U) << "the last one stands at the end of the bar";
    EXPECT_FALSE(chests[0]->Status());
    Tap("chest_1");
    Wait(0.5);
    // The first chest asks for 4 pieces: with 3 in place its bubble names 1 more, and a tap
    // doesn't open it.
    EXPECT_EQ(Says("progress", "bubble"), "1 more to furnish for this chest");

    Furnish(8);
    // The panel is already open, so it has to be told to count again.
    Send(UpdateDecorationProcess());
    EXPECT_EQ(Says("finished", "words"), "Done!");
    Tap("exit");
    Wait(1);
    EXPECT_FALSE(logic->RoomView()->IsDecorationMode());
}

TEST_F(DecorationMode, LetsOnlyTheRoomStayForAPhoto) {
    Enter();
    // The word shows which kind of photo was asked for, the free one or that of a finished room.
    Note<NGTP_ShowMainRoomPhotoDialog>([](const auto& event) { return event.isDecorate ? "done" : "photo"; });
    Tap("camera");
    Wait(0.2);
    ui->OnBackKey();  // too late for that
    Wait(1);
    EXPECT_EQ(Seen(), "photo ");
    EXPECT_TRUE(logic->RoomView()->IsDecorationMode());
    EXPECT_TRUE(logic->GetMainDialog()->IsPhotoMode);
    // Photo mode lies over decoration mode, so leaving it leads back there, and exit is still
    // needed.
    Send(NGTP_ExitPhotoMode());
    Wait(1);
    EXPECT_FALSE(logic->GetMainDialog()->IsPhotoMode);
    Tap("exit");
    Wait(1);
    EXPECT_FALSE(logic->RoomView()->IsDecorationMode());
}

// Where rooms go by their beauty.
TEST_F(DecorationMode, CountsTheBeautyOfTheRoom) {
    SetRows("feature", {{{"ID", "1"}, {"IS_BEAUTY_ON", "1"}}});
    Furnish(1);
    logic->EnterHome();
    Wait(0.5);
    // The needed beauty stays the same below, while the room's own value is read afresh after more
    // furniture.
    const int beauty = Room()->beautyValue(), needed = Room()->entry()->BeautyNextRoom;
    EXPECT_EQ(Says("beauty", "value"), Format("{0} / {1}", beauty, needed));
    Send(BeautyChangedDueToFurnitureGroupSelection::Create(5));
    EXPECT_EQ(Says("beauty", "more"), "+5");
    Furnish(2);
    Send(UserResSyncAnim::Create(ItemType::BEAUTY));
    // After 0.1 seconds the label must still be on its way, and after 0.5 it must have arrived.
    Wait(0.1);
    EXPECT_NE(Says("beauty", "value"), Format("{0} / {1}", Room()->beautyValue(), needed)) << "it counts up";
    Wait(0.4);
    EXPECT_EQ(Says("beauty", "value"), Format("{0} / {1}", Room()->beautyValue(), needed));
    // The preview of a choice goes away once the real value has changed.
    EXPECT_EQ(Says("beauty", "more"), "nothing");
}
