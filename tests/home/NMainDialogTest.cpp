// The main screen: what makes room for popups, its menu, its marks, the play button, and what it tells about energy.
#include "engine/draw/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "events/rewards/mail/MailEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NDialogTransitionLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainEnergyDetailsDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/GameEvents.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "tables/SetRows.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/queries/Home.h"

using Marks = NMenuButtonManager;

namespace {

struct MainScreen : GameDialogs {
    MainScreen() {
        NTableManager::ReloadTables("Tables", 0);
        NGameRuntime::Instance()
            ->AddLogicInactive(NDialogTransitionLogic::StaticClass())
            ->sceneObject()
            .SetActive(true);
        NEventManager::Instance()->Listen<MailShowDialog>([this](const auto&) { seen += "mail "; });
        Note<ErasePrepare>([](const auto& event) { return "play " + NumberText(event.levelId); });
        Note<GameAskForQuit>([](const auto&) { return "quit"; });
        Open();
    }
    void Open() {
        ui->ClearDialogs();
        ui->PushDialog("Main_Dialog");
        Wait(0.7);
    }
    Ref<SceneObject> Part(std::string_view name) const {
        return FindBelow(ui->FindDialogByName("Main_Dialog")->sceneObject(), name);
    }
    bool Sees(std::string_view name) const {
        const auto part = Part(name);
        return part && ui->rectTransfrom()->WorldBounds().Contains(part->FindRect()->WorldBounds().Center());
    }
};

}  // namespace

TEST_F(MainScreen, MakesRoomForPopups) {
    EXPECT_TRUE(Sees("coins") && Sees("start") && Sees("settings"));
    for (int i = 0; i < 2; ++i) {  // the second one opens before all is back
        const auto dialog = ui->PushDialog("Main_Get_Coin_Dialog");
        Wait(0.1);
        EXPECT_FALSE(Part("coins")) << "it lies above the popup";
        Wait(0.7);
        EXPECT_FALSE(Sees("start") || Sees("settings") || Sees("gems"));
        ui->PopDialog(dialog);
        Wait(0.3);
    }
    Wait(0.7);
    EXPECT_TRUE(Sees("coins") && Sees("start") && Sees("settings") && Sees("gems"));

    const auto first = ui->PushDialog("Main_Get_Coin_Dialog"), second = ui->PushDialog("Common_Message_text_Dialog");
    ui->PopDialog(first);
    Wait(0.7);
    ui->PopDialog(second);
    Wait(0.7);
    EXPECT_TRUE(Part("coins") && Sees("coins")) << "the popup that showed them ended before the other one";

    Send(SetAllMainDialogUiElementInvisible());
    Wait(0.1);
    Send(SetAllMainDialogUiElementVisible());
    ui->PushDialog("Common_Message_text_Dialog");
    Wait(0.1);
    EXPECT_FALSE(Sees("start")) << "a story has led to the popup, and nobody had seen it until then";
}

TEST_F(MainScreen, TheLastTapOfAStoryPressesNothing) {
    const auto answers = [this] {
        const Vector2 middle = Part("start")->FindRect()->WorldBounds().Center();
        const auto hit = Canvas::HitAny(WorldToPixels(Camera::MainView(), {middle.x, middle.y, 0}));
        return hit && hit->sceneObject().IsBelow(*Part("start"));
    };
    EXPECT_TRUE(answers());
    Send(SetAllMainDialogUiElementInvisible());
    Wait(0.5);
    Send(SetAllMainDialogUiElementVisible());
    Wait(0.2);
    EXPECT_FALSE(answers());
    Wait(0.3);
    EXPECT_TRUE(answers());
}

TEST_F(MainScreen, TheMenuClosesWhenTheScreenIsTouchedBesideIt) {
    const auto touch = [this](std::string_view name) {
        Tap(name);
        Wait(0.5);
        return static_cast<bool>(Part("entries"));
    };
    EXPECT_TRUE(touch("settings"));
    EXPECT_TRUE(touch("mail"));
    EXPECT_FALSE(touch("start"));
    EXPECT_TRUE(touch("settings"));
    PressBack();
    Wait(0.5);
    EXPECT_FALSE(Part("entries"));
    EXPECT_EQ(Seen(), "mail play 1 quit ");
}

TEST_F(MainScreen, TheBackKeyLeadsHomeFromAFriend) {
    NOwnedHousesData friends;
    const auto visit =
        NEventManager::Instance()->Listen<IsInOwnHome>([&](const auto& event) { event.callback(false, &friends); });
    Note<GoBackToOwnHome>([](const auto&) { return "home"; });
    Open();
    PressBack();
    EXPECT_EQ(Seen(), "home ");
}

TEST_F(MainScreen, TheWayHomeTellsWhatCouldBeFurnishedThere) {
    NOwnedHousesData& houses = user->ownedHouses();
    const auto lodge = NGameTableTools::GetFestivalRooms("winter").front();
    houses.forceUnlockRoom(lodge->Id, false, false);
    houses.setCurrentRoom(lodge);
    Open();
    std::string marks;
    for (const int coins : {0, 149, 150, 9999}) {
        user->ModifyCoins(coins - static_cast<int>(user->GetCoins()), true);
        const auto mark = FindBelow(*Part("back"), "badge");
        marks += mark ? FindBelow(*mark, "count")->GetComponent<Text>()->GetText() + " " : "- ";
    }
    EXPECT_EQ(marks, "- - 1 1 ") << "a new player's sofa";
}

TEST_F(MainScreen, MarksOutliveTheScreen) {
    Marks& marks = Marks::Instance();
    const auto isMarked = [&] { return static_cast<bool>(Part("settings")->Find("badge")->IsActiveSelf()); };
    EXPECT_FALSE(isMarked());
    marks.SetNotify(MenuButtonId::MAIL, true);
    EXPECT_TRUE(isMarked());
    Open();
    EXPECT_TRUE(isMarked());
    Tap("settings");
    EXPECT_FALSE(isMarked()) << "the player sees the mail's own mark";
    EXPECT_TRUE(Part("mail")->Find("badge")->IsActiveSelf());

    marks.SetNotify(MenuButtonId::PROFILE_SET, RedPointReason::ProfileSet);
    marks.ClearMenuState();
    EXPECT_TRUE(isMarked()) << "a strong reason stays";
    marks.SetNotify(MenuButtonId::PROFILE_SET, RedPointReason::FacebookFollow);
    marks.ClearMenuState();
    EXPECT_FALSE(isMarked());

    marks.SetNewFeature(MenuButtonId::MAIL, true);
    EXPECT_TRUE(Part("mail")->Find("new(Clone)"));
    Wait(0.5);
    Tap("mail");
    Wait(0.1);
    EXPECT_FALSE(Part("mail")->Find("new(Clone)"));
}

TEST_F(MainScreen, ThePlayButtonTellsHowHardTheLevelIs) {
    const auto look = [this](int level) {
        user->SetLevel(level);
        std::string looks;
        const auto start = Part("start");
        for (int i = 0; i < start->ChildCount(); ++i)
            if (start->Child(i).IsActiveSelf() && start->Child(i).name == "play") looks += NumberText(i);
        return looks;
    };
    std::string expected[] = {"0", "1", "2"};
    bool wasSeen[3] = {};
    for (const auto& row : NTableManager::GetM3Level().entries()) {
        if (std::exchange(wasSeen[row.HardLevel], true)) continue;
        EXPECT_EQ(look(row.Id), expected[row.HardLevel]) << row.Id;
    }
}

TEST_F(MainScreen, EnergyIsRefilledAndTheLevelBegins) {
    const auto refill = [this](int boosters, int gems) {
        EnergyData& energy = user->energyData();
        energy.DecreaseEnergy(energy.curValue());
        user->m3UserData().ClearBoosters();
        user->m3UserData().AddBoosterCount("fill_energy", boosters);
        user->ModifyGems(gems - user->GetGems(), true);
        ui->PushDialog<NMainEnergyDetailsDialog>("Main_Energy_Details_Dailog")->Init({});
        Wait(0.5);
        Tap(boosters ? "go" : "buy");
        Wait(0.5);
        const std::string left = Format("{0} hearts, {1} boosters, {2} gems, ", energy.curValue(),
                                        user->m3UserData().GetBoosterCount("fill_energy"), user->GetGems());
        Wait(2);
        return left + Seen();
    };
    EXPECT_EQ(refill(2, 100), "5 hearts, 1 boosters, 100 gems, play 1 ");
    EXPECT_EQ(refill(0, 100), "5 hearts, 0 boosters, 10 gems, play 1 ");
    EXPECT_EQ(refill(0, 20), "0 hearts, 0 boosters, 20 gems, ");
    EXPECT_FALSE(Part("cover")) << "the screen can be used again";
}

TEST_F(MainScreen, ThePetPlaysWithItsToys) {
    Note<BorrowToyFurnitures>([](const auto&) { return "borrowed"; });
    Note<ReturnToyFurnitures>([](const auto& event) { return event.delay > 0 ? "later" : "back"; });
    const auto play = [this](int furniture) {
        Send(EnterPetToyMode());
        Send(PlayPetToyAnimation{.ToyFurId = furniture, .FurGroupId = 7});
        Send(PlayPetToyAnimation{.ToyFurId = furniture, .FurGroupId = 7});  // one at a time
        Wait(0.8);
        const bool isPlaying = static_cast<bool>(Part("playing"));
        if (!Sees("start")) PressBack();  // which leaves a running animation alone
        Wait(4);
        EXPECT_TRUE(Sees("start"));
        return Seen() + (isPlaying ? "played" : "");
    };
    const int ball = NTableManager::GetToy().entries().front().FurnitureId;
    EXPECT_EQ(play(ball), "borrowed later played");
    EXPECT_EQ(Settings::GetInt("toy_click_count7"), 1);
    EXPECT_EQ(play(1), "borrowed back ") << "the back key ends it where nothing plays";
    Send(PlayPetToyAnimation{.ToyFurId = ball, .FurGroupId = 7});
    const auto stage = SceneObject::FindRoot("RenderTextureManager");
    EXPECT_EQ(stage->ChildCount(), 2) << "the toy and its camera";
    Open();
    EXPECT_EQ(stage->ChildCount(), 0) << "they end with the screen";
    Seen();
    SetRows("toy", {{{"ID", "1"},
                     {"FURNITURE_ID", NumberText(ball)},
                     {"ANIMATION_RESOURCE", "Pet/toy/playing"},
                     {"ANIMATION_PARAM_1", "missing"}}});
    EXPECT_EQ(play(ball), "borrowed back back ") << "a toy that can't be shown comes back at once";
}
